namespace Vandrix;

/// <summary>Makes the land grow faster in which its holder stands.</summary>
public sealed class KyHeroActionLandExpansionWork(float ratio) : KyHeroActionWork, IHeroActionExpansionRatioModifierWork
{
    public float GetExpansionRatio() => ratio;
}
