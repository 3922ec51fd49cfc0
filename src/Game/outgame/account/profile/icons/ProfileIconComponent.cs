namespace Main.Account.Profile;

/// <summary>One of the icons on the profile's own screen.</summary>
public sealed class ProfileIconComponent : IconCell<ProfileIconItem>
{
    public ProfileView profileView = null!;

    public override void SetData(ProfileIconItem item)
    {
        Item = item;
        Show(item.icon, item.isSelected, item.isLocked);
    }

    private protected override void Choose() => profileView.SelectProfileIcon(Item.icon.id);
}
