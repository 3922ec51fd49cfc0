using Microsoft.Data.Sqlite;

namespace Servers.Storage;

/// <param name="Answers">the post that this one replies to; 0 for none</param>
internal sealed record GuildPost(long Id, int Guild, long Answers, int Author, int Date, string Message);

/// <summary>What members have written into their guilds. Later posts have higher ids.</summary>
internal sealed class GuildPosts(Database database)
{
    public GuildPost? Find(long id) => database.Rows($"SELECT * FROM guild_posts WHERE id = {id}", Read).FirstOrDefault();

    public GuildPost Add(int guild, long answers, int author, int date, string message) => database.Rows(
        $"""
        INSERT INTO guild_posts (guild, answers, author, date, message) VALUES ({guild}, {answers}, {author}, {date}, {message})
            RETURNING *
        """,
        Read)[0];

    /// <summary>Posts with their latest first, without replies and without those of players who block the reader or are blocked.</summary>
    /// <param name="before">only older ones than this; 0 for the newest</param>
    public List<GuildPost> Page(int guild, int reader, long before, int limit) => database.Rows(
        $"""
        WITH strangers AS (SELECT blocked FROM blocks WHERE blocker = {reader} UNION SELECT blocker FROM blocks WHERE blocked = {reader})
        SELECT * FROM guild_posts WHERE guild = {guild} AND answers = 0 AND id < {(before == 0 ? long.MaxValue : before)}
            AND author NOT IN strangers
            ORDER BY id DESC LIMIT {limit}
        """,
        Read);

    /// <summary>The latest ones, the oldest of them first.</summary>
    public List<GuildPost> RepliesTo(GuildPost post, int limit)
    {
        List<GuildPost> latest = database.Rows(
            $"SELECT * FROM guild_posts WHERE guild = {post.Guild} AND answers = {post.Id} ORDER BY id DESC LIMIT {limit}", Read);
        latest.Reverse();
        return latest;
    }

    public int CountReplies(GuildPost post) =>
        (int)(database.Number($"SELECT count(*) FROM guild_posts WHERE guild = {post.Guild} AND answers = {post.Id}") ?? 0);

    /// <summary>Be it a post or a reply. What pages leave out is no news.</summary>
    public GuildPost? LatestOf(int guild, int reader) => database.Rows(
        $"""
        WITH strangers AS (SELECT blocked FROM blocks WHERE blocker = {reader} UNION SELECT blocker FROM blocks WHERE blocked = {reader})
        SELECT * FROM guild_posts AS post WHERE guild = {guild} AND author NOT IN strangers
            AND (answers = 0 OR (SELECT author FROM guild_posts WHERE id = post.answers) NOT IN strangers)
            ORDER BY id DESC LIMIT 1
        """,
        Read).FirstOrDefault();

    private static GuildPost Read(SqliteDataReader row) => new(
        row.GetInt64(0), row.GetInt32(1), row.GetInt64(2), row.GetInt32(3), row.GetInt32(4), row.GetString(5));
}
