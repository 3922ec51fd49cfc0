namespace Servers.Relay;

/// <summary>What the relay has to know of a battle to judge its end.</summary>
/// <param name="Length">the least that the game can take, unless one team holds every land at its end</param>
/// <param name="TimeToReturn">who is gone for longer when the game ends has deserted it</param>
public sealed record BattleTerms(TimeSpan Length, TimeSpan TimeToReturn)
{
    private static readonly Dictionary<int, int> s_nobody = [];

    /// <summary>For a game of any length.</summary>
    public static BattleTerms Open { get; } = new(TimeSpan.Zero, TimeSpan.FromSeconds(40));

    /// <summary>The game has a result although everybody has left it: the team that gives up last has lost.</summary>
    public bool CanBeForfeited { get; init; }

    /// <summary>By user id, with the computer's players: 1 for blue, 2 for red.</summary>
    public IReadOnlyDictionary<int, int> Teams { get; init; } = s_nobody;
}
