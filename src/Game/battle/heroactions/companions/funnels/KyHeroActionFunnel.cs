/*
 * Runs one flyer as a small state machine that every client steps for itself. Setup must come
 * first: it binds the owner, seat, model and steering that the later calls use. SetEnemy picks
 * whom it is after, FrameStep advances state, rotation and movement, and StartAttack with
 * UpdateAttack fires the shot and lands the blow. PrepareSync writes the enemy and the place on
 * the circle, and ApplySync hands them to the copies. Being away is shown by scale: SetAway swaps
 * the flyer for the wing on its seat.
 */
namespace Vandrix;

/// <summary>One of a hero's six flyers. It leaves its seat on the hero's back, strikes an enemy once, and flies home.</summary>
/// <remarks>Every client flies its own copy; the owner's client tells them whom it is after.</remarks>
public sealed partial class KyHeroActionFunnel : Companion, IHeroCompanion
{
    /// <summary>
    /// In seconds. SetEnemy loads the first two afresh with each new enemy; the third is the gap
    /// between the shot's appearance and its damage.
    /// </summary>
    private const float m_SoloAttackTimeLimit = 1.5f, m_EnemyFollowTimeLimit = 24, m_attackDelay = 0.2f;

    /// <summary>How far above a hero's feet it flies.</summary>
    private const float FlightHeight = 3;
    /// <summary>
    /// Six flyers times 60 degrees close the full circle.
    /// </summary>
    private const float DegreesBetweenWings = 60;

    /// <summary>The child that carries the model.</summary>
    public Transform m_PositionAdjuster = null!;
    public float m_ForcePositionSyncDistanceThreshold;

    /// <summary>
    /// Filled once in Setup, first the effect and then the skill id, and handed over unchanged with
    /// each strike.
    /// </summary>
    private readonly List<float> m_AttackParamBuffer = [];
    private KyHeroActionFunnel_IntelFreeFly m_IntelFreeFly = null!;
    private Transform m_AttachPosition = null!, m_trans_center = null!, m_trans_tip = null!;
    private Transform? m_ModelWing;
    private SceneObject? m_EffectTrail, m_EffectAttack;
    private KyBattleHeroControl? m_AttackTarget;
    private bool m_isShowOutEffect;
    private float m_SoloAttackPowerRate, m_SoloAttackTimer, m_EnemyFollowTimer, m_attackDelayTimer, m_round_angle;
    private int m_wing_id, m_round_index;

    public enum State { None, Follow, Move, NearAttack, Event, Idle, Start, Finish, Turning }

    public State CurrentState { get; private set; }
    public KyBattleHeroControl? Enemy { get; private set; }
    /// <summary>
    /// Falls back to the owner, so code that follows the target needs no case of its own for the
    /// way home.
    /// </summary>
    public KyBattleHeroControl Target => Enemy != null ? Enemy : Owner;
    public int WingId => m_wing_id;

    /// <param name="attachPos">its seat; without one it sits at the owner's feet</param>
    public void Setup(KyBattleHeroControl owner, KySkillParamGrowth skill, int wing_id, SceneObject? attachPos)
    {
        JoinOwner(owner);
        m_wing_id = wing_id;
        // Set before forceIdle below, because Warp reads the state to decide whether to add the
        // flight height.
        CurrentState = State.Idle;
        m_IntelFreeFly = GetComponent<KyHeroActionFunnel_IntelFreeFly>()!;
        m_SoloAttackPowerRate = skill.Skill01Param01;
        m_MoveSpeedForward = skill.Skill01Param02;
        m_MoveSpeedBackward = skill.Skill01Param03;
        m_StartFinishSpeed = skill.Skill02Param03;
        m_TurnAngularSpeed = skill.Skill02Param04;
        m_AttackParamBuffer.AddEffect(skill.EffectAt(0));
        m_AttackParamBuffer.Add(skill.SkillParamLink!.id);

        SceneObject model =
            CreateModel(owner.GetComponent<KyHeroActionFunnelControlParam>()!.GetTemplateFunnel(wing_id)!, m_PositionAdjuster);
        m_BattleFxHeroExecSkillAura.SetIsBigOutLine(false, owner.HeroParam.WidensWithAura && !KyBattleController.IsManualPlayer(owner));
        // Relies on the model's hierarchy: the second child's first child is the centre, and the
        // first child of that is the tip. A model built otherwise breaks the trail and the shot.
        m_trans_center = model.Transform.GetChild(1).GetChild(0);
        m_trans_tip = m_trans_center.GetChild(0);
        m_AttachPosition = attachPos != null ? attachPos.Transform : owner.Transform;
        m_ModelWing = attachPos != null ? attachPos.Transform.GetChild(0) : null;
        m_EffectTrail = CreateEffect(m_trans_center, "fx_bd00_wing_trail", selfManage: true);
        m_IntelFreeFly.Destination = m_AttachPosition.Position;
        // Comes after the seat, steering, seat model and trail are assigned, since Warp and Hide
        // use all four. Remote update is allowed so that copies start without an enemy too.
        forceIdle(allowRemoteUpdate: true);
        owner.Companions.Join(this);
    }

