/*
 * Collects corners and triangles of several shapes into one mesh. Tube and Ball append to the same
 * two lists, Ball by turning itself into rings for Tube, and Build copies what has gathered into a
 * mesh and computes its normals.
 */
using System.Numerics;

namespace Engine.Bench.Drawing;

/// <summary>One ring of a tube, moved by two bones.</summary>
internal readonly record struct Ring(Vector3 Center, float RadiusX, float RadiusZ, int BoneA = 0, int BoneB = 0, float ShareB = 0);

/// <summary>Builds figures from tubes and balls.</summary>
internal sealed class ShapeBuilder
{
    private readonly List<MeshVertex> _corners = [];
    private readonly List<int> _indices = [];

    /// <summary>A skin through rings along a path.</summary>
    /// <param name="team">how much the team's colour tints it</param>
    public void Tube(ReadOnlySpan<Ring> rings, int sides, uint rgb, float team = 0)
    {
        // One corner more than sides: the seam is doubled so that U can run to 1.
        int first = _corners.Count, row = sides + 1;
        for (int i = 0; i < rings.Length; i++)
        {
            // The direction spans both neighbours, or one at an end. A tube needs two rings or
            // more, as V divides by their number less one.
            Vector3 along = (rings[Math.Min(i + 1, rings.Length - 1)].Center - rings[Math.Max(i - 1, 0)].Center).Normalized();
            // Switches the helper axis when the path runs nearly along X, where the cross product
            // would shrink towards zero.
            Vector3 z = Vector3.Cross(MathF.Abs(along.X) > 0.9f ? Vector3.UnitZ : Vector3.UnitX, along).Normalized();
            Vector3 x = Vector3.Cross(along, z);
            Ring r = rings[i];
            // A share of .5 becomes 127 and the other bone gets 128, so the weights add up to 255.
            byte share = (byte)(r.ShareB * 255);
            for (int j = 0; j <= sides; j++)
            {
                (float sin, float cos) = MathF.SinCos(j * MathF.Tau / sides);
                _corners.Add(new MeshVertex
                {
                    Position = r.Center + x * cos * r.RadiusX + z * sin * r.RadiusZ,
                    Uv = new Vector2(j / (float)sides, i / (float)(rings.Length - 1)),
                    Color = rgb & 0xFFFFFF | (uint)(team * 255) << 24,
                    Bones = (uint)(r.BoneA | r.BoneB << 8),
                    Weights = (uint)(255 - share | share << 8),
                });
            }
        }
        for (int i = 0; i < rings.Length - 1; i++)
            for (int j = 0; j < sides; j++)
            {
                int a = first + i * row + j;
                // With 12 sides a row is 13, and the first quad is 0, 13, 1 and 1, 13, 14.
                _indices.AddRange([a, a + row, a + 1, a + 1, a + row, a + row + 1]);
            }
    }

    public void Ball(Vector3 center, Vector3 radius, int bone, uint rgb, int sides = 14, int rows = 9)
    {
        var rings = new Ring[rows];
        for (int i = 0; i < rows; i++)
        {
            (float sin, float cos) = MathF.SinCos((i / (float)(rows - 1) - 0.5f) * MathF.PI);
            // Keeps the end rings from shrinking to a point at the poles.
            cos = MathF.Max(cos, 0.001f);
            rings[i] = new Ring(center + new Vector3(0, sin * radius.Y, 0), radius.X * cos, radius.Z * cos, bone, bone);
        }
        Tube(rings, sides, rgb);
    }

    public Mesh Build(string name)
    {
        var mesh = new Mesh { Name = name };
        mesh.Set([.. _corners], [.. _indices]);
        mesh.RecalculateNormals();
        return mesh;
    }
}
