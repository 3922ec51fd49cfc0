using Servers.Storage;
using Vandrix;

namespace Servers.Game.Seasons;

/// <summary>A season's board of guilds. A guild has its members' points of that season, the best members' counting most.</summary>
internal static class GuildRankings
{
    public static Leaderboard OfSeason(Store store, int season) => store.Board($"guilds {season}");

    /// <summary>
    /// To be called whenever a guild is founded, changed, joined, left or dissolved. A dissolved guild keeps its points and earns nothing.
    /// </summary>
    public static void Report(Call call, RankedGuild guild, IEnumerable<int> members)
    {
        call.Store.RankedGuilds.Put(guild, guild.IsDissolved ? [] : members);
        if (!guild.IsDissolved) Recount(call, guild);
    }

    public static void RecountGuildsOf(Call call, int account)
    {
        RankedGuilds guilds = call.Store.RankedGuilds;
        foreach (int id in guilds.GuildsOf(account)) Recount(call, guilds.Find(id)!);
    }

    public static KyMasterDataSeasonGuildGradeRecord? GradeOf(Call call, int place) =>
        call.Tables.GuildGrades.recordList.Find(grade => grade.rank_start <= place && place <= grade.rank_end);

    private static void Recount(Call call, RankedGuild guild)
    {
        if (SeasonCalendar.Open(call)?.season.id is not { } season) return;
        call.Store.RankedGuilds.CountShares(guild, season, call.Now);
        double points = call.Store.RankedGuilds.Shares(guild.Id, season)
            .Select((share, index) => share.Points * RateOf(call, index + 1)).Sum();
        Leaderboard board = OfSeason(call.Store, season);
        if (points >= 1) board.Set(guild.Id, (int)Math.Round(points));
        else board.Remove(guild.Id);
    }

    private static double RateOf(Call call, int place) =>
        call.Tables.GuildShares.recordList.Find(band => band.rank_start <= place && place <= band.rank_end)?.rate ?? 0;
}
