using common;
using message;
using Network.WebSocket;
using Servers.Game.Rewards;
using Servers.Storage;
using structure;
using static packet.Result;

namespace Servers.Tests;

/// <summary>The clock begins on a Friday, at nine in the morning of the server's day.</summary>
public sealed class RewardTests : ServerFixture
{
    private const int Hero = 1010, WelcomeGems = 300, BronzeBox = 31;
    private const int Weekend = 101, FirstBattle = 211, FiveBattles = 212, Lands = 231, DailyVisit = 301, DailyWin = 303, WeeklyWins = 403;

    private static void Play(TestClient player, BattleResult result = BattleResult.BATTLE_RESULT_WIN, int captures = 0) =>
        player.Ask(new ReqFinishSingleBattle { heroId = Hero, result = result, score = new BattleScore { captureCount = captures } });

    private static List<Mission> Missions(TestClient player) => player.Ask(new ReqGetMissionList { updateReadFlg = true }).mission;
    private static Mission? MissionOf(TestClient player, int id) => Missions(player).Find(mission => mission.missionId == id);
    private static Mission RandomMission(TestClient player) => Missions(player).First(static one => one.missionType == Mission.Type.RANDOM);
    private static List<RewardBox> Presents(TestClient player) => player.Ask(new ReqGetRewardBox()).rewardBoxList;

    private static List<TimeReward> Boxes(TestClient player) =>
        player.Ask(new ReqGetTimeReward()).timeReward.FindAll(static slot => slot.state == TimeReward.State.WAITING);

    private static ReqOpenRewardBox Opening(List<RewardBox> presents)
    {
        var request = new ReqOpenRewardBox();
        request.rewardBoxIdList.AddRange(presents.SelectMany(static present => new[] { present.id, present.id }));
        return request;
    }

    private static ReqOpenTimeReward Opening(TimeReward box, int money = 0) =>
        new() { index = box.index, startDate = ServerDateTime.FromString(box.startDate).ToUnixTime(), useMoney = money };

    private void ComeBack(TestClient player, TimeSpan after)
    {
        Pass(after);
        player.Authenticate();
        player.LogIn();
    }

    [Test]
    public void Play_completes_a_mission_that_pays_once_and_opens_the_next()
    {
        TestClient player = Player();
        Mission claimed = MissionOf(player, FirstBattle)!;
        claimed.isCompleted = true;
        Assert.That(player.Ask(new ReqTakeMissionReward { mission = claimed }).mission, Is.Empty, "the client's word counts for nothing");

        Play(player, BattleResult.BATTLE_RESULT_LOSE, captures: 2);
        Play(player, BattleResult.BATTLE_RESULT_LOSE, captures: -7);
        Assert.That((MissionOf(player, Lands)!.total, MissionOf(player, DailyWin)!.total, Boxes(player).Count), Is.EqualTo((2, 0, 0)));

        ResTakeMissionReward paid = player.Ask(new ReqTakeMissionReward { mission = claimed });
        Assert.That(paid.rewardOverwrite!.heroGachaTicketInfo.Single().count, Is.EqualTo(1));
        Assert.That(paid.newMission.Single().missionId, Is.EqualTo(FiveBattles));
        Assert.That(player.Ask(new ReqTakeMissionReward { mission = claimed }).mission, Is.Empty);
        Assert.That(MissionOf(player, FirstBattle), Is.Null);
    }

    /// <summary>Who links an account for achievements has taken many rewards before.</summary>
    [Test]
    public void Achievements_have_their_missions_and_are_earned_by_paid_ones_too()
    {
        var tables = new Content.Tables(new Content.ContentServer());
        Assert.That(KyAchievementManager.GetAchievementData(KyAchievementManager.AchievementType.Mission)
            .FindAll(achievement => tables.Missions.GetRecordById(achievement.targetId) is null), Is.Empty);

        TestClient player = Player();
        Play(player);
        player.Ask(new ReqTakeMissionReward { mission = MissionOf(player, FirstBattle) });
        List<Mission> finished = player.Ask(new ReqGetMissionList { completed = true }).mission;
        Assert.That(finished.Exists(static mission => mission.missionId == FirstBattle));
        Assert.That(finished.TrueForAll(static mission => mission.isCompleted));
    }

