using System.Reactive.Disposables;
using Main.Common;

namespace Main.Account.Profile;

/// <summary>A cell of the main icon's choice.</summary>
public sealed class ProfileSelectMainIconComponent : CustomListViewItem<ProfileSelectMainIconItem>
{
    public Image imgIcon = null!, imgSelected = null!, imgLockted = null!;
    public Button btnSelect = null!;
    public ProfileSelectMainIconView profileSelectMainIconView = null!;

    /// <summary>What the cell shows. The picture is not loaded anew when only the choice has changed.</summary>
    private string oldPath = "";
    private readonly SerialDisposable m_load = new();

    public override void SetData(ProfileSelectMainIconItem item)
    {
        Item = item;
        if (item.icon.Path() != oldPath)
        {
            oldPath = item.icon.Path();
            m_load.Disposable = imgIcon.ShowLoaded(oldPath);
        }
        imgSelected.SceneObject.SetActive(item.isSelected);
        imgLockted.SceneObject.SetActive(item.isLocked);
        btnSelect.Interactable = !item.isLocked;
    }

    protected override void StartStep() => btnSelect.Click.Add(() => profileSelectMainIconView.SelectMainIconNo(Item.icon.id));

    protected override void DestructionStep()
    {
        m_load.Dispose();
        base.DestructionStep();
    }
}
