namespace Vandrix;

/// <summary>What a running hero action hangs on an object to change how the battle treats it; the interfaces of a work tell how.</summary>
public class KyHeroActionWork
{
    public static bool HasGuardLargeDamageWork(List<KyHeroActionWork> works)
    {
        foreach (KyHeroActionWork work in works)
            if (work is IHeroActionGuardLargeDamageWork) return true;
        return false;
    }

    /// <summary>Only the first work that has a ratio counts; 1 without one.</summary>
    public static float GetRatioForLandExpansion(List<KyHeroActionWork> works)
    {
        foreach (KyHeroActionWork work in works)
            if (work is IHeroActionExpansionRatioModifierWork expansion) return expansion.GetExpansionRatio();
        return 1;
    }
}

/// <summary>A work that scales the damage which its holder takes.</summary>
public interface IHeroActionDamageModifierWork
{
    float GetModifier();
}

/// <summary>A work whose holder is not staggered, knocked down or thrown up.</summary>
public interface IHeroActionGuardLargeDamageWork;

/// <summary>A work that scales the growth of the land in which its holder stands.</summary>
public interface IHeroActionExpansionRatioModifierWork
{
    float GetExpansionRatio();
}
