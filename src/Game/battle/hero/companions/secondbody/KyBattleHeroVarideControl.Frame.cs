/*
 * Decides in each frame what the second body does, while the fixed step does the walking.
 * FrameStep first lets UpdateState settle death, target and gait, because the later calls read
 * them; CheckActionBranch then picks one action, and LeadAgent gives the navigation agent its
 * destination. The fixed step takes m_targetPos and m_curMove from here and gives back
 * m_target_dist, on which healing depends. Two timers, one for a path that does not reach the hero
 * and one for a lost mesh, end in a jump back to her.
 */
using static Vandrix.KyBattleHeroBase;

namespace Vandrix;

// What the second body does in each frame.
public sealed partial class KyBattleHeroVarideControl
{
    private const float AgentHeightLimit = 2, DestinationReach = 3, GazeDistance = 5, GazeRate = 1.5f;
    // Squares of speeds.
    private const float StandingStill = 0.05f, Leaping = 7, Moving = 0.0001f;

    private bool m_isDead, m_isForcedIdle, m_isChangeLOD;
    /// <summary>The hero's body; none during an event.</summary>
    private KyBattleObject? m_targetObj;
    /// <summary>
    /// The place on the mesh that LeadAgent chose; a warp may overwrite it.
    /// </summary>
    private Vector3 m_targetPos;
    /// <summary>
    /// Measured by WalkToTarget in the fixed step, so a frame reads the value of the last step that
    /// walked.
    /// </summary>
    private float m_target_dist;
    private bool m_targetIsUnreachable;
    private float m_targetIsUnreachableTimer, m_moveStateUpdateTimer, m_navmeshCheckDistanceMaxTimer;
    private KyMasterDataHeroMoveRecord? m_walkingMove, m_dashMove, m_curMove, m_preMove;

    /// <summary>It plays a part in one of its hero's scenes, and stands where she does.</summary>
    public bool IsEvent => m_heroVaride.IsSpecialAttaking() || m_heroVaride.GetStateHash()
        is GameStart_EventHash or GameStart_Event_BackHash or TauntHash
        or GameWin1stHash or GameWin2ndHash or GameWin3rdHash or GameWin1st_loopHash;

    public bool IsStartEvent => m_heroVaride.IsName(GameStartHash) || m_owner.Hero.IsName(GameStartHash);
    public bool IsHeroSkill => m_heroVaride.IsName(SpecialSkillHash);
    public bool IsSkillEventEnd => m_heroVaride.TrigChangeStateTag() && m_heroVaride.GetPreStateHash() == SpecialSkillHash;

    /// <summary>
    /// Moving the agent or giving it a destination depends on this check.
    /// </summary>
    private bool IsAgentOnMesh => m_agent.Enabled && (m_agent.IsOnMesh || m_agent.IsOnLink);
    private bool IsDashing => m_dashMove is not null && m_curMove == m_dashMove;

    protected override void FrameStep()
    {
        if (m_owner == null || !m_heroVaride.IsReady()) return;

        // Starts from the distance kept by Initialize, so the growth does not pile up from frame
        // to frame. With 2, a rate of 0.25 and a limit of 3, a time scale of 2 gives 2.25 and one
        // of 7 gives 3; a scale below 1 still gives 2.
        float reach = m_firstHealDistance + (KyGameTimer.System.localTimeScale - 1) * m_healDistanceGameSpeedRate;
        m_healDistance = MathF.Max(m_firstHealDistance, MathF.Min(reach, m_healDistanceMax));

        float dt = m_heroVaride.deltaTime;
        UpdateState(dt);
        m_heroVaride.Heal(CheckActionBranch());
        UpdateMove();
        LeadAgent();
        UpdateAgentState(dt);
        UpdateLook(dt);
        RecoverNavMesh(dt);
        if (m_remoteSyncOffTimer >= 0) m_remoteSyncOffTimer -= dt;
    }

    protected override void AfterFrameStep() => UpdateTargetUI();

    private void UpdateState(float dt)
    {
        m_isForcedIdle = false;
        m_moveStateUpdateTimer += dt;
        FollowOwnersDeath();

        // The flag is kept while the body is dead, so a change of state in that time is dealt with
        // after the respawn.
        m_isChangeLOD |= m_heroVaride.TrigChangeState();
        bool isEvent = IsEvent || IsStartEvent;
        // Without a target LeadAgent sets no destination, and the scene alone places the body.
        m_targetObj = isEvent ? null : m_owner.Hero;
        if (m_isChangeLOD && !m_isDead)
        {
            if (isEvent) FixLODHighModel();
            else m_heroVaride.ReleaseFixedLODLevel();
            m_isChangeLOD = false;
        }
        if (m_moveStateUpdateTimer > m_moveStateUpdateTime) ChooseGait();

        KyBattleHeroAnimation model = m_heroVaride.HeroAnimation;
        model.TargetLookIKWeight = IsHeroSkill ? 0 : m_owner.Hero.HeroAnimation.TargetLookIKWeight;
        if (IsHeroSkill) model.IsDirectSettingLookIKWeight = true;
    }

