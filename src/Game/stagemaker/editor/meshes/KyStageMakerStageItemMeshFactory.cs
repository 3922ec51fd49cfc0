/*
 * Turns a piece's id, its neighbours and the time of day into a body. LoadMeshTemplate fills the
 * template map and fixes the time of day that later lookups use. GetCombineMeshObject then builds
 * by the kind of piece and hands out a copy, while GetCombineMeshOfGround and GetCombineMeshOfWall
 * give the mesh and material of the shared shape. After Clear no body can be had until
 * LoadMeshTemplate has run again.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>Gives each piece its body: by the time of day, and by the neighbours that it has.</summary>
public sealed partial class KyStageMakerStageItemMeshFactory : Singleton<KyStageMakerStageItemMeshFactory>
{
    private readonly Dictionary<string, SceneObject> m_stageItemMeshTemplateMap = [], m_cacheMap = [];
    private Transform? m_cacheRoot;
    private int m_timeframe;

    /// <summary>Holds every shape that was made, asleep.</summary>
    public Transform CacheRoot
    {
        get
        {
            if (m_cacheRoot == null) m_cacheRoot = StageMakerObjects.MakeSleeping("cacheRoot", Transform);
            return m_cacheRoot;
        }
    }

    /// <param name="timeframe">a <see cref="KyMasterDataStageMakerStage.Timeframe"/></param>
    public IObservable<Unit> LoadMeshTemplate(int timeframe)
    {
        m_timeframe = timeframe;
        IEnumerable<string> paths = KyMasterDataStageMakerItem.Instance.GetRecordList()
            .Select(row => row.GetMeshTemplatePath(timeframe))
            .Where(static path => path.Length > 0)
            .Distinct();
        return StageMakerObjects.LoadAll(paths, (path, asset) =>
        {
            // The asset itself is kept, not a copy, so it must only be read or copied from.
            if (asset is SceneObject template) m_stageItemMeshTemplateMap[path] = template;
        });
    }

    public SceneObject? GetCombineMeshObject(int stageItemMastId, Transform? parent) =>
        GetCombineMeshObject(stageItemMastId, BlockConnectionStateBit.ALL, parent);

    /// <returns>null: the piece has no body at this time of day</returns>
    public SceneObject? GetCombineMeshObject(int stageItemMastId, BlockConnectionStateBit connectBit, Transform? parent)
    {
        // The id must be in the tables. A template that is not loaded is no error and gives null.
        KyMasterDataStageMakerItemRecord row = KyMasterDataStageMakerItem.Instance.GetRecordById(stageItemMastId)!;
        if (!m_stageItemMeshTemplateMap.TryGetValue(row.GetMeshTemplatePath(m_timeframe), out SceneObject? template)) return null;
        // Neighbour bits are in stage directions, so ground and walls are put upright and keep to
        // the stage, while a slope turns with its piece and has its bits turned to match. An
        // object is copied straight from the template and ignores its neighbours.
        return (MASTER_STAGEMAKER_ID)row.stage_item_type switch
        {
            MASTER_STAGEMAKER_ID.ITEM_TYPE_GROUND or MASTER_STAGEMAKER_ID.ITEM_TYPE_PASSING =>
                PlaceUpright(GroundShape(row, template, connectBit), parent, 0),
            MASTER_STAGEMAKER_ID.ITEM_TYPE_WALL => MakeWall(row, template, connectBit, parent),
            MASTER_STAGEMAKER_ID.ITEM_TYPE_SLOPE => Place(SlopeShape(row, template, connectBit, parent), parent),
            MASTER_STAGEMAKER_ID.ITEM_TYPE_OBJECT => Place(template, parent),
            _ => null,
        };
    }

    /// <summary>
    /// Only the copy goes; the shape it came from stays for the next piece.
    /// </summary>
    public void RemoveCombineMesh(SceneObject combineMesh) => Destroy(combineMesh);

    /// <returns>whether the piece has a body at this time of day</returns>
    public bool GetCombineMeshOfGround(
        int stageItemMastId, BlockConnectionStateBit connectBit, out Mesh? mesh, out Material? material)
    {
        KyMasterDataStageMakerItemRecord row = KyMasterDataStageMakerItem.Instance.GetRecordById(stageItemMastId)!;
        SceneObject? template = m_stageItemMeshTemplateMap.GetValueOrDefault(row.GetMeshTemplatePath(m_timeframe));
        // No copy is made: the mesh and material are those of the cached shape, so the caller must
        // not change or destroy them.
        return TryTake(template == null ? null : GroundShape(row, template, connectBit), out mesh, out material);
    }

    /// <param name="meshRootRotY">how the shape is turned, in degrees</param>
    /// <returns>whether the piece has a body at this time of day</returns>
    public bool GetCombineMeshOfWall(
        int stageItemMastId, BlockConnectionStateBit connectBit, out Mesh? mesh, out Material? material, out float meshRootRotY)
    {
        KyMasterDataStageMakerItemRecord row = KyMasterDataStageMakerItem.Instance.GetRecordById(stageItemMastId)!;
        SceneObject? template = m_stageItemMeshTemplateMap.GetValueOrDefault(row.GetMeshTemplatePath(m_timeframe));
        // Worked out before the template is tested, so the angle is set even when the result is
        // false.
        string name = GetWallMeshName(connectBit, out meshRootRotY);
        return TryTake(template == null ? null : ShapeOf(row, template, name), out mesh, out material);
    }

    /// <summary>For another time of day.</summary>
    public void Clear()
    {
        m_stageItemMeshTemplateMap.Clear();
        YbAssetBundleLoaderEx.Instance.ClearMemoryCacheByPattern("StageMaker/StageItemMesh/*");
        // The entries go together with the root, as they point to shapes beneath it.
        m_cacheMap.Clear();
        // Asks the field, since the property would make a root just to destroy it.
        if (m_cacheRoot != null) Destroy(m_cacheRoot.SceneObject);
        m_cacheRoot = null;
    }

    protected override void DestructionStep()
    {
        m_cacheMap.Clear();
        base.DestructionStep();
    }

    private static bool TryTake(SceneObject? shape, out Mesh? mesh, out Material? material)
    {
        // Shapes lie under a sleeping root, so the search must include inactive objects.
        MeshRenderer? renderer = shape == null ? null : shape.GetComponentInChildren<MeshRenderer>(includeInactive: true);
        mesh = renderer == null ? null : renderer.Mesh;
        material = renderer == null ? null : renderer.SharedMaterial;
        return mesh != null && material != null;
    }

    /// <summary>A copy that turns with the piece.</summary>
    private static SceneObject Place(SceneObject shape, Transform? parent)
    {
        SceneObject made = Copy(shape, parent);
        made.Transform.LocalPosition = Vector3.Zero;
        made.Transform.LocalRotation = Quaternion.Identity;
        made.SetActive(true);
        return made;
    }

    /// <summary>A copy that looks the same however the piece is turned.</summary>
    private static SceneObject PlaceUpright(SceneObject shape, Transform? parent, float yaw)
    {
        SceneObject made = Place(shape, parent);
        // After Place the copy has its parent's angles, and only Y is replaced: in a piece turned
        // by 90, a wall with yaw 0 ends at 0 in the stage, not at 90.
        Vector3 angles = made.Transform.EulerAngles;
        made.Transform.EulerAngles = angles with { Y = yaw };
        return made;
    }

    /// <summary>
    /// The name is worked out first and sets yaw on the way, before yaw is passed as the last
    /// argument.
    /// </summary>
    private SceneObject MakeWall(
        KyMasterDataStageMakerItemRecord row, SceneObject template, BlockConnectionStateBit connectBit, Transform? parent) =>
        PlaceUpright(ShapeOf(row, template, GetWallMeshName(connectBit, out float yaw)), parent, yaw);
}
