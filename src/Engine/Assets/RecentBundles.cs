namespace Engine;

/// <summary>
/// Bundles that were closed a moment ago and are often wanted again at once, as when one text after the other is loaded. They
/// open without a look at the disk.
/// </summary>
internal static class RecentBundles
{
    private const long MostBytes = 16 << 20;
    private static readonly List<(string Name, UInt128 Version, uint Crc, PackFiles Files)> s_all = [];

    /// <summary>On any thread, as the others.</summary>
    /// <param name="crc">0 takes any</param>
    public static PackFiles? Find(string name, UInt128 version, uint crc)
    {
        lock (s_all)
        {
            int at = s_all.FindIndex(b => b.Name == name && b.Version == version && (crc == 0 || b.Crc == crc));
            if (at < 0) return null;
            var found = s_all[at];
            s_all.RemoveAt(at);
            s_all.Add(found);
            return found.Files;
        }
    }

    public static void Keep(string name, UInt128 version, uint crc, PackFiles files)
    {
        lock (s_all)
        {
            s_all.RemoveAll(b => b.Name == name && b.Version == version);
            s_all.Add((name, version, crc, files));
            long size = s_all.Sum(static b => (long)b.Files.Size);
            while (size > MostBytes)
            {
                size -= s_all[0].Files.Size;
                s_all.RemoveAt(0);
            }
        }
    }

    public static void Remove(string name, UInt128 version)
    {
        lock (s_all) s_all.RemoveAll(b => b.Name == name && b.Version == version);
    }

    public static void Clear()
    {
        lock (s_all) s_all.Clear();
    }
}