    public override void Dispose()
    {
        base.Dispose();
        Owner.Companions.Leave(this);
        m_IntelFreeFly.DestroyAgent();
        // Hiding also brings back the wing on the seat, which belongs to the hero and outlives
        // this flyer.
        Hide();
    }

    /// <summary>At home, or as good as there. One that has just been given an enemy is away already.</summary>
    public bool IsReady() => CurrentState == State.Event || (Enemy == null && CurrentState is State.Idle or State.Follow or State.Finish);

    /// <param name="allowRemoteUpdate">without it, a copy keeps its enemy</param>
    public void SetEnemy(KyBattleHeroControl? enemy, bool allowRemoteUpdate)
    {
        // Naming the same enemy again changes nothing, so repeated syncs do not restart the
        // timers. A copy drops out here unless the caller allows the remote update.
        if ((!IsLocal && !allowRemoteUpdate) || enemy == Enemy) return;
        Enemy = enemy;
        m_SoloAttackTimer = m_SoloAttackTimeLimit;
        m_EnemyFollowTimer = m_EnemyFollowTimeLimit;
    }

    /// <summary>Its place on the circle about the enemy. The circles of several such heroes of a team are turned apart.</summary>
    public void SetRoundIndex(int index)
    {
        m_round_index = index;
        GetOwnerIndex(out int ownerIndex, out int ownerNum);
        // With two such heroes on a team, flyer 2 of the second gets 2 * 60 + 360 / 2 * 1 = 300
        // degrees, plus the first angle.
        m_round_angle = index * DegreesBetweenWings + 360f / ownerNum * ownerIndex + Flight.FirstRoundAngle;
    }

    public void GetOwnerIndex(out int ownerIndex, out int ownerNum)
    {
        ownerIndex = 0;
        // Starts at 1 for the owner itself, which the loop skips; SetRoundIndex can therefore
        // divide by it.
        ownerNum = 1;
        foreach (KyBattleHeroControl other in KyBattleController.GetAllPlayer())
        {
            if (other == Owner || other.Hero.GroupId != GroupId || other.FindHeroAction<KyHeroActionFunnelControl>() is null) continue;
            ownerNum++;
            // Ranking by player index gives the same order on every client that knows the same
            // players.
            if (other.PlayerIndex < Owner.PlayerIndex) ownerIndex++;
        }
    }

    /// <summary>Home at once.</summary>
    public void forceIdle(bool allowRemoteUpdate)
    {
        SetEnemy(null, allowRemoteUpdate);
        // Warps while the old state still holds, so a flyer leaving Event lands exactly on its
        // seat and any other lands FlightHeight above it.
        Warp(m_AttachPosition.Position, m_AttachPosition.Rotation);
        Hide();
        CurrentState = State.Idle;
    }

    /// <summary>The same with a puff where it was.</summary>
    public void ForceIdle()
    {
        if (CurrentState is State.Event or State.Idle) return;
        // Must precede forceIdle, which moves the flyer and sets its scale to zero; the puff
        // copies both place and scale.
        createOutEffect();
        forceIdle(allowRemoteUpdate: true);
    }

    /// <summary>
    /// On the owner's client this drops the enemy as well. A copy is sent home and hidden but keeps
    /// its enemy until a sync names another.
    /// </summary>
    public void SpecialSkill() => forceIdle(allowRemoteUpdate: false);

    public void GameWin(int rank, bool isOther) => ForceHide();
    public void GameLose() => ForceHide();

    public void ForceHide()
    {
        // Restores the seat's wing first; switching off the object alone would leave the hero's
        // back bare.
        Hide();
        SceneObject.SetActive(false);
    }

    public void Warp(Vector3 position, Quaternion rotation)
    {
        // The steering gets the same raised position as the transform, so that the two do not
        // start apart.
        if (CurrentState != State.Event) position.Y += FlightHeight;
        Transform.Position = position;
        Transform.Rotation = rotation;
        m_IntelFreeFly.Warp(position, rotation);
    }

    public void Show() => SetAway(true);
    public void Hide() => SetAway(false);

