/*
 * Loads the store's prices and brings the player what was paid for but not delivered.
 * RequestItemDelivery asks after the login and at each return to the app, the answer comes to
 * OnRequestItemDelivery, and the purchase manager passes its response on to OnDelivered.
 */
using Main.CacheData;
using Main.Common;
using Main.Shop;
using message;
using static Vandrix.KyOrvPurchaseManagerImpl;

namespace Main;

// The store: its prices, and what was paid for there and has not arrived.
public sealed partial class MainControl : ORVItemDelivery.ORVRequestItemDeliveryCB
{
    /// <summary>
    /// Needs KyMasterDataPurchase to be loaded, as OnDelivered makes sure of. An item id that is
    /// not in the table records nothing.
    /// </summary>
    public static void AnalyzeDeliveryInfoCoroutine(string itemId)
    {
        if (KyMasterDataPurchase.GetRecordByItemId(itemId) is not { } pack) return;
        FoxUtility.foxRecord(FoxUtility.FoxFlg.PURCHASE, $"{pack.price}");
        PurchaseAgeUtility.SaveAdditionalCharge(pack.price);
    }

    public static void getStoreInfo() => KyOrvStoreInfo.Instance().LoadGoogleProductInfo(
        [.. KyMasterDataPurchase.GetBmList(onSaleOnly: true).Select(static product => product.id_aos)],
        ObservableUserData.SetAosProductInfoList);

    /// <summary>Asks the store what its gems cost. Without an answer the shop shows the table's prices.</summary>
    public void LoadStoreInfo() =>
        ObservableMasterData.Load<KyMasterDataPurchase>().Subscribe(static _ => getStoreInfo(), static _ => { }).BindTo(this);

    public void OnRequestItemDelivery(
        ORVResult? result, long transactionId, List<ORVItemDelivery.ORVItemInfo>? itemInfoList, string? receipt)
    {
        if (result is null) return;
        KyOrvPurchaseManagerImpl manager = Initialize();
        manager.SetPurchaseInfoCallback(null);
        // Set before OnRequestItemDeliveryEnd is called, because the response to that call comes
        // back through this callback.
        manager.SetDgGpPurchaseCallback((_, response, _) =>
        {
            if (response is null || this == null) return;
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN).Subscribe(_ => OnDelivered(response), static _ => { }).BindTo(this);
        });
        manager.OnRequestItemDeliveryEnd(result, transactionId, itemInfoList, receipt);
    }

    /// <summary>Before the player is logged in there is no account to deliver to.</summary>
    private void RequestItemDelivery()
    {
        if (ObservableUserData.User is not null) ORVItemDelivery.RequestItemDelivery(this);
    }

    private void OnDelivered(ResChargeItem response)
    {
        PurchaseReceipt.Store(response);
        if (viewShop is ShopMenuView shop) shop.refresh();
        // With an empty or missing list the work ends here: the receipt is stored and an open shop
        // refreshed, but no charge is recorded and no completion shown.
        if (response.successList is not [var itemId, ..]) return;
        ObservableMasterData.Load<KyMasterDataPurchase>()
            .Subscribe(_ => AnalyzeDeliveryInfoCoroutine(itemId), static _ => { }).BindTo(this);
        PurchaseReceipt.ShowCompletion(response);
    }
}
