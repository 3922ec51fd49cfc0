namespace Vandrix;

// What others read and set without any rule behind it.
public partial class KyBattleHeroControl
{
    public KyBattleHero Hero => m_hero;
    public KyBattlePlayer BattlePlayer { get => m_battlePlayer; internal set => m_battlePlayer = value; }
    public KyBattleHeroEffect Effect => m_effect;
    public KyBattleHeroParam HeroParam => m_heroParam;
    public KyBattleHeroCustom Custom => m_custom;
    public Transform AgentTransform => m_agent.Transform;
    public KyBattleHeroTargetUI? TargetUI => m_targetUi;
    public IReadOnlyList<KyHeroAction>? HeroActions => Hold.All;
    public IReadOnlyList<ISynchronizableHeroComponent> SynchronizableHeroComponents => Equipment.Synchronizable;
    public DISABLE_COLLIDER_REASON DisableColliderReason => m_disabeleColliderReason;
    public KyBattleHeroPreciseColliderWrapper? PreciseColliderWrapper { get; private set; }
    public int GroupIdx { get; set; }
    public int CustomLevel => Form.Level;

    // Companions
    public KyBattleHeroSubstituteControl? HeroSubstituteControl { get; set; }
    public KyBattleHeroTigerControl? TigerControl { get; set; }
    public KyBattleHeroGbControl? GbControl { get; set; }
    public KyBattleHeroPdControl? PdControl { get; set; }
    public KyBattleHeroVarideControl? VarideControl { get; set; }
    public KyBattleHeroZereviControl? ZereviControl { get; set; }

    // Targets
    public KyBattleObject? AttackTargetObj => Hits.Target;
    public int TargetGenerateCount { get => Hits.TargetGenerateCount; set => Hits.SyncTargetLife(value); }
    public KyBattleObject? LastCounterTarget { get => Targets.LastCounterTarget; set => Targets.NoteCounter(value); }

    // Capture
    public bool IsPrepareCapturing => Capture.IsPreparing;
    public bool IsPrepareCaptureFailed => Capture.HasFailed;
    public int captureLandId => Capture.LandId;
    public int captureLandGuardingCount => Capture.GuardingCount;
    public bool IsIgnoreCancelCaptureLand => Capture.IsAlmostDone;
    public Vector3 LastSuccessCaptureLandPosition => Capture.LastSuccessCaptureLandPosition;

    // Stick
    public bool IsInputMove => Stick.IsInputMove;
    public bool IsInputDash => Stick.IsInputDash;
    public Vector3 MoveDir => Stick.MoveDir;
    public IReadOnlyCollection<structure.Stick> StickInputBuffer => Stick.Buffer;

    // Attacks and skills
    public int DashAttackCount { get => DashAttacks.AttackCount; set => DashAttacks.SyncAttackCount(value); }
    public float ComboTimer => Combo.Timer;
    public int ComboCount => Combo.Count;
    public Vector3 SkillRangeAnchorPoint => Cards.SkillRangeAnchorPoint;
    public float SyncedRandomValue => Cards.Luck;
    public int SpecialSkillCount => SpecialSkill.SpecialSkillCount;

    // Between owner and copies
    public bool IsReceivedFirstSync { get; set; } = true;
    public bool IsReceivedFirstSyncBuff { get; set; } = true;
    public bool IsReceivedFirstAction { get; set; }
    public bool IsSendSyncHeroBuff { get; set; }
    public bool IsRemoteInvisible { get => Buffs.IsRemoteInvisible; set => Buffs.SyncInvisible(value); }
    public bool IsLocalInvisible => Buffs.IsLocalInvisible;

    // What the skills of single heroes keep here
    public bool VezodidaAirDropGetting { get; set; }
    public bool IsAppearBackClock { get; set; }
    public KyBattleFxMineBombDeploy? MineBombDeploy { get; set; }
    public KyBattleFxMineBombSetSkill.cardCacheInfo? DizizouSetSkillCache { get; set; }
    public Vector3 DizizoSetSkillPosition { get; set; }
    public Vector3 DizizoSetSkillObjSyncStartPosition { get; set; }
    public List<SceneObject> OA00HSEffectObjects { get; } = [];
    public SceneObject? SA00HSTrailEffect { get; set; }
    public KyBattleHeroControl? VuvudiruHSHitOwner { get; set; }
    public Vector3 VuvudiruHSHitOwnerPoint { get; set; }

    public void AddCombo() => Combo.Add();
    public void SyncCombo(int comboCount, float comboTimer) => Combo.Sync(comboCount, comboTimer);
    public KyMasterDataHeroMoveRecord? GetCurrentMove() => State.Move;
    public KyMasterDataHeroCameraRecord? GetCurrentCameraParam() => View.GetCurrentCameraParam();

    /// <summary>Whether the passive skill should be in effect here.</summary>
    public virtual bool IsEnablePassiveSkill() => Passive.IsDue();
}
