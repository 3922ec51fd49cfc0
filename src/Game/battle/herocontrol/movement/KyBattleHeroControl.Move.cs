using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// One fixed step of movement: a velocity for the body, and a slide that is added to its place.
public partial class KyBattleHeroControl
{
    private const float UnderFloorReach = 100, LowMaxStep = 0.1f, LowestMaxStep = 0.01f;

    private bool IsAgentOnMesh => m_agent.Enabled && (m_agent.IsOnMesh || m_agent.IsOnLink);

    /// <summary>For who has set the feet's reach itself and will restore it.</summary>
    public void DisposeMaxStep()
    {
        m_isOverrideMaxStep = false;
        m_beforeMaxStep = 0;
    }

    protected void UpdateMove(float dt)
    {
        if (m_isInvalidMove) return;
        Vector3 start = m_remotePos, move = Vector3.Zero, slide = Vector3.Zero;
        bool isIgnoreSlide = false, isSliding = false;
        m_AIGroundMoveStopping = false;
        if (Pushes.KeepsPulling()) slide = Pushes.UpdateMovePulling(dt);
        else if (UpdateMoveUnique(dt, out move, out isIgnoreSlide, out slide)) isSliding = slide.LengthSquared() > 1e-6f;
        else move = UpdateOwnMove(dt);
        MoveJet(ref move, dt);
        if (move != Vector3.Zero && !IsLocalPlayer) StopRemotePosAtStage(start);

        bool isInWall = Walls.Follow(ref move, dt);
        Parting.Move(ref move, dt);
        if (!isIgnoreSlide)
        {
            Belts.Move(ref slide);
            isSliding |= Pushes.MoveSlide(ref slide, dt);
        }
        if (slide != Vector3.Zero) slide = StayInsideFence(slide);
        m_hero.SetMove(move);
        IsUnderFloor = IsSpecialSkillSyncPosEnable() && m_hero.IsSpecialAttaking()
            && !HitsStage(Position + Vector3.UnitY * m_hero.Height, -Vector3.UnitY, out _, UnderFloorReach);

        FollowOwner(dt, isInWall, ref move, ref slide);
        isSliding |= Belts.IsRiding || Pushes.IsPulling || m_isSyncPosSlide;
        m_hero.SetRigidBodyInterpolation(!isSliding);
        if (isSliding) ApplySlide(slide);
        Pushes.ApplyOverwritten();
    }

    private Vector3 UpdateOwnMove(float dt)
    {
        if (!m_hero.IsGround() && !m_hero.IgnoreGravity) return UpdateMoveAir(dt);
        bool usesAgent = IsRemoteControlled();
        if (usesAgent != m_agent.Enabled)
        {
            m_agent.Enabled = usesAgent;
            m_agent.Warp(Position);
        }
        return usesAgent ? UpdateAgentMoveGround(dt) : UpdateMoveGround(dt);
    }

    private void ApplySlide(Vector3 slide)
    {
        m_hero.AddMove(ref slide);
        MoveAgent(slide);
        m_remotePos += slide;
        if (slide.Y < 0 && HitsStage(m_remotePos + Vector3.UnitY * m_hero.Height, -Vector3.UnitY, out RayHit floor, m_hero.Height))
            m_remotePos = floor.Point;
    }

    internal void MoveAgent(Vector3 offset)
    {
        if (IsAgentOnMesh) m_agent.Move(offset);
    }

    /// <summary>The frame of a hero that is in no state with a handler of its own.</summary>
    protected void ActionMove(float dt)
    {
        if (m_hero.TrigChangeStateTag())
        {
            ResetStateFlag();
            if (m_hero.IsDashing()) m_trgDashAttaking = false;
            if (m_hero.IsDashing() && !CheckDashAttackThreshhold()) SetHideTargetUIFlag(HideTargetUIFlag.Dash);
        }
        SetDestination(TargetPos);
        if (IsInputDash && (m_hero.IsMoving() || m_hero.IsDashing()))
        {
            m_dashingTimer += dt;
            m_hidingTimer += dt;
        }
        if (!IsManual)
        {
            Destroy(m_goDashFx);
            return;
        }
        if (m_hero.IsDashing()) ShowDash();
        if (m_nearObjUpdateCounter < NearObjectInterval) return;
        m_nearObjUpdateCounter = 0;
        SetNearObject(GetNearTargetObject());
    }

    private void ShowDash()
    {
        if (m_goDashFx == null)
        {
            m_goDashFx = KyBattleFactory.CreateEffect(
                "fx_hero_dash00", Vector3.Zero, Quaternion.Identity, Vector3.One, 1, Transform, true, true);
            m_paticleDashFx = m_goDashFx != null ? m_goDashFx.GetComponentsInChildren<ParticleSystem>() : [];
        }
        SetDashEmission(true);
        if (CheckDashAttackThreshhold()) ResetHideTargetUIFlag(HideTargetUIFlag.Dash);
    }

    private void SetDashEmission(bool isOn)
    {
        foreach (ParticleSystem particles in m_paticleDashFx)
            if (particles != null) particles.Emission = isOn;
    }

    protected void UpdateMovingDistance()
    {
        float way = Vector3.Distance(Position, m_lastPosition);
        m_lastPosition = Position;
        if (way <= 0) return;
        KyBattlePlayerScore score = m_battlePlayer.m_battlePlayerScore;
        if (!IsDead && (m_hero.IsMoving() || m_hero.IsDashing())) score.AddMovingDistance(way);
        if (KyBattleController.IsGameRunning) score.AddMovingDistanceRaw(way);
    }

    /// <summary>Feet in the air do not reach for the ground.</summary>
    private void UpdateMaxStep()
    {
        if (IsNeedSetLowMaxStep() == m_isOverrideMaxStep) return;
        if (m_isOverrideMaxStep) ResetMaxStep();
        else SetLowMaxStep();
    }

    private bool IsNeedSetLowMaxStep() => !m_hero.IsGround() || (Is(TT00) && m_hero.IsSpecialAttaking());

    private void SetLowMaxStep()
    {
        GrounderIk? grounder = Grounder;
        if (grounder == null) return;
        m_beforeMaxStep = grounder.MaximumStep;
        grounder.MaximumStep = Is(LA00) ? LowestMaxStep : LowMaxStep;
        m_isOverrideMaxStep = true;
    }

    private void ResetMaxStep()
    {
        GrounderIk? grounder = Grounder;
        if (grounder == null) return;
        grounder.MaximumStep = m_beforeMaxStep;
        m_isOverrideMaxStep = false;
    }
}
