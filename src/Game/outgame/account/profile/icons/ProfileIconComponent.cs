using Main.Common;

namespace Main.Account.Profile;

/// <summary>One of the icons on the profile's own screen.</summary>
public sealed class ProfileIconComponent : CustomListViewItem<ProfileIconItem>
{
    public Image imgIcon = null!, imgSelected = null!, imgLockted = null!;
    public Button btnSelect = null!;
    public ProfileView profileView = null!;

    public override void SetData(ProfileIconItem item)
    {
        Item = item;
        disposables.Add(imgIcon.ShowLoaded(item.icon.Path()));
        imgSelected.SceneObject.SetActive(item.isSelected);
        imgLockted.SceneObject.SetActive(item.isLocked);
        btnSelect.Interactable = !item.isLocked;
    }

    protected override void StartStep() => btnSelect.Click.Add(() => profileView.SelectProfileIcon(Item.icon.id));
}
