/*
 * Declares what other battle code can call on a hero's control for damage, stealing, passive
 * skills and synced skill objects, together with the components that skills place in the world.
 * The methods and computed properties throw NotSupportedException as soon as they are run. State
 * is carried only by the auto-properties of KyBattleSkillRange and the public fields of the two
 * automatic components. The signatures therefore hold the rules that callers must keep: which
 * arguments may be null, which are passed by reference, and in what order neighbouring values of
 * one type stand.
 */
namespace Vandrix;

public partial class KyBattleHeroControl
{
    /// <summary>
    /// Virtual, so a derived hero can put its own handling here. An override must not call the base
    /// method, which throws.
    /// </summary>
    protected virtual void UpdateDamage() => throw new NotSupportedException();
    protected void UpdateReservedDamage() => throw new NotSupportedException();
    /// <summary>
    /// The attack is passed by reference, so the caller needs a variable of its own and must expect
    /// that it can be changed.
    /// </summary>
    public void PlayDamageAndEffect(int power, ref AttackParam attack, bool isWeak) => throw new NotSupportedException();
    public void SetLastDamage(ref AttackParam attack, bool isWeak) => throw new NotSupportedException();
    public LastDamage GetLastDamage() => throw new NotSupportedException();
    public void AddCombo() => throw new NotSupportedException();
    public void SyncCombo(int comboCount, float comboTimer) => throw new NotSupportedException();
    /// <summary>
    /// Static: the answer depends on the attribute alone, and no hero is needed to ask.
    /// </summary>
    public static bool IsDamagePerformance(battle.ATK_ATTR attr) => throw new NotSupportedException();
    public bool IsGuardedAttackParam(ref AttackParam attack) => throw new NotSupportedException();
    /// <summary>
    /// Damage and attackerUserId are both whole numbers and stand side by side. Swapped arguments
    /// would compile without a word.
    /// </summary>
    public void ProtecterdDamage(KyBattleObject protectTarget, int damage, int attackerUserId, float damageRage, ref AttackParam attack) => throw new NotSupportedException();
    public void MidiumDamage() => throw new NotSupportedException();
    public void MidDamage() => throw new NotSupportedException();
    public void LargeDamage() => throw new NotSupportedException();
    public void UpperDamage() => throw new NotSupportedException();
    public void DashDamage() => throw new NotSupportedException();
    /// <summary>
    /// This and the three actions below are private and take the frame's time, so only the parts of
    /// this class can drive them.
    /// </summary>
    private void ActionStan(float dt) => throw new NotSupportedException();
    private void ActionMidDamage(float dt) => throw new NotSupportedException();
    private void ActionLargeDamage(float dt) => throw new NotSupportedException();
    private void ActionDashDamage(float dt) => throw new NotSupportedException();
    public static bool AppliesCustomLevelToAnimator(int heroId) => throw new NotSupportedException();
    public void SetGrowthSpecialSkillRange(float time, float range) => throw new NotSupportedException();
    public static bool IsStealAttack(AttackParam attack, KyBattleHeroControl attacker) => throw new NotSupportedException();
    /// <summary>
    /// Has two results: the returned value, and stealRatio by reference. The caller must give the
    /// ratio a value before the call and read it afterwards.
    /// </summary>
    public static float GetStealAttackDamageValue(AttackParam attack, float damageAmount, float damagerCurrentValue, ref float stealRatio) => throw new NotSupportedException();
    public static int GetStealAttackSkillType(AttackParam attack) => throw new NotSupportedException();
    public static int GetStealAttackEffectId(KyBattleHeroControl attacker) => throw new NotSupportedException();
    /// <summary>
    /// Called on one hero with the attacker as an argument. Three floats and three whole numbers
    /// are told apart only by position, so named arguments are the safer way to call it.
    /// </summary>
    public void ExecStealAttack(KyBattleHeroControl attacker, float calculatedDamage, float damagerCurrentValue, int skillType, int attr, int generateCount, float stealRatio) => throw new NotSupportedException();
    protected void ApplyBuffDebuff() => throw new NotSupportedException();
    public void LeaveAllBuffDebuffArea() => throw new NotSupportedException();
    private void InitializeBuffDebuffSubscriptions() => throw new NotSupportedException();
    public void TryShowHitDebuffEffect(KyBattleObjectBuffDebuff work) => throw new NotSupportedException();
    protected void UpdatePassiveSkill() => throw new NotSupportedException();
    public bool IsValidPassiveSkill() => throw new NotSupportedException();
    public virtual bool IsEnablePassiveSkill() => throw new NotSupportedException();
    public bool IsAffectingPassiveSkill() => throw new NotSupportedException();
    public void SetEnablePassiveSkill(bool flag) => throw new NotSupportedException();
    /// <summary>
    /// Leaving out the indexes passes null, which is a different argument from an empty list. The
    /// timeline variant below also takes null but has no default, so its caller must say so.
    /// </summary>
    public void ExecPassiveSkill(List<int>? indexes = null) => throw new NotSupportedException();
    public void ExecPassiveSkillFromTimeLine(List<int>? indexes) => throw new NotSupportedException();
    public bool IsSyncPassiveSkillRangeObject() => throw new NotSupportedException();
    public virtual void SendSE(string name) => throw new NotSupportedException();
    public virtual void SendVoice(int groupId, KyMasterDataSoundVoiceRecord? record = null) => throw new NotSupportedException();
    /// <summary>
    /// May answer null, so a caller has to check before reading a parameter from it.
    /// </summary>
    public KySkillParamGrowth? GetSkillParamGrowth() => throw new NotSupportedException();
    public void UpdateFaceUI() => throw new NotSupportedException();
    public void RegisterHeroRelatedEffect(SceneObject? effect) => throw new NotSupportedException();
    public void HandleActionPacket(battle.MltAction packet) => throw new NotSupportedException();
    public int GetSkillRangeObjectId() => throw new NotSupportedException();
    public int GetLandSkillObjectId() => throw new NotSupportedException();
    /// <summary>
    /// The counterpart of GetSkillRangeObjectId: one hands the id out, the other takes one in. The
    /// sequence number below has the same pair.
    /// </summary>
    public void SyncSkillRangeObjectId(int objectId) => throw new NotSupportedException();
    public int GetSkillSequenceNo() => throw new NotSupportedException();
    public void SyncSkillSequenceNo(int sequenceNo) => throw new NotSupportedException();
    public void AddSkillRangeObjectId(int objectId) => throw new NotSupportedException();
    public bool ContainSkillRangeObjectIdInCache(int objectId) => throw new NotSupportedException();
    public void AddDashAttackNoDefenceBuffCount() => throw new NotSupportedException();
    public bool IsVuvudiruStun() => throw new NotSupportedException();
    public void EndSkillTurretMoveMySelf() => throw new NotSupportedException();
    /// <summary>
    /// Virtual, so a hero can judge its own conditions for a level. As with the other virtual
    /// methods here, an override has to answer without the base.
    /// </summary>
    public virtual bool CheckCondition(int level, KyBattleHeroCustomLevel.Conditions cond) => throw new NotSupportedException();
    public void SetEnableColliderDamage(bool isEnabled) => throw new NotSupportedException();
    public bool IsEnableColliderDamage() => throw new NotSupportedException();
    public float GetColliderDamageRadius() => throw new NotSupportedException();
    public void SetColliderDamageRadius(float radius) => throw new NotSupportedException();
    public void SetColliderAttackScale(Vector3 scale) => throw new NotSupportedException();
    public bool isShowGuiPlayerNameStatus() => throw new NotSupportedException();
    public bool OverrideSpecificGuiSkillRange(int id, KySkillParamGrowth skill) => throw new NotSupportedException();
    /// <summary>
    /// Three vectors follow one another: start, end and the object's own position. The compiler
    /// cannot notice if two are exchanged.
    /// </summary>
    public void SyncDizizouSetSkill(Vector3 from, Vector3 to, Vector3 objectPosition, int cardSlot) => throw new NotSupportedException();
    /// <summary>
    /// Null is a possible answer, so the agent must be checked before use.
    /// </summary>
    public NavAgent? GetNavMeshAgent() => throw new NotSupportedException();
    public int GetAgentAreaMask() => throw new NotSupportedException();
    /// <summary>
    /// Computed on each read, so the exception comes from reading it and not from creating the
    /// hero.
    /// </summary>
    public List<KyStageLiveCameraSetting> EnteredLiveAreaSettingList => throw new NotSupportedException();
}

