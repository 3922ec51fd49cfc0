/*
 * Keeps small settings in a SaveStore and turns disk errors and damaged entries into log messages,
 * so that callers can go on without them. The getters and Has go through Find, which is false when
 * nothing usable is there; the setters and Delete go through Change.
 */
namespace Engine;

/// <summary>Whole numbers and texts by key that stay from run to run: switches of developers and of this machine.</summary>
public static class Preferences
{
    private static SaveStore Store => new(Path.Combine(Application.DataFolder, "preferences"));

    /// <summary>
    /// A text under this key is of another kind, so it gives the fallback and a warning.
    /// </summary>
    public static int GetInt(string key, int fallback = 0) => Find(key, out int value) ? value : fallback;

    public static string GetString(string key) => Find(key, out string? value) ? value ?? "" : "";

    /// <summary>Whether there is a number.</summary>
    public static bool Has(string key) => Find(key, out int _);

    public static void SetInt(string key, int value) => Change(() => Store.Save(key, value));

    public static void SetString(string key, string value) => Change(() => Store.Save(key, value));

    public static void Delete(string key) => Change(() => Store.Delete(key));

    private static bool Find<T>(string key, out T? value)
    {
        value = default;
        try
        {
            // Asking first keeps a missing entry out of the log; only one that exists but cannot
            // be read gives a warning.
            if (!Store.Exists(key)) return false;
            value = Store.Load<T>(key);
            return true;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or KeyNotFoundException)
        {
            Log.Warning($"The preference {key} cannot be read: {e.Message}");
            return false;
        }
    }

    /// <summary>
    /// The caller is not told of a failure; only the log shows it.
    /// </summary>
    private static void Change(Action change)
    {
        try { change(); }
        catch (IOException e) { Log.Exception(e); }
    }
}