    public override void PrepareSync(structure.SyncHeroInfo syncInfo) => syncInfo.funnels.Add(new structure.FunnelStatus
    {
        id = Owner.Hero.Id,
        wing_id = m_wing_id,
        state = (int)CurrentState,
        round_index = m_round_index,
        target = Enemy != null ? KyNetworkUtility.CreateTargetId(Enemy.Hero) : null,
        position = Transform.Position.ToPosition(),
        rotationY = Transform.EulerAngles.Y,
    });

    /// <summary>
    /// Picks its own entry by wing id. The state that was sent is not taken over: a copy runs its
    /// own states from the enemy it is given, and its position is corrected through CatchUp.
    /// </summary>
    public override void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        foreach (structure.FunnelStatus status in syncInfo.funnels)
        {
            if (status.wing_id != m_wing_id) continue;
            SetEnemy(ControlOf(KyBattleController.GetTargetObject(status.target)), allowRemoteUpdate: true);
            SetRoundIndex(status.round_index);
            Flight.CatchUp(Transform, status.position, status.rotationY, m_ForcePositionSyncDistanceThreshold);
        }
    }

    protected override void FrameStep()
    {
        if (Owner == null) return;
        float dt = KyGameTimer.Obj.deltaTime;
        // State goes first, so that rotation, movement and aura follow the state of this very
        // frame.
        UpdateState(dt);
        UpdateRotation(dt);
        UpdateMove(dt);
        UpdateAura(CurrentState == State.Event);
    }

    protected override void AfterFrameStep()
    {
        // Scales the inner child and not the flyer itself, so this does not overwrite the scale
        // that SetAway uses for away and home.
        if (Owner != null) m_PositionAdjuster.LocalScale = Flight.IsUnderSpecialCamera(Target) ? Vector3.Zero : Vector3.One;
    }

    private void SetAway(bool isAway)
    {
        // Scale zero hides it while the object stays active and goes on updating. When away it
        // takes the seat's scale, and so matches a hero of another size.
        Transform.LocalScale = isAway ? m_AttachPosition.LocalScale : Vector3.Zero;
        if (m_ModelWing != null) m_ModelWing.LocalScale = isAway ? Vector3.Zero : Vector3.One;
        if (m_EffectTrail != null) m_EffectTrail.SetActive(isAway);
    }

    private SceneObject? CreateEffect(Transform parent, string name, bool selfManage = false)
    {
        SceneObject? effect = SkillFx.Under(parent, name, selfManage);
        KyBattleUtility.AdaptTeamColor(effect, GroupColorId);
        return effect;
    }

    private void createOutEffect()
    {
        // One puff for as long as the flag stands, however often it is asked for.
        if (m_isShowOutEffect) return;
        m_isShowOutEffect = true;
        KyBattleFactory.CreateEffect("fx_bd00_wing_out", m_trans_center.Position, m_trans_center.Rotation, Transform.LocalScale);
    }

    private void StartAttack(KyBattleHeroControl enemy)
    {
        // Remembered apart from Enemy, so that a change of enemy during the delay cannot turn the
        // blow on somebody the shot was not aimed at.
        m_AttackTarget = enemy;
        m_EffectAttack = CreateEffect(m_trans_tip, "fx_bd00_HA_attack");
        CreateEffect(m_trans_tip, "fx_bd00_HA_attack_root");
        var shot = m_EffectAttack.Part<KyBattleFxMoveToTarget>();
        if (shot != null) shot.SetTarget(enemy.Hero);
        m_attackDelayTimer = m_attackDelay;
    }

    /// <summary>It stays for as long as its shot is seen.</summary>
    private void UpdateAttack(float dt)
    {
        // The timer crosses zero once per shot, so the blow falls once. At 0.05 s a frame, the 0.2
        // s delay takes about four frames.
        if (m_attackDelayTimer > 0)
        {
            m_attackDelayTimer -= dt;
            if (m_attackDelayTimer <= 0 && m_AttackTarget != null)
                Flight.Strike(Owner, m_AttackTarget, m_SoloAttackPowerRate, m_AttackParamBuffer);
        }
        m_SoloAttackTimer -= dt;
        // Gives up when time runs out or the shot's effect has gone. On a copy this call does
        // nothing, so it waits below until a sync changes its enemy.
        if (m_SoloAttackTimer <= 0 || m_EffectAttack == null || !m_EffectAttack.ActiveSelf) SetEnemy(null, allowRemoteUpdate: false);
        // A copy may be told of its next enemy without having heard that the last one was given up.
        if (Enemy != null && Enemy == m_AttackTarget) return;
        m_AttackTarget = null;
        Enter(State.Turning);
    }
}