public sealed class KyBattleHeroAutoRecovery : Component
{
    /// <summary>
    /// The defaults 2 and 100 hold until whoever adds the component sets other values. Both are
    /// plain public fields, so no check runs on assignment.
    /// </summary>
    public float Interval = 2;
    public int Amount = 100;
}

public sealed class KyBattleHeroAutoChargeSkillGuage : Component
{
    /// <summary>
    /// Stays at 1 unless it is set after the component has been added.
    /// </summary>
    public float ChargeSpeedModifier = 1;
}

public partial class KyBattleSkillRange : KyBattleObject, IBattleSkillObjectLimitterObject
{
    /// <summary>
    /// None is 0 and so the value of a field that was never set. Prepare has the highest number, 7,
    /// after End with 6, so numeric order is not the order of a life: a test such as "less than
    /// End" would leave Prepare out.
    /// </summary>
    public enum EState { None, AirWait, Emitting, Fire, Ending, EndWait, End, Prepare }
    /// <summary>
    /// Unknown is 0, so an unset life type is not mistaken for Time, which is 1. Inserting a value
    /// in the middle would shift the numbers behind it.
    /// </summary>
    public enum ELifeType { Unknown, Time, Approach, Permanent, TimerFire }

    /// <summary>
    /// This property and those down to IsRemoteCopy are plain storage: setting one triggers nothing
    /// else, and the setter has to keep related times consistent.
    /// </summary>
    public float ExpandingAreaTimeSecondsTemp { get; set; }
    public KyBattleObject? SelectedTarget { get; set; }
    public bool TurretFireStop { get; set; }
    public float ElapsedTime { get; set; }
    public float TotalElapsedTime { get; set; }
    public float LifeTime { get; set; }
    public float PrepareTime { get; set; }
    /// <summary>
    /// Null says that no velocity was given, which is different from a velocity of zero.
    /// </summary>
    public Vector3? initialVelocity { get; set; }
    public bool IsRecievedFirstSync { get; set; }
    public bool IsSyncObject { get; set; }

