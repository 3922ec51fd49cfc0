/*
 * Runs a guard with a time limit and answers a blow with a rush. StartInternal hands the shared
 * work object to the objects in reach, and CancelInternal takes it back. ExecAction notes the
 * attacker and starts the release; SendSkillInternal later tells the copies and takes the owner's
 * client through SendSkillForSync too, so the rush starts the same way on both. If the guard is
 * held too long, UpdateInternal ends it and locks the stick, and WatchAfterLimit unlocks it later.
 */
using System.Collections;
using battle;

namespace Vandrix;

/// <summary>A guard that can be held for a moment only. It turns a blow from nearby aside, and the hero rushes at the attacker.</summary>
public sealed partial class KyHeroActionReactCounter : KyHeroAction
{
    private const string InvincibleEffectName = "fx_fm00_HA_reflect_guard";
    private const string StartSeName = "se_fm00_action_original01_start", LoopSeName = "se_fm00_action_original01_loop";
    private const string EndSeName = "se_fm00_action_original01_end";

    /// <summary>In seconds: how long it must have been held, usually and against somebody who has stopped time.</summary>
    public readonly float RequiredChargeTime, RequiredChargeTimeVsTimeFreeze;
    public readonly float LimitChargeTime, InvincibleTime, CanceledCameraDuration;

    /// <summary>The guarded circle reaches so far ahead and behind; rushes are answered from farther off.</summary>
    public readonly float ReactableRangeFront, ReactableRangeBack, ReactableRadiusBlitz;

    /// <summary>
    /// One object for the life of the action, so that CancelInternal removes the very one that
    /// StartInternal added.
    /// </summary>
    private readonly KyHeroActionReactCounterWork work;
    private readonly float MoveSpeed;
    private readonly int damageSkillId;
    /// <summary>
    /// Grown anew by InitializeParam at the start and end of each guard. If it is null, no rush
    /// follows.
    /// </summary>
    private KySkillParamGrowth? damageSkillParam;
    private KyBattleHeroControl? counterTarget;
    private Routine? m_watch;
    /// <summary>
    /// NoSe means that no sound is held; UpdateInternal relies on this to start the loop only once.
    /// </summary>
    private int startSeId = KyAudioManager.NoSe, loopSeId = KyAudioManager.NoSe;
    private float currentChargeTime, canceledCameraTime;
    /// <summary>
    /// True from the moment the limit takes the stick away until WatchAfterLimit gives it back.
    /// </summary>
    private bool canceledByTimelimit;

    public KyHeroActionReactCounter(KySkillParamGrowth skillParam)
    {
        work = new KyHeroActionReactCounterWork(this);
        LimitChargeTime = skillParam.Skill01Param01;
        InvincibleTime = skillParam.Skill01Param02;
        ReactableRangeFront = skillParam.Skill01Param03;
        ReactableRangeBack = skillParam.Skill01Param04;
        MoveSpeed = skillParam.Skill02Param01;
        CanceledCameraDuration = skillParam.Skill02Param02;
        ReactableRadiusBlitz = skillParam.Skill02Param03;
        damageSkillId = (int)skillParam.Skill02Param04;
        RequiredChargeTimeVsTimeFreeze = skillParam.Skill03Param01;
        RequiredChargeTime = skillParam.Skill03Param02;
    }

    public override bool IsChargeComplete => IsStarted && currentChargeTime >= RequiredChargeTime;
    public bool IsChargeCompleteVsTimeFreeze => IsStarted && currentChargeTime >= RequiredChargeTimeVsTimeFreeze;

    /// <summary>The guard has just run out under the player's finger.</summary>
    public bool CanceledCamera => canceledCameraTime > 0;

    public override void Initialize()
    {
        InitializeParam();
        // Runs for as long as the action exists, not just during a guard, because the stick is
        // given back after the guard is over.
        m_watch = heroControl.StartRoutine(WatchAfterLimit());
    }

    public override void Dispose()
    {
        heroControl.StopRoutine(m_watch);
        // Stops the rush before the base is disposed, so that no slide and no ignored position
        // sync stay behind on the hero.
        StopRush();
        base.Dispose();
    }

    /// <summary>The owner may keep the button down after the guard has run out, so a copy does not wait for it to come up.</summary>
    public override void End(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        if (heroControl.IsLocalPlayer)
        {
            base.End(totalElapsedTime, fromPosition, toPosition);
            return;
        }
        Cancel();
        Hero.HeroAction(false);
    }

