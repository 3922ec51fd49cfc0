using static Vandrix.KyMasterDataSeason;

namespace Game.Tests;

/// <summary>Which season it is, whom it keeps from building teams, and what ranks and places are worth.</summary>
public sealed class SeasonTests
{
    private EconomyStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new EconomyStage();

    [TearDown]
    public void End() => _stage.Dispose();

    private static KyMasterDataSeasonRecord Season(int id, double start) => new()
    {
        id = id,
        start00 = EconomyStage.In(start),
        start01 = EconomyStage.In(start + 10),
        end00 = EconomyStage.In(start + 20),
        end01 = EconomyStage.In(start + 30),
        end02 = EconomyStage.In(start + 40),
    };

    private static void Seasons(params KyMasterDataSeasonRecord[] seasons) =>
        TableStage.Ready<KyMasterDataSeason, KyMasterDataSeasonList, KyMasterDataSeasonRecord>(seasons);

    [TestCase(0.5, 0, null)]
    [TestCase(0, 1, State.OPEN)]
    [TestCase(-10, 1, State.OPEN_BOOST)]
    [TestCase(-20, 1, State.TOTALING)]
    [TestCase(-39.9, 1, State.RANKED)]
    [TestCase(-40, 0, null)]
    public void Season_has_four_phases(double start, int id, State? state)
    {
        Seasons(Season(1, start));
        Assert.That((GetCurrentSeason()?.season.id ?? 0, GetCurrentSeason()?.state), Is.EqualTo((id, state)));
        bool isOpen = state is State.OPEN or State.OPEN_BOOST;
        Assert.That((GetCurrentRankedSeason() is not null, GetRecordById(1)!.IsInSeason(GetCurrentSeason()), Season(2, 0).IsInSeason(GetCurrentSeason())), Is.EqualTo((isOpen, isOpen, false)));
    }

    [Test]
    public void Earlier_season_goes_first()
    {
        Seasons(Season(3, 50), Season(2, -5), Season(1, -15));
        Assert.That((GetCurrentSeason()!.season.id, string.Join(' ', GetAllRecords().Select(static season => season.id))),
            Is.EqualTo((1, "1 2 3")));
        EconomyStage.Wait(25);
        Assert.That(GetCurrentSeason()!.season.id, Is.EqualTo(2));
    }

    [TestCase(MASTER_SEASON_ID.TEAM_MATCHING_LIMIT_END, 1, 5, "yyyy")]
    [TestCase(MASTER_SEASON_ID.TEAM_MATCHING_LIMIT_END, 1, 6, "nnyy")]
    [TestCase(MASTER_SEASON_ID.TEAM_MATCHING_LIMIT_BOOST, 1, 6, "nyyy")]
    [TestCase(MASTER_SEASON_ID.TEAM_MATCHING_LIMIT_END_SEASON, 1, 14, "nnnn")]
    [TestCase(MASTER_SEASON_ID.TEAM_MATCHING_LIMIT_NONE, 1, 14, "yyyy")]
    [TestCase(MASTER_SEASON_ID.TEAM_MATCHING_LIMIT_END_SEASON, 0, 14, "yyyy")]
    public void Strong_players_wait_before_they_build_teams(MASTER_SEASON_ID limit, int isLimited, int rank, string phases)
    {
        Assert.That(IsTeamMatching(rank), "without a season");
        KyMasterDataSeasonRecord season = Season(1, 0);
        (season.team_matching_limit, season.team_matching_limit_team, season.team_matching_limit_param) = ((int)limit, isLimited, 6);
        Seasons(season);
        string allowed = "";
        for (int phase = 0; phase < 4; phase++, EconomyStage.Wait(10)) allowed += IsTeamMatching(rank) ? 'y' : 'n';
        Assert.That(allowed, Is.EqualTo(phases));
    }

    [TestCase(-1, null, 0)]
    [TestCase(99, 0, 0)]
    [TestCase(100, 1, 1)]
    [TestCase(599, 5, 5)]
    [TestCase(600, 6, 6)]
    [TestCase(999, 9, 6)]
    [TestCase(1000, 10, 7)]
    [TestCase(1299, 12, 7)]
    [TestCase(1300, 13, 8)]
    [TestCase(1499, 14, 8)]
    [TestCase(1500, null, 0)]
    public void Points_give_the_rank_and_that_of_the_next_season(int points, int? rank, int next)
    {
        TableStage.Ready<KyMasterDataSeasonPoint, KyMasterDataSeasonPointList, KyMasterDataSeasonPointRecord>(
            [.. Enumerable.Range(0, 15).Select(static i => new KyMasterDataSeasonPointRecord { id = i, rank_up = (i + 1) * 100 })]);
        Assert.That((KyMasterDataSeasonPoint.GetByTotalBattlePoint(points)?.id, KyMasterDataSeasonPoint.GetResetRankByTotalBP(points)),
            Is.EqualTo((rank, next)));
    }

    [TestCase(7, 1, 10)]
    [TestCase(7, 5, 20)]
    [TestCase(7, 11, null)]
    [TestCase(8, 1, 30)]
    [TestCase(8, 5, null)]
    public void Places_belong_to_the_group_above(int season, int place, int? reward)
    {
        TableStage.Ready<KyMasterDataSeasonReward00, KyMasterDataSeasonReward00List, KyMasterDataSeasonReward00Record>(
            new() { id = 7, rank_start = 1, rank_end = 1, reward00 = 10 }, new() { rank_start = 2, rank_end = 10, reward00 = 20 }, new() { id = 8, rank_start = 1, rank_end = 1, reward00 = 30 });
        Assert.That(KyMasterDataSeasonReward00.GetRecordBySeasonRank(season, place)?.reward00, Is.EqualTo(reward));
    }
}
