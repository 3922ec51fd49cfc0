using Main.Common;

namespace Vandrix;

/// <summary>The choice of a published stage that makes room for another one.</summary>
public sealed class KyStageMakerUiSelectDeletePublishedStage : MainContentView
{
    public void Ready(KyStageMakerUiStageDetailView.StageDetailInfo beforeStageDetailInfo) => throw new NotSupportedException();
    public void syncStageDelete(int stageId) => throw new NotSupportedException();
}
