using message;
using Servers.Game.Matching;
using structure;

namespace Servers.Game.Requests;

/// <summary>The way into a battle.</summary>
internal static class MatchingRequests
{
    public static ResJoinRankMatching Join(Call call, ReqJoinRankMatching request)
    {
        Refuse.Unless(!call.Operations.IsRestricted(call.Player.Id), packet.Result.ERROR_RESTRICT_USER_REJECTED);
        Arena arena = Arena.Enter(call.Tables, request.arenaType, request.arenaId, Network.WebSocket.ServerDateTime.FromUnixTime(call.Now));
        var player = new Player
        {
            user = call.Player.PublicUser(),
            heroInfo = CollectionRequests.Dressed(call.Player, request.heroId, request.costumeId),
            deckId = request.deckNo,
            battleDeckInfo = CollectionRequests.BattleDeck(call, request.deckNo),
        };
        call.WhenStored.Add(() => call.Server.MatchMaker.Join(arena, player));
        return new ResJoinRankMatching();
    }

    /// <summary>Also right for a player who does not wait: the client asks whenever it cannot know.</summary>
    public static ResLeaveRankMatching Leave(Call call, ReqLeaveRankMatching request)
    {
        call.WhenStored.Add(() => call.Server.MatchMaker.Leave(call.Player.Id));
        return new ResLeaveRankMatching();
    }
}
