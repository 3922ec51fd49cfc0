namespace Vandrix;

/// <summary>Gathers the blows that the hero takes and pays them back.</summary>
public sealed class KyHeroActionRevengeCounter : UnbuiltHeroAction
{
    public KyHeroActionRevengeCounter(KyBattleHeroControl heroControl) => throw new NotSupportedException();

    /// <summary>None unless the hero holds it or is paying back.</summary>
    public static KyHeroActionRevengeCounter? GetCurrentRevengeCounter(KyBattleHeroControl hero)
    {
        if (hero.HeroActions is not { } actions) return null;
        foreach (KyHeroAction action in actions)
            if (action is KyHeroActionRevengeCounter counter)
                return counter.IsStarted || hero.Hero.IsHeroActionAfter() || hero.Hero.IsPreHeroActionAfter() ? counter : null;
        return null;
    }

    public void AddAttr(ref AttackParam attack) => throw new NotSupportedException();
    public void CumulateDamage(int damage) => throw new NotSupportedException();
    public int getCurrentCumulatedDamage() => throw new NotSupportedException();
    public void SyncCumulatedDamage(int value, int syncCounter) => throw new NotSupportedException();
}
