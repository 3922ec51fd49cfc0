/*
 * Decide runs first, on one client: it works out what is stolen, sends the numbers and then
 * applies them through ExecStealAttack. ExecStealAttack gets its amounts as arguments, so whoever
 * calls it with the same message repeats the result without working it out again. A theft has two
 * sources, the effects within the attack and the buffs on the attacker, and one blow can pay from
 * both. Stolen life arrives as a healing attack, while the gauge is moved directly between the two
 * players.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>
/// Blows that give their maker a share of the life or the gauge that they take. The struck hero's owner decides; every client follows.
/// </summary>
public static class Stealing
{
    internal const string DrainSound = "se_game_skill_drain_hit00";

    public static bool IsStealAttack(AttackParam attack, KyBattleHeroControl attacker) =>
        IndexOfSteal(attack) >= 0 || GetStealAttackEffectId(attacker) != 0;

    /// <summary>The attack's first stealing effect, or 0.</summary>
    public static int GetStealAttackSkillType(AttackParam attack) => attack.GetSkillId(IndexOfSteal(attack));

    /// <summary>The effect of the attacker's first stealing buff, or 0.</summary>
    public static int GetStealAttackEffectId(KyBattleHeroControl attacker)
    {
        // With several such buffs, the order of the list decides which one is named.
        foreach (KyBattleObjectBuffDebuff entry in attacker.Hero.GetBuffDebuffList())
            if (entry.Effect is SKILL_STEAL_SKILLPOW_BY_ATTACK or SKILL_NORMAL_DAMAGE_STEAL_LIFE or SKILL_NORMAL_DAMAGE_LOST_LIFE)
                return entry.EffectId;
        return 0;
    }

    /// <param name="damageAmount">the life that the blow has taken; the answer when the attack steals nothing itself</param>
    /// <param name="damagerCurrentValue">the struck player's gauge</param>
    public static float GetStealAttackDamageValue(AttackParam attack, float damageAmount, float damagerCurrentValue, ref float stealRatio)
    {
        // Without an effect of its own the attack hands back the damage unchanged and leaves
        // stealRatio as the caller set it.
        int index = IndexOfSteal(attack);
        if (index < 0) return damageAmount;
        var effect = (MASTER_CARD_ID)attack.GetSkillId(index);
        // The place of the ratio among the parameters depends on the effect; the mid and large
        // effects fall to the last case.
        stealRatio = effect switch
        {
            SKILL_STEAL_SKILLPOW or SKILL_STEAL_LIFE => attack.GetParam1(index),
            SKILL_UPPER_DAMAGE_STEAL_LIFE => attack.GetParam4(index),
            _ => attack.GetParam3(index),
        };
        // Life is measured by the damage, the gauge by what the struck player holds. A ratio of
        // 0.3 on 200 lost life steals 60; a ratio of 0.5 on a gauge of 40 steals 20.
        return stealRatio * (StealsGauge(effect) ? damagerCurrentValue : damageAmount);
    }

    /// <param name="generateCount">the attacker's life at the time of the blow; a later one gets no heal from it</param>
    public static void ExecStealAttack(KyBattleHeroControl struck, KyBattleHeroControl attacker, float calculatedDamage,
        float damagerCurrentValue, int skillType, int attr, int generateCount, float stealRatio)
    {
        KyBattleHero thief = attacker.Hero;
        // The count differs once the attacker has begun another life since the blow. That stops
        // the heal and the buffs, but not the move of the gauge.
        bool isSameLife = thief.GenerateCount == generateCount;
        var effect = (MASTER_CARD_ID)skillType;
        // The life branch needs an amount above zero. In the gauge branch, SKILL_STEAL_SKILLPOW
        // asks whether the struck hero is muteki, while the mid and large effects ask for a ratio
        // above zero.
        if (StealsLife(effect))
        {
            if (calculatedDamage > 0 && isSameLife) GiveLife(struck, attacker, calculatedDamage);
        }
        else if (StealsGauge(effect) && (effect == SKILL_STEAL_SKILLPOW ? !struck.Hero.IsMuteki(true) : stealRatio > 0))
            GiveGauge(struck, attacker, calculatedDamage);

        // Buffs pay only a living thief, and only for a blow against another group. Hp below 1
        // already counts as dead here, whatever the state says.
        if (!isSameLife || thief.GroupId == struck.Hero.GroupId || thief.Hp < 1 || thief.IsDeadReserve() || thief.IsDead()) return;
        foreach (KyBattleObjectBuffDebuff entry in thief.GetBuffDebuffList())
            StealByBuff(attacker, entry, calculatedDamage, (ATK_ATTR)attr);
    }

    /// <summary>For the client that owns the struck hero.</summary>
    internal static void Decide(KyBattleHeroControl struck, AttackParam attack, KyBattleHeroControl attacker, int lostHp)
    {
        // The life and the gauge are read before anything is applied, since GiveGauge lowers the
        // very gauge that the amount is reckoned from.
        int life = attacker.Hero.GenerateCount;
        float gauge = struck.BattlePlayer.m_battlePlayerSkillGauge.CurrentValue, ratio = 0;
        float stolen = GetStealAttackDamageValue(attack, lostHp, gauge, ref ratio);
        int type = GetStealAttackSkillType(attack);
        // An effect found on a buff belongs to neither StealsLife nor StealsGauge, so
        // ExecStealAttack then passes over both branches and goes on to the buffs.
        if (type == 0) type = GetStealAttackEffectId(attacker);
        KyNetworkController.SendActionStealAttack(
            struck.UserId, stolen, gauge, ratio, life, type, (int)attack.attr, attacker.UserId, 0);
        // The same values go into the message and into this call, so that this client does what
        // the others are told.
        ExecStealAttack(struck, attacker, stolen, gauge, type, (int)attack.attr, life, ratio);
    }

    private static bool StealsLife(MASTER_CARD_ID effect) =>
        effect is SKILL_MID_DAMAGE_STEAL_LIFE or SKILL_STEAL_LIFE or SKILL_LARGE_DAMAGE_STEAL_LIFE or SKILL_UPPER_DAMAGE_STEAL_LIFE;

    private static bool StealsGauge(MASTER_CARD_ID effect) =>
        effect is SKILL_STEAL_SKILLPOW or SKILL_MID_DAMAGE_STEAL_SKILLPOW or SKILL_LARGE_DAMAGE_STEAL_SKILLPOW;

    /// <summary>
    /// Only the lowest slot with a stealing effect counts, so a second one in the same attack gives
    /// nothing. The answer is -1 if there is none.
    /// </summary>
    private static int IndexOfSteal(AttackParam attack)
    {
        for (int i = 0; i < attack.GetParamNum(); i++)
        {
            var effect = (MASTER_CARD_ID)attack.GetSkillId(i);
            if (StealsLife(effect) || StealsGauge(effect)) return i;
        }
        return -1;
    }

    private static void GiveLife(KyBattleHeroControl struck, KyBattleHeroControl attacker, float amount)
    {
        // The attacker is both owner and sender, so the heal counts as its own; STOLEN marks it
        // apart from the heals made in StealByBuff.
        var heal = new AttackParam { owner = attacker.Hero, sender = attacker.Hero, attr = ATK_ATTR.HEAL | ATK_ATTR.STOLEN };
        heal.SetAndFixOverflowPower(amount);
        KyBattleController.NotifyAttack(attacker, attacker.Hero, ref heal, null);
        struck.SendSE(DrainSound);
    }

    private static void GiveGauge(KyBattleHeroControl struck, KyBattleHeroControl attacker, float amount)
    {
        // The attacker's ratio scales both sides alike: with a ratio of 0.5 and an amount of 20,
        // one gauge is asked to lose 10 and the other to gain 10.
        float moved = attacker.HeroReal.TotalHeroSkillGaugeRatio * amount;
        struck.BattlePlayer.m_battlePlayerSkillGauge.AddGauge(-moved);
        attacker.BattlePlayer.m_battlePlayerSkillGauge.AddGauge(moved);
        struck.SendSE(DrainSound);
    }

    private static void StealByBuff(KyBattleHeroControl attacker, KyBattleObjectBuffDebuff entry, float damage, ATK_ATTR attr)
    {
        bool isNormal = (attr & ATK_ATTR.NORMAL) != 0;
        if (entry.Effect == SKILL_STEAL_SKILLPOW_BY_ATTACK)
        {
            // The tests run in order, so a blow marked both normal and skill uses Param2. A blow
            // of no listed kind keeps the rate at 0 and adds nothing.
            float rate = 0;
            if (isNormal) rate = entry.Param2;
            else if ((attr & (ATK_ATTR.SKILL | ATK_ATTR.SPECIAL)) != 0) rate = entry.Param3;
            else if ((attr & ATK_ATTR.HERO_ACTION) != 0) rate = entry.Param2;
            // Param4 caps the gain of one blow: a rate of 0.1 on 500 damage makes 50, but with a
            // Param4 of 30 only 30 is added.
            attacker.BattlePlayer.AddSkillGauge(MathF.Min(rate * damage, entry.Param4), 1, false);
        }
        else if (entry.Effect is SKILL_NORMAL_DAMAGE_STEAL_LIFE or SKILL_NORMAL_DAMAGE_LOST_LIFE)
        {
            KyBattleHero thief = attacker.Hero;
            var heal = new AttackParam { owner = thief, sender = thief, attr = ATK_ATTR.HEAL, attr2 = ATK_ATTR_2.MINI_HEAL_EFFECT };
            // Only a normal blow gives power to the heal: a Param2 of 0.2 on 100 damage heals 20.
            heal.SetAndFixOverflowPower(isNormal ? entry.Param2 * damage : 0);
            heal.SetSkillRecordId(entry.SkillId);
            thief.SendAttack(ref heal);
        }
    }
}
