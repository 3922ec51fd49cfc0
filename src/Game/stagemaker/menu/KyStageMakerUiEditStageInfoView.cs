using Main.Common;

namespace Vandrix;

/// <summary>Name, comment and tags of a draft.</summary>
public sealed class KyStageMakerUiEditStageInfoView : MainContentView
{
    public void Ready(common.StageMakerClientStageInfo targetStageInfo) => throw new NotSupportedException();
}
