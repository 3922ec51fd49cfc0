using battle;

namespace Vandrix;

// All that a hero remembers, in the order of the topics.
public partial class KyBattleHeroControl
{
    public const float HeroActionTargetPositionOffestLength = 10;
    public const float m_deadWaitForcedReleaseTime = 3;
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

    // Neighbours on the same object
    internal KyBattleHero m_hero = null!;
    internal KyBattleHeroParam m_heroParam = null!;
    internal KyBattleHeroEffect m_effect = null!;
    internal KyBattleHeroCustom m_custom = null!;
    internal KyBattlePlayer m_battlePlayer = null!;
    internal Transform m_agentTrans = null!, m_attackAreaTrans = null!;
    internal KyBattleFxUniqueHeroEffect? m_heroEffect;
    internal readonly DISABLE_COLLIDER_REASON m_disabeleColliderReason = new();
    internal int LAYER_ID_DEFAULT, LAYER_ID_KILLEROBJ, LAYER_ID_HIDEAREA, LAYER_ID_BATTLE_OBJ, LAYER_ID_BG, LAYER_ID_ATTACK;
    internal int LAYER_ID_BULLETOBJ, LAYER_ID_LIVEAREA, LAYER_ID_DEFAULT_NOHIT_HERO, LAYER_MASK_BG;
    internal readonly Dictionary<int, Action<float>> m_dicActionFunc = [];

    // Made by the set-up
    internal readonly List<ISynchronizableHeroComponent> synchronizableHeroComponents = [];
    internal readonly Dictionary<int, List<IActionPacketHandler>> actionPacketHandlers = [];
    internal KyBattleFxGuard? guardEffectSetting;

    // States
    internal KyMasterDataHeroStateRecord? m_curState, m_prevState;
    internal KyMasterDataHeroMoveRecord? m_curMove;
    internal int m_curStateHashUpdateState, m_prevStateHashUpdateState, m_curStateTagHashUpdateState, m_prevStateTagHashUpdateState;
    internal bool m_isOutOfArea;

    // Death, respawn, and the ends of a match
    internal KyBattleObject? m_killerObj, m_killedObj;
    internal bool m_trgRespawn, m_syncDead, m_syncDeadReserve, m_isRespawnByDead = true;
    internal float m_RespawnTimer;
    internal bool m_deadWait;
    internal int m_deadWaitUserId;
    internal float m_deadWaitTimer;
    internal Routine? delayDeadCoroutine;
    internal bool otherWinAnimation, otherRespawn, m_isResetResultPosition, m_ignoreResetSpecialAttackEndTimer;
    internal int m_winGameRank;
    internal readonly List<SceneObject> heroRelatedEffects = [];

    // What the owner has told of a copy
    internal bool m_isReceivedFirstSync = true, m_isReceivedFirstSyncBuff = true, m_isSendSyncHeroBuff;

    // Told by the factory and the config menu
    internal int m_GroupIdx;
}
