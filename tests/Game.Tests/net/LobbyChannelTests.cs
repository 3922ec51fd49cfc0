/*
 * Drives the lobby channel against a scripted server and checks how it keeps the player in a chat
 * room. EnterRoom runs before each test: it logs in, joins room 70 as request 1, and then empties
 * the server's log, so the ids that a test sees begin at 2. Ask sends a request and waits until
 * the server has it, Answer replies to the packet the server got last, and Push delivers a message
 * that belongs to no request. An Answer therefore needs an earlier packet in the log. Tests then
 * compare Sent, the notifications and the caller's result.
 */
using lobbymessage;
using lobbypacket;
using Network;
using Network.WebSocket;
using Protocol;

namespace Game.Tests;

/// <summary>What the lobby's channel does by itself: rooms, missed updates, and the lobby's own result codes.</summary>
public sealed class LobbyChannelTests : ChannelFixture
{
    /// <summary>
    /// Packets from NotifySync, collected by a subscription made in EnterRoom. The list is cleared
    /// there so that nothing from another test is counted.
    /// </summary>
    private readonly List<LobbyPacket> _notified = [];

    /// <summary>
    /// Renders the server's log as id and message name without the leading Req, so a ReqSendChat
    /// with id 2 reads "2:SendChat". It needs an rpc in each packet, which is why the heartbeat
    /// test reads the sessions instead.
    /// </summary>
    private string Sent => string.Join(" ", Server.LobbyGot.Select(static packet =>
        $"{packet.session!.reqestId}:{packet.rpc!.GetMessages()[0].message.GetType().Name["Req".Length..]}"));

    /// <summary>
    /// The order matters: the room must be set before the join, and the join answered before the
    /// log is cleared. The answer's syncCount of 7 is the base against which later counts are
    /// compared. Rejoining is switched on last, so the tests start with it armed.
    /// </summary>
    [SetUp]
    public void EnterRoom()
    {
        Game.LogIn();
        _notified.Clear();
        ObservableLobbySocket.NotifySync().Subscribe(_notified.Add);
        KyGameStatus.Instance.lobbyRoom = new KyGameStatus.LobbyRoom { roomId = 70 };
        ObservableLobbySocket.SetSessionRoomId(70);
        Ask(new ReqJoinChatRoom { roomId = 70 });
        Answer(new Session { syncCount = 7 }, new ResJoinChatRoom());
        ObservableLobbySocket.EnableAutoReJoin = true;
        Server.LobbyGot.Clear();
    }

    [Test]
    public void Requests_and_heartbeats_carry_the_room_and_the_players_ticket()
    {
        Ask(new ReqSendChat { roomId = 70 });
        Assert.That(ObservableLobbySocket.SendHeartbeat());
        // Room 0 means no room: the second heartbeat reports false and the server's list stays at
        // two packets. The heartbeat that did go out has request id 0, so it takes no number from
        // the queue.
        ObservableLobbySocket.SetSessionRoomId(0);
        Assert.That(ObservableLobbySocket.SendHeartbeat(), Is.False);
        Assert.That(Server.LobbyGot.Select(static p => (p.session!.reqestId, p.session.userId, p.session.roomId, p.session.ticket)),
            Is.EqualTo(new[] { (2, 7, 70L, "first"), (0, 7, 70L, "first") }));
        Assert.That(Server.Last.Url, Does.EndWith("/vandrix/proxy/0"));
    }

