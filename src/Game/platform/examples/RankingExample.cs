using System.Globalization;
using static Vandrix.ORVRanking;

namespace Vandrix;

/// <summary>Asks the platform for rankings and scores, and reports one.</summary>
public sealed class RankingExample : FamilyExample,
    ORVLoadRankingsCB, ORVLoadRankingCB, ORVReportRankingCB, ORVQueryScoresByScopeCB, ORVQueryScoresAroundMemberNoCB
{
    private const ORVRankingPeriod Period = ORVRankingPeriod.ORV_RANKINGPERIOD_TOTAL;

    public ORVRanking? loadedRanking;
    public string scoreForReport = "0", factorForReport = "0", factorForLoadRanking = "0";
    public string indexForQueryScore1 = "1", countForQueryScore1 = "10", isPrev1 = "N";
    public string indexForQueryScore2 = "1", countForQueryScore2 = "10", isPrev2 = "N";

    private static int GameNo => ORVCore.GetInstance()?.GetGameNo() ?? 0;

    public void OnRankingsLoad(List<ORVRanking> rankings, int repFactor, ORVRankingPeriod repPeriod, ORVResult result)
    {
        Show(result, ("Representing ranking factor", repFactor), ("Representing ranking period", repPeriod),
            ("Total count", rankings.Count));
        foreach (ORVRanking ranking in rankings)
        {
            if (result.IsSuccess()) Describe(ranking);
            textString.Append('\n');
            ranking.Dispose();
        }
    }

    public void OnRankingLoad(ORVRanking ranking, ORVResult result)
    {
        Show(result);
        if (!result.IsSuccess()) return;
        loadedRanking = ranking;
        Describe(ranking);
    }

    public void OnRankingReport(ORVResult result) => Show(result);

    public void OnScoresReceive(ORVScore myScore, List<ORVScore> scores, ORVResult result)
    {
        Show(result);
        if (result.IsSuccess())
        {
            Add("My grade", myScore.GetGrade());
            Add("My score", myScore.GetScore());
            List(scores);
        }
        myScore.Dispose();
    }

    public void OnScoresReceive(List<ORVScore> scores, ORVResult result)
    {
        Show(result);
        if (result.IsSuccess()) List(scores);
    }

    protected override void DrawFamily()
    {
        if (ORVGUI.Button("Load\n ranking info")) LoadRankings(GameNo, this);

        ORVGUI.LabelAndTextField("Factor", ref factorForLoadRanking);
        if (ORVGUI.Button("Load\n ranking") && IsNumber(factorForLoadRanking, out int factor)) LoadRanking(GameNo, factor, this);

        ORVGUI.LabelAndTextField("Score", ref scoreForReport);
        ORVGUI.LabelAndTextField("Factor", ref factorForReport);
        if (ORVGUI.Button("Report\n ranking score") && IsNumber(factorForReport, out factor)
            && double.TryParse(scoreForReport, CultureInfo.InvariantCulture, out double score))
            ReportRankingScore(score, factor, "", this);

        DrawQuery(ref indexForQueryScore1, ref countForQueryScore1, ref isPrev1);
        if (ORVGUI.Button("Query\n score with all")) QueryAll();

        DrawQuery(ref indexForQueryScore2, ref countForQueryScore2, ref isPrev2);
        if (ORVGUI.Button("Query score\n with around")) QueryAround();
    }

    private static void DrawQuery(ref string index, ref string count, ref string isPrevious)
    {
        ORVGUI.LabelAndTextField("Index", ref index);
        ORVGUI.LabelAndTextField("Count", ref count);
        ORVGUI.LabelAndTextField("Is previous?(Y/N)", ref isPrevious);
    }

    private void QueryAll()
    {
        const ORVRankingScope scope = ORVRankingScope.ORV_RANKINGSCOPE_ALL;
        if (loadedRanking is null) Show("LoadRanking must be called.");
        else if (!IsNumber(indexForQueryScore1, out int index) || !IsNumber(countForQueryScore1, out int count)) return;
        else if (isPrev1 == "N") loadedRanking.QueryScoresByScope(scope, Period, index, count, this);
        else if (isPrev1 == "Y") loadedRanking.QueryPreviousScoresByScope(scope, Period, index, count, this);
    }

    private void QueryAround()
    {
        long member = ORVCore.MemberNo;
        if (loadedRanking is null) Show("LoadRanking must be called.");
        else if (!IsNumber(indexForQueryScore2, out int up) || !IsNumber(countForQueryScore2, out int down)) return;
        else if (isPrev2 == "N") loadedRanking.QueryScoresAroundMemberNo(member, Period, up, down, this);
        else if (isPrev2 == "Y") loadedRanking.QueryPreviousScoresAroundMemberNo(member, Period, up, down, this);
    }

    private static bool IsNumber(string text, out int number) => int.TryParse(text, CultureInfo.InvariantCulture, out number);

    private void Describe(ORVRanking ranking)
    {
        Add("Factor", ranking.GetFactor());
        Add("Name", ranking.GetName());
        Add("Unit", ranking.GetUnit());
    }

    private void List(List<ORVScore> scores)
    {
        foreach (ORVScore score in scores)
        {
            Add("Grade", score.GetGrade());
            Add("Score", score.GetScore());
            Add("Member No", score.GetMemberNo());
            textString.Append('\n');
            score.Dispose();
        }
    }
}