    [TestCase(14.99, 1, 1, false)]
    [TestCase(15, 0, 1, true)]
    [TestCase(62.99, 0, 1, true)]
    [TestCase(63, 0, 0, false)]
    [TestCase(24 * 7 * 261 + 24, 0, 0, true)]
    public void Missions_come_round_at_midnight_and_on_Monday(double hours, int dailyWins, int weeklyWins, bool isWeekend)
    {
        TestClient player = Player();
        Play(player);
        ComeBack(player, TimeSpan.FromHours(hours));
        Assert.That((MissionOf(player, DailyWin)!.total, MissionOf(player, WeeklyWins)!.total), Is.EqualTo((dailyWins, weeklyWins)));
        Assert.That(MissionOf(player, Weekend) is not null, Is.EqualTo(isWeekend));
        Assert.That(MissionOf(player, DailyVisit)!.isCompleted && MissionOf(player, FirstBattle)!.isCompleted);
        Assert.That(Missions(player).Count(static mission => mission.missionType == Mission.Type.RANDOM), Is.EqualTo(2));
    }

    [Test]
    public void A_reward_left_behind_becomes_a_present_which_expires_only_for_who_is_there()
    {
        TestClient player = Player(), away = Player("Away");
        List<RewardBox> earned = Presents(away);
        Missions(player);
        ComeBack(player, TimeSpan.FromDays(1));
        Missions(player);
        List<RewardBox> presents = Presents(player);
        Assert.That(presents.Select(static present => present.isNew), Is.EqualTo(new[] { true, true }));
        Assert.That(Presents(player).Exists(static present => present.isNew), Is.False);

        for (int visit = 0; visit < 5; visit++) ComeBack(player, TimeSpan.FromDays(29 / 5.0));
        Assert.That(player.Ask(Opening(presents)).rewardBoxIdList, Is.EqualTo(new[] { presents[1].id }));
        ComeBack(away, TimeSpan.FromDays(10));
        Assert.That(away.Ask(Opening(earned)).rewardBoxIdList, Is.Not.Empty.And.EqualTo(earned.Select(static present => present.id)));
    }

    [Test]
    public void A_guilds_mission_pays_also_who_was_away_when_the_others_completed_it()
    {
        const int GuildWins = 411, Needed = 20, CardTicket = 1;
        TestClient master = Player(), away = Player("Away");
        away.Ask(new ReqJoinGuild { guildId = Guilds.GuildFixture.Found(master, "Harbour Choir").guildId });
        Play(away);
        for (int wins = 1; wins < Needed; wins++) Play(master);
        Assert.That(MissionOf(master, GuildWins)!.isCompleted);

        int tickets = Presents(away).Count(static present => present.rewardId == CardTicket);
        ComeBack(away, TimeSpan.FromDays(7));
        Assert.That(MissionOf(away, GuildWins)!.total, Is.Zero, "a new week's");
        Assert.That(Presents(away).Count(static present => present.rewardId == CardTicket), Is.EqualTo(tickets + 1));
    }

    /// <summary>A machine's clock is set right, or a player has tried to cut a wait short.</summary>
    [Test]
    public void What_was_done_while_the_clock_ran_ahead_keeps_nobody_waiting()
    {
        const int Tide = 10;
        TestClient player = Player();
        ComeBack(player, TimeSpan.FromDays(200));
        player.Ask(new ReqGetHighlight());
        Play(player);
        player.Ask(new ReqPlayCardGacha { gachaId = Tide, pattern = 1, playNum = 1 });
        player.Ask(new ReqChangeRandomMission { missionSeq = RandomMission(player).missionSeq });

        ComeBack(player, TimeSpan.FromDays(-200));
        int presents = Presents(player).Count;
        player.Ask(new ReqGetHighlight());
        Assert.That(Presents(player), Has.Count.GreaterThan(presents), "the day's rewards");
        Assert.That((MissionOf(player, DailyVisit)!.isCompleted, MissionOf(player, DailyWin)!.total), Is.EqualTo((true, 0)));
        Assert.That(player.Ask(new ReqGetMissionList()).lastUpdateMissionDate, Is.LessThanOrEqualTo(Clock.Now.ToUnixTimeSeconds()));
        ComeBack(player, TimeSpan.FromHours(8));
        player.Ask(Opening(Boxes(player).Single()));
        player.Ask(new ReqPlayCardGacha { gachaId = Tide, pattern = 1, playNum = 1 });
    }

