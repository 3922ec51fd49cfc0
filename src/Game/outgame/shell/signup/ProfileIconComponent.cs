using Main.Common;

namespace Main.SignUp;

/// <summary>An icon of the choice.</summary>
public sealed class ProfileIconItem
{
    public required KyMasterDataExItemIconRecord icon;
    public bool isSelected;
}

/// <summary>The cell of an icon.</summary>
public sealed class ProfileIconComponent : CustomListViewItem<ProfileIconItem>
{
    public Image imgIcon = null!;
    public List<SceneObject> imgSelected = [];
    public Button btnSelect = null!;
    public SignUpControl control = null!;

    public override void SetData(ProfileIconItem item)
    {
        Item = item;
        disposables.Add(imgIcon.ShowLoaded(item.icon.Path()));
        foreach (SceneObject mark in imgSelected) mark.SetActive(item.isSelected);
    }

    protected override void StartStep() => btnSelect.Click.Add(() => control.SelectProfileIcon(Item.icon.id));
}
