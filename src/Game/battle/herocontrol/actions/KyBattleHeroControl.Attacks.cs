/*
 * Decides when a hero strikes and turns the strikes waiting in m_atkRateList into hits. The local
 * player measures reach itself and announces the begin and end of an attack, while a copy follows
 * m_remoteAttackTarget, which BeginAttack sets and EndAttack clears. ActionAttack settles
 * m_attackTarget first and then hands each strike to Strike, which checks reach again, works out
 * the power and calls NotifyAttack. That builds the AttackParam and gives it to
 * KyBattleController.
 */
using System.Diagnostics.CodeAnalysis;
using battle;
using static Vandrix.MASTER_CARD_ID;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// The normal attack, which a hero makes by itself whenever it stands near its target.
public partial class KyBattleHeroControl
{
    /// <summary>The element of the equipped card, and whether that was changed just now.</summary>
    private ATK_ATTR CardAttributes =>
        (ATK_ATTR)KyGameUtility.ConvertCardAttrToAtkAttr(m_battlePlayer.GetCurrentEquipAttribute()) | (IsInUnleash ? ATK_ATTR.UNLEASH : 0);

    public void BeginAttack(KyBattleObject? target) => m_remoteAttackTarget = target;
    public void SetRemoteAttackTarget(KyBattleObject? target) => m_remoteAttackTarget = target;
    public void ClearRemoteAttackTarget() => m_remoteAttackTarget = null;

    public void EndAttack(KyBattleObject? target)
    {
        // Null ends whatever attack is on. An end that names another target is ignored, so after
        // begin A, begin B, end A the hero still attacks B.
        if (target == null || target == m_remoteAttackTarget) m_remoteAttackTarget = null;
    }

    public bool IsTrigAttacked() => m_atkRateList.Count > 0;

    /// <summary>False for the heroes who attack while they walk.</summary>
    public bool IsAttackRigidHero() => !Is(GG00) && !Is(FA00);

    /// <summary>A number for the next hit; no two hits of a hero have the same.</summary>
    public int IncreaseAttackCount() => ++m_attackCount;

    /// <summary>Whether a normal attack reaches a target now.</summary>
    public bool CheckAttack(KyBattleObject? target)
    {
        // The pattern is also false while m_curState is null, so a hero without a state reaches
        // nobody.
        if (m_curState is not { can_attack: true } || !IsLivingEnemy(target) || target.IsHide()) return false;
        if (!Targets.IsWithinAttackHeight(target)) return false;
        if (!Targets.IsInAttackArea(target))
        {
            // Outside the attack area plain distance counts. at_area_active scales only the range
            // for starting: if it were 0.8, a range of 5 would let an attack start at 4 and go on
            // up to 5, so a target at the border does not switch it on and off.
            float range = GetAttackRangeAfterBuff() * (m_isAttacking ? 1 : HeroRecord.at_area_active);
            if (DistanceTo(target) > range + float.Epsilon) return false;
        }
        return Targets.CanSee(target);
    }

    /// <param name="overrideSkillRecordId">the skill that the hit is to count as; 0 for none</param>
    public void NotifyAttack(KyBattleObject? attackTarget, int targetGenerateCount, float power, int attr, int overrideSkillRecordId)
    {
        if (attackTarget == null) return;
        AttackParam attack = CreateHit(attackTarget, targetGenerateCount, (ATK_ATTR)attr);
        // Takes the place of the TotalAttributeRatio that CreateHit has just put in.
        if (Is(PJ00) && IsRemainSpecialSkillEndTime() && SkillRecord(SP_SKILL62) is { } spirit)
            attack.attr_ratio = spirit.skill_type1_param2_min * HeroReal.CustomAttributeRatio;
        attack.SetAndClampPower(power);
        // The spread makes a new collection, so later changes to the buffer do not reach this hit.
        attack.param = [.. paramsBufferForAttackBuffDebuff];
        if (overrideSkillRecordId != 0) attack.SetSkillRecordId(overrideSkillRecordId);
        // The hit goes by reference, and HitStop must come after, as it reads what the controller
        // left in it.
        KyBattleController.NotifyAttack(this, attackTarget, ref attack, null);
        HitStop(power, ref attack);
    }

