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
        string[] faces = [.. ((string[])decoded).Select(face => store.Files.Find(folder + face)
            ?? throw new InvalidDataException($"There is no face \"{face}\"."))];
        if (faces.Length == 0) throw new InvalidDataException("A font needs a face.");
        // Several megabytes each, of which little is shown: a file is read as far as needed.
        string[] files = [.. faces.Select(store.Files.OnDisk).OfType<string>()];
        return files.Length == faces.Length ? new Font(path, files) : new Font(path, [.. faces.Select(store.Files.Read)]);
    }
}
