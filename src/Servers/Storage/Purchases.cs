namespace Servers.Storage;

/// <summary>Every product that has been put into an account.</summary>
internal sealed class Purchases(Database database)
{
    /// <param name="sequence">the store's number of the purchase; none for one that was made without a store</param>
    public void Add(long? sequence, int account, int product, int price, long now) =>
        database.Run($"INSERT INTO purchases VALUES ({sequence}, {account}, {product}, {price}, {now})");

    /// <returns>none for a purchase that has not been honoured</returns>
    public long? OwnerOf(long sequence) => database.Number($"SELECT account FROM purchases WHERE sequence = {sequence}");

    public int Count(int account, int product, long since = 0) =>
        (int)(database.Number(
            $"SELECT count(*) FROM purchases WHERE account = {account} AND product = {product} AND time >= {since}") ?? 0);

    public int Spent(int account, long since) =>
        (int)Math.Min(
            database.Number($"SELECT sum(price) FROM purchases WHERE account = {account} AND time >= {since}") ?? 0, int.MaxValue);
}
