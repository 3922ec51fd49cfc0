/*
 * Sets up the second body, holds its tuning values and passes the hero's commands on to it.
 * CreationStep finds the components; SetUp then binds the body to its owner and runs Initialize,
 * on which the frame and fixed steps rely. Setting supplies the rates for speed, healing and
 * dashing. Calls for the start, win and taunt first warp the body onto its hero and then start the
 * animation, and a "heal" command that comes back through SendCustom becomes a heal for her.
 */
namespace Vandrix;

/// <summary>Leads a hero's second body: it follows her, heals her when it stands near, and shares her entrance, fall and win.</summary>
[StepOrder(-5)]
public sealed partial class KyBattleHeroVarideControl
    : CompanionControl, IHeroCompanion, ISynchronizableHeroComponent, KvBattleHeroCustomEventReceiver
{
    private const int FootstepGroup = (int)MASTER_SOUND_ID.SE_FOOTSTEP;

    /// <summary>
    /// Lives beside the body and not under it once Initialize has run, so warps, moves and Dispose
    /// must each deal with it separately.
    /// </summary>
    [TemplateField(Required = true)] public NavAgent m_agent = null!;
    [TemplateField(Required = true)] public CapsuleCollider m_colliderDamage = null!;

    /// <summary>
    /// Takes effect when it is larger than the current heal distance; at 0 the heal distance
    /// decides where the body stops.
    /// </summary>
    public float m_stopDistanceAtHero;
    /// <summary>Seconds inside a wall after which it jumps back to its hero.</summary>
    public float m_wallWarpTime = 5;
    /// <summary>From so far behind it dashes, and jumps back.</summary>
    public float m_dashDistance = 8, m_warpDistance = 20;
    /// <summary>Seconds between two looks at that distance.</summary>
    public float m_moveStateUpdateTime = 1.5f;
    /// <summary>A jump back waits so many seconds, and ends so high above the hero.</summary>
    public float m_warpDelay = 0.5f, m_warpHeight = 3;
    /// <summary>Where it stands after the hero's special, seen from her.</summary>
    public Vector3 m_hsEndAdjustPos = new(0.7f, 0, 0);
    /// <summary>
    /// Seconds of a partial path before the jump back. ChooseGait tests it at its own interval and
    /// while the hero is on the ground, so the jump may come later.
    /// </summary>
    public float m_targetIsUnreachableTime = 1.5f;

    /// <summary>It grows with the battle's speed, up to a limit.</summary>
    public float m_healDistance = 2, m_healDistanceGameSpeedRate = 0.25f, m_healDistanceMax = 3;
    /// <summary>While the hero stands still.</summary>
    public float m_merrikStopHealDistance = 3.5f;

    /// <summary>Seconds after a respawn in which received places are ignored.</summary>
    public float m_respawnRemoteSyncOffTime = 1;
    /// <summary>How far it looks for a lost navigation mesh at first and after so many seconds.</summary>
    public float m_navmeshCheckMinDistance = 0.5f, m_navmeshCheckMaxDistance = 2, m_navmeshCheckDistanceMaxTime = 10;
    /// <summary>The speed at which it makes room for heroes.</summary>
    public float m_dischargePower = 0.4f;

    [NotInTemplate] public KyBattleHeroVaride m_heroVaride = null!;

    private readonly DISABLE_COLLIDER_REASON m_disabeleColliderReason = new();
    /// <summary>
    /// Null until SetUp; the steps and the belt check test for that, since they can run earlier.
    /// </summary>
    private KyBattleHeroControl m_owner = null!;
    private KyBattleHeroVarideFactory m_varideFactory = null!;
    private KyBattleHeroEffect m_effect = null!;
    private KyHeroFaceTextureController? m_heroFaceTextureController;
    private KyBattleHeroTargetUI? m_targetUi;
    private LodSwitcher? m_lodSwitcher;
    /// <summary>
    /// Filled by LookUpLayers.
    /// </summary>
    private int LAYER_ID_DEFAULT, LAYER_ID_BG, LAYER_ID_BULLETOBJ, LAYER_MASK_BG;
    /// <summary>
    /// The heal rate is 0 until Setting is called, so a heal before that has no power.
    /// </summary>
    private float m_speedRate = 1, m_healRate, m_dashRate = 1;
    /// <summary>
    /// The two squares are taken once in CreationStep; a later change of the public distances does
    /// not reach them.
    /// </summary>
    private float m_sqrDashDistance, m_sqrWarpDistance, m_firstHealDistance;

    public KyBattleHeroVaride HeroVaride => m_heroVaride;
    public KyHeroFaceTextureController? HeroFaceTextureController => m_heroFaceTextureController;
    public KyBattleFxHeroExecSkillAura? m_BattleFxHeroExecSkillAura { get; private set; }
    public DISABLE_COLLIDER_REASON DisableColliderReason => m_disabeleColliderReason;
    /// <summary>
    /// False without an owner, so a shared warp before SetUp does nothing.
    /// </summary>
    public bool IsLocalOwner => m_owner != null && m_owner.IsLocalPlayer;
    /// <summary>
    /// When this is false the body brakes to a stop on the ground instead of walking.
    /// </summary>
    public bool CanMove => !m_isDead && KyBattleController.IsGameStarted && !KyBattleController.IsGameEnded;

    protected override KyBattleHeroControl Owner => m_owner;
    protected override KyBattleHeroEffect EffectPlayer => m_effect;
    protected override KyHeroFaceTextureController? Face => m_heroFaceTextureController;

    private Vector3 Position => Transform.Position;
    private Transform OwnerPlace => m_owner.Transform;

    protected override void CreationStep()
    {
        m_heroVaride = GetComponent<KyBattleHeroVaride>()!;
        m_effect = GetComponent<KyBattleHeroEffect>()!;
        m_sqrDashDistance = m_dashDistance * m_dashDistance;
        m_sqrWarpDistance = m_warpDistance * m_warpDistance;
        KyBattleUtility.ChangeNavMeshAgentTypeIfNeeded(m_agent);
    }

    public void SetUp(KyBattleHeroControl owner)
    {
        m_owner = owner;
        m_targetObj = owner.Hero;
        // Both start at the hero. Left at zero, m_remotePos would draw a copy towards the world's
        // origin until the first place is received.
        m_remotePos = m_targetPos = owner.Hero.Transform.Position;
        Initialize();
    }

    /// <summary>Takes its shadow out of a copy of the template.</summary>
    public void InitializeBeforeSetPlayer(SceneObject? containerTemplate)
    {
        // Looked up before the template is tested, because SetRendererEnable needs it even when
        // there is no target UI.
        m_lodSwitcher = GetComponentInChildren<LodSwitcher>();
        if (containerTemplate == null) return;

        SceneObject container = Copy(containerTemplate);
        // Inactive children are searched too, so a UI that the template keeps switched off is
        // found.
        m_targetUi = container.GetComponentInChildren<KyBattleHeroTargetUI>(includeInactive: true);
        if (m_targetUi != null)
        {
            m_targetUi.Initialize(m_heroVaride);
            m_targetUi.SetPivot(m_heroVaride);
        }
        // The rest of the copied container is not needed; the UI has been initialized and given
        // its pivot before this.
        Destroy(container);
    }

    /// <param name="speedRate">times the speeds of the hero's move rows</param>
    /// <param name="healRate">the share of the hero's life that one heal gives</param>
    /// <param name="dashRate">a further factor for its dash</param>
    public void Setting(float speedRate, float healRate, float dashRate)
    {
        m_speedRate = speedRate;
        m_healRate = healRate;
        m_dashRate = dashRate;
    }

    public void GameStart(bool isFront)
    {
        // The place must be set first, so that the event starts where the hero stands.
        WarpEqualOwner();
        m_heroVaride.GameStartEvent(isFront);
    }

    public void GameWin(int rank, bool isOther)
    {
        // Drops the reasons for a disabled collider that were gathered in battle before the win
        // scene begins.
        m_disabeleColliderReason.Reset();
        WarpEqualOwner();
        m_heroVaride.GameWin(rank);
    }

    public void GameLose() => m_heroVaride.SceneObject.SetActive(false);

    public void Taunt()
    {
        WarpEqualOwner();
        m_heroVaride.Taunt();
    }

    public void CancelTaunt() => m_heroVaride.CancelTaunt();
    public void SpecialAttack() => m_heroVaride.Special();
    public void SetAnimationUpdateAlways(bool isAlways) => m_heroVaride.SetAnimationUpdateAlways(isAlways);
    /// <summary>
    /// A shared jump: the hero's client carries it out and counts it, and the copies follow when
    /// the count reaches them.
    /// </summary>
    public void WarpAlong() => WarpBackOwnerJump(true);
    public void SetFallsThroughFloor(bool falls) =>
        m_disabeleColliderReason.SetFlag(DISABLE_COLLIDER_REASON.TYPE_FALL_DEATH_DEBUFF, falls);
    public void SetEnableColliderDamage(bool isEnable) => m_colliderDamage.Enabled = isEnable;
    public bool IsEnableColliderDamage() => m_colliderDamage.Enabled;

    public void SetRendererEnable(bool enable)
    {
        // Hiding affects the drawing, not the steps: a dead body is still updated and can be shown
        // again by Respawn.
        YbUtility.SetComponentEnable(m_lodSwitcher, enable);
        YbUtility.SetRendererEnable(SceneObject, enable);
    }

    public void Dispose()
    {
        if (m_targetUi != null) Destroy(m_targetUi.SceneObject);
        // Destroying the body would leave the agent behind, since it hangs under the body's
        // parent.
        if (m_agent != null) Destroy(m_agent.SceneObject);
        Destroy(SceneObject);
    }

    public override void SendTrg(HeroTrgEvent aTrig)
    {
        if (aTrig.type == (int)HeroEventType.LODAutoOn) m_heroVaride.ReleaseFixedLODLevel();
    }

    public override void SendFootStepSE(Transform? aBase, ref Vector3 aOffset) =>
        SendSE(aBase, "", 0, FootstepGroup, ref aOffset, false, 0);

    public void SendCustom(string aCommand, string[] aStringParams, int[] aIntParams, float[] aFloatParams)
    {
        if (aCommand != "heal") return;

        KyBattleHero hero = m_owner.Hero;
        // The hero is both owner and sender, so the heal counts as one that she gives herself.
        var heal = new AttackParam { owner = hero, sender = hero, attr = ATK_ATTR.HEAL };
        // With a rate of 0.05 and a maximum of 2000 the power is 100, whatever life she has left.
        heal.SetAndFixOverflowPower(m_healRate * hero.MaxHp);
        // The score counts heals, not points of life, and leaves out one given at full life; the
        // heal itself is sent in either case.
        if (hero.GetRatioHp() < 1) m_owner.BattlePlayer.m_battlePlayerScore.AddHeroSkillHealCount(1);
        KyBattleController.NotifyAttack(m_owner, hero, ref heal, null);
    }

    private void Initialize()
    {
        // The order matters from here on: the factory has to be found before Init can be given a
        // model made from its template, and the children are searched for the face controller
        // after that model has been attached.
        m_owner.Equipment.Synchronize(this);
        m_owner.Companions.Join(this);
        m_varideFactory = m_owner.GetComponent<KyBattleHeroVarideFactory>()!;
        m_heroVaride.Init(this, this, CopyModel(m_varideFactory.TemplateVaride, Transform));
        // Clears one bit of the mask, so neither paths nor searches for a place on the mesh use
        // the "Fly" area. If its index were 3, the bit would be 8.
        m_agent.AreaMask &= ~(1 << NavMesh.AreaFromName("Fly"));
        LookUpLayers();
        m_heroFaceTextureController = GetComponentInChildren<KyHeroFaceTextureController>();
        m_effect.SetupInfo(m_owner, (EGroupId)m_owner.Hero.GroupId, isSubHero: false);
        m_curMove = m_walkingMove = MoveOf(KyBattleHeroBase.MoveHash);
        // Stays null when the hero has no dash row; ChooseGait then keeps to walking at any
        // distance.
        m_dashMove = MoveOf(KyBattleHeroBase.DashHash);
        // As a child the agent would be dragged along by each move of the body, on top of its own
        // moves.
        m_agent.Transform.Parent = Transform.Parent;
        m_BattleFxHeroExecSkillAura = AddAura(SceneObject, m_owner);
        // FrameStep overwrites m_healDistance, so the configured value is kept here as its base.
        m_firstHealDistance = m_healDistance;
        m_disabeleColliderReason.SetCollider(m_colliderDamage);
    }

    private void LookUpLayers()
    {
        LAYER_ID_DEFAULT = LayerMask.NameToLayer("Default");
        LAYER_ID_BG = LayerMask.NameToLayer("StageCollider");
        LAYER_ID_BULLETOBJ = LayerMask.NameToLayer("BulletObj");
        // Each id becomes one bit: ids 0 and 8 would give 1 + 256 = 257. The casts for floors and
        // walls use this mask.
        LAYER_MASK_BG = 1 << LAYER_ID_DEFAULT | 1 << LAYER_ID_BG;
    }

    /// <summary>
    /// Goes in two steps, from hero and state to a state row and from its move type to the move
    /// row; a missing state row gives null.
    /// </summary>
    private KyMasterDataHeroMoveRecord? MoveOf(int stateHash) =>
        KyMasterDataHeroState.GetById(m_owner.HeroId, stateHash) is { } state ? KyMasterDataHeroMove.GetById(state.move_type) : null;

    /// <summary>
    /// Drops the height, for distances and directions that count on the ground plane.
    /// </summary>
    private static Vector3 Flat(Vector3 v) => v with { Y = 0 };
}
