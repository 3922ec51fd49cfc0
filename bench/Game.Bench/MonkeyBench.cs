using Servers.Tests.Clients;

namespace Game.Bench;

/// <summary>Monkeys play the whole game for an hour of its time each, while connections break and servers restart.</summary>
internal static class MonkeyBench
{
    public static void Run(Arguments arguments)
    {
        int seeds = arguments.Number("seeds", 6), first = arguments.Number("seed", 1), seconds = arguments.Number("seconds", 3600);
        int defects = 0, places = 0;
        for (int seed = first; seed < first + seeds; seed++)
        {
            using var life = new MonkeyLife(seed, Console.WriteLine);
            life.Play(seconds);
            Console.WriteLine($"seed {seed}: {life.Places} places, {life.Defects} defects");
            defects += life.Defects;
            places += life.Places;
        }
        Console.WriteLine($"seeds={seeds} seconds={seconds} places={places} defects={defects}");
    }
}
