namespace Vandrix;

/// <summary>A place that a stage can be saved in.</summary>
public sealed class KyStageMakerUiSelectSaveStageItem(common.StageMakerClientStageInfo clientStageInfo)
{
    /// <summary>The stage that is saved belongs here, or will.</summary>
    public bool isEditting;
    public bool isEmpty;
    public KyMasterDataStageMakerStageRecord? stageRecord;

    /// <summary>What is there now.</summary>
    public common.StageMakerClientStageInfo clientStageInfo = clientStageInfo;
}
