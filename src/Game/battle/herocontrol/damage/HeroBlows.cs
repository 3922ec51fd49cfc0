/*
 * Works through the attacks that wait on a hero. UpdateDamage hands each one to ReceiveAttack,
 * which sorts out those that no longer apply, checks invincibility and counters, settles buff
 * breaking and shows the hit. On the owner's client alone it goes on to drain buffs, reduction and
 * ApplyAttack, which changes the hero and notes the result; UpdateDamage then sends the results
 * together. Reserved attacks and damage taken on for a friend come in by ways of their own. The
 * order matters, as each step alters the attack that the next one reads.
 */
using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>The blows that a hero takes.</summary>
/// <remarks>
/// Attacks wait on the body of every copy of a hero. The owner's client works them out and tells the others; those only show the hit.
/// </remarks>
public sealed class HeroBlows(KyBattleHeroControl control) : HeroTopic(control)
{
    /// <summary>What an attack comes to against this hero.</summary>
    private struct HitPower
    {
        public bool IsWeak, IgnoresDefence;
        public int Power, Fixed;

        /// <summary>
        /// Added as float so that two large parts cannot wrap around: 2,000,000,000 and
        /// 1,000,000,000 exceed the int range and are left to FixOverflow.
        /// </summary>
        public readonly int Total => KyBattleUtility.FixOverflow((float)Power + Fixed);
    }

    private readonly LastDamage m_lastDamage = new();
    /// <summary>
    /// Kept as a field to be used again, which saves a new list in each frame.
    /// </summary>
    private readonly List<ReservedAttackParam> m_dueReservedAttacks = [];
    /// <summary>
    /// Filled by ApplyAttack and emptied at the end of UpdateDamage, so that one message carries
    /// the results of a whole round.
    /// </summary>
    private readonly List<MltDamage> m_listMltDamage = [];
    private int m_protectedDamage;

    public LastDamage GetLastDamage() => m_lastDamage;

    /// <summary>
    /// Copies the attack into the object that is kept, so whoever holds GetLastDamage sees the
    /// newest values.
    /// </summary>
    public void SetLastDamage(ref AttackParam attack, bool isWeak)
    {
        m_lastDamage.atk_param.Clone(ref attack, CloneRule.ALL_COPY);
        m_lastDamage.is_weak = isWeak;
    }

    public static bool IsDamagePerformance(ATK_ATTR attr) => (attr & ATK_ATTR.HEAL) == 0;

    public void PlayDamageAndEffect(int power, ref AttackParam attack, bool isWeak)
    {
        // Heals and blows that come to nothing show neither a motion nor a hit effect.
        if (power < 1 || !IsDamagePerformance(attack.attr)) return;
        if (!Hero.IsMuteki(true) && !attack.HasAttr_2(ATK_ATTR_2.NO_DAMAGE_MOTION))
        {
            // An attack without a sender uses its stored starting point, so that the hero still
            // reels in a direction.
            Vector3 from = attack.sender != null ? attack.sender.Transform.Position : attack.from_pos;
            Hero.PlayDamage(from, attack.hit_pos, attack.attr);

            // The clips of a fall and of death have cries of their own.
            if (power < Hero.Hp && !attack.HasAttr(ATK_ATTR.DAMAGE_LARGE)) Control.SendVoice((int)MASTER_SOUND_ID.VO_N_DAMAGE);
        }
        // Played even when the hero is invincible or the attack forbids the motion; only the
        // reeling and the cry depend on those.
        PlayHit(ref attack, attack.hit_pos, attack.HasAttr(ATK_ATTR.DASH), isWeak);
    }

    public bool IsGuardedAttackParam(ref AttackParam attack)
    {
        // A penetrating attack passes the guard whatever its effects are.
        if (!Hero.IsGuardBuff || attack.HasAttr(ATK_ATTR.PENETRATION)) return false;
        for (int i = 0; i < attack.GetParamNum(); i++)
        {
            // One such effect is enough to make the whole attack pass the guard, even beside
            // others that the guard would stop.
            if ((MASTER_CARD_ID)attack.GetSkillId(i) is SKILL_DAMAGE_NODEFENCE or SKILL_LARGE_DAMAGE_NODEFENCE
                or SKILL_UPPER_DAMAGE_NODEFENCE or SKILL_DAMAGE_NODEFENCE_ENEMY_PUSH or SKILL_LARGE_DAMAGE_NODEFENCE_ENEMY_PUSH
                or SKILL_MID_DAMAGE_NODEFENCE or SKILL_HERO_DAMAGE_COMBO_NODEFENCE or SKILL_LARGE_DAMAGE_NODEFENCE_WITH_SELF_HARM)
                return false;
        }
        return true;
    }

