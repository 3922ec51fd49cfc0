using Vandrix;

namespace Servers.Game;

/// <param name="Addresses">as clients reach the servers</param>
/// <param name="DataFolder">holds the file with the accounts</param>
public sealed record GameServerSettings(ServerAddresses Addresses, string DataFolder)
{
    public string DataFile => Path.Combine(DataFolder, "server.db");

    /// <summary>For everything that the server draws, but its secrets.</summary>
    public Random Chance { get; init; } = new();

    /// <summary>Where all matches are played, as far as their arenas have it; none: chance decides.</summary>
    public int? StageId { get; init; }

    /// <summary>New accounts begin with the tutorial. Without this they count as having had it.</summary>
    public bool HasTutorial { get; init; }

    /// <summary>New accounts have a rank and gems that open every screen.</summary>
    public bool HasVeterans { get; init; }

    /// <summary>New accounts find hundreds of others, with the longest names and the largest numbers.</summary>
    public bool IsCrowded { get; init; }

    /// <summary>The servers hold competitions of their own.</summary>
    public bool HoldsCups { get; init; }

    public TimeSpan TicketLife { get; init; } = TimeSpan.FromHours(1);
    public TimeSpan TransferCodeLife { get; init; } = TimeSpan.FromDays(1);

    /// <summary>How long a player waits for others before the computer takes the free places.</summary>
    public TimeSpan MatchingWait { get; init; } = TimeSpan.FromSeconds(5);
}
