/*
 * Keeps a ground block's body and render layer in step with the cells around it. OnPutStage hooks
 * two handlers to the map item: one, from the base class, takes a new body when the connected
 * neighbours change, the other picks the layer by asking CheckSSAO. A piece without a map item
 * gets the body of a lone block at once and no handlers.
 */
namespace Vandrix;

/// <summary>A block to walk on.</summary>
public sealed class KyStageMakerStageItemGround : KyStageMakerStageItemBase
{
    /// <summary>The cells whose blocks throw shade on this one, each with the faces that they shade while these are open.</summary>
    private static readonly SSAOTargetOffset[] m_SSAOTargetOffsets =
    [
        new(new(0, 1, 0), BlockConnectionStateBit.TOP),
        new(new(0, 1, 1), BlockConnectionStateBit.TOP | BlockConnectionStateBit.FRONT),
        new(new(-1, 1, 1), BlockConnectionStateBit.TOP | BlockConnectionStateBit.FRONT),
        new(new(-1, 1, 0), BlockConnectionStateBit.TOP | BlockConnectionStateBit.LEFT),
        new(new(-1, 1, -1), BlockConnectionStateBit.TOP | BlockConnectionStateBit.BACK),
        new(new(0, 1, -1), BlockConnectionStateBit.TOP | BlockConnectionStateBit.BACK),
        new(new(1, 1, -1), BlockConnectionStateBit.TOP | BlockConnectionStateBit.BACK),
        new(new(1, 1, 0), BlockConnectionStateBit.TOP | BlockConnectionStateBit.RIGHT),
        new(new(1, 1, 1), BlockConnectionStateBit.TOP | BlockConnectionStateBit.FRONT),
        new(new(-1, 0, 1), BlockConnectionStateBit.FRONT | BlockConnectionStateBit.LEFT),
        new(new(-1, 0, -1), BlockConnectionStateBit.LEFT | BlockConnectionStateBit.BACK),
        new(new(1, 0, -1), BlockConnectionStateBit.BACK | BlockConnectionStateBit.RIGHT),
        new(new(1, 0, 1), BlockConnectionStateBit.FRONT | BlockConnectionStateBit.RIGHT),
        new(new(0, -1, 1), BlockConnectionStateBit.BOTTOM | BlockConnectionStateBit.FRONT),
        new(new(-1, -1, 1), BlockConnectionStateBit.BOTTOM | BlockConnectionStateBit.FRONT),
        new(new(-1, -1, 0), BlockConnectionStateBit.BOTTOM | BlockConnectionStateBit.LEFT),
        new(new(-1, -1, -1), BlockConnectionStateBit.BOTTOM | BlockConnectionStateBit.BACK),
        new(new(0, -1, -1), BlockConnectionStateBit.BOTTOM | BlockConnectionStateBit.BACK),
        new(new(1, -1, -1), BlockConnectionStateBit.BOTTOM | BlockConnectionStateBit.BACK),
        new(new(1, -1, 0), BlockConnectionStateBit.BOTTOM | BlockConnectionStateBit.RIGHT),
        new(new(1, -1, 1), BlockConnectionStateBit.BOTTOM | BlockConnectionStateBit.FRONT),
    ];

    public override bool IsImmediateUpdateConnectionState() => false;

    /// <summary>The block as it looks alone.</summary>
    public override SceneObject? GetMeshForEffect() =>
        KyStageMakerStageItemMeshFactory.Instance.GetCombineMeshObject(m_stageItemMastId, 0, null);

    /// <summary>
    /// With a map item no body is made here yet: it comes when the item calls the first handler.
    /// </summary>
    public override void OnPutStage(KyBlockMapItem? mapItem)
    {
        FollowNeighbours(mapItem);
        if (mapItem is not null) mapItem.changeNearBlockHandler = OnChangeNearBlock;
    }

    /// <summary>Whether anything throws shade on the block.</summary>
    internal static bool CheckSSAO(KyBlockMapItem mapItem, KyBlockMap blocks)
    {
        // Open faces are those without a connected neighbour. With only TOP connected, the cell at
        // (0, 1, 0) is passed over, as its one face is hidden, while (0, 1, 1) still counts
        // through FRONT.
        BlockConnectionStateBit open = ~mapItem.connectBit & BlockConnectionStateBit.ALL;
        // One open face out of a cell's set is enough. The table has 21 of the 26 cells around:
        // the four straight beside the block and the one right below are left out.
        foreach (SSAOTargetOffset target in m_SSAOTargetOffsets)
            if ((target.faceBit & open) != 0 && blocks.GetBlock(mapItem.gpos + target.offset) is not null) return true;
        return false;
    }

    private void OnChangeNearBlock(KyBlockMapItem mapItem)
    {
        int layer = CheckSSAO(mapItem, KyStageMakerBuildManager.Instance.BlockMap) ? LayerId.LandObjSSAO : LayerId.LandObj;
        // The layer lasts only as long as the body: Show takes a new copy, which starts in its
        // template's layer, so this has to run again after it.
        foreach (MeshRenderer renderer in GetComponentsInChildren<MeshRenderer>()) renderer.SceneObject.Layer = layer;
    }

    /// <summary>
    /// Offsets are in stage directions and do not turn with the piece, which fits a body that is
    /// placed upright.
    /// </summary>
    private readonly record struct SSAOTargetOffset(GridPos offset, BlockConnectionStateBit faceBit);
}