    [Test]
    public void Missed_updates_make_it_join_again_after_the_answer_that_shows_them_and_before_the_next_request()
    {
        Answer<ResSendChat> first = Ask(new ReqSendChat());
        // Requested directly and not through Ask, because it has to wait behind the unanswered
        // chat message and Ask would wait for a packet that does not come yet.
        var second = new Answer<ResReserveAdapter>(ObservableLobbySocket.Request(new ReqReserveAdapter()));
        // The count goes from 7 to 9 while the session reports one update, so one was missed. The
        // channel holds back its join until an answer arrives.
        Push(new Session { syncCount = 9, updateSyncCount = 1 });
        Assert.That(Sent, Is.EqualTo("2:SendChat"), "a push alone changes nothing");

        // The caller still gets this answer, and the join then overtakes the waiting request. The
        // join has id 4 because 3 was given to ReqReserveAdapter when it was queued.
        Answer(new Session { syncCount = 10, updateSyncCount = 1 }, new ResSendChat());
        Assert.That((first.Values.Count, Sent), Is.EqualTo((1, "2:SendChat 4:JoinChatRoom")));
        Assert.That(Server.LobbyGot[^1].rpc!.reqJoinChatRoom!.roomId, Is.EqualTo(70));
        Answer(new Session { syncCount = 10 }, new ResJoinChatRoom());
        // From 10 to 11 with one update nothing is missing, so no further join follows.
        Answer(new Session { syncCount = 11, updateSyncCount = 1 }, new ResReserveAdapter());
        Assert.That((Sent, second.Values.Count, _notified.Count), Is.EqualTo(("2:SendChat 4:JoinChatRoom 3:ReserveAdapter", 1, 1)));
        Assert.That(ObservableLobbySocket.EnableAutoReJoin);
    }

    /// <summary>
    /// The refused request keeps its id 2 and its caller, who sees one value and nothing of the
    /// refusal. The join takes 3 because no other request is queued.
    /// </summary>
    [Test]
    public void A_request_of_somebody_who_is_not_in_the_room_is_repeated_after_a_join()
    {
        Answer<ResSendChat> answer = Ask(new ReqSendChat());
        Answer(Result.ERROR_CHATROOM_NOT_JOIN);
        Answer(new Session { syncCount = 3 }, new ResJoinChatRoom());
        Answer(new Session(), new ResSendChat());
        Assert.That((Sent, answer.Values.Count), Is.EqualTo(("2:SendChat 3:JoinChatRoom 2:SendChat", 1)));
    }

    [Test]
    public void A_join_that_the_player_has_given_up_is_made_up_for_later()
    {
        Ask(new ReqSendChat());
        Answer(Result.ERROR_CHATROOM_NOT_JOIN);
        Game.Choose(ChannelStage.Close);                // nothing has answered the join
        Server.LobbyGot.Clear();

        // Id 3 went to the abandoned join, so this one is 4. Its answer counts 9 with one update,
        // while the last join was answered at 7; the gap is still there and brings a new join as
        // 5.
        Answer<ResSendChat> answer = Ask(new ReqSendChat());
        Answer(new Session { syncCount = 9, updateSyncCount = 1 }, new ResSendChat());
        Game.Wait(0.1f);
        Assert.That((answer.Values.Count, Sent), Is.EqualTo((1, "4:SendChat 5:JoinChatRoom")));
    }

    /// <summary>
    /// The first refusal starts a join and the second one answers that join. The waiting caller
    /// fails although its own request was not refused a second time, and just the second code is
    /// notified. Rejoining is switched off, so later answers do not start it again.
    /// </summary>
    [Test]
    public void A_failed_join_ends_all_requests()
    {
        Answer<ResSendChat> answer = Ask(new ReqSendChat());
        Answer(Result.ERROR_CHATROOM_NOT_JOIN);
        Answer(Result.ERROR_CHATROOM_NOT_RESERVED);
        Assert.That((answer.Error?.Message, _notified.Single().session!.result, ObservableLobbySocket.IsWaitResponse()),
            Is.EqualTo(("Auth Error!!!", Result.ERROR_CHATROOM_NOT_RESERVED, false)));
        Assert.That(ObservableLobbySocket.EnableAutoReJoin, Is.False);
    }

