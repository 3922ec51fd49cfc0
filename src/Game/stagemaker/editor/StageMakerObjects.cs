using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>What the stage maker's factories do alike.</summary>
internal static class StageMakerObjects
{
    /// <summary>Of a mesh that stands in for many.</summary>
    public const int MostCorners = 60000;

    /// <summary>Nothing below it runs or shows.</summary>
    public static Transform MakeSleeping(string name, Transform parent)
    {
        var made = new SceneObject(name);
        made.SetActive(false);
        made.Transform.SetParent(parent, false);
        return made.Transform;
    }

    public static Transform MakeNode(string name, Transform parent)
    {
        var made = new SceneObject(name);
        made.Transform.SetParent(parent, false);
        return made.Transform;
    }

    /// <summary>An object that shows several meshes as one.</summary>
    public static SceneObject MakeMerged(
        string name, IReadOnlyList<(Mesh Mesh, Matrix4x4 Matrix)> meshes, Material? material, int layer, Transform parent)
    {
        var mesh = new Mesh { Name = "subMesh" };
        mesh.Combine(meshes);
        SceneObject made = MakeNode(name, parent).SceneObject;
        made.Layer = layer;
        MeshRenderer renderer = made.AddComponent<MeshRenderer>();
        renderer.Mesh = mesh;
        renderer.SharedMaterials = [material];
        return made;
    }

    public static Texture2D TakePicture(Camera camera, int width, int height)
    {
        var target = new RenderTexture(width, height);
        var picture = new Texture2D(width, height);
        camera.TargetTexture = target;
        camera.Render();
        picture.ReadPixels(target);
        camera.TargetTexture = null;
        EngineObject.DestroyNow(target);
        return picture;
    }

    /// <summary>Gives one value when all are there. Those that the bundles do not have are left out.</summary>
    public static IObservable<Unit> LoadAll(IEnumerable<string> paths, Action<string, EngineObject> keep) =>
        Observable.Defer(() => paths
            .Select(path => YbAssetBundleLoaderEx.LoadAssetAsObservable(path, true).Do(asset =>
            {
                if (asset != null) keep(path, asset);
            }))
            .Merge()
            .LastOrDefaultAsync()
            .Select(static _ => Unit.Default));
}
