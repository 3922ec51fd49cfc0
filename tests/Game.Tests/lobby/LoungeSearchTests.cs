using common;
using lobbymessage;
using lobbypacket;
using Main.CacheData;
using message;
using Network.WebSocket;

namespace Game.Tests;

/// <summary>The search for a place in a public lounge.</summary>
public sealed class LoungeSearchTests : ChannelFixture
{
    private const int ServerId = 1, HeldRoom = 9;

    [SetUp]
    [TearDown]
    public void Forget() => ObservableUserData.JoinedPublicLoungeRoomIds.Clear();

    [TestCase("1 2 3", "", "2", "leave 9, 1", "1", "")]
    [TestCase("1 2 3", "", "1 2", "leave 9, 1, 2, 3", "3", "")]
    [TestCase("1 2 3", "1", "2", "leave 9, 2, 3", "3", "1")]
    [TestCase("1", "1", "", "leave 9, 1", "1", "1")]
    [TestCase("1 2", "2", "1 2", "leave 9, 1, 2", "none", "")]
    public void It_tries_lounges_in_turn_and_where_the_player_has_been_last(
        string offered, string visited, string full, string tried, string found, string visitedAfter)
    {
        Game.LogIn();
        foreach (long room in Numbers(visited)) ObservableUserData.JoinedPublicLoungeRoomIds.Enqueue(room);
        var offer = new ResGetAvailablePublicRoom();
        offer.chatRoomList.AddRange(Numbers(offered).Select(static room =>
            new ChatRoomInfo { roomId = room, serverInfo = new ServerInfo { serverId = ServerId } }));
        using var search = new Answer<ChatRoomInfo>(Streams.FromRoutine<ChatRoomInfo>(
            (observer, _) => KyLobbyUtility.requestReservePublicLounge(observer, offer, ServerId, HeldRoom)));

        List<string> asked = [];
        while (!search.IsOver)
        {
            Game.Stage.Until(() => search.IsOver || Server.LobbyGot.Count > asked.Count, "the search goes on");
            if (search.IsOver) break;
            LobbyPacket packet = Server.LobbyGot[^1];
            asked.Add(packet.rpc!.reqLeaveChatRoom is { } leave ? $"leave {leave.roomId}" : $"{packet.rpc.reqReserveChatRoom!.roomId}");
            bool isFull = packet.rpc.reqReserveChatRoom is { } wish && Numbers(full).Contains(wish.roomId);
            Game.Tell(ScriptedSockets.Seal(new LobbyPacket
            {
                session = new Session
                {
                    reqestId = packet.session!.reqestId,
                    result = isFull ? Result.ERROR_CHATROOM_PUBLICROOM_CAPACITY_OVER : Result.SUCCESS,
                },
            }));
        }
        Assert.That(string.Join(", ", asked), Is.EqualTo(tried));
        Assert.That(search.Values.Count == 1 ? $"{search.Values[0].roomId}" : "none", Is.EqualTo(found));
        Assert.That((search.Error as LobbyResultException)?.Result(),
            Is.EqualTo(found == "none" ? Result.ERROR_CHATROOM_PUBLICROOM_CAPACITY_OVER : (Result?)null));
        Assert.That(ObservableUserData.JoinedPublicLoungeRoomIds, Is.EqualTo(Numbers(visitedAfter)));
    }

    private static long[] Numbers(string list) => [.. list.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(long.Parse)];
}
