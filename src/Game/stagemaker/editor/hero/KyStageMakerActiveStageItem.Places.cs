/*
 * Moves the selected piece to the cell where it would be put, or the eraser to what it would
 * erase. AfterFrameStep chooses a method by the kind of piece; that method works out a cell and an
 * order of heights, and CanPutSelecter tries them. While a row of puts goes on, StaysInRow keeps
 * the piece on its course and the usual search is skipped. The outcome is left in the selected
 * piece's position and outline and, for the eraser, in EraseObject.
 */
using static Vandrix.KyStageMakerErrorDefine;

namespace Vandrix;

// Each frame the piece goes to where it would be put now.
public sealed partial class KyStageMakerActiveStageItem
{
    /// <summary>
    /// MostSlopes bounds the walk along joined slopes in CellAfter.
    /// </summary>
    private const int Quarter = 90, MostSlopes = 10;
    private const float HalfDiagonal = 0.707106f;

    /// <summary>The cell beside the builder, by the eighth of the circle that the builder faces.</summary>
    private static readonly Vector3[] selectorPositionOffsetWithDir =
        [new(0, 0, 1), new(1, 0, 1), new(1, 0, 0), new(1, 0, -1), new(0, 0, -1), new(-1, 0, -1), new(-1, 0, 0), new(-1, 0, 1)];

    // Which heights are tried, and in which order.
    private static readonly int[] s_below = [-1, 0], s_level = [0, -1], s_above = [0, 1, -1], s_fromBelow = [-1, 0, 1], s_same = [0];

    private Vector3 HeroPlace => m_heroCtrl!.Transform.Position;
    /// <summary>
    /// Half a quarter is added so that each direction lies in the middle of its range: a yaw of 50
    /// gives 1, and 350 gives 4, which the remainder brings back to 0.
    /// </summary>
    private int QuarterOfHero => (int)((Yaw + Quarter / 2f) / Quarter) % 4;
    private Vector3 PlaceBeside => HeroPlace + selectorPositionOffsetWithDir[(int)((Yaw + Sector / 2f) / Sector) % 8];

    protected override void AfterFrameStep()
    {
        if (m_heroCtrl == null || SelectedObject == null) return;
        KyStageMakerStageItemBase item = SelectedObject;
        // The first kind that matches decides, so a passing piece is treated as a block whatever
        // else it is.
        if (item.isGround || item.isPassing) UpdateForBlockType(item);
        else if (item.isWall) UpdateForWallType();
        else if (item.isEraser) UpdateForEraserType(item);
        else if (item.isSlope) UpdateForSlopeType(item);
        else PlaceOrRefuse(Cell(HeroPlace + Facing * item.OffsetDistanceWhenSelected), s_fromBelow);
    }

    private static GridPos Cell(Vector3 place) => KyStageMakerBuildManager.WorldToGridPos(place);
    private static Vector3 World(GridPos cell) => KyStageMakerBuildManager.GridToWorldPos(cell);

    private void UpdateForBlockType(KyStageMakerStageItemBase item)
    {
        if (StaysInRow()) return;
        KyMasterDataStageMakerItemRecord row = item.StageItemRecord!;
        int facing = QuarterOfHero;
        Vector3 place = PlaceBeside;
        if (row.size_x != 1 || row.size_z != 1)
        {
            // A block of even width has its middle nearer to one side.
            int size = facing switch { 0 => row.size_z, 1 => row.size_x, _ => 1 };
            // Facing 0 or 1, a size of 4 is pulled back by 2 and a size of 3 not at all. For the
            // other two facings size is 1, so nothing is taken off.
            float back = size % 2 == 0 ? size / 2 : 0;
            place = HeroPlace + Facing * (item.OffsetDistanceWhenSelected - back);
        }
        GridPos cell = Cell(place);
        // Looks a short way ahead from the target cell. If a stage piece is in the way, the cell's
        // own level is tried before the one below; otherwise the lower one comes first, so that a
        // floor continues at the builder's feet.
        bool isBlocked = Physics.RayCast(
            World(cell) + new Vector3(0, HalfUp, 0), dirToVec[facing], out _, HalfDiagonal, KyStageMakerDefine.LAYER_MASK_STAGE_ITEM);
        PlaceOrRefuse(cell, isBlocked ? s_level : s_below);
    }

    private void UpdateForWallType()
    {
        // Tries the level of the cell first, then one up, then one down.
        if (!StaysInRow()) PlaceOrRefuse(Cell(PlaceBeside), s_above);
    }

    private void UpdateForEraserType(KyStageMakerStageItemBase eraser)
    {
        if (UpdatePutContinue())
        {
            // In a row, the eraser's own position gives the next cell, not the builder's facing.
            // If nothing fits there, the row ends and the search beside the builder follows in the
            // same frame.
            GridPos next = Cell(eraser.Transform.Position);
            if (CanPutSelecter(next, s_same) >= 0)
            {
                PointAt(eraser, next);
                return;
            }
            StopPutContinue();
        }
        GridPos cell = Cell(PlaceBeside);
        int height = CanPutSelecter(cell, s_above);
        if (height >= 0)
        {
            // The result is an index into s_above and not a height: index 1 means one cell up,
            // index 2 one cell down.
            PointAt(eraser, cell + new GridPos(0, s_above[height], 0));
            return;
        }
        // With nothing to erase, the eraser shows its own refusing outline, and the earlier target
        // must be dropped so that it is not erased from here.
        eraser.Transform.Position = World(cell);
        eraser.showOutlineOfNotPut();
        ForgetEraseObject();
    }

