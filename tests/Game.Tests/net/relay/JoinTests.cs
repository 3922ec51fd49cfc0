/*
 * Checks how the client joins a room, repeats the request, changes sockets and joins again after
 * losing its connection. Relay.Begin stops at the first unanswered request, while Relay.Join also
 * answers it and empties the list of sent messages. Tests then cause a failure or give an answer,
 * let frames pass, and compare JoinSockets, IsConnectionLost and the answers that reached the
 * callback. Answers go to the client's newest socket, so it matters whether they are given before
 * or after a replacement.
 */
using System.Net.Sockets;
using battle;
using static battle.ResJoinGame.ResultType;
using static Game.Tests.RelayStage;

namespace Game.Tests;

/// <summary>Joining a battle's room, and joining it again.</summary>
public sealed class JoinTests : RelayFixture
{
    /// <summary>
    /// Needs at least one join request in Relay.Sent, or the index fails.
    /// </summary>
    private ReqJoinGame LastJoin => (ReqJoinGame)Relay.SentOf<ReqJoinGame>()[^1].Message;

    /// <summary>For each request the number of the socket that it came from.</summary>
    private string JoinSockets =>
        string.Concat(Relay.SentOf<ReqJoinGame>().Select(heard => Relay.Sockets.FindIndex(socket => socket.Local.Port == heard.FromPort)));

    /// <summary>
    /// Server 0 leads to 10011 even though a port is given. Another server uses the given port, or
    /// 10012 when that is 0.
    /// </summary>
    [TestCase(0, BattlePort, 10011)]
    [TestCase(3, 0, 10012)]
    [TestCase(3, BattlePort, BattlePort)]
    public void Join_goes_to_the_port_of_its_server(int serverId, int port, int expected)
    {
        Relay.Run(KyNetworkController.BeginBattle(Player(Me), Battle, Host, serverId, port, default, null, static _ => { }));
        Relay.Step();
        Assert.That(Relay.Sent.Single().ToPort, Is.EqualTo(expected));
    }

    [Test]
    public void Join_names_player_and_bots_and_is_repeated_until_it_is_answered()
    {
        Relay.Begin(Me, [Player(10), Player(11)]);
        // The bots must carry Me as localHostId, since this client runs them; index, group and
        // battle points come from RelayStage.Player.
        Assert.That(LastJoin.botPlayer.Prepend(LastJoin.player!).Select(static one => (one.userId, one.isAI, one.localHostId, one.index, one.groupId, one.battlePoint, (int)one.status)),
            Is.EqualTo(new[] { (Me, false, Me, 1, 2, 7, 1), (10, true, Me, 1, 2, 7, 1), (11, true, Me, 1, 2, 7, 1) }));
        // Requests must be repeated by real time, not by the game's scaled time, which stands
        // still here.
        Time.Scale = 0;
        Relay.Wait(2.5f);
        Relay.Answer(ALT_FIRST_LOGIN);
        Relay.Wait(6);
        // Three requests go out before the answer and none in the six seconds after it.
        Assert.That((JoinSockets, Relay.JoinAnswers.Single(), KyNetworkController.IsHostUser()),
            Is.EqualTo(("000", ALT_FIRST_LOGIN, true)));
    }

    [Test]
    public void Without_a_callback_nobody_joins_and_after_a_change_of_scene_nobody_hears()
    {
        Relay.Run(KyNetworkController.BeginBattle(Player(Me), Battle, Host, 1, BattlePort, default, null, null));
        Relay.Step();
        // The client is online and has its socket, but with a null callback it sends no request.
        Assert.That((KyNetworkController.IsOnline(), Relay.Sockets.Count, JoinSockets), Is.EqualTo((true, 1, "")));
        Relay.Begin();
        KyNetworkController.ClearCallbacks();
        Relay.Answer(SUCCESS);
        Assert.That(Relay.JoinAnswers, Is.Empty);
    }

