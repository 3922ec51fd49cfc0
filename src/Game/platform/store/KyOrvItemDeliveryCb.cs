namespace Vandrix;

/// <summary>Hears the platform's answer to one request for a delivery.</summary>
internal sealed class KyOrvItemDeliveryCb(Action<Delivery> goOn) : ORVItemDelivery.ORVRequestItemDeliveryCB
{
    public void OnRequestItemDelivery(
        ORVResult? result, long transactionId, List<ORVItemDelivery.ORVItemInfo>? itemInfoList, string? receipt)
    {
        if (result is not null) goOn(new Delivery(result, transactionId, itemInfoList ?? [], receipt ?? ""));
    }
}

/// <summary>What the platform has answered.</summary>
internal sealed record Delivery(ORVResult Result, long TransactionId, List<ORVItemDelivery.ORVItemInfo> Items, string Receipt);
