/*
 * Checks how a skill record finds an effect among its three slots and hands out its parameters,
 * without any table loaded.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Game.Tests;

public sealed class CardSkillRecordTests
{
    [Test]
    public void An_effect_is_found_in_its_first_slot_and_read_before_its_growth()
    {
        var record = new KyMasterDataCardSkillRecord
        {
            skill_type1 = (int)SKILL_DAMAGE,
            skill_type2 = (int)SKILL_TELEPORT,
            skill_type3 = (int)SKILL_TELEPORT,
            skill_type2_param1_min = 1,
            skill_type2_param1_max = 9,
            skill_type2_param2_min = 2,
            skill_type2_param4 = 4,
        };
        // The teleport stands in slots 2 and 3, and slot 2 answers. Its param1 is the minimum 1,
        // not the maximum 9.
        KySkillParamGrowth.Parameter second = record.GetParameter(record.GetSkillIndex(SKILL_TELEPORT));
        Assert.That((second.param1, second.param2, second.param4), Is.EqualTo((1f, 2f, 4f)));
        // Slots count from 1, so 0 means not found. Passing 0 on, or 4, gives an empty parameter.
        Assert.That((record.GetSkillIndex(SKILL_GUARD), record.GetParameter(0).skillType, record.GetParameter(4).skillType),
            Is.EqualTo((0, 0, 0)));
        Assert.That((record.HasTeleportSkillType(), record.HasSetSkillType(), record.HasCounterSkillType()),
            Is.EqualTo((true, false, false)));
    }
}