    /// <summary>Takes on a part of the damage that was meant for a friend.</summary>
    /// <param name="damageRage">the share of the whole blow that this part is</param>
    public void ProtecterdDamage(KyBattleObject protectTarget, int damage, int attackerUserId, float damageRage, ref AttackParam attack)
    {
        m_protectedDamage += damage;
        if (damageRage > 0)
        {
            // Dividing by the share gives back the whole blow: a part of 30 at a share of 0.25
            // stands for 120. A share of 0 is kept out above, as it cannot be divided by.
            Control.FindHeroAction<KyHeroActionTrunkControl>()
                ?.ProtectedDamage(protectTarget, (int)(damage / damageRage), attackerUserId, attack.from_pos);
        }
        // An amount below 1 stays in the field and counts towards the next part.
        if (m_protectedDamage < 1) return;
        Vector3 middle = Transform.Position + Transform.Up;
        // Penetration takes the part past this hero's guard, and NO_DAMAGE_MOTION keeps the helper
        // from reeling. All three positions are the same point above the hero's feet, so the part
        // has no direction.
        var part = new AttackParam
        {
            owner = attack.owner,
            sender = attack.sender,
            power = m_protectedDamage,
            attr = ATK_ATTR.PENETRATION,
            attr2 = ATK_ATTR_2.PROTECTED_DAMAGE | ATK_ATTR_2.NO_DAMAGE_MOTION,
            hit_pos = middle,
            from_pos = middle,
            to_pos = middle,
        };
        KyBattleController.NotifyAttack(Control, Hero, ref part, null);
        m_protectedDamage = 0;
    }

    /// <summary>What is reserved anew meanwhile waits for the next frame.</summary>
    public void UpdateReservedDamage()
    {
        if (Hero.m_reservedAttackList is not { Count: > 0 } reserved) return;
        // The entries are moved out and the source emptied before any takes effect. A reservation
        // made during the loop would otherwise change the list being walked through, or be lost in
        // a later clearing.
        m_dueReservedAttacks.Clear();
        m_dueReservedAttacks.AddRange(reserved);
        reserved.Clear();
        foreach (ReservedAttackParam entry in m_dueReservedAttacks)
        {
            AttackParam attack = entry.attackParam;
            KyBattleController.NotifyDamageObject(Hero, ref attack, entry.isWeak, entry.isMuteki);
        }
    }

    public void UpdateDamage()
    {
        if (Hero.m_receiveAttackList is not { Count: > 0 } attacks) return;

        // The list may grow on the way: a drained blow comes back as a heal.
        for (int i = 0; i < attacks.Count; i++)
        {
            try
            {
                // Once the game has ended, waiting attacks are thrown away with the list and have
                // no effect.
                if (!KyBattleController.IsGameEnded && !KyBattleController.IsGameExit) ReceiveAttack(attacks[i]);
            }
            catch (Exception failure)
            {
                // Left in the list, the attacks before it would strike again in every frame.
                Log.Exception(failure);
            }
        }
        attacks.Clear();

        if (m_listMltDamage.Count == 0) return;
        // The results are copied into the message before the field is cleared; a round without
        // results sends nothing.
        var message = new MltDamageList();
        message.damageList.AddRange(m_listMltDamage);
        m_listMltDamage.Clear();
        KyNetworkController.SendMltDamageList(message, Control.UserId);
    }

