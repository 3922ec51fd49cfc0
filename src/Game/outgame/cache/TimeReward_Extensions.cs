using Network.WebSocket;

namespace Main.CacheData;

/// <summary>The dates of a reward that opens with time.</summary>
public static class TimeReward_Extensions
{
    /// <summary><see cref="DateTime.MaxValue"/> for one that does not wait.</summary>
    public static DateTime EndDate(this structure.TimeReward source) =>
        source.state == structure.TimeReward.State.WAITING && !string.IsNullOrEmpty(source.completedDate)
            ? ServerDateTime.FromString(source.completedDate)
            : DateTime.MaxValue;
}
