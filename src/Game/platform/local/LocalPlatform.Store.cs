using System.Reactive.Linq;
using Main.CacheData;
using static Vandrix.KyMasterDataText;
using static Vandrix.ORVResult.ORVResultCode;
using static Vandrix.TEXT_ID_PURCHASE;
using static Zt.Orv.NativePluginUtil.StringBuilder;

namespace Zt.Orv.Local;

/// <summary>The calls of the purchase family: a store that sells the rows of the purchase table, and takes no money for them.</summary>
public sealed partial class LocalPlatform
{
    private const string StoreId = "local", Currency = "JPY";
    private const int Micros = 1_000_000, Confirmed = 1;

    /// <summary>So that a receipt stays short. Further ones come with the next delivery.</summary>
    private const int ItemsPerDelivery = 10;

    private readonly Dictionary<int, KyMasterDataPurchaseRecord> m_products = [];
    private bool m_isGambling;

    private static string PriceOf(KyMasterDataPurchaseRecord product) => $"¥{product.price:N0}";
    private static string NameOf(KyMasterDataPurchaseRecord product) => GetText(TEXT_GROUP_INDEX.PURCHASE, product.text_name);
    private static string InfoOf(KyMasterDataPurchaseRecord product) => GetText(TEXT_GROUP_INDEX.PURCHASE, product.text_info);

    private static object[] StoreResult(int code) => [ORVResult.ORVResultDomain.PAYMENTSERVICE, code, 0, Trouble.NameOf(code)];

    private static List<T> TakeList<T>(ref string? message, Func<string?, (T Entry, string? Others)> take)
    {
        List<T> list = [];
        for (int left = GetIntValue(ref message); left > 0; left--)
        {
            (T entry, message) = take(message);
            list.Add(entry);
        }
        return list;
    }

    private object? PurchaseGet(int key, string? message) => key switch
    {
        PurchaseGetters.PurchaseInfo => null,
        PurchaseGetters.RedeemBroadcast => false,
        PurchaseGetters.CloseService => true,
        PurchaseGetters.FinishDelivery => FinishDelivery(message),
        PurchaseGetters.IsGambling => m_isGambling,
        _ => throw Unknown("orvPurchaseGet", key),
    };

    private void AnswerPurchase(int key, Request request, string? message)
    {
        switch (key)
        {
            case PurchaseCalls.Purchase or PurchaseCalls.PurchaseWithData: Sell(request, GetStringValue(ref message), m_member.No); break;
            case PurchaseCalls.PurchaseFor: Sell(request, GetStringValue(ref message), GetLongValue(ref message)); break;
            case PurchaseCalls.ProductInfos: WithCatalogue(() => ListProducts(request)); break;
            case PurchaseCalls.GoogleProductInfos: WithCatalogue(() => DescribeProducts(request, message)); break;
            case PurchaseCalls.ItemDelivery: Deliver(request); break;
            case PurchaseCalls.SetGambling: m_isGambling = GetBoolValue(ref message); break;
            // This store has no codes to redeem, no subscriptions and no wallet.
            case PurchaseCalls.Redeem: Send("onCompleted", [request.Handle, .. StoreResult(ORV_RESULT_CODE_NOT_SUPPORTED_FUNCTION)]); break;
            case PurchaseCalls.GoogleSubscriptions: Send("onGoogleSubscriptionInfoLoad", request.Handle, 0); break;
            case PurchaseCalls.AvailableAmount: Send("onAvailableAmountLoad", [request.Handle, 0L, .. StoreResult(0)]); break;
            default: throw Unknown("orvPurchaseCall", key);
        }
    }

    /// <summary>A catalogue that cannot be loaded is an empty one.</summary>
    private void WithCatalogue(Action answer) =>
        Streams.WhenAll(ObservableMasterData.Load<KyMasterDataPurchase>(), ObservableMasterData.LoadText(TEXT_GROUP_INDEX.PURCHASE))
            .Subscribe(_ => answer(), _ => answer())
            .BindTo(this);

    private void ListProducts(Request request)
    {
        List<int> indexes = [];
        foreach (KyMasterDataPurchaseRecord product in KyMasterDataPurchase.GetOnSaleList())
        {
            m_products[m_nextObject] = product;
            indexes.Add(m_nextObject++);
        }
        Send("onProductInfosLoad", [request.Handle, indexes, .. StoreResult(0)]);
    }

