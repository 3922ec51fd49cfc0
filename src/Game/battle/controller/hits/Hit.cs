/*
 * Resolves one attack against one target from a snapshot taken in the constructor, above all the
 * hit points before the blow. Apply chooses a single route: a reserved motion, effects on a fallen
 * hero, a heal, a blocked blow or a full strike. Strike settles the protectors' parts, then takes
 * hit points through TakeHp, and for heroes goes on to movement, effects, the attacker's riders
 * and stealing. Later steps measure the loss as m_hpBefore minus the present Hp, so each blow
 * needs a Hit of its own. RepeatedHit makes one per further hit and calls TakeHp alone.
 */
using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>One resolved attack meeting its target. All that it does follows from the attack, so it is the same on every client.</summary>
internal partial struct Hit
{
    private readonly KyBattleObject m_target;
    private readonly bool m_isWeak, m_isInvincible;

    /// <summary>None where the target, or the attacker, is no hero.</summary>
    private readonly KyBattleHeroControl? m_hero, m_attacker;
    /// <summary>
    /// Taken at construction, before anything is subtracted. TakeHp, life stealing and Steal all
    /// reckon from it, so a Hit kept for a second blow would count the first loss again.
    /// </summary>
    private readonly int m_hpBefore;
    /// <summary>
    /// Not readonly, because PassOnProtectedParts hands it on by reference.
    /// </summary>
    private AttackParam m_attack;

    public Hit(KyBattleObject target, AttackParam attack, bool isWeak, bool isInvincible)
    {
        m_target = target;
        m_attack = attack;
        m_isWeak = isWeak;
        m_isInvincible = isInvincible;
        m_hero = KyBattleUtility.ControlOf(target);
        m_attacker = KyBattleUtility.ControlOf(attack.owner);
        m_hpBefore = target.Hp;
    }

    /// <summary>
    /// An attack without an owner does not count as an enemy's.
    /// </summary>
    private readonly bool IsFromEnemy => m_attack.owner != null && m_attack.owner.m_GroupId != m_target.m_GroupId;
    private readonly int AttackerId => m_attacker != null ? m_attacker.UserId : 0;

    /// <summary>What has no power and comes from a friend gets through to an invincible hero: that is how buffs arrive.</summary>
    public static bool IsBlocked(in AttackParam attack, KyBattleObject target, bool isInvincible)
    {
        // COUNTER_MUTEKI on the attack works like invincibility of the target, and IGNORE_MUTEKI
        // overrules both. When protection holds, power 5 is blocked even from a friend, power 0 is
        // blocked only from another group, and power 0 without an owner gets through.
        if (!(isInvincible || attack.HasAttr_2(ATK_ATTR_2.COUNTER_MUTEKI)) || attack.HasAttr_2(ATK_ATTR_2.IGNORE_MUTEKI)) return false;
        return attack.power > 0 || (attack.owner != null && attack.owner.m_GroupId != target.m_GroupId);
    }

    /// <returns>whether it has hurt</returns>
    public bool Apply()
    {
        // The order of the cases matters: a reserved motion only moves the target, even if the
        // attack is also a heal or the hero has fallen.
        if (IsReservedMotion) Move();
        else if (m_hero != null && m_hpBefore < 1) ApplyEffectsOnFallen();
        else if (m_attack.HasAttr(ATK_ATTR.HEAL))
        {
            // Healing is chosen before the test for invincibility, so an invincible hero can still
            // be healed.
            Heal(m_attack);
            ApplyEffects();
        }
        else if (IsBlocked(m_attack, m_target, m_isInvincible))
        {
            // A blocked blow takes no hit points, but this flag lets its pushes through.
            if (m_attack.HasAttr_2(ATK_ATTR_2.IGNORE_MUTEKI_FOR_PUSH)) ApplyPushes();
            AnswerBlow();
        }
        else
        {
            Strike();
            // Judged by the power of the attack, not by the hit points that were lost.
            return m_attack.power > 0;
        }
        return false;
    }

    /// <summary>The change of hit points alone, with its number and its statistics.</summary>
    public readonly void TakeHp()
    {
        if (m_attack.power <= 0) return;
        // The loss stops at 0. With 30 hit points and power 50 the target is set to 0 and onDamage
        // hears of 30, while the player's OnDamage below still gets the full 50.
        m_target.SetHp(Math.Max(0, m_hpBefore - m_attack.power));
        m_target.onDamage(m_hpBefore - m_target.Hp);
        if (m_hero == null) return;
        // A deadly blow with DEAD_WAIT puts the hero into waiting and reserves its death, which
        // also makes Heal pass it over from then on.
        if (m_target.Hp < 1 && m_attack.HasAttr_2(ATK_ATTR_2.DEAD_WAIT))
        {
            m_hero.SetDeadWait(true, AttackerId);
            m_target.SetDeadReserve(true);
        }
        m_hero.BattlePlayer.OnDamage(m_attack, m_attack.power, m_isWeak, m_hpBefore);
    }

