/*
 * Checks the measurement of round trips: probes, echoes, the summary, its cache and the ways to
 * abandon it. Echo sets what the relay answers, Ping starts a measurement whose result lands in
 * _scores, and Measure also runs frames until that result is there. Battles and pings share the
 * client's socket, so several tests mix the two and count Relay.Sockets.
 */
using System.Net;
using System.Net.Sockets;
using battle;
using Network.WebSocket;
using structure;

namespace Game.Tests;

/// <summary>Measuring the way to the relay.</summary>
public sealed class PingTests : RelayFixture
{
    private readonly List<PingScoreInfo> _scores = [];

    [SetUp]
    public void AimAtTheGameServer()
    {
        // NUnit by default uses one fixture object for all its tests, so old scores would
        // otherwise remain.
        _scores.Clear();
        // Answers are posted from this address. Probes go to the game server's port, not to the
        // battle port that RelayStage assumes.
        Relay.Relay = new IPEndPoint(IPAddress.Loopback, Relay.Status.GameServerPort);
        ServerDateTime.SetServerUnixTime(1_700_000_000);
    }

    [TearDown]
    public void ForgetTheServersTime() => ServerDateTime.SetServerUnixTime(0);

    /// <summary>The first probes are echoed as if they had taken so long; the others are lost.</summary>
    private void Echo(params float[] milliseconds) => Relay.Script = heard =>
    {
        // Probe indexes start at 1. The timer is set back by the wanted duration, less the one
        // frame that the answer itself takes: for 40 ms by 0.04 seconds minus a frame. Probes
        // beyond the list get no answer.
        if (heard.Message is ReqPing probe && probe.index <= milliseconds.Length)
            Relay.Say(new ResPing { index = probe.index, timer = probe.timer + Stage.Frame - milliseconds[probe.index - 1] / 1000 });
    };

    private void Ping() => KyNetworkController.BeginPing(_scores.Add, useCache: true);

    /// <returns>the seconds that it took</returns>
    private float Measure()
    {
        (int known, int frames) = (_scores.Count, 0);
        // Yields 0 when the answer comes within Ping itself, as from the cache. The limit of 300
        // frames ends the loop if no result comes.
        for (Ping(); _scores.Count == known && frames < 300; frames++) Relay.Step();
        return frames * Stage.Frame;
    }

    private static void SetParameters(float isOn, float probes = 0, float interval = 0, float wait = 0, float kept = 0)
    {
        var table = new SceneObject("All").AddComponent<KyMasterDataAll>();
        // Keeps the component from loading its own table over the record set here.
        table.isLoadOnStart = false;
        table.m_masterData = new KyMasterDataAllList
        {
            recordList = [new() { name = vdx_Param_All_ID.MATCHING_PING_PARAM, param1 = isOn, param2 = probes, param3 = interval, param4 = wait, param5 = kept }],
        };
    }

    [Test]
    public void Echoes_are_summed_up_after_waiting_for_the_missing_ones()
    {
        Echo(40, 60, 50);
        // Two echoes are missing, so the result waits out its full time; with all five it comes
        // within 1.5 seconds.
        Assert.That(Measure(), Is.EqualTo(3.4f).Within(0.1f));
        PingScoreInfo score = _scores.Single();
        Assert.That((score.isEnable, score.isCached, score.sendCount, score.receiveCount), Is.EqualTo((true, false, 5, 3)));
        // The deviation divides by the number of echoes: the root of (100 + 100 + 0) / 3 is 8.165.
        Assert.That(new[] { score.average, score.min, score.max, score.deviation }, Is.EqualTo(new[] { 50, 40, 60, 8.165f }).Within(0.01f));
        Assert.That(Relay.Sent.Select(static heard => (heard.ToPort, heard.Header.battleId)),
            Has.Exactly(5).Items.And.All.EqualTo((10011, "")));
    }

    /// <summary>As when the screen behind which it runs is loaded.</summary>
    [Test]
    public void Echoes_count_although_a_picture_takes_longer_than_the_measurement()
    {
        Echo(40, 40, 40, 40, 40);
        Ping();
        (Relay.Stage.FrameSeconds, Relay.Stage.LivesInParts) = (4, true);
        Relay.Step(10);
        Assert.That(_scores.Single().receiveCount, Is.Positive, "or the player would be turned away for his connection");
    }

    [Test]
    public void Result_is_remembered_for_three_minutes_whatever_callers_do_in_between()
    {
        Echo(40, 40, 40, 40, 40);
        Assert.That(Measure(), Is.LessThan(1.5f));
        // Spoils the object that the caller received. The remembered result must still say 40
        // below.
        _scores[0].average = 999;
        Relay.Begin();
        Ping();
        Assert.That((_scores[1].isEnable, _scores[1].sendCount, Relay.Sockets.Count), Is.EqualTo((true, 0, 1)),
            "a battle is busy, and uses the socket");
        KyNetworkController.Close();
        Relay.Wait(178);
        // 178 seconds is within the three minutes, so the answer comes at once. Three more seconds
        // pass the limit, and probes are sent again.
        Assert.That(Measure(), Is.Zero);
        Assert.That((_scores[2].isCached, _scores[2].receiveCount, MathF.Round(_scores[2].average)), Is.EqualTo((true, 5, 40f)));
        Relay.Wait(3);
        Measure();
        Assert.That((_scores[3].isCached, _scores[3].receiveCount), Is.EqualTo((false, 5)));
    }

