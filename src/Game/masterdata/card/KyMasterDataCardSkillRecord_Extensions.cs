/*
 * Answers questions about the effects in a skill row's three slots, without changing the row. A
 * search for one given effect runs through GetSkillIndex, while the checks for a whole family of
 * effects hand a test to HasAny. GetParameter copies one slot with its ungrown values;
 * KySkillParamGrowth holds the values grown to a level.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>Which effects a skill has.</summary>
public static class KyMasterDataCardSkillRecord_Extensions
{
    public static bool IsMatchId(this KyMasterDataCardSkillRecord record, int id) => record.id == id;
    public static bool IsMatchId(this KyMasterDataCardSkillRecord record, MASTER_CARD_ID id) => record.id == (int)id;
    /// <summary>
    /// The cast picks the enum overload; without it the method would call itself without end.
    /// </summary>
    public static bool HasSkillType(this KyMasterDataCardSkillRecord record, int skillType) =>
        record.HasSkillType((MASTER_CARD_ID)skillType);
    /// <summary>
    /// Slots count from 1, so 0 is free to mean that no slot matched.
    /// </summary>
    public static bool HasSkillType(
        this KyMasterDataCardSkillRecord record, MASTER_CARD_ID skillType) => record.GetSkillIndex(skillType) > 0;

    /// <summary>
    /// SKILL_COUNTER_TELEPORT_ATTACK also counts in HasTeleportSkillType, so a skill can belong to
    /// both families.
    /// </summary>
    public static bool HasCounterSkillType(this KyMasterDataCardSkillRecord record) =>
        HasAny(record, static type => type is SKILL_COUNTER_ATTACK or SKILL_COUNTER_TELEPORT_ATTACK);

    /// <summary>
    /// Both bounds count, but between them only multiples of ten do: a number ending in 1 to 9
    /// fails. The result thus hangs on the enum's numbers, and renumbering or reordering its
    /// members changes it.
    /// </summary>
    public static bool HasSetSkillType(this KyMasterDataCardSkillRecord record) =>
        HasAny(record, static type => type is >= SKILL_SET_DAMAGE and <= SKILL_SET_UP_TIME && (int)type % 10 == 0);

    public static bool HasTeleportSkillType(this KyMasterDataCardSkillRecord record) => HasAny(record, static type =>
        type is SKILL_RETURN or SKILL_RETURN_NO_HEAL or SKILL_TELEPORT or SKILL_TELEPORT_ATTACK or SKILL_TELEPORT_ATTACK_REVENGE
            or SKILL_TELEPORT_DEFENSE or SKILL_TELEPORT_OFFENCE or SKILL_COUNTER_TELEPORT_ATTACK or SKILL_TELEPORT_ATTACK_IN_RANGE);

    public static bool HasRemoteSkillType(this KyMasterDataCardSkillRecord record) => HasAny(record, static type =>
        type is SKILL_REMOTE_DAMAGE or SKILL_REMOTE_LARGE_DAMAGE or SKILL_REMOTE_UPPER_DAMAGE or SKILL_REMOVE_DEBUFF
            or SKILL_REMOTE_HEAL or SKILL_REMOTE_HEAL_OVER_TIME or SKILL_REMOTE_DAMAGE_OVER_TIME or SKILL_REMOTE_SILENT_OVER_TIME);

    /// <summary>The first slot with that effect, from 1; 0 when none has it.</summary>
    public static int GetSkillIndex(this KyMasterDataCardSkillRecord record, MASTER_CARD_ID skillType)
    {
        // Goes upwards, so when two slots hold the same effect the lower one wins: with it in
        // slots 2 and 3, the answer is 2.
        for (int slot = 1; slot <= KyGameDefine.SKILL_TYPE_MAX; slot++)
            if (record.GetSkillType(slot) == (int)skillType) return slot;
        return 0;
    }

    /// <summary>The effect of a slot, counted from 1, before it has grown; all zero for any other number.</summary>
    public static KySkillParamGrowth.Parameter GetParameter(this KyMasterDataCardSkillRecord record, int skillTypeNum)
    {
        // The first two values come from the min columns, as only they have a range to grow in;
        // the other two are fixed. Slot 1 here is index 0 in KySkillParamGrowth.GetSkillParam.
        var effect = new KySkillParamGrowth.Parameter { skillType = record.GetSkillType(skillTypeNum) };
        (effect.param1, effect.param2, effect.param3, effect.param4) = skillTypeNum switch
        {
            1 => (record.skill_type1_param1_min, record.skill_type1_param2_min, record.skill_type1_param3, record.skill_type1_param4),
            2 => (record.skill_type2_param1_min, record.skill_type2_param2_min, record.skill_type2_param3, record.skill_type2_param4),
            3 => (record.skill_type3_param1_min, record.skill_type3_param2_min, record.skill_type3_param3, record.skill_type3_param4),
            _ => default,
        };
        return effect;
    }

    /// <summary>
    /// Names the three slots itself instead of looping to SKILL_TYPE_MAX, so a further slot must be
    /// added here and in GetParameter too. It stops at the first match.
    /// </summary>
    private static bool HasAny(KyMasterDataCardSkillRecord record, Predicate<MASTER_CARD_ID> isWanted) =>
        isWanted((MASTER_CARD_ID)record.skill_type1)
            || isWanted((MASTER_CARD_ID)record.skill_type2)
            || isWanted((MASTER_CARD_ID)record.skill_type3);
}
