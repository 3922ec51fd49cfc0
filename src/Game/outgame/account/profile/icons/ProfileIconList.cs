using Main.CacheData;
using Main.Common;

namespace Main.Account.Profile;

/// <summary>The icons on the profile's own screen, for a layout without a screen of their own.</summary>
public sealed class ProfileIconList : CustomTileView<ProfileIconComponent, ProfileIconItem>
{
    public void SetData() => DataSource.Refill(IconChoice.All().Select(static choice => new ProfileIconItem
    {
        icon = choice.Icon,
        isSelected = choice.Icon.id == ObservableUserData.User!.iconNo,
        isLocked = choice.IsLocked,
    }));

    public void UpdateSelection(int profileIconId)
    {
        foreach (ProfileIconItem item in DataSource) item.isSelected = item.icon.id == profileIconId;
        UpdateItems();
    }

    public int SelectedIconId() => (DataSource.FirstOrDefault(static item => item.isSelected) ?? DataSource[0]).icon.id;
}
