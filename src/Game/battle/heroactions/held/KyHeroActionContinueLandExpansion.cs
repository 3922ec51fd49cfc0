namespace Vandrix;

/// <summary>Makes lands grow faster around those in range.</summary>
public sealed class KyHeroActionContinueLandExpansion(float expansionRatio)
    : LendingAction(new KyHeroActionLandExpansionWork(expansionRatio))
{
    protected override void StartInternal()
    {
        CreateFx("fx_gd00_action_01");
        base.StartInternal();
    }
}
