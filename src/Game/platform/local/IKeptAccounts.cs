namespace Zt.Orv.Local;

/// <summary>The file in which this program's own servers keep all accounts, for a player who cannot find back to his.</summary>
public interface IKeptAccounts
{
    /// <summary>Those whom a device can sign in, the latest visitor first. For a file in which <see cref="Look"/> has found no fault.</summary>
    IReadOnlyList<KnownPlayer> Players { get; }

    /// <summary>Reads the whole file: not within a frame.</summary>
    /// <returns>none when the game can go on, with the accounts or without any</returns>
    AccountsTrouble? Look();

    /// <summary>Puts the copy in the file's place. The file is set aside.</summary>
    /// <exception cref="IOException">nothing has changed but names</exception>
    void UseCopy();

    /// <summary>Sets the file and its copy aside.</summary>
    /// <exception cref="IOException">nothing has changed but names</exception>
    void BeginAnew();
}

public enum AccountsFault
{
    /// <summary>It is gone or holds nobody, while its copy has players.</summary>
    Lost,
    Damaged,

    /// <summary>A later version of the game has written it.</summary>
    Newer,

    /// <summary>The system does not let the game read and write it.</summary>
    Closed,
}

/// <param name="CopyDate">when the copy was made that can take its place; none: there is none</param>
public sealed record AccountsTrouble(AccountsFault Fault, string File, DateTime? CopyDate);

/// <param name="MemberNo">by which the platform signs the player in</param>
public sealed record KnownPlayer(long MemberNo, string Name, DateTime LastVisit);
