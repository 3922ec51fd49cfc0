namespace Servers.Storage;

/// <summary>A player's things of one kind that are no more than their ids.</summary>
internal sealed class NumberShelf(Database database, int account, string name)
{
    /// <summary>Ascending.</summary>
    public List<int> All() =>
        database.Rows(
            $"SELECT key FROM belongings WHERE account = {account} AND shelf = {name} ORDER BY key", static row => row.GetInt32(0));

    public void Put(int id) => database.Run($"INSERT OR IGNORE INTO belongings VALUES ({account}, {name}, {id}, x'')");
}
