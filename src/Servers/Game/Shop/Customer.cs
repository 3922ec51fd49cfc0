using Main.Common;
using message;
using Network.WebSocket;
using packet;
using Servers.Game.Rewards;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Game.Shop;

/// <summary>The player in the shop: what they may still buy, and what a product brings them.</summary>
internal sealed class Customer(Call call)
{
    private const string Reason = "purchase", AgeNumber = "age bracket, from 1";

    /// <summary>No purchase raises the gems of one kind above this, so that their sum is still a number.</summary>
    private const int MostGems = 999_999_999;

    private readonly Grants _grants = call.GrantsFor(call.Player, Reason);

    private Account Player => call.Player;
    private Purchases Purchases => call.Store.Purchases;
    private DateTime Now => ServerDay.WallClock(call.Now);

    /// <summary>None until the player has told it.</summary>
    public PurchaseAgeType? Age
    {
        get => Player.Counters[AgeNumber] is > 0 and var number ? (PurchaseAgeType)(number - 1) : null;
        set => Player.Counters[AgeNumber] = value is { } age ? (int)age + 1 : 0;
    }

    public int SpentThisMonth => Purchases.Spent(Player.Id, new DateTime(Now.Year, Now.Month, 1).ToUnixTime());

    /// <summary>The bonuses that are on offer now, and how many purchases still earn each.</summary>
    public IEnumerable<PurchaseBenefits> Benefits => call.Tables.Benefits.recordList
        .Where(row => row.start <= Now.Ticks && Now.Ticks <= row.end)
        .Select(row => new PurchaseBenefits
        {
            userId = Player.Id,
            itemId = row.item_id,
            purchaseId = row.purchase_id,
            benefitsId = row.id,
            remainCount = Math.Max(0, row.count - Purchases.Count(Player.Id, row.purchase_id, new DateTime(row.start).ToUnixTime())),
        });

    public bool IsWithinLimit(KyMasterDataPurchaseRecord product, PurchaseAgeType age) =>
        age == PurchaseAgeType.Age21Upper || SpentThisMonth + product.price <= PurchaseAgeUtility.GetChargeLimit(age);

    /// <summary>Why the product cannot be bought now, or success.</summary>
    public Result Check(KyMasterDataPurchaseRecord product)
    {
        if (!product.IsBmItem() || product.price_type != (int)MASTER_VDX_DEFINE_PURCHASE.BY_CASH) return Result.ERROR_PURCHASE_UNKNOWN_TYPE;
        if (Now.Ticks < product.start) return Result.ERROR_PURCHASE_NOT_BEGIN_ITEM;
        if (!product.IsOnSale(Now)) return Result.ERROR_PURCHASE_ALREADY_END_ITEM;
        bool isBoughtOut = product.IsLimited && Purchases.Count(Player.Id, product.id) >= product.count;
        bool hasNoRoom = Player.User.moneyCharge > MostGems - product.param1 || Player.User.moneyFree > MostGems - product.param2;
        return isBoughtOut || hasNoRoom ? Result.ERROR_PURCHASE_LIMITED_COUNT_OVER : Result.SUCCESS;
    }

    /// <param name="sequence">the store's number of the purchase, if there was a store</param>
    public void Receive(KyMasterDataPurchaseRecord product, long? sequence, ResChargeItem answer)
    {
        int[] rewards =
        [
            product.reward_id,
            .. Benefits.Where(bonus => bonus.purchaseId == product.id && bonus.remainCount > 0)
                .Select(bonus => call.Tables.Benefits.GetById(bonus.benefitsId)!.reward_id),
        ];
        Purchases.Add(sequence, Player.Id, product.id, product.price, call.Now);
        Treasury treasury = call.TreasuryOf(Player, Reason);
        treasury.GivePaidMoney(product.param1);
        treasury.GiveFreeMoney(product.param2);
        answer.addMoney += product.param1;
        answer.addMoneyBonus += product.param2;
        foreach (int rewardId in rewards.Where(static id => id != 0))
        {
            if (!_grants.TryGive(rewardId)) call.PresentsOf(Player).Send(rewardId);
            answer.rewardId.Add(rewardId);
        }
        if (product.IsLimited) NoteLimited(product);
    }

    /// <summary>Tells how the account stands after all that was received.</summary>
    public ResChargeItem Complete(ResChargeItem answer)
    {
        answer.user = Player.OwnUser();
        answer.rewardOverwrite = answer.rewardId.Count > 0 ? _grants.Overwrite() : null;
        answer.purchaseBenefits.AddRange(Benefits);
        return answer;
    }

    private void NoteLimited(KyMasterDataPurchaseRecord product)
    {
        Player.User.limitedPurchaseList.RemoveAll(bought => bought.purchaseId == product.id);
        Player.User.limitedPurchaseList.Add(new LimitedPurchase
        {
            userId = Player.Id,
            itemId = product.itemId,
            purchaseId = product.id,
            count = Purchases.Count(Player.Id, product.id),
        });
    }
}
