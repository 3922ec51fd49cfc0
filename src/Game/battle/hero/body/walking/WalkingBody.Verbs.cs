/*
 * Turns a caller's orders into animator input by two routes. Lasting states such as moving,
 * attacking or death clear m_moveParam through ResetState and raise their own flags there, which
 * reach the animator when UpdateAnimator next runs. Momentary orders such as a jump or a win fire
 * a trigger at once and leave those flags alone. Releases of a hero action pass through
 * TriggerActionAfter, which also remembers the trigger so that DropLostRelease can withdraw it
 * later.
 */
namespace Vandrix;

// A verb never asks what the hero is doing: its caller decides, and the animator's transitions choose the next state.
public abstract partial class WalkingBody
{
    /// <summary>In frames.</summary>
    private const int LongestRelease = 10;

    /// <summary>
    /// True from a release until AfterFrameStep clears it, so a reader has to look within the same
    /// frame.
    /// </summary>
    public bool IsHeroActionAfterTriggered => isHeroActionAfterTriggered;

    /// <summary>
    /// The left side runs first, so the old flags are gone before IsGameStartEvent is asked. If
    /// that event is on, the start flag stays down.
    /// </summary>
    public void WaitStart() => ResetState().isGameStart = !IsGameStartEvent();
    public void GameStartEvent(bool isFront) => Model.SetTrigger(isFront ? trg_ganestart_eventHash : trg_gamestart_event_backHash);

    /// <summary>
    /// The other animation counts for rank 1 alone, and any rank but 1 and 2 falls to the last
    /// case: rank 4 plays the clip of rank 3.
    /// </summary>
    public void GameWin(int aRank, bool otherWinAnimation = false) => Model.SetTrigger(aRank switch
    {
        1 => otherWinAnimation ? trg_gamewin1st_otherHash : trg_gamewin1stHash,
        2 => trg_gamewin2ndHash,
        _ => trg_gamewin3rdHash,
    });

    public void Idle() => ResetState();
    public void ForcedIdle() => ResetState().isForcedIdle = true;

    public void Move(bool aIsDash, bool aIsWall)
    {
        // The reset comes before the other two flags are written, or it would take them away
        // again.
        ResetState().isMove = true;
        m_moveParam.isDash = aIsDash;
        m_moveParam.isWall = aIsWall;
    }

    public void Attack(int aType)
    {
        ResetState().isAttack = true;
        param_attack_type = aType;
    }

    public void DashAttack() => AttackInDash(trg_dash_attackHash);
    public void SpecialDashAttack() => AttackInDash(trg_special_dash_attackHash);

    public void Stan() => ResetState().isStan = true;
    public void Down() => ResetState().isDown = true;
    public void Dead() => ResetState().isDead = true;
    public void Rebirth() => ResetState().isRebirth = true;

    public void BackStep() => trg_back_step();
    public void DashSkillJump() => trg_dash_skilljump();
    public void SelfDestruction() => trg_self_destruct();
    public void DashDamage() => trg_dash_damage();
    public void Respawn() => trg_respawn();
    public void SetOtherRespawn(bool flag) => bool_respawn_other = flag;
    public void Warp() => trg_warp();
    public void Jump() => trg_jump();
    public void CancelJump() => Resettrg_jump();
    public void Taunt() => trg_taunt();
    public void CancelTaunt() => Resettrg_taunt();
    public void MidiumDamage() => trg_mid_damage();
    public void CancelMediumDamage() => Resettrg_mid_damage();
    public void LargeDamage() => trg_large_damage();
    public void CancelLargeDamage() => Resettrg_large_damage();
    public void UpperDamage() => trg_upper_damage();
    public void CancelUpperDamage() => Resettrg_upper_damage();

    public void Special() => trg_sp_skill();
    public void EndSpecial() => trg_sp_skill_end();
    public void SetSpecialSkillIntParam(int aParam) => int_sp_skill_param = aParam;

    public void LandCapture()
    {
        trg_capture();
        // A trigger stays set until a transition uses it, so a result left from an earlier capture
        // could end this one at once.
        Resettrg_capture_fail();
        Resettrg_capture_success();
    }

    public void CancelLandCapture() => Resettrg_capture();
    public void LandCapturing(bool aIsFast) => bool_capture_fast = aIsFast;
    public void LandCaptureSuccess() => trg_capture_success();
    public void LandCaptureFailed() => trg_capture_fail();

    public void HeroAction(bool value) => bool_hero_action = value;
    public void HeroActionAfterCharge(int chargeState) => hero_action_charged = chargeState;
    public void HeroActionAfter() => TriggerActionAfter(trg_hero_action_afterHash);
    public void HeroActionAfterSub() => TriggerActionAfter(trg_hero_action_after_subHash);
    public void HeroActionAfterNear() => TriggerActionAfter(trg_hero_action_after_nearHash);
    public void HeroActionAfterMiddle() => TriggerActionAfter(trg_hero_action_after_middleHash);
    public void HeroActionAfterFar() => TriggerActionAfter(trg_hero_action_after_farHash);

    /// <param name="level">1 is near, 3 far</param>
    public void HeroActionAfterAt(int level)
    {
        // Levels outside 1 to 3 are drawn to the nearest end: 0 gives near and 5 gives far.
        if (level >= 3) HeroActionAfterFar();
        else if (level == 2) HeroActionAfterMiddle();
        else HeroActionAfterNear();
    }


    public void SetFatigue(float fatigueAmo) => fatigue = fatigueAmo;
    public void SetAnimatorFloatVariable(int hash, float value) => Model.SetFloat(hash, value);
    public float GetAnimatorFloatVariable(int hash) => Model.GetFloat(hash);

    /// <summary>The flags of one verb take the place of the last one's.</summary>
    private ref MoveParam ResetState()
    {
        m_moveParam.ResetState();
        // Handed out by reference, so that ResetState().isMove = true writes into m_moveParam
        // itself and not into a copy.
        return ref m_moveParam;
    }

    private void AttackInDash(int trigger)
    {
        Move(aIsDash: true, aIsWall: false);
        // Has to follow Move, whose reset clears the attack flag. The animator then gets move,
        // dash and attack together.
        m_moveParam.isAttack = true;
        Model.SetTrigger(trigger);
    }

    private void TriggerActionAfter(int trigger)
    {
        Model.SetTrigger(trigger);
        m_releaseTrigger = trigger;
        isHeroActionAfterTriggered = true;
        m_releaseFrames = LongestRelease;
    }

    /// <summary>A blow or death can end the action in the frame of its release. The hero must not wait for that release for ever.</summary>
    private void DropLostRelease()
    {
        // The tests run left to right, so a frame inside the hero action takes nothing from the
        // count, and a spent count stays at 0. From 10, nine frames outside the action leave 1,
        // and the tenth reaches 0 and withdraws the trigger. If the animator has already used it,
        // the reset changes nothing.
        if (m_releaseFrames > 0 && !IsHeroAction() && --m_releaseFrames == 0) Model.ResetTrigger(m_releaseTrigger);
    }
}
