using common;

namespace Servers.Storage;

/// <summary>How a competition has ended. The numbers are stored.</summary>
internal enum CompetitionOutcome
{
    /// <summary>It goes by its times.</summary>
    Open = 0,
    Finished = 1,

    /// <summary>Called off by its organiser.</summary>
    Dissolved = 2,
    Maintenance = 3,

    /// <summary>Too few players, or no land was won: there is no winner.</summary>
    Void = 4,
}

/// <summary>A competition as it is stored.</summary>
/// <param name="Terms">what its organiser has chosen, with the comment; nothing that depends on who asks or when</param>
internal sealed record CompetitionEntry(int Id, CompetitionRoom Terms)
{
    /// <summary>The hash.</summary>
    public byte[]? Password { get; init; }

    /// <summary>In seconds since 1970: when the results are due.</summary>
    public int Results { get; init; }
    public CompetitionOutcome Outcome { get; init; }

    /// <summary>The paid gems for prizes that nobody has won yet.</summary>
    public int Held { get; init; }

    /// <summary>The guilds whose members meet in it; 0 for none.</summary>
    public int BlueGuild { get; init; }
    public int RedGuild { get; init; }

    // Of the whole competition, once it is finished.
    public int BlueLands { get; init; }
    public int RedLands { get; init; }
    public CompetitionTeam Winner { get; init; }

    public int Creator => Terms.createUserId;
    public int Start => Terms.competitionStartTime;

    /// <summary>The end of the battles.</summary>
    public int End => Start + 60 * Terms.competitionTermMinutes;
}
