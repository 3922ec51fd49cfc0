/*
 * Maps each request type to the handler that answers it, and is the one place where the methods of
 * the request classes are bound to message types. The table is built once, when the class is first
 * used, from rows that pair a request type with its response type and a method. A lookup takes the
 * decoded request, goes by its runtime type and gives back the handler, or null. A method becomes
 * reachable through this table only by a row here, so a new request needs both. Nothing is added
 * or removed after the table is built, so lookups share it without a lock.
 */
using message;
using Protocol;
using Servers.Game.Matching;
using static Servers.Game.Handler;

namespace Servers.Game.Requests;

/// <summary>Every request that the game server serves. All others are answered with an error.</summary>
internal static class AllRequests
{
    /// <summary>
    /// Each row becomes one entry under its handler's Request type, so the order and the blank
    /// lines between groups matter only to readers. A request type listed twice makes ToDictionary
    /// throw while the class is being initialised, and then every lookup fails, not just the
    /// doubled one. One generic method can serve several rows, as Leave does for five requests: its
    /// type argument must be the response type of that row. Handlers that read call.Player, such as
    /// those for battles, stand under ForPlayers; signing up and authenticating, which come before
    /// there is a player, stand under ForAnybody.
    /// </summary>
    private static readonly Dictionary<Type, Handler> s_handlers = new Handler[]
    {
        ForAnybody<ReqAuth, ResAuth>(LoginRequests.Authenticate),
        ForAnybody<ReqCreateUser, ResCreateUser>(LoginRequests.SignUp),
        ForPlayers<ReqLogin, ResLogin>(LoginRequests.LogIn),
        ForPlayers<ReqChangeSaveDataConnectStatus, ResChangeSaveDataConnectStatus>(LoginRequests.LinkSave),
        ForAnybody<ReqGetServerStatus, ResGetServerStatus>(LoginRequests.GetServerStatus),
        ForPlayers<ReqEmergencyMessage, ResEmergencyMessage>(LoginRequests.GetEmergencyMessage),
        ForAnybody<ReqGetManifestCrc, ResGetManifestCrc>(LoginRequests.GetManifestCrc),

        ForPlayers<ReqTransferCodeIssue, ResTransferCodeIssue>(TransferRequests.IssueCode),
        ForPlayers<ReqTransferAccount, ResTransferAccount>(TransferRequests.TakeOver),
        ForAnybody<ReqTransferAccountFirst, ResTransferAccountFirst>(TransferRequests.TakeOverFirst),

        ForPlayers<ReqUser, ResUser>(ProfileRequests.GetUser),
        ForPlayers<ReqUpdateProfile, ResUpdateProfile>(ProfileRequests.Update),
        ForPlayers<ReqGetIcon, ResGetIcon>(ProfileRequests.GetIcons),
        ForPlayers<ReqGetFavoriteIcon, ResGetFavoriteIcon>(ProfileRequests.GetFavoriteIcons),
        ForPlayers<ReqGetProfileLabel, ResGetProfileLabel>(ProfileRequests.GetLabels),
        ForPlayers<ReqGetFavoriteProfileLabel, ResGetFavoriteProfileLabel>(ProfileRequests.GetFavoriteLabels),
        ForPlayers<ReqGetPhrase, ResGetPhrase>(ProfileRequests.GetPhrases),
        ForPlayers<ReqGetPhraseList, ResGetPhraseList>(ProfileRequests.GetPhraseSlots),

        ForPlayers<ReqReserveLoginReward, ResReserveLoginReward>(PopupRequests.Reserve),
        ForPlayers<ReqSetReviewFlg, ResSetReviewFlg>(PopupRequests.NoteReviewPrompt),
        ForPlayers<ReqIssueInviteCharacterCode, ResIssueInviteCharacterCode>(ComebackRequests.IssueCode),
        ForPlayers<ReqUrlSchemeStart, ResUrlSchemeStart>(ComebackRequests.Answer),
        ForPlayers<ReqGetHighlight, ResGetHighlight>(HomeRequests.GetHighlight),
        ForPlayers<ReqMeasureRotationBanner, ResMeasureRotationBanner>(HomeRequests.Empty<ResMeasureRotationBanner>),
        ForPlayers<ReqGetFollowIdList, ResGetFollowIdList>(HomeRequests.Empty<ResGetFollowIdList>),
        ForPlayers<ReqGetFollowerIdList, ResGetFollowerIdList>(HomeRequests.Empty<ResGetFollowerIdList>),
        ForPlayers<ReqGetBlockIdList, ResGetBlockIdList>(HomeRequests.Empty<ResGetBlockIdList>),
        ForPlayers<ReqGetBlockedIdList, ResGetBlockedIdList>(HomeRequests.Empty<ResGetBlockedIdList>),
        ForPlayers<ReqGetJoinCompetition, ResGetJoinCompetition>(HomeRequests.Empty<ResGetJoinCompetition>),
        ForPlayers<ReqCheckJoinedChatRoom, ResCheckJoinedChatRoom>(HomeRequests.Empty<ResCheckJoinedChatRoom>),
        ForPlayers<ReqCheckSecretMission, ResCheckSecretMission>(HomeRequests.Empty<ResCheckSecretMission>),
        ForPlayers<ReqGetBmCompetition, ResGetBmCompetition>(HomeRequests.Empty<ResGetBmCompetition>),

        ForPlayers<ReqGetTutorial, ResGetTutorial>(TutorialRequests.GetFinished),
        ForPlayers<ReqSetTutorial, ResSetTutorial>(TutorialRequests.Finish),
        ForPlayers<ReqFinishTutorialBattle, ResFinishTutorialBattle>(TutorialRequests.FinishBattle),
        ForPlayers<ReqGetPushOptionInfoList, ResGetPushOptionInfoList>(PreferenceRequests.GetPushOptions),
        ForPlayers<ReqSetPushOptionInfoList, ResSetPushOptionInfoList>(PreferenceRequests.SetPushOptions),

        ForPlayers<ReqGetHeroList, ResGetHeroList>(CollectionRequests.GetHeroes),
        ForPlayers<ReqSetHeroList, ResSetHeroList>(CollectionRequests.SetHeroes),
        ForPlayers<ReqGetCardList, ResGetCardList>(CollectionRequests.GetCards),
        ForPlayers<ReqGetDeckList, ResGetDeckList>(CollectionRequests.GetDecks),
        ForPlayers<ReqSetDeckList, ResSetDeckList>(CollectionRequests.SetDecks),
        ForPlayers<ReqGetUserMedal, ResGetUserMedal>(CollectionRequests.GetMedals),
        ForPlayers<ReqGetHeroMedal, ResGetHeroMedal>(GrowthRequests.GetWornMedals),
        ForPlayers<ReqSetHeroMedal, ResSetHeroMedal>(GrowthRequests.DrawMedal),
        ForPlayers<ReqReinforceCard, ResReinforceCard>(GrowthRequests.Reinforce),
        ForPlayers<ReqRecycleCard, ResRecycleCard>(GrowthRequests.Recycle),

        ForPlayers<ReqGetCardGachaList, ResGetCardGachaList>(CardDrawRequests.GetList),
        ForPlayers<ReqGetTicket, ResGetTicket>(CardDrawRequests.GetTickets),
        ForPlayers<ReqPlayCardGacha, ResPlayCardGacha>(CardDrawRequests.Play),
        ForPlayers<ReqGetHeroGachaList, ResGetHeroGachaList>(HeroDrawRequests.GetList),
        ForPlayers<ReqPlayHeroGacha, ResPlayHeroGacha>(HeroDrawRequests.Play),
        ForPlayers<ReqGetDailyExchangeCard, ResGetDailyExchangeCard>(ExchangeRequests.GetCards),
        ForPlayers<ReqExchangeCard, ResExchangeCard>(ExchangeRequests.TakeCard),
        ForPlayers<ReqGetDailyExchangeHero, ResGetDailyExchangeHero>(ExchangeRequests.GetHero),
        ForPlayers<ReqExchangeHero, ResExchangeHero>(ExchangeRequests.TakeHero),
        ForPlayers<ReqCheckAppChargeStatus, ResCheckAppChargeStatus>(ShopRequests.CheckStatus),
        ForPlayers<ReqGetPurchaseBenefits, ResGetPurchaseBenefits>(ShopRequests.GetBenefits),
        ForPlayers<ReqChangeUserAge, ResChangeUserAge>(ShopRequests.ChangeAge),
        ForPlayers<ReqCheckPurchase, ResCheckPurchase>(ShopRequests.CheckPurchase),
        ForPlayers<ReqCheckLimitedPurchase, ResCheckLimitedPurchase>(ShopRequests.CheckLimited),
        ForPlayers<ReqChargeItem, ResChargeItem>(ShopRequests.Charge),

        ForPlayers<ReqGetRewardBox, ResGetRewardBox>(PresentRequests.GetBox),
        ForPlayers<ReqOpenRewardBox, ResOpenRewardBox>(PresentRequests.Open),
        ForPlayers<ReqGetMissionList, ResGetMissionList>(MissionRequests.GetList),
        ForPlayers<ReqTakeMissionReward, ResTakeMissionReward>(MissionRequests.TakeReward),
        ForPlayers<ReqChangeRandomMission, ResChangeRandomMission>(MissionRequests.Exchange),
        ForPlayers<ReqGetTimeReward, ResGetTimeReward>(TimeRewardRequests.GetSlots),
        ForPlayers<ReqOpenTimeReward, ResOpenTimeReward>(TimeRewardRequests.Open),

        ForPlayers<ReqJoinRankMatching, ResJoinRankMatching>(MatchingRequests.Join),
        ForPlayers<ReqLeaveRankMatching, ResLeaveRankMatching>(MatchingRequests.Leave<ResLeaveRankMatching>),
        ForPlayers<ReqCreateArenaRoom, ResCreateArenaRoom>(ArenaRoomRequests.Create),
        ForPlayers<ReqJoinArenaRoom, ResJoinArenaRoom>(ArenaRoomRequests.Join),
        ForPlayers<ReqJoinArenaRoomAsAudience, ResJoinArenaRoomAsAudience>(ArenaRoomRequests.Watch),
        ForPlayers<ReqFinishArenaRoom, ResFinishArenaRoom>(ArenaRoomRequests.Finish),
        ForPlayers<ReqLeaveArenaRoom, ResLeaveArenaRoom>(MatchingRequests.Leave<ResLeaveArenaRoom>),
        ForPlayers<ReqLeaveArenaRoomAsAudience, ResLeaveArenaRoomAsAudience>(MatchingRequests.Leave<ResLeaveArenaRoomAsAudience>),
        ForPlayers<ReqCreateCustomRoom, ResCreateCustomRoom>(CustomRoomRequests.Create),
        ForPlayers<ReqCreateCustomRoomAsAudience, ResCreateCustomRoomAsAudience>(CustomRoomRequests.CreateToWatch),
        ForPlayers<ReqJoinCustomRoom, ResJoinCustomRoom>(CustomRoomRequests.Join),
        ForPlayers<ReqJoinCustomRoomAsAudience, ResJoinCustomRoomAsAudience>(CustomRoomRequests.Watch),
        ForPlayers<ReqChangeCustomUserState, ResChangeCustomUserState>(CustomRoomRequests.ChangeTeam),
        ForPlayers<ReqFinishCustomRoom, ResFinishCustomRoom>(CustomRoomRequests.Finish),
        ForPlayers<ReqLeaveCustomRoom, ResLeaveCustomRoom>(MatchingRequests.Leave<ResLeaveCustomRoom>),
        ForPlayers<ReqLeaveCustomRoomAsAudience, ResLeaveCustomRoomAsAudience>(MatchingRequests.Leave<ResLeaveCustomRoomAsAudience>),

        ForPlayers<ReqPrepareBattle, ResPrepareBattle>(BattleRequests.Prepare),
        ForPlayers<ReqFinishBattle, ResFinishBattle>(BattleRequests.Finish),
        ForPlayers<ReqRegistHonor, ResRegistHonor>(BattleRequests.Vote),

        ForPlayers<ReqGetSingleBoardList, ResGetSingleBoardList>(ChallengeRequests.GetBoards),
        ForPlayers<ReqFinishSingleBattle, ResFinishSingleBattle>(ChallengeRequests.Finish),
        ForPlayers<ReqFinishHeroChallenge, ResFinishHeroChallenge>(ChallengeRequests.Report),
        ForPlayers<ReqGetFriendDeck, ResGetFriendDeck>(LentDecks.Get),

        ForPlayers<ReqGetBattleRanking, ResGetBattleRanking>(RankingRequests.GetPlace),
        ForPlayers<ReqGetBattleRankingList, ResGetBattleRankingList>(RankingRequests.GetPage),
        ForPlayers<ReqGetFriendBattleRankingList, ResGetFriendBattleRankingList>(RankingRequests.GetFriends),
        ForPlayers<ReqGetGuildRankingList, ResGetGuildRankingList>(RankingRequests.GetGuilds),
        ForPlayers<ReqGetGuildRankingHistoryList, ResGetGuildRankingHistoryList>(RankingRequests.GetGuildHistory),
        ForPlayers<ReqGetGuildPersonalRankingList, ResGetGuildPersonalRankingList>(RankingRequests.GetGuildMembers),
        ForPlayers<ReqGetGuildList, ResGetGuildList>(HomeRequests.Empty<ResGetGuildList>),
        ForPlayers<ReqGetReplay, ResGetReplay>(ReplayListRequests.Get),
        ForPlayers<ReqGetPromotionalPopup, ResGetPromotionalPopup>(PopupRequests.GetPromotions),
        ForPlayers<ReqGetSeasonHistory, ResGetSeasonHistory>(SeasonRequests.GetHistory),
        ForPlayers<ReqGetRankResetInfo, ResGetRankResetInfo>(SeasonRequests.GetReset),
        ForPlayers<ReqGetBattleScoreTotal, ResGetBattleScoreTotal>(SeasonRequests.GetTotals),
        ForPlayers<ReqGetSeasonShopProductList, ResGetSeasonShopProductList>(SeasonRequests.GetProducts),
        ForPlayers<ReqExchangeSeasonShopProduct, ResExchangeSeasonShopProduct>(SeasonRequests.Exchange),

        ForAnybody<ReqSendErrorReport, ResSendErrorReport>(ReportRequests.Keep<ResSendErrorReport>),
        ForAnybody<ReqSendTimeoutLog, ResSendTimeoutLog>(ReportRequests.Keep<ResSendTimeoutLog>),
        ForAnybody<ReqRecordResourceStatus, ResRecordResourceStatus>(ReportRequests.Keep<ResRecordResourceStatus>),
        ForPlayers<ReqSendPacketArrivalTimeReport, ResSendPacketArrivalTimeReport>(ReportRequests.Keep<ResSendPacketArrivalTimeReport>),
    }.ToDictionary(static handler => handler.Request);

    /// <summary>
    /// The key is the exact runtime type: a class derived from a listed request is not found under
    /// its base. A ReqFinishBattle, for example, gives the handler built around
    /// BattleRequests.Finish, while a type without a row gives null, which the caller has to turn
    /// into an answer. The request itself must not be null, since its type is asked for first.
    /// </summary>
    public static Handler? Find(Record request) => s_handlers.GetValueOrDefault(request.GetType());
}
