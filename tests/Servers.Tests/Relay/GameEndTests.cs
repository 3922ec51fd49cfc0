using battle;
using Protocol;
using Servers.Relay;
using structure;
using static Servers.Tests.Relay.RelayStage;

namespace Servers.Tests.Relay;

/// <summary>Which end the relay believes, and who has played to it.</summary>
public sealed class GameEndTests
{
    private const int Free = 11, Blue = 1, Red = 2;

    private RelayStage _stage = null!;

    private BattleEnd? End => _stage.Relay.EndOf(BattleId);

    [SetUp]
    public void Open() => _stage = new RelayStage();

    [TearDown]
    public void Close() => _stage.Dispose();

    [TestCase(0, Blue, new[] { Blue, Blue }, false, Description = "before the start")]
    [TestCase(5, Blue, new[] { Blue, Blue }, true, Description = "no victory is too quick")]
    [TestCase(90, Blue, new[] { Blue, Free }, false, Description = "a lead in the middle of the game")]
    [TestCase(180, Blue, new[] { Red, Free }, false, Description = "the others have taken more")]
    [TestCase(180, 0, new[] { Red, Free }, false, Description = "that is no draw")]
    [TestCase(180, Red, new[] { Red, Free }, true)]
    [TestCase(180, 0, new[] { Red, Blue }, true)]
    public void An_end_is_believed_that_fits_what_the_relay_has_seen(int seconds, int winner, int[] lands, bool isBelieved)
    {
        Caller anna, ben;
        if (seconds > 0) (anna, ben, _) = _stage.Start();
        else
        {
            (anna, ben) = (_stage.Call(Anna), _stage.Call(Ben));
            anna.Join();
            ben.Join();
        }
        _stage.Wait(seconds);
        TellLands(anna, lands);
        ben.Heard.Clear();
        var result = winner == 0 ? SyncGame.BattleResult.RESULT_DRAW : (SyncGame.BattleResult)winner;
        anna.Say(new PshSyncGame { syncGame = new SyncGame { isStarted = seconds > 0, isEnded = true, result = result } });
        anna.Say(new PshGameEnd { winner = winner });
        Assert.That((End?.Winner, ben.Heard.Count), Is.EqualTo(isBelieved ? (winner, 2) : ((int?)null, 0)));
    }

    [Test]
    public void A_game_without_lands_has_no_end_before_its_time()
    {
        (Caller anna, _, _) = _stage.Start();
        _stage.Wait(30);
        anna.Say(new PshGameEnd());
        Assert.That(End, Is.Null);
    }

    [Test]
    public void What_a_player_tells_of_himself_counts_as_far_as_it_has_been_seen()
    {
        var (anna, ben, _) = _stage.Start();
        TellLands(anna, Free, Blue);
        anna.Say(new MltCaptureLand { landId = 1, from_id = new Target { type = 1, id = Bot } }, isGuaranteed: true);
        TellLands(anna, Red, Blue);
        foreach ((float x, int hp) in new[] { (0f, 100), (20f, 60), (10f, 90), (10f, 0), (10f, 100) })
            ben.Say(new MltSyncHero { heroes = { new SyncHeroInfo { userId = Ben, pos = new Position { x = x }, hp = hp } } }, onBehalfOf: Ben);
        var told = new common.BattleScore { battleScore = 50, killCount = 2, captureCount = 9, movingDistance = 900, heal = 5000 };
        ben.Say(new MltSyncBattleScore { score = told }, onBehalfOf: Ben);
        _stage.Win(anna, Blue);

        common.BattleScore score = End!.Scores[Ben];
        Assert.That((score.battleScore, score.killCount, score.captureCount, score.movingDistance, score.heal), Is.EqualTo((50, 2, 1, 30f, 30)));
    }

