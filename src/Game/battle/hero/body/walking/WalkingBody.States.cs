/*
 * Answers questions about what the body's animator is doing. Most answers compare the name hash or
 * the tag hash of the shown state with a known one: a name picks out a single state, a tag every
 * state that carries it. Others read a trigger that has been set, a layer's weight, or the state
 * remembered in the m_pre fields. Nothing here changes the animator, so the queries can be asked
 * in any order.
 */
namespace Vandrix;

// "The state" is that of layer 0; while a cross-fade runs, the one that is being faded in.
public abstract partial class WalkingBody
{
    /// <summary>
    /// Kept between calls so that GetAnimationClipName need not make a new list each time.
    /// </summary>
    private readonly List<ClipInfo> m_clips = [];

    /// <summary>
    /// Without an animator this is a default StateInfo, so the queries built on it do not fail.
    /// </summary>
    private StateInfo State => animator == null ? default : animator.GetShownState();

    public int GetStateHash() => State.ShortNameHash;
    public int GetStateTagHash() => State.TagHash;
    /// <summary>
    /// Differs from GetStateTagHash during a cross-fade: this one still gives the state being left.
    /// </summary>
    public int GetCurrentStateTagHash() => Model.GetCurrentState(0).TagHash;
    public int GetNextStateTagHash() => Model.GetNextState(0).TagHash;
    public int GetPreStateHash() => m_preStateHash;
    public int GetPreStateTagHash() => m_preStateTagHash;
    public float GetAnimatonNormalizedTime() => State.NormalizedTime;
    /// <summary>
    /// Chosen by weight, so in a blend it may name another clip than GetAnimationClipName, which
    /// takes the first.
    /// </summary>
    public string? GetCurrentClipName() => Model.GetMostWeightedClipName();
    public bool GetAnimatorEnabled() => Model.Enabled;

    /// <summary>Of the state's first clip; none when it has no clip.</summary>
    public string? GetAnimationClipName()
    {
        Model.GetShownClips(m_clips);
        return m_clips.Count > 0 ? m_clips[0].Clip.Name : null;
    }

    /// <summary>
    /// The same hash can serve as a tag here and as a name in IsName, and the two answers may
    /// differ.
    /// </summary>
    public bool IsTag(int aTagHash) => GetStateTagHash() == aTagHash;
    public bool IsName(int aNameHash) => GetStateHash() == aNameHash;

    /// <summary>A cross-fade has begun since the last frame.</summary>
    public bool IsChangeState() => Model.IsInTransition(0) && !m_isPreInTransition;
    /// <summary>
    /// The second test catches a cross-fade from a state into itself, where the hash does not
    /// change.
    /// </summary>
    public bool TrigChangeState() => GetStateHash() != m_preStateHash || IsChangeState();
    /// <summary>
    /// Passing between two states with the same tag does not count.
    /// </summary>
    public bool TrigChangeStateTag() => GetStateTagHash() != m_preStateTagHash;

    public bool HasDash() => Model.HasState(0, DashHash);
    /// <summary>
    /// The layer that StatePlayDamage drives, so this stays true until the flinch has faded out
    /// completely.
    /// </summary>
    public bool IsDamaging() => Model.GetLayerWeight(m_damageLayerIndex) > float.Epsilon;
    public bool IsHpZero() => Hp < 1;

    // Standing and moving
    public bool IsIdle() => IsTag(IdleHash);
    public bool IsMoving() => IsTag(MoveHash);
    public bool IsJump() => IsTag(JumpHash);
    public bool IsAir() => IsTag(AirHash);
    public bool IsLanding() => IsTag(LandingHash);
    public bool IsTaunting() => IsName(TauntHash) || IsTag(TauntHash);

    // Dashing
    public bool IsDashing() => IsTag(DashHash);
    public bool IsDashStart() => IsName(DashStartHash);
    public bool IsDashEnd() => IsName(DashEndHash);
    public bool IsDashJump() => IsTag(DashJumpHash);
    public bool IsDashSkillJumping() => IsTag(DashSkillJumpHash);
    public bool IsDashAir() => GetStateHash() is DashAirHash or DashAir_ArHash;
    public bool IsDashLanding() => GetStateHash() is DashLandingHash or DashLanding_ArHash;
    /// <summary>
    /// Goes by names, unlike IsDashing. It takes in the jump, air and landing of a dash, but not
    /// DashStart or DashEnd.
    /// </summary>
    public bool IsDashingAll() =>
        GetStateHash() is DashHash or Dash_ArHash or DashJumpHash or DashJump_ArHash || IsDashLanding() || IsDashAir();

    // Attacking
    public bool IsAttacking() => GetStateTagHash() is AttackHash or Attack1Hash or Attack2Hash;
    public bool IsDashAttacking() => IsTag(DashAttackHash);
    public bool IsSkillAttacking() => IsTag(SkillHash);
    /// <summary>
    /// The end of the hero skill has a tag of its own, so it is not counted here; ask
    /// IsSpecialAttackEnding for that.
    /// </summary>
    public bool IsAnyAttacking() => IsAttacking() || IsDashAttacking() || IsSkillAttacking() || IsSpecialAttaking();

    /// <summary>
    /// There is no _Big teleport to test for, as the _Big table has none.
    /// </summary>
    public bool IsTeleporting() =>
        GetStateHash() is Skill_TeleportHash or Skill_TeleportAttackHash or Skill_Teleport_ArHash or Skill_TeleportAttack_ArHash;

