/*
 * Ties a land of the battle to the piece that marks its place. OnPutStage makes the body and the
 * area display, and for a piece with an id also moves the land and shows its name plate.
 * OnRemoveStage hides the plate again, and OnPutHand hides the area.
 */
namespace Vandrix;

/// <summary>Where a land of the stage lies.</summary>
public sealed class KyStageMakerStageItemLandPoint : KyStageMakerStageItemBase
{
    private const float UsualRadius = 4;
    private static readonly Vector3 s_areaPosition = new(0, 0.1f, 0);

    /// <summary>Which land of the surroundings it carries.</summary>
    public int m_landPointNo;
    public SceneObject? m_pfbAreaFx;

    private SceneObject? areaFx;
    private MeshRenderer? landPointMesh;

    private KyStageLand? Land => KyBattleController.GetLandPoint(m_landPointNo);

    public override void OnPutStage(KyBlockMapItem? mapItem)
    {
        Show(BlockConnectionStateBit.ALL);
        if (m_pfbAreaFx != null) ShowArea(m_pfbAreaFx);
        // The body must exist by now, since ResetIconPos looks for its mesh there, and the id must
        // be set before the piece is put down.
        if (m_uniqueId != 0) ResetIconPos();
    }

    public override void OnRemoveStage()
    {
        KyStageLand? land = Land;
        if (m_uniqueId != 0 && land != null) KyBattleGuiStageLandNameManager.SetIsVisibleId(false, (EStageLandId)land.LandId);
    }

    public override void OnPutHand()
    {
        if (areaFx != null) areaFx.SetActive(false);
    }

    /// <summary>Moves the land here, and its plate with it.</summary>
    public void ResetIconPos()
    {
        if (landPointMesh == null && combineMesh != null) landPointMesh = combineMesh.GetComponentInChildren<MeshRenderer>();
        KyStageLand? land = Land;
        if (land == null || landPointMesh == null) return;
        KyBattleGuiStageLandNameManager.SetIsVisibleId(true, (EStageLandId)land.LandId);
        // The land goes to where the mesh stands, which need not be the piece's own origin.
        land.Transform.Position = landPointMesh.Transform.Position;
    }

    private void ShowArea(SceneObject template)
    {
        KyStageLand? land = Land;
        areaFx = Copy(template);
        areaFx.Transform.SetParent(Transform);
        areaFx.Transform.LocalPosition = s_areaPosition;
        areaFx.Transform.LocalRotation = Quaternion.Identity;
        // Without a land of this number the area is drawn for a size of 4.
        areaFx.GetComponent<KyStageMakerStageLandAreaFx>()!.SetLand(land != null ? land.MaxAreaSize : UsualRadius);
    }
}
