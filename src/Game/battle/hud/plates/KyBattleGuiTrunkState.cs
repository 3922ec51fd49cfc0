namespace Vandrix;

/// <summary>The plate with the life of a trunk that fights beside its hero.</summary>
public sealed class KyBattleGuiTrunkState : KyBattleGuiNameBase
{
    public KyHeroActionTrunk? Trunk => throw new NotSupportedException();

    public bool Setup(KyHeroActionTrunkControl trunkControl, KyHeroActionTrunk trunk, int aOwnerGroupId, float aMinScale,
        float aScalingThreshold, float aInvisibleAll, Vector3 aPosOffsetPlayer, Vector3 aPosOffsetOverhead, Vector3 aScaleOverhead,
        Camera? aBattleCamera) =>
        throw new NotSupportedException();
}
