/*
 * Works out, from a skill card's record alone, the names of the effects that the card may show.
 * Get first takes the names that the record's two file fields give, then walks the skill slots for
 * those that depend on a slot's type, and returns the list without repeats. It only builds names
 * and loads nothing.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>The effects that a card may show.</summary>
public static class KyBattleRequiredEffect
{
    private const int MostNumberedEffects = 5;

    /// <summary>What tells of a placed object before it works.</summary>
    private static readonly string[] s_marks =
    [
        "fx_skill_set_mark", "fx_skill_set_mark_starting", "fx_skill_base_notice", "fx_skill_target_notice",
        "fx_skill_base_ally_notice", "fx_skill_base_silent_area", "fx_skill_wall_notice_01",
    ];

    /// <summary>Not every name has to exist.</summary>
    public static List<string> Get(KyMasterDataCardSkillRecord skillRecord)
    {
        List<string> names = [];
        // A full name is taken as it is, while a stem such as "fire" becomes fx_skill_fire_01 to
        // fx_skill_fire_05. An empty field adds nothing.
        if (skillRecord.file.StartsWith("fx_", StringComparison.Ordinal)) names.Add(skillRecord.file);
        else if (skillRecord.file.Length > 0)
            names.AddRange(Enumerable.Range(1, MostNumberedEffects).Select(number => $"fx_skill_{skillRecord.file}_{number:D2}"));
        if (skillRecord.file_hit.Length > 0) names.Add(skillRecord.file_hit);

        // Slots count from 1, and SKILL_TYPE_MAX is itself a slot.
        for (int slot = 1; slot <= KyGameDefine.SKILL_TYPE_MAX; slot++)
        {
            KySkillParamGrowth.Parameter effect = skillRecord.GetParameter(slot);
            if (KyBattleUtility.IsMountType(effect.skillType)) names.AddRange(s_marks);
            if (effect.skillType != (int)SKILL_SET_ROLE_SYMBOL) continue;
            names.AddRange(KyBattleSkillRoleSymbol.GetEffectNames(KyBattleSkillRoleSymbol.ToSymbolType((int)effect.param4)));
            names.AddRange(KyBattleSkillRoleSymbol.GetEffectNames(KyBattleSkillRoleSymbol.SymbolType.Vandrix));
        }
        // Two slots of a mount type add the same marks twice, so repeats are dropped here.
        return [.. names.Distinct()];
    }
}
