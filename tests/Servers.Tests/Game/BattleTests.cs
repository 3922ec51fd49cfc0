using common;
using Engine.Testing;
using message;
using packet;
using Servers.Relay;
using Servers.Storage;
using static message.ResGetHighlight;

namespace Servers.Tests;

/// <summary>The start and the finish of online battles. Mira is blue and Tam is red.</summary>
public sealed class BattleTests : ServerFixture
{
    private const int Blue = 1, Red = 2;
    private TestClient _mira = null!, _tam = null!;

    [SetUp]
    public void SignUp() => (_mira, _tam) = (Player(), Player("Tam"));

    private static ReqFinishBattle Report(string battleId, BattleResult claim = BattleResult.BATTLE_RESULT_WIN) => new()
    {
        roomId = battleId,
        result = claim,
        teamRank = 1,
        score = new BattleScore { killCount = 2, captureCount = 1, battleScore = 900 },
    };

    private static PenaltyState ComeHome(TestClient player, bool isOwnFault = true) =>
        player.Ask(new ReqGetHighlight { isSuspendBattleAndLost = isOwnFault }).penaltyState;

    private string Start(params TestClient[] others)
    {
        TestClient[] players = [_mira, _tam, .. others];
        foreach (TestClient player in players) player.Ask(new ReqJoinRankMatching { heroId = player.User().mainHeroId });
        Pass(TimeSpan.FromSeconds(30));
        string battleId = _mira.TakePushes().Last().battleId;
        foreach (TestClient player in players) player.Ask(new ReqPrepareBattle { battleId = battleId });
        Pass(TimeSpan.FromMinutes(3));
        return battleId;
    }

    private string Play(int winner, params int[] absent)
    {
        string battleId = Start();
        Rooms.Ends[battleId] = EndOf(winner, absent) with { Scores = Praise([_mira, _tam]) };
        return battleId;
    }

    private static BattleEnd EndOf(int winner, params int[] absent) =>
        new(winner, absent) { Played = TimeSpan.FromMinutes(3), BlueLands = 3, RedLands = 2 };

    [Test]
    public void The_end_that_the_relay_has_heard_decides_and_each_player_is_paid_once()
    {
        string battleId = Play(winner: Blue);
        ResFinishBattle lost = _tam.Ask(Report(battleId));
        ResFinishBattle won = _mira.Ask(Report(battleId, BattleResult.BATTLE_RESULT_LOSE));

        Assert.That((won.user!.win, won.user.lose, lost.user!.win, lost.user.lose), Is.EqualTo((1, 0, 0, 1)));
        Assert.That((won.newTimeReward.Count, lost.newTimeReward.Count), Is.EqualTo((1, 0)));
        Assert.That(won.user.exp, Is.GreaterThan(lost.user.exp));
        Assert.That(won.addBattlePoint, Is.GreaterThan(lost.addBattlePoint).And.EqualTo(won.user.battlePoint));
        Assert.That(won.missionResults, Has.Count.GreaterThan(lost.missionResults.Count).And.All.Property("add").Positive);
        Assert.That(won.isAiPlayers, Is.EqualTo(new[] { false, false, true, true, true, true }));

        Servers.Start();
        TestClient again = Connect(_mira.Sno);
        again.Authenticate();
        ResFinishBattle repeated = again.LogIn().Ask(Report(battleId));
        Assert.That((repeated.user!.win, repeated.user.exp, repeated.user.battlePoint), Is.EqualTo((1, won.user.exp, won.addBattlePoint)));
        Assert.That(repeated.newTimeReward, Is.Empty);

        using var store = new Store(Settings.DataFile);
        BattleRecord record = store.Battles.Latest(10).Single();
        Assert.That((record.Winner, record.Info.blueTeamLandCount, record.Info.totalBattleScore), Is.EqualTo((Blue, 3, 1800)));
    }

    [Test]
    public void Whoever_wins_faster_than_anybody_can_play_is_paid_no_faster()
    {
        int exp = 0, paid = 0;
        for (int match = 0; match < 60; match++)
        {
            _mira.Ask(new ReqJoinRankMatching { heroId = _mira.User().mainHeroId });
            Pass(TimeSpan.FromSeconds(5));
            string battleId = _mira.TakePushes().Last().battleId;
            _mira.Ask(new ReqPrepareBattle { battleId = battleId });
            Rooms.Ends[battleId] = new BattleEnd(Blue, []);
            int now = _mira.Ask(Report(battleId)).user!.exp;
            if (now > exp) paid++;
            exp = now;
        }
        Assert.That(paid, Is.InRange(30, 36));
    }

