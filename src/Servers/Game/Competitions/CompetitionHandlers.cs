/*
 * Ties the competition requests a player can send to the methods that answer them. The list falls
 * into three groups by the class that does the work: looking into competitions and their results,
 * organising, joining and talking, and battles. Nothing is decided here; the checks and refusals
 * are left to the methods named.
 */
using message;
using static Servers.Game.Handler;

namespace Servers.Game.Competitions;

/// <summary>The requests about competitions.</summary>
internal static class CompetitionHandlers
{
    /// <summary>
    /// Built anew at each read, since the property has a body and no stored value. Each entry names
    /// the request type, the answer type and a method that takes the call with that request and
    /// returns that answer, so a mismatched pair does not compile. A new competition request needs
    /// its own entry here to be part of this list.
    /// </summary>
    public static IEnumerable<Handler> All =>
    [
        ForPlayers<ReqGetCompetitionList, ResGetCompetitionList>(CompetitionRequests.GetList),
        ForPlayers<ReqSearchCompetition, ResSearchCompetition>(CompetitionRequests.Search),
        ForPlayers<ReqGetJoinCompetition, ResGetJoinCompetition>(CompetitionRequests.GetJoined),
        ForPlayers<ReqCheckCompetitionPassword, ResCheckCompetitionPassword>(CompetitionRequests.CheckPassword),
        ForPlayers<ReqGetCompetitionInfo, ResGetCompetitionInfo>(CompetitionRequests.GetInfo),
        ForPlayers<ReqLeaveCompetitionRoom, ResLeaveCompetitionRoom>(CompetitionRequests.LeaveRoom),
        ForPlayers<ReqInsertCompeComment, ResInsertCompeComment>(CompetitionRequests.SetFirstComment),
        ForPlayers<ReqEditCompetitionComment, ResEditCompetitionComment>(CompetitionRequests.ChangeComment),
        ForPlayers<ReqGetCompetitionResult, ResGetCompetitionResult>(CompetitionResults.Get),

        ForPlayers<ReqCreateCompetition, ResCreateCompetition>(EntryRequests.Create),
        ForPlayers<ReqJoinCompetition, ResJoinCompetition>(EntryRequests.Join),
        ForPlayers<ReqJoinCancelCompetition, ResJoinCancelCompetition>(EntryRequests.Withdraw),
        ForPlayers<ReqDissolveCompetition, ResDissolveCompetition>(EntryRequests.Dissolve),
        ForPlayers<ReqSendChat, ResSendChat>(CompetitionTalkRequests.Send),

        ForPlayers<ReqEntryCompeBattle, ResEntryCompeBattle>(CompetitionBattleRequests.Enter),
        ForPlayers<ReqLeaveCompeBattle, ResLeaveCompeBattle>(CompetitionBattleRequests.Leave),
        ForPlayers<ReqEntryCompeBattleAsAudience, ResEntryCompeBattleAsAudience>(CompetitionBattleRequests.Watch),
        ForPlayers<ReqLeaveEntryCompeBattleAsAudience, ResLeaveEntryCompeBattleAsAudience>(CompetitionBattleRequests.StopWatching),
        ForPlayers<ReqGetCompeBattleAudience, ResGetCompeBattleAudience>(CompetitionBattleRequests.GetAudience),
    ];
}
