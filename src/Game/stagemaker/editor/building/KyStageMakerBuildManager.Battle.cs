/*
 * Turns a saved stage into what a battle or a try-out runs on. LoadStageForGame clears the old
 * stage through Begin, then takes the saved pieces one by one: TryPlaceLand moves one of the
 * ground's lands to the spot, and Place puts anything else in BlockMap and makes an object just
 * for types that are neither merged nor passing. Connections are worked out once the blocks stand,
 * and in play FinishForPlay then merges the meshes. GetHeroRespawnPos can fall back to those
 * merged floors, so it depends on that order.
 */
using System.Reactive.Linq;

namespace Vandrix;

// The stage as a battle needs it: lands and starts where the player has put them, and everything else merged.
public sealed partial class KyStageMakerBuildManager
{
    private const int FirstLandId = 11, QuarterTurn = 90;
    /// <summary>
    /// The defaults serve when the STAGEMAKER_LANDPOINT_OFFSET row is missing. Hair lifts a respawn
    /// point just clear of a surface.
    /// </summary>
    private const float DefaultLandOffset = 0.5f, DefaultLandHeight = 8, DefaultLandBottom = 1.1f, AboveGround = 0.1f, Hair = 0.0001f;

    /// <summary>How far a land reaches up, at each of its spots.</summary>
    public Mesh? m_meshForLandPointCollider;

    /// <summary>
    /// Holds for one load: cleared at its start, set by MoveStart, read by FinishForPlay.
    /// </summary>
    private bool _hasBlueStart;

    /// <summary>
    /// The flag is set in the subscriber, after the Do step, so a piece that does not fit ends in
    /// aOnError and leaves the flag as it was.
    /// </summary>
    public void LoadStageForGame(
        KyMasterDataStageMakerStageRecord aStage, KyStageMakerStageSaveData? aSaveData, Action aOnComplete, Action<Exception> aOnError) =>
        PrepareStage(aStage, aSaveData)
            .Do(LoadStageForGame)
            .Subscribe(_ => IsLoadedStageForGame = true, aOnError, aOnComplete)
            .BindTo(this);

    public void LoadStageForGame(KyStageMakerStageSaveData saveData)
    {
        Begin(saveData, true);
        _hasBlueStart = false;
        // Outside play the stage and the lands stay empty, so portal pieces too go through Place
        // like other blocks.
        bool isInPlay = KyStageManager.IsStageMakerStage;
        KyStage? stage = isInPlay ? FindStage() : null;
        SceneObject? landRoot = isInPlay ? SceneObject.Find("/StageManager/Stage/LandList") : null;
        KyStageLand[] lands = landRoot == null ? [] : landRoot.GetComponentsInChildren<KyStageLand>(includeInactive: true);
        // Hidden first, so that a land shows only if a saved piece calls for it; TryPlaceLand
        // wakes it again.
        foreach (KyStageLand land in lands) land.SceneObject.SetActive(false);
        foreach (KyStageMakerStageSaveData_StageItem saved in saveData.stageItem)
            if (!TryPlaceLand(saved, lands)) Place(saved, stage, isInPlay);
        // A piece's connections depend on its neighbours, so this waits until the last block is
        // in.
        BlockMap.UpdateConnectionState(false);
        if (isInPlay) FinishForPlay(stage, landRoot);
        if (saveData.isHideBgObject && stage != null) stage.ChangeStageVisible(false);
    }

    /// <summary>Where the builder, or who tries the stage, stands at first and after a fall.</summary>
    /// <param name="eulerY">how it is turned, in degrees</param>
    public Vector3 GetHeroRespawnPos(ref float eulerY)
    {
        KyStageMakerStageItemBase[] items = getStageItemList();
        // A start without respawn points is passed over; among the others the lowest master id
        // wins.
        KyStageMakerStageItemRespawnArea? start = items.OfType<KyStageMakerStageItemRespawnArea>()
            .OrderBy(static area => area.StageItemMastId)
            .FirstOrDefault(static area => area.respawnPoint.Length > 0);
        if (start != null)
        {
            eulerY = start.respawnPoint[0].EulerAngles.Y;
            return start.respawnPoint[0].Position;
        }
        // True sorts after false, hence the descending order: ground pieces come first, and among
        // equals those below m_staticRoot. Without a ground piece, another piece serves.
        KyStageMakerStageItemBase? ground = items
            .OrderByDescending(static item => item is KyStageMakerStageItemGround)
            .ThenByDescending(item => item.Transform.IsChildOf(m_staticRoot))
            .FirstOrDefault();
        if (ground != null)
        {
            eulerY = ground.Transform.EulerAngles.Y;
            return getRespawnPos(ground);
        }
        eulerY = 0;
        // In play merged pieces have no item of their own, so the list above can be empty. The
        // first box of the merged floors serves then, and without one the answer is the origin
        // with eulerY 0.
        Transform? floors = m_convertForSceneObject == null ? null : m_convertForSceneObject.Transform.Find("groundColliderRoot");
        BoxCollider? floor = floors == null ? null : floors.GetComponentInChildren<BoxCollider>();
        if (floor == null) return Vector3.Zero;
        eulerY = floor.Transform.EulerAngles.Y;
        return floor.Transform.Position + new Vector3(0, floor.Size.Y + Hair, 0);
    }

