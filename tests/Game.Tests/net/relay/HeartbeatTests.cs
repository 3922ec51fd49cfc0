/*
 * Checks the timers around silence: when the client sends heartbeats, how long others have been
 * quiet, and what follows from a timeout or a pause. Each test joins or watches a battle through
 * Relay, lets simulated seconds pass with Wait, and reads the controller's timers or the messages
 * in Relay.Sent. Since time moves only by frames, the expected counts follow from the lengths of
 * the waits.
 */
using battle;
using static Game.Tests.RelayStage;

namespace Game.Tests;

/// <summary>Signs of life, and what their absence leads to.</summary>
public sealed class HeartbeatTests : RelayFixture
{
    [Test]
    public void Heartbeats_fill_the_silence_until_the_game_ends()
    {
        Relay.Join();
        for (int i = 0; i < 4; i++)
        {
            Client.SendMltChat(new MltChat(), 0);
            Relay.Wait(0.9f);
        }
        // Each chat restarts the wait for a heartbeat, and 0.9 seconds is too short a gap to need
        // one.
        Assert.That(Relay.SentOf<MltHeartbeat>(), Is.Empty);
        Relay.Wait(2.5f);
        KyNetworkController.StopSendHeartbeat();
        Relay.Wait(3);
        // By the time of the stop 3.4 seconds have passed since the last chat, which gives
        // heartbeats after about 1, 2 and 3 seconds. The three seconds after it add none.
        Assert.That(Relay.SentOf<MltHeartbeat>(), Has.Count.EqualTo(3));
    }

    [Test]
    public void Silence_is_measured_for_the_connection_and_for_each_player()
    {
        Relay.Join(Host, Host, Third);
        KyNetworkController.SetHeartbeatTimeAlive(2);
        Relay.Wait(1);
        // Counting per player starts here, so the second before it is missing from Host's timer
        // but not from the connection's.
        KyNetworkController.EnableCountUserHeartbeat();
        Relay.Wait(1.5f);
        Assert.That(KyNetworkController.IsHeartbeatOver());
        Relay.Say(new MltHeartbeat(), Third, 1);
        Relay.Step();
        Relay.Wait(1);
        Assert.That(KyNetworkController.IsHeartbeatOver(), Is.False);
        // Third spoke one second ago. Host has been silent for 1.5 + 1 seconds since counting
        // began, and Fourth, who was not registered, gets float.MaxValue.
        Assert.That(new[] { Third, Host, Fourth }.Select(KyNetworkController.GetUserHeartbeatTimer),
            Is.EqualTo(new[] { 1, 2.5f, float.MaxValue }).Within(0.05f));
        // An acknowledgement is a sign of life too and sets the connection's timer to zero.
        Relay.Say(new NtfReceived(), Third, 2, Me);
        Relay.Step();
        Assert.That(KyNetworkController.GetHeartbeatTimer(), Is.Zero);
    }

    /// <summary>
    /// With a limit of 2 seconds, 7 seconds of silence give three offers. Words from the relay (0)
    /// or from the client's own id do not break the silence, those from Third do. A limit of 0, an
    /// empty room or another host means no offer.
    /// </summary>
    [TestCase(Me, true, 2f, 0, 3)]
    [TestCase(Me, true, 2f, Me, 3)]
    [TestCase(Me, true, 2f, Third, 0)]
    [TestCase(Me, true, 0f, 0, 0)]
    [TestCase(Me, false, 2f, 0, 0)]
    [TestCase(Host, true, 2f, 0, 0)]
    public void Host_who_hears_no_other_player_offers_to_step_down(int host, bool hasCompany, float seconds, int heardFrom, int offers)
    {
        Relay.Join(host, hasCompany ? [Third] : []);
        KyNetworkController.EnableRefusalHostCheck(seconds);
        for (int second = 1; second <= 7; second++)
        {
            Relay.Say(new MltHeartbeat(), heardFrom, second);
            Relay.Wait(1);
        }
        Assert.That(Relay.SentOf<PshHostTimeOut>().Select(static heard => ((PshHostTimeOut)heard.Message).hostId),
            Is.EqualTo(Enumerable.Repeat(Me, offers)));
    }

    [TestCase(Me, false)]
    [TestCase(Host, false)]
    [TestCase(Host, true)]
    public void Pause_is_announced_counted_and_confessed_until_the_relay_knows(int host, bool relayKnows)
    {
        Relay.Join(host);
        Application.SetPaused(true);
        Relay.Step();
        Application.SetPaused(false);
        Relay.Step();
        // Single also proves that going into the pause and coming out of it cause one notice
        // together.
        Assert.That(Relay.Sent.Single().Message switch
        {
            PshHostTimeOut notice => $"host {notice.hostId}",
            PshPlayerTimeOut notice => $"player {notice.userId}, {(PshPlayerTimeOut.TIMEOUT_REASON)notice.reason}",
            var other => other.ToString(),
        }, Is.EqualTo(host == Me ? $"host {Me}" : $"player {Me}, TASK_KILL"));
        if (relayKnows) Relay.Say(new PshTimeOut());
        Relay.Step();
        // Forces a new join request, whose isReturnFromSuspend tells whether the pause still has
        // to be confessed. After PshTimeOut it is false, yet the suspend count remains 1.
        KyNetworkController.SetConnectionLost();
        Relay.Step();
        Assert.That((KyNetworkController.GetSuspendCount(), ((ReqJoinGame)Relay.Sent[^1].Message).isReturnFromSuspend),
            Is.EqualTo((1, !relayKnows)));
    }

    [Test]
    public void Spectator_asks_for_the_room_and_the_game_in_place_of_heartbeats()
    {
        Relay.Watch(static _ => { });
        Relay.Say(new ResJoinGameAudience());
        Relay.Wait(10.5f);
        KyNetworkController.StopSendHeartbeat();
        Relay.Wait(10);
        Assert.That(Relay.SentOf<ReqCheckRoomAlive>().Select(static heard => heard.Header.toId), Is.EqualTo(new[] { Host, Host }));
        // Both counts cover the whole 20.5 seconds, including the ten after StopSendHeartbeat.
        Assert.That((Relay.SentOf<PshRequestSyncGame>().Count, Relay.SentOf<MltHeartbeat>().Count), Is.EqualTo((11, 0)));
    }
}
