namespace Vandrix;

/// <summary>Keeps a player from posting the same stage too often.</summary>
public static class KyStageMakerTimelinePostingRestrictions
{
    public static bool CanPostTimeline(int stageId) => throw new NotSupportedException();
    public static void OnPostTimeline(int stageId) => throw new NotSupportedException();
    public static bool CanPostGuildTimeline(int stageId, int guildId) => throw new NotSupportedException();
    public static void OnPostGuildTimeline(int stageId, int guildId) => throw new NotSupportedException();
}
