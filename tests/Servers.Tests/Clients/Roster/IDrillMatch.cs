namespace Servers.Tests.Clients;

/// <summary>A match in which moves are tried, on one client or on several.</summary>
public interface IDrillMatch : IDisposable
{
    /// <summary>Begins a new match, and casts the hero against an enemy.</summary>
    void Begin(string hero, int[] cards);

    /// <summary>Gives every client that is still there an order of <see cref="Drill.Do"/>.</summary>
    /// <returns>the lines of each one's answer; the hero's own client comes first</returns>
    string[][] Tell(string order);

    void Step(int frames);

    /// <summary>Breaks the match off for the hero: its player leaves, or the time is up.</summary>
    void BreakOff();

    /// <summary>After a break: the player comes back and goes on.</summary>
    /// <returns>false when the match is over</returns>
    bool Resume();
}