    private void UpdateForSlopeType(KyStageMakerStageItemBase item)
    {
        if (StaysInRow()) return;
        KyStageMakerStageItemBase? below = Builder.getStageItem(HeroPlace - new Vector3(0, HalfUp, 0));
        // On a slope of the same type, the one joining cell is tried and no other height, as
        // another height would break the join.
        if (below is KyStageMakerStageItemSlope slope && slope.StageItemRecord!.stage_item_type == item.StageItemRecord!.stage_item_type)
            PlaceOrRefuse(CellAfter(slope, item), s_same);
        else
            PlaceOrRefuse(Cell(HeroPlace + Facing * item.OffsetDistanceWhenSelected), s_above);
    }

    /// <summary>Joins the slope that the builder stands on: beside it, above or below.</summary>
    private GridPos CellAfter(KyStageMakerStageItemSlope slope, KyStageMakerStageItemBase item)
    {
        // Brings the new slope onto the same axis as the one below. Directions 2 and 1 differ in
        // their lowest bit, so 1 becomes 2; 0 and 2 agree, and the piece keeps facing the other
        // way.
        item.Dir += (slope.Dir ^ item.Dir) & 1;
        // Both are the builder's direction as seen from a slope. With the builder at 1 and the
        // slope at 3 the result is (1 + 4 - 3) % 4 = 2; the 4 keeps the value from going below
        // zero. Even results lie along the slope, odd ones to its side.
        int facing = (QuarterOfHero + 4 - slope.Dir) % 4, own = (QuarterOfHero + 4 - item.Dir) % 4;
        Vector3 place = slope.Transform.TransformPoint(Step(slope, 1));
        GridPos cell = Cell(place);
        if (facing % 2 == 0)
        {
            // The height changes if both slopes run the same way: one down when the builder faces
            // along them, one up when facing against them. Slopes that oppose each other meet on
            // the same level.
            int height = (facing, own) switch { (0, 0) => -1, (2, 2) => 1, _ => 0 };
            return cell + new GridPos(0, height, 0);
        }
        // To the side, the walk passes slopes already standing there and stops at the first cell
        // that is not the place of one. After ten steps the cell reached is returned as it is, and
        // CanPutSelecter judges it.
        for (int i = 0; i < MostSlopes; i++)
        {
            if (Builder.getStageItem(place) is not KyStageMakerStageItemSlope next || Cell(next.Transform.Position) != cell) break;
            // The step is taken in the next slope's own space. A slope turned the other way has
            // its sides swapped, so the sign is reversed to keep walking in the same direction.
            place = next.Transform.TransformPoint(Step(next, next.Dir == slope.Dir ? 1 : -1));
            cell = Cell(place);
        }
        return cell;

        // Half the sum of both sizes is the distance between the middles of two touching boxes:
        // sizes 3 and 1 give 2.
        Vector3 Step(KyStageMakerStageItemBase from, int sign) =>
            (item.BoxColliderForGrid!.Size + from.BoxColliderForGrid!.Size) / 2 * sign * dirToVec[facing];
    }

    private bool StaysInRow()
    {
        if (!UpdatePutContinue()) return false;
        GridPos cell = Cell(SelectedObject!.Transform.Position);
        // If the piece no longer fits at its own place, the row ends and false lets the caller
        // search anew in this frame.
        if (CanPutSelecter(cell, s_same) < 0)
        {
            StopPutContinue();
            return false;
        }
        SelectedObject.Transform.Position = World(cell);
        SelectedObject.showOutlineOfCanPut();
        return true;
    }

    private void PlaceOrRefuse(GridPos cell, int[] heights)
    {
        int height = CanPutSelecter(cell, heights);
        if (height >= 0)
        {
            SelectedObject!.Transform.Position = World(cell + new GridPos(0, heights[height], 0));
            SelectedObject.showOutlineOfCanPut();
            // The lock starts with each place that fits. If later nothing fits while
            // CanSelecterPosLock is true, the piece stays where it is with its outline unchanged,
            // and is not moved to the refused cell.
            StartSelecterPosLock();
        }
        else if (!CanSelecterPosLock())
        {
            SelectedObject!.Transform.Position = World(cell);
            SelectedObject.showOutlineOfNotPut();
        }
    }

    /// <returns>the first of the heights at which the piece fits, or -1</returns>
    private int CanPutSelecter(GridPos selectorGridPos, int[] offsetY)
    {
        // canPut is asked about the piece itself, so the piece has to be moved for each trial. Its
        // position is put back afterwards, and the caller decides where it goes.
        Vector3 before = SelectedObject!.Transform.Position;
        int fits = -1;
        // Ends at the first fit, so the order of the array is the order of preference.
        for (int i = 0; i < offsetY.Length && fits < 0; i++)
        {
            SelectedObject.Transform.Position = World(selectorGridPos + new GridPos(0, offsetY[i], 0));
            if (Builder.canPut(SelectedObject) == PutErrorType.PutErrorType_None) fits = i;
        }
        SelectedObject.Transform.Position = before;
        return fits;
    }

    private void PointAt(KyStageMakerStageItemBase eraser, GridPos cell)
    {
        eraser.Transform.Position = World(cell);
        eraser.hideOutline();
        KyStageMakerStageItemBase? target = Builder.getStageItem(eraser.Transform.Position);
        // Keeps the present target if the cell is empty or holds the same piece, so the outline is
        // not set anew in each frame.
        if (target == null || (EraseObject != null && EraseObject.UniqueId == target.UniqueId)) return;
        // Has to come before the new target is stored, while EraseObject still refers to the old
        // one.
        ForgetEraseObject();
        EraseObject = target;
        target.showOutlineOfCanPut();
    }
}
