namespace Vandrix;

/// <summary>When the big jet shoots. Every client finds that by itself, from the server's clock.</summary>
internal static class BigJetTimes
{
    public static bool IsOn(DateTime now) => IsMinute(now.Minute) && now.Second < KyStageJetManager.BIG_JET_DURATION;

    /// <summary>The jet announces itself at the end of the minute before.</summary>
    public static bool IsWarning(DateTime now) =>
        IsMinute(now.Minute + 1) && now.Second > 60 - KyStageJetManager.BIG_JET_PRECURSOR_DURATION;

    public static bool IsFalling(DateTime now) =>
        IsOn(now) && now.Second + now.Millisecond / 1000f >= KyStageJetManager.BIG_JET_FALL_TIME;

    /// <summary>Seconds since the warning has begun; none when it is neither that nor the jet's time.</summary>
    public static float? SinceWarning(DateTime now)
    {
        float begun = now.Second + KyStageJetManager.BIG_JET_PRECURSOR_DURATION;
        return IsOn(now) ? begun : IsWarning(now) ? begun - 60 : null;
    }

    private static bool IsMinute(int minute) =>
        KyStageJetManager.BIG_JET_INTERVAL_MINUTE > 0 && minute % KyStageJetManager.BIG_JET_INTERVAL_MINUTE == 0;
}
