using Main.CacheData;
using Main.Common;

namespace Main.Account.Account;

/// <summary>All levels, from the player's own on.</summary>
public sealed class RightPanel : CustomListView<RightComponent, RightItem>
{
    public void SetData()
    {
        DataSource.Refill(KyMasterDataAccount.Instance.GetRecordList().Select(static row => new RightItem { account = row }));
        SetScrollValue(GetItemPosition(ObservableUserData.User.Level() - 1), callScrollUpdate: true);
    }
}
