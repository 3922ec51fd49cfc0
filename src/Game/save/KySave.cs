using System.Text.Json;

namespace Vandrix;

/// <summary>Small pieces of the game's state that stay on the machine, each in a file of its own. None of them is worth an error.</summary>
public static class KySave
{
    private static string Folder => Path.Combine(Application.DataFolder, "save");

    /// <returns>whether it was written</returns>
    public static bool SaveHomeValue<T>(ESaveId aId, T aValue)
    {
        try
        {
            SafeFile.Write(PathOf(aId), JsonSerializer.SerializeToUtf8Bytes(aValue));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e);
            return false;
        }
    }

    /// <summary>What cannot be decoded is deleted; what only cannot be read now stays.</summary>
    public static T LoadHomeValue<T>(ESaveId aId, T defaultValue)
    {
        try { return File.Exists(PathOf(aId)) ? JsonSerializer.Deserialize<T>(File.ReadAllBytes(PathOf(aId)))! : defaultValue; }
        catch (JsonException)
        {
            DeleteHomeValue(aId);
            return defaultValue;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e);
            return defaultValue;
        }
    }

    public static void DeleteHomeValue(ESaveId id)
    {
        try { if (File.Exists(PathOf(id))) File.Delete(PathOf(id)); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Exception(e); }
    }

    /// <summary>One bundle after the other, for poor connections.</summary>
    public static bool LoadIsSlowDownload() => LoadHomeValue(ESaveId.IsSlowDownload, false);

    public static void SavePerformanceScore(float value) => SaveHomeValue(ESaveId.PerformanceScore, value);

    /// <summary>-1 before the first battle.</summary>
    public static float LoadPerformanceScore() => LoadHomeValue(ESaveId.PerformanceScore, -1f);

    public static void SaveTimeoutSessions(TimeoutSessions timeoutSessions)
    {
        if (!SaveHomeValue(ESaveId.TimeoutLogSessions, ObjectJson.Write(timeoutSessions))) DeleteTimeoutSession();
    }

    public static TimeoutSessions LoadTimeoutSession()
    {
        string text = LoadHomeValue(ESaveId.TimeoutLogSessions, "");
        try { return text.Length > 0 ? ObjectJson.Read<TimeoutSessions>(text) : new TimeoutSessions(null); }
        catch (FormatException)
        {
            DeleteTimeoutSession();
            return new TimeoutSessions(null);
        }
    }

    public static void DeleteTimeoutSession() => DeleteHomeValue(ESaveId.TimeoutLogSessions);

    private static string PathOf(ESaveId id) => Path.Combine(Folder, id + ".json");
}
