/*
 * Takes buffs and debuffs off a hero when an effect of an attack calls for it. Apply decides
 * whether the effect removes anything at all and whether a guard stops it, then Remove clears the
 * entries that Takes accepts. Nothing is kept between calls, and the answer tells whether an entry
 * really went, not whether the effect was of this sort.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>The effects that break a hero's buffs or cure its debuffs.</summary>
internal static class BuffRemoval
{
    /// <summary>As an effect's fourth value: it fails against a guard.</summary>
    private const float SparesGuarded = 1;

    /// <returns>whether anything went</returns>
    public static bool Apply(KyBattleHeroControl hero, KySkillParamGrowth.Parameter effect)
    {
        var code = (MASTER_CARD_ID)effect.skillType;
        bool isRemoval = EffectRules.IsBuffBreakingBlow(code)
            || code is SKILL_REPAIR or SKILL_DESTROY_BUFF or SKILL_REPAIR_NON_AREA_POISON_SILENCE or SKILL_REMOVE_DEBUFF
                or SKILL_DESTROY_BUFF_DEBUFF or SKILL_MULTI_DESTROY_BUFF or SKILL_SACRED_BREAK_SPELL;
        if (!isRemoval) return false;
        // The guard stops either of the two codes, but only if the fourth value is 1. With any
        // other value the removal goes on despite the guard.
        if (code is SKILL_DESTROY_BUFF
            or SKILL_MULTI_DESTROY_BUFF && effect.param4 == SparesGuarded && hero.Hero.IsGuardBuff) return false;
        return Remove(hero, effect);
    }

    private static bool Remove(KyBattleHeroControl hero, KySkillParamGrowth.Parameter effect)
    {
        KyBattleHero body = hero.Hero;
        // Has to be read before the removal, since afterwards nothing tells that the hero was
        // dazzled.
        bool wasDazzled = body.HasBuffDebuffByEffectId(SKILL_FLASH);
        // Permanent personal entries stay, whatever the effect asks for.
        bool isAnyGone = body.DestroyBuffDebuff(entry => entry.BuffArea != EBuffDebuffArea.PersonalPermanent && Takes(effect, entry));
        // The screen recovers only when no flash entry is left, and only for the player who steers
        // this hero by hand.
        if (wasDazzled && !body.HasBuffDebuffByEffectId(SKILL_FLASH) && KyBattleController.IsManualPlayer(hero))
            KyBattleSkillFlashManager.Recover();
        return isAnyGone;
    }

    private static bool Takes(KySkillParamGrowth.Parameter effect, KyBattleObjectBuffDebuff entry)
    {
        bool isBuff = entry.BuffOrDebuff == EBuffOrDebuff.Buff;
        // The penalty stun cannot be cured by any of the effects below.
        bool isCurable = !isBuff && entry.Effect != SKILL_PENALTY_STUN;
        // Apply lets only removing codes through, so the last arm is for the blows that break
        // buffs. Their fourth value names the kind to break: 0 means guards, and a positive number
        // means that kind instead.
        return (MASTER_CARD_ID)effect.skillType switch
        {
            SKILL_REPAIR => isCurable,
            SKILL_REPAIR_NON_AREA_POISON_SILENCE => isCurable && !IsPoisonOrSilenceOfArea(entry),
            SKILL_REMOVE_DEBUFF => isCurable && MatchesAnyFilter(effect, entry),
            SKILL_DESTROY_BUFF or SKILL_DESTROY_BUFF_DEBUFF => (isBuff || isCurable) && MatchesAnyFilter(effect, entry),
            SKILL_MULTI_DESTROY_BUFF => isBuff
                && (IsOfKind(entry, effect.param1) || IsOfKind(entry, effect.param2) || IsOfKind(entry, effect.param3)),
            SKILL_SACRED_BREAK_SPELL => isBuff,
            _ => isBuff && IsOfKind(entry, effect.param4 > 0 ? effect.param4 : (int)SKILL_TYPE_GUARD),
        };
    }

    /// <summary>The filters name an effect, a kind of skill and a skill's row. One that is 0 matches nothing.</summary>
    private static bool MatchesAnyFilter(KySkillParamGrowth.Parameter effect, KyBattleObjectBuffDebuff entry) =>
        entry.EffectId == (int)effect.param1 || IsOfKind(entry, effect.param2)
            || (effect.param3 > 0 && entry.SkillId == (int)effect.param3);

    /// <summary>
    /// An entry without a linked skill record has no kind and so is never matched by one.
    /// </summary>
    private static bool IsOfKind(KyBattleObjectBuffDebuff entry, float kind) =>
        entry.ParamLink?.SkillParamLink is { } record && record.IsMatchSkillFilterType((int)kind);

    /// <summary>
    /// Damage over time and remote silence count here with or without a linked area, while plain
    /// silence counts only with one. SKILL_REPAIR_NON_AREA_POISON_SILENCE leaves what this accepts
    /// in place, so silence given directly is still cured.
    /// </summary>
    private static bool IsPoisonOrSilenceOfArea(KyBattleObjectBuffDebuff entry) =>
        entry.Effect is SKILL_DAMAGE_OVER_TIME or SKILL_SET_DAMAGE_OVER_TIME
            or SKILL_REMOTE_SILENT_OVER_TIME || (entry.HasLinkArea && entry.Effect == SKILL_SILENT);
}
