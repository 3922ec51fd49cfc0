/*
 * Covers the matching of skill filters and states, the copying of skill rows, and
 * KySkillParamGrowth, which turns a row, a level and a curve into current values. Begin loads one
 * growth curve, id 10, with factors for levels 3 and 5. The matching and copying tests work on
 * bare records and need no table.
 */
namespace Game.Tests;

/// <summary>What a skill counts as, and how it grows.</summary>
public sealed class SkillTests
{
    private TableStage _stage = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        TableStage.Ready<KyMasterDataHeroLevel, KyMasterDataHeroLevelList, KyMasterDataHeroLevelRecord>(new KyMasterDataHeroLevelRecord { id = 10, lv3 = 0.5f, lv5 = 1.5f });
    }

    [TearDown]
    public void End() => _stage.Dispose();

    /// <summary>
    /// A filter matches its own kind, and some filters cover a group: 10010 takes 10 and 20 but not
    /// 30, and 10020 takes 990 but not 50. Filter 10000 takes 50 but not 0, the kind of a row that
    /// has none.
    /// </summary>
    [TestCase(10, 10010, true)]
    [TestCase(20, 10010, true)]
    [TestCase(30, 10010, false)]
    [TestCase(990, 10020, true)]
    [TestCase(50, 10020, false)]
    [TestCase(50, 50, true)]
    [TestCase(50, 10000, true)]
    [TestCase(50, 0, false)]
    [TestCase(0, 10000, false)]
    public void Filters_can_mean_several_kinds(int kind, int filter, bool isMatch) => Assert.That(new KyMasterDataCardSkillRecord { skill_filter_type = kind }.IsMatchSkillFilterType(filter), Is.EqualTo(isMatch));

    /// <summary>
    /// States work alike but with groups of their own: here 10010 takes 10 and 40, and 10000 takes
    /// 1 but not 0.
    /// </summary>
    [TestCase(10, 10010, true)]
    [TestCase(40, 10010, true)]
    [TestCase(50, 10010, false)]
    [TestCase(1, 10010, false)]
    [TestCase(1, 10000, true)]
    [TestCase(1, 1, true)]
    [TestCase(0, 10000, false)]
    public void States_can_mean_several(int own, int state, bool isMatch) => Assert.That(new KyMasterDataCardSkillRecord { skill_state = own }.IsMatchSkillState(state), Is.EqualTo(isMatch));

    [Test]
    public void Some_passive_skills_never_end()
    {
        int[] permanent = [.. Enumerable.Range(6000, 700).Where(static id => new KyMasterDataCardSkillRecord { id = id }.IsPermanencePassiveSkillId())];
        // Count and sum together pin the set of ids without listing it. Adding or dropping an id
        // changes the count, and swapping one for another changes the sum.
        Assert.That((permanent.Length, permanent.Sum(), permanent.Contains(6040), permanent.Contains(6050)), Is.EqualTo((28, 176040, true, false)));
    }

    [Test]
    public void Copy_can_be_changed_alone()
    {
        // The row mixes a number, a text, a flag and a parameter of the last slot, so a copy that
        // forgets one of them is noticed.
        var row = new KyMasterDataCardSkillRecord { id = 5, file = "front", skill_type3_param4 = 2, reset_rotate_flg = true };
        KyMasterDataCardSkillRecord copy = row.createCopy();
        Assert.That(copy.EqualsAllValues(row));
        copy.skill_type3_param4 = 3;
        Assert.That(row.skill_type3_param4, Is.EqualTo(2));
    }

    [Test]
    public void Growing_values_follow_the_curve()
    {
        var row = new KyMasterDataCardSkillRecord
        {
            id = 7,
            area_length_min = 2,
            area_length_max = 4,
            skill_type1 = 11,
            skill_type1_param1_min = 10,
            skill_type1_param1_max = 5,
            skill_type1_param2_min = 1,
            skill_type1_param2_max = 2,
            skill_type1_param3 = 8,
            skill_type3 = 13,
            skill_type3_param2_max = 100,
            skill_type3_param4 = 9,
        };
        using var skill = new KySkillParamGrowth();
        skill.SetParamAndCalcGrowth(row, 3, 10, KySkillParamGrowth.Type.Card, 100001);
        // Level 3 has the factor 0.5: the area is 2 + 2 * 0.5 = 3, and the first parameter falls
        // from 10 towards 5 and reaches 7.5. An unset minimum counts as 0, so 0 to 100 gives 50.
        // param4 has no range and stays 9.
        Assert.That((skill.AreaRange, skill.Skill01Param01, skill.Skill01Param02, skill.Skill03Param02, skill.Skill03Param04), Is.EqualTo((3f, 7.5f, 1.5f, 50f, 9f)));
        // GetSkillId counts slots from 0: 2 reads skill_type3, and 3 is past the end and gives 0.
        Assert.That((skill.SkillType, skill.DataId, skill.Level, skill.GetSkillId(2), skill.GetSkillId(3)), Is.EqualTo((KySkillParamGrowth.Type.Card, 100001, 3, 13, 0)));
        // The same object is filled again. Factor 1.5 gives 2 + 2 * 1.5 = 5, above the maximum 4,
        // whereas card values are capped.
        skill.SetParamAndCalcGrowth(row, 5, 10, KySkillParamGrowth.Type.HeroSkill, 0);
        Assert.That(skill.AreaRange, Is.EqualTo(5), "a curve may go beyond the greatest value");
        skill.SetParamAndCalcGrowth(row, 5, 99, KySkillParamGrowth.Type.HeroSkill, 0);
        Assert.That(skill.AreaRange, Is.EqualTo(2), "an unknown curve");
        // Without a row the object turns invalid but still takes the new level and data id.
        // AreaRange reads 2, as after the call before.
        skill.SetParamAndCalcGrowth(null, 6, 10, KySkillParamGrowth.Type.HeroAction, 4);
        Assert.That((skill.IsValid(), skill.AreaRange, skill.Level, skill.DataId), Is.EqualTo((false, 2f, 6, 4)));
    }

    [Test]
    public void Effects_are_read_one_by_one()
    {
        using var skill = new KySkillParamGrowth();
        skill.SetParam(new KyMasterDataCardSkillRecord { id = 7, skill_type2 = 12, skill_type2_param1_min = 4, skill_type2_param1_max = 4, skill_type2_param3 = 5, skill_type2_param4 = 6 });
        var effect = new KySkillParamGrowth.Parameter { skillType = 1 };
        // An index outside the slots returns false and leaves the passed effect as it was, so
        // skillType is still 1.
        Assert.That((skill.GetSkillParam(3, ref effect), skill.GetSkillParam(-1, ref effect), effect.skillType), Is.EqualTo((false, false, 1)));
        Assert.That(skill.GetSkillParam(1, ref effect));
        // SetParam works out no growth, so param1 is 0 although minimum and maximum are both 4.
        // param3 and param4 come straight from the row, and the data id is the id of the row.
        Assert.That((effect.skillType, effect.param1, effect.param3, effect.param4, skill.SkillType, skill.DataId), Is.EqualTo((12, 0f, 5f, 6f, KySkillParamGrowth.Type.Skill, 7)), "a row as it stands has not grown");
    }
}
