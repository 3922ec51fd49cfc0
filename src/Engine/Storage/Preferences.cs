namespace Engine;

/// <summary>Whole numbers by key that stay from run to run: switches of developers and of this machine.</summary>
public static class Preferences
{
    private static SaveStore Store => new(Path.Combine(Application.DataFolder, "preferences"));

    public static int GetInt(string key, int fallback = 0) => Find(key) ?? fallback;

    public static bool Has(string key) => Find(key) is not null;

    public static void SetInt(string key, int value) => Change(() => Store.Save(key, value));

    public static void Delete(string key) => Change(() => Store.Delete(key));

    private static int? Find(string key)
    {
        try { return Store.Exists(key) ? Store.Load<int>(key) : null; }
        catch (Exception e) when (e is IOException or InvalidDataException or KeyNotFoundException)
        {
            Log.Warning($"The preference {key} cannot be read: {e.Message}");
            return null;
        }
    }

    private static void Change(Action change)
    {
        try { change(); }
        catch (IOException e) { Log.Exception(e); }
    }
}