    private void ReceiveAttack(AttackParam attack)
    {
        // A hero without Hp takes only attacks that can bring him back or change him; the rest are
        // dropped without even a hit effect.
        if (Hero.Hp < 1 && !ReachesTheFallen(ref attack)) return;
        // An attack can be meant for one particular life of the hero. With a count of 3 it does no
        // damage to a hero at 4, who only shows the hit; 0 fits any life.
        if (attack.targetGenerateCount > 0 && attack.targetGenerateCount != Hero.GenerateCount)
        {
            ShowHit(ref attack);
            return;
        }

        // Lands and other objects have ids that players may have too.
        KyBattleHeroControl? attacker = attack.sender is KyBattleHero ? KyBattleController.GetPlayerHero(attack.sender.m_Id) : null;
        bool isEnemy = attacker != null && attacker.Hero.GroupId != Hero.GroupId;
        // Read once before anything takes effect, so that all later steps judge by the state in
        // which the blow arrived.
        bool wasInvincible = Hero.IsMuteki(true);
        bool isCountered = isEnemy && !wasInvincible && CheckCounters(ref attack);
        bool isBlocked = wasInvincible || isCountered;

        if (Rule.IsIn(Rule.Unshaken)) attack.attr2 |= ATK_ATTR_2.NO_DAMAGE_MOTION;
        // Must come before the power is worked out, since it may change both power and effects. An
        // enemy hero's blow that is blocked breaks nothing; attacks from friends or from other
        // objects are let through to this step even against an invincible hero.
        if (Control.IsLocalPlayer && !(isEnemy && isBlocked))
            BuffBreaking.ReplaceDestroyBuffSkill(
                Control, ref attack, KyBattleController.ProcessDestroyBuffOrDebuff(Control, ref attack));

        HitPower hit = ShowHit(ref attack);
        // Copies end here: they have shown the hit, and the results come from the owner's client.
        if (!Control.IsLocalPlayer) return;
        if (!isBlocked) DrainLife(ref attack, ref hit);
        attack.power = hit.Total;
        // The rate is the share that remains: 0.4 of 500 leaves 200. It works on what the drain
        // buffs have left, and blows that ignore defence are not reduced.
        if (KyBattleController.IsAttackReduceObjEnable && attack.reduceRate > 0 && hit.Total > 0 && !hit.IgnoresDefence)
            attack.SetAndClampPower(attack.reduceRate * hit.Total);
        attack.skillIndex = attacker != null ? attacker.RemoteSkillIndex : 0;
        ApplyAttack(ref attack, attacker, hit.IsWeak, wasInvincible, isCountered);
    }

    private static bool ReachesTheFallen(ref AttackParam attack) =>
        attack.ContainEffectId(SKILL_HERO_REBIRTH) || attack.ContainEffectId(SKILL_DEADWAIT_END)
        || attack.ContainEffectId(SKILL_HERO_MODE_CHANGE_NH_BK) || attack.ContainEffectId(SKILL_MODE_CHANGE_NH_AS)
        || attack.ContainEffectId(SKILL_MODE_CHANGE_NH_SG);

    private HitPower CalcHitPower(ref AttackParam attack)
    {
        var hit = new HitPower();
        KyBattleUtility.CalcAttackPower(ref attack, Control, Player, ref hit.IsWeak, ref hit.Power,
            ref hit.Fixed, ref hit.IgnoresDefence);
        // A heal that arrives when death is already reserved counts for nothing.
        if (attack.HasAttr(ATK_ATTR.HEAL) && Hero.IsDeadReserve()) hit.Power = hit.Fixed = 0;
        return hit;
    }

    private HitPower ShowHit(ref AttackParam attack)
    {
        HitPower hit = CalcHitPower(ref attack);
        // Hits that need synchronising are not shown here; the power is returned either way.
        if (!KyBattleController.IsNeedSyncHitEffectSkill(ref attack)) PlayDamageAndEffect(hit.Total, ref attack, hit.IsWeak);
        return hit;
    }

    internal void PlayHit(ref AttackParam attack, Vector3 position, bool isDash, bool isWeak) =>
        Effect.PlayHit(Control, position, isDash, isWeak, Hero.IsMuteki(true), attack, Control.HeroId, IsGuardedAttackParam(ref attack));

    /// <summary>Feeds a running revenge with an enemy's blow.</summary>
    /// <returns>whether a counter turns the blow aside; only the owner's client decides that</returns>
    private bool CheckCounters(ref AttackParam attack)
    {
        // Such an attack neither is turned aside nor feeds a revenge.
        if (attack.HasAttr_2(ATK_ATTR_2.IGNORE_COUNTER)) return false;
        bool turnsAside = Control.IsLocalPlayer && (Hero.HasBuffDebuffByEffectId(SKILL_COUNTER_ATTACK) || IsReactInvincible(attack));
        KyHeroActionRevengeCounter? revenge = KyHeroActionRevengeCounter.GetCurrentRevengeCounter(Control);
        // Leaves before the power is worked out when no counter could make use of it.
        if (!turnsAside && revenge is null) return false;
        // Only a blow that would really hurt sets off a counter; heals and blows below 1 pass by.
        if (attack.HasAttr(ATK_ATTR.HEAL) || CalcHitPower(ref attack).Total < 1) return false;
        revenge?.AddAttr(ref attack);
        return turnsAside;
    }

