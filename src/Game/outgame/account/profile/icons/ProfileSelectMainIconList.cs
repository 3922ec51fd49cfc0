/*
 * Fills the grid with an item per icon choice and moves the mark when another icon is chosen.
 */
using Main.Common;

namespace Main.Account.Profile;

/// <summary>All icons that the player can wear.</summary>
public sealed class ProfileSelectMainIconList : CustomTileView<ProfileSelectMainIconComponent, ProfileSelectMainIconItem>
{
    public void SetData(int selectedIconNo) => DataSource.Refill(IconChoice.All().Select(choice => new ProfileSelectMainIconItem
    {
        icon = choice.Icon,
        isSelected = choice.Icon.id == selectedIconNo,
        isLocked = choice.IsLocked,
    }));

    public void UpdateSelection(int iconNo)
    {
        foreach (ProfileSelectMainIconItem item in DataSource) item.isSelected = item.icon.id == iconNo;
        // The marks must be set before this search, which relies on them. Without a match
        // FindIndex gives -1, and that is what is assigned.
        SelectedIndex = DataSource.ToList().FindIndex(static item => item.isSelected);
        UpdateItems();
    }
}
