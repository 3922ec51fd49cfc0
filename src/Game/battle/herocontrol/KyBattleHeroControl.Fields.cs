using battle;

namespace Vandrix;

// All that a hero remembers, in the order of the topics.
public partial class KyBattleHeroControl
{
    public const int MAX_SKILL_RANGE_OBJECT_ID_CACHE_COUNT = 20;
    public const float HeroActionTargetPositionOffestLength = 10;
    public const float m_deadWaitForcedReleaseTime = 3;
    private const string m_specialSkillMeshChangeCustomEventName = "ChangeMesh";
    internal const int NoSlot = -1;
    private static readonly string[] m_specialSkillRestoreMeshName = ["normal"];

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
    internal List<KyHeroAction>? m_heroActions;
    internal readonly List<ISynchronizableHeroComponent> synchronizableHeroComponents = [];
    internal readonly Dictionary<int, List<IActionPacketHandler>> actionPacketHandlers = [];
    internal KyBattleFxGuard? guardEffectSetting;
    internal int m_skillSequenceNo;

    // States
    internal KyMasterDataHeroStateRecord? m_curState, m_prevState;
    internal KyMasterDataHeroMoveRecord? m_curMove;
    internal int m_curStateHashUpdateState, m_prevStateHashUpdateState, m_curStateTagHashUpdateState, m_prevStateTagHashUpdateState;
    internal bool m_isOutOfArea;
    internal float m_UnleashTimer;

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

    // Targets
    internal KyBattleObject? m_attackTarget;
    internal KyBattleObject? m_lastCounterTarget;
    internal int m_TargetGenerateCount;

    // Decision
    internal bool m_isPreDash, m_isAttackEnable = true, m_ignoreMoveAction, m_isForcedIdle;
    internal int m_PrevStateTagHash;

    // Attacks
    internal bool m_isAttacking, m_isAttackRigid, m_trgDashAttaking, m_trgDashSkillJump, m_trigSkillJumpAttack;
    internal int m_attackCount, m_dashAttackCount, m_localForceAttackCount;
    internal readonly List<ForceAttackInfo> m_ForceAttackInfos = [];
    internal KyBattleObject? m_remoteAttackTarget;
    internal readonly List<float> paramsBufferForDashSkillJumpAttack = [];

    // Cards
    internal int m_requestCardSlot = NoSlot, m_execCardSlot = NoSlot;
    internal readonly Queue<int> m_reservedExecCardSlotQueue = [];
    internal bool m_canSkillCancel, m_firstCardExecuted, m_trgTaunt;
    internal int m_skillIndex, m_remoteSkillIndex;
    internal readonly int[] m_lastSkillIndex = new int[4];
    internal int m_damageFieldCount, m_damageFieldTotalDamage = -1;
    internal EAttributeType m_prevAttribute;
    internal VezodidaType m_baseVezodidaType;

    /// <summary>Drawn by the owner for each card and special, so that all clients see the same luck.</summary>
    internal float syncedRandomValue;

    // Special
    internal bool m_trgSpecialAttack, m_trgSpecialAttackEnd, m_doSelfHarmWhenEndSpecialSkill;
    internal bool m_isEnableSpecialSkillTimer, m_isSpecialSkillRangeUpdate;
    internal float m_specialSkillEndTimer, m_specialSkillRestoreMeshTime;
    internal Routine? m_specialSkillEndSubscription;
    internal float m_specialSkillRangeRateMax = 1, m_specialSkillRangeRate = 1, m_specialSkillRangeTime, m_specialSkillRangeTimer;

    // Hero actions
    internal bool m_isHeroActionEnabled, m_isHeroActionEnabledLast, m_ar00ForceHADisable, m_isFreezeing;

    // Movement
    internal bool m_isInvalidMove;

    // What the owner has told of a copy
    internal bool m_isReceivedFirstSync = true, m_isReceivedFirstSyncBuff = true, m_isSendSyncHeroBuff;

    // Looks
    internal float[] m_hitstopTimeTable = [], m_hitstopRateTable = [];
    internal bool isIKEnabled, isIKEnabledOverrideForFreezeTime;
    internal KyMasterDataHeroCameraRecord? m_cameraParamCache;
    internal int prevStateHashCamera;
    internal HideTargetUIFlag m_hideTargetUIFlag;
    internal HeroCameraAnimationReplacer? m_cameraAnimationReplacer;

    // Buffs and debuffs
    internal readonly List<KyBattleObjectBuffDebuff> m_tmpBuffDebuffList = [];
    internal int m_customLevel;
    internal readonly List<float> paramsBufferForAttackBuffDebuff = [];
    internal bool dashSkillJumpEnabled;
    internal float dashSkillJumpForce;
    internal bool m_PenkuPassiveVoiceCallEnd, m_BugdollPassiveVoiceCallEnd, m_NalPassiveVoiceCallEnd, m_VaruduPassiveVoiceCallEnd;
    internal float m_NalPassiveVoiceCallWaitTime;
    internal readonly NavPath tempPath = new();
    internal KyMasterDataSoundVoiceRecord? m_merrikLastLaughter;
    internal float lastSkillAroundFriendSelfHealParam;
    internal bool m_isTarvoFreeze, delaysModeChangeInit;
    internal KyMasterDataHeroRecord? m_heroRecordCache;

    // Passive skill
    internal KyBattleSkillRange? m_passiveSkillRange;
    internal bool m_bExecPassiveSkill, m_isAffectPassiveSkill;

    // What the clips have told in this frame
    internal readonly List<AttackRate> m_atkRateList = new(32);
    internal readonly List<HeroSkillTrig> m_trigSkills = [], m_trigSpecialSkills = [];

    // Numbers of skill objects
    internal int m_skillRangeObjectId, m_skillRangeObjectIdCacheIndex;
    internal readonly List<int> m_skillRangeObjectIdCache = [];

    // Told by the factory and the config menu
    internal int m_GroupIdx;
    internal bool menuContentSpecificHeroOption;
}
