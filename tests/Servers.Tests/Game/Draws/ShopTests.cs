/*
 * Delivers purchases with receipts and checks what reaches the account. Delivery writes the same
 * items into the receipt and into the request, so a plain call fits and a test has to alter one
 * side to get a refusal. The sequence number identifies a purchase: sent again it pays nothing
 * more, also when another player sends it. The last test follows the limits on packs and on
 * spending by age.
 */
using message;
using Servers.Storage;
using Vandrix;
using static packet.Result;

namespace Servers.Tests;

public sealed class ShopTests : ServerFixture
{
    private const int Starter = 100001, Handful = 100010, Crate = 100040;

    private static ReqChargeItem Delivery(string buyer, params (string Id, long Sequence)[] items)
    {
        var request = new ReqChargeItem
        {
            delivery_recepit = StoreReceipt.Of(buyer, items.Select(static item => (item.Id, item.Sequence, 1))),
        };
        // The list must name the same items, sequences and quantities as the receipt above.
        foreach ((string id, long sequence) in items) request.item_list.Add(new() { itemId = id, itemSequence = sequence, quantity = 1 });
        return request;
    }

    [Test]
    public void A_purchase_is_received_once_and_its_bonus_comes_with_the_first_alone()
    {
        TestClient mira = Player(), noor = Player("Noor");
        ResChargeItem first = mira.Ask(Delivery(mira.Sno, ("gems750", 1)));
        // Sends purchase 1 again beside the new purchase 2. Both are reported as successes, but
        // the balance is 1500 and not 2250, and no reward comes with it.
        ResChargeItem second = mira.Ask(Delivery(mira.Sno, ("gems750", 1), ("gems750", 2)));
        Assert.That((first.addMoney, first.addMoneyBonus, first.rewardId.Count), Is.EqualTo((750, 60, 1)));
        Assert.That((second.successList.Count, second.user!.moneyCharge, second.rewardId.Count), Is.EqualTo((2, 1500, 0)));
        // Noor's receipt is in her own name, so what fails here is the sequence number that Mira
        // has already used.
        ResChargeItem borrowed = noor.Ask(Delivery(noor.Sno, ("gems750", 1)));
        Assert.That((borrowed.failList.Count, borrowed.user!.moneyCharge), Is.EqualTo((1, 0)));
        Servers.AssertBalanced(mira.UserId);
    }

    [Test]
    public void A_receipt_that_does_not_fit_brings_nothing()
    {
        TestClient player = Player();
        ReqChargeItem changed = Delivery(player.Sno, ("gems60", 1));
        // Changed after the receipt was made, so that the list asks for more than the receipt
        // proves.
        changed.item_list[0].itemId = "gems5000";
        AssertRefused(player, changed, ERROR_ORV_VERIFY_DELIVERY_RECEIPT);
        AssertRefused(player, Delivery("another", ("gems60", 1)), ERROR_ORV_VERIFY_DELIVERY_RECEIPT);
        // One unknown item refuses the whole delivery, including the gems60 beside it.
        AssertRefused(player, Delivery(player.Sno, ("gems60", 1), ("nothing", 2)), ERROR_PURCHASE_NOT_FOUND_MASTER_DATA);
        Assert.That(Servers.Booked(player.UserId, Goods.PaidMoney, "purchase"), Is.Zero);
        // The refusals have not used up sequence 1: the honest delivery still pays.
        Assert.That(player.Ask(Delivery(player.Sno, ("gems60", 1))).addMoney, Is.EqualTo(60));
    }

    [Test]
    public void A_limited_pack_is_sold_once_and_a_childs_limit_holds_for_a_month()
    {
        TestClient player = Player();
        // Sends the same adult age each time. When the answer for the crate turns to no, that is
        // due to the age set by ReqChangeUserAge and not to this request.
        bool MayBuy(int pack) =>
            player.Ask(new ReqCheckPurchase { purchaseId = pack, age = (int)Main.Common.PurchaseAgeType.Age21Upper }).isSuccess;

        player.Ask(new ReqCheckLimitedPurchase { purchaseId = Starter });
        player.Ask(Delivery(player.Sno, ("starter", 1), ("gems1500", 2)));
        AssertRefused(player, new ReqCheckLimitedPurchase { purchaseId = Starter }, ERROR_PURCHASE_LIMITED_COUNT_OVER);
        Assert.That(MayBuy(Crate));
        Assert.That(player.Ask(new ReqChangeUserAge { age = 0 }).monthlyPurchase, Is.EqualTo(3480));
        // With 3480 already spent this month, the handful still fits under the limit for age 0 and
        // the crate does not.
        Assert.That((MayBuy(Handful), MayBuy(Crate)), Is.EqualTo((true, false)));
        // No month is longer than 31 days, so the next one has surely begun and the sum starts
        // anew.
        Pass(TimeSpan.FromDays(31));
        player.Authenticate();
        Assert.That(MayBuy(Crate));
    }
}
