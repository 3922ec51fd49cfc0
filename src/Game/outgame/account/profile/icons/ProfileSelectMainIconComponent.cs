/*
 * Shows one icon as a cell of the grid and passes its number to the view when it is chosen; the
 * view then moves the mark.
 */
namespace Main.Account.Profile;

/// <summary>A cell of the main icon's choice.</summary>
public sealed class ProfileSelectMainIconComponent : IconCell<ProfileSelectMainIconItem>
{
    public ProfileSelectMainIconView profileSelectMainIconView = null!;

    public override void SetData(ProfileSelectMainIconItem item)
    {
        Item = item;
        Show(item.icon, item.isSelected, item.isLocked);
    }

    private protected override void Choose() => profileSelectMainIconView.SelectMainIconNo(Item.icon.id);
}
