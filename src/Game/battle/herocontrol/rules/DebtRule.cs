namespace Vandrix;

/// <summary>He lets go in another way when there is something to pay back.</summary>
public sealed class DebtRule : HeroRule
{
    public override void AfterBuffs(ref int level)
    {
        if (KyHeroActionRevengeCounter.GetCurrentRevengeCounter(Control) is { } revenge)
            level = revenge.getCurrentCumulatedDamage() > 0 ? 1 : 0;
    }
}
