namespace Servers.Tests;

/// <summary>What players are asked to do, and what of it any of them has done.</summary>
internal sealed class Aims
{
    /// <summary>Whoever has failed so often will always fail.</summary>
    private const int Enough = 3;

    private readonly Dictionary<string, HashSet<long>> _tries = [];
    private readonly HashSet<string> _reached = [];

    public int Count => _tries.Keys.Union(_reached).Count();

    /// <summary>Those that were tried often enough, and never reached.</summary>
    public string[] OutOfReach =>
        [.. _tries.Keys.Where(aim => _tries[aim].Count >= Enough && !_reached.Contains(aim)).Order()];

    /// <param name="occasion">tells one try from the next</param>
    public void Try(string aim, long occasion)
    {
        if (!_tries.TryGetValue(aim, out HashSet<long>? occasions)) _tries[aim] = occasions = [];
        occasions.Add(occasion);
    }

    public void Reach(string aim) => _reached.Add(aim);

    /// <summary>Something that comes only once.</summary>
    public void Miss(string aim)
    {
        for (int occasion = 0; occasion < Enough; occasion++) Try(aim, occasion);
    }
}