    private bool IsReactInvincible(AttackParam attack)
    {
        bool isInvincible = false;
        foreach (KyHeroActionWork work in Hero.m_heroActionWorks)
            if (work is IHeroActionReactDamageWork react) isInvincible = react.IsInvincible(Hero, attack) && react.InvincibleTime > 0;
        return isInvincible;
    }

    /// <summary>Each drain buff turns its share of what is left of the blow into a heal.</summary>
    private void DrainLife(ref AttackParam attack, ref HitPower hit)
    {
        if (attack.HasAttr(ATK_ATTR.HEAL | ATK_ATTR.PENETRATION) || attack.HasAttr_2(ATK_ATTR_2.DECREASE_HP)) return;
        // Damage over time and damage that sets Hp by percentage are drained only if one of their
        // effects is marked as guardable.
        if (attack.HasAttr(ATK_ATTR.DOT | ATK_ATTR.DAMAGE_SET_HP_PER) && !IsGuardableDot(ref attack)) return;
        foreach (KyBattleObjectBuffDebuff entry in Hero.GetBuffDebuffList())
        {
            // The buffs work one after another on the remainder: with 1000 and two shares of 0.5,
            // the first heals 500 and the second 250, leaving 250. The fixed part of the damage is
            // not drained.
            if (!entry.IsEnable || entry.Effect != SKILL_DAMEGE_TO_LIFE || hit.Power <= 0) continue;
            // The heal starts as a copy of the blow, so the blow's effects are removed lest they
            // strike again, and the owner becomes its sender.
            AttackParam heal = attack with { attr = ATK_ATTR.HEAL, sender = attack.owner, attr_ratio = 1, param = null };
            heal.SetAndFixOverflowPower(entry.param * hit.Power);
            hit.Power = Math.Max(hit.Power - heal.power, 0);
            Hero.SendAttack(ref heal);
            Control.SendSE(Stealing.DrainSound);
        }
    }

    private static bool IsGuardableDot(ref AttackParam attack)
    {
        for (int i = 0; i < KyGameDefine.SKILL_TYPE_MAX; i++)
            if (KyBattleController.IsGuardableDotSkillEffect(attack.GetSkillId(i))) return true;
        return false;
    }

    private void ApplyAttack(ref AttackParam attack, KyBattleHeroControl? attacker, bool isWeak, bool wasInvincible, bool isCountered)
    {
        // Kept because the steal below needs the Hp really lost, which may differ from the power
        // of the attack.
        int hpBefore = Hero.Hp;
        bool isBlocked = wasInvincible || isCountered;
        KyBattleController.BeforeNotifyDamageObject(Hero, ref attack, isWeak, wasInvincible, isCountered);
        // Noted between the preparation and the damage itself, so the entry is made before
        // NotifyDamageObject is called.
        m_listMltDamage.Add(KyNetworkUtility.CreateMltDamage(in attack, Hero, isWeak, isBlocked));
        KyBattleController.NotifyDamageObject(Hero, ref attack, isWeak, wasInvincible);

        // A blocked blow steals nothing. Otherwise the decision gets the real loss: from 700 Hp
        // down to 450 it is told 250.
        bool isDecidedHere = KyBattleParam.Instance.BATTLE_STEAL_ATTACK_DECISION && !isBlocked;
        if (isDecidedHere && attacker != null && Stealing.IsStealAttack(attack, attacker))
            Stealing.Decide(Control, attack, attacker, hpBefore - Hero.Hp);
        // Only the blow that takes the hero from above 0 to below 1 is kept as the last one; later
        // attacks on the fallen do not replace it.
        if (hpBefore > 0 && Hero.Hp < 1) SetLastDamage(ref attack, isWeak);
        CheckDashKnockOut();
    }

    private void CheckDashKnockOut()
    {
        // Damage breaks off a dash only while the hero is dashing or striking out of a dash.
        if (!Hero.IsDashing() && !Hero.IsDashAttacking()) return;
        // Where the rule lets a hero die in his dash, the killing blow must not turn into a
        // knock-down.
        if (Rule.DiesDashing && Hero.Hp < 1) return;
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.HR_DASH_DAMAGE_AMOUNT) is not { } share) return;
        // The row gives the limit as a share of MaxHp, cut to a whole number: 0.25 of 2000 makes
        // 500, and exactly 500 is enough.
        if (Hero.GetDashDamageAmount() >= (int)(share.param1 * Hero.MaxHp)) Hero.DashDamage();
    }
}
