using System.Security.Cryptography;

namespace Zt.Orv.Local;

/// <summary>The purchases in the local store whose delivery is not finished: a file that a kill leaves whole.</summary>
internal static class LocalOrders
{
    private static string FilePath => Path.Combine(LocalPlatform.Folder, "orders.json");

    /// <summary>The oldest first.</summary>
    public static List<Order> Of(long memberNo) => Attempt(static () => Open().Content)?.FindAll(order => order.Receiver == memberNo) ?? [];

    /// <returns>false when it could not be kept, and so is not bought</returns>
    public static bool Add(string itemId, long buyer, long receiver) =>
        Change(orders => orders.Add(new Order(NewSequence(), itemId, buyer, receiver)));

    public static bool Finish(long memberNo, List<long> sequences) =>
        Change(orders => orders.RemoveAll(order => order.Receiver == memberNo && sequences.Contains(order.Sequence)));

    /// <summary>By chance, since the stores of several data folders may serve one game server.</summary>
    private static long NewSequence() => BitConverter.ToInt64(RandomNumberGenerator.GetBytes(sizeof(long))) & long.MaxValue;

    private static bool Change(Action<List<Order>> change) => Attempt(() =>
    {
        LocalFile<List<Order>> orders = Open();
        change(orders.Content);
        orders.Save();
        return orders.Content;
    }) is not null;

    /// <summary>A damaged file is put aside: nothing could be bought any more while it lay there.</summary>
    private static LocalFile<List<Order>> Open() => new(FilePath, []);

    private static List<Order>? Attempt(Func<List<Order>> work)
    {
        try { return work(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The local store cannot use {FilePath}: {e.Message}");
            return null;
        }
    }

    public sealed record Order(long Sequence, string ItemId, long Buyer, long Receiver);
}
