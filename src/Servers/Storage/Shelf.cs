using Protocol;

namespace Servers.Storage;

/// <summary>A player's things of one kind, kept as the records in which they travel.</summary>
internal sealed class Shelf<T>(Database database, int account, string name, Func<T, int> keyOf) where T : Record, new()
{
    /// <summary>In the order of their keys.</summary>
    public List<T> All() => database.Rows($"SELECT record FROM belongings WHERE account = {account} AND shelf = {name} ORDER BY key",
        static row => VdxSerializer.Decode<T>(row.GetFieldValue<byte[]>(0)));

    public T? Find(int key) =>
        database.Bytes($"SELECT record FROM belongings WHERE account = {account} AND shelf = {name} AND key = {key}") is { } bytes
            ? VdxSerializer.Decode<T>(bytes)
            : null;

    /// <summary>In the place of the one with the same key.</summary>
    public void Put(T record) =>
        database.Run($"INSERT OR REPLACE INTO belongings VALUES ({account}, {name}, {keyOf(record)}, {VdxSerializer.Encode(record)})");

    public void Remove(T record) =>
        database.Run($"DELETE FROM belongings WHERE account = {account} AND shelf = {name} AND key = {keyOf(record)}");
}
