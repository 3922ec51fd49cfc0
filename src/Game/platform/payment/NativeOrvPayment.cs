using static Vandrix.ORVCore;
using static Vandrix.ORVPayment;
using static Zt.Orv.OrvNativeBridge;

namespace Zt.Orv;

/// <summary>Sends the payment's operations over the bridge, and answers those by itself that only another kind of store has.</summary>
public sealed class NativeOrvPayment : IOrvPayment
{
    private static ORVResult NotSupported => ORVResult.CreateNotSupportPlatformSuccessResult(ORVResult.ORVResultDomain.PAYMENTSERVICE);

    public bool Purchase(string productId, ORVPurchaseCB callback) => Buy(PurchaseCalls.Purchase, callback, productId);

    public bool Purchase(string productId, long receiverMemberNo, ORVPurchaseCB callback) =>
        Buy(PurchaseCalls.PurchaseFor, callback, productId, receiverMemberNo);

    public bool Purchase(string productId, string data, ORVPurchaseCB callback) =>
        Buy(PurchaseCalls.PurchaseWithData, callback, productId, data);

    public string? GetPurchaseInfo() => PurchaseGet<string>(PurchaseGetters.PurchaseInfo);
    public void LoadProductInfos(ORVProductInfosCB callback) => PurchaseCall(PurchaseCalls.ProductInfos, callback);

    public void LoadStoreProductInfos(List<string> productIdList, ORVStoreProductInfoCB callback)
    {
        ORVLog.Warn(ORVStringRes.NotSupportedAlwaysSuccess);
        callback.onProductInfos([]);
    }

    public void LoadGoogleIabProductInfos(List<string> productIdList, ORVGoogleProductInfoCB callback) =>
        PurchaseCall(PurchaseCalls.GoogleProductInfos, callback, productIdList);

    public void Redeem(List<string> productIdList, ResultDelegate callback) => PurchaseCall(PurchaseCalls.Redeem, callback, productIdList);

    public void LoadGoogleSubscriptionInfo(ORVGoogleSubscriptionInfoCB callback) =>
        PurchaseCall(PurchaseCalls.GoogleSubscriptions, callback);

    public void RequestAvailableAmount(string itemGroup, DataDelegate<long> callback) =>
        PurchaseCall(PurchaseCalls.AvailableAmount, callback, itemGroup);

    public bool IsReceivedRedeemBroadcast() => PurchaseGet<bool>(PurchaseGetters.RedeemBroadcast);
    public bool ClosePaymentService() => PurchaseGet<bool>(PurchaseGetters.CloseService);
    public bool IsGambling() => PurchaseGet<bool>(PurchaseGetters.IsGambling);
    public void SetGambling(bool gameblingOption) => PurchaseCall(PurchaseCalls.SetGambling, null, gameblingOption);
    public void SubscriptionTransactions(DataDelegate<List<string>> callback) => callback(NotSupported, []);
    public void SetSubscriptionNotification(DataDelegate<List<string>> callback) => callback(NotSupported, []);
    public void RestoreSubscriptions(DataDelegate<List<AppstoreSubscriptionInfo>> callback) => callback(NotSupported, []);

    public void RequestItemDelivery(ORVItemDelivery.ORVRequestItemDeliveryCB callback) =>
        PurchaseCall(PurchaseCalls.ItemDelivery, callback);

    public bool FinishItemDelivery(long transactionId, List<long> itemSeqList) =>
        PurchaseGet<bool>(PurchaseGetters.FinishDelivery, transactionId, itemSeqList);

    public void ShowPaymentHistory(bool isPurchaseLimit) => ORVLog.Warn(ORVStringRes.NotSupported);

    private static bool Buy(int call, ORVPurchaseCB callback, params object[] arguments)
    {
        PurchaseCall(call, callback, arguments);
        return true;
    }
}
