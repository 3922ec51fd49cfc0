using static Vandrix.ORVRanking;
using static Vandrix.ORVSocial;
using static Zt.Orv.NativePluginUtil.StringBuilder;

namespace Zt.Orv;

/// <summary>Answers about rankings, scores and friends.</summary>
public sealed partial class ORVCallbackManager
{
    public void onRankingReport(string? payload) =>
        Answer<ORVReportRankingCB>(payload, "Report ranking score success", "Failed to report ranking score.",
            static (callback, result) => callback.OnRankingReport(result));

    public void onRankingsLoad(string? payload) => AnswerWith<ORVLoadRankingsCB, (List<ORVRanking> List, int Factor, int Period)>(
        payload,
        static (ref string? rest) => (TakeList(ref rest, TakeRanking), GetIntValue(ref rest), GetIntValue(ref rest)),
        "Load rankings success",
        "Failed to load ranking.",
        static (callback, all, result) => callback.OnRankingsLoad(all.List, all.Factor, (ORVRankingPeriod)all.Period, result),
        static all => $"Ranking count : {all.List.Count}, Rep factor : {all.Factor}, Rep period : {(ORVRankingPeriod)all.Period}");

    public void onRankingLoad(string? payload) => AnswerWith<ORVLoadRankingCB, ORVRanking>(
        payload,
        TakeRanking,
        "Load ranking success",
        "Failed to load ranking.",
        static (callback, ranking, result) => callback.OnRankingLoad(ranking, result));

    public void onRankingScoresLoad(string? payload) => AnswerWith<ORVQueryScoresCB, List<ORVScore>>(
        payload,
        TakeScores,
        "Query scores success",
        "Failed to query scores.",
        static (callback, scores, result) => callback.OnScoresReceive(scores, result),
        static scores => $"Score count : {scores.Count}");

    public void onRankingScoresOfUsersLoad(string? payload) => AnswerWith<ORVQueryScoresByScopeCB, (ORVScore Own, List<ORVScore> All)>(
        payload,
        static (ref string? rest) => (TakeScore(ref rest), TakeScores(ref rest)),
        "Query scores success",
        "Failed to query scores.",
        static (callback, scores, result) => callback.OnScoresReceive(scores.Own, scores.All, result),
        static scores => $"Scores count : {scores.All.Count}");

    public void onRankingScoresOfAroundLoad(string? payload) => AnswerWith<ORVQueryScoresAroundMemberNoCB, List<ORVScore>>(
        payload,
        TakeScores,
        "Query scores around member success",
        "Failed to query scores around member.",
        static (callback, scores, result) => callback.OnScoresReceive(scores, result),
        static scores => $"Scores count : {scores.Count}");

    public void onORVMemberNosLoad(string? payload) => AnswerWith<ORVQueryORVMemberNosCB, Dictionary<string, long>>(
        payload,
        static (ref string? rest) => TakeMap(ref rest, TakeText, GetLongValue),
        null,
        null,
        static (callback, members, result) => callback.onORVMemberNosReceive(members, result));

    public void onIdpIdsLoad(string? payload) => AnswerWith<ORVQueryIdpIdsCB, Dictionary<long, string>>(
        payload,
        static (ref string? rest) => TakeMap(ref rest, GetLongValue, TakeText),
        null,
        null,
        static (callback, ids, result) => callback.onOauthIDsReceive(ids, result));

    public void onIdpFriendsLoad(string? payload) => AnswerWith<ORVLoadFriendsCB, List<SocialFriendProfile>>(
        payload,
        static (ref string? rest) => TakeList(ref rest, static (ref string? entry) => new SocialFriendProfile(GetIntValue(ref entry))),
        "Load friends success",
        "Failed to load friends.",
        static (callback, friends, result) => callback.onCompletion(friends, result),
        static _ => "Friends count");

    private static ORVRanking TakeRanking(ref string? payload) => new(GetIntValue(ref payload));
    private static ORVScore TakeScore(ref string? payload) => new(GetIntValue(ref payload));
    private static List<ORVScore> TakeScores(ref string? payload) => TakeList(ref payload, TakeScore);
}