    private static KyStage? FindStage()
    {
        KyStage? stage = KyBattleController.LoadedStage;
        if (stage != null) return stage;
        SceneObject? found = SceneObject.Find("/Stage");
        return found == null ? null : found.GetComponent<KyStage>();
    }

    private static Vector3 getRespawnPos(KyStageMakerStageItemBase item)
    {
        Vector3 place = item.Transform.Position;
        // The ray starts 10 above the put limit and falls, so it meets the top of what is stacked
        // here. With the piece at Y 2, a hit at 5 gives 5.1; a hit at 2 or lower is ignored, and a
        // piece of height 1 then gives 3.0001.
        Vector3 above = place with { Y = KyStageMakerDefine.STAGE_ITEM_PUT_LIMIT_Y_POS + 10 };
        // Far from the builder pieces sleep, and the ray finds only what lies below them.
        return Physics.RayCast(above, -Vector3.UnitY, out RayHit hit, mask: LayerFlag.Default) && hit.Point.Y > place.Y
            ? place with { Y = hit.Point.Y + AboveGround }
            : place + new Vector3(0, item.StageItemRecord!.height + Hair, 0);
    }

    /// <returns>false: the piece is no land, or the ground has too few of them</returns>
    private static bool TryPlaceLand(KyStageMakerStageSaveData_StageItem saved, KyStageLand[] lands)
    {
        // Portal ids run in step with land ids: an id two above ITEM_PORTAL_A gives index 2 and
        // looks for land 13.
        int index = saved.stageItemMastId - (int)MASTER_STAGEMAKER_ID.ITEM_PORTAL_A;
        if (index is < 0 or > MASTER_STAGEMAKER_ID.ITEM_PORTAL_G - MASTER_STAGEMAKER_ID.ITEM_PORTAL_A) return false;
        KyStageLand? land = Array.Find(lands, land => land.LandId == FirstLandId + index);
        if (land == null) return false;
        KyMasterDataAllRecord? offsets = KyMasterDataAll.GetById(vdx_Param_All_ID.STAGEMAKER_LANDPOINT_OFFSET);
        land.SceneObject.SetActive(true);
        land.Transform.Position = GridToWorldPos(saved.gpos)
            + new Vector3(offsets?.param1 ?? DefaultLandOffset, 0, offsets?.param2 ?? DefaultLandOffset);
        land.Transform.EulerAngles = new Vector3(0, saved.dir * QuarterTurn, 0);
        Instance.ReachUp(land, offsets?.param3 ?? DefaultLandHeight, offsets?.param4 ?? DefaultLandBottom);
        return true;
    }

    /// <summary>A land can lie on a slope or below a bridge: its volumes reach further up and down than usual.</summary>
    private void ReachUp(KyStageLand land, float height, float bottom)
    {
        if (land.m_captureArea != null && m_meshForLandPointCollider != null)
        {
            // The mesh takes the place of the capsule, which is switched off so that the two
            // shapes do not both count.
            CapsuleCollider? usual = land.m_captureArea.GetComponent<CapsuleCollider>();
            if (usual != null) usual.Enabled = false;
            MeshCollider area = land.m_captureArea.SceneObject.AddComponent<MeshCollider>();
            area.SharedMesh = m_meshForLandPointCollider;
            area.Convex = true;
            area.IsTrigger = true;
        }
        if (land.m_postAreaColliderBox == null) return;
        land.m_postAreaColliderBox.Size = land.m_postAreaColliderBox.Size with { Y = height };
        // The box grows from its middle, so the middle sits half the height above the bottom: with
        // the defaults 1.1 + 4 = 5.1, and the box spans 1.1 to 9.1.
        land.m_postAreaColliderBox.Center = land.m_postAreaColliderBox.Center with { Y = bottom + height / 2 };
    }

