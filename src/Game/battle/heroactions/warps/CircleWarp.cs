using System.Collections;

namespace Vandrix;

/// <summary>An action in which the hero vanishes and, a moment later, stands at its circle. The owner decides where.</summary>
/// <param name="growth">seconds to charge; seconds to the longest way; twice the seconds between vanishing and arriving</param>
public abstract class CircleWarp(KySkillParamGrowth growth) : ReachingAction(growth.Skill01Param01, growth.Skill01Param02)
{
    /// <summary>What a message to the copies tells of, in the place of a target's type.</summary>
    protected enum Sync { WarpToPoint, WarpToTarget, Hit }

    private const string HiddenBone = "Character1_Hips";

    /// <summary>Seconds beyond the delay after which a hero that has not arrived comes out where it is.</summary>
    private const float Patience = 0.5f;

    protected readonly float warpDelay = growth.Skill01Param03;
    protected float finalDistanceToTarget;
    protected bool isForeCancelWarp;
    private bool inWarpProcess;

    /// <summary>The hero stays unseen while this holds.</summary>
    protected abstract bool IsBetweenPlaces { get; }

    protected bool IsFallen => Hero.Hp < 1 || Hero.IsDeading();

    protected Vector3 Circle => Position + (Hero.Transform.Forward with { Y = 0 }) * finalDistanceToTarget;

    /// <summary>The hero has been sent home, and must stay there.</summary>
    public void SetForceCancelWarp() => isForeCancelWarp = true;

    public override void SendSkillForSync(Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType)
    {
        if (targetType != (int)Sync.WarpToPoint) return;
        Hero.trg_hero_action_after_sub();
        WarpAndShowEffect(position, to, Sync.WarpToPoint);
    }

    protected override void StartInternal()
    {
        base.StartInternal();
        finalDistanceToTarget = 0;
        inWarpProcess = isForeCancelWarp = false;
        Hero.Resettrg_hero_action_after_sub();
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        HideActionRange();

        // A copy that has not seen this hold begin remembers why an earlier one was cut short.
        isForeCancelWarp &= IsStarted;
    }

    /// <summary>Fixes the circle where a hold of that length has brought it.</summary>
    protected void Release(float totalElapsedTime, Vector3 toPosition)
    {
        UpdateDistanceToTarget(totalElapsedTime);
        finalDistanceToTarget = currentDistanceToTarget;
        inWarpProcess = false;
        SetHeroDirection(toPosition);
    }

    /// <param name="arrival">what the owner does when the delay is over</param>
    protected void Vanish(Action arrival)
    {
        if (inWarpProcess) return;
        inWarpProcess = true;
        heroControl.StartRoutine(transparentProcess());
        if (heroControl.IsLocalPlayer) heroControl.StartRoutine(warpProcess(arrival));
    }

    protected void WarpAndShowEffect(Vector3 position, Vector3 direction, Sync syncTargetType)
    {
        if (isForeCancelWarp) return;
        if (heroControl.IsLocalPlayer) TellCopies(position, direction, 0, 0, 0, (int)syncTargetType);
        Teleport(position, Maths.LookRotation(direction with { Y = 0 }));
    }

    private IEnumerator transparentProcess()
    {
        Hero.HeroAnimation.SetBoneScale(HiddenBone, Vector3.Zero);
        for (float timeoutCheckTimer = 0; IsBetweenPlaces; timeoutCheckTimer += Hero.deltaTime)
        {
            heroControl.CancelPull(ignorePush: true);
            if (heroControl.IsLocalPlayer && timeoutCheckTimer > warpDelay + Patience) Hero.trg_hero_action_after_sub();
            yield return null;
        }
        Hero.HeroAnimation.ClearBoneScale(HiddenBone);
    }

    private IEnumerator warpProcess(Action arrival)
    {
        for (float elapsedTimeForWarp = 0; elapsedTimeForWarp < warpDelay; elapsedTimeForWarp += 2 * Hero.deltaTime)
        {
            yield return null;
            if (IsFallen) yield break;
        }
        arrival();
    }
}
