using System.Security.Cryptography;
using System.Text;

namespace Vandrix.ContentTool;

/// <summary>Packs what the content server hands out, out of the authored and the made files.</summary>
/// <param name="packed">gets the server's files, and loses all others; a list of what lies only there is written beside it</param>
public sealed class BundleBuild(string content, string built, string packed, bool isEncrypted = false)
{
    private sealed class Draft
    {
        /// <summary>Null for the empty file that stands for a package.</summary>
        public readonly SortedDictionary<string, FileInfo?> Files = new(StringComparer.Ordinal);
        public readonly HashSet<string> Flags = [], Needed = [];
    }

    private static string Key => SharedSettings.Current.AssetKey;

    /// <summary>Everything that is wrong; then nothing is packed.</summary>
    public IReadOnlyList<SourceError> Run() => FolderGate.Alone(built, RunAlone);

    private List<SourceError> RunAlone()
    {
        var mistakes = new Mistakes();
        var rules = new BundleRules(new SourceFolder(content), mistakes);
        Resources.Folders = [content, built];
        var drafts = new SortedDictionary<string, Draft>(StringComparer.Ordinal);
        var bundleOf = new Dictionary<string, string>();
        var onlyBundled = new SortedSet<string>(StringComparer.Ordinal);
        SortedDictionary<string, FileInfo> files = Files();
        foreach ((string path, FileInfo file) in files)
        {
            if (rules.Find(path) is not var (bundle, package, flags)) continue;
            if (!drafts.TryGetValue(bundle, out Draft? draft)) drafts[bundle] = draft = new Draft();
            draft.Files[path] = file;
            if (package.Length > 0) draft.Files[package + ".txt"] = null;        // by this name the game asks for all of them
            draft.Flags.UnionWith(flags);
            bundleOf[path] = bundle;
            if (!flags.Contains("ships")) onlyBundled.Add(path);
        }
        foreach (string path in files.Keys)
        {
            string[] needed = [.. FilesOf(path).Where(bundleOf.ContainsKey)];
            if (bundleOf.TryGetValue(path, out string? bundle)) drafts[bundle].Needed.UnionWith(needed.Select(other => bundleOf[other]));
            if (!onlyBundled.Contains(path) && Array.Find(needed, onlyBundled.Contains) is { } absent)
                mistakes.Add(path, 0, 0, $"it ships with the program and needs \"{absent}\", which lies in the bundle {bundleOf[absent]}");
        }
        if (mistakes.Count > 0) return mistakes.All;
        Directory.CreateDirectory(packed);
        // Whole or not at all: a game that runs may be reading it.
        SafeFile.Write(packed + ".txt", Encoding.UTF8.GetBytes(string.Join('\n', onlyBundled)));
        Write(drafts);
        return [];
    }

    private void Write(SortedDictionary<string, Draft> drafts)
    {
        var ledger = new BundleLedger(packed);
        (PackedBundle, uint, int)[] bundles = [.. drafts.AsParallel().AsOrdered().Select(pair =>
        {
            (string name, Draft draft) = pair;
            (uint crc, int size) = ledger.Keep(name, StampOf(draft), () => ContentPack.Seal(Pack(name, draft, Read), Key, isEncrypted));
            return (Pack(name, draft, static _ => []), crc, size);
        })];
        ledger.Save();
        Dictionary<string, byte[]> lists = ContentPack.List(bundles, Key, isEncrypted);

        // What people read in the game's own information.
        string revision = Encoding.ASCII.GetString(lists[ContentPack.Manifest]).TrimStart('@')[..8];
        lists["svn-revision.txt"] = lists["svn-master-revision.txt"] = Encoding.ASCII.GetBytes(revision);
        foreach (string file in Directory.EnumerateFiles(packed))
            if (Path.GetFileName(file) is var name && !drafts.ContainsKey(name) && !lists.ContainsKey(name)) File.Delete(file);
        // The list comes last: a server that runs never announces what is not there.
        foreach ((string name, byte[] bytes) in lists.OrderBy(static file => file.Key == ContentPack.Manifest))
        {
            string target = Path.Combine(packed, name);
            if (!File.Exists(target) || !File.ReadAllBytes(target).AsSpan().SequenceEqual(bytes)) SafeFile.Write(target, bytes);
        }
    }

    /// <summary>A hash of all that decides on a bundle's bytes; its files count by their lengths and times.</summary>
    private string StampOf(Draft draft)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(MakersCode.HashOf("Engine/Assets/Files/PackFiles"));
        hash.AppendData(Encoding.UTF8.GetBytes(isEncrypted && draft.Flags.Contains("encrypted") ? Key : ""));
        foreach ((string path, FileInfo? file) in draft.Files)
            hash.AppendData(Encoding.UTF8.GetBytes($"\n{path} {file?.Length} {file?.LastWriteTimeUtc.Ticks}"));
        return Convert.ToHexStringLower(hash.GetHashAndReset())[..32];
    }

    private static byte[] Read(FileInfo? file) => file is null ? [] : File.ReadAllBytes(file.FullName);

    private static PackedBundle Pack(string name, Draft draft, Func<FileInfo?, byte[]> read) =>
        new(name, [.. draft.Files.Select(file => (AssetPath(file.Key), read(file.Value)))])
        {
            Dependencies = [.. draft.Needed.Where(other => other != name).Order(StringComparer.Ordinal)],
            IsEncrypted = draft.Flags.Contains("encrypted"),
            IsOnDemand = draft.Flags.Contains("ondemand"),
            IsForStageMaker = draft.Flags.Contains("stagemaker"),
        };

    private static IEnumerable<string> FilesOf(string path) =>
        AssetFormats.OfFile(path) is { HasNeeds: true } format
            ? Resources.FilesOf(path[..^Path.GetExtension(path).Length], format.Type)
            : [];

    private static string AssetPath(string path) =>
        BundleRules.IsScene(path) ? "Assets/Game/" + Path.ChangeExtension(path, AssetBundle.SceneExtension) : ContentPack.Root + path;

    /// <summary>An authored file hides a made one of its path.</summary>
    private SortedDictionary<string, FileInfo> Files()
    {
        var files = new SortedDictionary<string, FileInfo>(StringComparer.Ordinal);
        foreach (string folder in new[] { content, built }.Where(Directory.Exists))
            foreach (FileInfo file in new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories))
                files.TryAdd(Path.GetRelativePath(folder, file.FullName).Replace('\\', '/'), file);
        return files;
    }
}