    private void Place(KyStageMakerStageSaveData_StageItem saved, KyStage? stage, bool isInPlay)
    {
        // The id is written into the saved piece itself, so the block and the item made below
        // share it.
        GiveId(saved);
        // The maker keeps a piece that does not fit aside; a battle stops loading instead.
        KyBlockMapItem block = BlockMap.PutBlocksForLoad(saved.stageItemMastId, saved.stageItemUniqueId, saved.gpos, saved.dir)
            ?? throw new KyStageMakerExceptionInvalidData($"The piece {saved.stageItemMastId} does not fit at {saved.gpos}.");
        if (!isInPlay) TellGroups(groups => groups.PutBlock(block));
        // The merged stage has these already.
        if (block.typeRecord.isTargetWhenCombineMesh || block.typeRecord.isPassing) return;
        KyStageMakerStageItemBase? item = CreateStageItem(saved);
        if (item == null) return;
        if (item is KyStageMakerStageItemRespawnArea start && stage != null) MoveStart(start, stage);
        item.OnPutStage(block);
        // _CreateStageItem turns the colliders of a new piece on, so the grid's box has to be
        // turned off after it.
        BoxCollider? space = item.BoxColliderForGrid;
        if (space != null) space.Enabled = false;
    }

    private void MoveStart(KyStageMakerStageItemRespawnArea start, KyStage stage)
    {
        bool isBlue = start.StageItemMastId == (int)MASTER_STAGEMAKER_ID.ITEM_RESPAWN_BLUE;
        _hasBlueStart |= isBlue;
        int group = isBlue ? 1 : 2;
        List<Transform> points = stage.GetRespawnPointList(group) ?? [];
        // Surplus on either side is left alone: with five points and three places, the last two
        // points stay where the stage has them.
        for (int i = 0; i < Math.Min(points.Count, start.respawnPoint.Length); i++)
        {
            points[i].Position = start.respawnPoint[i].Position;
            points[i].Rotation = start.Transform.Rotation;
        }
        Transform? hidden = stage.Transform.Find($"HideArea/RespawnArea{group}");
        BoxCollider? shelter = hidden == null ? null : hidden.GetComponent<BoxCollider>();
        // Both boxes are needed to move the shelter; otherwise the stage's own stays as it was.
        if (shelter == null || start.invincibleArea == null) return;
        shelter.Transform.Position = start.invincibleArea.Transform.Position;
        shelter.Transform.Rotation = start.Transform.Rotation;
        shelter.Center = start.invincibleArea.Center;
        shelter.Size = start.invincibleArea.Size;
    }

    private void FinishForPlay(KyStage? stage, SceneObject? landRoot)
    {
        if (stage != null) stage.SetupLandPoints(landRoot, true);
        // Must come before GetHeroRespawnPos below, which looks for floors in this object.
        // ResetStage removes it at the next load.
        m_convertForSceneObject = KyStageMakerCombineMesh.convertForGame(m_3dRoot);
        // The merged meshes lie on a layer of their own.
        Camera? camera = KyBattleController.GetPlayerCamera();
        if (camera != null) camera.CullingMask |= LayerFlag.LandObjSSAO;
        // A trial without a blue start still needs a place for the player, so a point of group 1
        // goes where GetHeroRespawnPos says. Just the position is used; the yaw is dropped.
        if (_hasBlueStart || !KyBattleController.IsTrial() || stage == null) return;
        float yaw = 0;
        Transform? first = stage.GetRespawnPoint(1, 1);
        if (first != null) first.Position = GetHeroRespawnPos(ref yaw);
    }

    /// <summary>While a stage is built, the ground's own lands are shown only where the player has put them.</summary>
    private static void sceneLoaded(Scene scene)
    {
        bool isGround = scene.Name.StartsWith("sm_", StringComparison.Ordinal);
        if (!isGround || !KyBattleManagerSwitcher.IsStageMaker) return;
        foreach (SceneObject root in scene.Roots)
        {
            // Stage may be a root of the scene or a child of one.
            Transform? lands = root.Name == "Stage" ? root.Transform.Find("LandList") : root.Transform.Find("Stage/LandList");
            if (lands != null) lands.SceneObject.SetActive(false);
        }
    }
}
