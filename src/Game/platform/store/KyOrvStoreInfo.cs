/*
 * Asks the payment service for product details and passes the answers on to the game. Each Load
 * method stores its callback and hands this object over as the listener, and the onProductInfos
 * overload for the answer's type calls the stored one. Since the shared instance has a single
 * callback for each kind, an answer to an earlier question reaches the newer callback.
 */
namespace Vandrix;

/// <summary>Asks the stores about their products. Of each kind of question, the last one's callback hears the answers.</summary>
public sealed class KyOrvStoreInfo : ORVPayment.ORVProductInfosCB, ORVPayment.ORVStoreProductInfoCB, ORVPayment.ORVGoogleProductInfoCB
{
    public delegate void IosCallBack(List<StoreProductInfo> products);
    public delegate void AosCallBack(List<GoogleProductInfo> products);
    public delegate void OrvCallBack(List<ORVPaymentProductInfo> products);

    private static KyOrvStoreInfo? s_instance;

    private IosCallBack? iosCallBack;
    private AosCallBack? aosCallBack;
    private OrvCallBack? orvCallBack;

    static KyOrvStoreInfo() => Loop.WasReset += static () => s_instance = null;

    public static KyOrvStoreInfo Instance() => s_instance ??= new KyOrvStoreInfo();

    public void LoadOrvStoreInfo(OrvCallBack? callback)
    {
        orvCallBack = callback;
        ORVPayment.LoadProductInfos(this);
    }

    public void LoadAppleProductInfo(string storeProductId, IosCallBack? callback) =>
        LoadAppleProductInfo(ListOf(storeProductId), callback);

    /// <summary>Without products nothing is asked, and no answer comes.</summary>
    public void LoadAppleProductInfo(List<string>? productIdList, IosCallBack? callback)
    {
        // Replaced even when the list is null or empty and nothing is asked, so an answer still on
        // its way goes to this callback.
        iosCallBack = callback;
        if (!productIdList.IsNullOrEmpty()) ORVPayment.LoadStoreProductInfos(productIdList, this);
    }

    public void LoadGoogleProductInfo(string storeProductId, AosCallBack? callback) =>
        LoadGoogleProductInfo(ListOf(storeProductId), callback);

    /// <inheritdoc cref="LoadAppleProductInfo(List{string}, IosCallBack)"/>
    public void LoadGoogleProductInfo(List<string>? productIdList, AosCallBack? callback)
    {
        aosCallBack = callback;
        if (!productIdList.IsNullOrEmpty()) ORVPayment.LoadGoogleIabProductInfos(productIdList, this);
    }

    public void onProductInfos(List<StoreProductInfo> storeProductInfoList) => iosCallBack?.Invoke(storeProductInfoList);
    public void onProductInfos(List<GoogleProductInfo> googleProductInfoList) => aosCallBack?.Invoke(googleProductInfoList);

    /// <summary>
    /// A failed result is dropped without a word to the callback, so a caller that waits for an
    /// answer needs its own way out.
    /// </summary>
    public void onProductInfos(List<ORVPaymentProductInfo> productInfos, ORVResult result)
    {
        if (result.IsSuccess()) orvCallBack?.Invoke(productInfos);
    }

    /// <summary>
    /// An empty ID gives an empty list, which the list overloads take as nothing to ask.
    /// </summary>
    private static List<string> ListOf(string productId) => productId.Length > 0 ? [productId] : [];
}
