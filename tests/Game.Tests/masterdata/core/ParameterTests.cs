namespace Game.Tests;

public sealed class ParameterTests
{
    private TableStage _stage = null!;
    private KyMasterDataAll _all = null!;

    private static KyMasterDataAllRecord Row(string name, params float[] values) => new()
    {
        name = name,
        param1 = values.ElementAtOrDefault(0),
        param2 = values.ElementAtOrDefault(1),
        param3 = values.ElementAtOrDefault(2),
        param4 = values.ElementAtOrDefault(3),
        param5 = values.ElementAtOrDefault(4),
        param6 = values.ElementAtOrDefault(5),
    };

    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        _all = TableStage.Ready<KyMasterDataAll, KyMasterDataAllList, KyMasterDataAllRecord>(
        [
            Row("CARD_LIMIT_UNLOCK_LEVEL_INITIAL", 20, 5), Row("CARD_LIMIT_UNLOCK_LEVEL", 30, 40, 50, 60, 70.9f, 80), Row("CARD_LIMIT_UNLOCK_NUM", 2, 4, 8, 16, 32, 64),
            .. Enumerable.Range(1, 9).Select(static rarity => Row($"CARD_LIMIT_UNLOCK_NUM_R0{rarity}", 2, 4, 8, 16, 30 + rarity)),
            Row("REWARD_DATA_OPEN_MINUTES", 15, 60, 180, 360, 61, 62), Row("REWARD_DATA_OPEN_MONEY", 1, 1, 0.5f),
            Row("ACCOUNT_FOLLOW_LIMIT", 50, 100, 200, 300, 400, 500), Row("ACCOUNT_FOLLOW_UPGRADE", 0, 10, 50, 100, 200, 500),
            Row("BATTLE_POINT_to_RANKUP00", 3), Row("BATTLE_LOAD_SKILL_EFFECT", 1.5f, 0.9f),
        ]);
    }

    [TearDown]
    public void End() => _stage.Dispose();

    [Test]
    public void Rows_are_found_by_their_exact_name()
    {
        Assert.That(KyMasterDataAll.GetById("BATTLE_POINT_TO_RANKUP00"), Is.Null);
        Assert.That(KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_POINT_TO_RANKUP00)?.param1, Is.EqualTo(3));
        Assert.That((_all.CanLoadSkillEffectNewSystem(), _all.CanShowSkillEffectLog()), Is.EqualTo((true, false)), "fractions are dropped");
    }

    [TestCase(1, 0)]
    [TestCase(2, 1)]
    [TestCase(15, 3)]
    [TestCase(31, 5)]
    [TestCase(1000, 5, Description = "owners of more copies than needed keep the highest step")]
    public void Copies_of_a_card_allow_limit_break_steps(int cards, int step) =>
        Assert.That(_all.GetLimitBreak(1, cards), Is.EqualTo(step));

    [TestCase(20, 0, 1)]
    [TestCase(21, 1, 2)]
    [TestCase(70, 5, 39)]
    [TestCase(80, 5, 39, Description = "there is no sixth step")]
    [TestCase(81, 0, 1)]
    public void Level_of_a_card_takes_copies(int level, int step, int cards) =>
        Assert.That((_all.GetLimitBreakLevel(9, level), _all.GetCardCountByLevel(9, level)), Is.EqualTo((step, cards)));

    [TestCase(0, 50)]
    [TestCase(10, 100)]
    [TestCase(499, 400)]
    [TestCase(500, 500)]
    public void Followers_raise_the_follow_limit(int followers, int limit) =>
        Assert.That(_all.GetMaxFollowNum(followers), Is.EqualTo(limit));

    [TestCase(49, 0, 0)]
    [TestCase(50, 0, 10)]
    [TestCase(400, 200, 500)]
    [TestCase(500, 200, 0)]
    [TestCase(50, 500, 0)]
    public void Full_limit_names_the_followers_of_the_next_step(int follows, int followers, int needed) =>
        Assert.That(_all.GetNextRequiredFollowerNum(follows, followers), Is.EqualTo(needed));

    [TestCase(0, 0)]
    [TestCase(61, 2)]
    [TestCase(3600, 60)]
    [TestCase(3720, 61)]
    [TestCase(3721, 62)]
    public void Time_reward_costs_less_after_the_first_period(int seconds, int cost) =>
        Assert.That(KyMasterDataAll.GetTimeRewardCost(seconds), Is.EqualTo(cost));

    [Test]
    public void Time_reward_takes_its_kinds_time() =>
        Assert.That(Enum.GetValues<structure.TimeReward.Type>().Append((structure.TimeReward.Type)9).Select(KyMasterDataAll.GetTimeRewardCostTime), Is.EqualTo([15, 60, 180, 360, 61, 62, 15]));
}