    [Test]
    public void Without_an_echo_the_caller_can_start_afresh()
    {
        Measure();
        Assert.That((_scores[0].sendCount, _scores[0].receiveCount, _scores[0].min, _scores[0].average, _scores[0].deviation),
            Is.EqualTo((5, 0, float.MaxValue, 0f, 0f)));
        KyNetworkController.CloseUdpClientForPing();
        Echo(40);
        Measure();
        // A result without echoes is not remembered, so this measurement is a real one although it
        // allows the cache, and it opens a second socket.
        Assert.That((_scores[1].receiveCount, Relay.Sockets.Count), Is.EqualTo((1, 2)));
        Relay.Begin();
        KyNetworkController.CloseUdpClientForPing();
        Assert.That(Relay.Sockets[1].IsClosed, Is.False, "a battle has it now");
    }

    [TestCase(1, 5)]
    [TestCase(2, 0)]
    public void Socket_that_shuts_down_is_replaced_once(int failingSockets, int echoes)
    {
        Echo(40, 40, 40, 40, 40);
        Relay.SendError = SocketError.Disconnecting;
        Ping();
        Relay.Step();
        // Cleared after the first frame, by which time the first socket has failed. Otherwise the
        // replacement fails as well, and no third socket is tried.
        if (failingSockets == 1) Relay.SendError = SocketError.Success;
        Relay.Wait(4);
        // Probes that could not be sent are not counted in sendCount.
        Assert.That((_scores.Single().isEnable, _scores[0].sendCount, _scores[0].receiveCount, Relay.Sockets.Count),
            Is.EqualTo((true, echoes, echoes, 2)));
        Relay.SendError = SocketError.Success;
        Measure();
        Assert.That(_scores[1].isCached, Is.EqualTo(echoes > 0));
    }

    [Test]
    public void Table_can_turn_it_off()
    {
        SetParameters(isOn: 0);
        // The answer comes at once, marked as not enabled, and no socket is opened.
        Assert.That((Measure(), _scores.Single().isEnable, Relay.Sockets.Count), Is.EqualTo((0f, false, 0)));
    }

    [Test]
    public void Table_can_change_its_numbers()
    {
        SetParameters(isOn: 1, probes: 2.9f, interval: 1, wait: 0.5f, kept: 1);
        // The 2.9 probes are cut to 2, so it takes 2 × 1 + 0.5 seconds and a few frames.
        Assert.That(Measure(), Is.EqualTo(2.55f).Within(0.1f));
        Relay.Wait(1.1f);
        Measure();
        Assert.That((_scores[1].isCached, _scores[1].sendCount, Relay.Sent.Count), Is.EqualTo((false, 2, 4)));
    }

    [TestCase(false)]
    [TestCase(true)]
    public void Stream_shows_the_loading_mark_until_it_answers_or_is_left(bool isLeft)
    {
        var mark = new SceneObject("Mark");
        new SceneObject("Network").AddComponent<ObservableSocketUI>().loading = mark;
        Relay.Step();
        IObservable<PingScoreInfo> stream = KyNetworkController.BeginPingAsObservable(useCache: true, showLoading: true);
        // The mark is shown as soon as the stream is made, before anybody subscribes.
        Assert.That(mark.ActiveSelf);
        bool hasEnded = false;
        IDisposable listening = stream.Subscribe(_scores.Add, () => hasEnded = true);
        Relay.Wait(0.4f);
        if (isLeft) listening.Dispose();
        Relay.Wait(4);
        // Leaving after 0.4 seconds stops the probes at two and hides the mark, without a score or
        // an end of the stream. Otherwise all five go out, and score and end both arrive.
        Assert.That((mark.ActiveSelf, _scores.Count, hasEnded, Relay.Sent.Count),
            Is.EqualTo(isLeft ? (false, 0, false, 2) : (false, 1, true, 5)));
    }

    [TestCase("end")]
    [TestCase("battle")]
    [TestCase("close")]
    public void Abandoned_measurement_never_answers_and_leaves_nothing_behind(string by)
    {
        Echo(40, 40, 40, 40, 40);
        Ping();
        Relay.Wait(0.4f);
        if (by == "end") KyNetworkController.EndPing();
        if (by == "battle") Relay.Begin();
        if (by == "close") KyNetworkController.Close();
        Relay.Wait(4);
        // Counts only ReqPing, because a battle adds its join requests to Sent.
        Assert.That((_scores.Count, Relay.SentOf<ReqPing>().Count), Is.EqualTo((0, 2)));
        KyNetworkController.Close();
        // All five echoes must count afresh, with nothing taken over from the two probes already
        // sent.
        Measure();
        Assert.That(_scores.Single().receiveCount, Is.EqualTo(5));
    }
}
