/*
 * Decides whether a stage may be posted again by comparing the server's clock with the second of
 * its last post. The times are read from KySave on first use and then stay in one dictionary. The
 * CanPost methods only read it, so a caller has to report a post through the matching OnPost
 * method, which notes the time and saves the whole dictionary.
 */
using System.Globalization;
using Network.WebSocket;

namespace Vandrix;

/// <summary>Keeps a player from posting the same stage too often.</summary>
public static class KyStageMakerTimelinePostingRestrictions
{
    private const float UsualInterval = 3600;

    /// <summary>The last post of each stage, in seconds.</summary>
    private static Dictionary<string, int>? postDateCache;

    public enum PostType { Timeline, GuildTimeline }

    private static Dictionary<string, int> Posts => postDateCache ??= KySave.LoadStageMakerLastPostDate();

    public static bool CanPostTimeline(int stageId) => CanPost(KeyOf(PostType.Timeline, stageId));
    public static void OnPostTimeline(int stageId) => OnPost(KeyOf(PostType.Timeline, stageId));
    public static bool CanPostGuildTimeline(int stageId, int guildId) => CanPost(KeyOf(stageId, guildId));
    public static void OnPostGuildTimeline(int stageId, int guildId) => OnPost(KeyOf(stageId, guildId));

    /// <summary>
    /// Stage 42 gives "Timeline_00000042", and in guild 7 "GuildTimeline_00000042_7", so each guild
    /// has a wait of its own.
    /// </summary>
    private static string KeyOf(PostType type, int stageId) => string.Create(CultureInfo.InvariantCulture, $"{type}_{stageId:D8}");
    private static string KeyOf(int stageId, int guildId) =>
        string.Create(CultureInfo.InvariantCulture, $"{KeyOf(PostType.GuildTimeline, stageId)}_{guildId}");

    private static bool CanPost(string key)
    {
        float interval = KyMasterDataAll.GetById(vdx_Param_All_ID.STAGEMAKER_PUBLISH_INTERVAL_SEC)?.param2 ?? UsualInterval;
        // A stage without an entry counts as posted at second 0, so its wait is long over.
        DateTime last = ServerDateTime.FromUnixTime(Posts.GetValueOrDefault(key));
        return (ServerDateTime.Now() - last).TotalSeconds > interval;
    }

    private static void OnPost(string key)
    {
        Posts[key] = ServerDateTime.Now().ToUnixTime();
        KySave.SaveStageMakerLastPostDate(Posts);
    }
}
