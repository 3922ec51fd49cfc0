using common;
using message;
using packet;
using Servers.Game.Matching;
using Servers.Game.Requests;
using Servers.Storage;

namespace Servers.Game.Competitions;

/// <summary>The ways into the battles of a competition, for its players and for those who watch.</summary>
internal static class CompetitionBattleRequests
{
    /// <summary>Clients ask again from time to time for as long as they wait.</summary>
    public static ResEntryCompeBattle Enter(Call call, ReqEntryCompeBattle request)
    {
        (CompetitionEntry entry, CompetitionMember own) = FindInBattle(call, request.compeRoomId);
        Refuse.Unless(own.Team != CompetitionTeam.TEAM_NONE);
        Refuse.Unless(!call.Operations.IsRestricted(own.Account), Result.ERROR_COMPE_RESTRICT_USER);
        structure.Player player = MatchingRequests.Entrant(call, request);
        Arena arena = Arena.OfCompetition(call.Tables, entry);
        var answer = new ResEntryCompeBattle { regulationList = arena.Rules }
            .With(static answer => answer.ngList, call.Tables.Regulations.Broken(arena.Rules, player));
        if (answer.ngList.Count > 0) return answer;
        call.WhenStored.Add(() => Queue(call, entry.Id).Enter(arena, entry.End, player, own.Team));
        return answer;
    }

    public static ResEntryCompeBattleAsAudience Watch(Call call, ReqEntryCompeBattleAsAudience request)
    {
        MatchingRequests.RefuseInMaintenance(call);
        (CompetitionEntry entry, _) = FindInBattle(call, request.compeRoomId);
        Refuse.Unless(request.targetUserId == 0 || call.Store.CompetitionMembers.Find(entry.Id, request.targetUserId) is not null);
        Arena arena = Arena.OfCompetition(call.Tables, entry);
        structure.Profile watcher = call.Player.Profile();
        call.WhenStored.Add(() => Queue(call, entry.Id).Watch(arena, entry.End, watcher, request.targetUserId));
        return new ResEntryCompeBattleAsAudience();
    }

    /// <summary>Also right for one who is in no queue: the client asks whenever it cannot know.</summary>
    public static ResLeaveCompeBattle Leave(Call call, ReqLeaveCompeBattle request) => Leave<ResLeaveCompeBattle>(call);

    /// <inheritdoc cref="Leave(Call, ReqLeaveCompeBattle)"/>
    public static ResLeaveEntryCompeBattleAsAudience StopWatching(Call call, ReqLeaveEntryCompeBattleAsAudience request) =>
        Leave<ResLeaveEntryCompeBattleAsAudience>(call);

    public static ResGetCompeBattleAudience GetAudience(Call call, ReqGetCompeBattleAudience request)
    {
        (CompetitionEntry entry, _) = FindInBattle(call, request.compeRoomId);
        (IReadOnlyDictionary<int, int> lastEntry, Dictionary<int, int> watched) = call.Server.Rooms.Competitions.Look(entry.Id);
        return new ResGetCompeBattleAudience()
            .With(
                static answer => answer.audienceList,
                watched.Select(static member => new CompeAudienceInfo { userId = member.Key, audienceCnt = member.Value }))
            .With(
                static answer => answer.entryInfoList,
                lastEntry.Select(static member => new CompeBattleEntryInfo { userId = member.Key, lastEntryTime = member.Value }));
    }

    private static (CompetitionEntry Entry, CompetitionMember Own) FindInBattle(Call call, int id)
    {
        CompetitionEntry entry = CompetitionRecords.FindOpen(call, id);
        CompetitionMember own = CompetitionRecords.Member(call, entry);
        CompetitionState state = entry.StateAt(call.Now);
        Refuse.Unless(state != CompetitionState.STATE_AGGREGATE, Result.ERROR_COMPE_ALREADY_END);
        Refuse.Unless(state == CompetitionState.STATE_BATTLE);
        return (entry, own);
    }

    /// <summary>Whoever waits elsewhere gives that up.</summary>
    private static CompetitionQueue Queue(Call call, int competition)
    {
        CompetitionQueue queue = call.Server.Rooms.Competitions;
        if (!queue.Has(competition, call.Player.Id)) call.Server.Rooms.Leave(call.Player.Id);
        return queue;
    }

    private static TAnswer Leave<TAnswer>(Call call) where TAnswer : new()
    {
        call.WhenStored.Add(() => call.Server.Rooms.Competitions.Leave(call.Player.Id));
        return new TAnswer();
    }
}
