/*
 * Replaces the hero's gravity while its special is in the start or loop state. EnterState computes
 * the force and starts a routine that holds the override until both states are left. One flag is
 * shared by the routine's runs, so only one of them is at work.
 */
using System.Collections;

namespace Vandrix;

/// <summary>The special leaps, and falls by a gravity of its own.</summary>
public sealed class LeapingSpecialRule : HeroRule
{
    private bool isInOrzuHSGravityProcess;

    public override void EnterState()
    {
        if (!Hero.IsSpecialAttaking()) return;
        if (Hero.IsSpecialSkillStart()) Hero.ClearGroundSpeed();
        if (Hero.IsSpecialSkillEnd()) Hero.IsOverrideGravity = false;
        if (!Hero.IsSpecialSkillStart() && !Hero.IsSpecialSkillLoop()) return;
        float gravity = KyBattleHeroControl.FindEffect(Control.Special, MASTER_CARD_ID.SKILL_HERO_JUMP_ASSAULT)?.param1 ?? 0;
        Hero.OverrodeGravity = -Vector3.UnitY * Hero.Mass * gravity;
        Control.StartRoutine(OrzuHSGravityProcess());
    }

    private IEnumerator OrzuHSGravityProcess()
    {
        // Start and loop both launch this routine; the second run ends here, while the first goes
        // on waiting.
        if (isInOrzuHSGravityProcess) yield break;
        Hero.IsOverrideGravity = isInOrzuHSGravityProcess = true;
        while (Hero.IsSpecialSkillStart() || Hero.IsSpecialSkillLoop()) yield return null;
        // This also ends the override when the special breaks off without entering its end state.
        Hero.IsOverrideGravity = isInOrzuHSGravityProcess = false;
    }
}
