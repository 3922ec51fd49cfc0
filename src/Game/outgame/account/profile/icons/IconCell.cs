using System.Reactive.Disposables;
using Main.Common;

namespace Main.Account.Profile;

/// <summary>A cell of a choice of icons.</summary>
public abstract class IconCell<TItem> : CustomListViewItem<TItem>
{
    public Image imgIcon = null!, imgSelected = null!, imgLockted = null!;
    public Button btnSelect = null!;

    /// <summary>What the cell shows. The picture is not loaded anew when only the choice has changed.</summary>
    private string oldPath = "";
    private readonly SerialDisposable m_load = new();

    protected override void StartStep() => btnSelect.Click.Add(Choose);

    protected override void DestructionStep()
    {
        m_load.Dispose();
        base.DestructionStep();
    }

    private protected abstract void Choose();

    private protected void Show(KyMasterDataExItemIconRecord icon, bool isSelected, bool isLocked)
    {
        if (icon.Path() != oldPath)
        {
            oldPath = icon.Path();
            m_load.Disposable = imgIcon.ShowLoaded(oldPath);
        }
        imgSelected.SceneObject.SetActive(isSelected);
        imgLockted.SceneObject.SetActive(isLocked);
        btnSelect.Interactable = !isLocked;
    }
}
