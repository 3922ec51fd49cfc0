using Microsoft.Data.Sqlite;

namespace Servers.Storage;

/// <summary>A player has shown a published stage to others.</summary>
/// <param name="Message">what was written with it</param>
internal sealed record StagePost(int Author, int Date, string Message, PublishedStage Stage);

/// <summary>A stretch of a time line, in seconds.</summary>
/// <param name="Since">the earliest second in it</param>
/// <param name="Before">the first second after it</param>
internal readonly record struct PostSpan(int Since, int Before);

/// <summary>The stages that players have posted. They stand between the posts of a time line, and go with their stage.</summary>
internal sealed class StagePosts(Database database)
{
    private const int MostInSpan = 50;

    /// <param name="guild">0: for those who follow the author</param>
    /// <param name="isForAll">also for those who look for stages and do not follow the author</param>
    public void Add(int author, int guild, int stage, int date, string message, bool isForAll) => database.Run(
        $"""
        INSERT INTO stage_posts (author, guild, stage, date, message, is_for_all)
            VALUES ({author}, {guild}, {stage}, {date}, {message}, {isForAll})
        """);

    /// <summary>The latest first, as in all lists here.</summary>
    public List<StagePost> ToFollowers(int reader, PostAuthors authors, PostSpan span) => database.Rows(
        $"""
        SELECT id, owner, info, is_public, goods, author, date, message
            FROM (SELECT followed AS poster FROM follows
                    WHERE follower = {reader} AND favorite >= {authors == PostAuthors.Favorites} AND {authors != PostAuthors.Self}
                UNION ALL SELECT {reader} WHERE {authors != PostAuthors.Favorites})
            JOIN stage_posts ON author = poster AND guild = 0 AND date >= {span.Since} AND date < {span.Before}
            JOIN stages ON id = stage
            WHERE NOT EXISTS
                (SELECT 1 FROM blocks WHERE (blocker = {reader} AND blocked = author) OR (blocker = author AND blocked = {reader}))
            ORDER BY date DESC, post DESC LIMIT {MostInSpan}
        """,
        Read);

    public List<StagePost> ToAll(int reader, PostSpan span) => database.Rows(
        $"""
        SELECT id, owner, info, is_public, goods, author, date, message FROM stage_posts JOIN stages ON id = stage
            WHERE is_for_all AND date >= {span.Since} AND date < {span.Before} AND NOT EXISTS
                (SELECT 1 FROM blocks WHERE (blocker = {reader} AND blocked = author) OR (blocker = author AND blocked = {reader}))
            ORDER BY date DESC, post DESC LIMIT {MostInSpan}
        """,
        Read);

    public List<StagePost> ToGuild(int guild, PostSpan span) => database.Rows(
        $"""
        SELECT id, owner, info, is_public, goods, author, date, message FROM stage_posts JOIN stages ON id = stage
            WHERE guild = {guild} AND date >= {span.Since} AND date < {span.Before} ORDER BY date DESC, post DESC LIMIT {MostInSpan}
        """,
        Read);

    private static StagePost Read(SqliteDataReader row) =>
        new(row.GetInt32(5), row.GetInt32(6), row.GetString(7), PublishedStages.Read(row));
}
