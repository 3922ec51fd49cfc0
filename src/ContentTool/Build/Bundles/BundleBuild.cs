using System.Security.Cryptography;
using System.Text;

namespace Vandrix.ContentTool;

/// <summary>Packs what the content server hands out, out of the authored and the made files.</summary>
/// <param name="packed">gets the server's files, and loses all others; a list of what lies only there is written beside it</param>
public sealed class BundleBuild(string content, string built, string packed, bool isEncrypted = false)
{
    private readonly MadeStore _store = new(packed + ".kept", TimeSpan.FromDays(1));

    private sealed class Draft
    {
        public readonly SortedDictionary<string, byte[]> Files = new(StringComparer.Ordinal);
        public readonly HashSet<string> Flags = [], Needed = [];
    }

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
        string[] paths = [.. Files()];
        foreach (string path in paths)
        {
            if (rules.Find(path) is not var (bundle, package, flags)) continue;
            if (!drafts.TryGetValue(bundle, out Draft? draft)) drafts[bundle] = draft = new Draft();
            draft.Files[path] = Read(path);
            if (package.Length > 0) draft.Files[package + ".txt"] = [];          // by this name the game asks for all of them
            draft.Flags.UnionWith(flags);
            bundleOf[path] = bundle;
            if (!flags.Contains("ships")) onlyBundled.Add(path);
        }
        foreach (string path in paths)
        {
            string[] needed = [.. FilesOf(path).Where(bundleOf.ContainsKey)];
            if (bundleOf.TryGetValue(path, out string? bundle)) drafts[bundle].Needed.UnionWith(needed.Select(other => bundleOf[other]));
            if (!onlyBundled.Contains(path) && Array.Find(needed, onlyBundled.Contains) is { } absent)
                mistakes.Add(path, 0, 0, $"it ships with the program and needs \"{absent}\", which lies in the bundle {bundleOf[absent]}");
        }
        if (mistakes.Count > 0) return mistakes.All;
        Directory.CreateDirectory(packed);
        File.WriteAllLines(packed + ".txt", onlyBundled);
        Write(
            ContentPack.Write(
                drafts.Select(static pair => Pack(pair.Key, pair.Value)), SharedSettings.Current.AssetKey, isEncrypted, Compress));
        _store.DropOld();
        return [];
    }

    /// <summary>PERF: to compress takes ten times as long as to see that nothing has changed.</summary>
    private byte[] Compress(PackedBundle bundle)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(MakersCode.HashOf("Engine/Assets/Files/PackFiles"));
        foreach ((string path, byte[] bytes) in bundle.Files)
        {
            hash.AppendData(Encoding.UTF8.GetBytes($"{bundle.Name} {path} {bytes.Length}\n"));
            hash.AppendData(bytes);
        }
        string key = Convert.ToHexStringLower(hash.GetHashAndReset())[..32];
        if (_store.Find(key) is [var known]) return known.Bytes;
        var made = new MadeFile(bundle.Name, AssetBundle.Write(ContentPack.Root, bundle.Files));
        _store.Keep(key, [made]);
        return made.Bytes;
    }

    private static PackedBundle Pack(string name, Draft draft) =>
        new(name, [.. draft.Files.Select(static file => (AssetPath(file.Key), file.Value))])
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

    private IEnumerable<string> Files() => new[] { content, built }.Where(Directory.Exists)
        .SelectMany(static folder => Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
        .Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/')))
        .Distinct().Order(StringComparer.Ordinal);

    private byte[] Read(string path) =>
        File.ReadAllBytes(File.Exists(Path.Combine(content, path)) ? Path.Combine(content, path) : Path.Combine(built, path));

    private void Write(Dictionary<string, byte[]> files)
    {
        // What people read in the game's own information.
        string revision = Encoding.ASCII.GetString(files[ContentPack.Manifest]).TrimStart('@')[..8];
        files["svn-revision.txt"] = files["svn-master-revision.txt"] = Encoding.ASCII.GetBytes(revision);
        foreach (string file in Directory.EnumerateFiles(packed))
            if (!files.ContainsKey(Path.GetFileName(file))) File.Delete(file);
        // The list comes last: a server that runs never announces what is not there.
        foreach ((string name, byte[] bytes) in files.OrderBy(static file => file.Key == ContentPack.Manifest))
        {
            string target = Path.Combine(packed, name);
            if (!File.Exists(target) || !File.ReadAllBytes(target).AsSpan().SequenceEqual(bytes)) SafeFile.Write(target, bytes);
        }
    }
}
