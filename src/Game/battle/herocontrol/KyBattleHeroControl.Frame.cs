namespace Vandrix;

// The order of a frame and of a fixed step.
public partial class KyBattleHeroControl
{
    protected override void FrameStep()
    {
        if (!m_hero.IsReady()) return;
        float dt = m_hero.deltaTime;
        Live(dt, isFighting: true);
        Cards.CountDown(dt);
        SpecialSkill.CountDown();
        Death.CountDown(KyGameTimer.Game.deltaTime);
        Track.UpdateMovingDistance();
        Walls.UpdateWallCollisionEffectDelay(dt);
        if (Freeze.IsFrozen) InactiveAllEffects();
        Feet.UpdateMaxStep();
        Rule.EndFrame();
    }

    /// <summary>A frame of a hero who is where nobody fights.</summary>
    protected void UpdateWithoutFight(float dt)
    {
        Live(dt, isFighting: false);
        Track.UpdateMovingDistance();
        Walls.UpdateWallCollisionEffectDelay(dt);
    }

    private void Live(float dt, bool isFighting)
    {
        try
        {
            if (isFighting) TakeInSurroundings();
            Buffs.ApplyBuffDebuff();
            Passive.UpdatePassiveSkill();
            if (isFighting) ChooseTarget();
            State.UpdateState();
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
            Forget(Moment.Frame);
        }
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
            Death.KeepFallenOnGround(dt);
        }
        if (KyBattleController.IsGameStarted && !KyBattleController.IsGameEnded) Track.SyncStartsAndStops();

        // The physics that follow tell anew what the hero touches.
        Forget(Moment.Step);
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
        Death.CheckOutOfArea();
        if (KyBattleTimeScaleManager.IsFreezeTime()) m_hero.ChangeModelLayer(m_hero.Hp > 0 ? LAYER_ID_KILLEROBJ : LAYER_ID_DEFAULT);
        else Hits.ForgetExitedForceAttacks();
    }

    private void ChooseTarget()
    {
        if (IsLocalPlayer && IsEnableAI)
        {
            Computer.UpdateAIIdleRandomMove();
            Computer.WalkGuard();
        }
        Targets.UpdateTarget();
        if (IsLocalPlayer) Hits.CountLifeOf(Hits.Target != null ? Hits.Target : TargetObj);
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
}
