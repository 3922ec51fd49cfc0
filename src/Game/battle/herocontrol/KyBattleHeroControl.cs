using System.Collections;
using static Vandrix.KyBattleHeroBase;

namespace Vandrix;

/// <summary>Decides what a hero does: by stick, by the computer, or after the messages of the client that owns it.</summary>
/// <remarks>It runs before its body, which forgets the state of the last frame at the end of its own step.</remarks>
[StepOrder(-10)]
public partial class KyBattleHeroControl
    : Component, KvBattleHeroAnimationEventReceiver, KvBattleHeroCustomEventReceiver, IHeroCustomLevelComponent
{
    public const float HeroActionTargetPositionOffestLength = 10;
    internal const int NoSlot = -1;

    // Set by the template
    public NavAgent m_agent = null!;

    /// <summary>The body, where normal attacks find their targets, and what keeps heroes apart.</summary>
    public CapsuleCollider m_colliderDamage = null!, m_colliderAttack = null!, m_dischargeArea = null!;
    public KyBattleHeroTargetUI? m_targetUi;

    /// <summary>The speed at which overlapping heroes part.</summary>
    public float m_dischargePower = 0.3f;

    /// <summary>How much of the attack range lies ahead of the hero, and not around it.</summary>
    public float m_attackAreaOffsetRate = 0.5f;

    /// <summary>So near to a land a hero walks straight at it.</summary>
    public float m_ignoreAgentDist = 8;
    public float m_stopDistanceAtFriendLand = 3, m_stopDistanceAtHero;

    internal static readonly int LAYER_ID_DEFAULT = LayerMask.NameToLayer("Default"), LAYER_ID_KILLEROBJ = LayerMask.NameToLayer("KillerObj");
    internal static readonly int LAYER_ID_HIDEAREA = LayerMask.NameToLayer("HideArea"), LAYER_ID_BG = LayerMask.NameToLayer("StageCollider");
    internal static readonly int LAYER_ID_ATTACK = LayerMask.NameToLayer("Attack"), LAYER_ID_BULLETOBJ = LayerMask.NameToLayer("BulletObj");
    internal static readonly int LAYER_ID_LIVEAREA = LayerMask.NameToLayer("LiveArea");
    internal static readonly int LAYER_MASK_BG = 1 << LAYER_ID_DEFAULT | 1 << LAYER_ID_BG;

    // Neighbours on the same object
    protected KyBattleHero m_hero = null!;
    private KyBattleHeroParam m_heroParam = null!;
    private KyBattleHeroEffect m_effect = null!;
    private KyBattleHeroCustom m_custom = null!;
    private KyBattlePlayer m_battlePlayer = null!;
    private readonly DISABLE_COLLIDER_REASON m_disabeleColliderReason = new();
    private readonly Dictionary<int, Action<float>> m_dicActionFunc = [];
    private readonly HeroTopic[] m_topics;

    public KyBattleHeroControl() => m_topics =
    [
        Walls = new(this),
        Areas = new(this),
        Belts = new(this),
        Parting = new(this),
        Pushes = new(this),
        Fence = new(this),
        Walk = new(this),
        Agent = new(this),
        Copy = new(this),
        Track = new(this),
        Dash = new(this),
        Feet = new(this),
        Neighbour = new(this),
        Combo = new(this),
        Buffs = new(this),
        Hindrances = new(this),
        Freeze = new(this),
        Form = new(this),
        Passive = new(this),
        Gaze = new(this),
        View = new(this),
        Marks = new(this),
        Blows = new(this),
        Reactions = new(this),
        Stick = new(this),
        Targets = new(this),
        Aim = new(this),
        Search = new(this),
        Cards = new(this),
        Triggers = new(this),
        Numbers = new(this),
        Hits = new(this),
        Attacks = new(this),
        DashAttacks = new(this),
        SpecialSkill = new(this),
        Hold = new(this),
        Taunting = new(this),
        Computer = new(this),
        Capture = new(this),
        State = new(this),
        Equipment = new(this),
        Companions = new(this),
        Death = new(this),
        Ceremony = new(this),
    ];

    public HeroBlows Blows { get; }
    public HeroReactions Reactions { get; }
    public HeroCombo Combo { get; }
    public HeroBuffs Buffs { get; }
    public HeroHindrances Hindrances { get; }
    public HeroFreeze Freeze { get; }
    public HeroForm Form { get; }
    public HeroPassive Passive { get; }
    public HeroGaze Gaze { get; }
    public HeroCamera View { get; }
    public HeroMarks Marks { get; }
    public HeroWalls Walls { get; }
    public HeroAreas Areas { get; }
    public HeroBelts Belts { get; }
    public HeroParting Parting { get; }
    public HeroPushes Pushes { get; }
    public HeroStick Stick { get; }
    public HeroTargets Targets { get; }
    public HeroAim Aim { get; }
    public HeroSearch Search { get; }
    public HeroCards Cards { get; }
    public ClipTriggers Triggers { get; }
    public SkillObjectNumbers Numbers { get; }
    public HeroHits Hits { get; }
    public HeroAttacks Attacks { get; }
    public HeroDashAttacks DashAttacks { get; }
    public HeroSpecial SpecialSkill { get; }
    public HeroHold Hold { get; }
    public HeroTaunt Taunting { get; }
    public ComputerPlay Computer { get; }
    public HeroCapture Capture { get; }
    public HeroFence Fence { get; }
    public HeroWalk Walk { get; }
    public HeroAgent Agent { get; }
    public HeroCopy Copy { get; }
    public HeroTrack Track { get; }
    public HeroDash Dash { get; }
    public HeroFeet Feet { get; }
    public HeroNeighbour Neighbour { get; }
    public HeroState State { get; }
    public HeroEquipment Equipment { get; }
    public HeroCompanions Companions { get; }
    public HeroDeath Death { get; }
    public HeroCeremony Ceremony { get; }

    /// <summary>What this hero does otherwise than all others.</summary>
    protected internal HeroRule Rule { get; private set; } = null!;

    internal void Forget(Moment moment)
    {
        Rule.Forget(moment);
        foreach (HeroTopic topic in m_topics) topic.Forget(moment);
    }

    /// <summary>Finds the parts that a template has not named.</summary>
    protected void Reset()
    {
        m_agent = GetComponentInChildren<NavAgent>(includeInactive: true)!;
        m_colliderDamage = GetComponent<CapsuleCollider>()!;
        InitializeDisableColliderReason();
        Transform? discharge = Transform.Find("DischageArea");
        if (discharge != null) m_dischargeArea = discharge.GetComponent<CapsuleCollider>()!;
        Transform? attack = Transform.Find("AttackArea");
        if (attack != null) m_colliderAttack = attack.GetComponent<CapsuleCollider>()!;
        Transform? shadow = Transform.Find("Shadow");
        if (shadow != null) m_targetUi = shadow.GetComponent<KyBattleHeroTargetUI>();
    }

    protected override void CreationStep()
    {
        m_hero = GetComponent<KyBattleHero>()!;
        m_heroParam = GetComponent<KyBattleHeroParam>()!;
        m_effect = GetComponent<KyBattleHeroEffect>()!;
        m_custom = SceneObject.GetOrAddComponent<KyBattleHeroCustom>();
        Rule = SceneObject.GetOrAddComponent<HeroRule>();
        AddStateHandlers();
        KyBattleUtility.ChangeNavMeshAgentTypeIfNeeded(m_agent);
    }

    private void AddStateHandlers()
    {
        m_dicActionFunc[DeadHash] = Death.ActionDead;
        m_dicActionFunc[CaptureHash] = Capture.ActionCaptureLand;
        m_dicActionFunc[StanHash] = HeroReactions.ActionStan;
        m_dicActionFunc[MidDamageHash] = Reactions.ActionMidDamage;
        m_dicActionFunc[LargeDamageHash] = Reactions.ActionLargeDamage;
        m_dicActionFunc[DashDamageHash] = Reactions.ActionDashDamage;
        m_dicActionFunc[GameStartHash] = ActionWaitStartGame;
        m_dicActionFunc[SpecialSkillHash] = SpecialSkill.ActionSpecialAttack;
        m_dicActionFunc[SpecialSkill_EndHash] = SpecialSkill.ActionSpecialSkillEnd;
        m_dicActionFunc[SkillHash] = ActionSkillAttack;
        m_dicActionFunc[AttackHash] = Attacks.ActionAttack;
        m_dicActionFunc[DashAttackHash] = DashAttacks.ActionDashAttack;
        m_dicActionFunc[RespawnHash] = Death.ActionRespawn;
        m_dicActionFunc[HeroActionHash] = Hold.ActionHeroAction;
        m_dicActionFunc[HeroActionAfterHash] = HeroHold.ActionHeroActionAfter;
        m_dicActionFunc[DashSkillJumpHash] = DashAttacks.ActionDashSkillJump;
        m_dicActionFunc[TauntHash] = ActionTaunt;
    }

    protected override void StartStep()
    {
        m_hero.Init(this, this);
        m_agent.AreaMask &= ~(1 << NavMesh.AreaFromName("Fly"));
        m_agent.Transform.Parent = Transform.Parent;
        Targets.MoveTo(Position);
        PrepareColliders();
        foreach (HeroTopic topic in m_topics) topic.Start();
        if (!IsManual) Marks.SetHideTargetUIFlag(HideTargetUIFlag.Remote);
        StartRoutine(StateStart());
        KyGameUtility.CanMustWinAttributeType = SkillRecord(MASTER_CARD_ID.SP_SKILL62)?.skill_type1_param4 == 1;
    }

    private void PrepareColliders()
    {
        Physics.IgnoreCollision(m_colliderDamage, m_dischargeArea);
        m_hero.SetRadius(MathF.Min(m_colliderDamage.Radius, m_dischargeArea.Radius));
        m_hero.SetDischargeRadius(MathF.Max(m_colliderDamage.Radius, m_dischargeArea.Radius));
        m_dischargeArea.SceneObject.Layer = LayerId.BattleArea;
        m_dischargeArea.SceneObject.Tag = "BattleArea/DischargeArea";
    }

    private IEnumerator StateStart()
    {
        while (!m_hero.IsReady()) yield return null;
        yield return null;
        Stick.Begin();
        Walls.Settle();
    }

    /// <summary>The agent and the marker stand beside the hero, so they would outlive it.</summary>
    protected override void DestructionStep()
    {
        if (m_agent != null) Destroy(m_agent.SceneObject);
        if (m_targetUi != null) Destroy(m_targetUi.SceneObject);
    }
}
