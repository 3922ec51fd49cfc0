using static Vandrix.KyOrvPurchaseManagerImpl;

namespace Vandrix;

/// <summary>The way to buy a product in the store, and to have what was paid for put into the player's account.</summary>
public sealed class KyOrvPurchaseManager : Singleton<KyOrvPurchaseManager>
{
    /// <param name="response">only when the game server has answered</param>
    /// <param name="result">the store's, if the payment has failed; else that of the delivery</param>
    public delegate void DgGpPurchaseCallback(EItemPurchaseDeliveryResult outcome, message.ResChargeItem? response, ORVResult result);

    /// <summary>Hears of a delivery's items before the game server does.</summary>
    public delegate void PurchaseInfoCallback(List<ORVItemDelivery.ORVItemInfo> items);

    private static KyOrvPurchaseManagerImpl? Impl => KyOrvPurchaseManagerImpl.Instance;

    /// <returns>false when the purchase has not begun, and no callback will come</returns>
    public static bool Purchase(
        KyMasterDataPurchaseRecord purchase, DgGpPurchaseCallback? aCallback, KyOrvPurchaseCb.OnPurchaseCb? onPurchase) =>
        Impl?.Purchase(purchase, aCallback, onPurchase) ?? false;

    public static void SetPurchaseInfoCallback(PurchaseInfoCallback? callback) => Impl?.SetPurchaseInfoCallback(callback);

    /// <summary>Asks the platform for what was paid for and has not arrived.</summary>
    public static void InitializeItemDelivery(DgGpPurchaseCallback? aCallback) => Impl?.InitializeItemDelivery(aCallback);

    public static void OnPurchaseEnd(ORVResult aResult) => Impl?.OnPurchaseEnd(aResult);

    public static void OnRequestItemDeliveryEnd(
        ORVResult aResult, long aTransactionId, List<ORVItemDelivery.ORVItemInfo>? aItemInfoList, string? aReceipt) =>
        Impl?.OnRequestItemDeliveryEnd(aResult, aTransactionId, aItemInfoList, aReceipt);

    protected override void CreationStep()
    {
        if (CheckInstance()) Initialize();
    }

    protected override void QuitStep()
    {
        if (Impl is not null) ORVPayment.ClosePaymentService();
    }
}
