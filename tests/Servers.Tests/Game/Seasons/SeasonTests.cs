/*
 * Follows seasons from ranking through closing to rewards, together with guild rankings, the
 * ticket shop and the battle totals. Tests set up points and guilds directly in a game call, using
 * SeasonScenes, and then mostly look at the result through requests of the one player whom SignUp
 * creates. Time passes in two ways: Pass moves the clock with the servers running, while Return
 * stops them first, so that whatever fell due has to be caught up after the start.
 */
using common;
using message;
using Servers.Game.Seasons;
using Servers.Storage;
using static common.RankingParamType;
using static Servers.Tests.SeasonScenes;
using Result = packet.Result;

namespace Servers.Tests;

public sealed class SeasonTests : ServerFixture
{
    private const int ChampionIcon = 20201, AnchorIcon = 11, Energy = 31;

    private TestClient _player = null!;

    /// <summary>
    /// NUnit runs the base class's set-up first, so the servers already exist here.
    /// </summary>
    [SetUp]
    public void SignUp() => _player = Player();

    private void Return(int days)
    {
        Servers.Stop();
        // The clock jumps while nothing runs, so no tick sees the time between. The old connection
        // ends with the servers, hence the new login below.
        Clock.Now += TimeSpan.FromDays(days);
        Servers.Start();
        _player.Connect();
        _player.Authenticate();
        _player.LogIn();
    }

    /// <summary>
    /// Asks anew on each call, and for FirstSeason even when the clock has moved on to a later one.
    /// </summary>
    private structure.RankingInfo OwnEntry(RankingParamType span = RANKING_PARAM_TYPE_NONE) =>
        _player.Ask(new ReqGetBattleRanking { season_id = FirstSeason, user_id = _player.UserId, rankParamType = span }).rankingInfo!;

    [Test]
    public void Seasons_follow_each_other_without_a_gap_for_decades() => Servers.Game.Run(call =>
    {
        Assert.That(SeasonCalendar.At(call.Tables, call.Now)!.season.id, Is.EqualTo(FirstSeason));
        // 2060 is a leap year, so the season must still be open late on the 28th and already be
        // ranked early on the 29th.
        Assert.That(call.Tables.Seasons.At(new DateTime(2060, 2, 28, 23, 0, 0).Ticks)!.IsOpen);
        Assert.That(call.Tables.Seasons.At(new DateTime(2060, 2, 29, 2, 0, 0).Ticks)!.state, Is.EqualTo(KyMasterDataSeason.State.RANKED));
        List<KyMasterDataSeasonRecord> all = call.Tables.Seasons.recordList;
        // Pairs each season with the one before it: the id goes up by one, and the start is the
        // very moment at which the previous season's last phase ends.
        Assert.That(all.Skip(1).Select(static next => (next.id, next.start00)),
            Is.EqualTo(all.SkipLast(1).Select(static season => (season.id + 1, season.end02))));
    });

    [Test]
    public void The_ranking_holds_those_from_S1_on_and_equals_share_a_place()
    {
        Servers.Game.Run(call =>
        {
            foreach (int points in new[] { 2500, 900, 4000, 2500 }) call.AddRanked(points);
        });
        // A player without an entry gets an answer with place 0, not a refusal.
        Assert.That(OwnEntry().ranking, Is.Zero);
        Servers.Game.Run(call => call.Rank(_player.UserId, 2400));
        // The order is 4000, 2500, 2500, 2400, and 900 is missing because it lies below S1. Offset
        // 1 skips the first; the equals share ranking 2 while rankValue counts on, and the next
        // one is fourth.
        List<structure.RankingInfo> page =
            _player.Ask(new ReqGetBattleRankingList { season_id = FirstSeason, offset = 1, limit = 9 }).rankingInfo;
        Assert.That(page.Select(static entry => (entry.ranking, entry.rankValue, entry.profile!.name)),
            Is.EqualTo(new[] { (2, 2, "P2500"), (2, 3, "P2500"), (4, 4, "Mira") }));
        Assert.That((OwnEntry().ranking, OwnEntry().point), Is.EqualTo((4, 2400)));
        AssertRefused(_player, new ReqGetBattleRankingList { offset = -1, limit = 1 }, Result.ERROR_BAD_PARAMERTER);
        AssertRefused(_player, new ReqGetBattleRankingList { limit = 101 }, Result.ERROR_BAD_PARAMERTER);
    }

