using common;
using Servers.Storage;
using static common.RankingParamType;

namespace Servers.Game.Seasons;

/// <summary>The boards of the players: one for each season, and four on which the points of several seasons are added up.</summary>
internal static class PlayerRankings
{
    /// <summary>How many seasons each span holds, the present one among them.</summary>
    private static readonly Dictionary<RankingParamType, int> s_spans = new()
    {
        [RANKING_PARAM_TYPE_SEASON_ALL] = int.MaxValue,
        [RANKING_PARAM_TYPE_SEASON_LAST3] = 3,
        [RANKING_PARAM_TYPE_SEASON_LAST6] = 6,
        [RANKING_PARAM_TYPE_SEASON_LAST12] = 12,
    };

    public static Leaderboard OfSeason(Store store, int season) => store.Board($"season {season}");

    /// <summary>A span ends with the present season, whichever is named.</summary>
    public static Leaderboard Of(Store store, int season, RankingParamType span) =>
        s_spans.ContainsKey(span) ? store.Board($"span {(int)span}") : OfSeason(store, season);

    public static void Note(Call call, SeasonResult result)
    {
        if (!IsRanked(result)) return;
        OfSeason(call.Store, result.Season).Set(result.Account, result.Points);
        AddUpSpans(call, result.Account);
    }

    public static void AddUpSpans(Call call, int account)
    {
        long now = ServerDay.WallClock(call.Now).Ticks;
        call.Tables.Seasons.ContinueUntil(now);
        int[] begun = [.. call.Tables.Seasons.recordList.Where(season => season.start00 <= now).Select(static season => season.id)];
        List<SeasonResult> results = call.Store.SeasonResults.Of(account).FindAll(IsRanked);
        foreach ((RankingParamType span, int length) in s_spans)
        {
            HashSet<int> seasons = [.. begun.TakeLast(length)];
            long sum = results.Where(result => seasons.Contains(result.Season)).Sum(static result => (long)result.Points);
            Leaderboard board = Of(call.Store, 0, span);
            if (sum > 0) board.Set(account, (int)Math.Min(sum, int.MaxValue));
            else board.Remove(account);
        }
    }

    private static bool IsRanked(SeasonResult result) => result.BestRank >= structure.BattleRank.BATTLE_RANK_S1;
}
