using common;
using httpmessage;
using message;
using packet;
using Servers.Content;
using Servers.Game.Requests;
using Servers.Storage;
using Vandrix;
using static message.ReqGetStageRanking.StageRankingType;
using static Servers.Game.Handler;

namespace Servers.Game.Stages;

/// <summary>The stages that players publish, and what others do with them.</summary>
internal static class StageRequests
{
    private const int MostFound = 100, MostSaved = 200, MostPlayed = 100, RankingRows = 100;

    public static Handler[] All { get; } =
    [
        ForPlayers<ReqPublishCustomStage, ResPublishCustomStage>(Publish) with
        {
            Unpack = static request => StageReader.Read((ReqPublishCustomStage)request),
        },
        ForPlayers<ReqChangePublishCustomStageState, ResChangePublishCustomStageState>(ChangeState),
        ForPlayers<ReqRemovePublishCustomStage, ResRemovePublishCustomStage>(Remove),
        ForPlayers<ReqUpdatePublishCustomStage, ResUpdatePublishCustomStage>(ChangeTags),
        ForPlayers<ReqGetPublishCustomStageList, ResGetPublishCustomStageList>(GetOwn),
        ForPlayers<ReqSearchPublishCustomStage, ResSearchPublishCustomStage>(Search),
        ForPlayers<ReqGetRecommendPublishCustomStage, ResGetRecommendPublishCustomStage>(Recommend),
        ForPlayers<ReqGetHistoryCustomStageList, ResGetHistoryCustomStageList>(GetPlayed),
        ForPlayers<ReqGetFavoriteCustomStageList, ResGetFavoriteCustomStageList>(GetSaved),
        ForPlayers<ReqFavoriteCustomStage, ResFavoriteCustomStage>(Save),
        ForPlayers<ReqRemoveFavoriteCustomStage, ResRemoveFavoriteCustomStage>(Forget),
        ForPlayers<ReqGetStageMakerInfo, ResGetStageMakerInfo>(GetSummary),
        ForPlayers<ReqGetStageRanking, ResGetStageRanking>(GetRanking),
    ];

    /// <summary>A file that cannot be what it says is refused here, so that no player comes across it.</summary>
    private static ResPublishCustomStage Publish(Call call, ReqPublishCustomStage request)
    {
        StageMakerStageInfo info = StageTexts.Clean(call, Refuse.UnlessThere(request.publishCustomStageInfo?.stageInfo));
        byte[] data = Refuse.UnlessThere(request.publishCustomStageData);
        Refuse.Unless(info.stageName.Length > 0 && info.crc == KyStageMakerUtility.ByteArrayToMd5String(data));
        StageUpload upload = Refuse.UnlessThere(call.Unpacked as StageUpload);
        Refuse.Unless(IsPlayable(upload.Stage, call.Tables));
        int most = (int)call.Tables.Parameter(vdx_Param_All_ID.STAGEMAKER_STAGE_SLOT_NUM).param3;
        Refuse.Unless(call.Store.Stages.CountOf(call.Player.Id) < most, Result.ERROR_STAGE_PUBLISH_CAPACITY_OVER);
        Refuse.Unless(call.Server.Allowances.Stages.TryTake(call.Player.Id), Result.ERROR_LIMITOVER);
        info.isPublish = request.publishFlg != 0;
        call.Store.Stages.Add(call.Player.Id, info, info.isPublish, data, upload.Banner);
        return new ResPublishCustomStage();
    }

    private static bool IsPlayable(KyStageMakerStageSaveData stage, Tables tables)
    {
        KyMasterDataAllRecord limits = tables.Parameter(vdx_Param_All_ID.STAGEMAKER_STAGE_ITEM_LIMIT);
        var reach = new GridPos((int)limits.param2, (int)limits.param3, (int)limits.param4);
        StageRules rules = StageRules.Of(tables.Parameter, tables.Pieces.Find, (int)limits.param1, reach);
        return rules.Check(stage) == KyStageMakerStageDataChecker.CheckResult.Ok;
    }

