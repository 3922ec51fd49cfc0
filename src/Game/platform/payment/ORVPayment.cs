using Zt.Orv;
using static Vandrix.ORVCore;

namespace Vandrix;

/// <summary>The platform's store: purchases, catalogues and subscriptions.</summary>
public static class ORVPayment
{
    public interface ORVPurchaseCB { void OnPurchase(ORVResult result); }
    public interface ORVProductInfosCB { void onProductInfos(List<ORVPaymentProductInfo> productInfos, ORVResult result); }

    // These three hear of no result: a load that has failed gives an empty list.
    public interface ORVStoreProductInfoCB { void onProductInfos(List<StoreProductInfo> storeProductInfoList); }
    public interface ORVGoogleProductInfoCB { void onProductInfos(List<GoogleProductInfo> googleProductInfoList); }
    public interface ORVGoogleSubscriptionInfoCB { void OnSubscriptionInfo(List<GoogleSubscriptionInfo> infoList); }

    private static IOrvPayment Impl => OrvPaymentImpl.Instance.payment;

    /// <returns>true, whatever becomes of it: the answer tells</returns>
    public static bool Purchase(string productId, ORVPurchaseCB callback) => Impl.Purchase(productId, callback);

    /// <summary>For another member.</summary>
    public static bool Purchase(string productId, long receiverMemberNo, ORVPurchaseCB callback) =>
        Impl.Purchase(productId, receiverMemberNo, callback);

    public static bool Purchase(string productId, string data, ORVPurchaseCB callback) => Impl.Purchase(productId, data, callback);
    public static string? GetPurchaseInfo() => Impl.GetPurchaseInfo();
    public static void LoadProductInfos(ORVProductInfosCB callback) => Impl.LoadProductInfos(callback);

    public static void LoadStoreProductInfos(List<string> productIdList, ORVStoreProductInfoCB callback) =>
        Impl.LoadStoreProductInfos(productIdList, callback);

    public static void LoadGoogleIabProductInfos(List<string> productIdList, ORVGoogleProductInfoCB callback) =>
        Impl.LoadGoogleIabProductInfos(productIdList, callback);

    public static void Redeem(List<string> productIdList, ResultDelegate callback) => Impl.Redeem(productIdList, callback);
    public static void LoadGoogleSubscriptionInfo(ORVGoogleSubscriptionInfoCB callback) => Impl.LoadGoogleSubscriptionInfo(callback);
    public static void RequestAvailableAmount(string itemGroup, DataDelegate<long> callback) =>
        Impl.RequestAvailableAmount(itemGroup, callback);

    public static bool IsReceivedRedeemBroadcast() => Impl.IsReceivedRedeemBroadcast();
    public static bool ClosePaymentService() => Impl.ClosePaymentService();
    public static bool IsGambling() => Impl.IsGambling();
    public static void SetGambling(bool gameblingOption) => Impl.SetGambling(gameblingOption);
    public static void SubscriptionTransactions(DataDelegate<List<string>> callback) => Impl.SubscriptionTransactions(callback);
    public static void SetSubscriptionNotification(DataDelegate<List<string>> callback) => Impl.SetSubscriptionNotification(callback);
    public static void RestoreSubscriptions(DataDelegate<List<AppstoreSubscriptionInfo>> callback) => Impl.RestoreSubscriptions(callback);
    public static void ShowPaymentHistory(bool isPurchaseLimit) => Impl.ShowPaymentHistory(isPurchaseLimit);
}
