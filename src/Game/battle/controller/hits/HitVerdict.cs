/*
 * Settles what an attack on a hero will do and records it in the attack as flags, reduced power
 * and lists of protectors, which Hit later reads. Decide first sets the flags that hold for any
 * attack and sends counters, then stops at heals and blocked blows. For the rest, protectors take
 * their shares, barriers absorb what remains, and the last flags say which effects may take hold.
 * Along the way it changes the hero's barrier entries and sends answers, so calling it twice for
 * one attack would spend and counter twice.
 */
using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>What the client of a hero decides about an attack on it, and writes into the attack for all others.</summary>
internal static class HitVerdict
{
    public static void Decide(KyBattleHeroControl hero, ref AttackParam attack, bool isWeak, bool isInvincible, bool isCountered)
    {
        KyBattleHeroControl? attacker = KyBattleUtility.ControlOf(attack.owner);
        if (hero.Hero.IsGuardBuff) attack.attr |= ATK_ATTR.GUARD_ENABLED;
        if (hero.CanLargeDamage) attack.attr2 |= ATK_ATTR_2.CAN_LARGE_DAMAGE;
        // Set before Hit.IsBlocked is asked below, which takes this flag for invincibility: a
        // countered blow with power is blocked unless it has IGNORE_MUTEKI.
        if (isCountered && attacker != null)
        {
            attack.attr2 |= ATK_ATTR_2.COUNTER_MUTEKI;
            Counter(hero, attacker);
        }
        bool isEnemysBlow = attacker != null && attacker.Hero.GroupId != hero.Hero.GroupId && attack.power > 0
            && !attack.HasAttr(ATK_ATTR.HEAL) && !attack.HasAttr_2(ATK_ATTR_2.IGNORE_COUNTER);
        if (isEnemysBlow && CanReact(hero.Hero, attack, isWeak)) attack.attr2 |= ATK_ATTR_2.COUNTER_ATTACK;
        // IsFreezeTime also covers the thaw, so the flag can still be set after the frozen action
        // has ended.
        if (attacker != null && attacker.Rule.StopsTime && KyBattleTimeScaleManager.IsFreezeTime())
        {
            hero.ProcessingExitForceAttack();
            attack.attr2 |= ATK_ATTR_2.IN_FREEZE_TIME;
        }
        // Heals and blocked blows leave here, so they use up no barrier and burden no protector.
        if (attack.HasAttr(ATK_ATTR.HEAL) || Hit.IsBlocked(attack, hero.Hero, isInvincible)) return;

        // Penetrating attacks, damage already passed to a protector, and costs or verdicts keep
        // their full power, yet still get the marks at the end.
        if (attack.power > 0 && !attack.HasAttr(ATK_ATTR.PENETRATION) && !attack.HasAttr_2(ATK_ATTR_2.PROTECTED_DAMAGE)
            && !KyBattleUtility.IsCostOrVerdict(attack))
        {
            // Protectors come first, so a barrier is spent only on what they leave.
            ShareWithProtectors(hero.Hero, ref attack);
            LetBarrierAbsorb(hero.Hero, ref attack);
        }
        MarkWhatTakesHold(hero, ref attack);
    }

    private static void Counter(KyBattleHeroControl hero, KyBattleHeroControl attacker)
    {
        hero.LastCounterTarget = attacker.Hero;
        foreach (KyBattleObjectBuffDebuff entry in hero.Hero.GetBuffDebuffList())
        {
            // Each counter effect on the hero sends an answer of its own.
            if (entry.Effect != SKILL_COUNTER_ATTACK) continue;
            AttackParam answer = KyBattleUtility.CreateAttackParamFromSkillParam(hero, entry.ParamLink, hero.IncreaseAttackCount(), null, 1);
            // Keeps Decide from marking the answer with COUNTER_ATTACK when it reaches the
            // attacker.
            answer.attr2 |= ATK_ATTR_2.IGNORE_COUNTER;
            answer.to_pos = attacker.Transform.Position;
            answer.hit_pos = KyBattleUtility.CalcAttackHitPosition(hero.Hero, attacker.Hero);

            // The skill's buffs, the counter among them, were for the hero itself.
            answer.RemoveEffects(static effect => EffectRules.KindOf(effect) == EBuffOrDebuff.Buff);
            KyBattleController.NotifyAttack(hero, attacker.Hero, ref answer, entry.ParamLink?.SkillParamLink);
        }
    }

