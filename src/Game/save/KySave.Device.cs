namespace Vandrix;

// What belongs to this machine and its connection.
public static partial class KySave
{
    /// <summary>One bundle after the other, for poor connections.</summary>
    public static bool SaveIsSlowDownload(bool aValue) => SaveHomeValue(ESaveId.IsSlowDownload, aValue);
    public static bool LoadIsSlowDownload() => LoadHomeValue(ESaveId.IsSlowDownload, false);

    public static bool SavePerformanceScore(float value) => SaveHomeValue(ESaveId.PerformanceScore, value);

    /// <summary>-1 before the first battle.</summary>
    public static float LoadPerformanceScore() => LoadHomeValue(ESaveId.PerformanceScore, -1f);

    public static bool SaveTimeoutSessions(TimeoutSessions timeoutSessions) =>
        WriteOrDropRecord(KeyOf(ESaveId.TimeoutLogSessions), timeoutSessions);
    public static TimeoutSessions LoadTimeoutSession() =>
        ReadRecord(KeyOf(ESaveId.TimeoutLogSessions), new TimeoutSessions([]), keepsDamaged: false);
    public static void DeleteTimeoutSession() => DeleteHomeValue(ESaveId.TimeoutLogSessions);
}
