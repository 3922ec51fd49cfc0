/*
 * Handles the drop of one favourite label on another: the index of this cell and that of the
 * dragged one go to the view, which swaps the two places and redraws the row.
 */
namespace Main.Account.Profile;

/// <summary>Swaps a favourite label with the one that is dropped on it.</summary>
public sealed class ProfileFavoriteProfileLabelComponentDropSupport : Component, IDropSupport<ProfileFavoriteLabelComponent>
{
    public ProfileSelectFavoriteProfileLabelView view = null!;

    public bool CanReceiveDrop(ProfileFavoriteLabelComponent data, PointerEvent e) => true;

    public void Drop(ProfileFavoriteLabelComponent data, PointerEvent e) => view.SwapFavoriteProfileLabel(
        GetComponent<ProfileFavoriteLabelComponent>()!.Item.FavoriteLabelIndex, data.Item.FavoriteLabelIndex);

    public void DropCanceled(ProfileFavoriteLabelComponent data, PointerEvent e) { }
}
