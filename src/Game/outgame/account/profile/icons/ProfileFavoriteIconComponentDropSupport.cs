/*
 * Takes a dragged favourite icon and has the selection view swap the two places.
 */
namespace Main.Account.Profile;

/// <summary>Swaps a favourite icon with the one that is dropped on it.</summary>
public sealed class ProfileFavoriteIconComponentDropSupport : Component, IDropSupport<ProfileFavoriteIconComponent>
{
    public ProfileSelectFavoriteIconView view = null!;

    /// <summary>
    /// Empty places accept a drop too; only the start of a drag requires a filled one.
    /// </summary>
    public bool CanReceiveDrop(ProfileFavoriteIconComponent data, PointerEvent e) => true;

    /// <summary>
    /// Both numbers are places in the row, not icon numbers.
    /// </summary>
    public void Drop(ProfileFavoriteIconComponent data, PointerEvent e) => view.SwapFavoriteIcon(
        GetComponent<ProfileFavoriteIconComponent>()!.Item.FavoriteIconIndex, data.Item.FavoriteIconIndex);

    public void DropCanceled(ProfileFavoriteIconComponent data, PointerEvent e) { }
}
