namespace Servers.Storage;

/// <summary>A member's line on a <see cref="Leaderboard"/>.</summary>
/// <param name="Place">from 1; equal points share it</param>
internal readonly record struct Standing(int Member, int Points, int Place);

/// <summary>
/// Ids in the order of their points, the most first, and among equals the lowest id first: players, guilds, teams, stages.
/// </summary>
/// <remarks>
/// PERF: triggers keep a head count for each band of 256 points, so a place or a page far down is found by adding up bands
/// instead of walking over all who stand above it.
/// </remarks>
/// <param name="name">is stored; a board exists as soon as somebody is on it</param>
internal sealed class Leaderboard(Database database, string name)
{
    /// <summary>As the triggers have it.</summary>
    private const int BandBits = 8;

    public void Set(int member, int points) => database.Run($"""
        INSERT INTO standings VALUES ({name}, {member}, {points})
            ON CONFLICT DO UPDATE SET points = excluded.points WHERE points <> excluded.points
        """);

    public void Remove(int member) => database.Run($"DELETE FROM standings WHERE board = {name} AND member = {member}");

    public Standing? Find(int member) =>
        database.Number($"SELECT points FROM standings WHERE board = {name} AND member = {member}") is { } points
            ? new Standing(member, (int)points, CountAbove((int)points) + 1)
            : null;

    /// <summary>How many lines come before it.</summary>
    public int OffsetOf(Standing line) => line.Place - 1 + (int)database.Number(
        $"SELECT count(*) FROM standings WHERE board = {name} AND points = {line.Points} AND member < {line.Member}")!;

    public List<Standing> Page(int offset, int limit)
    {
        if (BandAt(offset) is not var (band, before)) return [];
        List<Standing> page = database.Rows(
            $"""
            SELECT member, points FROM standings WHERE board = {name} AND points < {(band + 1) << BandBits}
                ORDER BY points DESC, member LIMIT {limit} OFFSET {offset - before}
            """,
            static row => new Standing(row.GetInt32(0), row.GetInt32(1), 0));
        for (int i = 0; i < page.Count; i++)
        {
            int place = i == 0 ? CountAbove(page[0].Points) + 1 : page[i].Points == page[i - 1].Points ? page[i - 1].Place : offset + i + 1;
            page[i] = page[i] with { Place = place };
        }
        return page;
    }

    /// <summary>In the order of their ids, for a job that visits everybody.</summary>
    public List<int> MembersAfter(int member, int limit) => database.Rows(
        $"SELECT member FROM standings WHERE board = {name} AND member > {member} ORDER BY member LIMIT {limit}",
        static row => row.GetInt32(0));

    private int CountAbove(int points)
    {
        long band = points >> BandBits;
        return (int)database.Number($"""
            SELECT (SELECT coalesce(sum(members), 0) FROM standing_bands WHERE board = {name} AND band > {band})
                + (SELECT count(*) FROM standings WHERE board = {name} AND points > {points} AND points < {(band + 1) << BandBits})
            """)!;
    }

    /// <returns>the band that holds the line, and how many lines the higher bands hold; none beyond the last line</returns>
    private (long Band, int Before)? BandAt(int offset)
    {
        List<(long, int)> bands = database.Rows(
            $"SELECT band, members FROM standing_bands WHERE board = {name} ORDER BY band DESC",
            static row => (row.GetInt64(0), row.GetInt32(1)));
        int before = 0;
        foreach ((long band, int members) in bands)
        {
            if (offset < before + members) return (band, before);
            before += members;
        }
        return null;
    }
}
