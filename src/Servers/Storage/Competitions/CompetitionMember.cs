using common;

namespace Servers.Storage;

/// <summary>A player in a competition, with all that the player has done there. An organiser who only watches is in no team.</summary>
/// <param name="Since">in seconds since 1970</param>
internal sealed record CompetitionMember(int Competition, int Account, CompetitionTeam Team, int Since)
{
    public bool HasSeenResult { get; init; }

    // In the competition's battles.
    public int Battles { get; init; }
    public int Wins { get; init; }
    public int Points { get; init; }
    public int Kills { get; init; }
    public int Deaths { get; init; }
    public int Captures { get; init; }
    public int Metres { get; init; }
    public int Healed { get; init; }
}
