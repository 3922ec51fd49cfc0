/*
 * Fills the current season with ranked players inside the game server, then times four things: a
 * random page of the ranking, its last page, one player's place, and one step of the reward job.
 * The first three are requests through a client signed up beforehand; the job step runs directly
 * on the server. Median and worst times go into one line.
 */
using message;
using packet;
using Protocol;
using Servers;
using Servers.Game;
using Servers.Game.Seasons;
using Servers.Storage;
using structure;

namespace Game.Bench;

/// <summary>A season with 100,000 ranked players: its pages, a player's place, and the steps in which it is settled.</summary>
internal static class RankingBench
{
    private const int Page = 100, LowestRanked = 2200;

    public static void Run(Arguments arguments)
    {
        int players = arguments.Number("players", 100_000);
        var chance = new Random(arguments.Number("seed", 1));
        using var servers = new LocalServers();
        using var client = new DirectClient(servers.Game);
        ResCreateUser user = client.Ask(new ReqCreateUser { sno = $"{Guid.NewGuid():N}", name = "Bench", iconNo = 1 }).resCreateUser!;
        (client.Session.userId, client.Session.ticket) = (user.userId, user.ticket);
        int season = 0;
        servers.Game.Run(call => season = Fill(call, players, chance));

        (double Median, double Worst) Time(Func<IMessage<Rpc>> request) => Timing.Measure(() => client.Ask(request()));
        // The offset stays below players - 100, so each page is full; fewer than 100 players would
        // make Next throw.
        var page = Time(() => new ReqGetBattleRankingList { season_id = season, offset = chance.Next(players - Page), limit = Page });
        var last = Time(() => new ReqGetBattleRankingList { season_id = season, offset = players - Page, limit = Page });
        // Fill's accounts are taken to follow the client's own id without gaps: with id 1 and
        // 100,000 players, ids 2 to 100,001 are drawn.
        var place = Time(() => new ReqGetBattleRanking { season_id = season, user_id = user.userId + 1 + chance.Next(players) });
        var step = Timing.Measure(() => servers.Game.Run(call =>
            SeasonJobs.RewardNextPlayers(call, new Job(SeasonJobs.RewardPlayers, season, 0, user.userId + chance.Next(players)))));
        Console.WriteLine(
            $"players={players} page_ms={page.Median:0.00} page_p99_ms={page.Worst:0.00} last_page_ms={last.Median:0.00} " +
            $"place_ms={place.Median:0.00} place_p99_ms={place.Worst:0.00} job_step_ms={step.Median:0.00}");
    }

    /// <summary>Most players stand near the bottom, and a tenth of them on the very same points.</summary>
    /// <returns>the season's id</returns>
    private static int Fill(Call call, int players, Random chance)
    {
        // Requires a season at the server's present time.
        int season = SeasonCalendar.At(call.Tables, call.Now)!.season.id;
        for (int i = 0; i < players; i++)
        {
            // NextDouble stays below 1, so the logarithm never gets 0. A draw of 0.5 adds 1386
            // points, making 3586; every tenth player has exactly 2200.
            int points = LowestRanked + (i % 10 == 0 ? 0 : (int)(-2000 * Math.Log(1 - chance.NextDouble())));
            Account account = call.Accounts.Add($"player {i}", new User { name = $"Player {i}", iconNo = 1, battlePoint = points });
            // The season's result and the ranking must carry the same points, as both are kept
            // apart from the account's own.
            call.Store.SeasonResults.Put(new SeasonResult(season, account.Id, points, 1, 1, BattleRank.BATTLE_RANK_S1));
            PlayerRankings.OfSeason(call.Store, season).Set(account.Id, points);
        }
        return season;
    }
}