    [Test]
    public void A_season_that_has_ended_while_no_server_ran_rewards_everybody_once_also_over_a_restart()
    {
        const int Others = 260;
        Servers.Game.Run(call =>
        {
            call.Rank(_player.UserId, 9000);
            // Gives 2200 to 2459 points, all below the player's 9000, so he is first and the one
            // added last is second.
            for (int i = 0; i < Others; i++) call.AddRanked(2200 + i);
        });
        Assert.That(_player.Ask(new ReqGetSeasonHistory { user_id = _player.UserId, limit = 9 }).list, Is.Empty);
        Return(days: 5 * 365);
        // A second restart without any time passing must not hand out the rewards again.
        Return(days: 0);
        // The clock stands still here; the ticks give the work that is already due its turns.
        for (int tick = 0; tick < 20; tick++) Servers.Game.Tick();

        List<int> told = _player.Ask(new ReqGetHighlight()).rankingRewardList;
        Assert.That(told, Has.One.EqualTo(ChampionIcon));
        Assert.That(_player.Ask(new ReqGetRewardBox()).rewardBoxList.Select(static present => present.rewardId), Is.SupersetOf(told));
        // The news is told once: asking again gives an empty list, while the presents stay in the
        // box.
        Assert.That(_player.Ask(new ReqGetHighlight()).rankingRewardList, Is.Empty);
        ResGetSeasonHistory.SeasonHistory past = _player.Ask(new ReqGetSeasonHistory { user_id = _player.UserId, limit = 9 }).list.Single();
        // The one battle is the draw with which Rank enters the player. Single also shows that the
        // years without play add no seasons to the history.
        Assert.That((past.seasonId, past.rank, past.point, past.battle_count), Is.EqualTo((FirstSeason, 1, 9000, 1)));
        Servers.Game.Run(call =>
        {
            // Counts on the ids following each other in the order of AddRanked, and so on points
            // that rise with the id.
            IEnumerable<int> owed = Enumerable.Range(_player.UserId + 1, Others)
                .Select(account => call.Store.OwedRewards.Take(account, RewardCause.Ranking).Count);
            // The last 99 accounts hold the places 2 to 100 and are owed five rewards each. The
            // other 161, from place 101 on, are owed three.
            Assert.That(owed, Is.EqualTo(Enumerable.Repeat(3, Others - 99).Concat(Enumerable.Repeat(5, 99))));
        });
    }

    [Test]
    public void A_battle_after_the_closing_time_changes_the_points_but_not_the_ranking()
    {
        Servers.Game.Run(call => call.Rank(_player.UserId, 2400));
        Return(days: 30);
        Servers.Game.Run(call => call.Play(_player.UserId, BattleResult.BATTLE_RESULT_WIN));
        // The win adds 55 to the account, but the entry keeps the points it had when the season
        // closed.
        Assert.That((_player.User().battlePoint, OwnEntry().point), Is.EqualTo((2455, 2400)));
    }

