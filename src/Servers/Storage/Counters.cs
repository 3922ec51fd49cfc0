namespace Servers.Storage;

/// <summary>A player's single numbers, by names that are stored. One that was never set is 0.</summary>
internal sealed class Counters(Database database, int account)
{
    public long this[string name]
    {
        get => database.Number($"SELECT value FROM counters WHERE account = {account} AND name = {name}") ?? 0;
        set => database.Run($"INSERT OR REPLACE INTO counters VALUES ({account}, {name}, {value})");
    }
}
