namespace Vandrix;

/// <summary>A published stage in a list.</summary>
public sealed class KyStageMakerUiSelectPublishStageItem : IItemHeight
{
    /// <summary>The player has made it.</summary>
    public bool IsOwnStage;

    /// <summary>What it was built on.</summary>
    public KyMasterDataStageMakerStageRecord StageRecord = null!;
    public common.StageMakerClientStageInfo StageInfo = null!;
    public int StageId, GoodPoint;
    public bool IsSaved, IsFavorite, IsDeleted;
    public KyStageMakerUiSelectPublishStageList? ParentList;

    /// <summary>The lines that its tags take; negative: nobody has counted them.</summary>
    public int TagLineCount = -1;
    public TransitionSource TransitionSrc;

    /// <summary>The kind of list, which decides what the stage is opened for.</summary>
    public enum TransitionSource { Other, SavedStageList, DeletePublishedStageList }

    public float Height { get; set; }
}
