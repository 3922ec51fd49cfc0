/*
 * Checks the ready-made shapes and the mesh operations that depend on the order of corners in a
 * triangle. The cross product of the two edges from a triangle's first corner must point to its
 * front, along the stored normals. The shapes, Combine and RecalculateNormals are held to this
 * same rule, and Set must refuse indices that name no corner.
 */
namespace Engine.Tests.Assets;

public sealed class MeshTests
{
    private static IEnumerable<Mesh> Shapes => [Mesh.Cube, Mesh.Sphere, Mesh.Capsule, Mesh.Plane];

    [TestCaseSource(nameof(Shapes))]
    public void Ready_shapes_show_their_front_outside(Mesh mesh)
    {
        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            MeshVertex a = mesh.Corners[mesh.Indices[i]], b = mesh.Corners[mesh.Indices[i + 1]], c = mesh.Corners[mesh.Indices[i + 2]];
            Vector3 normal = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
            // A triangle without area has no direction to compare. The limit of 0.9 leaves room
            // for round shapes, whose corner normals lean away from the flat face.
            if (normal.Length() > 1e-5f)
                Assert.That(Vector3.Dot(normal.Normalized(), (a.Normal + b.Normal + c.Normal).Normalized()), Is.GreaterThan(0.9f));
        }
    }

    [Test]
    public void Ready_shapes_have_round_sizes() => Assert.That(Shapes.Select(static m => m.Bounds.Size), Is.EqualTo([new Vector3(1), new Vector3(1), new Vector3(1, 2, 1), new Vector3(1, 0, 1)])
        .Using<Vector3>(static (a, b) => (a - b).Length() < 1e-5f));

    [Test]
    public void Combining_moves_turns_and_mirrors_each_mesh()
    {
        var mesh = new Mesh();
        // Matrices apply from left to right, so the second plane is mirrored and then moved to x =
        // -5. Mirroring reverses a triangle, so Combine must turn its corner order back for the
        // normals to hold.
        mesh.Combine([(Mesh.Plane, Matrix4x4.CreateTranslation(5, 1, 0)),
            (Mesh.Plane, Matrix4x4.CreateScale(-1, 1, 1) * Matrix4x4.CreateTranslation(-5, 0, 0))]);
        Assert.That((mesh.Corners.Length, mesh.Indices.Length, mesh.Parts.Length), Is.EqualTo((8, 12, 1)));
        // Planes of side 1 around x = 5 and x = -5 reach out to 5.5 and -5.5.
        Assert.That((mesh.Bounds.Min, mesh.Bounds.Max), Is.EqualTo((new Vector3(-5.5f, 0, -0.5f), new Vector3(5.5f, 1, 0.5f))));
        // Copied into an array now, because RecalculateNormals replaces the normals.
        Vector3[] before = [.. mesh.Corners.Select(static v => v.Normal)];
        mesh.RecalculateNormals();
        Assert.That(before, Is.EqualTo(mesh.Corners.Select(static v => v.Normal)), "both still look up, and so do their triangles");
    }

    [Test]
    public void Normals_follow_from_triangles()
    {
        // Two squares, one seen from above and one from below.
        Vector3[] places = [new(-.5f, 1, .5f), new(.5f, 1, .5f), new(-.5f, 1, -.5f), new(.5f, 1, -.5f), new(-.5f, 0, .5f), new(.5f, 0, .5f),
            new(-.5f, 0, -.5f), new(.5f, 0, -.5f)];
        var mesh = new Mesh();
        mesh.Set(places, [0, 1, 2, 1, 3, 2, 6, 5, 4, 7, 5, 6]);
        Assert.That(mesh.Corners.Select(static v => v.Normal.Y), Is.EqualTo([1, 1, 1, 1, -1, -1, -1, -1]));
    }

    /// <summary>
    /// Three corners allow the indices 0 to 2, so 3 and -1 are the nearest wrong ones.
    /// </summary>
    [TestCase(3)]
    [TestCase(-1)]
    public void An_index_beyond_the_corners_is_refused(int index) =>
        Assert.That(() => new Mesh().Set(new MeshVertex[3], [0, 1, index]), Throws.ArgumentException);
}