    [TestCase(3)]
    [TestCase(12, Description = "at half speed")]
    public void A_battle_that_has_ended_is_reported_although_the_servers_were_started_anew(int minutes)
    {
        string battleId = Start();
        Pass(TimeSpan.FromMinutes(minutes - 3));
        TestClient other = Player("Ute");
        other.Ask(new ReqJoinRankMatching { heroId = other.User().mainHeroId });
        Pass(TimeSpan.FromSeconds(30));
        Rooms.Ends[battleId] = EndOf(Blue);
        Servers.Game.Tick();
        Rooms.Ends.Clear();
        Servers.Start();
        TestClient mira = Connect(_mira.Sno);
        mira.Authenticate();
        ResFinishBattle won = mira.Ask(Report(battleId));
        Assert.That((won.user!.win, won.newTimeReward.Count), Is.EqualTo((1, 1)));
    }

    [Test]
    public void The_next_login_counts_a_battle_that_was_never_reported()
    {
        Play(winner: Blue);
        Assert.That((_mira.LogIn().User().exp, _tam.LogIn().User().exp), Is.EqualTo((40, 20)).Or.EqualTo((20, 40)));
        Assert.That(ComeHome(_mira), Is.EqualTo(PenaltyState.None));
    }

    [Test]
    public void The_home_tells_at_once_of_a_mission_that_an_unreported_battle_has_completed()
    {
        int before = _mira.Ask(new ReqGetHighlight()).achievedMissionCnt;
        Play(winner: Blue);
        Assert.That(_mira.Ask(new ReqGetHighlight()).achievedMissionCnt, Is.GreaterThan(before));
    }

    [Test]
    public void An_end_that_cannot_be_written_down_keeps_nobody_from_matching()
    {
        string battleId = Play(Blue);
        Servers.Game.Run(static call => call.Store.Database.Run(
            $"CREATE TRIGGER full BEFORE INSERT ON battles BEGIN SELECT RAISE(FAIL, 'database or disk is full'); END"));
        Assert.That(Servers.Game.Tick, Throws.Nothing);
        Assert.That(LoggedErrors.Take(), Has.Some.Contains("disk is full"));
        Servers.Game.Run(static call => call.Store.Database.Run($"DROP TRIGGER full"));
        Assert.That(_mira.Ask(Report(battleId)).user!.win, Is.EqualTo(1));
    }

    [Test]
    public void Nobody_finishes_a_battle_that_has_no_end_or_that_was_not_theirs_to_the_end()
    {
        string battleId = Start();
        AssertRefused(_mira, Report(battleId), Result.ERROR_GAME_ROOM_LOST);
        Rooms.Ends[battleId] = new BattleEnd(Red, [_tam.UserId]);
        TestClient stranger = Player("Ute");
        AssertRefused(stranger, new ReqPrepareBattle { battleId = battleId }, Result.ERROR_MATCHING_ROOM_NOT_PERMITTED);
        AssertRefused(stranger, Report(battleId), Result.ERROR_GAME_ROOM_LOST);
        AssertRefused(_tam, Report(battleId), Result.ERROR_OUT_OF_TERM);
        AssertRefused(_mira, Report("another"), Result.ERROR_GAME_ROOM_LOST);
        Assert.That(stranger.Ask(new ReqFinishBattle { roomId = battleId, isAudience = true }).user!.exp, Is.Zero);
        Assert.That(_mira.Ask(Report(battleId)).isAiPlayers.Take(2), Is.EqualTo(new[] { false, true }));
    }

    [Test]
    public void A_report_counts_up_to_what_a_battle_can_hold()
    {
        ReqFinishBattle report = Report(Play(winner: 0));
        report.score = new BattleScore { killCount = -5, battleScore = int.MaxValue, movingDistance = float.NaN };
        Assert.That(_mira.Ask(report).user!.draw, Is.EqualTo(1));

        using var store = new Store(Settings.DataFile);
        BattleScore kept = store.Battles.Seat(report.roomId, _mira.UserId)!.Score;
        Assert.That((kept.killCount, kept.movingDistance), Is.EqualTo((0, 0f)));
        Assert.That(kept.battleScore, Is.InRange(1120, 10_000), "computer players have had 1,120 in three minutes");
    }

