using common;
using message;
using structure;

namespace Servers.Tests;

public sealed class ChallengeTests : ServerFixture
{
    private const int OwnedHero = StarterHero, OtherHero = 1020;

    private static ReqFinishSingleBattle Won(int challenge, int hero = OwnedHero) =>
        new() { heroId = hero, challengeNo = challenge, result = BattleResult.BATTLE_RESULT_WIN, isChallengeSuccess = true };

    private static int[] Cleared(SingleBoard board) =>
        [.. board.challengeList.Where(static cell => cell.state == SingleChallenge.State.CLEAR).Select(static cell => cell.challengeNo)];

    [TestCase(OwnedHero, 1, BattleResult.BATTLE_RESULT_WIN, true, true)]
    [TestCase(OwnedHero, 1, BattleResult.BATTLE_RESULT_WIN, false, false)]
    [TestCase(OwnedHero, 1, BattleResult.BATTLE_RESULT_DRAW, true, false)]
    [TestCase(OtherHero, 1, BattleResult.BATTLE_RESULT_WIN, true, false)]
    public void Only_a_win_with_the_condition_met_clears_a_challenge_of_an_own_hero(int hero, int challenge, BattleResult result,
        bool isMet, bool isCleared)
    {
        TestClient player = Player();
        ResFinishSingleBattle answer =
            player.Ask(new ReqFinishSingleBattle { heroId = hero, challengeNo = challenge, result = result, isChallengeSuccess = isMet });
        Assert.That(answer.user!.name, Is.EqualTo("Mira"));
        Assert.That(Cleared(answer.newSingleBoard!), Is.EqualTo(isCleared ? new[] { challenge } : []));
    }

    [Test]
    public void A_challenge_opens_beside_a_cleared_one_and_the_board_is_kept()
    {
        TestClient player = Player();
        foreach (int challenge in new[] { 5, 2, 3, 4, 6 }) player.Ask(Won(challenge));
        SingleBoard board = player.Ask(new ReqGetSingleBoardList()).singleBoard.Single();
        Assert.That(Cleared(board), Is.EqualTo(new[] { 2, 3, 6 }), "5 came too early, and 4 begins another row than 3");
    }

    [Test]
    public void Deeds_count_up_to_what_can_be_done_since_the_last_challenge()
    {
        const int ManyCaptures = 233;
        TestClient player = Player();
        Grant(player, static account => account.Missions.Put(
            new Mission { missionSeq = 900, missionType = Mission.Type.PERSONAL, missionId = ManyCaptures, clearLimitDt = int.MaxValue }));
        ReqFinishSingleBattle report = Won(0);
        report.score = new BattleScore { captureCount = 100_000 };
        player.Ask(report);
        Assert.That(Captured(), Is.InRange(30, 100));
        for (int i = 0; i < 20; i++) player.Ask(report);
        Assert.That(Captured(), Is.InRange(30, 130), "twenty reports in one second");
        int before = Captured();
        Pass(TimeSpan.FromDays(-1));
        player.Ask(report);
        Assert.That(Captured(), Is.GreaterThan(before), "the clock was put back");

        int Captured()
        {
            int total = 0;
            Grant(player, account => total = account.Missions.All().Find(kept => kept.missionId == ManyCaptures)!.total);
            return total;
        }
    }

    [Test]
    public void A_full_line_sends_its_reward_once()
    {
        TestClient player = Player();
        var report = new ReqFinishHeroChallenge { heroId = OwnedHero, challengeNo = { 0, 1, 2, 3 } };
        foreach (int challenge in new[] { 0, 1, 2 }) player.Ask(Won(challenge));
        AssertRefused(player, report, packet.Result.ERROR_BAD_PARAMERTER);
        player.Ask(Won(3));
        int before = Presents();

        ResFinishHeroChallenge first = player.Ask(report), second = player.Ask(report);
        Assert.That((first.bingo, first.challengeLineNo.Count, second.bingo), Is.EqualTo((true, 1, false)));
        Assert.That(Presents(), Is.EqualTo(before + 1));

        int Presents() => player.Ask(new ReqGetRewardBox()).rewardBoxList.Count;
    }

    [Test]
    public void Every_hero_has_a_whole_board_and_plays_on_the_boards_of_others()
    {
        var tables = new Content.Tables(new Content.ContentServer());
        int[] heroes = [.. tables.Heroes.recordList.Where(static hero => hero.display_order != 0).Select(static hero => hero.id)];
        var heroOfBot = tables.Bots.recordList.ToDictionary(static bot => bot.bot_id, static bot => bot.hero_id);
        HashSet<int> opponents = [];
        foreach (int hero in heroes)
        {
            for (int number = 0; number < Vandrix.KyMasterDataUtility.HERO_CHALLENGE_COUNT; number++)
            {
                var challenge = tables.Challenges.Find(hero, number)!;
                int[] enemies = [challenge.enemy_bot_id_1, challenge.enemy_bot_id_2, challenge.enemy_bot_id_3];
                Assert.That(enemies, Is.Unique);
                Assert.That(tables.Stages.GetRecordById(challenge.stage_id), Is.Not.Null);
                opponents.UnionWith(enemies.Select(bot => heroOfBot[bot]));
            }
            Assert.That(tables.BoardRewards.Find(hero, 0), Is.Not.Null);
        }
        Assert.That(opponents, Is.SupersetOf(heroes));
    }

    [TestCase(OwnedHero, 16)]
    [TestCase(OwnedHero, -1)]
    [TestCase(999, 0)]
    public void A_challenge_that_does_not_exist_is_refused(int hero, int challenge) =>
        AssertRefused(Player(), Won(challenge, hero), packet.Result.ERROR_BAD_PARAMERTER);
}
