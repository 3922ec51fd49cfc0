using System.Globalization;

namespace Vandrix;

/// <summary>Buys in the platform's store, lists what it sells, and takes what was paid for.</summary>
public sealed class PurchaseExample : FamilyExample, ORVPayment.ORVPurchaseCB, ORVPayment.ORVProductInfosCB,
    ORVPayment.ORVStoreProductInfoCB, ORVPayment.ORVGoogleProductInfoCB, ORVItemDelivery.ORVRequestItemDeliveryCB
{
    /// <summary>The stores whose purchases name the player's role; the last two also want its level and server.</summary>
    private static readonly string[] s_roleMarkets = ["CU", "CI"], s_serverMarkets = ["CX", "CA"];

    public string purchaseProductId = "product_id", storeProductId = "product_id", googlePromoProductId = "product_id";
    public long deliveryTxId;
    public string itemSeq1 = "", itemSeq2 = "";

    public void OnPurchase(ORVResult result) => Show(result);

    public void onProductInfos(List<ORVPaymentProductInfo> productInfos, ORVResult result)
    {
        Show(result, ("Total count", productInfos.Count));
        if (!result.IsSuccess()) return;
        foreach (ORVPaymentProductInfo product in productInfos) Describe(product);
    }

    public void onProductInfos(List<StoreProductInfo> storeProductInfoList)
    {
        Show("");
        Add("Product count", storeProductInfoList.Count);
        foreach (StoreProductInfo product in storeProductInfoList)
        {
            Add("Product ID", product.mProductIdentifier);
            Add("Title", product.mlocalizedTitle);
            Add("Desc.", product.mlocalizedDescription);
            Add("Price", product.mPrice + product.mCurrencyCode);
            Add("Price locale", product.mPriceLocale);
        }
    }

    public void onProductInfos(List<GoogleProductInfo> googleProductInfoList)
    {
        Show("");
        Add("Product count", googleProductInfoList.Count);
        foreach (GoogleProductInfo product in googleProductInfoList)
        {
            Add("Product ID", product.mProductId);
            Add("Title", product.mTitle);
            Add("Desc.", product.mDescription);
            Add("Price", product.mPrice + product.mCurrencyCode);
            Add("Type", product.mType);
            Add("Price amount(micro)", product.mPriceAmountMicro);
        }
    }

    public void OnRequestItemDelivery(
        ORVResult? result, long transactionId, List<ORVItemDelivery.ORVItemInfo>? itemInfoList, string? receipt)
    {
        if (result is null) return;
        Show(result, ("Delivery transaction ID", transactionId), ("Total count", itemInfoList?.Count), ("Receipt", receipt));
        if (!result.IsSuccess()) return;
        deliveryTxId = transactionId;
        foreach (ORVItemDelivery.ORVItemInfo item in itemInfoList ?? [])
        {
            Add("Item ID", item.GetItemId());
            Add("Item Seq", item.GetItemSequence());
            Add("Quantity", item.GetQuantity());
            Add("Sent member No", item.GetSentMemberNo());
            Add("Store ID", item.GetStoreId());
        }
    }

    protected override void DrawFamily()
    {
        ORVGUI.LabelAndTextField("Product ID", ref purchaseProductId);
        if (ORVGUI.Button("Purchase") && purchaseProductId.Length > 0) Purchase();
        if (ORVGUI.Button("Request\n product info")) ORVPayment.LoadProductInfos(this);
        if (ORVGUI.Button("Get\n purchase info"))
            Show(ORVPayment.GetPurchaseInfo() is { Length: > 0 } info ? info : "Not exit purchase info");

        ORVGUI.LabelAndTextField("Product ID", ref storeProductId);
        if (ORVGUI.Button("Request Google\n product info") && storeProductId.Length > 0)
            ORVPayment.LoadGoogleIabProductInfos([storeProductId], this);
        ORVGUI.LabelAndTextField("Product ID", ref googlePromoProductId);
        if (ORVGUI.Button("Redeem with\n Google Promotion") && googlePromoProductId.Length > 0)
            ORVPayment.Redeem([googlePromoProductId], result => Show(result));

        if (ORVGUI.Button("Request\n item delivery")) ORVItemDelivery.RequestItemDelivery(this);
        ORVGUI.LabelAndTextField("Item sequence 1", ref itemSeq1);
        ORVGUI.LabelAndTextField("Item sequence 2", ref itemSeq2);
        if (ORVGUI.Button("Finish\n item delivery")) FinishDelivery();
    }

    private void Purchase()
    {
        string? market = ORVConfiguration.MarketCode;
        bool wantsServer = s_serverMarkets.Contains(market), wantsRole = wantsServer || s_roleMarkets.Contains(market);
        if (wantsRole && GetComponent<ORVExample>()!.exampleType == ORVExample.ExampleType.China)
        {
            string server = wantsServer ? ",\"roleLevel\":\"1\",\"serverId\":\"1\",\"serverName\":\"test\"" : "";
            ORVPayment.Purchase(purchaseProductId, $"{{\"roleId\":\"1\",\"roleName\":\"test\"{server}}}", this);
        }
        else ORVPayment.Purchase(purchaseProductId, this);
    }

    private void FinishDelivery()
    {
        if (deliveryTxId == 0) return;
        List<long> items = [];
        foreach (string text in (string[])[itemSeq1, itemSeq2])
            if (long.TryParse(text, CultureInfo.InvariantCulture, out long item)) items.Add(item);
        if (items.Count > 0) ORVItemDelivery.FinishItemDelivery(deliveryTxId, items);
    }

    private void Describe(ORVPaymentProductInfo product)
    {
        Add("ID", product.GetProductID());
        Add("Name", product.GetProductName());
        Add("Info", product.GetProductInformation());
        Add("Description", product.GetProductDescription());
        Add("Price", product.GetPrice());
        Add("Currency", product.GetCurrency());
        Add("Valid date", $"{product.GetValidStartDate()} ~ {product.GetValidEndDate()}");
        foreach (ORVPaymentItemInfo item in product.GetItemInfoList())
        {
            Add("Item ID", item.GetItemID(), isChild: true);
            Add("Item name", item.GetItemName(), isChild: true);
            Add("Item info", item.GetItemInfomation(), isChild: true);
            Add("Item desc", item.GetItemDescription(), isChild: true);
            Add("Provide type", item.GetItemProvideType(), isChild: true);
            Add("Item quantity", item.GetItemQuantity(), isChild: true);
            Add("Item use type", item.GetItemUseType(), isChild: true);
        }
    }
}