    private static ResChangePublishCustomStageState ChangeState(Call call, ReqChangePublishCustomStageState request)
    {
        call.Store.Stages.SetPublic(Own(call, request.customStageId).Id, request.isPublish);
        return new ResChangePublishCustomStageState();
    }

    private static ResRemovePublishCustomStage Remove(Call call, ReqRemovePublishCustomStage request)
    {
        call.Store.Stages.Remove(Own(call, request.customStageId).Id);
        return new ResRemovePublishCustomStage();
    }

    private static ResUpdatePublishCustomStage ChangeTags(Call call, ReqUpdatePublishCustomStage request)
    {
        PublishCustomStageInfo sent = Refuse.UnlessThere(request.publishCustomStageInfo);
        PublishedStage stage = Own(call, sent.customStageId);
        StageMakerStageInfo info = StageTexts.Clean(call, Refuse.UnlessThere(sent.stageInfo));
        call.Store.Stages.SetTags(stage, [.. info.tags]);
        return new ResUpdatePublishCustomStage();
    }

    private static ResGetPublishCustomStageList GetOwn(Call call, ReqGetPublishCustomStageList request) =>
        new ResGetPublishCustomStageList().With(
            static answer => answer.publishCustomStageInfos, call.Store.Stages.OfOwner(call.Player.Id).Select(RecordOf));

    /// <summary>By its number a stage is found that lists do not show.</summary>
    private static ResSearchPublishCustomStage Search(Call call, ReqSearchPublishCustomStage request)
    {
        int offset = Math.Max(0, request.offset), limit = request.limit <= 0 ? 1 : Math.Min(request.limit, MostFound);
        PublishedStages stages = call.Store.Stages;
        List<PublishedStage> found;
        if (request.customStageId != 0)
        {
            Refuse.Unless(call.MayGuess, Result.ERROR_LIMITOVER);
            PublishedStage? numbered = stages.Find(request.customStageId);
            found = call.Guess(numbered is not null) ? [numbered!] : [];
        }
        else if (request.tags.Count > 0) found = stages.SearchByTags([.. request.tags.Distinct()], offset, limit);
        else if (string.IsNullOrWhiteSpace(request.customStageName)) found = stages.Latest(limit);
        else found = stages.SearchByName(request.customStageName, offset, limit);
        return new ResSearchPublishCustomStage { stageCount = found.Count }
            .With(static answer => answer.publishCustomStageInfos, found.Select(RecordOf));
    }

    /// <summary>Some that many have liked, and some new ones.</summary>
    private static ResGetRecommendPublishCustomStage Recommend(Call call, ReqGetRecommendPublishCustomStage request)
    {
        int limit = Math.Clamp(request.limit, 0, MostFound);
        IEnumerable<PublishedStage> stages = call.Store.Stages.Best((limit + 1) / 2)
            .Concat(call.Store.Stages.Latest(limit))
            .DistinctBy(static stage => stage.Id)
            .Take(limit);
        return new ResGetRecommendPublishCustomStage().With(static answer => answer.publishCustomStageInfos, stages.Select(RecordOf));
    }

    private static ResGetHistoryCustomStageList GetPlayed(Call call, ReqGetHistoryCustomStageList request) =>
        new ResGetHistoryCustomStageList().With(
            static answer => answer.historyCustomStageInfos,
            call.Store.StageTies.Played(call.Player.Id, MostPlayed).Select(static tied => new HistoryCustomStageInfo
            {
                stageInfo = InfoOf(tied.Stage),
                customStageId = tied.Stage.Id,
                playedDt = tied.Since,
                goodCount = tied.Stage.Goods,
            }));

