using message;
using packet;
using Protocol;
using Servers.Game.Requests;
using structure;

namespace Servers.Game.Matching;

/// <summary>The queue of a lone player, and what all ways into a battle share.</summary>
internal static class MatchingRequests
{
    public static ResJoinRankMatching Join(Call call, ReqJoinRankMatching request)
    {
        Player player = Entrant(call, request);
        Arena arena = Arena.Find(call, request.arenaType, request.arenaId);
        arena.Admit(call, asTeam: false);
        var answer = new ResJoinRankMatching().With(static answer => answer.ngList, call.Tables.Regulations.Broken(arena.Rules, player));
        if (answer.ngList.Count > 0) return answer;
        call.WhenStored.Add(() =>
        {
            call.Server.Rooms.Leave(player.UserId());
            call.Server.Rooms.Queue.Join(arena, [player], []);
        });
        return answer;
    }

    /// <summary>
    /// Out of a queue or a room, whichever the player is in by now. Also right for one who is in neither: the client asks whenever it
    /// cannot know.
    /// </summary>
    public static TAnswer Leave<TAnswer>(Call call, Record request) where TAnswer : new()
    {
        call.WhenStored.Add(() => call.Server.Rooms.Leave(call.Player.Id));
        return new TAnswer();
    }

    /// <summary>The player with a hero, a costume and a deck that he owns.</summary>
    public static Player Entrant(Call call, IEntryRequest request)
    {
        RefuseInMaintenance(call);
        return new Player
        {
            user = call.Player.PublicUser(),
            heroInfo = CollectionRequests.Dressed(call.Player, request.heroId, request.costumeId),
            deckId = request.deckNo,
            battleDeckInfo = CollectionRequests.BattleDeck(call, request.deckNo),
        };
    }

    public static void RefuseInMaintenance(Call call) => Refuse.Unless(!call.Operations.Maintenance, Result.ERROR_MAINTENANCE);

    /// <summary>The number is all that keeps strangers out: it cannot be found by trying.</summary>
    public static T FindByNumber<T>(Call call, int number) where T : Room
    {
        Refuse.Unless(call.MayGuess, Result.ERROR_LIMITOVER);
        Refuse.Unless(call.Guess(call.Server.Rooms.Has<T>(number)), Result.ERROR_MATCHING_ROOM_NOT_FOUND);
        return call.Server.Rooms.Find<T>(number);
    }

    public static void Seat(Call call, Room room, Player player)
    {
        RefuseBlocked(call, room);
        Refuse.Unless(room.HasSeatFor(player.UserId()), Result.ERROR_MATCHING_ROOM_MEMBER_FULL);
        call.WhenStored.Add(() => call.Server.Rooms.Enter(room, player.UserId(), () => room.Add(player)));
    }

    public static void LetWatch(Call call, Room room)
    {
        RefuseInMaintenance(call);
        RefuseBlocked(call, room);
        Refuse.Unless(room.HasStandFor(call.Player.Id), Result.ERROR_MATCHING_ROOM_MEMBER_FULL);
        Profile watcher = call.Player.Profile();
        call.WhenStored.Add(() => call.Server.Rooms.Enter(room, watcher.userId, () => room.Add(watcher)));
    }

    private static void RefuseBlocked(Call call, Room room)
    {
        Refuse.Unless(!call.Store.Blocks.Has(call.Player.Id, room.HostId), Result.ERROR_MATCHING_ROOM_CREATE_BY_BLOCK);
        Refuse.Unless(!call.Store.Blocks.Has(room.HostId, call.Player.Id), Result.ERROR_MATCHING_ROOM_CREATE_BY_BLOCKED);
    }
}
