using static Vandrix.ORVRanking;

namespace Game.Tests;

/// <summary>The SDK's families that the game itself does not need, against the platform that is played on this machine.</summary>
public sealed class FamilyTests : LoginFixture, ORVMyProfile.ORVLoadMyProfileCB, ORVMyProfile.ORVReportNicknameCB, ORVProfile.ORVLoadProfilesCB,
    ORVReportRankingCB, ORVLoadRankingsCB, ORVQueryScoresByScopeCB, ORVProfile.ORVLoadDetailedProfileCB
{
    private ORVMyProfile? _own;
    private List<ORVProfile> _profiles = [];
    private List<ORVRanking> _rankings = [];
    private ORVScore? _score;

    [Test]
    public void A_member_changes_the_own_profile_and_others_read_it()
    {
        LogIn();
        Ask(() => ORVMyProfile.LoadMyProfile(this));
        Ask(() => _own!.ReportNickname("Mira", this));
        Ask(() => ORVProfile.LoadProfiles([_own!.GetMemberNo(), 77], this));
        Assert.That(_profiles.Select(static profile => profile.GetNickname()), Is.EqualTo(new[] { "Mira", "" }));
        _profiles[0].Dispose();
        Assert.That((_profiles[1].GetMemberNo(), _profiles[1].GetLastLoginDate()), Is.EqualTo((77L, DateTime.MinValue)));
        Ask(() => _profiles[1].LoadDetailedProfile(this));
    }

    [Test]
    public void A_reported_score_stands_in_the_ranking()
    {
        LogIn();
        Ask(() => ReportRankingScore(120, 1, "first", this));
        Ask(() => LoadRankings(0, this));
        Assert.That(_rankings.Single().GetPeriods(), Has.Count.EqualTo(4));
        List<string> log = [];
        void Listen(string text, string stack, LogKind kind) => log.Add(text);
        Zt.Orv.ORVLog.LogLevel = Zt.Orv.LogLevelType.DEBUG;
        Log.Written += Listen;
        Ask(() => _rankings[0].QueryScoresByScope(ORVRankingScope.ORV_RANKINGSCOPE_ALL, ORVRankingPeriod.ORV_RANKINGPERIOD_TOTAL, 0, 10,
            this));
        Log.Written -= Listen;
        Assert.That(log, Has.One.EndsWith("Scores count : 1"));
        Assert.That((_score!.GetScore(), _score.GetGrade(), _score.GetExtraData()), Is.EqualTo((120.0, 1, "first")));
    }

    [Test]
    public void Answers_to_the_terms_are_kept_and_a_store_that_is_not_there_says_no()
    {
        LogIn();
        List<ORVTermsOfService> kept = [];
        Ask(() => ORVUtil.SetTermsOfService(
            [new ORVTermsOfService { category = ORVTermsOfServiceCategory.CATEGORY_AGREED_APPLICATION_TERMS, answer = true }], (_, _) => Told.Add("kept")));
        Ask(() => ORVUtil.GetTermsOfService((_, terms) =>
        {
            kept = terms;
            Told.Add("read");
        }));
        Assert.That(kept.Single().answer);
        Ask(() => ORVSupportPlatform.Teluvo.ShowQuitPopup(quits => Told.Add($"{quits}")));
        Assert.That(Told[^1], Is.EqualTo("False"));
    }

    [TestCase("https://a.b/c%20d?x=1&y&x=2&z=a%20b=c", true, "https://a.b/c d x=1 z=a b")]
    [TestCase("https://a.b/c%20d?z=a%20b", false, "https://a.b/c d z=a%20b")]
    public void Addresses_fall_into_their_parts(string url, bool isDecoded, string expected) => Assert.That(
        string.Join(" ", WebAdapterImplementation.ConvertURLToDictionary(url, isDecoded)
            .Select(static entry => entry.Key == WebAdapterImplementation.KEY_URL_PATH ? entry.Value : $"{entry.Key}={entry.Value}")),
        Is.EqualTo(expected));

    void ORVMyProfile.ORVLoadMyProfileCB.OnMyProfileLoad(ORVMyProfile profile, ORVResult result) => Hear(result, () => _own = profile);
    void ORVMyProfile.ORVReportNicknameCB.OnReport(ORVResult result) => Hear(result, static () => { });
    void ORVProfile.ORVLoadProfilesCB.OnProfilesLoad(List<ORVProfile> profiles, ORVResult result) =>
        Hear(result, () => _profiles = profiles);
    void ORVProfile.ORVLoadDetailedProfileCB.OnDetailedProfileLoad(ORVDetailedProfile profile, ORVResult result) =>
        Hear(result, () => Assert.That(profile.GetPlayedGameNoList(), Is.Empty));
    void ORVReportRankingCB.OnRankingReport(ORVResult result) => Hear(result, static () => { });
    void ORVLoadRankingsCB.OnRankingsLoad(List<ORVRanking> rankings, int repFactor, ORVRankingPeriod repPeriod, ORVResult result) =>
        Hear(result, () => _rankings = rankings);
    void ORVQueryScoresByScopeCB.OnScoresReceive(ORVScore myScore, List<ORVScore> scores, ORVResult result) =>
        Hear(result, () => _score = myScore);

    private void Hear(ORVResult result, Action take)
    {
        take();
        Told.Add($"{result.GetCode()}");
    }

    /// <summary>Makes a call and waits for its answer, which has to be a success.</summary>
    private void Ask(Action call)
    {
        int heard = Told.Count;
        call();
        Stage.Until(() => Told.Count > heard, "the platform answers");
        if (int.TryParse(Told[^1], out int code)) Assert.That(code, Is.Zero);
    }

    [Test]
    public void Menu_of_the_example_screens_leads_to_one_and_back()
    {
        var menu = new SceneObject("Examples").AddComponent<ORVExample>();
        var ranking = menu.SceneObject.AddComponent<RankingExample>();
        Stage.Step(2);
        Assert.That(ranking.Enabled, Is.False);

        menu.LoadExample<RankingExample>(isAddComponent: false);
        Stage.Step(2);
        Assert.That((menu.Enabled, ranking.Enabled), Is.EqualTo((false, true)));
        Stage.Press(Key.Escape);
        Stage.Step(2);
        Assert.That((menu.Enabled, ranking.Enabled, Application.IsQuitting), Is.EqualTo((true, false, false)));
    }
}
