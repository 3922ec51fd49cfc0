using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>The collision forms of meshes, made once for all colliders that share them.</summary>
internal static class MeshShapes
{
    private const int MostScales = 16;
    private static readonly ConditionalWeakTable<Mesh, Forms> s_forms = [];

    private sealed class Forms(int version)
    {
        public int Version => version;
        public Vector3[]? Hull { get; set; }
        public Dictionary<Vector3, TriangleMesh> Surfaces { get; } = [];
    }

    public static Vector3[] Hull(Mesh mesh)
    {
        Forms forms = Of(mesh);
        return forms.Hull ??= CollisionShape.HullOf(CornersOf(mesh, Vector3.One));
    }

    public static TriangleMesh Surface(Mesh mesh, Vector3 scale)
    {
        // World scales come with rounding errors, and each would make a surface of its own.
        scale = new Vector3(MathF.Round(scale.X * 4096), MathF.Round(scale.Y * 4096), MathF.Round(scale.Z * 4096)) / 4096;
        Forms forms = Of(mesh);
        if (forms.Surfaces.TryGetValue(scale, out TriangleMesh? surface)) return surface;
        if (forms.Surfaces.Count == MostScales) forms.Surfaces.Clear();     // something grows frame by frame
        int[] indices = mesh.Indices;
        if (scale.X * scale.Y * scale.Z < 0)                                // mirrored: the front would be inside
        {
            indices = [.. indices];
            for (int i = 0; i + 2 < indices.Length; i += 3) (indices[i], indices[i + 1]) = (indices[i + 1], indices[i]);
        }
        return forms.Surfaces[scale] = new TriangleMesh(CornersOf(mesh, scale), indices);
    }

    private static Forms Of(Mesh mesh)
    {
        if (s_forms.TryGetValue(mesh, out Forms? forms) && forms.Version == mesh.Version) return forms;
        forms = new Forms(mesh.Version);
        s_forms.AddOrUpdate(mesh, forms);
        return forms;
    }

    private static Vector3[] CornersOf(Mesh mesh, Vector3 scale) => Array.ConvertAll(mesh.Corners, c => c.Position * scale);
}