    /// <summary>Notes the first hit on each enemy while this hero has stopped time.</summary>
    public void AddForceAttackInfo(KyBattleObject target, float power, int attr)
    {
        if (!Is(HM00) || !IsLocalPlayer || !m_hero.HasBuffDebuffBySkillId(SP_SKILL08)) return;
        // As long as a target's entry stays in the list, further hits on it add nothing, and the
        // power of the first one is kept.
        foreach (ForceAttackInfo info in m_ForceAttackInfos)
            if (info.attackTarget == target) return;
        m_ForceAttackInfos.Add(new ForceAttackInfo(target, m_TargetGenerateCount, power, (ATK_ATTR)attr));
    }

    public void ProcessingExitForceAttack() => m_localForceAttackCount++;
    public int GetLocalForceAttackCount() => m_localForceAttackCount;

    /// <summary>
    /// The group decides, so neither allies nor the hero itself pass. Callers rely on null giving
    /// false.
    /// </summary>
    private bool IsLivingEnemy([NotNullWhen(true)] KyBattleObject? target) => IsLivingHero(target) && target.GroupId != m_hero.GroupId;

    /// <summary>
    /// Tells whether the hero should be attacking at all, while the overload with a target judges
    /// reach only. The order of the tests matters, as the first that applies settles the answer.
    /// </summary>
    private bool CheckAttack()
    {
        if (!m_isAttackEnable || KyBattleController.IsGameAbandoned) return false;
        if (!IsLocalPlayer) return m_remoteAttackTarget != null && !m_syncDeadReserve;
        if (IsEnableAI && IsHeroActionEnabled) return false;
        // Must stand before the test of the stick: once a strike has pinned the hero, moving no
        // longer breaks the attack off.
        if (m_isAttackRigid) return true;
        if (!IsEnableAI && CanMove && (IsInputMove || IsInputDash))
        {
            // Walking away also drops the strikes not yet made, or they would land in the next
            // attack.
            m_atkRateList.Clear();
            return false;
        }
        // When TargetObj has changed since the attack began the answer is no, even if the new
        // target is within reach.
        return (m_attackTarget == null || m_attackTarget == TargetObj) && CheckAttack(TargetObj);
    }

    private void ActionAttack(float dt)
    {
        if (m_hero.TrigChangeStateTag())
        {
            // The flag is set after the reset, so nothing the reset clears can undo it. From here
            // on CheckAttack measures with the full range.
            ResetStateFlag();
            m_isAttacking = true;
            if (IsLocalPlayer) AttackTargetObject();
        }
        if (m_hero.TrigChangeState()) m_isAttackRigid = false;
        // A copy takes over the remote target at each call. The local player changes, and
        // announces the change, only when the old target is out of reach and TargetObj is within
        // it.
        if (!IsLocalPlayer) m_attackTarget = m_remoteAttackTarget;
        else if (!CheckAttack(m_attackTarget) && CheckAttack(TargetObj)) AttackTargetObject();
        // Without a target the loop below makes no strike, so a frozen hero deals no normal hits.
        if (IsFrozenByDebuff) m_attackTarget = null;
        foreach (AttackRate strike in m_atkRateList)
            if (m_attackTarget != null) Strike(m_attackTarget, strike);
        if (Stick.IsBackStepAsked && m_hero.IsGround()) m_hero.BackStep();
    }

    private void AttackTargetObject()
    {
        m_attackTarget = TargetObj;
        _sendBeginAttack();
    }

    private void _sendBeginAttack()
    {
        // Kept until the next begin, so the hits of this attack carry the count that was announced
        // with it.
        m_TargetGenerateCount = GenerateCountOf(TargetObj);
        KyNetworkController.SendActionBeginAttack(
            TypeOf(TargetObj), IdOf(TargetObj), m_TargetGenerateCount, Position, PositionOf(TargetObj), UserId);
    }

    private void FinishAttack()
    {
        m_isAttacking = false;
        m_hero.ResetHitStopTimer();
        if (IsLocalPlayer)
            KyNetworkControllerHub.SendActionEndAttack(TypeOf(m_attackTarget), IdOf(m_attackTarget), Position, Position, UserId);
    }

