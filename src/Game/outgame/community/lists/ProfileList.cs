using Main.Common;

namespace Main.Community;

/// <summary>A list of players that can be loaded page by page.</summary>
public sealed class ProfileList : CustomListPageView<ProfileComponent, ProfileItem>
{
    public void SetData(List<ProfileItem> itemList) => DataSource.Refill(itemList);
}
