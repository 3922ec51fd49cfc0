/*
 * Answers the shop's requests, each with a new Customer made for the calling player. OnOffer is
 * the gate for a product named by its purchase id: it refuses one that is unknown or cannot be
 * bought now. Charge takes one of two ways, by receipt when the request lists items and by
 * purchase id otherwise. Both fill the same answer through Customer.Receive, and Customer.Complete
 * then adds the account's state.
 */
using Main.Common;
using message;
using packet;
using Servers.Game.Requests;
using Vandrix;

namespace Servers.Game.Shop;

/// <summary>The shop. Limits are checked before the store is opened; what the store has sold is honoured, and only once.</summary>
internal static class ShopRequests
{
    /// <summary>
    /// Depends on maintenance alone; the player's age and spending are left to the other requests.
    /// </summary>
    public static ResCheckAppChargeStatus CheckStatus(Call call, ReqCheckAppChargeStatus request) =>
        new() { isChargeOk = !call.Operations.Maintenance };

    public static ResGetPurchaseBenefits GetBenefits(Call call, ReqGetPurchaseBenefits request) =>
        new ResGetPurchaseBenefits().With(static answer => answer.purchaseBenefits, new Customer(call).Benefits);

    public static ResChangeUserAge ChangeAge(Call call, ReqChangeUserAge request)
    {
        // AgeOf runs before the setter, so a number outside the enum is refused and the bracket
        // noted earlier stays.
        var customer = new Customer(call) { Age = AgeOf(request.age) };
        return new ResChangeUserAge { monthlyPurchase = customer.SpentThisMonth };
    }

    /// <summary>The bracket that the player has told goes before that of the request, and the server's total before the client's.</summary>
    public static ResCheckPurchase CheckPurchase(Call call, ReqCheckPurchase request)
    {
        var customer = new Customer(call);
        // The request's age is validated only when the player has told none; otherwise it is not
        // even read.
        PurchaseAgeType age = customer.Age ?? AgeOf(request.age);
        // Exceeding the limit is an ordinary answer with isSuccess false, whereas a product that
        // is not on offer refuses the whole request.
        return new ResCheckPurchase
        {
            isSuccess = customer.IsWithinLimit(OnOffer(call, customer, request.purchaseId), age),
            age = (int)age,
            monthlyPurchase = customer.SpentThisMonth,
        };
    }

    public static ResCheckLimitedPurchase CheckLimited(Call call, ReqCheckLimitedPurchase request)
    {
        // Called only for its refusal; the product itself is not needed.
        OnOffer(call, new Customer(call), request.purchaseId);
        return new ResCheckLimitedPurchase().With(static answer => answer.limitedPurchaseList, call.Player.User.limitedPurchaseList);
    }

    public static ResChargeItem Charge(Call call, ReqChargeItem request)
    {
        var customer = new Customer(call);
        var answer = new ResChargeItem();
        // With items listed, the request's purchaseId is ignored.
        if (request.item_list.Count > 0) HonourReceipt(call, customer, request, answer);
        else SellWithoutStore(call, customer, request.purchaseId, answer);
        // Has to come last, because it reads the user, the rewards and the remaining bonuses as
        // the purchases have left them.
        return customer.Complete(answer);
    }

    private static PurchaseAgeType AgeOf(int number)
    {
        // A cast from int to an enum accepts any number, so the check is needed to keep undefined
        // brackets out.
        Refuse.Unless(Enum.IsDefined((PurchaseAgeType)number));
        return (PurchaseAgeType)number;
    }

    private static KyMasterDataPurchaseRecord OnOffer(Call call, Customer customer, int purchaseId)
    {
        KyMasterDataPurchaseRecord product =
            Refuse.UnlessThere(call.Tables.Products.GetRecordById(purchaseId), Result.ERROR_PURCHASE_NOT_FOUND_MASTER_DATA);
        Result verdict = customer.Check(product);
        // The verdict itself goes out as the error, so the client learns whether the sale has not
        // begun, has ended or is used up.
        Refuse.Unless(verdict == Result.SUCCESS, verdict);
        return product;
    }

    private static void SellWithoutStore(Call call, Customer customer, int purchaseId, ResChargeItem answer)
    {
        KyMasterDataPurchaseRecord product = OnOffer(call, customer, purchaseId);
        // Has to precede Receive, which records the price: afterwards the month's total would
        // contain it and it would be added a second time.
        Refuse.Unless(
            customer.IsWithinLimit(product, customer.Age ?? PurchaseAgeType.Age21Upper), Result.ERROR_PURCHASE_LIMITED_COUNT_OVER);
        customer.Receive(product, sequence: null, answer);
        answer.successList.Add(product.itemId);
        answer.purchaseType.Add(product.type);
    }

    /// <summary>An item that this player has received before counts as a success and brings nothing: its first answer was lost.</summary>
    private static void HonourReceipt(Call call, Customer customer, ReqChargeItem request, ResChargeItem answer)
    {
        string expected = StoreReceipt.Of(
            call.Player.Serial ?? "", request.item_list.Select(static item => (item.itemId, item.itemSequence, item.quantity)));
        // The receipt is computed again from the player's serial and the listed items and must
        // equal the one sent. Quantities other than 1 are refused because Receive grants and
        // records a product just once.
        bool isGood = request.delivery_recepit == expected && request.item_list.TrueForAll(static item => item.quantity == 1);
        Refuse.Unless(isGood, Result.ERROR_ORV_VERIFY_DELIVERY_RECEIPT);
        foreach (OrvItemInfo item in request.item_list)
        {
            // An unknown item undoes the whole delivery, so that the platform keeps it for tables that know it.
            KyMasterDataPurchaseRecord product =
                Refuse.UnlessThere(call.Tables.Products.GetRecordByItemId(item.itemId), Result.ERROR_PURCHASE_NOT_FOUND_MASTER_DATA);
            // Looked up before Receive records the sequence, or a new item would look like one
            // received earlier. A sequence listed twice in one request is granted the first time
            // and finds its owner the second time.
            long? owner = call.Store.Purchases.OwnerOf(item.itemSequence);
            if (owner is null) customer.Receive(product, item.itemSequence, answer);
            // For player 7, no owner means goods and success, owner 7 means success without goods,
            // and owner 9 puts the item on the fail list with an error.
            bool isOwn = owner is null || owner == call.Player.Id;
            (isOwn ? answer.successList : answer.failList).Add(item.itemId);
            if (!isOwn) answer.errorList.Add((int)Result.ERROR_OTHER_RECIEVED);
            // Added for failed items too, so the types follow the order of the request's items and
            // not that of successList.
            answer.purchaseType.Add(product.type);
        }
    }
}