    private void Strike(KyBattleObject target, AttackRate strike)
    {
        ATK_ATTR attr = CardAttributes | (ATK_ATTR)strike._attr | ATK_ATTR.NORMAL;
        // The target may have moved since the attack began, so reach is checked again for each
        // strike unless it carries IGNORE_ATK_CHECK. A strike that misses uses up no attack
        // number.
        if (!KyBattleUtility.HasAttackAttribute(attr, ATK_ATTR.IGNORE_ATK_CHECK) && !CheckAttack(target)) return;
        // Only a strike of the clip now playing pins the hero; one without a clip name never does.
        if (IsAttackRigidHero() && !string.IsNullOrEmpty(strike._anim) && strike._anim == m_hero.GetAnimationClipName())
            m_isAttackRigid = true;
        // Has to be settled before the power, as the buffs there are matched against attr.
        foreach (KyBattleObjectBuffDebuff buff in m_hero.GetBuffDebuffList())
            if (buff is { IsEnable: true, Effect: SKILL_NORMAL_DAMAGE_PENETRATE }) attr |= ATK_ATTR.PENETRATION;
        float power = _calcAutoAttackPower(strike._rate, attr);
        NotifyAttack(target, m_TargetGenerateCount, power, (int)attr, 0);
        AddForceAttackInfo(target, power, (int)attr);
    }

    /// <summary>
    /// Buffs that apply multiply each other: with Param2 of 1.2 and 1.5, a power of 100 becomes
    /// 180.
    /// </summary>
    private float _calcAutoAttackPower(float rate, ATK_ATTR attr)
    {
        float power = AttackPower(rate, attr);
        foreach (KyBattleObjectBuffDebuff buff in m_hero.GetBuffDebuffList())
        {
            bool applies = buff.Effect switch
            {
                SKILL_INCREASE_DAMAGE_EAGLE_TARGET =>
                    Eagle != null && Eagle.IsAttacking() && Eagle.Enemy != null && Eagle.Enemy.Hero == m_attackTarget,
                SKILL_NORMAL_ATTACK_UP => KyBattleUtility.HasAttackAttribute(attr, ATK_ATTR.NORMAL),
                _ => false,
            };
            if (applies && buff.IsEnable) power *= buff.Param2;
        }
        return power;
    }

    private float AttackPower(float rate, ATK_ATTR attr)
    {
        const EBuffDebuffPotencyType potencies = EBuffDebuffPotencyType.Attack | EBuffDebuffPotencyType.AttrAttack;
        // Attack 200 at a rate of 0.5 gives 100. With param2 at 1.5 an unleashed hit has 150, and
        // the buffs work on that.
        float power = HeroReal.TotalAttack * rate;
        if (IsInUnleash) power *= KyMasterDataAll.GetRequired(vdx_Param_All_ID.HR_JUSTHIT).param2;
        return KyBattleUtility.CalcBuffDebuffParam(power, m_hero.GetBuffDebuffList(), potencies, attr);
    }

    /// <summary>A normal or dash hit, still without power and effects.</summary>
    private AttackParam CreateHit(KyBattleObject target, int targetGenerateCount, ATK_ATTR attr) => AimAt(target) with
    {
        targetGenerateCount = targetGenerateCount,
        id = m_battlePlayer.GetRoleType(),
        object_id = IncreaseAttackCount(),
        attr = attr,
        attr_ratio = HeroReal.TotalAttributeRatio,
    };

    private AttackParam AimAt(KyBattleObject target) => new()
    {
        owner = m_hero,
        sender = m_hero,
        from_pos = Position,
        to_pos = target.Transform.Position,
        hit_pos = KyBattleUtility.CalcAttackHitPosition(m_hero, target),
    };

    /// <summary>Makes the other clients land a hit that their copy of this hero does not land by itself.</summary>
    private void SendForceAttack(ForceAttackInfo hit) => KyNetworkController.SendActionForceAttack(
        TypeOf(hit.attackTarget), IdOf(hit.attackTarget), hit.targetGenerateCount, Position, PositionOf(hit.attackTarget), UserId,
        KyBattleUtility.FixOverflow(hit.power), (int)hit.attr);
}
