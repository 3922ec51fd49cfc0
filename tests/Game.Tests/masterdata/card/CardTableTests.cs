/*
 * Covers card values by level, picture paths, rank labels, and the way from experience to level.
 * Begin loads the parameters, the growth curve and the experience steps that these calculations
 * draw on, and each test adds its own cards through Cards. Tests that ignore the result of Cards
 * still need the call, because the experience table looks up the card by id to learn its stars.
 */
namespace Game.Tests;

/// <summary>How cards grow, and how their pictures are found.</summary>
public sealed class CardTableTests
{
    private TableStage _stage = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        // Without a limit break a card stops at level 2, and the first break raises that to 3. The
        // params of the NUM_R0 rows are the copies needed for each further break, here 2 and then
        // 5, which makes two breaks in all.
        TableStage.Ready<KyMasterDataAll, KyMasterDataAllList, KyMasterDataAllRecord>(
        [
            new() { name = "CARD_LIMIT_UNLOCK_LEVEL_INITIAL", param1 = 2, param2 = 2 }, new() { name = "CARD_LIMIT_UNLOCK_LEVEL", param1 = 3, param2 = 120, param3 = 120, param4 = 120, param5 = 120, param6 = 120 },
            new() { name = "CARD_LIMIT_UNLOCK_NUM" }, new() { name = "HR_CARD_PARAM", param1 = 1.5f },
            .. Enumerable.Range(1, 9).Select(static rarity => new KyMasterDataAllRecord { name = $"CARD_LIMIT_UNLOCK_NUM_R0{rarity}", param1 = 2, param2 = 5 }),
        ]);
        // Only some levels have a factor; those between are filled in evenly, so level 2 gets
        // 0.25, halfway between 0 and 0.5. The factor 2 at level 99 is there to overshoot.
        TableStage.Ready<KyMasterDataHeroLevel, KyMasterDataHeroLevelList, KyMasterDataHeroLevelRecord>(new KyMasterDataHeroLevelRecord { id = 10, lv1 = 0, lv3 = 0.5f, lv99 = 2 });
        // The column goes by the card's stars, so cards with star_max 2 read exp02. The figures
        // are totals from level 1 on, not steps.
        TableStage.Ready<KyMasterDataCardExp, KyMasterDataCardExpList, KyMasterDataCardExpRecord>(
            new() { level = 1, exp02 = 0 }, new() { level = 2, exp02 = 100 }, new() { level = 3, exp02 = 300 });
    }

    [TearDown]
    public void End() => _stage.Dispose();

    private static KyMasterDataCard Cards(params KyMasterDataCardRecord[] rows) =>
        TableStage.Ready<KyMasterDataCard, KyMasterDataCardList, KyMasterDataCardRecord>(rows);

    [Test]
    public void Values_grow_with_the_level()
    {
        KyMasterDataCard cards = Cards(new KyMasterDataCardRecord { id = 5, level_growth = 10, at_min = 100, at_max = 200, timer_skill_min = 20, timer_skill_max = 10, at_attr_min = 0.2567f, at_attr_max = 0.2567f });
        KyMasterDataCard.CardParam[,] levels = cards.GetParamById(5);
        // The first index is the level itself, so 120 levels need 121 places and place 0 stays
        // empty.
        Assert.That((levels.GetLength(0), levels.GetLength(1), levels[0, 0].AttackSpeed), Is.EqualTo((121, 1, 0f)));
        // Attack at level 2 is 100 + 100 * 0.25 = 125. Values may also shrink: the timer at level
        // 3 is 20 - 10 * 0.5 = 15. TimerEquip, which the row leaves unset, is the 1.5 of
        // HR_CARD_PARAM.
        Assert.That((levels[1, 0].Attack, levels[2, 0].Attack, levels[3, 0].Attack, levels[3, 0].TimerSkil, levels[3, 0].TimerEquip),
            Is.EqualTo((100f, 125f, 150f, 15f, 1.5f)));
        Assert.That((levels[99, 0].Attack, levels[120, 0].Attack, levels[120, 0].AttackRange), Is.EqualTo((200f, 200f, 1f)),
            "no card grows beyond its greatest values");
        // The share becomes a whole percentage by cutting, so 0.2567 gives 25.
        Assert.That(levels[1, 0].AttributePct, Is.EqualTo(25));
        Assert.That(cards.GetParamById(6)[3, 0].AttackSpeed, Is.Zero, "an unknown card");
    }

    [Test]
    public void Pictures_go_by_the_card_its_attribute_and_its_stars()
    {
        // Id 0 stands for no card: even with a row of its own it gets the dummy picture, just like
        // the unknown id 6.
        KyMasterDataCard cards = Cards(new KyMasterDataCardRecord { id = 5, file = "cd_spark", star_max = 4 },
            new KyMasterDataCardRecord { id = 0, file = "zero" });
        Assert.That((cards.GetFileById(5), cards.GetFileById(6), cards.GetFileById(0)),
            Is.EqualTo(("CardUI/Deck00/ui_game_deck_cd_spark", KyMasterDataCard.DummyFilePath, KyMasterDataCard.DummyFilePath)));
        Assert.That((cards.GetSkillCardFileById(5), cards.GetSkillCardHighResoFileById(5)),
            Is.EqualTo(("Card/ui_game_skill_cd_spark", "Card/1024/ui_game_skill_cd_spark_1024")));
        // The first number picks the colour and the second, less one, the picture, so 3 ends in
        // 02. The number 40 has no card back and gives null.
        Assert.That((cards.GetSkillCardBackFileById(20, 3), cards.GetSkillCardBackHighResoFileById(30, 1), cards.GetSkillCardBackFileById(40, 1)),
            Is.EqualTo(("Card/ui_game_skill_card_blue02", "Card/1024/ui_game_skill_card_green00_1024", (string?)null)));
        Assert.That((cards.GetRecordById(5)!.ImageRarity(), KyMasterDataCardRecord.ImageRaritySmall(1)),
            Is.EqualTo(("CardUI/Star/ui_game_deck_star04", "CardUI/Star/ui_game_deck_star01_small")));
    }

    [TestCase(0, "F")]
    [TestCase(5, "A")]
    [TestCase(6, "S1")]
    [TestCase(11, "S6")]
    [TestCase(12, "F")]
    [TestCase(-1, "F")]
    public void Rank_from_which_a_card_can_be_had_has_a_label(int rank, string label)
    {
        // The text table is empty on purpose, so the labels must come out without a text. Ranks
        // beyond either end, -1 and 12, fall back to the label of rank 0.
        _stage.Put("MasterData/vdx_Text_Common_cn_t", new KyMasterDataTextList());
        new SceneObject("Texts").AddComponent<KyMasterDataText>();
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.COMMON);
        _stage.Step(4);
        Assert.That(Cards().GetLabelByGetRank(rank), Is.EqualTo(label));
    }

    [TestCase(1, 0, 0, 1, 0, 100)]
    [TestCase(1, 99, 0, 1, 99, 100)]
    [TestCase(1, 100, 1, 2, 0, 200)]
    [TestCase(1, 300, 1, 3, 0, 0, Description = "full")]
    [TestCase(1, 150, 0, 2, 0, 0, Description = "the copies allow no more")]
    [TestCase(0, 150, 1, 0, 0, 0, Description = "the player has no such card")]
    public void Level_comes_from_experience_up_to_the_limit(int copies, int exp, int limitBreak, int level, int acquired, int required)
    {
        Cards(new KyMasterDataCardRecord { id = 5, star_max = 2 });
        // At 100 experience level 2 begins, and 300 - 100 = 200 are needed for the next. At the
        // level limit both progress figures are 0, so the surplus 50 of 150 is not shown. Without
        // a copy the level is 0, whatever the experience.
        KyMasterDataCardExp.LevelData data = KyMasterDataCardExp.Instance.GetLevelInfoByExp(5, copies, exp, limitBreak);
        Assert.That((data.level, data.acquiredExp, data.requireExp), Is.EqualTo((level, acquired, required)));
        // The limits follow the limit break alone, so they hold even when the player has no copy.
        Assert.That((data.limitLevel, data.maxLevel, data.maxLimitBreak, data.requireCount),
            Is.EqualTo((limitBreak == 0 ? 2 : 3, 120, 2, limitBreak == 0 ? 2 : 5)));
    }

    [Test]
    public void Copies_beyond_the_last_step_keep_it()
    {
        Cards(new KyMasterDataCardRecord { id = 5, star_max = 2 });
        // Two breaks are the most, so no further copies are required although 99 are there.
        KyMasterDataCardExp.LevelData data = KyMasterDataCardExp.Instance.GetLevelInfoByExp(5, 99, 0, 2);
        Assert.That((data.limitBreak, data.acquiredCount, data.requireCount), Is.EqualTo((2, 99, 0)));
    }

    [Test]
    public void Experience_and_levels_turn_into_each_other()
    {
        KyMasterDataCardExp table = KyMasterDataCardExp.Instance;
        Cards(new KyMasterDataCardRecord { id = 5, star_max = 2 });
        // Without a limit break in the call only the table bounds the level, so 5000 gives the
        // last one, 3.
        Assert.That(new[] { 50, 100, 5000 }.Select(exp => table.GetLevelByExp(5, exp)), Is.EqualTo([1, 2, 3]));
        Assert.That(new[] { 1, 2, 3, 4 }.Select(level => table.GetExpByLevel(5, level)), Is.EqualTo([0, 100, 300, 0]));
        // The required figure is the step from the level before, 300 - 100 = 200 for level 3.
        // Levels past the table give 0.
        Assert.That(new[] { 1, 2, 3, 4 }.Select(level => table.GetRequiredExpByLevel(5, level)), Is.EqualTo([0, 100, 200, 0]));
        // The answers differ here: the plain look-up says level 1, the full level data says level
        // 0.
        Assert.That((table.GetLevelByExp(6, 5000), table.GetExpByLevel(6, 3), table.GetLevelInfoByExp(6, 1, 5000, 0).level),
            Is.EqualTo((1, 0, 0)), "an unknown card");
    }
}
