namespace Vandrix;

/// <summary>Hears how one payment in the store has ended.</summary>
/// <param name="goOn">takes the result after <paramref name="onPurchaseCb"/> has heard it</param>
public sealed class KyOrvPurchaseCb(string productId, KyOrvPurchaseCb.OnPurchaseCb? onPurchaseCb, Action<ORVResult> goOn)
    : ORVPayment.ORVPurchaseCB
{
    /// <param name="purchase">none when the table has no such product on sale</param>
    public delegate void OnPurchaseCb(ORVResult result, KyMasterDataPurchaseRecord? purchase);

    public void OnPurchase(ORVResult result)
    {
        onPurchaseCb?.Invoke(result, KyMasterDataPurchase.GetRecordByProductId(productId));
        goOn(result);
    }
}
