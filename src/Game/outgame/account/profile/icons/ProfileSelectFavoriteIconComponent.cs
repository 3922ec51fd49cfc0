using System.Reactive.Disposables;
using Main.Common;

namespace Main.Account.Profile;

/// <summary>A cell of the favourite icons' choice.</summary>
public sealed class ProfileSelectFavoriteIconComponent : CustomListViewItem<ProfileSelectFavoriteIconItem>
{
    public Image imgIcon = null!, imgSelected = null!, imgLockted = null!;
    public Button btnSelect = null!;

    /// <summary>What the cell shows. The picture is not loaded anew when only the choice has changed.</summary>
    private string oldPath = "";
    private readonly SerialDisposable m_load = new();

    public override void SetData(ProfileSelectFavoriteIconItem item)
    {
        Item = item;
        if (item.Icon.Path() != oldPath)
        {
            oldPath = item.Icon.Path();
            m_load.Disposable = imgIcon.ShowLoaded(oldPath);
        }
        imgSelected.SceneObject.SetActive(item.IsSelected);
        imgLockted.SceneObject.SetActive(item.IsLocked);
        btnSelect.Interactable = !item.IsLocked;
    }

    protected override void StartStep() => btnSelect.Click.Add(() =>
    {
        if (Item.View.IsExistIconNo(Item.Icon.id)) Item.View.RemoveFavoriteIconFromIconNo(Item.Icon.id);
        else Item.View.AddFavoriteIcon(Item.Icon.id);
    });

    protected override void DestructionStep()
    {
        m_load.Dispose();
        base.DestructionStep();
    }
}
