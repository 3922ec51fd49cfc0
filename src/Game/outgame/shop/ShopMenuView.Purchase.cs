/*
 * Takes one pack from the tap to the gems, with the purchase field as the state that all steps
 * share. ChargeItem starts it: without UseOrv a confirmation leads to SendRequest, otherwise
 * earlier deliveries are asked for and come back through OnRequestItemDelivery to
 * OnPendingDelivered, which decides whether to go on. OrvPurchase and OnLimitChecked then lead to
 * OpenStore, and OnPurchased finishes. A path that stops must call EndPurchase, or the screen
 * stays blocked and ChargeItem ignores further taps.
 */
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;
using packet;
using static Vandrix.KyMasterDataText;
using static Vandrix.KyOrvPurchaseManagerImpl;
using static Vandrix.KyOrvPurchaseManagerImpl.EItemPurchaseDeliveryResult;
using static Vandrix.MASTER_VDX_DEFINE_PURCHASE;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Shop;

// One purchase: what was paid for earlier is delivered, the server allows the pack, the store takes the payment, the server gives the gems.
public sealed partial class ShopMenuView : ORVItemDelivery.ORVRequestItemDeliveryCB
{
    /// <summary>The pack that is being bought. Until that has ended, no other purchase begins and the screen is not left.</summary>
    private KyMasterDataPurchaseRecord? purchase;

    public bool isPurchasing => purchase is not null;