    /// <summary>Set before the set-up on a copy that is made from another client's record: it keeps the record's prepare time.</summary>
    public bool IsRemoteCopy { get; set; }
    /// <summary>
    /// This property and those down to SynchronizableSkillRangeComponents have no setter, so they
    /// cannot be assigned from outside as the ones above can.
    /// </summary>
    public KyBattleHeroControl HeroControl => throw new NotSupportedException();
    public KySkillParamGrowth SkillParam => throw new NotSupportedException();
    public KySkillParamGrowth.Parameter BaseSkillParamParameter => throw new NotSupportedException();
    public KyBattleBuffDebuffArea Area => throw new NotSupportedException();
    public AttackParam BaseAttackParam => throw new NotSupportedException();
    public KyBattleObject? TurretTarget => throw new NotSupportedException();
    public List<ISynchronizableSkillRangeComponent> SynchronizableSkillRangeComponents => throw new NotSupportedException();
    /// <summary>
    /// Static, so it concerns no single skill object and can be called before one exists.
    /// </summary>
    public static void initializeObjId() => throw new NotSupportedException();
    /// <summary>
    /// The hero, the growth record and the target may each be null, but the single effect in
    /// skillParam is not nullable. The object's id is handed in by the caller, and the attack goes
    /// by reference, so it must be a variable.
    /// </summary>
    public void Setup(KyBattleHeroControl? heroControl, ref AttackParam attackParam, KySkillParamGrowth? skillParamGrowth, KySkillParamGrowth.Parameter skillParam, int objId, float prepareTime, KyBattleObject? selectedTarget) => throw new NotSupportedException();
    public int GetSkillType() => throw new NotSupportedException();
    public ELifeType GetLifeType() => throw new NotSupportedException();
    public static bool IsExplosiveSkillId(int id) => throw new NotSupportedException();
    public bool IsLocalPlayer() => throw new NotSupportedException();
    public bool IsEnable() => throw new NotSupportedException();
    public void SetEnable(bool isEnabled) => throw new NotSupportedException();
    /// <summary>
    /// The only ending that a derived skill object can replace; SkillDestroy and SkillEndForcibly
    /// are not virtual.
    /// </summary>
    public virtual void SkillEnd() => throw new NotSupportedException();
    public void SkillDestroy() => throw new NotSupportedException();
    public void SkillEndForcibly() => throw new NotSupportedException();
    public bool IsNeedSyncPos() => throw new NotSupportedException();
    /// <summary>
    /// The caller states whether this is the first record, separately from the IsRecievedFirstSync
    /// property, so both have to be kept in agreement.
    /// </summary>
    public void UpdatePositionByRemoteState(structure.SyncSkillObjInfo record, bool isFirstSync) => throw new NotSupportedException();
    public void UpdateTurretTarget(KyBattleObject? target) => throw new NotSupportedException();
    public void NotifyRemoteFire() => throw new NotSupportedException();
    public void NotifyRemoteDestroy() => throw new NotSupportedException();
    public void NotifyDestroyByGroundLost() => throw new NotSupportedException();
    public void ChangePosition(Vector3 delta) => throw new NotSupportedException();
}

