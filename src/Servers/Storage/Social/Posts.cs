using Microsoft.Data.Sqlite;

namespace Servers.Storage;

/// <param name="Answers">the post that this one replies to; 0 for none</param>
internal sealed record Post(long Id, int Author, long Answers, int Date, string Message, IReadOnlyList<int> Tags);

/// <summary>Whose posts a page is made of.</summary>
internal enum PostAuthors { FollowedAndSelf, Favorites, Self }

/// <summary>What players have written for their followers. Later posts have higher ids.</summary>
internal sealed class Posts(Database database)
{
    /// <summary>Each post stands in the index under this one, and under its own tags.</summary>
    private const int AllTags = 0;

    public Post? Find(long id) => database.Rows($"SELECT * FROM posts WHERE id = {id}", Read).FirstOrDefault();

    public Post Add(int author, long answers, int date, string message, IReadOnlyList<int> tags)
    {
        Post post = database.Rows(
            $"""
            INSERT INTO posts (author, answers, date, message, tags)
                VALUES ({author}, {answers}, {date}, {message}, {string.Join(' ', tags)}) RETURNING *
            """,
            Read)[0];
        if (answers != 0) return post;
        foreach (int tag in tags.Append(AllTags)) database.Run($"INSERT INTO posts_by_author VALUES ({author}, {tag}, {post.Id})");
        return post;
    }

    /// <summary>The latest posts that a player sees, without replies.</summary>
    /// <param name="tag">0 for all</param>
    /// <param name="before">only older ones than this; 0 for the newest</param>
    /// <remarks>
    /// PERF: the posts of a page can only be by those authors who have the latest posts. With an index these are found by one look
    /// at each author, however much everybody has written. Those without any come last:
    /// a condition on the latest post would look it up a second time.
    /// </remarks>
    public List<Post> Page(int reader, PostAuthors authors, int tag, long before, int limit)
    {
        long end = before == 0 ? long.MaxValue : before;
        List<int> latest = authors == PostAuthors.Self ? [reader] : database.Rows(
            $"""
            SELECT author,
                (SELECT max(post) FROM posts_by_author AS own
                    WHERE own.author = all_authors.author AND tag = {tag} AND post < {end}) AS latest
            FROM (SELECT followed AS author FROM follows WHERE follower = {reader} AND favorite >= {authors == PostAuthors.Favorites}
                UNION ALL SELECT {reader} WHERE {authors != PostAuthors.Favorites}) AS all_authors
            WHERE NOT EXISTS
                (SELECT 1 FROM blocks WHERE (blocker = {reader} AND blocked = author) OR (blocker = author AND blocked = {reader}))
            ORDER BY latest DESC LIMIT {limit}
            """,
            static row => row.GetInt32(0));
        return [.. latest
            .SelectMany(author => database.Rows(
                $"""
                SELECT post FROM posts_by_author WHERE author = {author} AND tag = {tag} AND post < {end}
                    ORDER BY post DESC LIMIT {limit}
                """,
                static row => row.GetInt64(0)))
            .OrderDescending()
            .Take(limit)
            .Select(id => Find(id)!)];
    }

    /// <summary>The oldest first.</summary>
    public List<Post> RepliesTo(long post, int limit) =>
        database.Rows($"SELECT * FROM posts WHERE answers = {post} AND answers <> 0 ORDER BY id LIMIT {limit}", Read);

    public int CountReplies(long post) => (int)database.Number($"SELECT count(*) FROM posts WHERE answers = {post} AND answers <> 0")!;

    private static Post Read(SqliteDataReader row) => new(
        row.GetInt64(0),
        row.GetInt32(1),
        row.GetInt64(2),
        row.GetInt32(3),
        row.GetString(4),
        [.. row.GetString(5).Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)]);
}
