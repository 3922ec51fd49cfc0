using System.Net;

namespace Servers.Game;

/// <summary>
/// How often somebody can have the server keep something. Who plays comes nowhere near. Players have their own allowances, and those who have
/// no account yet have that of their address.
/// </summary>
internal sealed class Allowances(TimeProvider time)
{
    public Allowance<int> Posts { get; } = new(100, TimeSpan.FromSeconds(30), time);

    /// <summary>Drafts that are saved, and stages that are published: each has up to a megabyte.</summary>
    public Allowance<int> Stages { get; } = new(200, TimeSpan.FromSeconds(30), time);

    /// <summary>Battles of rooms that the player has opened. Each waits in memory for whoever may come, and leaves a replay.</summary>
    public Allowance<int> Battles { get; } = new(60, TimeSpan.FromMinutes(1), time);

    /// <summary>
    /// Matches that bring experience, boxes and battle points. With its loading and its results one takes a minute, however quickly it is won;
    /// with a changed game it takes seconds.
    /// </summary>
    public Allowance<int> PaidMatches { get; } = new(30, TimeSpan.FromMinutes(1), time);

    /// <summary>New accounts: a family signs up in one evening, and a club.</summary>
    public Allowance<IPAddress> Accounts { get; } = new(50, TimeSpan.FromMinutes(30), time);

    /// <summary>Whatever a request may change, there is at least a line for it.</summary>
    private readonly Allowance<int> _changes = new(10_000, TimeSpan.FromSeconds(1), time);
    private readonly Allowance<IPAddress> _changesOfStrangers = new(1000, TimeSpan.FromSeconds(1), time);

    /// <param name="player">0 for one who has not logged in</param>
    /// <param name="address">none in memory</param>
    public bool MayChange(int player, IPAddress? address) =>
        player != 0 ? _changes.Has(player) : address is null || _changesOfStrangers.Has(address);

    public void NoteChange(int player, IPAddress? address)
    {
        if (player != 0) _changes.Take(player);
        else if (address is not null) _changesOfStrangers.Take(address);
    }
}
