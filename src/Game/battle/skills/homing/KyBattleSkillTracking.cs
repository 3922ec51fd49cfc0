/*
 * Drives a body towards its target with the help of a nav agent that walks apart from it. SetUp
 * hands over the owner, the body, the times and the callbacks; it must come before the other calls
 * that touch the body. FrameStep then runs the timer, fires the callbacks and gives the agent a
 * new goal, while FixedStep moves the body through CheckSurface and Move. Where the owner is not
 * the local player, the body is also drawn to the place last given to UpdateRemotePos.
 */
namespace Vandrix;

/// <summary>Drives a skill object's body after its target for a time, along the way that an agent finds.</summary>
public sealed partial class KyBattleSkillTracking : Component, IColliderHitListner
{
    /// <summary>A copy takes its owner's timer when they differ by more, and jumps to its owner's place from so far off.</summary>
    private const float TimerTolerance = 0.5f, JumpDistance = 10;
    /// <summary>
    /// The second is how far from the target a point of the mesh may lie and still serve as the
    /// agent's goal.
    /// </summary>
    private const float FirstStoppingDistance = 8, TargetSearchRadius = 3;

    [TemplateField(Required = true)] public NavAgent m_agent = null!;
    public float m_StopDist = 0.2f;

    /// <summary>Degrees a second.</summary>
    public float m_rotSpeed = 360;

    private KyBattleHeroControl m_owner = null!;
    private KySkillParamGrowth m_skillParamGrowth = null!;
    private KyBattleObject? m_target;
    private RigidBody m_rigidbody = null!;
    private Action? m_trackingEndCallBack, m_targetLostCallBack;
    private float m_trackingTime, m_trackingTimer, m_maxSpeed;
    /// <summary>
    /// Tracking starts stopped, so FrameStep does nothing before SetUp. m_isTracking only says that
    /// the end callback is still due.
    /// </summary>
    private bool m_isTracking, m_stopTracking = true, m_trackStartVoice;
    private Vector3 m_remotePos, m_prePos;

    public KyBattleObject? Target => m_target;

    private Vector3 BodyPosition => m_rigidbody.Transform.Position;
    private bool IsAgentPlaced => m_agent.Enabled && (m_agent.IsOnMesh || m_agent.IsOnLink);
    private bool IsCopy => m_owner != null && !m_owner.IsLocalPlayer;

    /// <param name="targetLostCallBack">called in every frame in which the target is lost</param>
    public void SetUp(KyBattleHeroControl owner, KySkillParamGrowth skillParamGrowth, KyBattleObject? target, float trackingTime,
        float maxSpeed, RigidBody rigidbody, Action? trackingEndCallBack, bool stopTracking, bool trackStartVoice,
        Action? targetLostCallBack)
    {
        m_owner = owner;
        m_skillParamGrowth = skillParamGrowth;
        m_target = target;
        m_trackingTime = trackingTime;
        m_maxSpeed = maxSpeed;
        m_rigidbody = rigidbody;
        m_trackingEndCallBack = trackingEndCallBack;
        m_stopTracking = stopTracking;
        m_trackStartVoice = trackStartVoice;
        m_targetLostCallBack = targetLostCallBack;
        // Contacts arrive at the body's own object, so the sensor sits there. A sensor already
        // present is reused, and this listener replaces its former one.
        rigidbody.SceneObject.GetOrAddComponent<KyColliderHitSensor>().SetListner(this);
        m_trackingTimer = 0;
        m_isTracking = true;
        // Comes last because it reads the place of the body stored above.
        Initialize();
    }

    public void SetStopTracking(bool stopTracking)
    {
        // Stopping halts FrameStep, and the timer with it, but FixedStep still runs.
        m_stopTracking = stopTracking;
        m_rigidbody.Velocity = Vector3.Zero;
        // The agent is a separate object and may stand elsewhere by now, so it resumes from the
        // body's place.
        if (!stopTracking) m_agent.Warp(BodyPosition);
    }

    public void SetNewTarget(KyBattleObject? target) => m_target = target;
    public float GetTrackingTimer() => m_trackingTimer;

    public void UpdateRemoteTrackingTimer(float time)
    {
        // Small differences are left alone: at 1.2 a told 1.5 is ignored, but 2.0 is taken. A NaN
        // or infinite time is dropped.
        if (IsCopy && float.IsFinite(time) && MathF.Abs(time - m_trackingTimer) > TimerTolerance) m_trackingTimer = time;
    }

