/*
 * Merges the renderers of a group's pieces into as few meshes as the corner limit and the
 * materials allow. combineMesh sorts the renderers by material name, collects them in a batch and
 * flushes the batch into a sub-mesh whenever the name changes or the limit would be passed. The
 * sub-meshes hang under one new node, which the caller shows, hides and destroys as a whole.
 */
using System.Globalization;

namespace Vandrix;

// The meshes that stand in for the pieces.
public sealed partial class KyStageMakerGroupManager
{
    /// <returns>null: there is nothing to be seen</returns>
    public static SceneObject? combineMesh(KyStageMakerGroup group, Transform parent)
    {
        // Inactive renderers are included because a group may be rebuilt while its pieces sleep.
        // The sorting is needed by the loop below, which compares a renderer with the one before
        // it.
        MeshRenderer[] renderers =
        [
            .. group.stageItemList
                .Select(static block => KyStageMakerBuildManager.Instance.GetStageItem(block.stageItemUniqueId))
                .Where(static item => item != null)
                .SelectMany(static item => item!.GetComponentsInChildren<MeshRenderer>(includeInactive: true))
                .Where(static renderer => renderer.Mesh != null && renderer.SharedMaterial != null)
                .OrderBy(static renderer => renderer.SharedMaterial!.Name, StringComparer.Ordinal),
        ];
        if (renderers.Length == 0) return null;
        Transform made = StageMakerObjects.MakeNode(
            string.Create(CultureInfo.InvariantCulture, $"combineMesh_[{group.center.X}]_[{group.center.Y}]_[{group.center.Z}]"), parent);
        var batch = new List<(Mesh, Matrix4x4)>(renderers.Length);
        Material material = renderers[0].SharedMaterial!;
        int corners = 0;
        foreach (MeshRenderer renderer in renderers)
        {
            int more = renderer.Mesh!.Corners.Length;
            // Flushes before the new mesh is added, while material still belongs to the old batch.
            // With a limit of 1000, a batch of 900 corners is closed when a mesh of 200 comes, and
            // the next starts with 200.
            if (corners + more > StageMakerObjects.MostCorners || renderer.SharedMaterial!.Name != material.Name) Flush();
            batch.Add((renderer.Mesh, renderer.Transform.LocalToWorld));
            material = renderer.SharedMaterial!;
            corners += more;
        }
        // The last batch has no successor to trigger its flush.
        Flush();
        return made.SceneObject;

        void Flush()
        {
            // The batch is empty when the very first mesh is already above the limit; that mesh
            // then gets a batch of its own.
            if (batch.Count > 0) newSubMesh(batch, material, made);
            batch.Clear();
            corners = 0;
        }
    }

    public static SceneObject newSubMesh(List<(Mesh Mesh, Matrix4x4 Matrix)> combine, Material mat, Transform parent) =>
        StageMakerObjects.MakeMerged("subMesh", combine, mat, LayerId.LandObjSSAO, parent);
}
