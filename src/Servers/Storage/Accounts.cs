using Protocol;
using structure;

namespace Servers.Storage;

/// <summary>
/// All players, for the time of one request: asked for twice, an account is the same object. A device is known by its serial number,
/// which opens its account: nobody else may learn it.
/// </summary>
internal sealed class Accounts(Database database)
{
    /// <summary>Far above the ids of computer players and lands, which share the battles with ours.</summary>
    public const int FirstId = 100_001;

    private readonly Dictionary<int, (Account Account, byte[] Stored)> _opened = [];

    public Account? Find(int id)
    {
        if (_opened.TryGetValue(id, out (Account Account, byte[]) known)) return known.Account;
        return database.Bytes($"SELECT user FROM accounts WHERE id = {id}") is { } stored
            ? Open(VdxSerializer.Decode<User>(stored), stored)
            : null;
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
        var account = new Account(database, user);
        _opened[account.Id] = (account, stored);
        return account;
    }
}
