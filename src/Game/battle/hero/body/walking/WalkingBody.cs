/*
 * Holds the state of a walking body and carries it to the animator. A subclass hands its model to
 * BindModel, which finds the animator and wires up the event receivers, and IsReady is true from
 * then on. In a frame, UpdateMoveAmounts sums up the movement, UpdateAnimator copies the flags
 * that the verbs left in m_moveParam, and NoteState closes the frame by keeping the animator's
 * state for comparison. AfterFrameStep ends the one-frame release flag and counts down a release
 * that was not taken up.
 */
namespace Vandrix;

/// <summary>What a hero's body and a second body have in common: a rigid body that stands and turns, and an animated model.</summary>
public abstract partial class WalkingBody : KyBattleHeroBase, XeIsReady, IAnimatorHolder
{
    public float m_hitEffectPosDistRate = 1, m_warpDischargeRadiusRate = 1;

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
    /// <summary>
    /// Sum of all damage since the last ResetDashDamageAmount, whether or not the hero was dashing:
    /// hits of 30 and 50 after a reset give 80. Whoever measures one dash has to reset it first.
    /// </summary>
    private int m_dashDamageAmount;
    private KyBattleObject? m_nearObj;
    private bool isHeroActionAfterTriggered;
    /// <summary>
    /// The trigger of the latest release, and how many frames outside the hero action it may still
    /// wait. At 0 nothing is being watched.
    /// </summary>
    private int m_releaseTrigger, m_releaseFrames;

    public KyBattleHeroAnimation HeroAnimation => m_heroAnim;
    public KyBattleObject? NearObj { get => m_nearObj; set => m_nearObj = value; }
    public float ForwardAmount => m_ForwardAmount;
    public float SlideAmount => m_SlideAmount;
    public float MoveSpeed => m_MoveSpeed;

    /// <summary>How fast the clips of normal attacks play.</summary>
    public float AttackSpeed { get => m_attackSpeed; set => m_attackSpeed = value; }

    /// <summary>
    /// The attack speed multiplies the base speed and does not replace it: 1.5 on a base of 0.8
    /// plays an attack at 1.2, while other clips stay at 0.8.
    /// </summary>
    public override float animSpeed => IsAttacking() ? m_attackSpeed * base.animSpeed : base.animSpeed;
    public override float HitEffectPosDistRate => m_hitEffectPosDistRate;
    public override float WarpDischargeRadiusRate => m_warpDischargeRadiusRate;

    /// <summary>None until it has been made.</summary>
    protected abstract SceneObject? ModelObject { get; }

    protected override void onAwake()
    {
        base.onAwake();
        m_Rigidbody = GetComponent<RigidBody>()!;
        // Adds to the axes that are already frozen. Physics may not turn or tip the body, whose
        // yaw is kept in m_RotY and m_TargetRotY.
        m_Rigidbody.Frozen |= FrozenAxes.Rotation;
        m_OrigGroundCheckDistance = m_GroundCheckDistance;
        // Current and target yaw start equal, so a new body has no turn left to make.
        m_RotY = m_TargetRotY = SignedYaw(Transform.EulerAngles.Y);
        EnableDamageList();
        LAYER_MASK_BG = LayerFlag.DefaultAndStageCollider;
    }

    /// <summary>The model's animator has been found.</summary>
    public bool IsReady() => m_heroAnim != null;

    /// <summary>
    /// The user must be present in the record, as its id is read without a test.
    /// </summary>
    public void SetPlayerInfo(structure.Player aInfo) =>
        SetObjectInfo(battle.TARGET_TYPE.PLAYER, aInfo.user!.userId, aInfo.groupId, aInfo.playerIndex);

    public void SetBattleParam(int aLifeMax) => SetObjectGaugeParam(aLifeMax);
    public void SetRadius(float aRadius) => m_radius = aRadius;
    public void SetDischargeRadius(float aRadius) => m_dischargeRadius = aRadius;
    public void SetHeight(float aHeight) => m_height = aHeight;
    public void SetAttackSpeed(float aSpeed) => m_attackSpeed = aSpeed;

    public override void onDamage(int aDamage)
    {
        base.onDamage(aDamage);
        m_dashDamageAmount += aDamage;
    }

    public int GetDashDamageAmount() => m_dashDamageAmount;
    public void ResetDashDamageAmount() => m_dashDamageAmount = 0;

    /// <summary>A frozen hero keeps its animator's parameters, unless it is dying.</summary>
    public bool ShouldStopAnimator() => IsFreezeDebuff(ignorePending: false) && Hp >= 1 && !IsDeadReserve();

    protected override void AfterFrameStep()
    {
        // Cleared only after the frame's step, so that code running earlier in the frame can still
        // see a release.
        isHeroActionAfterTriggered = false;
        DropLostRelease();
    }

    protected void BindModel(
        SceneObject model, KvBattleHeroAnimationEventReceiver? aReceiver, KvBattleHeroCustomEventReceiver? aCustomEventReceiver)
    {
        animator = model.GetComponent<Animator>();
        // Without an animator m_heroAnim stays unset and IsReady stays false, yet the parts looked
        // up after this block are still taken from the model.
        if (animator != null)
        {
            // Takes a component that the model already has, so binding the same model again does
            // not add a second one.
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

    protected void UpdateMoveAmounts()
    {
        Vector3 move = m_moveParam.move + m_moveParam.addMove;
        // Adds the two lengths, not the length of the sum, so opposite movements do not cancel out
        // here. A move of 3 forward with an added 3 backward gives speed 6, but a forward amount
        // of 0.
        m_MoveSpeed = m_moveParam.move.Length() + m_moveParam.addMove.Length();
        m_ForwardAmount = move.Z;
        m_SlideAmount = move.X;
    }

    protected void UpdateAnimator(float dt)
    {
        // Leaving here keeps every parameter as it was. Flags set by verbs in the meantime wait in
        // m_moveParam and arrive once the freeze ends.
        if (ShouldStopAnimator()) return;
        SetGait(this, dt);
        bool_attack = m_moveParam.isAttack;
        bool_stan = m_moveParam.isStan;
        bool_down = m_moveParam.isDown;
        bool_dead = m_moveParam.isDead;
        // Rebirth has no parameter of its own name: the animator learns of it through this one.
        bool_heroskill_jd = m_moveParam.isRebirth;
        bool_move = m_moveParam.isMove;
        bool_dash = m_moveParam.isDash;
        bool_touch_wall = m_moveParam.isWall;
        bool_gamestart = m_moveParam.isGameStart;
        // Comes from the ground check and not from a verb, so a body can be in the air during any
        // of the other states.
        bool_air = !m_IsGrounded;
        bool_forced_idle = m_moveParam.isForcedIdle;
    }

    /// <summary>The last thing in a frame: the next one compares the animator's state with it.</summary>
    protected void NoteState()
    {
        m_preStateHash = GetStateHash();
        m_preStateTagHash = GetStateTagHash();
        // Asks about layer 0 only. A blend on the damage or look-at layer does not count as a
        // transition.
        m_isPreInTransition = Model.IsInTransition(0);
    }
}
