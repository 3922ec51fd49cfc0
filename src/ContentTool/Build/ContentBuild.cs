using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Vandrix.ContentTool;

/// <summary>Makes everything that is made by program and writes it where the game looks for it.</summary>
/// <param name="content">the folder of the authored files</param>
/// <param name="built">gets the made files, and loses all others</param>
/// <param name="kept">holds what was made before</param>
public sealed class ContentBuild(string content, string built, string kept)
{
    private const string ListName = "made.txt";

    /// <summary>Each takes up to 200 MB, so more cores than eight are left alone.</summary>
    private static readonly ParallelOptions s_atOnce = new() { MaxDegreeOfParallelism = Math.Min(Environment.ProcessorCount, 8) };

    private readonly MadeStore _store = new(kept, TimeSpan.FromDays(14));

    /// <summary>Gets the share of all that is done, on any thread, after each thing that had to be made.</summary>
    public Action<float>? Advanced { get; init; }

    /// <summary>The jobs that had to be done, by name.</summary>
    public IReadOnlyCollection<string> Made { get; private set; } = [];

    /// <summary>Everything that is wrong in the authored files; then the built folder is left as it was.</summary>
    public IReadOnlyList<SourceError> Run() => FolderGate.Alone(built, RunAlone);

    private List<SourceError> RunAlone()
    {
        var mistakes = new Mistakes();
        var source = new SourceFolder(content);
        Job[] jobs = [.. Makers.Jobs(source, mistakes)];
        ILookup<string, string> written = ReadList();
        var keys = new ConcurrentDictionary<string, string>();          // of all files, by path
        var unsound = new ConcurrentDictionary<string, byte[]>();       // what has mistakes and is in no store
        var made = new ConcurrentBag<string>();
        var news = new ConcurrentBag<string>();
        int done = 0;
        Parallel.ForEach(Partitioner.Create(jobs, EnumerablePartitionerOptions.NoBuffering), s_atOnce, job =>
        {
            string key = KeyOf(job, source);
            float share = (float)Interlocked.Increment(ref done) / jobs.Length;
            if (written.Contains(key) && written[key].All(path => File.Exists(Path.Combine(built, path))))
            {
                foreach (string path in written[key]) Add(job, path, key);
                return;
            }
            // Only the store holds what is made until all is written: together it would fill the memory.
            MadeFile[]? all = _store.Find(key);
            if (all is null)
            {
                var own = new Mistakes();               // what has mistakes is made again, so that they are told again
                all = [.. job.Make(own)];
                made.Add(job.Name);
                if (own.Count == 0) _store.Keep(key, all);
                else foreach (MadeFile file in all) unsound[file.Path] = file.Bytes;
                foreach (SourceError mistake in own.All) mistakes.Add(mistake);
                Advanced?.Invoke(share);
            }
            news.Add(key);
            foreach (MadeFile file in all) Add(job, file.Path, key);
        });
        Made = [.. made.Order(StringComparer.Ordinal)];
        WholeCheck.Run(source, [.. keys.Keys], Read, mistakes);
        if (mistakes.Count > 0) return mistakes.All;
        Write(keys, news);
        _store.DropOld();
        return [];

        void Add(Job job, string path, string key)
        {
            if (!keys.TryAdd(path, key)) mistakes.Add(job.Sources.FirstOrDefault(path), 0, 0, $"\"{path}\" is made twice");
        }

        byte[] Read(string path) =>
            unsound.GetValueOrDefault(path)
            ?? (news.Contains(keys[path])
                ? _store.Find(keys[path])!.First(file => file.Path == path).Bytes
                : File.ReadAllBytes(Path.Combine(built, path)));
    }

    /// <summary>A hash of everything that can change what comes out.</summary>
    private static string KeyOf(Job job, SourceFolder source)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes($"{job.Name}\n{job.Recipe}\n"));
        foreach (string code in job.Code) hash.AppendData(MakersCode.HashOf(code));
        foreach (string path in job.Sources)
        {
            hash.AppendData(Encoding.UTF8.GetBytes(path + "\n"));
            hash.AppendData(source.Hash(path));
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset())[..32];
    }

    /// <param name="keys">of all files, by path</param>
    /// <param name="news">the keys of those that the built folder lacks</param>
    private void Write(ConcurrentDictionary<string, string> keys, IEnumerable<string> news)
    {
        Directory.CreateDirectory(built);
        foreach (string file in Directory.EnumerateFiles(built, "*", SearchOption.AllDirectories))
            if (!keys.ContainsKey(Path.GetRelativePath(built, file).Replace('\\', '/'))) File.Delete(file);
        foreach (MadeFile file in news.SelectMany(key => _store.Find(key)!))
        {
            string target = Path.Combine(built, file.Path);
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.WriteAllBytes(target, file.Bytes);
        }
        File.WriteAllLines(
            Path.Combine(built, ListName),
            keys.OrderBy(pair => pair.Key, StringComparer.Ordinal).Select(pair => $"{pair.Value} {pair.Key}"));
    }

    /// <summary>The files of the built folder, by the making that they came out of.</summary>
    private ILookup<string, string> ReadList()
    {
        string list = Path.Combine(built, ListName);
        return (File.Exists(list) ? File.ReadLines(list) : []).Select(line => line.Split(' ', 2))
            .ToLookup(pair => pair[0], pair => pair[1]);
    }
}
