using Servers.Content;
using System.Net;
using Servers.Game.Rewards;
using Servers.Storage;
using Vandrix;

namespace Servers.Game;

/// <summary>One request while it is served: who asks, when, and all that an answer is made of.</summary>
internal sealed class Call(GameParts parts, Store store, Accounts accounts, Account? account, byte[] fingerprint, long now)
{
    public GameParts Server => parts;
    public Tables Tables => parts.Tables;
    public Store Store => store;
    public Operations Operations => field ??= Operations.Read(parts.Settings.DataFolder);

    /// <summary>Each is one object for the whole request, and is saved at its end.</summary>
    public Accounts Accounts => accounts;

    /// <summary>Where the player finds all servers: as he has found this one.</summary>
    public ServerAddresses Addresses { get; init; } = parts.Settings.Addresses;

    /// <summary>Of the machine on which the player is; none in memory.</summary>
    public IPAddress? Origin { get; init; }

    /// <summary>What the request's <see cref="Handler.Unpack"/> has read; none for what cannot be read.</summary>
    public object? Unpacked { get; init; }

    /// <summary>False for one who has guessed wrong too often, for a while.</summary>
    public bool MayGuess => parts.Guesses.MayTry(account?.Id ?? 0, Origin);

    /// <summary>In seconds since 1970.</summary>
    public int Now => (int)now;

    /// <summary>The same when the request is sent again.</summary>
    public byte[] Fingerprint => fingerprint;

    /// <summary>The request bears a good ticket.</summary>
    public bool HasPlayer => account is not null;
    public Account Player => account ?? throw new InvalidOperationException("This request is served without a login.");

    /// <summary>False for an answer that must not be stored. When the client asks again, such a request is done again.</summary>
    public bool KeepsAnswer { get; set; } = true;

    /// <summary>
    /// Pushes and changes in memory. They happen when all that the request has written is stored, and not at all otherwise.
    /// </summary>
    public List<Action> WhenStored { get; } = [];

    /// <summary>Counts wrong guesses.</summary>
    /// <returns>the same</returns>
    public bool Guess(bool isRight)
    {
        if (!isRight) parts.Guesses.NoteWrong(account?.Id ?? 0, Origin);
        return isRight;
    }

    /// <summary>The one way to give something to a player, or to take it.</summary>
    /// <param name="reason">for the ledger</param>
    public Treasury TreasuryOf(Account owner, string reason) => new(owner, store.Ledger, reason, Now);

    /// <summary>The way to give a player rows of the reward table at once.</summary>
    public Grants GrantsFor(Account owner, string reason) => new(this, owner, TreasuryOf(owner, reason));

    public PresentBox PresentsOf(Account owner) => new(owner, Now);
    public TimeRewardSlots SlotsOf(Account owner) => new(this, owner);

    /// <summary>Brought up to the present day. Ask for them once in a request.</summary>
    public Missions MissionsOf(Account owner) => new(this, owner);
}