    [TestCase(false, "0")]
    [TestCase(true, "")]
    public void Begin_waits_for_the_servers_address_unless_it_is_closed_meanwhile(bool isClosed, string joins)
    {
        // An address that cannot be resolved. The routine keeps waiting and opens no socket until
        // the name becomes usable.
        Relay.Status.HostName = "no name at all";
        Relay.Begin();
        Relay.Wait(2.5f);
        Assert.That((KyNetworkController.IsOnline(), Relay.Sockets.Count), Is.EqualTo((true, 0)));
        // Relay.Run starts the routine on the status component, not on the client, so it lives on
        // after Close and has to notice by itself that it is no longer wanted.
        if (isClosed) KyNetworkController.Close();
        Relay.Status.HostName = "127.0.0.1";
        Relay.Wait(1);
        // The length of joins doubles as the number of sockets: "0" means one, "" none.
        Assert.That((JoinSockets, Relay.Sockets.Count), Is.EqualTo((joins, joins.Length)));
    }

    [Test]
    public void Unanswered_join_tries_a_new_socket_after_five_seconds_and_then_every_three_requests()
    {
        Relay.Begin();
        Relay.Wait(4.9f);
        Assert.That(KyNetworkController.IsConnectionLost(), Is.False);
        Relay.Wait(7);
        // Thirteen requests in 11.9 seconds: six from the first socket, three from each of the
        // next two, and the first from a fourth.
        Assert.That((JoinSockets, KyNetworkController.IsConnectionLost()), Is.EqualTo(("000000" + "111" + "222" + "3", true)));
        // Every replaced socket must be closed, leaving only the newest open.
        Assert.That(Relay.Sockets.Where(static socket => !socket.IsClosed), Is.EqualTo(Relay.Sockets[^1..]));
    }

    [TestCase(SUCCESS)]
    [TestCase(ALT_FIRST_LOGIN)]
    [TestCase(ALREADY_START_BATTLE)]
    public void Slow_first_join_still_reaches_its_callback(ResJoinGame.ResultType result)
    {
        Relay.Begin();
        // Long enough for the connection to count as lost, so the answer comes to a repeated join
        // on the second socket. The callback has heard nothing yet and must still be served, once.
        Relay.Wait(5.5f);
        Relay.Script = heard =>
        {
            if (heard.Message is ReqJoinGame) Relay.Say(new ResJoinGame { result = result });
        };
        Relay.Wait(8);
        Assert.That((Relay.JoinAnswers.Single(), KyNetworkController.IsConnectionLost(), Relay.Sockets.Count),
            Is.EqualTo((result, false, 2)));
    }

