using battle;

namespace Vandrix;

// The order of a frame and of a fixed step.
public partial class KyBattleHeroControl
{
    private const float CertainDeath = 99999;

    protected override void FrameStep()
    {
        if (!m_hero.IsReady()) return;
        float dt = m_hero.deltaTime;
        try
        {
            TakeInSurroundings();
            UpdateState(dt);
            Blows.UpdateReservedDamage();
            UpdateDamage();
            Combo.Update(dt);
            Neighbour.Count();
            CheckActionBranch();
            UpdateAction(dt);
            Gaze.Update(dt);
            View.Turn();
        }
        finally
        {
            // An event that fails must not come again in every frame.
            ClearFrameTriggers();
        }
        CountDown(dt);
        Track.UpdateMovingDistance();
        Walls.UpdateWallCollisionEffectDelay(dt);
        if (Hold.IsFrozen) InactiveAllEffects();
        Feet.UpdateMaxStep();
        Rule.EndFrame();
    }

    /// <summary>A frame of a hero who is where nobody fights.</summary>
    protected void UpdateWithoutFight(float dt)
    {
        try
        {
            Buffs.ApplyBuffDebuff();
            Passive.UpdatePassiveSkill();
            UpdateState(dt);
            UpdateDamage();
            Neighbour.Count();
            CheckActionBranch();
            UpdateAction(dt);
            Gaze.Update(dt);
            View.Turn();
        }
        finally
        {
            // An event that fails must not come again in every frame.
            ClearFrameTriggers();
        }
        Track.UpdateMovingDistance();
        Walls.UpdateWallCollisionEffectDelay(dt);
    }

    /// <summary>Takes in the attacks that wait on the body.</summary>
    protected internal virtual void UpdateDamage()
    {
        Combo.UpdateSyncPause();
        Blows.UpdateDamage();
    }

    protected override void FixedStep()
    {
        Track.BeginStep();
        if (m_hero.IsReady())
        {
            float dt = Time.FixedStep * m_hero.localTimeScale;
            Pushes.UpdatePush(dt);
            UpdateMove(dt);
            Hold.FixedUpdateHeroAction(dt);
            KeepFallenOnGround(dt);
        }
        if (KyBattleController.IsGameStarted && !KyBattleController.IsGameEnded) Track.SyncStartsAndStops();
        ClearContacts();
    }

    protected override void AfterFrameStep()
    {
        if (m_hero.IsReady()) UpdateTargetUI();
    }

    protected virtual void UpdateTargetUI() => Marks.UpdateTargetUI();

    private void TakeInSurroundings()
    {
        m_dischargeArea.Enabled = Parting.IsEnabled();
        FollowTarget();
        CheckOutOfArea();
        if (KyBattleTimeScaleManager.IsFreezeTime()) m_hero.ChangeModelLayer(m_hero.Hp > 0 ? LAYER_ID_KILLEROBJ : LAYER_ID_DEFAULT);
        else Hits.ForgetExitedForceAttacks();
        if (VuvudiruSpecialKill && m_hero.IsRespawning()) VuvudiruSpecialKill = false;
        Buffs.ApplyBuffDebuff();
        Passive.UpdatePassiveSkill();
        if (IsLocalPlayer && IsEnableAI) Computer.UpdateAIIdleRandomMove();
        Targets.UpdateTarget();
        if (IsLocalPlayer) Hits.TargetGenerateCount = GenerateCountOf(Hits.Target != null ? Hits.Target : TargetObj);
    }

    /// <summary>A computer player that is in control of itself tells where it wants to go.</summary>
    private void FollowTarget()
    {
        if (TargetObj == null) return;
        bool isLocal = IsLocalPlayer;
        if (isLocal && IsEnableAI && !IsNonControllableAI()) return;
        if (IsHero(TargetObj) ? TargetObj.Hp < 1 : !isLocal) return;
        Targets.MoveTo(TargetObj.Transform.Position);
        SetDestination(TargetPos);
    }

    /// <summary>Who leaves the stage dies, as soon as anything can hurt it.</summary>
    private void CheckOutOfArea()
    {
        Vector3 limit = BattleParam.RESTRICTED_PARAM, place = Position;
        if (place.Y >= limit.Y && MathF.Abs(place.X) <= limit.X && MathF.Abs(place.Z) <= limit.Z) return;
        m_isOutOfArea = true;
        if (!IsLocalPlayer || m_hero.Hp < 1) return;
        var fall = new AttackParam { owner = m_hero, sender = m_hero, power = m_hero.MaxHp, attr = ATK_ATTR.FALL | ATK_ATTR.PENETRATION };
        if (m_hero.IsFallDeathDebuff) CreditFall(ref fall);
        if (fall.HasAttr_2(ATK_ATTR_2.IGNORE_MUTEKI) || !m_hero.IsMuteki(true)) m_hero.SendAttack(ref fall);
    }

    /// <summary>Makes the fall the deed of whoever has taken the ground away.</summary>
    private void CreditFall(ref AttackParam fall)
    {
        if (m_hero.GetBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_FALL_DEATH_DEBUFF) is not { } debuff) return;
        KyBattleHeroControl? culprit = KyBattleController.GetPlayerHero(debuff.UserId);
        if (culprit == null) return;
        fall.owner = fall.sender = culprit.Hero;
        fall.attr = ATK_ATTR.SPECIAL;
        fall.attr2 = ATK_ATTR_2.IGNORE_COUNTER | ATK_ATTR_2.IGNORE_MUTEKI;
        fall.SetAndFixOverflowPower(MathF.Max(CertainDeath, m_hero.MaxHp));
        fall.AddParam(MASTER_CARD_ID.SKILL_LARGE_DAMAGE_NODEFENCE, CertainDeath, 1, 0, 0);
        fall.SetSkillRecordId(debuff.SkillId);
    }

    protected void ClearFrameTriggers()
    {
        Forget(Moment.Frame);
    }

    private void CountDown(float dt)
    {
        float gameTime = KyGameTimer.Game.deltaTime;
        Cards.CountDown(dt);
        SpecialSkill.CountDown();
        if (!m_deadWait) return;
        // The hero's own time nearly stands still during this wait.
        m_deadWaitTimer -= gameTime;
        m_deadWait = m_deadWaitTimer > 0;
    }

    /// <summary>The physics step that follows tells anew what the hero touches.</summary>
    private void ClearContacts()
    {
        Forget(Moment.Step);
    }
}