    [TestCase(false)]
    [TestCase(true, Description = "minutes later, when the relay has forgotten the battle")]
    public void A_report_counts_no_further_than_all_have_heard_of_it(bool isLate)
    {
        string battleId = Start();
        var heard = new BattleScore { battleScore = 10, killCount = 1, captureCount = 2, movingDistance = 30, heal = 40 };
        Rooms.Ends[battleId] = EndOf(Blue) with { Scores = new Dictionary<int, BattleScore> { [_mira.UserId] = heard } };
        Servers.Game.Tick();
        if (isLate) Rooms.Ends.Clear();
        var claim = new BattleScore { battleScore = 900, killCount = 20, captureCount = 1, movingDistance = 2000, heal = 9000 };
        foreach (TestClient player in new[] { _mira, _tam }) player.Ask(new ReqFinishBattle { roomId = battleId, score = claim });

        using var store = new Store(Settings.DataFile);
        BattleScore miras = store.Battles.Seat(battleId, _mira.UserId)!.Score, tams = store.Battles.Seat(battleId, _tam.UserId)!.Score;
        Assert.That((miras.battleScore, miras.killCount, miras.captureCount, miras.movingDistance, miras.heal), Is.EqualTo((10, 1, 1, 30f, 40)));
        Assert.That((tams.battleScore, tams.movingDistance), Is.EqualTo((0, 0f)), "he has told nobody anything");
    }

    [TestCase(true)]
    [TestCase(false, Description = "the relay has forgotten the scores")]
    public void One_of_a_team_is_its_best_whoever_else_says_so(bool areScoresKnown)
    {
        TestClient[] all = [_mira, _tam, Player("Ute"), Player("Ida"), Player("Ben"), Player("Eve")];
        string battleId = Start(all[2..]);
        var scores = all.Index().ToDictionary(static seat => seat.Item.UserId, static seat => new BattleScore { battleScore = 100 * seat.Index });
        Rooms.Ends[battleId] = areScoresKnown ? EndOf(Blue) with { Scores = scores } : EndOf(Blue);
        foreach (TestClient player in all) player.Ask(Report(battleId));

        using var store = new Store(Settings.DataFile);
        BattleSeat[] winners =
            [.. all.Select(player => store.Battles.Seat(battleId, player.UserId)!).Where(static seat => seat.GroupId == Blue)];
        BattleSeat best = areScoresKnown ? winners[^1] : winners[0];
        Assert.That(winners, Has.Length.EqualTo(3));
        Assert.That(winners.Where(static seat => seat.IsBestPlayer), Is.EqualTo(new[] { best }));
    }

    [Test]
    public void Who_was_away_is_judged_when_the_battle_has_ended_and_may_be_back_in_time()
    {
        string battleId = Start();
        (Rooms.Loaded[battleId], _) = ([_mira.UserId, _tam.UserId], Rooms.Awaited.Add(_tam.UserId));
        _tam.LogIn();
        Assert.That(ComeHome(_tam), Is.EqualTo(PenaltyState.None), "the program has crashed, and the others fight on");
        Rooms.Ends[battleId] = EndOf(Red);
        Assert.That((ComeHome(_tam), _tam.User().win), Is.EqualTo((PenaltyState.None, 1)));

        battleId = Play(winner: Red, absent: _tam.UserId);
        _mira.Ask(Report(battleId));
        AssertRefused(_tam, Report(battleId), Result.ERROR_OUT_OF_TERM);
        Rooms.Ends[battleId] = EndOf(Red);
        Assert.That(_tam.Ask(Report(battleId)).user!.win, Is.EqualTo(2), "he has heard the end from the relay");
    }

    [Test]
    public void A_days_first_ranked_victory_brings_gems_of_the_campaign_and_is_told_once()
    {
        foreach (TestClient player in new[] { _mira, _tam })
            Grant(player, static account => account.User.mostBattleRank = structure.BattleRank.BATTLE_RANK_C);
        int before = _mira.User().moneyFree;
        for (int battle = 0; battle < 2; battle++) _mira.Ask(Report(Play(winner: Blue)));
        ResGetBmCompetition told = _mira.Ask(new ReqGetBmCompetition());
        Assert.That((told.bmCompetitionReward.Single().bitMoney, told.moneyFree), Is.EqualTo((10, before + 10)));
        Assert.That(_mira.Ask(new ReqGetBmCompetition()).bmCompetitionReward, Is.Empty);
        _tam.Ask(Report(Play(winner: Red)));
        Assert.That(_tam.Ask(new ReqGetBmCompetition()).bmCompetitionReward.Single().bitMoneyTotal, Is.EqualTo(10));
    }

    [Test]
    public void Energy_comes_for_the_first_battles_of_each_day()
    {
        int[] energy = [.. Enumerable.Range(0, 11).Select(_ => _mira.Ask(Report(Play(winner: Blue))).rewardCardEnergy)];
        Assert.That(energy[..10], Is.All.Positive);
        Assert.That((energy[10], _mira.User().battleExp), Is.EqualTo((0, energy.Sum())));
        Pass(TimeSpan.FromDays(1));
        foreach (TestClient player in new[] { _mira, _tam }) player.Authenticate();
        Assert.That(_mira.Ask(Report(Play(winner: Red))).rewardCardEnergyCount, Is.EqualTo(1));
    }

