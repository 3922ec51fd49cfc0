using Protocol;
using structure;

namespace Servers.Storage;

/// <summary>What players have achieved, for those who follow and do not block them: of each player the latest of each kind.</summary>
internal sealed class FriendNews(Database database)
{
    public void Put(int account, FriendInformation news) =>
        database.Run($"INSERT OR REPLACE INTO friend_news VALUES ({account}, {(int)news.type}, {news.date}, {VdxSerializer.Encode(news)})");

    /// <summary>The latest first.</summary>
    public List<(int Account, FriendInformation News)> For(int follower, int since, int limit) => database.Rows(
        $"""
        SELECT friend_news.account, record FROM follows JOIN friend_news ON friend_news.account = followed
            WHERE follower = {follower} AND date >= {since}
                AND NOT EXISTS (SELECT 1 FROM blocks WHERE blocker = {follower} AND blocked = followed)
            ORDER BY date DESC, friend_news.account LIMIT {limit}
        """,
        static row => (row.GetInt32(0), VdxSerializer.Decode<FriendInformation>(row.GetFieldValue<byte[]>(1))));
}
