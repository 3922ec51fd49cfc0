using Main.CacheData;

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

    /// <summary>The list that shows it.</summary>
    public KyStageMakerUiSelectPublishStageList? ParentList;

    /// <summary>The lines that its tags take; negative: nobody has counted them.</summary>
    public int TagLineCount = -1;
    public TransitionSource TransitionSrc;

    /// <summary>The kind of list, which decides what the stage is opened for.</summary>
    public enum TransitionSource { Other, SavedStageList, DeletePublishedStageList }

    public float Height { get; set; }
    public string GoodPointText => field ??= $"{GoodPoint:N0}";

    /// <summary>With the marks that the player has given it, as far as they are known.</summary>
    /// <returns>null: it was built on something that this version does not know</returns>
    public static KyStageMakerUiSelectPublishStageItem? Of(common.StageMakerClientStageInfo? stage, int stageId, int goodCount)
    {
        if (stage?.stageInfo is not { } info) return null;
        if (KyMasterDataStageMakerStage.Instance.GetRecordById(info.baseStageId) is not { } ground) return null;
        return new KyStageMakerUiSelectPublishStageItem
        {
            IsOwnStage = ObservableUserData.User.IsMyself(info.createUserId),
            StageRecord = ground,
            StageInfo = stage,
            StageId = stageId,
            GoodPoint = goodCount,
            IsSaved = KyStageMakerSavedStageListCache.IsSaved(stageId),
            IsFavorite = KyStageMakerSavedStageListCache.IsFavorite(stageId),
        };
    }

    /// <inheritdoc cref="Of(common.StageMakerClientStageInfo?, int, int)"/>
    public static KyStageMakerUiSelectPublishStageItem? Of(common.PublishCustomStageInfo stage) =>
        Of(stage.ToClientStageInfo(), stage.customStageId, stage.goodCount);
}