    /// <summary>
    /// Both codes fail the caller and notify the lobby without opening a dialog. They differ in
    /// rejoining: it stays armed when the room is not found and is switched off when the place is
    /// not reserved.
    /// </summary>
    [TestCase(Result.ERROR_CHATROOM_NOT_FOUND, true)]
    [TestCase(Result.ERROR_CHATROOM_NOT_RESERVED, false)]
    public void Without_its_room_the_queue_is_cleared_and_the_lobby_told(Result result, bool staysArmed)
    {
        Answer<ResSendChat> answer = Ask(new ReqSendChat());
        Answer(result);
        Assert.That((answer.Error is ChannelException, _notified.Single().session!.result, ObservableLobbySocket.EnableAutoReJoin, Game.Shown),
            Is.EqualTo((true, result, staysArmed, "")));
    }

    /// <summary>
    /// For a leave request these codes count as success, since the player is already out. The
    /// caller gets a value although the reply has no body, and neither a join, a notification nor a
    /// dialog is needed.
    /// </summary>
    [TestCase(Result.ERROR_CHATROOM_NOT_JOIN)]
    [TestCase(Result.ERROR_CHATROOM_NOT_FOUND)]
    public void Who_is_not_in_the_room_any_more_has_left_it(Result result)
    {
        Answer<ResLeaveChatRoom> answer = Ask(new ReqLeaveChatRoom { roomId = 70 });
        Answer(result);
        Assert.That((answer.Values.Count, answer.Error, _notified.Count, Game.Shown), Is.EqualTo((1, (Exception?)null, 0, "")));
    }

    /// <summary>
    /// One first send and five repeats make six packets. The wait of 0.6 seconds after each refusal
    /// lets the repeat go out, so that the next Answer replies to it. The sixth refusal opens the
    /// dialog and sends nothing more.
    /// </summary>
    [Test]
    public void A_busy_room_is_asked_five_times_more_before_the_player_is()
    {
        Ask(new ReqSendChat());
        for (int i = 0; i < 5; i++)
        {
            Answer(Result.ERROR_ASYNC_UPDATE_STATUS);
            Game.Wait(0.6f);
        }
        Assert.That((Server.LobbyGot.Count, Game.Shown), Is.EqualTo((6, "")));
        Answer(Result.ERROR_ASYNC_UPDATE_STATUS);
        Assert.That((Game.UntilShown(), Server.LobbyGot.Count), Is.EqualTo(("code 17, close, again", 6)));
    }

    [Test]
    public void A_refusal_by_the_lobbys_rules_goes_to_the_caller_alone()
    {
        Answer<ResSendChat> answer = Ask(new ReqSendChat());
        Answer(Result.ERROR_COMMON_MAX);
        Assert.That((((LobbyResultException)answer.Error!).Result(), Game.Shown), Is.EqualTo((Result.ERROR_COMMON_MAX, "")));
    }

    /// <summary>
    /// Waits for the log to grow by a packet, so it suits a request that can go out at once. Behind
    /// an unanswered one it would not get its packet.
    /// </summary>
    private Answer<T> Ask<T>(IRequest<LbyRpc, T> request) where T : Record
    {
        int count = Server.LobbyGot.Count;
        var answer = new Answer<T>(ObservableLobbySocket.Request(request));
        Game.Stage.Until(() => Server.LobbyGot.Count > count, "the lobby server gets the request");
        return answer;
    }

    private void Answer(Result result) => Answer(new Session { result = result }, null);

    /// <summary>
    /// Overwrites the session's request id with that of the last packet received, so callers leave
    /// it unset. After a join was sent on the channel's own account, the reply therefore goes to
    /// the join.
    /// </summary>
    private void Answer(Session session, IMessage<LbyRpc>? body)
    {
        session.reqestId = Server.LobbyGot[^1].session!.reqestId;
        Push(session, body);
    }

    /// <summary>
    /// Leaves the request id as given, which is 0 for the sessions that tests push directly.
    /// Without a body the packet carries the session alone.
    /// </summary>
    private void Push(Session session, IMessage<LbyRpc>? body = null) =>
        Game.Tell(ScriptedSockets.Seal(new LobbyPacket { session = session, rpc = body is null ? null : LbyRpc.Of(body) }));
}