    private static bool CanReact(KyBattleHero body, in AttackParam attack, bool isWeak)
    {
        foreach (KyHeroActionWork work in body.m_heroActionWorks)
            if (work is IHeroActionReactDamageWork reaction && reaction.CanReact(body, attack, isWeak, true)) return true;
        return false;
    }

    private static void ShareWithProtectors(KyBattleHero body, ref AttackParam attack)
    {
        // Every share is reckoned from the power at the start, not from what earlier protectors
        // left. With power 100 and two protectors at 0.6, the first takes 60 and the second the
        // remaining 40.
        int whole = attack.power;
        foreach (KyBattleObjectBuffDebuff entry in body.GetBuffDebuffList())
        {
            if (!entry.IsEnable || entry.Effect != SKILL_PROTECTED) continue;
            if (KyBattlePlayerManager.GetBattlePlayerByUserId(entry.UserId) is not { } protector || !protector.IsHeroControllerLinked())
                continue;
            // The dead protect nobody, and a hero cannot pass damage on to itself.
            if (protector.IsDead() || protector.m_heroLink == body) continue;
            // Never more than is left, so the power cannot fall below 0.
            int part = Math.Min(attack.power, KyBattleUtility.FixOverflow(whole * entry.param));
            (attack.protectHeros ??= []).Add(protector.m_heroLink);
            (attack.protectPowers ??= []).Add(part);
            (attack.protectPowerRates ??= []).Add(entry.param);
            attack.power -= part;
        }
    }

    /// <summary>A barrier's value is the share of the maximum life that it can still take; used up, it breaks.</summary>
    private static void LetBarrierAbsorb(KyBattleHero body, ref AttackParam attack)
    {
        // Without a SKILL_BARRIER nothing is absorbed, so SKILL_UP_BARRIER entries count only
        // beside one.
        if (!body.HasBuffDebuffByEffectId(SKILL_BARRIER)) return;
        foreach (KyBattleObjectBuffDebuff entry in body.GetBuffDebuffList())
        {
            if (!entry.IsEnable || !IsBarrier(entry)) continue;
            // With 1000 maximum life and a value of 0.3 the barrier holds 300. Power 200 is
            // absorbed whole and leaves 0.1; a next blow of 150 loses 100 to it and 50 goes
            // through.
            int capacity = KyBattleUtility.FixOverflow(entry.param * body.MaxHp), absorbed = Math.Min(attack.power, capacity);
            // Set to exactly 0 when used up, so that no rounding remainder survives the division.
            entry.param = absorbed == capacity ? 0 : entry.param - (float)absorbed / body.MaxHp;
            attack.power -= absorbed;
        }
        // Power left over means that each enabled barrier has given all it had, so they are
        // removed together.
        if (attack.power > 0) body.DestroyBuffDebuff(IsBarrier);
    }

    private static bool IsBarrier(KyBattleObjectBuffDebuff entry) => entry.Effect is SKILL_BARRIER or SKILL_UP_BARRIER;

    private static void MarkWhatTakesHold(KyBattleHeroControl hero, ref AttackParam attack)
    {
        if (attack.ContainEffectId(SKILL_VUVUDIRU_STUN)) attack.attr2 |= ATK_ATTR_2.VUVUDIRU_STUN_SUCCESS;
        if (hero.CanPull) attack.attr2 |= ATK_ATTR_2.PULL_ENABLED;
        // Hit.ApplyRiders reads this flag before it adds a stun.
        if (hero.Hero.GetEnabledBuffDebuff(SKILL_STUN_DISABLED) is null) attack.attr2 |= ATK_ATTR_2.STUN_ENABLED;
        if (attack.HasAttr_2(ATK_ATTR_2.CAN_LARGE_DAMAGE) || attack.ContainEffectId(SKILL_STATE_IGNORE_UPPER_DAMAGE))
            attack.attr2 |= ATK_ATTR_2.UPPER_ENABLED;
    }
}