    private void FixLODHighModel() => m_heroVaride.FixLODLevel(0);

    private void FollowOwnersDeath()
    {
        // Equal flags mean that nothing has changed since the last frame. Different ones mark the
        // one frame in which the hero falls or returns, so Dead and Respawn run once for each
        // change.
        if (m_owner.Hero.IsDeading() == m_isDead)
        {
            m_isForcedIdle = !m_isDead && m_owner.Hero.IsCaught();
            return;
        }
        if (m_isDead) Respawn();
        else Dead();
        m_isDead = !m_isDead;
    }

    private void Dead()
    {
        SetRendererEnable(false);
        if (!IsVuvudiruSpecialKill) CreateNatadeCoco();
    }

    private void CreateNatadeCoco()
    {
        SceneObject? burst = SkillFx.At(Position, Quaternion.Identity, "fx_death_cube_new");
        KyBattleUtility.AdaptTeamColor(burst, m_owner.BattlePlayer.m_groupId == (int)EGroupId.Blue ? EGroupId.Blue : EGroupId.Red);
    }

    private void Respawn()
    {
        // While this timer runs ApplySync drops what it receives, so the place set by the warp
        // below is not replaced by an older one.
        SyncOff(m_respawnRemoteSyncOffTime);
        SetRendererEnable(true);
        WarpBackOwner(false);
    }

    private void ChooseGait()
    {
        // Squares are compared to save the root. With the default distances 8 and 20 the limits
        // are 64 and 400: a hero 10 away gives 100 and a dash, one 25 away gives 625 and a jump
        // back. A copy does not take that first branch and goes on to the others.
        float squared = Vector3.DistanceSquared(OwnerPlace.Position, Position);
        if (squared > m_sqrWarpDistance && IsLocalOwner) WarpBackOwnerJump(true);
        else if (m_targetIsUnreachable && m_targetIsUnreachableTimer > m_targetIsUnreachableTime && m_owner.Hero.IsGround())
        {
            WarpBackOwnerJump(true);
            ResetAgentState();
        }
        else m_curMove = squared > m_sqrDashDistance && m_dashMove is not null ? m_dashMove : m_walkingMove;

        // The agent's settings are written when the gait changes. m_preMove starts as null, so the
        // first choice writes the walking row as well.
        if (m_curMove != m_preMove && m_curMove is not null)
        {
            m_agent.Acceleration = m_curMove.move_acc;
            m_agent.AngularSpeed = m_curMove.rot_max;
            m_heroVaride.SetRotationSpeed(m_curMove.rot_acc, m_curMove.rot_max);
        }
        m_preMove = m_curMove;
        m_moveStateUpdateTimer = 0;
    }

    /// <returns>whether it is to heal</returns>
    private bool CheckActionBranch()
    {
        // The first condition that holds wins, so the order is a ranking: death outranks being
        // caught, which outranks respawning, and healing is weighed after the start and end of the
        // battle.
        if (m_isDead) m_heroVaride.Dead();
        else if (m_isForcedIdle) m_heroVaride.ForcedIdle();
        else if (m_heroVaride.IsRespawning()) m_heroVaride.Idle();
        else if (!KyBattleController.IsGameStarted && IsLocalOwner) m_heroVaride.WaitStart();
        else if (KyBattleController.IsGameEnded) m_heroVaride.Idle();
        else if (!WantsToHeal()) DecideMovement();
        else
        {
            m_heroVaride.Idle();
            return true;
        }
        return false;
    }

    private bool WantsToHeal()
    {
        // Full life prevents a new heal but does not break off one in progress.
        KyBattleHero hero = m_owner.Hero;
        if (hero.Hp >= hero.MaxHp && !m_heroVaride.IsHeal()) return false;
        // The longer reach holds while the hero barely moves: 0.05 is the square of about 0.22. At
        // a distance of 3.2, with a heal distance of 2, she is healed when slower than that.
        return m_target_dist <= m_healDistance || (m_target_dist <= m_merrikStopHealDistance && hero.Speed.LengthSquared() < StandingStill);
    }

