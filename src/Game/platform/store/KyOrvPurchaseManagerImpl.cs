/*
 * Runs a purchase through payment, delivery and the game server, then tells the caller the
 * outcome. Purchase starts at the payment and InitializeItemDelivery at the delivery; both lead
 * through RequestDelivery to Enqueue. HandleFirst judges the delivery at the head of the queue,
 * Charge sends it to the game server, and FinishFirst removes it, reports through Tell and starts
 * the next. A Caller carries the callbacks along this path, so setting new ones doesn't affect
 * requests already under way.
 */
using message;
using Network.WebSocket;
using static Vandrix.KyOrvPurchaseManager;
using static Vandrix.KyOrvPurchaseManagerImpl.EItemPurchaseDeliveryResult;

namespace Vandrix;

/// <summary>
/// Takes a purchase from the store's receipt to the player's account. Each request keeps the callbacks that were set when it began, and
/// one delivery at a time is on its way to the game server.
/// </summary>
public sealed class KyOrvPurchaseManagerImpl
{
    /// <summary>
    /// Counting starts at 1, so a default value of 0 is none of these. A failed payment is told as
    /// DELIVERY_FAIL, with the store's result beside it.
    /// </summary>
    public enum EItemPurchaseDeliveryResult
    {
        STORE_PURCHASE_SUCCESS = 1, STORE_PURCHASE_FAIL, DELIVERY_SUCCESS, DELIVERY_ORV_RESULT_CODE_NOT_LOGIN, DELIVERY_FAIL,
        DELIVERY_CANCEL, DELIVERY_EMPTY, SERVER_PURCHASE_SUCCESS, SERVER_PURCHASE_FAIL,
    }

    private const string DeviceType = "ANDROID";

    /// <summary>The first one is being handled.</summary>
    private readonly Queue<(Delivery Delivery, Caller Caller)> m_deliveries = [];
    /// <summary>
    /// Transactions the game server has accepted during this instance's life. One that turns up
    /// again is told as DELIVERY_EMPTY and isn't charged twice.
    /// </summary>
    private readonly HashSet<long> m_answeredTransactions = [];
    private PurchaseInfoCallback? m_purchaseInfoCallbackHandle;
    private DgGpPurchaseCallback? m_purchaseCallbackHandle;
    private bool m_isPurchasing;

    /// <summary>
    /// A reset drops the instance with its queue, callbacks and answered transactions; Initialize
    /// then builds a fresh one.
    /// </summary>
    static KyOrvPurchaseManagerImpl() => Loop.WasReset += static () => Instance = null;

    public static KyOrvPurchaseManagerImpl? Instance { get; private set; }

    public static KyOrvPurchaseManagerImpl Initialize() => Instance ??= new KyOrvPurchaseManagerImpl();
    public static bool IsPurchasing() => Instance is { m_isPurchasing: true };

    public void SetPurchaseInfoCallback(PurchaseInfoCallback? callback) => m_purchaseInfoCallbackHandle = callback;
    public void SetDgGpPurchaseCallback(DgGpPurchaseCallback? callback) => m_purchaseCallbackHandle = callback;

    public bool Purchase(KyMasterDataPurchaseRecord purchase, DgGpPurchaseCallback? aCallback, KyOrvPurchaseCb.OnPurchaseCb? onPurchase)
    {
        if (purchase.id_aos.Length == 0) return false;
        m_purchaseCallbackHandle = aCallback;
        m_isPurchasing = true;
        // Has to follow the assignment of the callback, because PresentCaller copies the fields as
        // they are now.
        Caller buyer = PresentCaller(isBuyer: true);
        ORVPayment.Purchase(purchase.id_aos, new KyOrvPurchaseCb(purchase.id_aos, onPurchase, result => OnPurchaseEnd(result, buyer)));
        return true;
    }

    public void InitializeItemDelivery(DgGpPurchaseCallback? aCallback)
    {
        m_purchaseCallbackHandle = aCallback;
        RequestDelivery(PresentCaller(isBuyer: false));
    }

    public void OnPurchaseEnd(ORVResult aResult) => OnPurchaseEnd(aResult, PresentCaller(isBuyer: true));

    public void OnRequestItemDeliveryEnd(
        ORVResult aResult, long aTransactionId, List<ORVItemDelivery.ORVItemInfo>? aItemInfoList, string? aReceipt) =>
        Enqueue(new Delivery(aResult, aTransactionId, aItemInfoList ?? [], aReceipt ?? ""), PresentCaller(isBuyer: false));