    [Test]
    public void A_capture_counts_at_once_and_the_first_end_stands()
    {
        var (anna, ben, _) = _stage.Start();
        _stage.Wait(20);
        TellLands(anna, Blue, Red);
        anna.Say(new MltCaptureLand { landId = 2, from_id = new Target { type = 1, id = Cleo } }, isGuaranteed: true);
        anna.Say(new PshGameEnd { winner = Blue });
        anna.Say(new PshGameEnd { winner = Red });
        Assert.That(ben.Take<PshGameEnd>().Select(static end => end.winner), Is.EqualTo(new[] { Blue }));
        Assert.That((End!.Winner, End.BlueLands, End.RedLands), Is.EqualTo((Blue, 2, 0)));
    }

    [TestCase(0, null, false, Description = "there to the end")]
    [TestCase(14, null, false, Description = "gone for a moment, and never seen again")]
    [TestCase(60, null, true)]
    [TestCase(60, 10, false, Description = "back in time for the result")]
    [TestCase(60, 60, true)]
    public void Who_was_gone_for_longer_than_one_may_come_back_has_deserted(int silentBefore, int? backAfter, bool hasDeserted)
    {
        var (anna, ben, _) = _stage.Start();
        _stage.Wait(70 - silentBefore);
        ben.IsBeating = silentBefore == 0;
        _stage.Wait(silentBefore);
        _stage.Win(anna, Blue);
        if (backAfter is { } seconds)
        {
            _stage.Wait(seconds);
            ben.ChangeSocket();
            ben.Join();
            ben.Take<PshGameEnd>();
            _stage.Wait(1);
            Assert.That(ben.Take<PshGameEnd>(), Is.Not.Empty, "the relay tells what the host says no more");
            ben.Say(new ReqReceivedGameEnd(), Anna);
        }
        Assert.That(End!.Absent, Is.EqualTo(hasDeserted ? new[] { Ben } : []));
    }

    [Test]
    public void The_host_waits_for_nobody_who_has_heard_of_the_end_before_the_relay()
    {
        var (anna, ben, cleo) = _stage.Start();
        _stage.Wait(20);
        TellLands(anna, Blue, Blue);
        var state = new SyncGame { isStarted = true, isEnded = true, result = SyncGame.BattleResult.RESULT_BLUE_WIN };
        anna.Say(new PshSyncGame { syncGame = state });         // the end itself gets lost
        foreach (Caller guest in new[] { ben, cleo }) guest.Say(new ReqReceivedGameEnd(), Anna);
        anna.Say(new PshGameEnd { winner = Blue });
        Assert.That(anna.Take<PshAllReceivedGameEnd>(), Is.Not.Empty);
    }

    /// <summary>Awake again, its game first says that it was away.</summary>
    [Test]
    public void A_host_whose_machine_has_slept_since_the_end_goes_on_to_the_result()
    {
        var (anna, ben, cleo) = _stage.Start();
        _stage.Win(anna, winner: Blue);
        foreach (Caller guest in new[] { ben, cleo }) guest.Say(new ReqReceivedGameEnd(), Anna);
        anna.Heard.Clear();
        anna.Say(new PshHostTimeOut { hostId = Anna });
        anna.Say(new PshGameEnd { winner = Blue });
        Assert.That(anna.Take<PshAllReceivedGameEnd>(), Is.Not.Empty);
    }

    [Test]
    public void A_host_whose_end_was_lost_is_not_told_of_it()
    {
        var (anna, ben, cleo) = _stage.Start();
        _stage.Wait(20);
        TellLands(anna, Blue, Blue);
        var state = new SyncGame { isStarted = true, isEnded = true, result = SyncGame.BattleResult.RESULT_BLUE_WIN };
        anna.Say(new PshSyncGame { syncGame = state });
        _stage.Wait(0.9);
        Assert.That(anna.Take<PshGameEnd>(), Is.Empty);
    }

