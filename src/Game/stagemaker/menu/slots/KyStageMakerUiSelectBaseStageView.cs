using Main.Battle;
using Main.CacheData;
using Main.Common;

namespace Vandrix;

/// <summary>The choice of the surroundings that a new stage is built in.</summary>
public sealed class KyStageMakerUiSelectBaseStageView : MainContentView
{
    public KyStageMakerUiSelectBaseStageList panel = null!;

    /// <summary>The new stage.</summary>
    public common.StageMakerClientStageInfo SelectedStageInfo { get; private set; } = null!;

    public void Ready(common.StageMakerClientStageInfo aSelectedStageInfo) => SelectedStageInfo = aSelectedStageInfo;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) =>
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.ARENATEXT).ThenShow(_ => panel.SetData());
}
