using Main.Common;

namespace Vandrix;

/// <summary>The player's drafts, and the way to a new one.</summary>
public sealed class KyStageMakerUiSelectEditStageView : MainContentView
{
    [NotInTemplate] public List<common.StageMakerClientStageInfo>? m_stageInfoList;
}
