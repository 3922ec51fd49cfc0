/*
 * Takes an arena team from opening a room, through joining and watching, to the matching queue.
 * Each method checks the request first and leaves the change to the rooms to an action queued on
 * call.WhenStored, so a refusal comes before any room is touched. Broken rules are not refusals:
 * they come back in the answer's ngList, and a room is opened or a seat given only when that list
 * is empty.
 */
using message;
using packet;
using Servers.Game.Requests;
using structure;
using Vandrix;

namespace Servers.Game.Matching;

/// <summary>The rooms in which a team gathers for an arena.</summary>
internal static class ArenaRoomRequests
{
    public static ResCreateArenaRoom Create(Call call, ReqCreateArenaRoom request)
    {
        Player host = MatchingRequests.Entrant(call, request);
        Arena arena = Arena.Find(call, request.arenaType, request.arenaId);
        arena.Admit(call, asTeam: true);
        var answer = new ResCreateArenaRoom().With(static answer => answer.ngList, call.Tables.Regulations.Broken(arena.Rules, host));
        if (answer.ngList.Count > 0) return answer;

        Rooms rooms = call.Server.Rooms;
        int audience = (int)call.Tables.Parameter(vdx_Param_All_ID.ARENA_ROOM_AUDIENCE_PARAM).param1;
        var room = new ArenaRoom(call.Server.Connections, rooms.DrawNumber(), host.UserId(), audience, arena);
        call.WhenStored.Add(() => rooms.Open(room, () => room.Add(host)));
        return answer;
    }

    public static ResJoinArenaRoom Join(Call call, ReqJoinArenaRoom request)
    {
        Player player = MatchingRequests.Entrant(call, request);
        ArenaRoom room = Find(call, request.roomId, request.arenaType);
        room.Arena.Admit(call, asTeam: true);
        RegulationCheck check = call.Tables.Regulations;
        // An earlier entry of the same player is left out and the new one takes its place, so
        // somebody who joins again with another hero is not set against his own old entry.
        IEnumerable<Player> team = room.Players.Where(other => other.UserId() != player.UserId()).Append(player);
        var answer = new ResJoinArenaRoom { arenaId = room.Arena.Id };
        answer.ngList.AddRange([.. check.Broken(room.Arena.Rules, player), .. check.Clashes(room.Arena.Rules, player, team)]);
        if (answer.ngList.Count == 0) MatchingRequests.Seat(call, room, player);
        return answer;
    }

    public static ResJoinArenaRoomAsAudience Watch(Call call, ReqJoinArenaRoomAsAudience request)
    {
        MatchingRequests.LetWatch(call, Find(call, request.roomId, request.arenaType));
        return new ResJoinArenaRoomAsAudience();
    }

    public static ResFinishArenaRoom Finish(Call call, ReqFinishArenaRoom request)
    {
        MatchingRequests.RefuseInMaintenance(call);
        Rooms rooms = call.Server.Rooms;
        ArenaRoom room = rooms.FindOwn<ArenaRoom>(request.roomId, call.Player.Id);
        // SendInto gets the same queue that a lone player joins in MatchingRequests.Join.
        call.WhenStored.Add(() => rooms.Finish(room, () => room.SendInto(rooms.Queue)));
        return new ResFinishArenaRoom();
    }

    /// <summary>Who looks for a ranked team does not find a casual one. Among the casual arenas the room decides.</summary>
    private static ArenaRoom Find(Call call, int number, ArenaType type)
    {
        ArenaRoom room = MatchingRequests.FindByNumber<ArenaRoom>(call, number);
        // A room of another type gives the same error as an unknown number, so the answer does not
        // reveal that the room exists.
        Refuse.Unless(room.Arena.Type == type, Result.ERROR_MATCHING_ROOM_NOT_FOUND);
        return room;
    }
}