    public void UpdateRemotePos(Vector3 remotePos)
    {
        // One NaN or infinite component makes the squared length non-finite too, so a single test
        // covers all three. The former place is then kept.
        if (float.IsFinite(remotePos.LengthSquared())) m_remotePos = remotePos;
    }

    public void Warp(Vector3 _pos) => m_rigidbody.Transform.Position = _pos;

    public bool IsTatgetLostCheck()
    {
        if (m_target == null) return true;
        // A target without a hero control skips the next test and is judged by the last one only.
        KyBattleHeroControl? hero = KyBattleUtility.ControlOf(m_target);
        if (hero != null && hero.Rule.IsRunningHome) return true;
        return m_target.IsHide() || m_target.IsInvisible() || m_target.Hp <= 0 || m_target.IsDeadReserve() || m_target.IsVuvudiruStun()
            || m_target.IsFallDeathDebuff;
    }

    protected override void FrameStep()
    {
        if (m_stopTracking) return;
        // The callback may set a new target; the rest of this frame then uses it, because m_target
        // is read again below.
        if (m_targetLostCallBack is not null && IsTatgetLostCheck()) m_targetLostCallBack();
        if (m_trackStartVoice) PlayStartVoice();
        m_trackingTimer += KyGameTimer.Game.deltaTime;
        if (m_isTracking && m_trackingTimer > m_trackingTime)
        {
            // Cleared before the call, so that a callback which starts a new tracking through
            // SetUp does not have its flag wiped afterwards.
            m_isTracking = false;
            m_trackingEndCallBack?.Invoke();
        }
        if (m_target == null || !IsAgentPlaced) return;
        Vector3 goal = m_target.Transform.Position;
        bool isNearMesh = NavMesh.SamplePosition(goal, out Vector3 onMesh, TargetSearchRadius, m_agent.AreaMask);
        m_agent.SetDestination(isNearMesh ? onMesh + Vector3.UnitY * 0.001f : goal);
    }

    protected override void FixedStep()
    {
        if (m_rigidbody == null) return;
        float dt = KyGameTimer.Game.deltaTime;
        CheckSurface(dt);
        Move(dt);
        // Runs after Move, so the correction starts from where this step has brought the body.
        if (IsCopy) FollowRemotePos(dt);
        m_wallList.Clear();
    }

    protected override void DestructionStep()
    {
        // Initialize has taken the agent out of this object's hierarchy, so it would outlive this
        // component if it were not destroyed here.
        if (m_agent != null) Destroy(m_agent.SceneObject);
    }

    /// <summary>The agent walks by itself, beside the body: as its child it would be moved twice.</summary>
    private void Initialize()
    {
        m_agent.Transform.SetParent(null);
        KyBattle3dRoot.Regist(m_agent.SceneObject, true);
        // Clears one bit and keeps the others: if the area had index 3, the bit of value 8 would
        // go.
        m_agent.AreaMask &= ~(1 << NavMesh.AreaFromName("Fly"));
        m_agent.StoppingDistance = FirstStoppingDistance;
        // A copy starts with no gap to close, rather than being pulled to the origin before the
        // first remote place arrives.
        m_remotePos = m_prePos = BodyPosition;
        KyBattleUtility.ChangeNavMeshAgentTypeIfNeeded(m_agent);
    }

    private void PlayStartVoice()
    {
        // Dropped before the tests, so a skill that has no voice is not tested again in each
        // frame.
        m_trackStartVoice = false;
        if (m_owner == null || m_skillParamGrowth.SkillParamLink!.id != (int)MASTER_CARD_ID.HR_PASSIVE37) return;
        if (KyBattleUtility.GetVoiceRecordRandom(m_owner.BattlePlayer, (int)MASTER_SOUND_ID.VO_PASSIVE) is { } voice)
            KyAudioManager.PlayVoice3D(voice.file, Transform.Position, aBase: Transform, isAttach: true);
    }

    private void FollowRemotePos(float dt)
    {
        Vector3 gap = m_remotePos - BodyPosition;
        if (gap == Vector3.Zero) return;
        // With a top speed of 10 and a step of 0.02, a gap of 0.1 is closed at once, one of 5
        // shrinks by 0.1, and one of 12 is jumped.
        bool jumps = gap.Length() < m_maxSpeed * dt || gap.Length() >= JumpDistance;
        Vector3 step = jumps ? gap : gap * MathF.Min(1, dt);
        m_rigidbody.Transform.Position += step;
        // Takes the same step as the body, so that the distance between the two is not changed by
        // the correction.
        m_prePos += step;
    }
}
