using Zt.Orv;
using static Zt.Orv.NativePluginUtil.StringBuilder;

namespace Vandrix;

/// <summary>A product of the platform's own catalogue.</summary>
public sealed class ORVPaymentProductInfo : OrvBaseDisposable
{
    public string productID, productName, productDescription, poductInformation, currency;
    public double price;
    public string validStartDate, validEndDate;
    public List<ORVPaymentItemInfo> itemInfos = [];

    /// <summary>Copies the native object, and releases it.</summary>
    public ORVPaymentProductInfo(int index)
    {
        using var native = new NativeOrvPaymentProductInfo(index);
        productID = native.Text("getProductId");
        productName = native.Text("getProductName");
        productDescription = native.Text("getProductDescription");
        poductInformation = native.Text("getProductInformation");
        currency = native.Text("getCurrency");
        price = native.Number("getPrice");
        validStartDate = native.Text("getValidStartDate");
        validEndDate = native.Text("getValidEndDate");
        ReadItems(native.Text("getItemInfos"));
    }

    public string GetProductID() => productID;
    public string GetProductName() => productName;
    public string GetProductDescription() => productDescription;
    public string GetProductInformation() => poductInformation;
    public string GetCurrency() => currency;
    public double GetPrice() => price;
    public string GetValidStartDate() => validStartDate;
    public string GetValidEndDate() => validEndDate;
    public List<ORVPaymentItemInfo> GetItemInfoList() => itemInfos;

    private void ReadItems(string? text)
    {
        string Text() => GetStringValue(ref text) ?? "";
        int Number() => GetIntValue(ref text);
        for (int left = Number(); left > 0; left--)
            itemInfos.Add(new ORVPaymentItemInfo(Text(), Text(), Number(), Number(), Text(), Text(), Number()));
    }
}
