using Servers.Storage;
using Vandrix;

namespace Servers.Game.Seasons;

/// <summary>What has to be done when a season ends. A job's subject is the season, its progress the last id it has served.</summary>
internal static class SeasonJobs
{
    public const string RewardPlayers = "reward players", RewardGuilds = "reward guilds", MoveSpans = "move spans";

    public static void PlanEnd(Call call, KyMasterDataSeasonRecord season)
    {
        int settled = SeasonCalendar.TimeOf(season.end01);
        call.Store.Jobs.Plan(new Job(RewardPlayers, season.id, settled));
        call.Store.Jobs.Plan(new Job(RewardGuilds, season.id, settled));
        call.Store.Jobs.Plan(new Job(MoveSpans, season.id, SeasonCalendar.TimeOf(season.end02)));
    }

    /// <summary>Everybody who has played gets the rewards of the best rank, and who is on the board those of the place as well.</summary>
    public static int? RewardNextPlayers(Call call, Job job)
    {
        if (SeasonCalendar.Find(call, job.Subject) is not { } season) return null;
        List<SeasonResult> results = call.Store.SeasonResults.After(season.id, job.Progress, TimedJobs.Batch);
        foreach (SeasonResult result in results)
        {
            int place = PlayerRankings.OfSeason(call.Store, season.id).Find(result.Account)?.Place ?? 0;
            int[] forPlace = call.Tables.PlaceRewardsOfSeasons.Find(season.reward00, place)?.Rewards() ?? [];
            int[] forRank = call.Tables.RankRewardsOfSeasons.Find(season.reward01, (int)result.BestRank)?.Rewards() ?? [];
            call.Store.OwedRewards.Add(result.Account, RewardCause.Ranking, [.. forPlace, .. forRank]);
        }
        return results.Count < TimedJobs.Batch ? null : results[^1].Account;
    }

    /// <summary>The rewards of a guild's grade go to the members who have brought it points.</summary>
    public static int? RewardNextGuild(Call call, Job job)
    {
        Leaderboard board = GuildRankings.OfSeason(call.Store, job.Subject);
        List<int> next = board.MembersAfter(job.Progress, 2);
        if (next.Count == 0) return null;
        int guild = next[0];
        if (!call.Store.RankedGuilds.Find(guild)!.IsDissolved && GuildRankings.GradeOf(call, board.Find(guild)!.Value.Place) is { } grade)
        {
            foreach ((int account, _) in call.Store.RankedGuilds.Shares(guild, job.Subject))
                call.Store.OwedRewards.Add(account, RewardCause.GuildRanking, grade.Rewards());
        }
        return next.Count > 1 ? guild : null;
    }

    /// <summary>The oldest season of each span drops out. It comes round with every season, also with one in which nobody plays.</summary>
    public static int? MoveNextSpans(Call call, Job job)
    {
        Leaderboard everybody = PlayerRankings.Of(call.Store, 0, common.RankingParamType.RANKING_PARAM_TYPE_SEASON_ALL);
        List<int> accounts = everybody.MembersAfter(job.Progress, TimedJobs.Batch);
        foreach (int account in accounts) PlayerRankings.AddUpSpans(call, account);
        if (accounts.Count == TimedJobs.Batch) return accounts[^1];
        if (SeasonCalendar.At(call.Tables, call.Now)?.season is { } present && present.id != job.Subject)
            call.Store.Jobs.Plan(new Job(MoveSpans, present.id, SeasonCalendar.TimeOf(present.end02)));
        return null;
    }
}
