/*
 * Loads what the stage list needs and then fills its panel; the stage entries reach the regulation
 * view through here.
 */
using Main.CacheData;
using Main.Common;

namespace Main.Battle.Custom;

/// <summary>The choice of a new custom room's stage.</summary>
public sealed class StageListView : MainContentView
{
    public Common.RegulationView regulationView = null!;
    public StagePanel panel = null!;

    public Common.RegulationView RegulationView => regulationView;

    /// <summary>
    /// The panel reads stage records and its entries check the owned icons, so filling it waits for
    /// all three loads.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
        ObservableMasterData.Load<KyMasterDataArenaStageInfo>(),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.ARENATEXT),
        ObservableUserData.GetIcon(useCache: true))
        .ThenShow(_ => panel.SetData());
}
