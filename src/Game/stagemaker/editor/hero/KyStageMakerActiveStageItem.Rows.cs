using static Vandrix.KyStageMakerErrorDefine;

namespace Vandrix;

// After each put the piece moves on by itself, so that a row is laid by tapping alone.
public sealed partial class KyStageMakerActiveStageItem
{
    private const int Sector = 45, Lanes = 3;
    private const float SlopeFeeler = 1, HalfUp = 0.5f;

    // By the eighth of the circle that the builder faces.
    private static readonly GridPos[] dirToPutContinueVecOfGround =
        [new(0, 0, 1), new(1, 0, 0), new(1, 0, 0), new(0, 0, -1), new(0, 0, -1), new(-1, 0, 0), new(-1, 0, 0), new(0, 0, 1)];
    private static readonly GridPos[] dirToPutContinueVecOfWall =
        [new(1, 0, 0), new(0, 0, 1), new(0, 0, -1), new(1, 0, 0), new(-1, 0, 0), new(0, 0, -1), new(0, 0, 1), new(-1, 0, 0)];

    private bool isPutContinue, _isBlockRow;
    private int selectorPutContinueCnt, selectorPutContinueNestCnt, _rowWidth;
    private Vector3 selectorPutContinueStartPos, selectorPutContinueDirVec;

    public bool IsPutContinue() => Builder.SelecterPutContinueEnabled && isPutContinue;

    public void StopPutContinue()
    {
        isPutContinue = false;
        selectorPutContinueStartPos = selectorPutContinueDirVec = Vector3.Zero;
        selectorPutContinueCnt = selectorPutContinueNestCnt = 0;
        StopSelecterPosLock();
    }

    /// <param name="connectBit">on which sides the new piece has neighbours</param>
    private void OnPutStageItem(KyStageMakerStageItemBase targetStageItem, BlockConnectionStateBit connectBit)
    {
        bool isBlock = targetStageItem.isGround || targetStageItem.isPassing;
        Vector3? way = null;
        if (isBlock) way = WayOfGround();
        else if (targetStageItem.isWall) way = AwayFrom(connectBit) ?? WayOfWall();
        else if (targetStageItem.isSlope) way = WayOfSlope(targetStageItem, isErasing: false);
        GoOn(targetStageItem.Transform.Position, targetStageItem.StageItemRecord!.size_x, isBlock, way);
    }

    private Vector3? WayAfterErasing(KyStageMakerStageItemBase target, BlockConnectionStateBit connectBit)
    {
        if (target.isGround || target.isPassing) return WayOfGround();
        if (target.isWall) return -AwayFrom(connectBit) ?? WayOfWall();
        return target.isSlope ? WayOfSlope(target, isErasing: true) : null;
    }

    /// <param name="way">none: pieces of this kind make no rows</param>
    private void GoOn(Vector3 place, int width, bool isBlock, Vector3? way)
    {
        selectorPutContinueNestCnt = 0;
        if (way is not { } direction) return;
        if (!isPutContinue)
        {
            isPutContinue = true;
            selectorPutContinueStartPos = place;
            selectorPutContinueDirVec = direction;
            selectorPutContinueCnt = 0;
        }
        _isBlockRow = isBlock;
        _rowWidth = width;
        NextPutContinue();
    }

    /// <summary>Tries a few places further on. It stays at the last one even when the piece does not fit there.</summary>
    private void NextPutContinue()
    {
        do
        {
            selectorPutContinueCnt++;
            SelectedObject!.Transform.Position = _isBlockRow
                ? PlaceInBand(selectorPutContinueCnt)
                : selectorPutContinueStartPos + selectorPutContinueDirVec * selectorPutContinueCnt;
            if (selectorPutContinueNestCnt >= Builder.SelecterPutContinueNestNum) return;
            selectorPutContinueNestCnt++;
        }
        while (Builder.canPut(SelectedObject) != PutErrorType.PutErrorType_None);
    }

    /// <summary>Three blocks wide: beside the first one, then one further on, and so forth.</summary>
    private Vector3 PlaceInBand(int count)
    {
        Vector3 ahead = selectorPutContinueDirVec * _rowWidth, right = new(ahead.Z, ahead.Y, -ahead.X);
        Vector3 side = (count % Lanes) switch { 1 => -right, 2 => right, _ => Vector3.Zero };
        return selectorPutContinueStartPos + ahead * (count / Lanes) + side;
    }

    /// <summary>The row ends when the builder goes or looks away from it.</summary>
    private bool UpdatePutContinue()
    {
        if (!IsPutContinue()) return false;
        Vector3 way = SelectedObject!.Transform.Position - m_heroCtrl!.Transform.Position;
        float reach = Builder.SelecterPutContinueDist * SelectedObject.StageItemRecord!.size_x;
        if (way.Length() <= reach && Maths.Angle(Facing, way + new Vector3(0, HalfUp, 0)) <= Builder.SelecterPutContinueAngle) return true;
        StopPutContinue();
        return false;
    }

    private Vector3 WayOfGround() => KyStageMakerBuildManager.GridToWorldPos(dirToPutContinueVecOfGround[(int)(Yaw / Sector) % 8]);
    private Vector3 WayOfWall() => KyStageMakerBuildManager.GridToWorldPos(dirToPutContinueVecOfWall[(int)(Yaw / Sector) % 8]);

    /// <returns>none unless there is just one neighbour</returns>
    private static Vector3? AwayFrom(BlockConnectionStateBit neighbours) =>
        (neighbours & BlockConnectionStateBit.FRONT_LEFT_BACK_RIGHT) switch
        {
            BlockConnectionStateBit.FRONT => dirToVec[2],
            BlockConnectionStateBit.LEFT => dirToVec[1],
            BlockConnectionStateBit.BACK => dirToVec[0],
            BlockConnectionStateBit.RIGHT => dirToVec[3],
            _ => null,
        };

    /// <summary>Slopes make rows to the side: away from the slope that they join, or along those that go.</summary>
    private Vector3 WayOfSlope(KyStageMakerStageItemBase slope, bool isErasing)
    {
        bool hasLeft = HasNeighbour(slope, -Vector3.UnitX), hasRight = HasNeighbour(slope, Vector3.UnitX);
        bool goesRight;
        if (hasLeft || hasRight) goesRight = isErasing ? !hasLeft : hasLeft;
        else goesRight = Maths.Angle(slope.Transform.InverseTransformDirection(Facing), -Vector3.UnitX) > 90;
        Vector3 side = goesRight ? Vector3.UnitX : -Vector3.UnitX;
        return slope.Transform.TransformVector(slope.BoxColliderForGrid!.Size * side);
    }

    private static bool HasNeighbour(KyStageMakerStageItemBase slope, Vector3 side) => Physics.RayCast(
        slope.Transform.Position + new Vector3(0, HalfUp, 0),
        slope.Transform.TransformVector(side).Normalized(),
        out _,
        SlopeFeeler,
        KyStageMakerDefine.LAYER_MASK_STAGE_ITEM);
}