    private static ResGetFavoriteCustomStageList GetSaved(Call call, ReqGetFavoriteCustomStageList request) =>
        new ResGetFavoriteCustomStageList().With(
            static answer => answer.favoriteCustomStageInfos,
            call.Store.StageTies.Saved(call.Player.Id).Select(static tied => new FavoriteCustomStageInfo
            {
                stageInfo = InfoOf(tied.Stage),
                customStageId = tied.Stage.Id,
                isFavorite = tied.IsFavorite,
                goodCount = tied.Stage.Goods,
            }));

    private static ResFavoriteCustomStage Save(Call call, ReqFavoriteCustomStage request)
    {
        StageTies ties = call.Store.StageTies;
        PublishedStage stage = FindByNumber(call, request.customStageId);
        if (!request.isSave)
        {
            ties.SetFavorite(call.Player.Id, stage.Id, request.isFavorite);
            return new ResFavoriteCustomStage();
        }
        bool hasRoom = ties.IsSaved(call.Player.Id, stage.Id) || ties.CountSaved(call.Player.Id) < MostSaved;
        Refuse.Unless(hasRoom, Result.ERROR_STAGE_PUBLISH_FAVORITE_CAPACITY_OVER);
        ties.Save(call.Player.Id, stage.Id, call.Now);
        return new ResFavoriteCustomStage();
    }

    private static ResRemoveFavoriteCustomStage Forget(Call call, ReqRemoveFavoriteCustomStage request)
    {
        call.Store.StageTies.Forget(call.Player.Id, request.customStageId);
        return new ResRemoveFavoriteCustomStage();
    }

    private static ResGetStageMakerInfo GetSummary(Call call, ReqGetStageMakerInfo request)
    {
        List<PublishedStage> own = call.Store.Stages.OfOwner(call.Player.Id);
        return new ResGetStageMakerInfo { publishStageCnt = own.Count, totalGoodCnt = own.Sum(static stage => stage.Goods) };
    }

    private static ResGetStageRanking GetRanking(Call call, ReqGetStageRanking request)
    {
        IEnumerable<PublishedStage> stages = request.stageRankingType == STAGE_RANKING_INDIVIDUAL
            ? call.Store.Stages.OfOwner(call.Player.Id).OrderByDescending(static stage => stage.Goods)
            : call.Store.Stages.Best(RankingRows);
        var answer = new ResGetStageRanking();
        int place = 0, rank = 0, points = -1;
        foreach (PublishedStage stage in stages)
        {
            place++;
            if (stage.Goods != points) rank = place;
            points = stage.Goods;
            answer.stageRankingInfoList.Add(new StageRankingInfo
            {
                rank = rank,
                customStageId = stage.Id,
                customStageName = stage.Info.stageName,
                userId = stage.Owner,
                userName = stage.Info.createUserName,
                point = stage.Goods,
            });
        }
        return answer;
    }

    internal static PublishCustomStageInfo RecordOf(PublishedStage stage) =>
        new() { stageInfo = InfoOf(stage), customStageId = stage.Id, goodCount = stage.Goods, isEnable = true };

    private static StageMakerStageInfo InfoOf(PublishedStage stage)
    {
        stage.Info.isPublish = stage.IsPublic;
        return stage.Info;
    }

    /// <summary>The number is all that hides a stage that is not public: it cannot be found by trying.</summary>
    internal static PublishedStage FindByNumber(Call call, int id)
    {
        Refuse.Unless(call.MayGuess, Result.ERROR_LIMITOVER);
        PublishedStage? stage = call.Store.Stages.Find(id);
        Refuse.Unless(call.Guess(stage is not null), Result.ERROR_STAGE_REMOVED);
        return stage!;
    }

    internal static PublishedStage Own(Call call, int id)
    {
        PublishedStage stage = Refuse.UnlessThere(call.Store.Stages.Find(id), Result.ERROR_STAGE_REMOVED);
        Refuse.Unless(stage.Owner == call.Player.Id);
        return stage;
    }
}