    public void ChargeItem(int purchaseId)
    {
        // A tap during a purchase, an unknown id and a pack that is not sold for cash are all
        // passed over without a message.
        if (isPurchasing || KyMasterDataPurchase.GetRecordById(purchaseId) is not { price_type: (int)BY_CASH } pack) return;
        if (!KyGameStatus.Instance.UseOrv)
        {
            OutgameDialogManager.Instance.ShowConfirmDialog(
                GetText(TX_HOME_COMMON_CONFIRM), GetText(TX_HOME_PURCHASE_CONFIRM_BITMONEY00), () => SendRequest(purchaseId),
                GetText(TX_HOME_COMMON_OK), GetText(TX_HOME_COMMON_CANCEL));
            return;
        }
        // Set before the requests go out, because OnPendingDelivered learns from this field which
        // pack to go on with.
        BeginPurchase(pack);
        // The server's status check is made only if param1 is above 0; a missing record also skips
        // it.
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.PURCHASE_CONFIG) is not { param1: > 0 })
        {
            ORVItemDelivery.RequestItemDelivery(this);
            return;
        }
        ObservableSocket.Request(new ReqCheckAppChargeStatus()).Subscribe(status =>
        {
            if (status.isChargeOk) ORVItemDelivery.RequestItemDelivery(this);
            else EndWithError(GetText(TX_HOME_PURCHASE_NA_PLATFORM));
        }, _ => EndPurchase()).BindTo(this);
    }

    /// <summary>
    /// Sets the callback before handing the delivery over, so that its outcome reaches
    /// OnPendingDelivered and the purchase can go on from there.
    /// </summary>
    public void OnRequestItemDelivery(
        ORVResult? result, long transactionId, List<ORVItemDelivery.ORVItemInfo>? itemInfoList, string? receipt)
    {
        if (result is null) return;
        KyOrvPurchaseManagerImpl manager = Initialize();
        manager.SetDgGpPurchaseCallback(OnPendingDelivered);
        manager.OnRequestItemDeliveryEnd(result, transactionId, itemInfoList, receipt);
    }

    /// <summary>Asks the server whether a limited pack can still be bought.</summary>
    /// <param name="action">gets the server's result, and is called only if it can</param>
    public void CheckRequest(int purchaseId, Action<int> action) =>
        ObservableSocket.Request(new ReqCheckLimitedPurchase { purchaseId = purchaseId }).Subscribe(answer =>
        {
            // Only 0 lets the purchase go on, so the action gets 0 whenever it runs. Any other
            // result ends the purchase without a message.
            if (answer.resultId != 0)
            {
                EndPurchase();
                return;
            }
            ObservableUserData.SetLimitedPurchaseList(answer.limitedPurchaseList);
            refresh();
            action(answer.resultId);
        }, EndWithRefusal).BindTo(this);

    /// <summary>Checks the month's limit, and opens the store.</summary>
    public void OrvPurchase(int purchaseId)
    {
        // The id must be that of a known pack, as the record is used without a check.
        KyMasterDataPurchaseRecord pack = KyMasterDataPurchase.GetRecordById(purchaseId)!;
        BeginPurchase(pack);
        // A pack priced in BY_BITMONEY skips the monthly check.
        if (pack.price_type == (int)BY_BITMONEY)
        {
            OpenStore(pack);
            return;
        }
        var request = new ReqCheckPurchase
        {
            purchaseId = purchaseId,
            age = PurchaseAgeUtility.LoadPurchaseAgeIndex(),
            clientMonthlyPurchase = PurchaseAgeUtility.GetCurrentMonthTotalCharge(),
        };
        ObservableSocket.Request(request).Subscribe(answer => OnLimitChecked(pack, answer), EndWithRefusal).BindTo(this);
    }

    /// <summary>The developers' purchase, without a store.</summary>
    public void SendRequest(int purchaseId)
    {
        KyMasterDataPurchaseRecord pack = KyMasterDataPurchase.GetRecordById(purchaseId)!;
        BeginPurchase(pack);
        ObservableSocket.Request(new ReqChargeItem { purchaseId = purchaseId }).Subscribe(answer =>
        {
            EndPurchase();
            // No store or limit check reports a total on this path, so the price is added to the
            // local note: 3000 noted and a pack of 980 make 3980.
            PurchaseAgeUtility.SaveAdditionalCharge(pack.price);
            HideBenefitsAdvertisement(
                [.. answer.purchaseBenefits.Where(static bonus => bonus.remainCount < 1).Select(bonus => bonus.purchaseId)]);
            TakeIn(answer);
            PurchaseReceipt.ShowCompletion(answer);
        }, _ => EndWithError(GetText(TX_HOME_PURCHASE_NA00))).BindTo(this);
    }

    private static bool IsGems(int purchaseType) => (MASTER_VDX_DEFINE_PURCHASE)purchaseType is TYPE_BITMONEY or TYPE_BITMONEY_ONCE;

    private static bool HasFailed(EItemPurchaseDeliveryResult outcome, ORVResult result) =>
        outcome is DELIVERY_FAIL or SERVER_PURCHASE_FAIL or STORE_PURCHASE_FAIL || !result.IsSuccess();

    private static void Tell(TEXT_ID_MAIN title, string message) =>
        OutgameDialogManager.Instance.ShowInfomationDialog(GetText(title), message, null, null);

    /// <summary>
    /// May be called several times in one purchase, as ChargeItem and then OrvPurchase do. The
    /// screen is blocked only on the first call, so the one release in EndPurchase matches it.
    /// </summary>
    private void BeginPurchase(KyMasterDataPurchaseRecord pack)
    {
        if (!isPurchasing) Manager.SetBlocking(true);
        purchase = pack;
    }

    /// <summary>
    /// Does nothing if no purchase is under way, so a path may call it without asking first.
    /// </summary>
    private void EndPurchase()
    {
        if (isPurchasing) Manager.SetBlocking(false);
        purchase = null;
    }

    private void EndWithError(string message)
    {
        EndPurchase();
        Tell(TX_HOME_COMMON_ERROR, message);
    }

    /// <summary>
    /// Only the refusals listed here are explained to the player. Any other error, including one
    /// that is no ResultException, ends the purchase silently.
    /// </summary>
    private void EndWithRefusal(Exception error)
    {
        EndPurchase();
        switch ((error as ResultException)?.Result())
        {
            case Result.ERROR_PURCHASE_LIMITED_COUNT_OVER: Tell(TX_HOME_COMMON_INFO, GetText(TX_HOME_PURCHASE_LIMIT01)); break;
            case Result.ERROR_PURCHASE_NOT_BEGIN_ITEM or Result.ERROR_PURCHASE_ALREADY_END_ITEM:
                Tell(TX_HOME_COMMON_INFO, GetText(TX_HOME_PURCHASE_TIME_OVER));
                break;
        }
    }

    /// <summary>
    /// The purchase goes on whatever has become of the earlier ones. A limited pack does not, if such a one has just arrived or may
    /// still be on its way: the server's count would not hold it yet.
    /// </summary>
    private void OnPendingDelivered(EItemPurchaseDeliveryResult outcome, ResChargeItem? response, ORVResult result)
    {
        if (this == null) return;
        if (HasFailed(outcome, result)) Log.Error($"####### onItemDelivery ORV_{result.GetDomain()}_Error = {result.GetCode():X}");
        // Taken in before the choice below, so that what was delivered is stored even if the
        // present purchase ends here.
        if (response is not null) Receive(response);
        // The order of the cases matters. TYPE_BITMONEY goes on after any outcome, so the failure
        // case stops only other limited packs. With no purchase under way the default is reached,
        // and EndPurchase has nothing to do.
        switch (purchase)
        {
            case { type: (int)TYPE_BITMONEY } pack: OrvPurchase(pack.id); break;
            case { IsLimited: true } when outcome is DELIVERY_FAIL or SERVER_PURCHASE_FAIL:
                EndWithError(GetText(TX_HOME_PURCHASE_NA00));
                break;
            // Without a response the comparison is null against true, so the server is asked and
            // the purchase can go on. If the response holds the pack's own type, the default case
            // ends it instead.
            case { IsLimited: true } pack when response?.purchaseType.Contains(pack.type) != true:
                CheckRequest(pack.id, _ => OrvPurchase(pack.id));
                break;
            default: EndPurchase(); break;
        }
    }

    private void OnLimitChecked(KyMasterDataPurchaseRecord pack, ResCheckPurchase answer)
    {
        // The server's total replaces the local note, whether or not it allows the purchase.
        PurchaseAgeUtility.SaveCurrentCharge(answer.monthlyPurchase);
        if (answer.isSuccess)
        {
            OpenStore(pack);
            return;
        }
        EndPurchase();
        // The limit shown is that of the bracket in the server's answer, not of the one sent,
        // which is Age21Upper whatever was saved.
        PurchaseAgeUtility.ShowChargeLimitedDialog((PurchaseAgeType)answer.age, answer.monthlyPurchase);
    }

    private void OpenStore(KyMasterDataPurchaseRecord pack)
    {
        // If the manager returns false, the purchase is ended at once; otherwise it stays open
        // until OnPurchased.
        if (!KyGameStatus.Instance.UseOrv) SendRequest(pack.id);
        else if (!KyOrvPurchaseManager.Purchase(pack, OnPurchased, (result, _) => OnPaid(pack, result))) EndPurchase();
    }

    /// <summary>
    /// Only deals with the bonus display. The purchase stays under way, and ending it is left to
    /// OnPurchased.
    /// </summary>
    private void OnPaid(KyMasterDataPurchaseRecord pack, ORVResult result)
    {
        if (this != null) HideBenefitsAdvertisementAsPurchaseFailSafe(pack.id, result);
    }

    private void OnPurchased(EItemPurchaseDeliveryResult outcome, ResChargeItem? response, ORVResult result)
    {
        if (this == null) return;
        // Ended before the outcome is looked at, so the screen is released in every case below,
        // also after a cancellation, which shows no message.
        EndPurchase();
        int code = result.GetCode();
        if (code == StoreCodes.SwitchedOff) Tell(TX_HOME_COMMON_ERROR, GetText(TX_HOME_PURCHASE_NA_SETTING));
        else if (response is not null)
        {
            Receive(response);
            // Failures and types are paired by position, and the pairing stops at the shorter
            // list. Each failed pack of gems brings its own message.
            foreach ((_, int type) in response.failList.Zip(response.purchaseType))
                if (IsGems(type)) Tell(TX_HOME_COMMON_ERROR, GetText(TX_HOME_PURCHASE_NA00));
        }
        else if (code != StoreCodes.Cancelled) Tell(TX_HOME_COMMON_ERROR, $"{GetText(TX_HOME_PURCHASE_NA01)}\n(code:{code})");
    }

    private void Receive(ResChargeItem response)
    {
        TakeIn(response);
        // The caches are already updated at this point. Without a success there is nothing to
        // record or to thank for; with several, only the first is recorded.
        if (response.successList is not [var itemId, ..]) return;
        if (KyMasterDataPurchase.GetRecordByItemId(itemId) is { } pack) FoxUtility.foxRecord(FoxUtility.FoxFlg.PURCHASE, $"{pack.price}");
        if (IsGems(response.purchaseType.FirstOrDefault())) PurchaseReceipt.ShowCompletion(response);
    }

    private void TakeIn(ResChargeItem response)
    {
        // The caches come first, so that the displays updated after them can show the new amounts.
        PurchaseReceipt.Store(response);
        if (response.rewardOverwrite is not null) gachaListView.UpdateTicketDisplay();
        refresh();
    }
}
