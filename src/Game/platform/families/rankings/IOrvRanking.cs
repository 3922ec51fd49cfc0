/*
 * Stands between ORVRanking, which calls these methods, and the native library, which
 * NativeOrvRanking reaches through OrvNativeBridge; OrvRankingImpl holds the instance in use. The
 * getters return a value at once for a ranking's index. The load, query and report methods return
 * nothing and take a callback for their outcome.
 */
using static Vandrix.ORVRanking;

namespace Zt.Orv;

/// <summary>The SDK's rankings, each known by its index in the native library. Periods and scopes go as their numbers.</summary>
public interface IOrvRanking
{
    int GetFactor(int index);
    string? GetName(int index);
    /// <summary>
    /// A whole list in one text: first how many periods follow, then their numbers.
    /// ORVRanking.GetPeriods reads it in that order.
    /// </summary>
    string? GetPeriods(int index);
    string? GetUnit(int index);
    string? GetResetDate(int index, int period);

    void LoadRankings(ORVLoadRankingsCB callback);
    void LoadRanking(int factor, ORVLoadRankingCB callback);
    void QueryScores(long memberNo, List<int> factors, List<int> periods, ORVQueryScoresCB callback);
    void ReportRankingScore(double score, int factor, string extraData, ORVReportRankingCB callback);
    void QueryScoresByScope(int ranking, int scope, int period, int index, int count, ORVQueryScoresByScopeCB callback);
    void QueryPreviousScoresByScope(int ranking, int scope, int period, int index, int count, ORVQueryScoresByScopeCB callback);
    void QueryScoresAroundMemberNo(int ranking, long memberNo, int period, int upCount, int downCount,
        ORVQueryScoresAroundMemberNoCB callback);
    void QueryPreviousScoresAroundMemberNo(int ranking, long memberNo, int period, int upCount, int downCount,
        ORVQueryScoresAroundMemberNoCB callback);
    void QueryScoresByScopeInMembers(int ranking, List<long> memberNos, int period, int index, int count, ORVQueryScoresByScopeCB callback);
    void QueryPreviousScoresByScopeInMembers(int ranking, List<long> memberNos, int period, int index, int count,
        ORVQueryScoresByScopeCB callback);
}
