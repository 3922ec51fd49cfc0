/*
 * Checks a stored Leaderboard against a plain sorted list after 1500 random changes. The same
 * changes go to the board and to a dictionary, from which the expected standings are worked out,
 * and then finding, offsets and pages are compared at every offset.
 */
using Servers.Storage;

namespace Servers.Tests;

public sealed class LeaderboardTests : ServerFixture
{
    [Test]
    public void Pages_and_places_are_those_of_a_sorted_list_whatever_has_been_done_to_the_board()
    {
        using var store = new Store(Settings.DataFile);
        Leaderboard board = store.Board("one");
        // A fixed seed, so a failure comes back at the next run.
        var chance = new Random(7);
        Dictionary<int, int> points = [];
        for (int i = 0; i < 1500; i++)
        {
            // The upper bound is exclusive: members are 1 to 299, which is why 300 is not found at
            // the end.
            int member = chance.Next(1, 300);
            // A second board gets the same members with other points, so boards that mixed would
            // show.
            store.Board("another").Set(member, i);
            // Five times in six points are set, else the member goes if it is there. The points
            // lie at a multiple of 64 or one below, such as 128 and 127, which gives many ties and
            // close neighbours.
            if (chance.Next(6) > 0) board.Set(member, points[member] = chance.Next(-8, 40) * 64 - chance.Next(2));
            else if (points.Remove(member)) board.Remove(member);
        }
        Standing[] sorted =
        [
            .. points.OrderByDescending(static pair => pair.Value).ThenBy(static pair => pair.Key)
                .Select(pair => new Standing(pair.Key, pair.Value, points.Count(other => other.Value > pair.Value) + 1)),
        ];
        foreach ((int offset, Standing line) in sorted.Index())
        {
            Assert.That((board.Find(line.Member), board.OffsetOf(line)), Is.EqualTo(((Standing?)line, offset)));
            Assert.That(board.Page(offset, 7), Is.EqualTo(sorted.Skip(offset).Take(7)));
        }
        Assert.That(board.Page(sorted.Length, 7), Is.Empty);
        Assert.That(board.Find(300), Is.Null);
    }
}