    [Test]
    public void Old_seasons_drop_out_of_the_spans_also_while_nobody_plays()
    {
        Servers.Game.Run(call => call.Rank(_player.UserId, 5000));
        Return(days: 35);
        Servers.Game.Run(call => call.Rank(_player.UserId, 3000));
        List<int> lastThree = [];
        for (int month = 0; month < 4; month++)
        {
            // Reads before moving on. The first two readings span both seasons, 5000 + 3000; the
            // third has lost the older one and the fourth both.
            lastThree.Add(OwnEntry(RANKING_PARAM_TYPE_SEASON_LAST3).point);
            Return(days: 30);
        }
        Assert.That(lastThree, Is.EqualTo(new[] { 8000, 8000, 3000, 0 }));
        Assert.That(OwnEntry(RANKING_PARAM_TYPE_SEASON_ALL).point, Is.EqualTo(8000));
    }

    [Test]
    public void A_job_that_fails_is_put_off_and_holds_nothing_up()
    {
        Servers.Game.Run(call =>
        {
            // No handler knows this name, and the job is due before the real one, so it would
            // block the queue if a failure stopped the work.
            call.Store.Jobs.Plan(new Job("of a later version", 1, call.Now + 1));
            call.Store.Jobs.Plan(new Job(SeasonJobs.RewardPlayers, FirstSeason, call.Now + 2));
        });
        Pass(TimeSpan.FromSeconds(5));
        Assert.That(LoggedErrors.Take(), Has.Length.EqualTo(1));
        // Nothing is due any more: the failed job was moved to a later time and the one behind it
        // has run.
        Servers.Game.Run(call => Assert.That(call.Store.Jobs.FirstDue(call.Now), Is.Null));
    }

    [Test]
    public void A_guild_has_its_members_points_at_their_rates_and_its_grade_rewards_them()
    {
        Servers.Game.Run(call =>
        {
            int[] members = [_player.UserId, call.AddRanked(4000), call.AddRanked(4000), call.AddRanked(4000)];
            GuildRankings.Report(call, new RankedGuild(1, "Own", 1), members);
            GuildRankings.Report(call, new RankedGuild(2, "Shy", 2, HidesMembers: true), members[1..]);
            GuildRankings.Report(call, new RankedGuild(3, "Gone", 3), members[..2]);
            // The player's points come after the guilds were reported, so the guild totals must
            // follow a member's later result.
            call.Rank(_player.UserId, 3000);
            GuildRankings.Report(call, new RankedGuild(3, "Gone", 3, IsDissolved: true), []);
        });
        // Three members count in full: 3 * 4000 is 12000 for Shy. In Own the fourth and weakest
        // adds half, 3000 / 2, which makes 13500. Gone keeps its 7000 although it was dissolved
        // with an empty member list.
        Assert.That(
            _player.Ask(new ReqGetGuildRankingList { limit = 100 }).guildRankingInfos
                .Select(static guild => (guild.guildName, guild.guildPoint, guild.rankGrade, guild.isCloseGuild)),
            Is.EqualTo(new[] { ("Own", 13500, 1, false), ("Shy", 12000, 1, false), ("Gone", 7000, 1, true) }));
        Assert.That(_player.Ask(new ReqGetGuildRankingList { limit = 1, guildId = 2 }).guildRankingInfos.Single().ranking, Is.EqualTo(2));
        ResGetGuildPersonalRankingList Members(int id) =>
            _player.Ask(new ReqGetGuildPersonalRankingList { guildId = id, seasonId = FirstSeason });
        Assert.That(Members(1).guildPersonalRankingInfos[^1].userName, Is.EqualTo("Mira"));
        Assert.That((Members(2).isHideMember, Members(2).guildPersonalRankingInfos.Count), Is.EqualTo((true, 0)));
        // A dissolved guild and one that was never reported are told apart by their codes.
        AssertRefused(_player, new ReqGetGuildRankingHistoryList { guildId = 3 }, Result.ERROR_GUILD_DISSOLVED);
        AssertRefused(_player, new ReqGetGuildRankingHistoryList { guildId = 4 }, Result.ERROR_BAD_PARAMERTER);

        Return(days: 31);
        Assert.That(_player.Ask(new ReqGetHighlight()).guildRankingRewardList, Has.Count.EqualTo(2),
            "one guild's, not the dissolved one's");
        // The current list belongs to the new season and starts empty, while the history keeps the
        // old total.
        Assert.That(_player.Ask(new ReqGetGuildRankingList { limit = 100 }).guildRankingInfos, Is.Empty);
        Assert.That(_player.Ask(new ReqGetGuildRankingHistoryList { guildId = 1 }).historyInfos.Single().point, Is.EqualTo(13500));
    }

