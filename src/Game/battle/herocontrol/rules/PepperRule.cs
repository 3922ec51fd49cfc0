namespace Vandrix;

/// <summary>She strikes in another way at who has pepper on him already.</summary>
public sealed class PepperRule : HeroRule
{
    public override void AfterBuffs(ref int level) => level = KyBattleSkillSmokeTracking.HasMarked(Hero, Control.AttackTargetObj) ? 1 : 0;
}
