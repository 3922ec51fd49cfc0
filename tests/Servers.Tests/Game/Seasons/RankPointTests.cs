/*
 * Checks how many points and which rank a battle brings, and how a new season sets high ranks
 * back. Play runs one battle between equals inside a game call, if wanted from a given number of
 * points, and hands back the change. The tests compare that with what the client is told, and move
 * the clock to reach the last week or a later season.
 */
using common;
using message;
using Servers.Game.Seasons;
using static common.BattleResult;
using static message.ResFinishBattle;
using static structure.BattleRank;
using BattleRank = structure.BattleRank;

namespace Servers.Tests;

public sealed class RankPointTests : ServerFixture
{
    /// <summary>
    /// Without from, the player goes on from the points of the previous battle. With it, SetPoints
    /// also overwrites the best rank so far.
    /// </summary>
    private RankChange Play(TestClient player, BattleResult result, int? from = null)
    {
        RankChange change = null!;
        Servers.Game.Run(call =>
        {
            if (from is { } points) call.SetPoints(player.UserId, points);
            change = call.Play(player.UserId, result);
        });
        return change;
    }

    /// <summary>
    /// A loss at 1505 stops at 1500, the lower end of A, but the next one from exactly 1500 falls
    /// to 1480. At 2200, where S1 begins, it takes nothing, while from 3000 it leads down into S1.
    /// </summary>
    [TestCase(0, BATTLE_RESULT_WIN, 140, BATTLE_RANK_E, RankResult.Up)]
    [TestCase(0, BATTLE_RESULT_LOSE, 100, BATTLE_RANK_E, RankResult.Up)]
    [TestCase(1505, BATTLE_RESULT_LOSE, 1500, BATTLE_RANK_A, RankResult.None)]
    [TestCase(1500, BATTLE_RESULT_LOSE, 1480, BATTLE_RANK_B, RankResult.Down)]
    [TestCase(2200, BATTLE_RESULT_LOSE, 2200, BATTLE_RANK_S1, RankResult.None)]
    [TestCase(3000, BATTLE_RESULT_LOSE, 2970, BATTLE_RANK_S1, RankResult.Down)]
    [TestCase(20000, BATTLE_RESULT_WIN, 20045, BATTLE_RANK_S9, RankResult.None)]
    public void A_loss_stops_once_at_the_lower_end_of_a_rank_and_never_takes_S1(
        int before, BattleResult result, int after, BattleRank rank, RankResult step)
    {
        TestClient player = Player();
        RankChange change = Play(player, result, before);
        Assert.That((player.User().battlePoint, player.User().battleRank), Is.EqualTo((after, rank)));
        Assert.That((change.Points, change.Result), Is.EqualTo((after - before, step)));
    }

    [Test]
    public void A_rank_is_celebrated_once_for_ever_and_once_in_each_season()
    {
        TestClient player = Player();
        (bool, bool) Best(RankChange change) => (change.IsBestEver, change.IsBestOfSeason);
        // The win brings 55 and so reaches exactly 3000, a rank above the one that SetPoints noted
        // as the best. The loss then leads to 2970 and the next win back to 3025, into a rank
        // already celebrated.
        Assert.That(Best(Play(player, BATTLE_RESULT_WIN, 2945)), Is.EqualTo((true, true)));
        Play(player, BATTLE_RESULT_LOSE);
        Assert.That(Best(Play(player, BATTLE_RESULT_WIN)), Is.EqualTo((false, false)));

        Pass(TimeSpan.FromDays(31));
        List<RankChange> wins = [.. Enumerable.Range(0, 15).Select(_ => Play(player, BATTLE_RESULT_WIN))];
        // Single demands that just one of the fifteen wins raises the rank. It was held last
        // season, so it is new for this season alone.
        Assert.That(Best(wins.Single(static win => win.Result == RankResult.Up)), Is.EqualTo((false, true)));
    }

    [Test]
    public void Stronger_rivals_the_best_score_and_the_last_week_bring_more()
    {
        TestClient player = Player();
        int points = 0;
        // Moves the clock into the last week of the season, which multiplies the gain by one and a
        // half.
        Pass(TimeSpan.FromDays(25));
        Servers.Game.Run(call =>
        {
            call.SetPoints(player.UserId, 3000);
            points = new RankPoints(call, call.Accounts.Find(player.UserId)!)
                .Count(BATTLE_RESULT_WIN, isBestOfTeam: true, [BATTLE_RANK_S2], [BATTLE_RANK_S3, BATTLE_RANK_S5]).Points;
        });
        // The additions come before the factor: 73 * 3 / 2 is 109 in whole numbers.
        Assert.That(points, Is.EqualTo((55 + 8 + 10) * 3 / 2));
    }

    [TestCase(1600, 1600, false)]
    [TestCase(3500, 2200, true)]
    [TestCase(5300, 2600, true)]
    [TestCase(7000, 3000, true)]
    [TestCase(20000, 4000, true)]
    public void A_new_season_sets_the_high_ranks_back_once(int before, int after, bool isChanged)
    {
        TestClient player = Player();
        AssertRefused(player, new ReqGetRankResetInfo(), packet.Result.ERROR_OUT_OF_TERM);
        Servers.Game.Run(call => call.SetPoints(player.UserId, before));
        // Long enough to pass more than one season's end, yet the points must be set back a single
        // time.
        Pass(TimeSpan.FromDays(100));
        player.Authenticate();
        // Sent by hand instead of through LogIn, because the user in the answer is what counts
        // here.
        Assert.That(player.Ask(new ReqLogin { userId = player.UserId }).user!.battlePoint, Is.EqualTo(after));
        Assert.That(player.Ask(new ReqGetHighlight()).battlePoint, Is.EqualTo(after));
        ResGetRankResetInfo reset = player.Ask(new ReqGetRankResetInfo());
        Assert.That((reset.battlePointBeforeReset, reset.isChangedBattlePoint), Is.EqualTo((before, isChanged)));
    }
}
