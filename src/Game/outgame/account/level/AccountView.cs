using Main.CacheData;
using Main.Common;

namespace Main.Account.Account;

/// <summary>What each of the player's levels brings.</summary>
public sealed class AccountView : MainContentView
{
    public RightPanel panel = null!;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
        ObservableMasterData.Load<KyMasterDataAccount>(),
        ObservableMasterData.Load<KyMasterDataReward>(),
        ObservableMasterData.Load<KyMasterDataCard>(),
        ObservableMasterData.Load<KyMasterDataHero>()).ThenShow(panel.SetData);
}