    [Test]
    public void Answer_that_reaches_the_old_socket_in_the_last_moment_keeps_it()
    {
        Relay.Begin();
        Relay.Wait(5);
        Assert.That(KyNetworkController.IsConnectionLost());
        // The connection already counts as lost, but no new socket is open, so this reaches the
        // old one. No "1" may appear in JoinSockets afterwards.
        Relay.Answer(SUCCESS);
        Relay.Wait(1);
        Assert.That((JoinSockets, KyNetworkController.IsConnectionLost()), Is.EqualTo(("0000000", false)));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void Socket_that_is_not_connected_is_replaced(bool whileSending)
    {
        Relay.Join();
        // The loss is noticed either by the send below or by the receiving side, where Fail
        // returns false for this error.
        if (whileSending) Relay.SendError = SocketError.NotConnected;
        else Assert.That(Relay.Sockets[0].Fail(SocketError.NotConnected), Is.False);
        Client.SendMltAction(new MltAction(), 0);
        // Cleared before the next frame, or the new join request could not leave either.
        Relay.SendError = SocketError.Success;
        // Changed between the loss and the new request, which must therefore name Third as
        // localHostId.
        KyNetworkController.ChangeHostUser(Third);
        Relay.Step();
        Assert.That((JoinSockets, LastJoin.isReturnFromSuspend, LastJoin.player!.localHostId, LastJoin.player.packetId, LastJoin.player.guaranteePacketId),
            Is.EqualTo(("1", true, Third, 1, 1)));
        // Does not end the loss during a rejoin, unlike in a first join that is still unanswered;
        // only the SUCCESS after it does.
        Relay.Answer(ALREADY_START_BATTLE);
        Assert.That(KyNetworkController.IsConnectionLost());
        Relay.Answer(SUCCESS);
        Client.SendMltChat(new MltChat(), 0);
        Relay.Wait(3);
        // Still one answer, that of the first join: the rejoin does not call the callback again.
        Assert.That((JoinSockets, KyNetworkController.IsConnectionLost(), Relay.JoinAnswers.Count), Is.EqualTo(("1", false, 1)));
        Assert.That(Relay.SentOf<MltChat>().Single().FromPort, Is.EqualTo(Relay.Sockets[1].Local.Port));
    }

    [TestCase(SocketError.ConnectionReset)]
    [TestCase(SocketError.NetworkUnreachable)]
    public void Other_socket_errors_cost_nothing(SocketError problem)
    {
        Relay.Join();
        Relay.SendError = problem;
        // Fail returns true here, and neither receiving nor sending with these errors may lead to
        // a new socket.
        Assert.That(Relay.Sockets[0].Fail(problem));
        Relay.Wait(2);
        Assert.That((KyNetworkController.IsConnectionLost(), Relay.Sockets.Count), Is.EqualTo((false, 1)));
    }

    [Test]
    public void Player_whose_hero_the_computer_has_is_told_once_and_asks_again_when_the_battle_says_so()
    {
        Relay.Join();
        List<int> told = [];
        KyNetworkController.ReloginCallback += told.Add;
        Relay.Sockets[0].Fail(SocketError.NotConnected);
        Relay.Step();
        Relay.Answer(ALTERNATIVE);
        Relay.Answer(ALTERNATIVE);
        Relay.Wait(3);
        // Two equal answers cause one call, with Host's id. The client then stays in its relogin
        // and sends no more requests by itself.
        Assert.That((told.Single(), JoinSockets, KyNetworkController.IsDuringRelogin()), Is.EqualTo((Host, "1", true)));
        // Lets the client ask again from the same socket, this time without isReturnFromSuspend.
        KyNetworkController.OnStartRelogin();
        Relay.Step();
        Assert.That((JoinSockets, LastJoin.isReturnFromSuspend), Is.EqualTo(("11", false)));
        // A further ALTERNATIVE must not call ReloginCallback again; SUCCESS then ends the
        // relogin.
        Relay.Answer(ALTERNATIVE);
        Relay.Answer(SUCCESS);
        Assert.That((told.Count, KyNetworkController.IsDuringRelogin(), KyNetworkController.IsConnectionLost()),
            Is.EqualTo((1, false, false)));
    }

    [Test]
    public void Spectator_joins_and_joins_again()
    {
        int answers = 0;
        Relay.Script = heard =>
        {
            if (heard.Message is ReqJoinGameAudience { audience.userId: Me }) Relay.Say(new ResJoinGameAudience());
        };
        Relay.Watch(_ => answers++);
        Relay.Wait(2);
        KyNetworkController.SetConnectionLost();
        Relay.Wait(2);
        // One request from each socket, in order: the second join goes out from the new socket.
        Assert.That(Relay.SentOf<ReqJoinGameAudience>().Select(static heard => heard.FromPort),
            Is.EqualTo(Relay.Sockets.Select(static socket => socket.Local.Port)));
        Assert.That((answers, Relay.Sockets.Count, KyNetworkController.IsConnectionLost()), Is.EqualTo((1, 2, false)));
    }

    [Test]
    public void Destroyed_client_counts_as_none()
    {
        Relay.Join();
        // The controller is static and outlives its client, so Reset must cope with a destroyed
        // one and still leave the socket closed.
        EngineObject.DestroyNow(Client);
        KyNetworkController.Reset();
        Assert.That((KyNetworkController.IsOnline(), Relay.Sockets[0].IsClosed), Is.EqualTo((false, true)));
    }
}
