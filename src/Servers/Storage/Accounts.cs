using Protocol;
using structure;

namespace Servers.Storage;

/// <summary>All players. A device is known by its serial number, which opens its account: nobody else may learn it.</summary>
internal sealed class Accounts(Database database)
{
    /// <summary>Far above the ids of computer players and lands, which share the battles with ours.</summary>
    public const int FirstId = 100_001;

    public Account? Find(int id) => database.Bytes($"SELECT user FROM accounts WHERE id = {id}") is { } user ? new Account(database, VdxSerializer.Decode<User>(user)) : null;

    public Account? FindBySerial(string sno) => database.Number($"SELECT id FROM accounts WHERE sno = {sno}") is { } id ? Find((int)id) : null;

    /// <param name="user">gets its id here</param>
    public Account Add(string sno, User user)
    {
        user.userId = (int)(database.Number($"SELECT max(id) + 1 FROM accounts") ?? FirstId);
        database.Run($"INSERT INTO accounts (id, sno, user) VALUES ({user.userId}, {sno}, {VdxSerializer.Encode(user)})");
        return new Account(database, user);
    }
}
