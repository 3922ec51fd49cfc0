using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Vandrix.ContentTool;

/// <summary>The authored files, by their path below the content folder.</summary>
public sealed class SourceFolder(string folder)
{
    private readonly ConcurrentDictionary<string, byte[]> _hashes = [];

    /// <summary>Those of a subfolder with an ending such as ".txt", sorted.</summary>
    public string[] Files(string subfolder, string extension)
    {
        string below = Path.Combine(folder, subfolder);
        if (!Directory.Exists(below)) return [];
        return [.. Directory.EnumerateFiles(below, "*" + extension, SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/')).Order(StringComparer.Ordinal)];
    }

    public bool Has(string path) => File.Exists(Path.Combine(folder, path));
    public byte[] Bytes(string path) => File.ReadAllBytes(Path.Combine(folder, path));

    /// <summary>Of the file as it was when somebody first asked.</summary>
    public byte[] Hash(string path) => _hashes.GetOrAdd(path, _ => SHA256.HashData(Bytes(path)));

    public string Text(string path) => Encoding.UTF8.GetString(Bytes(path)).TrimStart('\uFEFF');
}
