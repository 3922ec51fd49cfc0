namespace Engine;

/// <summary>The files below a folder.</summary>
/// <param name="hidden">paths that count as missing</param>
internal sealed class FolderFiles(string folder, IReadOnlySet<string> hidden) : IFiles
{
    public IEnumerable<string> Paths
    {
        get
        {
            if (!Directory.Exists(folder)) return [];
            IEnumerable<string> all = Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories);
            return all.Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/'))
                .Where(path => !hidden.Contains(path)).Order(StringComparer.Ordinal);
        }
    }

    public string? Find(string nameWithExtension) =>
        !hidden.Contains(nameWithExtension) && File.Exists(Path.Combine(folder, nameWithExtension)) ? nameWithExtension : null;
    public string NameOf(string path) => path;
    public byte[] Read(string path) => File.ReadAllBytes(Path.Combine(folder, path));
    public string OnDisk(string path) => Path.Combine(folder, path);
}