    /// <summary>A blow has been turned aside.</summary>
    public void ExecAction(KyBattleHeroControl target)
    {
        SetHeroDirection(target.Transform.Position);
        Hero.HeroActionAfter();
        // Only noted here. The rush waits for SendSkillInternal, which does nothing without this
        // target.
        counterTarget = target;
        CountUse();
        StopLoopSound();
        var invincibleEffect = SkillFx.Under(SkillFx.BodyOf(Hero), InvincibleEffectName, selfManage: false).Part<KyBattleFxInOutEffect>();
        heroControl.CallAfterTime(InvincibleTime, () =>
        {
            // Checked when the time is up, as the effect may have been destroyed in the meantime.
            if (invincibleEffect != null) invincibleEffect.PlayOut(true, 0, false);
        });
    }

    public override void SendSkillForSync(Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType)
    {
        // The owner's client has already set its target and begun the release in ExecAction. A
        // copy does both here, and does nothing if it does not know the hero with that id.
        if (!heroControl.IsLocalPlayer)
        {
            counterTarget = KyBattleController.GetPlayerHero(targetId);
            if (counterTarget == null) return;
            Hero.HeroActionAfter();
        }
        ExecActionInternal(attackRate, attribute);
    }

    protected override void StartInternal()
    {
        InitializeParam();
        foreach (KyBattleObject holder in GetAffectObjects()) holder.m_heroActionWorks.Add(work);
        startSeId = KyAudioManager.PlaySe3D(StartSeName, Position);
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        // The loop follows the start sound instead of covering it, and waits until the hero is
        // really in the guard.
        if (loopSeId == KyAudioManager.NoSe && !KyAudioManager.IsPlayingSe(startSeId) && Hero.IsHeroAction())
            loopSeId = KyAudioManager.PlaySe3D(LoopSeName, Position, isLoop: true);
        currentChargeTime += elapsedTime;
        // With a limit of 1 second, the first update that brings the time to 1 or more ends the
        // guard.
        if (currentChargeTime < LimitChargeTime) return;

        heroControl.EndHeroAction(Position, Position, -1);
        Hero.HeroAction(false);
        // Only a player who steers by hand and still holds the stick loses it. For others there is
        // nothing to give back later.
        if (!IsManual || !KyBattleController.IsInputStick()) return;
        KyBattleController.CancelInput();
        KyBattleController.DisableStickInput();
        KyBattleController.HideInputStick();
        // Set after the stick is locked. Without it, WatchAfterLimit would never unlock the stick.
        canceledByTimelimit = true;
        canceledCameraTime = CanceledCameraDuration;
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition) => CancelInternal();

    protected override void CancelInternal()
    {
        StopLoopSound();
        KyAudioManager.PlaySe3D(EndSeName, Position);
        foreach (KyBattleObject holder in GetAffectObjects()) holder.m_heroActionWorks.Remove(work);
        // Sets the time back to 0, so the next guard does not start near its limit.
        InitializeParam();
    }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        // A copy stops here and waits for the owner's message, so that it does not start a rush of
        // its own.
        if (!heroControl.IsLocalPlayer || counterTarget == null) return;
        Vector3 from = Position, to = counterTarget.Transform.Position;
        TellCopies(from, to, attackRate, attribute, counterTarget.UserId, (int)TARGET_TYPE.PLAYER);
        SendSkillForSync(from, to, attackRate, attribute, counterTarget.UserId, (int)TARGET_TYPE.PLAYER);
    }

    private void InitializeParam()
    {
        currentChargeTime = 0;
        damageSkillParam = GrowRow(damageSkillId);
    }

    private void StopLoopSound()
    {
        KyAudioManager.StopSeById(loopSeId);
        // Forgetting the id lets the next guard start its loop again.
        loopSeId = KyAudioManager.NoSe;
    }

    /// <summary>Gives the stick back once it has been let go, and counts the camera's time down.</summary>
    private IEnumerator WatchAfterLimit()
    {
        while (true)
        {
            yield return null;
            // Stops at 0, so CanceledCamera turns false when the time is up and stays so until the
            // next limit.
            canceledCameraTime = MathF.Max(0, canceledCameraTime - Hero.deltaTime);
            // The stick stays locked while it is still held, so the same press cannot start
            // another guard, and also while IsStanDebuff holds.
            if (!canceledByTimelimit || KyBattleController.IsInputStick() || Hero.IsStanDebuff) continue;
            KyBattleController.EnableStickInput();
            KyBattleController.ShowInputStick();
            canceledByTimelimit = false;
        }
    }
}
