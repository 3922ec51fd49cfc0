using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>
/// Downloaded bundles that stay on the machine, by name and version. When there are too many, the longest unused ones go.
/// </summary>
public static class BundleCache
{
    private const string Prefix = "b-", Unfinished = ".new";
    private static readonly Lock s_lock = new();
    private static Dictionary<(string Name, UInt128 Version), Entry> s_entries = [];
    private static string? s_folder;
    private static bool s_isReading;

    private sealed record Entry(string Path, uint Crc, long Size)
    {
        public DateTime Used { get; set; }
    }

    /// <summary>Holds a folder for each name. Who keeps something about the bundles keeps it here: it goes with them.</summary>
    public static string Folder => Path.Combine(Application.TemporaryFolder, "bundles");

    /// <summary>In bytes.</summary>
    public static long MaximumSize { get; set; } = long.MaxValue;

    /// <summary>It is known what is there. Asking begins to find out.</summary>
    public static bool IsReady
    {
        get
        {
            if (s_isReading) return false;      // first: the answer changes between frames only, whenever the pool is done
            if (Volatile.Read(ref s_folder) == Folder) return true;
            s_isReading = true;
            MainThread.RunOnPool(() => Names, static _ => s_isReading = false, static e =>
            {
                s_isReading = false;
                Log.Exception(e);
            });
            return false;
        }
    }

    /// <summary>Of all bundles that are there in some version.</summary>
    public static IReadOnlySet<string> Names
    {
        get
        {
            lock (s_lock) return Entries().Keys.Select(static key => key.Name).ToHashSet(StringComparer.Ordinal);
        }
    }

    public static bool Has(string name, UInt128 version)
    {
        lock (s_lock) return Entries().ContainsKey((name, version));
    }

    /// <summary>Others have to go first.</summary>
    public static void MarkUsed(string name, UInt128 version)
    {
        lock (s_lock)
            if (Entries().TryGetValue((name, version), out Entry? entry)) MarkUsed(entry);
    }

    /// <summary>It is fetched anew when it is next needed.</summary>
    public static void Remove(string name, UInt128 version)
    {
        RecentBundles.Remove(name, version);
        lock (s_lock)
            if (Entries().Remove((name, version), out Entry? entry)) Delete(entry);
    }

    /// <returns>whether everything has gone</returns>
    public static bool Clear()
    {
        RecentBundles.Clear();
        lock (s_lock)
        {
            (s_entries, s_folder) = ([], null);
            try
            {
                if (Directory.Exists(Folder)) Directory.Delete(Folder, recursive: true);
                return true;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Exception(e);
                return false;
            }
        }
    }

    /// <summary>Null when it is not there, not that one, or damaged. On any thread, as the next one.</summary>
    /// <param name="crc">0 takes any</param>
    /// <param name="sum">the check sum that it has</param>
    internal static byte[]? Read(string name, UInt128 version, uint crc, out uint sum)
    {
        Entry? entry;
        sum = 0;
        lock (s_lock)
            if (!Entries().TryGetValue((name, version), out entry) || (crc != 0 && crc != entry.Crc)) return null;
        try
        {
            byte[] bytes = File.ReadAllBytes(entry.Path);
            if (Crc32.Of(bytes) != entry.Crc) throw new InvalidDataException("its check sum is wrong");
            MarkUsed(name, version);
            sum = entry.Crc;
            return bytes;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Warning($"The kept bundle \"{name}\" cannot be used and is fetched again: {e.Message}");
            Remove(name, version);
            return null;
        }
    }

    /// <exception cref="IOException">the disk is full, or the name too long</exception>
    internal static void Keep(string name, UInt128 version, uint crc, byte[] bytes)
    {
        string folder = Path.Combine(Folder, Escape(name)), path = Path.Combine(folder, $"{version:x}.{crc:x8}");
        Directory.CreateDirectory(folder);
        string unfinished = $"{path}.{Guid.NewGuid():n}{Unfinished}";
        File.WriteAllBytes(unfinished, bytes);
        SafeFile.SetFolderAside(path);
        File.Move(unfinished, path, overwrite: true);
        lock (s_lock)
        {
            if (Entries().TryGetValue((name, version), out Entry? old) && old.Path != path) Delete(old);
            var entry = new Entry(path, crc, bytes.Length) { Used = DateTime.UtcNow };
            s_entries[(name, version)] = entry;
            MakeRoom(entry);
        }
    }

    /// <summary>The news that the folder has been read went with the world.</summary>
    internal static void Reset() => s_isReading = false;

    private static void MarkUsed(Entry entry)
    {
        entry.Used = DateTime.UtcNow;
        try { File.SetLastWriteTimeUtc(entry.Path, entry.Used); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }      // it has gone: a load will notice
    }

    private static void Delete(Entry entry)
    {
        try
        {
            SafeFile.SetFolderAside(entry.Path);
            File.Delete(entry.Path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Exception(e); }
    }

    private static void MakeRoom(Entry newest)
    {
        long size = s_entries.Values.Sum(static entry => entry.Size);
        if (size <= MaximumSize) return;
        foreach (((string, UInt128) key, Entry entry) in s_entries.OrderBy(static pair => pair.Value.Used).ToArray())
        {
            if (size <= MaximumSize || entry == newest) return;
            Delete(entry);
            s_entries.Remove(key);
            size -= entry.Size;
        }
    }

    private static Dictionary<(string Name, UInt128 Version), Entry> Entries()
    {
        string folder = Folder;
        if (s_folder == folder) return s_entries;
        s_entries = [];
        if (Directory.Exists(folder))
            foreach (DirectoryInfo bundle in new DirectoryInfo(folder).EnumerateDirectories(Prefix + "*"))
                foreach (FileInfo file in bundle.EnumerateFiles()) Find(Uri.UnescapeDataString(bundle.Name[Prefix.Length..]), file);
        Volatile.Write(ref s_folder, folder);
        return s_entries;
    }

    private static void Find(string name, FileInfo file)
    {
        string[] parts = file.Name.Split('.');
        if (parts.Length == 2
            && UInt128.TryParse(parts[0], NumberStyles.HexNumber, null, out UInt128 version)
            && uint.TryParse(parts[1], NumberStyles.HexNumber, null, out uint crc))
            s_entries[(name, version)] = new Entry(file.FullName, crc, file.Length) { Used = file.LastWriteTimeUtc };
        else if (file.Name.EndsWith(Unfinished, StringComparison.Ordinal)) file.Delete();    // the program ended while it was written
    }

    /// <summary>A server chooses the names: whatever they hold, they stay below the folder, and two of them never meet.</summary>
    private static string Escape(string name)
    {
        var folder = new StringBuilder(Prefix);
        foreach (byte b in Encoding.UTF8.GetBytes(name))
            if ((char)b is (>= 'a' and <= 'z') or (>= '0' and <= '9') or '_' or '-') folder.Append((char)b);
            else folder.Append('%').Append(b.ToString("x2", CultureInfo.InvariantCulture));
        return folder.ToString();
    }
}