public sealed class KyBattleSkillBullet : KyBattleObject
{
    /// <summary>
    /// Unlike the range object's Setup, owner and skill must not be null here; only the selected
    /// skills may be.
    /// </summary>
    public void Setup(KyBattleHeroControl aOwner, KySkillParamGrowth aSkillParam, List<HeroSkillTrig>? aSelectedSkill, int aObjId, float customParam) => throw new NotSupportedException();
    public void Enter(KyBattleObject aObj) => throw new NotSupportedException();
}

public sealed class KyBattleSkillDamageField : YbComponent
{
    /// <summary>
    /// Owner and growth record may be null, so a field can be set up without a hero. The attack is
    /// passed by value, unlike in KyBattleSkillRange.Setup.
    /// </summary>
    public void Setup(KyBattleHeroControl? aBattleHeroControl, KySkillParamGrowth? aSkillParamGrowth, KySkillParamGrowth.Parameter aSkillParam, AttackParam aAttackParam) => throw new NotSupportedException();
}

public sealed class KyBattleSkillAuraHero : Component
{
    /// <summary>
    /// Setting values and switching on are separate calls in each of the four aura components. Here
    /// duration comes before interval, both floats.
    /// </summary>
    public void Initialize(KyBattleHeroControl heroControl, float duration, float interval, KySkillParamGrowth skillParamGrowth) => throw new NotSupportedException();
    public void TurnOn() => throw new NotSupportedException();
}

public sealed class KyBattleSkillHealAuraHero : Component
{
    /// <summary>
    /// Takes the id of the skill's row where the aura above takes the growth record. Four floats
    /// follow: duration, ratio, interval, range.
    /// </summary>
    public void Initialize(KyBattleHeroControl heroControl, int skillRecordId, float duration, float ratio, float interval, float range) => throw new NotSupportedException();
    public void TurnOn() => throw new NotSupportedException();
}

public sealed class KyBattleSkillSilentAuraHero : Component
{
    /// <summary>
    /// Here the second float is a time and not a ratio as in the healing aura, so a call copied
    /// from there would compile with the wrong meaning.
    /// </summary>
    public void Initialize(KyBattleHeroControl heroControl, float duration, float time, float interval, float range, KyMasterDataCardSkillRecord skillRecord) => throw new NotSupportedException();
    public void TurnOn() => throw new NotSupportedException();
}

public sealed class KyBattleSkillWitheringAuraHero : Component
{
    /// <summary>
    /// Range comes first and duration second, while the healing and silencing auras put duration
    /// first and range last. There is no interval, and the last float is the debuff's own duration,
    /// apart from the aura's.
    /// </summary>
    public void Initialize(KyBattleHeroControl heroControl, float range, float duration, float attackDefenceDownRatio, float speedDownRatio, float debuffDuration) => throw new NotSupportedException();
    public void TurnOn() => throw new NotSupportedException();
}

public sealed class KyBattleSkillAttackReduceObj : Component
{
    public float GetReduceRate() => throw new NotSupportedException();
    /// <summary>
    /// The sender may be null, so an attack without a known source can be asked about as well.
    /// </summary>
    public bool IsValidReduceAttack(KyBattleObject? sender, int skillID) => throw new NotSupportedException();
    public void InvokeReduceAction(Vector3 point) => throw new NotSupportedException();
}

public sealed class KyBattleSkillFlashManager : Singleton<KyBattleSkillFlashManager>
{
    public static void Exec(float skillTime, string effectName, KyBattleHeroControl? damager, bool recoverable) => throw new NotSupportedException();
    public static void Exec(string effectName) => throw new NotSupportedException();
    public static void Recover() => throw new NotSupportedException();
}