    private void DecideMovement()
    {
        KyBattleHeroVaride body = m_heroVaride;
        float speed = body.Speed.LengthSquared();
        // Running off an edge becomes a leap when it is faster than about 2.65, the root of 7,
        // with neither ground nor a wall in front.
        bool isAtLedge = speed > Leaping && body.IsGround() && !body.IsFrontGround() && !body.IsCheckGroundedFrontWall;
        if (isAtLedge && !(body.IsJump() || body.IsDashJump() || body.IsLanding() || body.IsDashSkillJumping()))
        {
            body.Jump();
            if (IsLocalOwner) KyBattleController.RequestPlayerSync();
        }
        else body.CancelJump();

        if (speed > Moving) body.Move(IsDashing, CheckWallHit());
        else body.Idle();
    }

    private void UpdateMove()
    {
        if (!IsEvent) return;

        // Follows the hero's animated model, which a scene may move away from her own transform.
        // The warp also cancels a pending jump back, which would otherwise tear the body out of
        // the scene.
        Warp(m_owner.Hero.HeroAnimation.Transform.Position, false, false);
        m_heroVaride.SetRotation(OwnerPlace.Rotation);
    }

    private void LeadAgent()
    {
        // The agent is an object of its own and can end up on another floor; it is then put back
        // at the body.
        if (MathF.Abs(m_agent.Transform.Position.Y - Position.Y) > AgentHeightLimit) m_agent.Warp(Position);
        if (m_targetObj == null || !IsAgentOnMesh) return;

        m_targetPos = m_targetObj.Transform.Position;
        // If no mesh lies within reach of the hero, her bare position stays the destination.
        if (NavMesh.SamplePosition(m_targetPos, out Vector3 onMesh, DestinationReach, m_agent.AreaMask))
            m_targetPos = onMesh + Vector3.UnitY * 0.001f;
        m_agent.SetDestination(m_targetPos);
    }

    private void UpdateAgentState(float dt)
    {
        // A partial path ends short of the hero. The time adds up until the path has another
        // status, and ChooseGait acts on it.
        if (m_agent.Path.Status != PathStatus.Partial)
        {
            ResetAgentState();
            return;
        }
        m_targetIsUnreachable = true;
        m_targetIsUnreachableTimer += dt;
    }

    private void ResetAgentState()
    {
        m_targetIsUnreachable = false;
        m_targetIsUnreachableTimer = 0;
    }

    private void UpdateLook(float dt)
    {
        KyBattleHeroAnimation model = m_heroVaride.HeroAnimation;
        if (model.LookAtTransform == null || model.HeadTransform == null) return;

        Vector3 head = model.HeadTransform.Position, point = head + Transform.Forward * GazeDistance;
        KyBattleObject? seen = m_targetObj != null ? m_targetObj : m_heroVaride.NearObj;
        // A hero is looked at in the face; anything else at the height of the body's own head
        // above its feet.
        if (seen is KyBattleHero hero && hero.HeroAnimation.HeadTransform != null) point = hero.HeroAnimation.HeadTransform.Position;
        else if (seen != null) point = seen.Transform.Position + Vector3.UnitY * (head.Y - Position.Y);
        model.LookAtTransform.Position = KyGameUtility.CalcInterpolation(model.LookAtTransform.Position, point, GazeRate, dt, 0);
    }

    /// <summary>An agent that has lost the mesh looks for it ever farther away; at last the body jumps back to its hero.</summary>
    private void RecoverNavMesh(float dt)
    {
        if (IsAgentOnMesh)
        {
            m_navmeshCheckDistanceMaxTimer = 0;
            return;
        }
        // With the default values the radius is 0.5 at first, 1.25 after 5 seconds and 2 after 10;
        // past that a failed search leads to the jump.
        float waited = MathF.Min(1, m_navmeshCheckDistanceMaxTimer / m_navmeshCheckDistanceMaxTime);
        float radius = float.Lerp(m_navmeshCheckMinDistance, m_navmeshCheckMaxDistance, waited);
        if (NavMesh.SamplePosition(Position, out Vector3 onMesh, radius, m_agent.AreaMask)) m_agent.Warp(onMesh);
        else if (m_navmeshCheckDistanceMaxTimer > m_navmeshCheckDistanceMaxTime)
        {
            WarpBackOwnerJump(false);
            m_navmeshCheckDistanceMaxTimer = 0;
        }
        m_navmeshCheckDistanceMaxTimer += dt;
    }

    private void UpdateTargetUI()
    {
        if (m_targetUi == null) return;

        m_targetUi.SetTarget(null, 0, TargetPointer.TargetType.Normal);
        m_targetUi.DisableSearchAreaUI();
    }
}
