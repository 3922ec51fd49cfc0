namespace Engine;

/// <summary>Meshes as the graphics card takes them.</summary>
internal sealed class MeshFormat() : AssetFormat(typeof(Mesh), "meshes", ".mesh")
{
    private const uint Mark = 0x3148534D;               // "MSH1"

    public override object Decode(string file, byte[] bytes)
    {
        using var reader = new AssetReader(bytes, Mark);
        MeshVertex[] corners = reader.Array<MeshVertex>();
        int[] indices = reader.Array<int>();
        SubMesh[] parts = reader.Array<SubMesh>();
        string[] bones = [.. Enumerable.Range(0, reader.Count()).Select(_ => reader.ReadString())];
        Matrix4x4[] poses = reader.Array<Matrix4x4>();
        if (Array.Exists(indices, i => (uint)i >= corners.Length))
            throw new InvalidDataException("a triangle has a corner that is not there");
        if (Array.Exists(parts, p => p.First < 0 || p.Count < 0 || p.First + (long)p.Count > indices.Length))
            throw new InvalidDataException("a part has triangles that are not there");
        if (bones.Length != poses.Length) throw new InvalidDataException("not every bone has a pose");
        var mesh = new Mesh();
        mesh.Set(corners, indices, parts);
        mesh.SetBones(bones, poses);
        return mesh;
    }

    public static byte[] Encode(Mesh mesh) => AssetReader.Write(Mark, writer =>
    {
        AssetReader.Write<MeshVertex>(writer, mesh.Corners);
        AssetReader.Write<int>(writer, mesh.Indices);
        AssetReader.Write<SubMesh>(writer, mesh.Parts);
        writer.Write(mesh.BoneNames.Length);
        foreach (string name in mesh.BoneNames) writer.Write(name);
        AssetReader.Write<Matrix4x4>(writer, mesh.BindPoses);
    });
}
