using Main.Common;

namespace Vandrix;

/// <summary>The choice of the surroundings that a new stage is built in.</summary>
public sealed class KyStageMakerUiSelectBaseStageView : MainContentView
{
    public void Ready(common.StageMakerClientStageInfo aSelectedStageInfo) => throw new NotSupportedException();
}