    [Test]
    public void Who_says_that_he_leaves_is_not_waited_for()
    {
        var (anna, ben, cleo) = _stage.Start();
        cleo.IsBeating = false;
        ben.IsBeating = false;
        ben.Say(new PshPlayerTimeOut { userId = Ben });
        ben.Say(new PshPlayerTimeOut { userId = Ben, reason = (int)PshPlayerTimeOut.TIMEOUT_REASON.LEFT });
        _stage.Wait(6);
        Assert.That(new[] { Ben, Cleo }.Select(player => _stage.Relay.IsAwaited(BattleId, player)), Is.EqualTo(new[] { false, true }));
        _stage.Win(anna, Blue);
        Assert.That(End!.Absent, Is.EqualTo(new[] { Ben }));
    }

    [TestCase(true, true, 20, "winner 2, 0:3, 3 absent", "winner 2, 0:3, 3 absent", Description = "blue leads, and gives up last")]
    [TestCase(true, true, 1, "winner 1, 3:1, 3 absent", "winner 1, 3:1, 3 absent", Description = "all at once")]
    [TestCase(true, false, 20, null, "winner 1, 3:1, 3 absent", Description = "the last of blue is only cut off, and may come back")]
    [TestCase(false, true, 20, null, "winner 2, 0:3, 3 absent", Description = "red is cut off, and blue gives up last")]
    [TestCase(false, false, 20, null, "winner 1, 3:1, 3 absent", Description = "nobody gives up")]
    public void A_competitions_game_that_all_have_left_is_lost_by_who_gave_up_last(
        bool haveOthersLeft, bool hasLastLeft, int secondsBetween, string? result, string atTheEnd)
    {
        using var stage = new RelayStage(Terms with { CanBeForfeited = true });
        (Caller anna, Caller ben, Caller cleo) = stage.Start();
        TellLands(anna, Blue, Blue, Blue, Red, Free);
        Go(cleo, haveOthersLeft);
        Go(ben, haveOthersLeft);
        stage.Wait(secondsBetween);
        Go(anna, hasLastLeft);
        stage.Wait(60);
        Assert.That(Told(), Is.EqualTo(result));
        stage.Wait(180 - 60 - secondsBetween);
        Assert.That(Told(), Is.EqualTo(atTheEnd), "when the time is over");

        static void Go(Caller caller, bool isOnPurpose)
        {
            if (isOnPurpose) caller.Leave();
            else caller.IsBeating = false;
        }
        string? Told() => stage.Relay.EndOf(BattleId) is { } end
            ? $"winner {end.Winner}, {end.BlueLands}:{end.RedLands}, {end.Absent.Count} absent" : null;
    }

    [Test]
    public void Who_loses_the_connection_shortly_before_the_end_has_played_a_competitions_game()
    {
        using var stage = new RelayStage(Terms with { CanBeForfeited = true });
        (Caller anna, Caller ben, Caller cleo) = stage.Start();
        ben.Leave();
        cleo.Leave();
        TellLands(anna, Blue, Blue, Blue, Red, Free);
        stage.Wait(170);
        anna.IsBeating = false;
        stage.Wait(45);
        Assert.That(stage.Relay.EndOf(BattleId), Is.Null, "she may come back and tell it");
        stage.Wait(10);
        BattleEnd end = stage.Relay.EndOf(BattleId)!;
        Assert.That((end.Winner, end.BlueLands, end.RedLands), Is.EqualTo((Blue, 3, 1)));
        Assert.That(end.Absent, Is.EqualTo(new[] { Ben, Cleo }));
    }

    [Test]
    public void A_flood_is_held_up_and_its_sender_still_counts_as_there()
    {
        var (anna, ben, cleo) = _stage.Start();
        for (int second = 0; second < 6; second++)
        {
            for (int i = 0; i < 2000; i++) ben.Say(new MltChat());
            _stage.Wait(1);
        }
        Assert.That(cleo.Take<MltChat>(), Has.Length.InRange(6 * 100, 6 * 400));
        Assert.That(anna.Take<PshPlayerTimeOut>(), Is.Empty);
    }
}