    [Test]
    public void Who_leaves_is_warned_and_then_loses_points_but_not_who_stayed_or_was_sent_away()
    {
        string first = Play(winner: Red, absent: _tam.UserId);
        Assert.That(ComeHome(_mira), Is.EqualTo(PenaltyState.None));
        Assert.That((ComeHome(_tam), ComeHome(_tam)), Is.EqualTo((PenaltyState.Notice, PenaltyState.None)));
        Assert.That((_mira.User().lose, _tam.User().lose, _tam.User().win), Is.EqualTo((1, 1, 0)), "a missing report spares no defeat");
        AssertRefused(_tam, Report(first), Result.ERROR_GAME_ROOM_LOST);

        int points = _tam.Ask(Report(Play(winner: Red))).user!.battlePoint;
        Start();
        Assert.That((ComeHome(_tam, isOwnFault: false), _tam.User().lose), Is.EqualTo((PenaltyState.None, 1)));
        Start();
        ResGetHighlight punished = _tam.Ask(new ReqGetHighlight { isSuspendBattleAndLost = true });
        Assert.That(punished.penaltyState, Is.EqualTo(PenaltyState.Penalty1));
        Assert.That(punished.battlePoint, Is.LessThan(points).And.EqualTo(_tam.User().battlePoint));
    }

    [Test]
    public void Whether_a_player_was_sent_away_is_asked_of_the_relay_first()
    {
        Rooms.Loaded[Start()] = [_mira.UserId, _tam.UserId];
        Assert.That(ComeHome(_tam, isOwnFault: false), Is.EqualTo(PenaltyState.Notice), "the others fight on");
        Rooms.Loaded[Start()] = [_mira.UserId];
        Assert.That(ComeHome(_tam), Is.EqualTo(PenaltyState.None), "he has never come to the fight");

        foreach (int[] loaded in new[] { [_mira.UserId, _tam.UserId], new[] { _mira.UserId } })
        {
            string battleId = Play(winner: Blue, absent: _tam.UserId);
            Rooms.Loaded[battleId] = loaded;
            _mira.Ask(Report(battleId));
            Rooms.Loaded.Remove(battleId);
            Assert.That(ComeHome(_tam, isOwnFault: false), Is.EqualTo(loaded.Length == 2 ? PenaltyState.Penalty1 : PenaltyState.None));
        }
    }

    [Test]
    public void Votes_count_once_and_only_for_the_others_of_the_last_battle()
    {
        TestClient stranger = Player("Ute");
        var votes = new ReqRegistHonor { goodUserId = { _tam.UserId, _tam.UserId, _mira.UserId, stranger.UserId, 10 } };
        _mira.Ask(votes);
        _mira.Ask(Report(Play(winner: Blue)));
        _mira.Ask(votes);
        _mira.Ask(votes);

        using var store = new Store(Settings.DataFile);
        IEnumerable<long> counted =
            new[] { _tam, _mira, stranger }.Select(player => new Counters(store.Database, player.UserId)["good votes"]);
        Assert.That(counted, Is.EqualTo(new long[] { 1, 0, 0 }));
    }

    [Test]
    public void Marked_players_are_followed_after_a_battle_and_after_a_replay_and_who_may_not_be_is_passed_over()
    {
        TestClient rude = Player("Rude"), ute = Player("Ute");
        rude.Ask(new ReqBlock { userId = _mira.UserId });
        _mira.Ask(Report(Play(winner: Blue)));
        _mira.Ask(new ReqRegistHonor { followUserId = { 10, _mira.UserId, rude.UserId, _tam.UserId } });
        Assert.That(_mira.Ask(new ReqGetFollowIdList()).followUserId, Is.EqualTo(new[] { _tam.UserId }));

        _mira.Ask(new ReqRegistHonor
        {
            followUserId = { _tam.UserId, ute.UserId },
            isCustom = true,
            battleType = BattleType.BATTLE_TYPE_CUSTOM,
        });
        Assert.That(_mira.Ask(new ReqGetFollowIdList()).followUserId, Is.EquivalentTo(new[] { _tam.UserId, ute.UserId }));
        Assert.That((_mira.User().followNum, _tam.User().followerNum, ute.User().followerNum), Is.EqualTo((2, 1, 1)));
    }

    [Test]
    public void A_replay_shows_who_was_gone_at_the_end_as_a_person_and_computer_players_as_such()
    {
        _mira.Ask(Report(Play(winner: Blue, absent: _tam.UserId)));
        structure.BattleReplayInfo replay = _mira.Ask(new ReqGetReplay { latestCount = 1 }).latestReplays.Single();
        Assert.That(replay.players.Where(static player => !player.isCpu).Select(static player => player.userId),
            Is.EquivalentTo(new[] { _mira.UserId, _tam.UserId }));
    }
}
