namespace Vandrix;

/// <summary>A subscription, as the store of <see cref="GoogleProductInfo"/> describes it.</summary>
public sealed class GoogleSubscriptionInfo
{
    public string orderId = "", sku = "";
    public long purchaseTime;
    public int purchaseState;
    public string developerPayload = "", token = "", autoRenewing = "", signature = "";
}
