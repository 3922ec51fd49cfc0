namespace Servers.Storage;

/// <summary>Who wants to hear nothing of whom. Lists begin with the latest.</summary>
internal sealed class Blocks(Database database)
{
    public bool Has(int blocker, int blocked) =>
        database.Number($"SELECT 1 FROM blocks WHERE blocker = {blocker} AND blocked = {blocked}") is not null;

    /// <summary>One of the two blocks the other.</summary>
    public bool AreApart(int one, int other) => Has(one, other) || Has(other, one);

    public void Add(int blocker, int blocked, int now) => database.Run($"INSERT INTO blocks VALUES ({blocker}, {blocked}, {now})");
    public void Remove(int blocker, int blocked) => database.Run($"DELETE FROM blocks WHERE blocker = {blocker} AND blocked = {blocked}");
    public int Count(int blocker) => (int)database.Number($"SELECT count(*) FROM blocks WHERE blocker = {blocker}")!;

    public List<int> Of(int blocker, int offset, int limit) => database.Rows(
        $"SELECT blocked FROM blocks WHERE blocker = {blocker} ORDER BY since DESC, blocked DESC LIMIT {limit} OFFSET {offset}",
        static row => row.GetInt32(0));

    public List<int> BlockersOf(int blocked) =>
        database.Rows($"SELECT blocker FROM blocks WHERE blocked = {blocked}", static row => row.GetInt32(0));
}
