namespace Vandrix;

/// <summary>A subscription, as the store of <see cref="StoreProductInfo"/> describes it.</summary>
public sealed class AppstoreSubscriptionInfo
{
    public string transactionID = "", originalTransactionID = "";
    public long memberNO;
    public string productID = "";
}
