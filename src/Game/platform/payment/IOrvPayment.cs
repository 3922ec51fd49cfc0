using static Vandrix.ORVCore;
using static Vandrix.ORVPayment;

namespace Zt.Orv;

/// <summary>What <see cref="ORVPayment"/> and <see cref="ORVItemDelivery"/> forward to.</summary>
public interface IOrvPayment
{
    bool Purchase(string productId, ORVPurchaseCB callback);
    bool Purchase(string productId, long receiverMemberNo, ORVPurchaseCB callback);
    bool Purchase(string productId, string data, ORVPurchaseCB callback);
    string? GetPurchaseInfo();
    void LoadProductInfos(ORVProductInfosCB callback);
    void LoadStoreProductInfos(List<string> productIdList, ORVStoreProductInfoCB callback);
    void LoadGoogleIabProductInfos(List<string> productIdList, ORVGoogleProductInfoCB callback);
    void Redeem(List<string> productIdList, ResultDelegate callback);
    void LoadGoogleSubscriptionInfo(ORVGoogleSubscriptionInfoCB callback);
    void RequestAvailableAmount(string itemGroup, DataDelegate<long> callback);
    bool IsReceivedRedeemBroadcast();
    bool ClosePaymentService();
    bool IsGambling();
    void SetGambling(bool gameblingOption);
    void SubscriptionTransactions(DataDelegate<List<string>> callback);
    void SetSubscriptionNotification(DataDelegate<List<string>> callback);
    void RestoreSubscriptions(DataDelegate<List<AppstoreSubscriptionInfo>> callback);
    void RequestItemDelivery(ORVItemDelivery.ORVRequestItemDeliveryCB callback);
    bool FinishItemDelivery(long transactionId, List<long> itemSeqList);
    void ShowPaymentHistory(bool isPurchaseLimit);
}
