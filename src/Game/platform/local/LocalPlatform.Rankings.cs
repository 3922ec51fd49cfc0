using static Vandrix.ORVRanking;
using static Zt.Orv.NativePluginUtil.StringBuilder;

namespace Zt.Orv.Local;

/// <summary>The platform's rankings and friends: one ranking, with what its members report while the game runs, and no friends.</summary>
public sealed partial class LocalPlatform
{
    private const int Factor = 1;

    /// <summary>By member.</summary>
    private readonly Dictionary<long, (double Score, string ExtraData)> m_scores = [];

    private static string PeriodsText =>
        MakeMessage([Enum.GetValues<ORVRankingPeriod>().Length,
            .. Enum.GetValues<ORVRankingPeriod>().Select(static period => (object)(int)period)]);

    private object? RankingGet(int key, string? message) => key switch
    {
        0 => Factor,
        1 => "Points",
        2 => PeriodsText,
        3 => "pt",
        4 => "",
        _ => throw Unknown("orvRankingGet", key),
    };

    private object? ScoreGet(int key, string? message)
    {
        long member = m_objects.GetValueOrDefault(GetIntValue(ref message)) as long? ?? 0;
        (double points, string? extraData) = m_scores.GetValueOrDefault(member);
        return key switch
        {
            0 => points,
            1 => m_scores.ContainsKey(member) ? m_scores.Values.Count(other => other.Score > points) + 1 : 0,
            2 => 0,
            3 => member,
            4 => extraData,
            _ => throw Unknown("orvRankingScoreGet", key),
        };
    }

    private void AnswerRanking(int key, Request request, string? message)
    {
        switch (key)
        {
            case 0: Reply("onRankingsLoad", request, 0, 1, Keep(Factor), Factor, (int)ORVRankingPeriod.ORV_RANKINGPERIOD_TOTAL); break;
            case 1: Reply("onRankingLoad", request, 0, Keep(Factor)); break;
            case 2: TellScores("onRankingScoresLoad", request, [GetLongValue(ref message)]); break;
            case 3:
                (double score, _) = (GetDoubleValue(ref message), GetIntValue(ref message));
                m_scores[m_member.No] = (score, GetStringValue(ref message) ?? "");
                Reply("onRankingReport", request, Refusal(request, Trouble.Account));
                break;
            case 4 or 8: TellScores("onRankingScoresOfUsersLoad", request, ByScore(), Keep(m_member.No)); break;
            case 6: TellScores("onRankingScoresOfAroundLoad", request, ByScore()); break;
            case 5 or 9: TellScores("onRankingScoresOfUsersLoad", request, [], Keep(m_member.No)); break;       // no earlier period
            case 7: TellScores("onRankingScoresOfAroundLoad", request, []); break;
            default: throw Unknown("orvRankingCall", key);
        }
    }

    private void AnswerSocial(int key, Request request, string? message)
    {
        string answer = key switch
        {
            0 => "onORVMemberNosLoad",
            1 => "onIdpIdsLoad",
            2 => "onIdpFriendsLoad",
            _ => throw Unknown("orvSocialCall", key),
        };
        Reply(answer, request, 0, 0);
    }

    private IEnumerable<long> ByScore() => m_scores.OrderByDescending(static entry => entry.Value.Score).Select(static entry => entry.Key);

    private void TellScores(string answer, Request request, IEnumerable<long> members, params object[] before)
    {
        object[] scores = [.. members.Where(m_scores.ContainsKey).Select(member => (object)Keep(member))];
        Reply(answer, request, 0, [.. before, scores.Length, .. scores]);
    }

    /// <returns>the index under which the game side asks for it, until it gives it back</returns>
    private int Keep(object kept)
    {
        m_objects[m_nextObject] = kept;
        return m_nextObject++;
    }
}
