/*
 * Fills the grid with one item per icon choice and later re-marks those same items when the row
 * changes. UpdateSelection only walks existing items, so it has nothing to mark before SetData has
 * run.
 */
using Main.Common;

namespace Main.Account.Profile;

/// <summary>All icons that can be favourites.</summary>
public sealed class ProfileSelectFavoriteIconList : CustomTileView<ProfileSelectFavoriteIconComponent, ProfileSelectFavoriteIconItem>
{
    public void SetData(int[] selectedIconNoList, ProfileSelectFavoriteIconView view) => DataSource.Refill(IconChoice.All().Select(
        choice => new ProfileSelectFavoriteIconItem(choice.Icon, selectedIconNoList.Contains(choice.Icon.id), choice.IsLocked, view)));

    public void UpdateSelection(int[] iconNoList)
    {
        foreach (ProfileSelectFavoriteIconItem item in DataSource) item.IsSelected = iconNoList.Contains(item.Icon.id);
        UpdateItems();
    }
}
