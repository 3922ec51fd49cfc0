namespace Vandrix;

/// <summary>A product, as the other kind of store describes it.</summary>
public sealed class GoogleProductInfo
{
    public string mProductId = "", mType = "", mPrice = "", mTitle = "", mDescription = "", mCurrencyCode = "", mPriceAmountMicro = "";
}
