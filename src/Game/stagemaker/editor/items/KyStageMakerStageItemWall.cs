namespace Vandrix;

/// <summary>A piece of wall, which bends with its neighbours.</summary>
public sealed class KyStageMakerStageItemWall : KyStageMakerStageItemBase
{
    public override void OnPutStage(KyBlockMapItem? mapItem) => FollowNeighbours(mapItem);
}