    [Test]
    public void Two_random_missions_a_day_can_be_exchanged()
    {
        TestClient player = Player();
        for (int count = 0; count < 2; count++)
        {
            Mission old = RandomMission(player);
            Mission drawn = player.Ask(new ReqChangeRandomMission { missionSeq = old.missionSeq }).newMission!;
            Assert.That(drawn.missionId, Is.Not.EqualTo(old.missionId));
            Assert.That(MissionOf(player, old.missionId), Is.Null);
        }
        AssertRefused(player, new ReqChangeRandomMission { missionSeq = RandomMission(player).missionSeq }, ERROR_MISSION_LIMIT_OVER);

        ComeBack(player, TimeSpan.FromDays(1));
        AssertRefused(player, new ReqChangeRandomMission { missionSeq = MissionOf(player, DailyWin)!.missionSeq }, ERROR_OUT_OF_TERM);
        player.Ask(new ReqChangeRandomMission { missionSeq = RandomMission(player).missionSeq });
        Assert.That(player.Ask(new ReqGetMissionList()).lastUpdateMissionCnt, Is.EqualTo(1));
    }

    [Test]
    public void A_present_is_given_once_and_a_box_waits_for_a_free_slot()
    {
        TestClient player = Player();
        for (int wins = 0; wins < 5; wins++) Play(player);
        Grant(player, account => new PresentBox(account, (int)Clock.Now.ToUnixTimeSeconds()).Send(BronzeBox));
        List<RewardBox> presents = Presents(player);

        Assert.That(player.Ask(Opening(presents)).rewardBoxIdList, Is.EqualTo(new[] { presents[0].id }));
        Assert.That(player.Ask(Opening(presents)).rewardBoxIdList, Is.Empty);
        Assert.That((player.User().moneyFree, Boxes(player).Count), Is.EqualTo((WelcomeGems, 4)));
        Assert.That(Presents(player).Single().rewardId, Is.EqualTo(BronzeBox));
    }

    [Test]
    public void A_box_opens_when_its_time_is_over_and_a_new_level_brings_a_present()
    {
        TestClient player = Player();
        Play(player);
        TimeReward box = Boxes(player).Single();
        AssertRefused(player, Opening(box), ERROR_OUT_OF_TERM);
        AssertRefused(player, Opening(box, money: 1000), ERROR_MONEY_INSUFFICIENT);

        ComeBack(player, TimeSpan.FromHours(6));
        ResOpenTimeReward opened = player.Ask(Opening(box));
        Assert.That(opened.levels, Does.Contain(2));
        Assert.That((player.User().level, Presents(player).Count), Is.EqualTo((opened.levels[^1], 1 + opened.nowNewRewardCnt)));
        Assert.That(player.Ask(new ReqGetCardList()).card.Sum(static card => card.count), Is.EqualTo(5));

        Play(player);
        AssertRefused(player, Opening(box, money: 1000), ERROR_ALREADY_RECIEVED);
    }

    [Test]
    public void Opening_early_costs_what_is_left_of_the_wait_and_the_books_balance()
    {
        TestClient player = Player();
        Grant(player, account => new PresentBox(account, (int)Clock.Now.ToUnixTimeSeconds()).Send(BronzeBox));
        player.Ask(Opening(Presents(player)));
        Pass(TimeSpan.FromMinutes(5));
        Assert.That(player.Ask(Opening(Boxes(player).Single(), money: 15)).moneyFree, Is.EqualTo(WelcomeGems - 10));

        using var file = new Database(Settings.DataFile);
        Assert.That(file.Number($"SELECT sum(amount) FROM ledger WHERE goods = 'FreeMoney'"), Is.EqualTo(WelcomeGems - 10));
    }
}