    private static ReqChargeItem RequestOf(Delivery delivery)
    {
        var request = new ReqChargeItem
        {
            delivery_tx_id = delivery.TransactionId,
            delivery_recepit = delivery.Receipt,
            deviceType = DeviceType,
            deviceInfo = "model:" + SystemInfo.DeviceModel,
            osInfo = SystemInfo.OperatingSystem,
        };
        request.item_list.AddRange(delivery.Items.Select(static item =>
            new OrvItemInfo { itemId = item.GetItemId(), itemSequence = item.GetItemSequence(), quantity = item.GetQuantity() }));
        return request;
    }

    private Caller PresentCaller(bool isBuyer) => new(m_purchaseInfoCallbackHandle, m_purchaseCallbackHandle, isBuyer);

    private void OnPurchaseEnd(ORVResult result, Caller buyer)
    {
        if (result.IsSuccess()) RequestDelivery(buyer);
        else Tell(buyer, DELIVERY_FAIL, null, result);
    }

    private void RequestDelivery(Caller caller) =>
        ORVItemDelivery.RequestItemDelivery(new KyOrvItemDeliveryCb(delivery => Enqueue(delivery, caller)));

    private void Enqueue(Delivery delivery, Caller caller)
    {
        m_deliveries.Enqueue((delivery, caller));
        // A count of 1 means that nothing was under way. HandleFirst only peeks, so a delivery
        // stays counted while the server is asked, and later ones wait behind it.
        if (m_deliveries.Count == 1) HandleFirst();
    }

    private void HandleFirst()
    {
        (Delivery delivery, Caller caller) = m_deliveries.Peek();
        if (!delivery.Result.IsSuccess())
        {
            bool isSignedOut = delivery.Result.GetCode() == ORVResult.ORVResultCode.ORV_RESULT_CODE_NOT_LOGIN;
            FinishFirst(isSignedOut ? DELIVERY_ORV_RESULT_CODE_NOT_LOGIN : DELIVERY_FAIL, null);
            return;
        }
        caller.OnItems?.Invoke(delivery.Items);
        // While the player is in the store, what is paid there is left to that purchase's own delivery.
        bool isAnothers = m_answeredTransactions.Contains(delivery.TransactionId) || (m_isPurchasing && !caller.IsBuyer);
        // The items callback has already run by now, so it also hears of deliveries that end here
        // as DELIVERY_EMPTY.
        if (delivery.Items.Count == 0 || delivery.Receipt.Length == 0 || isAnothers) FinishFirst(DELIVERY_EMPTY, null);
        else Charge(delivery);
    }

    /// <summary>The platform keeps the receipt until the game server has answered for it.</summary>
    private void Charge(Delivery delivery) => ObservableSocket.Request(RequestOf(delivery)).Subscribe(response =>
    {
        // Must come before FinishFirst, which may go straight on to the next delivery. If
        // transaction 7 is queued twice, the second finds 7 here and isn't sent. After a failed
        // request 7 isn't added, so it can be tried again.
        m_answeredTransactions.Add(delivery.TransactionId);
        ORVItemDelivery.FinishItemDelivery(delivery.TransactionId, delivery.Items.ConvertAll(static item => item.GetItemSequence()));
        FinishFirst(SERVER_PURCHASE_SUCCESS, response);
    }, _ => FinishFirst(SERVER_PURCHASE_FAIL, null));

    private void FinishFirst(EItemPurchaseDeliveryResult outcome, ResChargeItem? response)
    {
        (Delivery delivery, Caller caller) = m_deliveries.Dequeue();
        // Read before the callback runs, because the callback may queue a delivery. If the queue
        // was empty, Enqueue starts that one itself, and a later reading would start it twice. The
        // finally keeps the queue moving even when the callback throws.
        bool hasNext = m_deliveries.Count > 0;
        try { Tell(caller, outcome, response, delivery.Result); }
        finally
        {
            if (hasNext) HandleFirst();
        }
    }

    private void Tell(Caller caller, EItemPurchaseDeliveryResult outcome, ResChargeItem? response, ORVResult result)
    {
        // Cleared before the callback, so that a new Purchase begun inside it keeps its own flag.
        if (caller.IsBuyer) m_isPurchasing = false;
        caller.OnOutcome?.Invoke(outcome, response, result);
    }

    /// <param name="IsBuyer">the request began with a payment</param>
    private sealed record Caller(PurchaseInfoCallback? OnItems, DgGpPurchaseCallback? OnOutcome, bool IsBuyer);
}
