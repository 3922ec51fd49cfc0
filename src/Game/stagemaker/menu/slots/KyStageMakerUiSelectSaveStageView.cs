using Main.Common;

namespace Vandrix;

/// <summary>The choice of the place that a stage is saved in.</summary>
public sealed class KyStageMakerUiSelectSaveStageView : MainContentView
{
    public enum Mode { Copy, Overwrite }

    public void Ready(Mode saveMode, common.StageMakerClientStageInfo targetStageInfo) => throw new NotSupportedException();
}
