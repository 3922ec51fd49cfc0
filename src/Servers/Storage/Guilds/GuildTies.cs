using Microsoft.Data.Sqlite;

namespace Servers.Storage;

/// <summary>How a player stands to a guild. The numbers are stored.</summary>
internal enum TieState { None = 0, Requested = 1, Joined = 2, Left = 3, Expelled = 4, Withdrawn = 5, Rejected = 6 }

/// <param name="Since">when it came to this state</param>
/// <param name="IsMain">the player earns points for this guild, and for no other</param>
/// <param name="Comment">what the member tells the others</param>
internal sealed record GuildTie(int Guild, int Account, TieState State, int Since, bool IsMain = false, string Comment = "");

/// <summary>Who is in which guild, has asked to be, or was.</summary>
internal sealed class GuildTies(Database database)
{
    public GuildTie? Find(int guild, int account) =>
        database.Rows($"SELECT * FROM guild_ties WHERE guild = {guild} AND account = {account}", Read).FirstOrDefault();

    /// <summary>In the place of what was between the two before.</summary>
    public void Put(GuildTie tie) => database.Run($"""
        INSERT OR REPLACE INTO guild_ties VALUES ({tie.Guild}, {tie.Account}, {(int)tie.State}, {tie.Since}, {tie.IsMain}, {tie.Comment})
        """);

    /// <summary>The oldest first.</summary>
    public List<GuildTie> OfGuild(int guild, TieState state, int limit = int.MaxValue) => database.Rows(
        $"SELECT * FROM guild_ties WHERE guild = {guild} AND state = {(int)state} ORDER BY since, account LIMIT {limit}", Read);

    public int Count(int guild, TieState state) =>
        (int)(database.Number($"SELECT count(*) FROM guild_ties WHERE guild = {guild} AND state = {(int)state}") ?? 0);

    /// <summary>The guilds that take up a place of the player's: joined or asked for, the oldest first.</summary>
    public List<GuildTie> OfPlayer(int account) => database.Rows(
        $"""
        SELECT * FROM guild_ties WHERE account = {account} AND state IN ({(int)TieState.Requested}, {(int)TieState.Joined})
            ORDER BY since, guild
        """,
        Read);

    private static GuildTie Read(SqliteDataReader row) => new(
        row.GetInt32(0), row.GetInt32(1), (TieState)row.GetInt32(2), row.GetInt32(3), row.GetBoolean(4), row.GetString(5));
}
