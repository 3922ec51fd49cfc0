using Main.CacheData;
using Main.Common;

namespace Main.SignUp;

/// <summary>The icons that a new player can choose from.</summary>
public sealed class ProfileIconList : CustomTileView<ProfileIconComponent, ProfileIconItem>
{
    /// <param name="shown">called when the icons are there, with the first one chosen</param>
    public void SetData(Action shown) => ObservableMasterData.Load<KyMasterDataExItemIcon>().Subscribe(_ =>
    {
        DataSource = new ObservableList<ProfileIconItem>([.. KyMasterDataExItemIcon.Instance.GetRecordList()
            .Where(static icon => icon is { init: 1, hide: 0 })
            .Select(static (icon, place) => new ProfileIconItem { icon = icon, isSelected = place == 0 })]);
        shown();
    }).BindTo(this);

    public void UpdateSelection(int profileIconId)
    {
        foreach (ProfileIconItem item in DataSource) item.isSelected = item.icon.id == profileIconId;
        UpdateItems();
    }

    public int SelectedIconId() => (DataSource.FirstOrDefault(static item => item.isSelected) ?? DataSource[0]).icon.id;
}
