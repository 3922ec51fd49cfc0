/*
 * Lists the fields, properties and calls by which other battle code reaches a hero's body. The
 * methods here have empty bodies or return a constant, so calling one changes none of the state
 * declared beside it. Fields and settable properties hold what was last written to them, and the
 * properties with only a getter cannot be set from outside. HeroBoneSwitch shows the order that
 * callers keep: it asks IsReady first and touches HeroAnimation only after a yes.
 */
namespace Vandrix;

public sealed partial class KyBattleHero
{
    /// <summary>
    /// The null! only quiets the compiler. Until something assigns these three references, using
    /// one fails, and HeroAnimation passes on the same null.
    /// </summary>
    public YbLinkModel m_Model = null!;
    public RigidBody m_Rigidbody = null!;
    public KyBattleHeroAnimation m_heroAnim = null!;
    public LodSwitcher? m_lodSwitcher;
    /// <summary>
    /// The ground check clears the three ground flags before it probes. A probe then sets either
    /// m_IsGrounded or m_IsWallGrounded, never both: at a limit of 40 degrees, a normal whose Y is
    /// 0.766 or less counts as a wall.
    /// </summary>
    public bool m_IsGrounded, m_IsFrontGrounded, m_IsWallGrounded, isHeroActionAfterTriggered;
    /// <summary>
    /// The ground check resets this to straight up before probing, so in the air it does not keep
    /// the slope of the last ground.
    /// </summary>
    public Vector3 m_GroundNormal;
    public MoveParam m_moveParam;
    public int m_preStateHash, m_preStateTagHash, m_damageLayerIndex, m_lookAtLayerIndex;
    public bool m_isPreInTransition;
    /// <summary>
    /// The first is called before the ground flags are cleared and so still sees the last result;
    /// the second sees the new one. Both are called even when the probe distance is too small for a
    /// probe. Either may be null.
    /// </summary>
    public Action<KyBattleHero>? OnPreCheckGroundStatusHandler, OnPostCheckGroundStatusHandler;
    public KyBattleHeroAnimation HeroAnimation => m_heroAnim;
    public KyBattleObject? NearObj { get; set; }
    public bool IgnoreGravity { get; set; }
    public bool IsOverrideGravity { get; set; }
    public Vector3 OverrodeGravity { get; set; }
    public bool IsCheckGroundedFrontWall { get; set; }
    /// <summary>
    /// The ground probe leaves the last position alone on a floor tagged FallingFloor and on a
    /// slope that is too steep, so this can lie well away from where the hero now stands.
    /// </summary>
    public Vector3 LastGroundPosition { get; set; }
    public float TargetRotY { get; set; }
    public float RotY { get; set; }
    public float InterRotY { get; set; }
    public float MaxRotYSpeed { get; set; }
    public float DeltaRotY { get; }
    public float TurnAmount { get; }
    public float ForwardAmount { get; }
    public float SlideAmount { get; }
    public float MoveSpeed { get; }
    public float AttackSpeed { get; set; }
    public int LAYER_MASK_BG { get; }
    public bool IsOverrideRebirthPosition { get; set; }
    public Vector3 OverrideRebirthPosition { get; }
    public Quaternion OverrideRebirthRotation { get; }
    public Vector3 Velocity { get; }
    public float Mass { get; }
    public float ShadowScaleRate { get; }
    public void Init(KvBattleHeroAnimationEventReceiver? aReceiver, KvBattleHeroCustomEventReceiver? aCustomEventReceiver) { }
    public bool IsReady() => false;
    public void SetPlayerInfo(structure.Player aInfo) { }
    public void SetBattleParam(int aLifeMax) { }
    public void SetMaxHp(int aMaxHp) { }
    public void SetRadius(float aRadius) { }
    public void SetDischargeRadius(float aRadius) { }
    public void SetHeight(float aHeight) { }
    public void SetAttackSpeed(float aSpeed) { }
    public void SetMove(Vector3 aMove) { }
    /// <summary>
    /// The ref overload needs a variable, so a property or a computed vector has to go through the
    /// one that takes a value. The callee could also change the caller's variable through it.
    /// </summary>
    public void SetMove(ref Vector3 aMove) { }
    public void SetSpeed(ref Vector3 aSpeed, bool isNotSetYSpeed = false) { }
    public void AddMove(ref Vector3 aMove) { }
    public void AddForce(Vector3 aForce) { }
    public void Warp(Vector3 aPos) { }
    public void ResetMoveUp() { }
    public void ClearGroundSpeed() { }
    public void ClearAirSpeed() { }
    public void ClearSpeed() { }
    public void StashGroundSpeed() { }
    public void UnstashGroundSpeed() { }
    public void DisableIsGround() { }
    public void SetIgnoreModifyCheckDistanceOnRise(bool isIgnoreModifyCheckDistanceOnRise) { }
    public void SetRigidBodyInterpolation(bool value) { }
    public bool IsGround() => false;
    public bool IsFrontGround() => false;
    public Vector3 GetGroundNormal() => default;
    public void SetRotation(ref Vector3 aDir) { }
    public void SetRotation(float aRotY) { }
    public void SetRotation(Quaternion aRot) { }
    public void MoveRotation(ref Vector3 aDir) { }
    public void MoveRotation(float aTargetRotY) { }
    public void SetRotationSpeed(float aInter, float aMaxSpeed) { }
    public void ChangeLocalTimeScale(float aScale) { }
    public void HitStop(float aTime, bool hitStopTimerCompletion = false) { }
    public bool IsInHitStop() => false;
    public void ResetHitStopTimer() { }
    public int GetDashDamageAmount() => 0;
    public void ResetDashDamageAmount() { }
    public bool ShouldStopAnimator() => false;
    public void Skill(int aSkillType, int aSkillStartType) { }
    public void CancelSkill() { }
    public void ForceSkill(int aSkillType, float aTransitionDuration, bool isBig = false, bool isZerevi = false) { }
    public static string GetAnimationClipNameFromSkillState(int skillState) => "";
    /// <summary>
    /// One set is shared by all heroes. The field cannot be pointed at another set, but the
    /// contents can change, and names are matched with regard to case.
    /// </summary>
    public static readonly HashSet<string> s_SkillAttackAnimationClipNames = [];
    public void PlayDamage(Vector3 aFrom, Vector3 aHitPos, battle.ATK_ATTR aAtkAttr) { }
    public void SetTargetDamageLayerWeight(float weight) { }
    public void StopDamageMotion() { }
    public void FixLODLevel(int aFixedLevel) { }
    public void ReleaseFixedLODLevel() { }
    public void SetAnimationUpdateAlways(bool isAlways) { }
    public void SetRenderUpdateAlways(bool isAlways) { }
    public SkinnedMeshRenderer? GetSkinnedMeshRenderer() => null;
    public bool IsShowSpecialShadowShape() => false;
    public Vector3 GetCurrentShadowShape() => default;
    public void SetOverrideRebirthPosition(Vector3 position, Quaternion rotation) { }
    public void EndSkillTurretMoveMySelf(int heroId) { }
}
