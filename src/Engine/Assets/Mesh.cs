using System.Runtime.InteropServices;

namespace Engine;

/// <summary>One corner of a mesh, as the graphics card takes it.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct MeshVertex
{
    public Vector3 Position, Normal;
    public Vector2 Uv;

    /// <summary>Bytes red, green, blue; the fourth tells how much the team's colour tints this spot.</summary>
    public uint Color;

    /// <summary>
    /// Signed bytes: the direction in which the ink line grows, smoothed over hard edges; the fourth, unsigned, is how much sky the spot
    /// sees.
    /// </summary>
    public uint Ink;

    /// <summary>Four bone numbers and their four weights, a byte each; the weights add up to 255.</summary>
    public uint Bones, Weights;
}

/// <summary>A run of a mesh's indices that is drawn with one material.</summary>
public readonly record struct SubMesh(int First, int Count);

/// <summary>Triangles; their front runs clockwise. With bones it is the skin of a figure.</summary>
public sealed partial class Mesh : Asset
{
    public MeshVertex[] Corners { get; private set; } = [];
    public int[] Indices { get; private set; } = [];

    /// <summary>One for each material of the renderer.</summary>
    public SubMesh[] Parts { get; private set; } = [];
    public Bounds Bounds { get; private set; }

    /// <summary>By the names of the transforms that move it; empty for a stiff mesh.</summary>
    public string[] BoneNames { get; private set; } = [];

    /// <summary>From the mesh to each bone at rest.</summary>
    public Matrix4x4[] BindPoses { get; private set; } = [];

    /// <exception cref="ArgumentException">an index or a part reaches beyond the lists: the graphics card would read foreign memory</exception>
    public void Set(MeshVertex[] corners, int[] indices, SubMesh[]? parts = null)
    {
        foreach (int index in indices)
            if ((uint)index >= (uint)corners.Length)
                throw new ArgumentException($"The mesh \"{Name}\" has {corners.Length} corners, but names corner {index}.");
        foreach (SubMesh part in parts ?? [])
            if (part.First < 0 || part.Count < 0 || part.First > indices.Length - part.Count)
                throw new ArgumentException($"The mesh \"{Name}\" has a part beyond its indices.");
        Corners = corners;
        Indices = indices;
        Parts = parts ?? [new SubMesh(0, indices.Length)];
        RecalculateBounds();
        MarkChanged();
    }

    public void SetBones(string[] names, Matrix4x4[] bindPoses)
    {
        if (names.Length != bindPoses.Length) throw new ArgumentException("Each bone needs a name and a pose.");
        BoneNames = names;
        BindPoses = bindPoses;
        MarkChanged();
    }

    public void RecalculateBounds()
    {
        if (Corners.Length == 0) { Bounds = default; return; }
        Vector3 min = Corners[0].Position, max = min;
        foreach (ref readonly MeshVertex v in Corners.AsSpan())
        {
            min = Vector3.Min(min, v.Position);
            max = Vector3.Max(max, v.Position);
        }
        Bounds = Bounds.FromMinMax(min, max);
    }

    private protected override void CopyFrom(Asset source)
    {
        var mesh = (Mesh)source;
        Set([.. mesh.Corners], [.. mesh.Indices], [.. mesh.Parts]);
        SetBones([.. mesh.BoneNames], [.. mesh.BindPoses]);
    }
}
