using Protocol;
using structure;

namespace Servers.Storage;

/// <summary>
/// All players, for the time of one request: asked for twice, an account is the same object. A device is known by its serial number,
/// which opens its account: nobody else may learn it.
/// </summary>
/// <param name="lastHere">tells of players who are or were connected</param>
internal sealed class Accounts(Database database, Func<int, int?>? lastHere = null)
{
    /// <summary>Far above the ids of computer players and lands, which share the battles with ours.</summary>
    public const int FirstId = 100_001;

    private readonly Dictionary<int, (Account Account, byte[] Stored)> _opened = [];
    private readonly Dictionary<int, Profile> _seen = [];

    public Account? Find(int id)
    {
        if (_opened.TryGetValue(id, out (Account Account, byte[]) known)) return known.Account;
        return database.Bytes($"SELECT user FROM accounts WHERE id = {id}") is { } stored
            ? Open(VdxSerializer.Decode<User>(stored), stored)
            : null;
    }

    /// <summary>What lists show of a player who exists.</summary>
    /// <remarks>PERF: the account is not opened, so it need not be compared with its stored form at the request's end.</remarks>
    public Profile ProfileOf(int id)
    {
        if (_opened.TryGetValue(id, out (Account Account, byte[]) known)) return known.Account.Profile();
        if (_seen.TryGetValue(id, out Profile? seen)) return seen;
        byte[] stored = database.Bytes($"SELECT user FROM accounts WHERE id = {id}")!;
        return _seen[id] = new Account(database, VdxSerializer.Decode<User>(stored), lastHere).Profile();
    }

    public Account? FindBySerial(string sno) =>
        database.Number($"SELECT id FROM accounts WHERE sno = {sno}") is { } id ? Find((int)id) : null;

    /// <param name="user">gets its id here</param>
    public Account Add(string sno, User user)
    {
        user.userId = (int)(database.Number($"SELECT max(id) + 1 FROM accounts") ?? FirstId);
        byte[] stored = VdxSerializer.Encode(user);
        database.Run($"INSERT INTO accounts (id, sno, user) VALUES ({user.userId}, {sno}, {stored})");
        return Open(user, stored);
    }

    /// <summary>At the request's end.</summary>
    public void SaveChanged()
    {
        foreach ((Account account, byte[] stored) in _opened.Values)
        {
            byte[] present = VdxSerializer.Encode(account.User);
            if (!present.SequenceEqual(stored)) database.Run($"UPDATE accounts SET user = {present} WHERE id = {account.Id}");
        }
    }

    private Account Open(User user, byte[] stored)
    {
        var account = new Account(database, user, lastHere);
        _opened[account.Id] = (account, stored);
        return account;
    }
}
