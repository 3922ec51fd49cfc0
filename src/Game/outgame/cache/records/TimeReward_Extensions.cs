using System.Collections;
using System.Reactive;
using Network.WebSocket;
using structure;

namespace Main.CacheData;

/// <summary>The dates of a reward that opens with time.</summary>
public static class TimeReward_Extensions
{
    /// <summary><see cref="DateTime.MinValue"/> for one that does not wait.</summary>
    public static DateTime StartDate(this TimeReward? source) => WhileWaiting(source, source?.startDate) ?? DateTime.MinValue;

    /// <summary><see cref="DateTime.MaxValue"/> for one that does not wait.</summary>
    public static DateTime EndDate(this TimeReward? source) => WhileWaiting(source, source?.completedDate) ?? DateTime.MaxValue;

    /// <summary>Runs its clock down, so fast that a whole wait takes that many seconds.</summary>
    public static IObservable<Unit> ForceAnalyzeAsObservable(this TimeReward source, float time) =>
        Streams.FromRoutine(() => RunDown(source, time));

    private static DateTime? WhileWaiting(TimeReward? source, string? date) =>
        source?.state == TimeReward.State.WAITING && !string.IsNullOrEmpty(date) ? ServerDateTime.FromString(date) : null;

    private static IEnumerator RunDown(TimeReward reward, float seconds)
    {
        DateTime now = ServerDateTime.Now();
        float speed = KyMasterDataAll.GetTimeRewardCostTime(reward.type) * 60 / seconds;
        DateTime end = ServerDateTime.FromString(reward.completedDate);
        for (; seconds > 0 && speed > 0 && end >= now; end = end.AddSeconds(-Time.Delta * speed))
        {
            reward.completedDate = end.Format01();
            yield return null;
        }
        reward.completedDate = now.Format01();
    }
}
