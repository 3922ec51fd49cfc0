/*
 * Turns a published stage and its creator into what the detail screen needs, and opens that screen
 * in the mode that fits the player.
 */
using Main.CacheData;

namespace Vandrix;

/// <summary>Opens what there is to know about a published stage, wherever it was found.</summary>
internal static class PublishedStageDetails
{
    /// <summary>
    /// IsSaved and IsFavorite come from the cache of kept stages, so that has to be loaded before
    /// this is called.
    /// </summary>
    public static KyStageMakerUiStageDetailView.StageDetailInfo Of(common.PublishCustomStageInfo stage, structure.User creator) => new()
    {
        ClientStageInfo = stage.ToClientStageInfo(),
        StageId = stage.customStageId,
        IsSaved = KyStageMakerSavedStageListCache.IsSaved(stage.customStageId),
        IsFavorite = KyStageMakerSavedStageListCache.IsFavorite(stage.customStageId),
        CreateUserIconNo = creator.iconNo,
        CreateUserRank = creator.battleRank,
        CreateUserOfficial = creator.official,
        GoodPoint = stage.goodCount,
    };

    /// <summary>
    /// The creator's id decides the mode: the player's own stage opens as PublishedStage, with the
    /// buttons for publishing, and another's as OtherPlayerStage, with those for keeping it.
    /// </summary>
    public static void Show(KyStageMakerUiStageDetailView.StageDetailInfo details) => KyStageMakerViewManager.Instance.ShowStageDetail(
        aIsStack: true,
        ObservableUserData.User.IsMyself(details.ClientStageInfo!.stageInfo!.createUserId)
            ? KyStageMakerUiStageDetailView.Mode.PublishedStage
            : KyStageMakerUiStageDetailView.Mode.OtherPlayerStage,
        details);
}
