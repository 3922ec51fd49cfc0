namespace Zt.Orv;

/// <summary>The numbers of the purchase family's calls.</summary>
internal static class PurchaseCalls
{
    public const int Purchase = 0, PurchaseFor = 1, PurchaseWithData = 2, ProductInfos = 3, GoogleProductInfos = 4, Redeem = 5;
    public const int ItemDelivery = 6, GoogleSubscriptions = 7, AvailableAmount = 8, SetGambling = 9;
}

/// <summary>The numbers of its getters.</summary>
internal static class PurchaseGetters
{
    public const int PurchaseInfo = 0, RedeemBroadcast = 1, CloseService = 2, FinishDelivery = 3, IsGambling = 4;
}
