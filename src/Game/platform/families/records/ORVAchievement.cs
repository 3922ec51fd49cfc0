using Zt.Orv;

namespace Vandrix;

/// <summary>Something to reach at the platform. The game keeps its own list, <see cref="KyAchievementManager"/>.</summary>
public sealed class ORVAchievement(int index) : NativeRecord("OrvAchievement", index)
{
    public interface ORVReportAchievementCB { void OnAchievementReport(ORVResult result); }

    public interface ORVLoadAchievementsCB
    {
        void OnAchievementsLoad(
            List<ORVAchievement> achievements, int totalScore, int totalCount, int achievedScore, int achievedCount, ORVResult result);
    }

    public interface ORVLoadAchievedInfoCB { void OnAchievedInfoLoad(int achievedScore, int achievedCount, ORVResult result); }
}