    private Reference ProductObject(int index) => new((getter, _) => (getter, m_products[index]) switch
    {
        ("getProductId", var product) => product.id_aos,
        ("getProductName", var product) => NameOf(product),
        ("getProductDescription", var product) => InfoOf(product),
        ("getProductInformation", var product) => PriceOf(product),
        ("getCurrency", _) => Currency,
        ("getPrice", var product) => (double)product.price,
        ("getValidStartDate", var product) => new DateTime(product.start).ToString(ORVCallbackManager.TimeFormat),
        ("getValidEndDate", var product) => new DateTime(product.end).ToString(ORVCallbackManager.TimeFormat),
        ("getItemInfos", var product) => MakeMessage(1, product.itemId, NameOf(product), 0, 0, InfoOf(product), "", product.param1),
        _ => throw Unknown(OrvNativeBridge.ProductInfoClass, getter),
    });

    private void DescribeProducts(Request request, string? message)
    {
        List<string?> ids = TakeList(ref message, static text => (GetStringValue(ref text), text));
        KyMasterDataPurchaseRecord[] products = [.. KyMasterDataPurchase.GetOnSaleList().Where(product => ids.Contains(product.id_aos))];
        IEnumerable<string> fields = products.SelectMany(static product => (string[])
            [product.id_aos, "inapp", PriceOf(product), NameOf(product), InfoOf(product), Currency, $"{(long)product.price * Micros}"]);
        Send("onGoogleProductInfosLoad", [request.Handle, products.Length, .. fields]);
    }

    private void Sell(Request request, string? productId, long receiver) => WithCatalogue(() =>
    {
        void End(int code) => Send("onPurchase", [request.Handle, .. StoreResult(code)]);

        if (Refusal(request, Trouble.Purchase) is not 0 and var refusal) End(refusal);
        else if (KyMasterDataPurchase.GetRecordByProductId(productId ?? "") is not { } product) End(StoreCodes.UnknownProduct);
        else ShowSheet(product).Subscribe(isConfirmed => End(isConfirmed ? Book(product, receiver) : StoreCodes.Cancelled)).BindTo(this);
    });

    private IObservable<bool> ShowSheet(KyMasterDataPurchaseRecord product) => Ask("LOCAL_STORE", sheet =>
    {
        sheet.TitleText = GetText(TX_STORE_TITLE);
        sheet.BodyText = $"{NameOf(product)}\n{PriceOf(product)}\n{GetText(TX_STORE_NO_MONEY)}";
        sheet.AddButton(GetText(TX_STORE_CANCEL), Cancelled, true);
        sheet.AddButton(GetText(TX_STORE_BUY), Confirmed, false);
    }).Select(static answer => answer == Confirmed);

    private int Book(KyMasterDataPurchaseRecord product, long receiver) =>
        LocalOrders.Add(product.itemId, m_member.No, receiver) ? 0 : ORV_RESULT_CODE_INTERNAL_ERROR;

    /// <summary>The same items have the same transaction id.</summary>
    private void Deliver(Request request)
    {
        int code = Refusal(request, Trouble.Delivery);
        LocalOrders.Order[] orders = code == 0 ? [.. LocalOrders.Of(m_member.No).Take(ItemsPerDelivery)] : [];
        long transactionId = orders.Aggregate(0L, static (id, order) => id ^ order.Sequence);
        IEnumerable<object> items = orders.SelectMany(static order => (object[])[order.ItemId, order.Sequence, 1, StoreId, order.Buyer]);
        string receipt = orders.Length == 0
            ? ""
            : StoreReceipt.Of($"{m_member.No}", orders.Select(static order => (order.ItemId, order.Sequence, 1)));
        Send("onItemDeliveryRequest", [request.Handle, transactionId, orders.Length, .. items, receipt, .. StoreResult(code)]);
    }

    private bool FinishDelivery(string? message)
    {
        GetLongValue(ref message);
        List<long> sequences = TakeList(ref message, static text => (GetLongValue(ref text), text));
        return Trouble.Read().CodeOf(Trouble.Finish) == 0 && LocalOrders.Finish(m_member.No, sequences);
    }
}
