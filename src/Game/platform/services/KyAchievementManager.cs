using Zt.Orv.Local;

namespace Vandrix;

/// <summary>The achievements at the games service, for players who log in with its account.</summary>
public static class KyAchievementManager
{
    private const string RecordFile = "achievements.txt";

    /// <summary>Four for missions, ten for the challenges of heroes.</summary>
    private static readonly List<Achievement> g_achievements =
    [
        .. Enumerable.Range(1, 4).Select(static n => new Achievement(n, $"twr_{n}", 100 * n + 9, AchievementType.Mission)),
        .. Enumerable.Range(1, 10).Select(static n => new Achievement(4 + n, $"twr_{100 + n}", 30 + 10 * n, AchievementType.Challenge)),
    ];

    public enum AchievementType { Mission = 1, Challenge }

    public static bool IsAuthenticated { get; private set; }

    public static void Authenticate(Action<bool>? aCallback)
    {
        IsAuthenticated = KyOrvData.LoginType == EOrvLoginType.Google;
        aCallback?.Invoke(IsAuthenticated);
    }

    public static List<Achievement> GetAchievementData(AchievementType type) => g_achievements.FindAll(row => row.type == type);
    public static void UnlockAchievement(Achievement? achievement) => UpdateAchievement(achievement, 100);

    /// <summary>The service hears only of those that are complete.</summary>
    public static void UpdateAchievement(Achievement? achievement, double aProgress)
    {
        if (achievement is not null && aProgress + 0.5 >= 100 && IsAuthenticated) LocalRecords.Append(RecordFile, achievement.serviceId);
    }

    /// <summary>Opens the list of those that are unlocked.</summary>
    public static void ShowAchievement()
    {
        if (!IsAuthenticated) return;
        string path = Path.Combine(LocalPlatform.Folder, RecordFile);
        string[] unlocked = File.Exists(path) ? File.ReadAllLines(path) : [];
        YbUtility.ShowToastMessage($"{g_achievements.Count(row => unlocked.Contains(row.serviceId))}/{g_achievements.Count}");
    }

    /// <param name="targetId">of the mission, or of the hero whose challenges unlock it</param>
    public sealed record Achievement(int id, string serviceId, int targetId, AchievementType type);
}
