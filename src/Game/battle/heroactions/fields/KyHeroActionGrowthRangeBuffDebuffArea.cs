namespace Vandrix;

/// <summary>Spreads an area that grows while it is held.</summary>
public sealed class KyHeroActionGrowthRangeBuffDebuffArea : UnbuiltHeroAction
{
    public KyHeroActionGrowthRangeBuffDebuffArea(float chargeTime, float growthTime, float maxScale, float areaOutDestroyTime) =>
        throw new NotSupportedException();

    public void SyncGrowthSkill(float skillScaleRate, int syncCounter, int objId) => throw new NotSupportedException();
}
