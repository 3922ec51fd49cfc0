namespace Engine;

/// <summary>Another mesh in other colours: the file holds that mesh's name, and a colour for each of its corners.</summary>
internal sealed class DyedMeshFormat() : AssetFormat(typeof(Mesh), "meshes", ".dyed")
{
    private const uint Mark = 0x31455944;               // "DYE1"

    private sealed record Dye(string Mesh, uint[] Colours);

    public override bool HasNeeds => true;

    public override object Decode(string file, byte[] bytes)
    {
        using var reader = new AssetReader(bytes, Mark);
        return new Dye(reader.ReadString(), reader.Array<uint>());
    }

    public override IEnumerable<(string Name, Type Type)> Needs(object decoded, string path) => [(((Dye)decoded).Mesh, typeof(Mesh))];

    public override EngineObject? Complete(object decoded, AssetStore store, string path)
    {
        (string name, uint[] colours) = (Dye)decoded;
        if (store.Find(name, typeof(Mesh)) is not Mesh plain || plain.Corners.Length != colours.Length)
        {
            store.Report(new SourceError(path, 0, 0, $"there is no mesh \"{name}\" with {colours.Length} corners"));
            return null;
        }
        MeshVertex[] corners = [.. plain.Corners];
        for (int i = 0; i < corners.Length; i++) corners[i].Color = colours[i];
        var mesh = new Mesh();
        mesh.Set(corners, plain.Indices, plain.Parts);
        mesh.SetBones(plain.BoneNames, plain.BindPoses);
        return mesh;
    }

    /// <param name="plain">the name of the mesh that has all but the colours</param>
    public static byte[] Encode(string plain, Mesh dyed) => AssetReader.Write(Mark, writer =>
    {
        writer.Write(plain);
        AssetReader.Write<uint>(writer, [.. dyed.Corners.Select(static corner => corner.Color)]);
    });
}
