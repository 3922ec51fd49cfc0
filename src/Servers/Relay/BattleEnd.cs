using common;

namespace Servers.Relay;

/// <summary>The end of a battle as the relay has heard it from the host, and passed it on to all.</summary>
/// <param name="Winner">1 blue, 2 red, 0 after a draw</param>
/// <param name="Absent">the humans who had been gone for too long, and were not back in time for the result</param>
public sealed record BattleEnd(int Winner, IReadOnlyList<int> Absent)
{
    private static readonly Dictionary<int, BattleScore> s_none = [];

    /// <summary>How long the game has lasted.</summary>
    public TimeSpan Played { get; init; }
    public int BlueLands { get; init; }
    public int RedLands { get; init; }

    /// <summary>By user id, with the computer's players: what all have been told last, as far as they have seen it happen.</summary>
    public IReadOnlyDictionary<int, BattleScore> Scores { get; init; } = s_none;
}
