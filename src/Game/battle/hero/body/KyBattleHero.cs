using System.Collections;

namespace Vandrix;

/// <summary>A hero's body: its rigid body, model and animator. It moves only when asked to.</summary>
/// <remarks>It runs after the hero's control, which compares the animator's state with the one that the body noted a frame ago.</remarks>
[StepOrder(10)]
public sealed partial class KyBattleHero : KyBattleHeroBase, XeIsReady, IAnimatorHolder
{
    private const float ParameterDampSeconds = 0.1f;

    public float m_hitEffectPosDistRate = 1, m_warpDischargeRadiusRate = 1, m_shadowScale = 1;

    [NotInTemplate] public YbLinkModel m_Model = null!;
    [NotInTemplate] public RigidBody m_Rigidbody = null!;
    [NotInTemplate] public KyBattleHeroAnimation m_heroAnim = null!;
    [NotInTemplate] public LodSwitcher? m_lodSwitcher;
    [NotInTemplate] public MoveParam m_moveParam;

    /// <summary>-1 without that layer.</summary>
    private int m_damageLayerIndex = -1, m_lookAtLayerIndex = -1;

    // As at the end of the last frame.
    private int m_preStateHash, m_preStateTagHash;
    private bool m_isPreInTransition;

    private float m_ForwardAmount, m_SlideAmount, m_MoveSpeed;
    private float m_attackSpeed = 1;
    private bool m_isHitStop, m_hitStopTimerCompletion;
    private float m_hitstopTimer, m_hitstopTime;
    private int m_dashDamageAmount;
    private KyBattleObject? m_nearObj;
    private bool isHeroActionAfterTriggered;
    private int m_releaseFrames;

    public KyBattleHeroAnimation HeroAnimation => m_heroAnim;
    public KyBattleObject? NearObj { get => m_nearObj; set => m_nearObj = value; }
    public float ForwardAmount => m_ForwardAmount;
    public float SlideAmount => m_SlideAmount;
    public float MoveSpeed => m_MoveSpeed;

    /// <summary>How fast the clips of normal attacks play.</summary>
    public float AttackSpeed { get => m_attackSpeed; set => m_attackSpeed = value; }

    public override float animSpeed => IsAttacking() ? m_attackSpeed * base.animSpeed : base.animSpeed;
    public override float HitEffectPosDistRate => m_hitEffectPosDistRate;
    public override float WarpDischargeRadiusRate => m_warpDischargeRadiusRate;

    protected override void onAwake()
    {
        base.onAwake();
        m_Model = GetComponent<YbLinkModel>()!;
        m_Rigidbody = GetComponent<RigidBody>()!;
        m_Rigidbody.Frozen |= FrozenAxes.Rotation;
        m_OrigGroundCheckDistance = m_GroundCheckDistance;
        m_RotY = m_TargetRotY = SignedYaw(Transform.EulerAngles.Y);
        EnableDamageList();
        LAYER_MASK_BG = LayerFlag.DefaultAndStageCollider;
    }

    public void Init(KvBattleHeroAnimationEventReceiver? aReceiver, KvBattleHeroCustomEventReceiver? aCustomEventReceiver) =>
        StartRoutine(WaitInit(aReceiver, aCustomEventReceiver));

    /// <summary>The model's animator has been found.</summary>
    public bool IsReady() => m_heroAnim != null;

    public void SetPlayerInfo(structure.Player aInfo) =>
        SetObjectInfo(battle.TARGET_TYPE.PLAYER, aInfo.user!.userId, aInfo.groupId, aInfo.playerIndex);

    public void SetBattleParam(int aLifeMax) => SetObjectGaugeParam(aLifeMax);
    public void SetRadius(float aRadius) => m_radius = aRadius;
    public void SetDischargeRadius(float aRadius) => m_dischargeRadius = aRadius;
    public void SetHeight(float aHeight) => m_height = aHeight;
    public void SetAttackSpeed(float aSpeed) => m_attackSpeed = aSpeed;

    public override bool CheckHeight(float aDistY)
    {
        float height = Height * Transform.LocalScale.Y;
        return aDistY <= 1.5f * height && aDistY + 0.05f >= -height;
    }

    public override void onDamage(int aDamage)
    {
        base.onDamage(aDamage);
        m_dashDamageAmount += aDamage;
    }

    public int GetDashDamageAmount() => m_dashDamageAmount;
    public void ResetDashDamageAmount() => m_dashDamageAmount = 0;

    /// <summary>Holds the animator for so many seconds of the body's own time.</summary>
    /// <param name="hitStopTimerCompletion">lengthens the stop that runs, and carries what it overshoots into the next one</param>
    public void HitStop(float aTime, bool hitStopTimerCompletion = false)
    {
        m_isHitStop = true;
        m_hitStopTimerCompletion = hitStopTimerCompletion;
        if (hitStopTimerCompletion)
        {
            m_hitstopTime += aTime;
            return;
        }
        Model.Speed = 0;
        m_hitstopTime = aTime;
        m_hitstopTimer = 0;
    }

    public bool IsInHitStop() => m_isHitStop;

    public void ResetHitStopTimer()
    {
        if (!m_isHitStop) m_hitstopTimer = 0;
    }

