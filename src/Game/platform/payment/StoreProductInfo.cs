namespace Vandrix;

/// <summary>A product, as the one kind of store describes it.</summary>
public sealed class StoreProductInfo
{
    public string mProductIdentifier = "", mPriceLocale = "", mPrice = "", mlocalizedDescription = "", mlocalizedTitle = "";
    public string mCurrencyCode = "", mCurrencyIsoCode = "";
}
