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

    internal static readonly int LAYER_ID_DEFAULT = LayerMask.NameToLayer("Default");
    internal static readonly int LAYER_ID_KILLEROBJ = LayerMask.NameToLayer("KillerObj");
    internal static readonly int LAYER_ID_HIDEAREA = LayerMask.NameToLayer("HideArea");
    internal static readonly int LAYER_ID_BG = LayerMask.NameToLayer("StageCollider");
    internal static readonly int LAYER_ID_ATTACK = LayerMask.NameToLayer("Attack");
    internal static readonly int LAYER_ID_BULLETOBJ = LayerMask.NameToLayer("BulletObj");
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

    /// <summary>What this hero does otherwise than all others.</summary>
    protected internal HeroRule Rule { get; private set; } = null!;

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
