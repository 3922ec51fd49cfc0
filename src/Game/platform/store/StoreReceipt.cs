namespace Vandrix;

/// <summary>What the local store writes on a receipt, and the local game server reads from it.</summary>
public static class StoreReceipt
{
    /// <summary>The buyer's member number, then each item's id, sequence number and quantity.</summary>
    public static string Of(string memberNo, IEnumerable<(string ItemId, long Sequence, int Quantity)> items) =>
        string.Join(' ', items.Select(static item => $"{item.ItemId}#{item.Sequence}x{item.Quantity}").Prepend(memberNo));
}