    [Test]
    public void The_shop_takes_its_price_and_gives_what_is_offered_once_only_once()
    {
        static ReqExchangeSeasonShopProduct Wish(int product, int times) => new() { productId = product, exchangeNum = times };
        Servers.Game.Run(call => call.TreasuryOf(call.Accounts.Find(_player.UserId)!, "gift").GiveSeasonTickets(135));
        // A product that is offered once cannot be asked for twice in one wish. Owning it already
        // gives a different code, as the second single wish below shows.
        AssertRefused(_player, Wish(AnchorIcon, 2), Result.ERROR_BAD_PARAMERTER);
        AssertRefused(_player, Wish(Energy, -1), Result.ERROR_BAD_PARAMERTER);
        // A huge count must be refused as such, before its price could overflow and look payable.
        AssertRefused(_player, Wish(Energy, int.MaxValue), Result.ERROR_BAD_PARAMERTER);
        AssertRefused(_player, Wish(Energy, 14), Result.ERROR_SEASON_SHOP_TICKET_SHORTAGE);
        AssertRefused(_player, Wish(999, 1), Result.ERROR_OUT_OF_TERM);

        Assert.That(_player.Ask(Wish(AnchorIcon, 1)).rewardOverwrite!.iconIdList, Has.Count.EqualTo(1));
        AssertRefused(_player, Wish(AnchorIcon, 1), Result.ERROR_SEASON_SHOP_ALREADY_IN_POSSESSION);
        int energy = _player.User().battleExp;
        Assert.That(_player.Ask(Wish(Energy, 3)).user!.battleExp, Is.EqualTo(energy + 1500));
        ResGetSeasonShopProductList shop = _player.Ask(new ReqGetSeasonShopProductList());
        // One icon and three of Energy cost 80 of the 135 tickets. The refused wishes took nothing
        // and do not appear in the counts below either.
        Assert.That(shop.seasonTicketNum, Is.EqualTo(55));
        Assert.That(shop.seasonShopProduct.Where(static offer => offer.itemCount > 0)
            .Select(static offer => (offer.productId, offer.itemCount)),
            Is.EqualTo(new[] { (AnchorIcon, 1), (Energy, 3) }));
    }

    [Test]
    public void The_totals_hold_all_battles_and_the_recent_ones_the_last_thirty()
    {
        Servers.Game.Run(call =>
        {
            for (int i = 0; i < 40; i++)
            {
                // The first 15 battles go to hero 1010 and the other 25 to 1020, with two kills in
                // each, which gives totals of 30 and 50.
                var seat = new BattleSeat("", _player.UserId, call.Now, BattleType.BATTLE_TYPE_RANKING, 1, i < 15 ? 1010 : 1020);
                BattleTotals.Count(call.Accounts.Find(_player.UserId)!, seat with { Score = new BattleScore { killCount = 2 } });
            }
        });
        ResGetBattleScoreTotal totals = _player.Ask(new ReqGetBattleScoreTotal());
        Assert.That(totals.battleScoreTotals.Select(static hero => (hero.heroId, hero.killCount)),
            Is.EqualTo(new[] { (1010, 30), (1020, 50) }));
        // Of 40 battles the oldest ten drop out, all of them with 1010, which leaves him 5 of his
        // 15.
        Assert.That(totals.battleScoreRecent.Select(static hero => (hero.heroId, hero.battleCount)),
            Is.EquivalentTo(new[] { (1010, 5), (1020, 25) }));
    }
}
