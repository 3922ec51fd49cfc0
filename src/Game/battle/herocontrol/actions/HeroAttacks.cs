using System.Diagnostics.CodeAnalysis;
using static Vandrix.KyBattleHeroControl;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>The normal attack, which a hero makes by itself whenever it stands near its target.</summary>
public sealed class HeroAttacks(KyBattleHeroControl control) : HeroTopic(control)
{
    private KyBattleObject? m_remoteAttackTarget;
    private bool m_isAttackEnable = true, m_isAttacking, m_isAttackRigid;

    /// <summary>Whether the hero strikes at all.</summary>
    public bool IsEnabled => m_isAttackEnable
        && !Hero.HasBuffDebuffByEffectId(SKILL_DISABLE_ATTACK) && !Hero.HasBuffDebuffByEffectId(SKILL_INCAPACITATED_DEBUF);

    /// <summary>The blow must be played to its end.</summary>
    public bool IsRigid => m_isAttackRigid;

    private HeroHits Hits => Control.Hits;

    public override void Forget(Moment moment)
    {
        if (moment == Moment.State) m_isAttackRigid = false;
    }

    /// <summary>Who stands near an enemy strikes it unasked. Where single moves are shown or tried, that would disturb them.</summary>
    public void Allow(bool isAllowed) => m_isAttackEnable = isAllowed;

    /// <summary>The attack's clips tell when it may not be broken off.</summary>
    public void SetRigid(bool isRigid)
    {
        if (!isRigid || m_isAttacking) m_isAttackRigid = isRigid;
    }

    public void SetRemoteAttackTarget(KyBattleObject? target) => m_remoteAttackTarget = target;

    public void EndAttack(KyBattleObject? target)
    {
        if (target == null || target == m_remoteAttackTarget) m_remoteAttackTarget = null;
    }

    public bool IsAttackRigidHero() => !Rule.StrikesWalking;

    /// <summary>Whether a normal attack reaches a target now.</summary>
    public bool CheckAttack(KyBattleObject? target)
    {
        if (Control.State.Row is not { can_attack: true } || !IsLivingEnemy(target) || target.IsHide()) return false;
        if (!Control.Targets.IsWithinAttackHeight(target)) return false;
        if (!Control.Targets.IsInAttackArea(target))
        {
            float range = Control.GetAttackRangeAfterBuff() * (m_isAttacking ? 1 : Control.HeroRecord.at_area_active);
            if (Control.DistanceTo(target) > range + float.Epsilon) return false;
        }
        return Control.Targets.CanSee(target);
    }

    public bool IsLivingEnemy([NotNullWhen(true)] KyBattleObject? target) => IsLivingHero(target) && target.GroupId != Hero.GroupId;

    public bool CheckAttack()
    {
        if (!IsEnabled || KyBattleController.IsGameAbandoned) return false;
        if (!Control.IsLocalPlayer) return m_remoteAttackTarget != null && !Control.IsSyncDeadReserve;
        if (Control.IsEnableAI && Control.IsHeroActionEnabled) return false;
        if (m_isAttackRigid) return true;
        if (!Control.IsEnableAI && Control.CanMove && (Control.IsInputMove || Control.IsInputDash))
        {
            Control.Triggers.DropStrikes();
            return false;
        }
        return (Hits.Target == null || Hits.Target == Control.TargetObj) && CheckAttack(Control.TargetObj);
    }

    public void ActionAttack(float dt)
    {
        if (Hero.TrigChangeStateTag())
        {
            Control.ResetStateFlag();
            m_isAttacking = true;
            if (Control.IsLocalPlayer) AttackTargetObject();
        }
        if (Hero.TrigChangeState()) m_isAttackRigid = false;
        if (!Control.IsLocalPlayer) Hits.MeanFor(m_remoteAttackTarget);
        else if (!CheckAttack(Hits.Target) && CheckAttack(Control.TargetObj)) AttackTargetObject();
        if (Control.IsFrozenByDebuff) Hits.MeanFor(null);
        foreach (AttackRate strike in Control.Triggers.Strikes)
            if (Hits.Target != null) Strike(Hits.Target, strike);
        if (Control.Stick.IsBackStepAsked && Hero.IsGround()) Hero.BackStep();
    }

    private void AttackTargetObject()
    {
        Hits.MeanFor(Control.TargetObj);
        _sendBeginAttack();
    }

    private void _sendBeginAttack()
    {
        KyBattleObject? target = Control.TargetObj;
        Hits.CountLifeOf(target);
        KyNetworkController.SendActionBeginAttack(
            TypeOf(target), IdOf(target), Hits.TargetGenerateCount, Position, Control.PositionOf(target), Control.UserId);
    }

    public void FinishAttack()
    {
        if (!m_isAttacking) return;
        m_isAttacking = false;
        Hero.ResetHitStopTimer();
        if (Control.IsLocalPlayer)
            KyNetworkControllerHub.SendActionEndAttack(TypeOf(Hits.Target), IdOf(Hits.Target), Position, Position, Control.UserId);
    }

    private void Strike(KyBattleObject target, AttackRate strike)
    {
        ATK_ATTR attr = Hits.CardAttributes | (ATK_ATTR)strike._attr | ATK_ATTR.NORMAL;
        if (!KyBattleUtility.HasAttackAttribute(attr, ATK_ATTR.IGNORE_ATK_CHECK) && !CheckAttack(target)) return;
        if (IsAttackRigidHero() && !string.IsNullOrEmpty(strike._anim) && strike._anim == Hero.GetAnimationClipName())
            m_isAttackRigid = true;
        foreach (KyBattleObjectBuffDebuff buff in Hero.GetBuffDebuffList())
            if (buff is { IsEnable: true, Effect: SKILL_NORMAL_DAMAGE_PENETRATE }) attr |= ATK_ATTR.PENETRATION;
        float power = _calcAutoAttackPower(strike._rate, attr);
        Hits.NotifyAttack(target, Hits.TargetGenerateCount, power, (int)attr, 0);
        Hits.AddForceAttackInfo(target, power, (int)attr);
    }

    private bool IsHuntedByEagle(KyBattleObject? target)
    {
        KyHeroActionEagle? eagle = Control.Companions.Eagle;
        return eagle != null && eagle.IsAttacking() && eagle.Enemy != null && eagle.Enemy.Hero == target;
    }

    private float _calcAutoAttackPower(float rate, ATK_ATTR attr)
    {
        float power = Hits.AttackPower(rate, attr);
        foreach (KyBattleObjectBuffDebuff buff in Hero.GetBuffDebuffList())
        {
            bool applies = buff.Effect switch
            {
                SKILL_INCREASE_DAMAGE_EAGLE_TARGET => IsHuntedByEagle(Hits.Target),
                SKILL_NORMAL_ATTACK_UP => KyBattleUtility.HasAttackAttribute(attr, ATK_ATTR.NORMAL),
                _ => false,
            };
            if (applies && buff.IsEnable) power *= buff.Param2;
        }
        return power;
    }
}
