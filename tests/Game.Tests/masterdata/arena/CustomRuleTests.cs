/*
 * Checks how rows of the custom rule tables become battle regulations or plain option lists. Load
 * builds the table from the rows a test gives, the table turns them into regulations, and Plain
 * cuts a regulation down to the fields that are compared. The arena variant has its own table type
 * and is built inside its test.
 */
using static common.BattleRegulation;

namespace Game.Tests;

public sealed class CustomRuleTests
{
    private TableStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new TableStage();

    [TearDown]
    public void End() => _stage.Dispose();

    private static KyMasterDataCustomRule Load(params KyMasterDataCustomRuleRecord[] rows) =>
        TableStage.Ready<KyMasterDataCustomRule, KyMasterDataCustomRuleList, KyMasterDataCustomRuleRecord>(rows);

    /// <summary>
    /// Tuples compare by value, so regulations can be checked without an equality of their own, and
    /// boxing lets them stand in an object array.
    /// </summary>
    private static object Plain(common.BattleRegulation rule) => (rule.enabled, rule.valueInt, rule.valueFloat, rule.valueBool);

    [Test]
    public void Unused_places_do_not_count_as_values()
    {
        // The unset value01 drops out while value19 stays, because a zero that was set is a value.
        // Indexes count in the shortened list: default_idx 1 means 60 from value02, not the gap at
        // value01.
        KyMasterDataCustomRuleRecord row = Load(new KyMasterDataCustomRuleRecord { value00 = 30, value02 = 60, value19 = 0, default_idx = 1, competition_idx = 2 }).GetRecordList()[0];
        Assert.That(row.ValueList(), Is.EqualTo(new[] { 30f, 60, 0 }));
        Assert.That((row.DefaultValue(), row.CompetitionValue()), Is.EqualTo((60f, 0f)));
    }

    /// <summary>
    /// The type alone picks the field. Whole numbers are cut, not rounded (3.9 gives 3), and
    /// HERO_LIMITED fills no field at all. SYSTEM_UPDATE_PROFILE is the odd one: its value decides
    /// enabled, while valueBool is true for 1 and 0 alike.
    /// </summary>
    [TestCase(RegulationType.TEAM_MEMBERS, 3.9f, false, 3, 0, false)]
    [TestCase(RegulationType.GAME_SPEED, 1.5f, false, 0, 1.5f, false)]
    [TestCase(RegulationType.HERO_MEDAL, 1, false, 0, 0, true)]
    [TestCase(RegulationType.TIME_AFTER_CONQUERED, 2, false, 0, 2, false)]
    [TestCase(RegulationType.CARD_R_NUM, 2, false, 2, 0, false)]
    [TestCase(RegulationType.CARD_COMPETITION_LIMITED, 1, false, 0, 0, true)]
    [TestCase(RegulationType.HERO_GENGER, 2, false, 2, 0, false)]
    [TestCase(RegulationType.HERO_LIMITED, 2, false, 0, 0, false)]
    [TestCase(RegulationType.SYSTEM_MAX_AUDIENCE, 20, false, 20, 0, false)]
    [TestCase(RegulationType.SYSTEM_UPDATE_PROFILE, 1, true, 0, 0, true)]
    [TestCase(RegulationType.SYSTEM_UPDATE_PROFILE, 0, false, 0, 0, true)]
    public void Each_kind_of_rule_keeps_its_value_in_its_own_field(
        RegulationType type, float value, bool isOn, int whole, float number, bool flag)
    {
        KyMasterDataCustomRule rules = Load(new KyMasterDataCustomRuleRecord { type = (int)type, value00 = value });
        Assert.That(Plain(rules.GetDefaultBattleRegulationList().regulations[0]), Is.EqualTo((isOn, whole, number, flag)));
    }

    [Test]
    public void Competitions_switch_on_the_rules_that_have_a_value_for_them()
    {
        // Type 3 has a competition value, so the official list enables it with 2. Type 4 has none
        // and falls back to its default value 2, still disabled. Type 5 has no values, and its
        // index of -1 gives 0. The default list enables none of them.
        KyMasterDataCustomRule rules = Load(
            new() { type = 3, value00 = 1, value01 = 2, competition_idx = 1 }, new() { type = 4, value00 = 1, value01 = 2, default_idx = 1 }, new() { type = 5, default_idx = -1 });
        Assert.That(rules.GetOffitialBattleRegulationList().regulations.Select(Plain),
            Is.EqualTo(new object[] { (true, 0, 2f, false), (false, 0, 2f, false), (false, 0, 0f, false) }));
        Assert.That(rules.GetDefaultBattleRegulationList().regulations.Select(Plain),
            Is.EqualTo(new object[] { (false, 0, 1f, false), (false, 0, 2f, false), (false, 0, 0f, false) }));
    }

    [Test]
    public void Arena_rules_list_their_options_without_gaps()
    {
        // Options 01, 04 and 50 close up to 40, 12, -5, so a negative number counts as an option.
        // Both rows of id 2 come back in table order, although id 3 stands between them.
        KyMasterDataArenaCustomRule rules = TableStage.Ready<KyMasterDataArenaCustomRule, KyMasterDataArenaCustomRuleList,
            KyMasterDataArenaCustomRuleRecord>(
            new() { id = 2, type = 206, option01 = 40, option04 = 12, option50 = -5 }, new() { id = 3 }, new() { id = 2, type = 9 });
        Assert.That(rules.GetRuleListById(2).Select(static row => row.type), Is.EqualTo(new[] { 206, 9 }));
        Assert.That(rules.GetRuleListById(2)[0].GetOptions(), Is.EqualTo(new[] { 40, 12, -5 }));
    }
}
