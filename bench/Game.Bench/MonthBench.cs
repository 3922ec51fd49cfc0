using Servers.Tests;

namespace Game.Bench;

/// <summary>The days of players who play every day, much, or now and then, and what is out of reach for all of them.</summary>
internal static class MonthBench
{
    public static void Run(Arguments arguments)
    {
        int days = arguments.Number("days", 36), seed = arguments.Number("seed", 1);
        string? who = arguments.Text("who");
        var aims = new Aims();
        Habit[] habits = [.. Habit.All.Where(habit => who is null || habit.Name == who)];
        foreach (Habit habit in habits)
        {
            Console.WriteLine($"{habit.Name}: {PlayerLife.Columns}");
            using var life = new PlayerLife(habit, aims, seed, arguments.Text("bundles"));
            foreach (string day in life.Live(days)) Console.WriteLine($"  {day}");
        }
        foreach (string aim in aims.OutOfReach) Console.WriteLine($"out of reach: {aim}");
        Console.WriteLine($"players={habits.Length} days={days} aims={aims.Count} out_of_reach={aims.OutOfReach.Length}");
    }
}
