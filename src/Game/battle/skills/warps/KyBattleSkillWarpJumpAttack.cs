/*
 * Runs a special that warps its hero to a goal and makes it drop there. Setup must come first.
 * Place on the owner's side and PlaceAsOwnerDid on a copy both set TargetPosition and call Excute,
 * which turns the hero and starts the JumpAttack routine that does the rest over several frames.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Hides its hero, takes it to where an enemy has stood, and lets it drop there after a while.</summary>
public sealed class KyBattleSkillWarpJumpAttack : Component, IPlacedSpecial
{
    /// <summary>A copy whose goal is nearer than the root of this knows that its owner has found nobody.</summary>
    private const float NoWaySquared = 0.010000001f;

    private KySkillParamGrowth skillParamGrowth = null!;
    private KyBattleHeroControl heroControl = null!;
    private Routine? jumpAttackCoroutine;

    public Vector3 TargetPosition { get; set; }

    private KyBattleHero Hero => heroControl.Hero;

    public static Vector3 CalculationForward(Vector3 targetPosition, Vector3 currentPosition) =>
        ((targetPosition - currentPosition) with { Y = 0 }).Normalized();

    public void Setup(KySkillParamGrowth skillParamGrowth, KyBattleHeroControl heroControl)
    {
        this.skillParamGrowth = skillParamGrowth;
        this.heroControl = heroControl;
    }

    public Vector3 Place(KyBattleObject? target, out bool isAtTarget)
    {
        isAtTarget = false;
        TargetPosition = heroControl.SpecialSkill.GroundBelow(target);
        Excute(true, target != null);
        return TargetPosition;
    }

    public void PlaceAsOwnerDid(Vector3 point, bool isAtTarget)
    {
        TargetPosition = point;
        Excute(false, true);
    }

    public void Excute(bool isLocal, bool isFindTarget)
    {
        // A second call replaces the routine that still runs, or two of them would warp the hero.
        StopRoutine(jumpAttackCoroutine);
        Vector3 position = Hero.Transform.Position;
        // Place reports isAtTarget as false even with a target, so a copy judges by distance: a
        // goal 0.05 away gives 0.0025, under the limit, and the hero keeps its facing.
        if (!isLocal) isFindTarget = Vector3.DistanceSquared(position, TargetPosition) >= NoWaySquared;
        Vector3 forward = CalculationForward(TargetPosition, position);
        if (isFindTarget && forward != Vector3.Zero) Hero.SetRotation(ref forward);
        jumpAttackCoroutine = StartRoutine(JumpAttack());
    }

    private IEnumerator JumpAttack()
    {
        do
        {
            yield return null;
            // A special that is broken off before its loop ends here, without a warp.
            if (!Hero.IsSpecialAttaking() && !Hero.IsSpecialTrigger()) yield break;
        }
        while (!Hero.IsSpecialSkillLoop());

        Hero.IsBM00HS = true;
        heroControl.Warp(TargetPosition, updateTargetPosition: false, isResetMove: true);
        for (float left = skillParamGrowth.Skill01Param01; left > 0; left -= KyGameTimer.Game.deltaTime) yield return null;

        // The special may have been broken off during the wait, so the drop is triggered only if
        // the loop still runs.
        if (Hero.IsSpecialSkillLoop()) Hero.trg_special_skill_drop_attack();
        do yield return null;
        while (Hero.IsSpecialSkillEnd());
        Hero.IsBM00HS = false;
    }
}
