namespace Vandrix.ContentTool;

/// <summary>
/// Turns what makers build into the game's own meshes. Figures are mirrored on the way, since makers count X to a figure's
/// left and the game to its right; stages are told in the game's directions from the start.
/// </summary>
public static class Handover
{
    public static Vector3 Mirrored(Vector3 v) => v with { X = -v.X };
    public static Quaternion Mirrored(Quaternion q) => new(q.X, -q.Y, -q.Z, q.W);

    /// <summary>The skin of a figure: its first part in plain colours, its second one with the face sheet.</summary>
    public static Mesh ToMesh(Figure figure) => ToMesh(figure.Recipe.Name, figure.Model, figure.Rig.Bones);

    public static Mesh ToMesh(string name, Model model, IReadOnlyList<Bone> bones)
    {
        Mesh mesh = ToMesh(name, model, isMirrored: true);
        mesh.SetBones(
            [.. bones.Select(bone => bone.Name)], [.. bones.Select(bone => Matrix4x4.CreateTranslation(-Mirrored(bone.Position)))]);
        return mesh;
    }

    public static Mesh ToMesh(string name, Model model, bool isMirrored = false)
    {
        var faces = model.FaceTriangles.ToHashSet();
        var corners = new MeshVertex[model.Vertices.Count];
        for (int i = 0; i < corners.Length; i++)
        {
            Vertex v = model.Vertices[i];
            (Vector3 position, Vector3 normal, Vector3 ink) = isMirrored
                ? (Mirrored(v.Position), Mirrored(v.Normal), Mirrored(v.Hull))
                : (v.Position, v.Normal, v.Hull);
            uint second = Share(v.Skin.ShareB), third = Share(v.Skin.ShareC);
            corners[i] = new MeshVertex
            {
                Position = position,
                Normal = normal,
                Uv = v.Uv,
                // The face sheet brings its own colours.
                Color = faces.Contains(i)
                    ? 0x00FFFFFF
                    : Bytes(Share(v.Paint.Rgb.X), Share(v.Paint.Rgb.Y), Share(v.Paint.Rgb.Z), Share(v.Paint.Team)),
                Ink = Bytes(Signed(ink.X), Signed(ink.Y), Signed(ink.Z), Share(v.Shade)),
                Bones = Bytes((uint)v.Skin.A, second > 0 ? (uint)v.Skin.B : 0, third > 0 ? (uint)v.Skin.C : 0, 0),
                Weights = Bytes(255 - second - third, second, third, 0),
            };
        }
        int[] indices = [.. model.Triangles, .. model.FaceTriangles];
        if (isMirrored) for (int i = 0; i < indices.Length; i += 3) (indices[i + 1], indices[i + 2]) = (indices[i + 2], indices[i + 1]);
        var mesh = new Mesh { Name = name };
        mesh.Set(
            corners,
            indices,
            model.FaceTriangles.Count == 0
                ? null
                : [new SubMesh(0, model.Triangles.Count), new SubMesh(model.Triangles.Count, model.FaceTriangles.Count)]);
        return mesh;
    }

    private static uint Share(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
    private static uint Signed(float value) => (byte)(sbyte)MathF.Round(Math.Clamp(value, -1, 1) * 127);
    private static uint Bytes(uint a, uint b, uint c, uint d) => a | b << 8 | c << 16 | d << 24;
}
