using System.Text;

namespace Engine;

/// <summary>A font's chain: the files of its faces beside it, a line each, the one to be asked first on top.</summary>
internal sealed class FontFormat() : AssetFormat(typeof(Font), "fonts", ".font")
{
    public override object Decode(string file, byte[] bytes) =>
        Encoding.UTF8.GetString(bytes).Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    public override EngineObject Complete(object decoded, AssetStore store, string path)
    {
        string folder = path[..(path.LastIndexOf('/') + 1)];
        byte[][] faces = [.. ((string[])decoded).Select(face => store.Files.Read(store.Files.Find(folder + face) ?? throw new InvalidDataException($"There is no face \"{face}\".")))];
        return faces.Length > 0 ? new Font(path, faces) : throw new InvalidDataException("A font needs a face.");
    }
}
