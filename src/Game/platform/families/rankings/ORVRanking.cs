/*
 * Wraps a ranking that lives in the native library: the object keeps its index and fetches values
 * anew at each call through OrvRankingImpl's IOrvRanking. The static methods load rankings, query
 * scores or report one without needing a ranking object, while the instance queries send the index
 * along. Enums become numbers on the way in, and period and date texts are parsed on the way out.
 * Outcomes of loads, queries and reports arrive through the nested callback interfaces.
 */
using Zt.Orv;
using static Zt.Orv.NativePluginUtil.StringBuilder;

namespace Vandrix;

/// <summary>One of the platform's rankings. The game's own come from its server.</summary>
public sealed class ORVRanking(int index) : OrvBaseDisposable
{
    private readonly int _index = index;

    /// <summary>
    /// The order matters, because periods are cast to and from int: daily is 0, weekly 1, monthly 2
    /// and total 3. Moving a member would change which span a query asks for.
    /// </summary>
    public enum ORVRankingPeriod { ORV_RANKINGPERIOD_DAILY, ORV_RANKINGPERIOD_WEEKLY, ORV_RANKINGPERIOD_MONTHLY, ORV_RANKINGPERIOD_TOTAL }

    public enum ORVRankingScope { ORV_RANKINGSCOPE_ALL, ORV_RANKINGSCOPE_FRIEND }

    private static IOrvRanking Native => OrvRankingImpl.instance.ranking;

    // The native side knows for which game it runs.

    public static void LoadRankings(int gameNo, ORVLoadRankingsCB callback) => Native.LoadRankings(callback);
    public static void LoadRanking(int gameNo, int factor, ORVLoadRankingCB callback) => Native.LoadRanking(factor, callback);
    /// <summary>
    /// Splits the keys into two lists of equal length, matched by position: the keys (5, weekly)
    /// and (7, total) go as factors 5, 7 and periods 1, 3. The values are copied here, so changing
    /// a key afterwards does not alter the request.
    /// </summary>
    public static void QueryScores(long memberNo, int gameNo, List<ORVRankingKey> rankingKeys,
        ORVQueryScoresCB callback) => Native.QueryScores(
        memberNo,
        rankingKeys.ConvertAll(static key => key.factor),
        rankingKeys.ConvertAll(static key => (int)key.period),
        callback);
    public static void ReportRankingScore(double score, int factor, string extraData, ORVReportRankingCB callback) =>
        Native.ReportRankingScore(score, factor, extraData, callback);

    public int GetFactor() => Native.GetFactor(_index);
    public string? GetName() => Native.GetName(_index);
    public string? GetUnit() => Native.GetUnit(_index);
    /// <summary>
    /// The native side gives the date as text, which ORVUtility.ReadDate turns into a DateTime.
    /// </summary>
    public DateTime GetResetDate(ORVRankingPeriod period) => ORVUtility.ReadDate(Native.GetResetDate(_index, (int)period));
    /// <summary>
    /// Callers get null here, not an empty dictionary, and must check before reading it.
    /// </summary>
    public Dictionary<ORVRankingPeriod, string>? GetReserved() => null;

    public List<ORVRankingPeriod> GetPeriods()
    {
        string? text = Native.GetPeriods(_index);
        List<ORVRankingPeriod> periods = [];
        // The first number read is the count, and each GetIntValue moves text on to the next one.
        // The numbers 2, 0, 3 thus give daily and total; a count of zero leaves the list empty.
        // The cast does not check that a number is a defined period.
        for (int left = GetIntValue(ref text); left > 0; left--) periods.Add((ORVRankingPeriod)GetIntValue(ref text));
        return periods;
    }

    /// <summary>
    /// The parameter index goes beside count, whereas the ranking itself is named by _index, sent
    /// first. Both are int, so the compiler would not notice a swap.
    /// </summary>
    public void QueryScoresByScope(
        ORVRankingScope scope, ORVRankingPeriod period, int index, int count, ORVQueryScoresByScopeCB callback) =>
        Native.QueryScoresByScope(_index, (int)scope, (int)period, index, count, callback);
    public void QueryPreviousScoresByScope(
        ORVRankingScope scope, ORVRankingPeriod period, int index, int count, ORVQueryScoresByScopeCB callback) =>
        Native.QueryPreviousScoresByScope(_index, (int)scope, (int)period, index, count, callback);
    public void QueryScoresAroundMemberNo(
        long memberNo, ORVRankingPeriod period, int upCount, int downCount, ORVQueryScoresAroundMemberNoCB callback) =>
        Native.QueryScoresAroundMemberNo(_index, memberNo, (int)period, upCount, downCount, callback);
    public void QueryPreviousScoresAroundMemberNo(
        long memberNo, ORVRankingPeriod period, int upCount, int downCount, ORVQueryScoresAroundMemberNoCB callback) =>
        Native.QueryPreviousScoresAroundMemberNo(_index, memberNo, (int)period, upCount, downCount, callback);
    public void QueryScoresByScopeInMembers(
        List<long> memberNos, ORVRankingPeriod period, int index, int count, ORVQueryScoresByScopeCB callback) =>
        Native.QueryScoresByScopeInMembers(_index, memberNos, (int)period, index, count, callback);
    public void QueryPreviousScoresByScopeInMembers(
        List<long> memberNos, ORVRankingPeriod period, int index, int count, ORVQueryScoresByScopeCB callback) =>
        Native.QueryPreviousScoresByScopeInMembers(_index, memberNos, (int)period, index, count, callback);

    /// <summary>
    /// Gives up the native object behind the index, which the getters and instance queries above
    /// depend on.
    /// </summary>
    protected override void FreeManagedObjects() => ORVUtility.ReleaseObject(_index);

    /// <summary>One span of one ranking.</summary>
    public sealed class ORVRankingKey
    {
        public int factor;
        public ORVRankingPeriod period;

        public static ORVRankingKey getRankingKey(int factor, ORVRankingPeriod period) => new() { factor = factor, period = period };
        public int getFactor() => factor;
        public ORVRankingPeriod getPeriod() => period;
    }

    public interface ORVLoadRankingsCB
    {
        void OnRankingsLoad(List<ORVRanking> rankings, int repFactor, ORVRankingPeriod repPeriod, ORVResult result);
    }

    public interface ORVLoadRankingCB { void OnRankingLoad(ORVRanking ranking, ORVResult result); }

    public interface ORVQueryScoresCB { void OnScoresReceive(List<ORVScore> scores, ORVResult result); }

    /// <summary>
    /// Shared by four queries: by scope and in members, current and previous. The arguments do not
    /// say which one is answered, so a receiver serving several must know that itself.
    /// </summary>
    public interface ORVQueryScoresByScopeCB { void OnScoresReceive(ORVScore myScore, List<ORVScore> scores, ORVResult result); }

    public interface ORVQueryScoresAroundMemberNoCB { void OnScoresReceive(List<ORVScore> scores, ORVResult result); }

    public interface ORVReportRankingCB { void OnRankingReport(ORVResult result); }
}