    // The hero skill
    public bool IsSpecialAttaking() => IsTag(SpecialSkillHash);
    /// <summary>
    /// Looks at the remembered tag. True while IsSpecialAttaking is false, it means the hero skill
    /// has just been left.
    /// </summary>
    public bool IsPreSpecialAttaking() => m_preStateTagHash == SpecialSkillHash;
    /// <summary>
    /// Tests the tag, while IsSpecialSkillEnd tests the same hash as a name.
    /// </summary>
    public bool IsSpecialAttackEnding() => IsTag(SpecialSkill_EndHash);
    public bool IsSpecialSkillStart() => IsName(SpecialSkill_StartHash);
    public bool IsSpecialSkillLoop() => IsName(SpecialSkill_LoopHash);
    public bool IsSpecialSkillEnd() => IsName(SpecialSkill_EndHash);
    public bool IsSpecialAttackVezodidaAirDropGetting() => GetStateHash() is SpecialSkill00Hash or SpecialSkill01Hash;
    /// <summary>
    /// Reads the trigger and not the state, so it can be true before the skill's state is entered.
    /// </summary>
    public bool IsSpecialTrigger() => Model.GetBool(trg_sp_skillHash);

    // The action on the button
    public bool IsHeroActionStart() => IsTag(HeroActionStartHash);
    /// <summary>
    /// Any state with this tag counts; IsNameHeroAction wants the one state of that name.
    /// </summary>
    public bool IsHeroAction() => IsTag(HeroActionHash);
    public bool IsHeroActionAfter() => IsTag(HeroActionAfterHash);
    public bool IsHeroActionAfterEnd() => IsName(HeroActionAfterEndHash);
    public bool IsNameHeroActionStart() => IsName(HeroActionStartHash);
    public bool IsNameHeroAction() => IsName(HeroActionHash);
    public bool IsNameHeroActionAfter() => IsName(HeroActionAfterHash);
    /// <summary>
    /// True on the strength of the remembered state alone, whatever is shown now.
    /// </summary>
    public bool IsPreHeroAction() => m_preStateTagHash == HeroActionHash;
    public bool IsPreHeroActionAfter() => m_preStateTagHash == HeroActionAfterHash;
    public bool IsHeroActionAfterTrigger() => Model.GetBool(trg_hero_action_afterHash);

    // Taking a land
    public bool IsLandCapturing() => IsTag(CaptureHash);
    /// <summary>
    /// The capture states come in three variants with separate names, so each must be listed. A new
    /// variant has to be added to the loop, fast loop, success and fail queries as well.
    /// </summary>
    public bool IsLandCaptureStart() => GetStateHash() is Capture_StartHash or Capture_Start_BigHash or Capture_Start_ArHash;
    public bool IsLandCaptureLoopStart() => IsName(Capture_LoopStartHash);
    public bool IsLandCaptureLooping() => GetStateHash() is Capture_LoopHash or Capture_Loop_BigHash or Capture_Loop_ArHash;
    /// <summary>
    /// The fast loop has its own names and does not count as IsLandCaptureLooping.
    /// </summary>
    public bool IsLandCaptureFastLooping() =>
        GetStateHash() is Capture_Loop_FastHash or Capture_Loop_Fast_BigHash or Capture_Loop_Fast_ArHash;
    public bool IsLandCaptureSuccess() => GetStateHash() is Capture_SuccessHash or Capture_Success_BigHash or Capture_Success_ArHash;
    /// <summary>
    /// The tag is tested for the first and names for the other two. The pattern after || covers
    /// only the two names.
    /// </summary>
    public bool IsLandCaptureFailed() => IsTag(Capture_FailHash) || GetStateHash() is Capture_Fail_BigHash or Capture_Fail_ArHash;

    // Being hit
    public bool IsDashDamaging() => IsTag(DashDamageHash);
    public bool IsMidDamage() => IsTag(MidDamageHash);
    public bool IsLargeDamage() => IsTag(LargeDamageHash);
    public bool IsUpperDamage() => IsTag(UpperDamageHash);
    /// <summary>
    /// Like the next two, tells that a hit reaction has been asked for, while IsMidDamage tells
    /// that it is playing.
    /// </summary>
    public bool IsMidDamageTrigger() => Model.GetBool(trg_mid_damageHash);
    public bool IsLargeDamageTrigger() => Model.GetBool(trg_large_damageHash);
    public bool IsUpperDamageTrigger() => Model.GetBool(trg_upper_damageHash);
    public bool IsDowning() => IsTag(DownHash);
    public bool IsStan() => IsTag(StanHash);
    public bool IsCaught() => IsName(CaughtHash);
    public bool IsDeading() => IsTag(DeadHash);
    public bool IsDeadWaiting() => GetStateHash() is DeadWaitingHash or DeadWaiting_ArHash;
    public bool IsRespawning() => IsTag(RespawnHash);

    // Before and after a match
    public bool IsGameStartWait() => GetStateHash() is GameStartHash or GameStart_EventHash;
    /// <summary>
    /// GameStart_Event also satisfies IsGameStartWait, so the two queries can both be true.
    /// </summary>
    public bool IsGameStartEvent() => GetStateHash() is GameStart_EventHash or GameStart_Event_BackHash;
    public bool IsGameWin1st() => IsName(GameWin1stHash);

    // Building a stage
    public bool IsStageMakerPut() => IsTag(StageMakerPutHash);
    public bool IsStageMakerPutFail() => IsTag(StageMakerPutFailHash);
    public bool IsStageMakerErase() => IsTag(StageMakerEraseHash);
}
