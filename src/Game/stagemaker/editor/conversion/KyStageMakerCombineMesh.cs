/*
 * Converts the edited stage into a tree of merged meshes and box colliders under one root, which
 * convertForGame returns. Its steps run one after another through Try, which times them and logs
 * the expected kinds of failure. The height map is shared: the second step fills it, and the wall
 * and outside steps read it, so their order matters. Meshes are merged per group of pieces with
 * the same id and connection bits, since such a group uses one mesh and one material.
 */
using System.Diagnostics;

namespace Vandrix;

/// <summary>
/// Turns a built stage into what a battle can draw and collide with cheaply: few large meshes and boxes in place of thousands of pieces.
/// </summary>
public static partial class KyStageMakerCombineMesh
{
    /// <summary>A step that fails is left out: the battle can do without.</summary>
    public static SceneObject convertForGame(Transform parent)
    {
        Transform root = StageMakerObjects.MakeNode("convertedStageRoot", parent);
        Transform ground = StageMakerObjects.MakeNode("groundColliderRoot", root);
        Transform wall = StageMakerObjects.MakeNode("wallColliderRoot", root);
        Transform outside = StageMakerObjects.MakeNode("outsideColliderRoot", root);
        Transform meshes = StageMakerObjects.MakeNode("combineMeshRoot", root);
        KyBlockMap blocks = KyStageMakerBuildManager.Instance.BlockMap;
        // Captured by the steps below. If calcHightMap throws before filling it, it stays null; a
        // NullReferenceException that a later step then raises is caught by Try as well.
        int[,]? heightMap = null;
        double mesh = Try(() => combineMesh(blocks.Clone(), meshes));
        double height = Try(() => blocks.calcHightMap(ref heightMap));
        double floor = Try(() => combineGroundCollider(blocks.Clone(), ground));
        // The wall merger takes pieces out of the map it is given, so it works on a clone and the
        // builder's own map keeps them.
        double walls = Try(() => combineWallCollider(blocks.Clone(), heightMap!, wall));
        double edges = Try(() => combineOutsideCollider(heightMap!, outside));
        double map = Try(makeMiniMap);
        Log.Info($"#### heightMap={height:0}, ground={floor:0}, wall={walls:0}, outside={edges:0}, mesh={mesh:0}, miniMap={map:0}");
        // Returned even if steps have failed; the nodes of those steps are then empty or partly
        // filled.
        return root.SceneObject;
    }

    public static void removeConvertForSceneObject(SceneObject convertForSceneObject) => EngineObject.Destroy(convertForSceneObject);

    /// <summary>Ground and walls. Other pieces keep objects of their own.</summary>
    public static SceneObject combineMesh(KyBlockMap blockMapClone, Transform parent)
    {
        // Passing pieces are left out here even when their type is marked for combining.
        KyBlockMapItem[] items =
            [.. blockMapClone.GetBlockMap().Values.Where(static item => item.typeRecord is { isTargetWhenCombineMesh: true, isPassing: false })];
        KyStageMakerStageItemMeshFactory factory = KyStageMakerStageItemMeshFactory.Instance;
        // When the factory returns false for an id and its bits, the whole group is skipped and
        // gets no merged mesh. Ground is merged with a yaw of 0, whereas walls get the yaw that
        // the factory reports.
        foreach (IGrouping<(int Id, BlockConnectionStateBit Bits), KyBlockMapItem> group in GroupsOf(items, static type => type.isGround))
            if (factory.GetCombineMeshOfGround(group.Key.Id, group.Key.Bits, out Mesh? mesh, out Material? material))
                MakeMeshes(group, mesh!, material!, 0, parent);
        foreach (IGrouping<(int Id, BlockConnectionStateBit Bits), KyBlockMapItem> group in GroupsOf(items, static type => type.isWall))
            if (factory.GetCombineMeshOfWall(group.Key.Id, group.Key.Bits, out Mesh? mesh, out Material? material, out float yaw))
                MakeMeshes(group, mesh!, material!, yaw, parent);
        return parent.SceneObject;
    }

    /// <returns>milliseconds</returns>
    private static double Try(Action step)
    {
        // Taken before the step and read after the catch, so a failed step also reports the time
        // it used.
        long start = Stopwatch.GetTimestamp();
        // The listed exceptions, with those derived from them, end just this step. Any other kind,
        // such as IndexOutOfRangeException, leaves convertForGame and stops the steps that follow.
        try { step(); }
        catch (Exception e) when (e is InvalidOperationException or NullReferenceException or KeyNotFoundException or ArgumentException)
        {
            Log.Error($"error={e}");
        }
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>
    /// The connection bits belong to the key because the factory chooses the mesh by them: two
    /// pieces of one id with different neighbours may need different shapes.
    /// </summary>
    private static IEnumerable<IGrouping<(int Id, BlockConnectionStateBit Bits), KyBlockMapItem>> GroupsOf(
        KyBlockMapItem[] items, Func<KyMasterDataStageMakerItemTypeRecord, bool> isOfKind) =>
        items.Where(item => isOfKind(item.typeRecord)).GroupBy(static item => (item.stageItemMastId, item.connectBit));

    private static void MakeMeshes(IEnumerable<KyBlockMapItem> group, Mesh mesh, Material material, float yaw, Transform parent)
    {
        // How many pieces fit into one merged mesh. With a limit of 60000 corners and a mesh of
        // 700 it would be 85. At least 1 is kept, as Chunk refuses 0, so a mesh above the limit is
        // merged alone; a mesh without corners would otherwise divide by zero.
        int most = mesh.Corners.Length == 0 ? int.MaxValue : Math.Max(1, StageMakerObjects.MostCorners / mesh.Corners.Length);
        Matrix4x4 turn = Matrix4x4.CreateFromQuaternion(Maths.Euler(0, yaw, 0));
        foreach (KyBlockMapItem[] items in group.Chunk(most))
        {
            // The turn stands on the left and so applies first: the mesh turns about its own
            // origin and is then moved to its cell. The other way round it would swing about the
            // world's origin.
            List<(Mesh, Matrix4x4)> meshes = [.. items.Select(item => (mesh, turn * Matrix4x4.CreateTranslation(PlaceOf(item))))];
            // The child count serves as a running number, so names go on counting across the
            // groups under the same parent.
            StageMakerObjects.MakeMerged($"subMesh{parent.ChildCount}", meshes, material, LayerId.LandObjSSAO, parent);
        }
    }

    private static Vector3 PlaceOf(KyBlockMapItem item) => KyStageMakerBuildManager.GridToWorldPos(item.gpos);

    /// <summary>
    /// The size goes to the collider and not to the node's scale.
    /// </summary>
    private static void MakeBox(string name, Vector3 center, Vector3 size, int layer, Transform parent)
    {
        Transform made = StageMakerObjects.MakeNode(name, parent);
        made.Position = center;
        made.SceneObject.Layer = layer;
        made.SceneObject.AddComponent<BoxCollider>().Size = size;
    }
}
