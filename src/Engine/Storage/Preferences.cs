using System.Text.Json;

namespace Engine;

/// <summary>Whole numbers by key that stay from run to run: switches of developers and of this machine.</summary>
public static class Preferences
{
    private static readonly Lock s_lock = new();
    private static SortedDictionary<string, int>? s_all;
    private static string s_file = "";

    public static int GetInt(string key, int fallback = 0)
    {
        lock (s_lock) return All().GetValueOrDefault(key, fallback);
    }

    public static bool Has(string key)
    {
        lock (s_lock) return All().ContainsKey(key);
    }

    /// <summary>Is on the disk when the call returns.</summary>
    public static void SetInt(string key, int value) => Change(all => !(all.TryGetValue(key, out int old) && old == value), all => all[key] = value);

    public static void Delete(string key) => Change(all => all.ContainsKey(key), all => all.Remove(key));

    private static void Change(Func<SortedDictionary<string, int>, bool> isNeeded, Action<SortedDictionary<string, int>> change)
    {
        lock (s_lock)
        {
            SortedDictionary<string, int> all = All();
            if (!isNeeded(all)) return;
            change(all);
            try { SafeFile.Write(s_file, JsonSerializer.SerializeToUtf8Bytes(all)); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Exception(e); }
        }
    }

    private static SortedDictionary<string, int> All()
    {
        string file = Path.Combine(Application.DataFolder, "preferences.json");
        if (s_all is not null && s_file == file) return s_all;
        s_file = file;
        s_all = new SortedDictionary<string, int>(StringComparer.Ordinal);
        try
        {
            if (File.Exists(file))
                foreach ((string key, int value) in JsonSerializer.Deserialize<Dictionary<string, int>>(File.ReadAllBytes(file)) ?? []) s_all[key] = value;
        }
        catch (Exception e) when (e is IOException or JsonException or UnauthorizedAccessException) { Log.Warning($"{file} cannot be read and starts anew: {e.Message}"); }
        return s_all;
    }
}
