/*
 * Checks which products, pop-ups and prizes the economy tables offer. Each test gets a fresh
 * EconomyStage, disposed after it, and hands rows to a table through TableStage.Ready. The static
 * lookups then read those rows, so a table must be readied before a test can expect more than the
 * answer of an empty one.
 */
namespace Game.Tests;

/// <summary>What is on sale, and what players can choose from.</summary>
public sealed class ShopTests
{
    private EconomyStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new EconomyStage();

    [TearDown]
    public void End() => _stage.Dispose();

    /// <summary>
    /// Offsets are hours from now, and every counts days from start. With every 3, a start 24 hours
    /// ago is day 1 and closed, while 72 hours ago is day 3 and open. An end equal to now still
    /// sells. With every 0 the first day sells: 23 hours in is open, 24 is not.
    /// </summary>
    [TestCase(0, 720, 3, true)]
    [TestCase(-24, 720, 3, false)]
    [TestCase(-72, 720, 3, true)]
    [TestCase(-720, 0, 3, true)]
    [TestCase(-720, -0.1, 3, false)]
    [TestCase(0.1, 720, 1, false)]
    [TestCase(-23, 720, 0, true)]
    [TestCase(-24, 720, 0, false)]
    public void Product_is_on_sale_every_few_days(double start, double end, int every, bool isOnSale) =>
        Assert.That(new KyMasterDataPurchaseRecord { start = EconomyStage.In(start), end = EconomyStage.In(end), every = every }.IsOnSale(),
            Is.EqualTo(isOnSale));

    [Test]
    public void Stores_name_products_on_sale()
    {
        TableStage.Ready<KyMasterDataPurchase, KyMasterDataPurchaseList, KyMasterDataPurchaseRecord>(
            new() { id = 1, id_aos = "a1", end = EconomyStage.In(-1), type = 20 }, new() { id = 2, id_aos = "a1", id_ios = "a2", end = EconomyStage.In(1), type = 25 },
            new() { id = 3, id_ios = "i1", id_kos = "x", end = EconomyStage.In(1), type = 10 });
        // Row 1 has ended, so row 2 answers for a1. The id_ios of row 2 finds nothing because that
        // row also has an id_aos; row 3 has none, so its i1 counts.
        Assert.That(new[] { "a1", "a2", "i1", "x", "" }.Select(static id => KyMasterDataPurchase.GetRecordByProductId(id)?.id),
            Is.EqualTo(new int?[] { 2, null, 3, null, null }));
        Assert.That((KyMasterDataPurchase.GetBmList(false).Count(), KyMasterDataPurchase.GetBmList(true).Single().id), Is.EqualTo((2, 2)));
    }

    [Test]
    public void Pop_ups_come_in_the_order_of_the_table()
    {
        Assert.That(KyMasterDataPromotionalPopup.GetByIds([5]), Is.Null);
        TableStage.Ready<KyMasterDataPromotionalPopup, KyMasterDataPromotionalPopupList, KyMasterDataPromotionalPopupRecord>(new() { id = 2 }, new() { id = 3 }, new() { id = 5 });
        // The repeated 5 gives one row and the unknown 9 is dropped.
        Assert.That(KyMasterDataPromotionalPopup.GetByIds([5, 2, 5, 9])!.Select(static row => row.id), Is.EqualTo([2, 5]));
    }

    [Test]
    public void Prizes_on_offer_stand_in_their_order()
    {
        KyMasterDataCompeReward prizes = TableStage.Ready<KyMasterDataCompeReward, KyMasterDataCompeRewardList,
            KyMasterDataCompeRewardRecord>(
            new() { id = 1, type = 20, order = 3 }, new() { id = 2, type = 20, order = 1 }, new() { id = 3, type = 20, order = 3 }, new() { id = 4, type = 20, hide = 1 }, new() { id = 5, type = 50 });
        // Rows 1 and 3 tie at order 3 and keep their table order; the hidden row 4 is left out.
        Assert.That(KyMasterDataCompeReward.GetTopRecordList().Select(static row => row.id), Is.EqualTo([2, 1, 3]));
        Assert.That(KyMasterDataCompeReward.GetRoleTopRecordList().Single().id, Is.EqualTo(5));
        // The replaced rows must show at once, so neither list may hold on to what it worked out
        // before.
        prizes.Clear();
        prizes.SetMasterDataObject(new KyMasterDataCompeRewardList { recordList = [new() { id = 6, type = 50 }] });
        Assert.That((KyMasterDataCompeReward.GetTopRecordList().Count, KyMasterDataCompeReward.GetRoleTopRecordList().Single().id),
            Is.EqualTo((0, 6)));
    }
}
