namespace Vandrix.ContentTool;

/// <summary>Keeps what was made under the hash of all that it was made from.</summary>
/// <param name="keptUnused">how long something stays that no build has asked for</param>
internal sealed class MadeStore(string folder, TimeSpan keptUnused)
{
    public MadeFile[]? Find(string key)
    {
        string path = Path.Combine(folder, key);
        if (!File.Exists(path)) return null;
        File.SetLastWriteTimeUtc(path, DateTime.UtcNow);
        using var reader = new BinaryReader(new MemoryStream(File.ReadAllBytes(path)));
        var files = new MadeFile[reader.ReadInt32()];
        for (int i = 0; i < files.Length; i++) files[i] = new MadeFile(reader.ReadString(), reader.ReadBytes(reader.ReadInt32()));
        return files;
    }

    public void Keep(string key, IReadOnlyList<MadeFile> files)
    {
        Directory.CreateDirectory(folder);
        var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(files.Count);
        foreach (MadeFile file in files)
        {
            writer.Write(file.Path);
            writer.Write(file.Bytes.Length);
            writer.Write(file.Bytes);
        }
        // A build that breaks off leaves no half of a file under a good name, and others may keep the same thing at this moment.
        string unfinished = Path.Combine(folder, $"{key}.{Environment.ProcessId}.new");
        File.WriteAllBytes(unfinished, bytes.ToArray());
        File.Move(unfinished, Path.Combine(folder, key), overwrite: true);
    }

    public void DropOld()
    {
        if (!Directory.Exists(folder)) return;
        foreach (string file in Directory.EnumerateFiles(folder))
            if (DateTime.UtcNow - File.GetLastWriteTimeUtc(file) > keptUnused) File.Delete(file);
    }
}
