/*
 * Keeps the one piece that the builder is about to put, with its preview on the stage and its copy
 * in the hand. Selecting replaces both and ends any row that was being laid. Putting asks the
 * build manager whether the piece fits, hands it over, and then lets the row logic move the
 * preview on. Erasing takes the same path, with the eraser as the piece. The hero is found by the
 * start routine, and until then a selection makes the preview alone, with no place, direction or
 * hand copy.
 */
using System.Collections;
using static Vandrix.KyStageMakerErrorDefine;

namespace Vandrix;

/// <summary>
/// The piece that the builder is about to put, or the eraser: it shows on the stage, and a copy lies in the builder's hand.
/// </summary>
public sealed partial class KyStageMakerActiveStageItem : Singleton<KyStageMakerActiveStageItem>
{
    private const float HandLift = 0.1f;

    /// <summary>
    /// Indexed by quarter turns to the right as seen from above: 0 is +Z, 1 is +X, 2 is -Z and 3 is
    /// -X. AwayFrom relies on this order: a neighbour at FRONT gives index 2, the opposite way.
    /// </summary>
    private static readonly Vector3[] dirToVec = [new(0, 0, 1), new(1, 0, 0), new(0, 0, -1), new(-1, 0, 0)];

    private KyStageMakerHeroControl? m_heroCtrl;
    /// <summary>
    /// Owned here: TakeInHand makes it and EmptyHand destroys it.
    /// </summary>
    private SceneObject? m_goItemOnHand;

    /// <summary>Where the builder and the piece were when it last fitted.</summary>
    private Vector3 selecterWorldPosLock, heroWorldPosLock;
    /// <summary>
    /// The two stored places mean something only while this is true.
    /// </summary>
    private bool isGridPosLock;

    /// <summary>Shows where the piece would go.</summary>
    public KyStageMakerStageItemBase? SelectedObject { get; private set; }

    /// <summary>What the eraser would take away.</summary>
    public KyStageMakerStageItemBase? EraseObject { get; private set; }

    /// <summary>The last piece but for the eraser.</summary>
    public int LastSelectedStageItemId { get; set; }

    private static KyStageMakerBuildManager Builder => KyStageMakerBuildManager.Instance;
    /// <summary>
    /// Facing and Yaw both need the hero to have been found. Yaw is in degrees, and the row code
    /// turns it into an eighth of the circle: 100 / 45 gives index 2.
    /// </summary>
    private Vector3 Facing => m_heroCtrl!.Transform.Forward;
    private float Yaw => m_heroCtrl!.Transform.EulerAngles.Y;

    public void SelectStageItem(int stageItemId)
    {
        // The direction passes from the old piece to the new one, so it has to be read before the
        // old one is removed.
        int dir = 0;
        if (SelectedObject != null)
        {
            dir = SelectedObject.Dir;
            Builder.RemoveSelectedStageItem(SelectedObject);
        }
        SelectedObject = Builder.CreateSelectedStageItem(stageItemId);
        // A running row holds the start, width and kind of the previous piece, so it can't go on
        // with the new one.
        StopPutContinue();
        ForgetEraseObject();
        if (SelectedObject == null || m_heroCtrl == null) return;
        // A piece that can't rotate gets 0, and as the next selection reads its direction from
        // here, an earlier turn is lost on the way.
        SelectedObject.Dir = SelectedObject.StageItemRecord!.canRotate ? dir : 0;
        SelectedObject.Transform.Position = m_heroCtrl.FrontObject.Transform.Position;
        // Done for the eraser too, so the sword is back in view while erasing.
        EmptyHand();
        // Leaving here keeps the eraser out of the hand and out of LastSelectedStageItemId.
        if (SelectedObject.isEraser) return;
        TakeInHand(SelectedObject, m_heroCtrl);
        LastSelectedStageItemId = stageItemId;
    }

    public void DeselectStageItem()
    {
        if (SelectedObject == null) return;
        Builder.RemoveSelectedStageItem(SelectedObject);
        SelectedObject = null;
        ForgetEraseObject();
        StopPutContinue();
        EmptyHand();
    }

    /// <summary>A quarter turn to the right.</summary>
    public void RotationStageItem()
    {
        if (SelectedObject == null) return;
        StopPutContinue();
        SelectedObject.Dir++;
    }

