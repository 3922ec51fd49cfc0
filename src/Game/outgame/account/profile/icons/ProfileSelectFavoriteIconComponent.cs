/*
 * Shows one icon as a cell of the favourites' grid and, when it is chosen, asks the view to add it
 * or take it out.
 */
namespace Main.Account.Profile;

/// <summary>A cell of the favourite icons' choice.</summary>
public sealed class ProfileSelectFavoriteIconComponent : IconCell<ProfileSelectFavoriteIconItem>
{
    public override void SetData(ProfileSelectFavoriteIconItem item)
    {
        Item = item;
        Show(item.Icon, item.IsSelected, item.IsLocked);
    }

    private protected override void Choose()
    {
        // The view's working list decides here, not the item's own mark.
        if (Item.View.IsExistIconNo(Item.Icon.id)) Item.View.RemoveFavoriteIconFromIconNo(Item.Icon.id);
        else Item.View.AddFavoriteIcon(Item.Icon.id);
    }
}
