namespace Vandrix;

/// <summary>A way up.</summary>
public sealed class KyStageMakerStageItemSlope : KyStageMakerStageItemBase
{
    /// <summary>Closes the seam to a block at the slope's foot, when there is one.</summary>
    public Collider? frontCollider;

    /// <summary>Where that block would be, for each way that the slope can be turned.</summary>
    private static readonly GridPos[] s_foot = [new(0, -1, 3), new(3, -1, 0), new(0, -1, -3), new(-3, -1, 0)];

    public override void OnPutStage(KyBlockMapItem? mapItem)
    {
        FollowNeighbours(mapItem);
        if (mapItem is not null) mapItem.changeNearBlockHandler = OnChangeNearBlock;
    }

    private void OnChangeNearBlock(KyBlockMapItem mapItem)
    {
        if (frontCollider == null) return;
        GridPos foot = mapItem.gpos + s_foot[mapItem.dir];
        frontCollider.SceneObject.SetActive(KyStageMakerBuildManager.Instance.BlockMap.GetBlock(foot) is not null);
    }
}
