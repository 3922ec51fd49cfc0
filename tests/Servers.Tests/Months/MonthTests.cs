/*
 * Lives 36 days with each habit, sharing one Aims, so that an aim counts as out of reach only when
 * none of the players has reached it.
 */
namespace Servers.Tests;

public sealed class MonthTests
{
    private const int Days = 36;

    [Test]
    public void Every_aim_of_a_month_is_in_somebodys_reach()
    {
        var aims = new Aims();
        foreach (Habit habit in Habit.All)
        {
            using var life = new PlayerLife(habit, aims, seed: 1);
            Assert.That(life.Live(Days).Count(), Is.EqualTo(Days));
        }
        Assert.That(aims.Count, Is.GreaterThan(40));
        Assert.That(aims.OutOfReach, Is.Empty);
    }
}