    private void Strike()
    {
        // Before TakeHp, since each protector gets the attack by reference and the hit points must
        // be taken from what it leaves.
        PassOnProtectedParts();
        TakeHp();
        // All that follows reads m_hero; a target that is no hero only loses hit points.
        if (m_hero == null) return;

        // Combos and riders need a hero as attacker, another group and real power, so friendly or
        // powerless hits earn neither.
        bool hurtsEnemy = m_attack.power > 0 && m_attacker != null && IsFromEnemy;
        if (hurtsEnemy) m_attacker!.AddCombo();
        Move();
        AnswerBlow();
        ApplyHeroRules();
        ApplyEffects();
        if (hurtsEnemy) ApplyRiders();
        if (m_attacker != null && !KyBattleParam.Instance.BATTLE_STEAL_ATTACK_DECISION) Steal();
    }

    private readonly void Heal(in AttackParam heal)
    {
        // A hero whose death is only reserved still counts as lost here, and no heal brings it
        // back.
        if (m_target.IsDead() || m_target.IsDeadReserve()) return;
        int before = m_target.Hp;
        m_target.AddHp(heal.power);
        m_target.HeroPlayer?.OnDamage(heal, heal.power, m_isWeak, before);
    }

    private void PassOnProtectedParts()
    {
        // Without all three lists there is nothing to share. HitVerdict.ShareWithProtectors fills
        // them in step, so one index names a protector, its part and its rate.
        if (m_attack is not { protectHeros: { } protectors, protectPowers: { } parts, protectPowerRates: { } rates }) return;
        for (int i = 0; i < Math.Min(protectors.Count, Math.Min(parts.Count, rates.Count)); i++)
        {
            KyBattleHeroControl? protector = KyBattleUtility.ControlOf(protectors[i]);
            if (protector != null) protector.Blows.ProtecterdDamage(m_target, parts[i], AttackerId, rates[i], ref m_attack);
        }
    }

    /// <summary>What the attacker's lasting effects add to its hits.</summary>
    private readonly void ApplyRiders()
    {
        bool isNormal = m_attack.HasAttr(ATK_ATTR.NORMAL), isCard = m_attack.HasAttr(ATK_ATTR.SKILL);
        foreach (KyBattleObjectBuffDebuff rider in m_attacker!.Hero.GetBuffDebuffList())
        {
            // Turns a lasting effect of the attacker into the one it puts on the target, if the
            // kind of attack fits; 0 means it adds nothing.
            MASTER_CARD_ID added = rider.Effect switch
            {
                SKILL_NORMAL_DAMAGE_DOWN_TIME when isNormal => SKILL_DOWN_TIME,
                SKILL_NORMAL_DAMAGE_OVER_TIME when isNormal => SKILL_DAMAGE_OVER_TIME,
                SKILL_NORMAL_DAMAGE_STUN when isNormal => SKILL_STAN,
                SKILL_NORMAL_DAMAGE_SILENT or SKILL_NORMAL_DAMAGE_SILENT_FOR_PASSIVE when isNormal => SKILL_SILENT,
                SKILL_CARD_DAMAGE_SILENT_FOR_PASSIVE when isCard => SKILL_SILENT,
                _ => 0,
            };
            if (!rider.IsEnable) continue;
            // Life is stolen from the hit points really lost, not from the power: with 30 left,
            // power 50 and Param2 at 0.2, the attacker gets 6.
            if (isCard && rider.Effect == SKILL_CARD_DAMAGE_STEAL_LIFE_FOR_PASSIVE)
                HealAttacker(rider.Param2 * (m_hpBefore - m_target.Hp));
            // A stun is added only where the hero's own client has allowed it, through
            // HitVerdict.MarkWhatTakesHold.
            if (added == 0 || (added == SKILL_STAN && !m_attack.HasAttr_2(ATK_ATTR_2.STUN_ENABLED))) continue;
            // The values move up by one place: the rider's second and third become the first and
            // second of the new effect.
            var effect = new KySkillParamGrowth.Parameter { skillType = (int)added, param1 = rider.Param2, param2 = rider.Param3 };
            KyBattleUtility.GiveBuffDebuff(m_hero!, rider.ParamLink, effect, AttackerId, rider.sourceType);
        }
    }

    /// <summary>
    /// The attacker heals itself by sending itself an attack marked HEAL, with itself as owner and
    /// sender, so the gain takes the way of other attacks.
    /// </summary>
    private readonly void HealAttacker(float amount)
    {
        KyBattleHero body = m_attacker!.Hero;
        var heal = new AttackParam
        {
            owner = body,
            sender = body,
            attr = ATK_ATTR.HEAL | ATK_ATTR.STOLEN,
            attr2 = ATK_ATTR_2.MINI_HEAL_EFFECT
        };
        heal.SetAndFixOverflowPower(amount);
        body.SendAttack(ref heal);
    }

    private readonly void Steal()
    {
        if (!Stealing.IsStealAttack(m_attack, m_attacker!)) return;
        float gauge = m_hero!.BattlePlayer.m_battlePlayerSkillGauge.CurrentValue, ratio = 0;
        // The call also fills in ratio, which ExecStealAttack needs below; the damage is again the
        // loss since m_hpBefore.
        float stolen = Stealing.GetStealAttackDamageValue(m_attack, m_hpBefore - m_target.Hp, gauge, ref ratio);
        int type = Stealing.GetStealAttackSkillType(m_attack);
        // The attack's own steal type comes first; only if it has none does the attacker's effect
        // decide.
        if (type == 0) type = Stealing.GetStealAttackEffectId(m_attacker!);
        Stealing.ExecStealAttack(m_hero, m_attacker!, stolen, gauge, type, (int)m_attack.attr, m_attacker!.Hero.GenerateCount, ratio);
    }
}