    /// <summary>A frozen hero keeps its animator's parameters, unless it is dying.</summary>
    public bool ShouldStopAnimator() => IsFreezeDebuff(ignorePending: false) && Hp >= 1 && !IsDeadReserve();

    public override void StopAnimationByFreezeDebuff()
    {
        if (bool_dead && (Model.IsInTransition(0) || IsName(GameStartWaitHash))) return;
        KyBattleHeroControl? player = KyBattleController.GetPlayerHero(Id);
        bool isLocal = player != null && player.IsLocalPlayer;
        if (Hp == 0 && isLocal) return;
        if (player != null && player.Is(MASTER_HERO_ID.HM00) && (IsSpecialAttaking() || IsSpecialAttackEnding())) return;
        if (!CheckPendingFreeze(isLocal)) base.StopAnimationByFreezeDebuff();
    }

    /// <summary>The copy of an invincible hero goes on moving until its owner has frozen it as well.</summary>
    public bool CheckPendingFreeze(bool isLocal) => m_remotePendingFreeze = IsMuteki(checkMutekiTimer: true) && !isLocal;

    protected override void onUpdate()
    {
        base.onUpdate();
        if (!IsReady()) return;
        float dt = deltaTime;
        UpdateMoveAmounts();
        UpdateHitStop(dt);
        if (!m_IsGrounded) HandleAirborneMovement();
        UpdateProbeOfHeroAction();
        UpdateAnimator(dt);
        m_preStateHash = GetStateHash();
        m_preStateTagHash = GetStateTagHash();
        m_isPreInTransition = Model.IsInTransition(0);
        UpdateBuffDebuff();
        UpdateStash(dt);
    }

    protected override void AfterFrameStep()
    {
        isHeroActionAfterTriggered = false;
        DropLostRelease();
    }

    private IEnumerator WaitInit(KvBattleHeroAnimationEventReceiver? aReceiver, KvBattleHeroCustomEventReceiver? aCustomEventReceiver)
    {
        while (m_Model.InstancedSceneObject == null) yield return null;
        SceneObject model = m_Model.InstancedSceneObject;
        animator = model.GetComponent<Animator>();
        if (animator != null)
        {
            m_heroAnim = model.GetOrAddComponent<KyBattleHeroAnimation>();
            m_heroAnim.SetParentBehaviour(this);
            m_heroAnim.SetEventReciver(aReceiver);
            m_heroAnim.SetCustomReceiver(aCustomEventReceiver);
            m_heroAnim.SetFootstepParam(m_heroAnim.Transform);
            m_damageLayerIndex = animator.GetLayerIndex("Damage Layer");
            m_lookAtLayerIndex = animator.GetLayerIndex("LookAt Layer");
            animator.SetLayerWeight(m_lookAtLayerIndex, 1);
        }
        m_lodSwitcher = model.GetComponent<LodSwitcher>();
        springManagers = model.GetComponentsInChildren<SpringManager>();
        lookAtIk = model.GetComponentInChildren<LookAtIk>();
    }

    private void UpdateMoveAmounts()
    {
        Vector3 move = m_moveParam.move + m_moveParam.addMove;
        m_MoveSpeed = m_moveParam.move.Length() + m_moveParam.addMove.Length();
        m_ForwardAmount = move.Z;
        m_SlideAmount = move.X;
    }

    private void UpdateHitStop(float dt)
    {
        if (Model.IsInTransition(0)) m_hitstopTimer = m_hitstopTime;
        if (!m_isHitStop) return;
        if (!m_hitStopTimerCompletion) m_hitstopTimer += dt;
        if (m_hitstopTimer >= m_hitstopTime)
        {
            Model.Speed = base.animSpeed;
            m_hitstopTimer = m_hitStopTimerCompletion ? m_hitstopTimer - m_hitstopTime : 0;
            m_hitstopTime = 0;
            m_isHitStop = false;
            return;
        }
        m_heroAnim.SetAnimatorStateLength();
        Model.Speed = 0;
        if (m_hitStopTimerCompletion) m_hitstopTimer += dt;
    }

    private void UpdateAnimator(float dt)
    {
        if (ShouldStopAnimator()) return;
        Model.SetFloat(move_frontHash, m_ForwardAmount, ParameterDampSeconds, dt);
        Model.SetFloat(move_turnHash, m_TurnAmount, ParameterDampSeconds, dt);
        Model.SetFloat(move_speedHash, m_MoveSpeed, ParameterDampSeconds, dt);
        Model.SetFloat(move_sideHash, m_SlideAmount, ParameterDampSeconds, dt);
        bool_attack = m_moveParam.isAttack;
        bool_stan = m_moveParam.isStan;
        bool_down = m_moveParam.isDown;
        bool_dead = m_moveParam.isDead;
        bool_heroskill_jd = m_moveParam.isRebirth;
        bool_move = m_moveParam.isMove;
        bool_dash = m_moveParam.isDash;
        bool_touch_wall = m_moveParam.isWall;
        bool_gamestart = m_moveParam.isGameStart;
        bool_air = !m_IsGrounded;
        bool_forced_idle = m_moveParam.isForcedIdle;
    }
}
