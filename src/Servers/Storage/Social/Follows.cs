using Microsoft.Data.Sqlite;

namespace Servers.Storage;

/// <summary>One player follows another.</summary>
/// <param name="Other">who is followed, or who follows: the one that was not asked for</param>
internal readonly record struct FollowTie(int Other, bool IsFavorite);

/// <summary>Who follows whom. Lists begin with the latest.</summary>
internal sealed class Follows(Database database)
{
    public bool Has(int follower, int followed) =>
        database.Number($"SELECT 1 FROM follows WHERE follower = {follower} AND followed = {followed}") is not null;

    public bool IsFavorite(int follower, int followed) =>
        database.Number($"SELECT favorite FROM follows WHERE follower = {follower} AND followed = {followed}") == 1;

    public void Add(int follower, int followed, bool isFavorite, int now) =>
        database.Run($"INSERT INTO follows VALUES ({follower}, {followed}, {isFavorite}, {now})");

    public void SetFavorite(int follower, int followed, bool isFavorite) =>
        database.Run($"UPDATE follows SET favorite = {isFavorite} WHERE follower = {follower} AND followed = {followed}");

    public void Remove(int follower, int followed) =>
        database.Run($"DELETE FROM follows WHERE follower = {follower} AND followed = {followed}");

    public List<FollowTie> Of(int follower, int offset, int limit) => database.Rows(
        $"""
        SELECT followed, favorite FROM follows WHERE follower = {follower} ORDER BY since DESC, followed DESC
            LIMIT {limit} OFFSET {offset}
        """,
        Read);

    public List<FollowTie> FollowersOf(int followed, int offset, int limit) => database.Rows(
        $"""
        SELECT follower, favorite FROM follows WHERE followed = {followed} ORDER BY since DESC, follower DESC
            LIMIT {limit} OFFSET {offset}
        """,
        Read);

    private static FollowTie Read(SqliteDataReader row) => new(row.GetInt32(0), row.GetBoolean(1));
}
