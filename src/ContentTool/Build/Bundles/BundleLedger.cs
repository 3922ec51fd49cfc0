using System.Collections.Concurrent;
using System.Globalization;

namespace Vandrix.ContentTool;

/// <summary>Remembers what each packed bundle was made from, so that a build reads and packs only those whose files have changed.</summary>
/// <param name="packed">the folder of the bundles; the ledger lies beside it</param>
internal sealed class BundleLedger(string packed)
{
    /// <param name="Written">the time of the bundle's own file, in ticks</param>
    private sealed record Entry(string Stamp, uint Crc, long Written);

    private readonly Dictionary<string, Entry> _before = Read(packed + ".ledger");
    private readonly ConcurrentDictionary<string, Entry> _now = [];

    /// <summary>Sees to it that the bundle lies in the folder, on any thread.</summary>
    /// <param name="stamp">changes with everything that the bundle is made from</param>
    public (uint Crc, int Size) Keep(string name, string stamp, Func<byte[]> pack)
    {
        var file = new FileInfo(Path.Combine(packed, name));
        Entry? entry = _before.GetValueOrDefault(name);
        if (entry?.Stamp != stamp || !file.Exists || file.LastWriteTimeUtc.Ticks != entry.Written)
        {
            byte[] bytes = pack();
            SafeFile.Write(file.FullName, bytes);
            file.Refresh();
            entry = new Entry(stamp, Crc32.Of(bytes), file.LastWriteTimeUtc.Ticks);
        }
        _now[name] = entry;
        return (entry.Crc, (int)file.Length);
    }

    public void Save() =>
        File.WriteAllLines(
            packed + ".ledger", _now.Select(static pair => $"{pair.Key} {pair.Value.Stamp} {pair.Value.Crc} {pair.Value.Written}"));

    /// <summary>A line that cannot be read only costs its bundle's packing.</summary>
    private static Dictionary<string, Entry> Read(string path)
    {
        Dictionary<string, Entry> entries = [];
        foreach (string line in File.Exists(path) ? File.ReadLines(path) : [])
            if (line.Split(' ') is [var name, var stamp, var sum, var time]
                && uint.TryParse(sum, CultureInfo.InvariantCulture, out uint crc)
                && long.TryParse(time, CultureInfo.InvariantCulture, out long written))
                entries[name] = new Entry(stamp, crc, written);
        return entries;
    }
}
