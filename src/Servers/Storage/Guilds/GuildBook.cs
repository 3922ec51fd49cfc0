using Microsoft.Data.Sqlite;
using structure;

namespace Servers.Storage;

/// <summary>All guilds.</summary>
internal sealed class GuildBook(Database database)
{
    public GuildEntry? Find(int id) => database.Rows($"SELECT * FROM guilds WHERE id = {id}", Read).FirstOrDefault();

    /// <summary>Whether a guild that still exists bears the name. Capital letters make no difference.</summary>
    public bool HasName(string name, int exceptId) => database.Number(
        $"SELECT id FROM guilds WHERE plain_name = {PlainName.Of(name)} AND is_dissolved = 0 AND id <> {exceptId}") is not null;

    public GuildEntry Add(GuildEntry guild)
    {
        int id = (int)(database.Number($"SELECT max(id) + 1 FROM guilds") ?? 1);
        GuildEntry added = guild with { Id = id };
        database.Run($"""
            INSERT INTO guilds VALUES (
                {id}, {guild.Name}, {PlainName.Of(guild.Name)}, {guild.ShortName}, {guild.Description}, {guild.Notice}, {guild.IconId},
                {(int)guild.JoinType}, {(int)guild.JoinRank}, {guild.HidesMembers}, {guild.Master}, {guild.Founded}, 0, {guild.Founded})
            """);
        PutNameEnds(added);
        return added;
    }

    public void Change(GuildEntry guild)
    {
        database.Run($"""
            UPDATE guilds SET
                name = {guild.Name}, plain_name = {PlainName.Of(guild.Name)}, short_name = {guild.ShortName},
                description = {guild.Description}, notice = {guild.Notice}, icon = {guild.IconId},
                join_type = {(int)guild.JoinType}, join_rank = {(int)guild.JoinRank}, hides_members = {guild.HidesMembers},
                master = {guild.Master}, is_dissolved = {guild.IsDissolved}
                WHERE id = {guild.Id}
            """);
        database.Run($"DELETE FROM guild_name_ends WHERE guild = {guild.Id}");
        if (!guild.IsDissolved) PutNameEnds(guild);
    }

    public void NoteActivity(int id, int now) => database.Run($"UPDATE guilds SET active = {now} WHERE id = {id}");

    /// <summary>Guilds whose names hold the text, closest first: those that end with it, then by what follows it.</summary>
    public List<GuildEntry> Search(string text, int limit)
    {
        string plain = PlainName.Of(text);
        return database.Rows(
            $"""
            SELECT guilds.* FROM
                (SELECT guild, min(name_end) AS first FROM
                    (SELECT guild, name_end FROM guild_name_ends
                        WHERE name_end >= {plain} AND name_end < {plain + PlainName.PastEveryEnd} ORDER BY name_end LIMIT {2 * limit})
                    GROUP BY guild)
                JOIN guilds ON id = guild ORDER BY first, id LIMIT {limit}
            """,
            Read);
    }

    /// <summary>Guilds that take a player of this rank, in which most has happened lately first. Some may be full.</summary>
    public List<GuildEntry> OpenTo(int account, BattleRank rank, int limit) => database.Rows(
        $"""
        SELECT * FROM guilds WHERE is_dissolved = 0 AND join_type <> 3 AND join_rank <= {(int)rank}
            AND NOT EXISTS (SELECT 1 FROM guild_ties
                WHERE guild = id AND account = {account} AND state IN ({(int)TieState.Requested}, {(int)TieState.Joined}))
            ORDER BY active DESC LIMIT {limit}
        """,
        Read);

    private static GuildEntry Read(SqliteDataReader row) => new()
    {
        Id = row.GetInt32(0),
        Name = row.GetString(1),
        ShortName = row.GetString(3),
        Description = row.GetString(4),
        Notice = row.GetString(5),
        IconId = row.GetInt32(6),
        JoinType = (Guild.JoinType)row.GetInt32(7),
        JoinRank = (BattleRank)row.GetInt32(8),
        HidesMembers = row.GetBoolean(9),
        Master = row.GetInt32(10),
        Founded = row.GetInt32(11),
        IsDissolved = row.GetBoolean(12),
    };

    private void PutNameEnds(GuildEntry guild)
    {
        foreach (string end in PlainName.EndsOf(guild.Name))
            database.Run($"INSERT OR IGNORE INTO guild_name_ends VALUES ({end}, {guild.Id})");
    }
}
