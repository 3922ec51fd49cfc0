using static Vandrix.ORVCore;
using static Vandrix.ORVItemDelivery;
using static Vandrix.ORVPayment;
using static Zt.Orv.NativePluginUtil.StringBuilder;

namespace Zt.Orv;

/// <summary>Answers about products, purchases and their delivery.</summary>
public sealed partial class ORVCallbackManager
{
    private delegate T EntryReader<out T>(ref string? payload);

    public void onPurchase(string? payload) =>
        Answer<ORVPurchaseCB>(payload, "Purchase success", "Failed to purchase.", static (callback, result) => callback.OnPurchase(result));

    public void onProductInfosLoad(string? payload)
    {
        if (!Find(ref payload, out int handle, out ORVProductInfosCB? callback)) return;
        List<ORVPaymentProductInfo> products = TakeList(ref payload, static (ref text) => new ORVPaymentProductInfo(GetIntValue(ref text)));
        ORVResult result = TakeResult(ref payload, "Request product infos success", "Failed to request product infos.");
        if (result.IsSuccess()) ORVLog.Debug($"Product infos count : {products.Count}");
        callback.onProductInfos(products, result);
        ORVCallbackHandler.UnregisterCallback(handle);
    }

    public void onAppleProductInfosLoad(string? payload) => AnswerList<ORVStoreProductInfoCB, StoreProductInfo>(
        payload, "Apple store product", TakeStoreProduct, static (callback, list) => callback.onProductInfos(list));

    public void onGoogleProductInfosLoad(string? payload) => AnswerList<ORVGoogleProductInfoCB, GoogleProductInfo>(
        payload, "Google product", TakeGoogleProduct, static (callback, list) => callback.onProductInfos(list));

    public void onGoogleSubscriptionInfoLoad(string? payload) => AnswerList<ORVGoogleSubscriptionInfoCB, GoogleSubscriptionInfo>(
        payload, "Google Subscription", TakeGoogleSubscription, static (callback, list) => callback.OnSubscriptionInfo(list));

    /// <summary>Its callback stays for the next time.</summary>
    public void onAvailableAmountLoad(string? payload) => AnswerData(payload, GetLongValue, keepsCallback: true);

    /// <inheritdoc cref="onAvailableAmountLoad"/>
    public void onSubscriptionTransactions(string? payload) => AnswerData(payload, TakeTexts, keepsCallback: true);

    public void onSubscriptionNotification(string? payload) => AnswerData(payload, TakeTexts, keepsCallback: false);

    public void onRestoreSubscriptions(string? payload) =>
        AnswerData(payload, static (ref text) => TakeList(ref text, TakeAppstoreSubscription), keepsCallback: false);

    public void onItemDeliveryRequest(string? payload)
    {
        if (!Find(ref payload, out int handle, out ORVRequestItemDeliveryCB? callback)) return;
        long transactionId = GetLongValue(ref payload);
        List<ORVItemInfo> items = TakeList(ref payload, TakeItem);
        string? receipt = GetStringValue(ref payload);
        ORVResult result = TakeResult(ref payload, "Request item delivery success", "Failed to request item delivery.");
        if (result.IsSuccess()) ORVLog.Debug($"ItemInfos count : {items.Count}");
        callback.OnRequestItemDelivery(result, transactionId, items, receipt);
        ORVCallbackHandler.UnregisterCallback(handle);
    }

    /// <summary>An answer that is a list without a result.</summary>
    private static void AnswerList<TCallback, T>(string? payload, string what, EntryReader<T> read, Action<TCallback, List<T>> tell)
        where TCallback : class
    {
        if (!Find(ref payload, out int handle, out TCallback? callback)) return;
        List<T> list = TakeList(ref payload, read);
        ORVLog.Debug($"{what} count : {list.Count}");
        tell(callback, list);
        ORVCallbackHandler.UnregisterCallback(handle);
    }

    private static void AnswerData<T>(string? payload, EntryReader<T> read, bool keepsCallback)
    {
        if (!Find(ref payload, out int handle, out DataDelegate<T>? callback)) return;
        T data = read(ref payload);
        callback(ExtractORVResult(ref payload), data);
        if (!keepsCallback) ORVCallbackHandler.UnregisterCallback(handle);
    }

    private static List<T> TakeList<T>(ref string? payload, EntryReader<T> read)
    {
        List<T> list = [];
        for (int left = GetIntValue(ref payload); left > 0; left--) list.Add(read(ref payload));
        return list;
    }

    private static string TakeText(ref string? payload) => GetStringValue(ref payload) ?? "";
    private static List<string> TakeTexts(ref string? payload) => TakeList(ref payload, TakeText);

    private static ORVItemInfo TakeItem(ref string? payload) =>
        new(TakeText(ref payload), GetLongValue(ref payload), GetIntValue(ref payload), TakeText(ref payload), GetLongValue(ref payload));

    private static StoreProductInfo TakeStoreProduct(ref string? payload) => new()
    {
        mProductIdentifier = TakeText(ref payload),
        mPriceLocale = TakeText(ref payload),
        mPrice = TakeText(ref payload),
        mlocalizedDescription = TakeText(ref payload),
        mlocalizedTitle = TakeText(ref payload),
        mCurrencyCode = TakeText(ref payload),
        mCurrencyIsoCode = TakeText(ref payload),
    };

    private static GoogleProductInfo TakeGoogleProduct(ref string? payload) => new()
    {
        mProductId = TakeText(ref payload),
        mType = TakeText(ref payload),
        mPrice = TakeText(ref payload),
        mTitle = TakeText(ref payload),
        mDescription = TakeText(ref payload),
        mCurrencyCode = TakeText(ref payload),
        mPriceAmountMicro = TakeText(ref payload),
    };

    private static GoogleSubscriptionInfo TakeGoogleSubscription(ref string? payload) => new()
    {
        orderId = TakeText(ref payload),
        sku = TakeText(ref payload),
        purchaseTime = GetLongValue(ref payload),
        purchaseState = GetIntValue(ref payload),
        developerPayload = TakeText(ref payload),
        token = TakeText(ref payload),
        autoRenewing = TakeText(ref payload),
        signature = TakeText(ref payload),
    };

    private static AppstoreSubscriptionInfo TakeAppstoreSubscription(ref string? payload) => new()
    {
        transactionID = TakeText(ref payload),
        originalTransactionID = TakeText(ref payload),
        memberNO = GetLongValue(ref payload),
        productID = TakeText(ref payload),
    };
}
