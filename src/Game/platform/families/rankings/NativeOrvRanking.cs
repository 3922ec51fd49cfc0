/*
 * Turns the calls of IOrvRanking into numbered requests to OrvNativeBridge. Getters use RankingGet
 * with the request number, the ranking's index and any further argument; the other methods use
 * RankingCall with the number, the callback and then the native arguments. The two are numbered
 * apart: 0 asks for the factor in one and loads the rankings in the other. The class keeps no
 * state of its own.
 */
using static Vandrix.ORVRanking;

namespace Zt.Orv;

/// <summary>Asks the native library about rankings.</summary>
public sealed class NativeOrvRanking : IOrvRanking
{
    /// <summary>
    /// The numbers 0 to 4 select the value, and the type argument has to fit it: int for the
    /// factor, string for the rest.
    /// </summary>
    public int GetFactor(int index) => OrvNativeBridge.RankingGet<int>(0, index);
    public string? GetName(int index) => OrvNativeBridge.RankingGet<string>(1, index);
    public string? GetPeriods(int index) => OrvNativeBridge.RankingGet<string>(2, index);
    public string? GetUnit(int index) => OrvNativeBridge.RankingGet<string>(3, index);
    public string? GetResetDate(int index, int period) => OrvNativeBridge.RankingGet<string>(4, index, period);

    public void LoadRankings(ORVLoadRankingsCB callback) =>
        OrvNativeBridge.RankingCall(0, callback);
    public void LoadRanking(int factor, ORVLoadRankingCB callback) =>
        OrvNativeBridge.RankingCall(1, callback, factor);
    /// <summary>
    /// The callback comes last here but second for the bridge; the other arguments keep their
    /// order. Entries of factors and periods belong together by position.
    /// </summary>
    public void QueryScores(long memberNo, List<int> factors, List<int> periods, ORVQueryScoresCB callback) =>
        OrvNativeBridge.RankingCall(2, callback, memberNo, factors, periods);
    public void ReportRankingScore(double score, int factor, string extraData, ORVReportRankingCB callback) =>
        OrvNativeBridge.RankingCall(3, callback, score, factor, extraData);
    public void QueryScoresByScope(int ranking, int scope, int period, int index, int count, ORVQueryScoresByScopeCB callback) =>
        OrvNativeBridge.RankingCall(4, callback, ranking, scope, period, index, count);
    /// <summary>
    /// Sends the same arguments as request 4, so the number alone tells previous scores from
    /// current ones. Requests 6 and 7, and 8 and 9, are paired likewise.
    /// </summary>
    public void QueryPreviousScoresByScope(int ranking, int scope, int period, int index, int count, ORVQueryScoresByScopeCB callback) =>
        OrvNativeBridge.RankingCall(5, callback, ranking, scope, period, index, count);
    public void QueryScoresAroundMemberNo(int ranking, long memberNo, int period, int upCount, int downCount,
        ORVQueryScoresAroundMemberNoCB callback) =>
        OrvNativeBridge.RankingCall(6, callback, ranking, memberNo, period, upCount, downCount);
    public void QueryPreviousScoresAroundMemberNo(int ranking, long memberNo, int period, int upCount, int downCount,
        ORVQueryScoresAroundMemberNoCB callback) =>
        OrvNativeBridge.RankingCall(7, callback, ranking, memberNo, period, upCount, downCount);
    public void QueryScoresByScopeInMembers(int ranking, List<long> memberNos, int period, int index, int count,
        ORVQueryScoresByScopeCB callback) =>
        OrvNativeBridge.RankingCall(8, callback, ranking, memberNos, period, index, count);
    public void QueryPreviousScoresByScopeInMembers(int ranking, List<long> memberNos, int period, int index, int count,
        ORVQueryScoresByScopeCB callback) =>
        OrvNativeBridge.RankingCall(9, callback, ranking, memberNos, period, index, count);
}
