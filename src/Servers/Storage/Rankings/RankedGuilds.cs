namespace Servers.Storage;

/// <summary>What the rankings know of a guild.</summary>
internal sealed record RankedGuild(int Id, string Name, int IconId, bool HidesMembers = false, bool IsDissolved = false);

/// <summary>A guild as it was last counted in one season.</summary>
internal sealed record GuildSeason(int Season, int IconId, int Counted);

/// <summary>The guilds of the rankings, their present members, and what the members have brought in, season by season.</summary>
internal sealed class RankedGuilds(Database database)
{
    public RankedGuild? Find(int id) => database.Rows(
        $"SELECT * FROM ranked_guilds WHERE id = {id}",
        static row => new RankedGuild(row.GetInt32(0), row.GetString(1), row.GetInt32(2), row.GetBoolean(3), row.GetBoolean(4)))
        .FirstOrDefault();

    public void Put(RankedGuild guild, IEnumerable<int> members)
    {
        database.Run($"""
            INSERT OR REPLACE INTO ranked_guilds
                VALUES ({guild.Id}, {guild.Name}, {guild.IconId}, {guild.HidesMembers}, {guild.IsDissolved})
            """);
        database.Run($"DELETE FROM ranked_guild_members WHERE guild = {guild.Id}");
        foreach (int account in members) database.Run($"INSERT OR IGNORE INTO ranked_guild_members VALUES ({guild.Id}, {account})");
    }

    public List<int> GuildsOf(int account) =>
        database.Rows($"SELECT guild FROM ranked_guild_members WHERE account = {account}", static row => row.GetInt32(0));

    /// <summary>Notes the points that the present members have in the season, in the place of what was noted before.</summary>
    public void CountShares(RankedGuild guild, int season, int now)
    {
        database.Run($"DELETE FROM guild_shares WHERE guild = {guild.Id} AND season = {season}");
        database.Run($"""
            INSERT INTO guild_shares SELECT guild, season, account, points FROM ranked_guild_members JOIN season_results USING (account)
                WHERE guild = {guild.Id} AND season = {season} AND points > 0
            """);
        database.Run($"INSERT OR REPLACE INTO guild_seasons VALUES ({guild.Id}, {season}, {guild.IconId}, {now})");
    }

    /// <summary>The most points first.</summary>
    public List<(int Account, int Points)> Shares(int guild, int season) => database.Rows(
        $"SELECT account, points FROM guild_shares WHERE guild = {guild} AND season = {season} ORDER BY points DESC, account",
        static row => (row.GetInt32(0), row.GetInt32(1)));

    /// <summary>The latest first.</summary>
    public List<GuildSeason> SeasonsOf(int guild) => database.Rows(
        $"SELECT season, icon, counted FROM guild_seasons WHERE guild = {guild} ORDER BY season DESC",
        static row => new GuildSeason(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2)));
}
