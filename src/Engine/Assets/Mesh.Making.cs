using System.Runtime.InteropServices;

namespace Engine;

public sealed partial class Mesh
{
    /// <summary>White triangles with the normals that follow from them.</summary>
    public void Set(ReadOnlySpan<Vector3> places, int[] triangles)
    {
        var corners = new MeshVertex[places.Length];
        for (int i = 0; i < corners.Length; i++) corners[i] = new MeshVertex { Position = places[i], Color = 0xFFFFFF };
        Set(corners, triangles);
        RecalculateNormals();
    }

    /// <summary>Puts many meshes into this one, as a single part, each moved by its matrix.</summary>
    public void Combine(IReadOnlyList<(Mesh Mesh, Matrix4x4 Matrix)> sources)
    {
        int cornerCount = 0, indexCount = 0;
        foreach ((Mesh mesh, _) in sources)
            (cornerCount, indexCount) = (cornerCount + mesh.Corners.Length, indexCount + mesh.Indices.Length);
        var corners = new MeshVertex[cornerCount];
        int[] indices = new int[indexCount];
        int corner = 0, index = 0;
        foreach ((Mesh mesh, Matrix4x4 matrix) in sources)
        {
            bool isMirrored = matrix.GetDeterminant() < 0;
            for (int i = 0; i < mesh.Indices.Length; i++)
            {
                // A mirrored triangle would show its back.
                int from = isMirrored ? i - i % 3 + 2 - i % 3 : i;
                indices[index + i] = mesh.Indices[from] + corner;
            }
            for (int i = 0; i < mesh.Corners.Length; i++) corners[corner + i] = Moved(mesh.Corners[i], matrix);
            (corner, index) = (corner + mesh.Corners.Length, index + mesh.Indices.Length);
        }
        Set(corners, indices);
    }

    /// <summary>From the triangles, smooth where they share corners; the ink's directions follow.</summary>
    public void RecalculateNormals()
    {
        Span<MeshVertex> corners = Corners;
        foreach (ref MeshVertex v in corners) v.Normal = default;
        for (int i = 0; i + 2 < Indices.Length; i += 3)
        {
            ref MeshVertex a = ref corners[Indices[i]], b = ref corners[Indices[i + 1]], c = ref corners[Indices[i + 2]];
            Vector3 normal = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);       // as long as the triangle is large
            a.Normal += normal;
            b.Normal += normal;
            c.Normal += normal;
        }
        foreach (ref MeshVertex v in corners) v.Normal = v.Normal.LengthSquared() > 0 ? v.Normal / v.Normal.Length() : Vector3.UnitY;
        RecalculateInk();
    }

    /// <summary>
    /// Lets the ink line grow along the mean normal of each place, so that boxes keep closed outlines. How much sky each corner sees stays.
    /// </summary>
    public void RecalculateInk()
    {
        var sums = new Dictionary<Vector3, Vector3>(Corners.Length);
        foreach (ref readonly MeshVertex v in Corners.AsSpan())
        {
            ref Vector3 sum = ref CollectionsMarshal.GetValueRefOrAddDefault(sums, v.Position, out _);
            // The same direction counts once, however many triangles share it.
            if (Vector3.Dot(sum, v.Normal) < 0.99f * sum.Length() || sum == default) sum += v.Normal;
        }
        foreach (ref MeshVertex v in Corners.AsSpan())
            v.Ink = PackInk(sums[v.Position].Normalized(), v.Ink == 0 ? (byte)255 : (byte)(v.Ink >> 24));
        MarkChanged();
    }

    /// <param name="direction">0 to 1 long</param>
    /// <param name="open">how much sky the spot sees: 255 all of it</param>
    public static uint PackInk(Vector3 direction, byte open = 255)
    {
        static uint Signed(float value) => (byte)(sbyte)MathF.Round(Math.Clamp(value, -1, 1) * 127);
        return Signed(direction.X) | Signed(direction.Y) << 8 | Signed(direction.Z) << 16 | (uint)open << 24;
    }

    private static MeshVertex Moved(MeshVertex v, in Matrix4x4 matrix)
    {
        v.Position = Vector3.Transform(v.Position, matrix);
        v.Normal = MovedNormal(v.Normal, matrix).Normalized();
        var ink = new Vector3((sbyte)v.Ink, (sbyte)(v.Ink >> 8), (sbyte)(v.Ink >> 16)) / 127;
        if (ink != default) v.Ink = PackInk(MovedNormal(ink, matrix).Normalized() * ink.Length(), (byte)(v.Ink >> 24));
        return v;
    }

    // Through the matrix of the cofactors: right for uneven and mirrored scales.
    private static Vector3 MovedNormal(Vector3 n, in Matrix4x4 m)
    {
        Vector3 x = new(m.M11, m.M12, m.M13), y = new(m.M21, m.M22, m.M23), z = new(m.M31, m.M32, m.M33);
        Vector3 moved = n.X * Vector3.Cross(y, z) + n.Y * Vector3.Cross(z, x) + n.Z * Vector3.Cross(x, y);
        return m.GetDeterminant() < 0 ? -moved : moved;
    }
}
