namespace Vandrix;

/// <summary>A row of the player's drafts.</summary>
public sealed class KyStageMakerUiSelectEditStageItem(common.StageMakerClientStageInfo clientStageInfo) : IItemHeight
{
    /// <summary>What it is: the way to a new stage, a place without a draft, or work that was not saved. Otherwise a draft.</summary>
    public bool isNew, isEmpty, isContinue;

    /// <summary>None also when this version does not know the draft's surroundings.</summary>
    public KyMasterDataStageMakerStageRecord? stageRecord;
    public common.StageMakerClientStageInfo clientStageInfo = clientStageInfo;

    public float Height { get; set; }
}