    /// <returns>false: the piece does not fit there, which the player is told</returns>
    public bool PutStageItem()
    {
        if (SelectedObject == null) return false;
        // The eraser has to pass this check as well.
        PutErrorType error = Builder.canPut(SelectedObject);
        if (error != PutErrorType.PutErrorType_None)
        {
            KyStageMakerUiPutErrorCause.Instance.Show(error);
            return false;
        }
        if (SelectedObject.isEraser) return Erase(SelectedObject);
        Builder.PutStageItem(SelectedObject);
        StopSelecterPosLock();
        // The neighbours are looked up before the call moves the piece on, while it still stands
        // where it was put.
        OnPutStageItem(SelectedObject, NeighboursAt(SelectedObject.Transform.Position));
        return true;
    }

    public void OnHeroJump() => StopPutContinue();
    public void OnHeroTurn() => StopPutContinue();
    public void OnHeroMove() => StopPutContinue();

    public void SetVisible(bool isVisible)
    {
        if (SelectedObject != null) SelectedObject.SceneObject.SetActive(isVisible);
        if (m_goItemOnHand != null) m_goItemOnHand.SetActive(isVisible);
    }

    /// <summary>
    /// Looks once a frame. A manual player of another type counts as none, and the wait goes on.
    /// </summary>
    protected override IEnumerator StartRoutineStep()
    {
        while ((m_heroCtrl = KyBattleController.GetManualPlayer() as KyStageMakerHeroControl) == null) yield return null;
    }

    private static BlockConnectionStateBit NeighboursAt(Vector3 place) =>
        Builder.BlockMap.GetBlock(KyStageMakerBuildManager.WorldToGridPos(place))?.connectBit ?? BlockConnectionStateBit.DUMMY;

    private bool Erase(KyStageMakerStageItemBase eraser)
    {
        // Nothing under the eraser means false without a message, unlike a failed check in
        // PutStageItem.
        KyStageMakerStageItemBase? target = Builder.getStageItem(eraser.Transform.Position);
        if (target == null) return false;
        BlockConnectionStateBit neighbours = Builder.BlockMap.GetBlock(target.UniqueId)?.connectBit ?? BlockConnectionStateBit.DUMMY;
        // The way on is told by how the piece stands, so it has to be found before the piece goes.
        Vector3? way = WayAfterErasing(target, neighbours);
        // Kind, place and width are noted before the eraser is put, because GoOn needs them when
        // the target is gone.
        bool isBlock = target.isGround || target.isPassing;
        Vector3 place = target.Transform.Position;
        int width = target.StageItemRecord!.size_x;
        Builder.PutStageItem(eraser);
        StopSelecterPosLock();
        GoOn(place, width, isBlock, way);
        return true;
    }

    private void ForgetEraseObject()
    {
        // The outline has to go while the piece is still known here.
        if (EraseObject != null) EraseObject.hideOutline();
        EraseObject = null;
    }

    private void TakeInHand(KyStageMakerStageItemBase item, KyStageMakerHeroControl hero)
    {
        KyStageMakerStageItemBase copy = Builder.CreateStageItemForHand(item);
        m_goItemOnHand = copy.SceneObject;
        hero.TransformSword.LocalScale = Vector3.Zero;
        copy.Transform.SetParent(hero.TransformRightHand);
        // The order counts: the lift is added in world space after the local position is cleared,
        // which would otherwise wipe it out.
        copy.Transform.LocalPosition = Vector3.Zero;
        copy.Transform.Rotation = hero.Transform.Rotation;
        copy.Transform.Position += new Vector3(0, HandLift, 0);
        copy.Transform.LocalScale = new Vector3(item.StageItemRecord!.scale_on_hand);
    }

    private void EmptyHand()
    {
        if (m_heroCtrl != null) m_heroCtrl.TransformSword.LocalScale = Vector3.One;
        Destroy(m_goItemOnHand);
        m_goItemOnHand = null;
    }

    private void StartSelecterPosLock()
    {
        selecterWorldPosLock = SelectedObject!.Transform.Position;
        heroWorldPosLock = m_heroCtrl!.Transform.Position;
        isGridPosLock = true;
    }

    /// <summary>
    /// The stored places stay as they are, but CanSelecterPosLock tests the flag before it reads
    /// them.
    /// </summary>
    private void StopSelecterPosLock() => isGridPosLock = false;

    /// <summary>Whether the builder has hardly moved since the piece fitted, so that it may stay where it is.</summary>
    private bool CanSelecterPosLock()
    {
        // The flag takes part in its own condition, so one failed test ends the lock until
        // StartSelecterPosLock stores new places.
        isGridPosLock = isGridPosLock
            && Builder.SelecterLockEnabled
            && Vector3.Distance(m_heroCtrl!.Transform.Position, heroWorldPosLock) <= Builder.SelecterLockDistance
            && Maths.Angle(Facing, selecterWorldPosLock - m_heroCtrl.Transform.Position) <= Builder.SelecterLockAngle;
        return isGridPosLock;
    }
}
