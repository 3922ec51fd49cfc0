using System.Collections;

namespace Vandrix;

/// <summary>The hero has two light weapons of which it takes one, and a heavy one that its special brings for a while.</summary>
public sealed class ThreeWeaponsRule : HeroRule
{
    private const int WeaponChangeDelayFrames = 10;

    public override void CallForSpecialEnd() => StartRoutine(TakeLightWeapon());

    /// <summary>One taunt for each light weapon, and for the heavy one a taunt with each of them on the back.</summary>
    public override void ChooseTaunt()
    {
        int weapon = (int)Hero.param_mode_change;
        Hero.int_tuant_type = weapon == 2 && !Control.IsVezodidaBaseTypeAS ? 3 : weapon;
    }

    private IEnumerator TakeLightWeapon()
    {
        for (int frame = 0; frame < WeaponChangeDelayFrames; frame++) yield return null;
        Control.ExecPassiveSkill([Hero.int_sp_skill_param == 0 ? 2 : 1, 3]);
    }
}
