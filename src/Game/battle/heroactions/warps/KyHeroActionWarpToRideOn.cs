namespace Vandrix;

/// <summary>Takes the hero ahead, even onto walls.</summary>
public sealed class KyHeroActionWarpToRideOn : UnbuiltHeroAction
{
    public KyHeroActionWarpToRideOn(KySkillParamGrowth growth) => throw new NotSupportedException();
    public void SetForceCancelWarp() => throw new NotSupportedException();
}
