using Main.CacheData;

namespace Game.Tests;

/// <summary>Which gachas players see, and what they cost.</summary>
public sealed class GachaTests
{
    private EconomyStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new EconomyStage();

    [TearDown]
    public void End()
    {
        ObservableUserData.CardGacha.Clear();
        ObservableUserData.User = null;
        _stage.Dispose();
    }

    [TestCase(0.1, 0, false)]
    [TestCase(0, 7, true)]
    [TestCase(-23.9, 7, true)]
    [TestCase(-24, 7, false)]
    [TestCase(-24 * 7 + 0.1, 7, false)]
    [TestCase(-24 * 7, 7, true)]
    [TestCase(-24 * 5, 0, true)]
    public void Sale_comes_back_for_a_day(double start, int rotation, bool isOnSale) =>
        Assert.That(new KyMasterDataCardGachaRecord { start_date = EconomyStage.In(start), rotation = rotation }.IsOnSale(),
            Is.EqualTo(isOnSale));

    [Test]
    public void Card_gachas_are_hidden_from_those_who_cannot_draw()
    {
        ObservableUserData.User = new structure.User { userId = 1, battlePoint = 99 };
        ObservableUserData.CardGacha.Add(new structure.CardGacha { gachaId = 4, total_count = 3 });
        ObservableUserData.CardGacha.Add(new structure.CardGacha { gachaId = 5, total_count = 2 });
        TableStage.Ready<KyMasterDataCardGacha, KyMasterDataCardGachaList, KyMasterDataCardGachaRecord>(
            new() { id = 1, display = 1 }, new() { id = 2, display = 8, display_border_bp = 100 }, new() { id = 3, display = 7, display_border_bp = 99 },
            new() { id = 4, display = 6, type = 30, type_param1 = 3 }, new() { id = 5, display = 5, type = 30, type_param1 = 3 }, new() { id = 6, display = 4, region = 1 },
            new() { id = 7, display = 9, type = 1000, display_border_bp = 100, region = 1 }, new() { id = 8, display = 3, start_date = EconomyStage.In(1) });
        Assert.That(Ids(), Is.EqualTo("7 3 5 1"));
        TableStage.Ready<KyMasterDataCardGachaTable, KyMasterDataCardGachaTableList, KyMasterDataCardGachaTableRecord>(
            new() { gacha_id = 3, pattern = 2, end_date = EconomyStage.In(20) }, new() { gacha_id = 3, pattern = 1, end_date = EconomyStage.In(10) }, new() { gacha_id = 1, pattern = 1, end_date = EconomyStage.In(-1) });
        Assert.That((Ids(), KyMasterDataCardGachaTable.FindPattern(3)), Is.EqualTo(("7 3", 1)));
        EconomyStage.Wait(10);
        Assert.That(KyMasterDataCardGachaTable.FindPattern(3), Is.EqualTo(1), "its last moment");
        EconomyStage.Wait(1);
        Assert.That(KyMasterDataCardGachaTable.FindPattern(3), Is.EqualTo(2));
        EconomyStage.Wait(10);
        Assert.That((Ids(), KyMasterDataCardGachaTable.FindPattern(3)), Is.EqualTo(("7", 0)));

        static string Ids() => string.Join(' ', KyMasterDataCardGacha.GetEnableRecordList()!.Select(static gacha => gacha.id));
    }

    [TestCase(3, 10)]
    [TestCase(5, 10)]
    [TestCase(6, 20)]
    [TestCase(9, null)]
    public void Price_depends_on_the_rank(int rank, int? price)
    {
        TableStage.Ready<KyMasterDataCardGachaPrice, KyMasterDataCardGachaPriceList, KyMasterDataCardGachaPriceRecord>(
            new() { gacha_id = 2, le_battle_rank = 14, button1_price = 99 }, new() { gacha_id = 1, ge_battle_rank = 3, le_battle_rank = 5, button1_price = 10, button1_count = 1 },
            new() { gacha_id = 1, ge_battle_rank = 5, le_battle_rank = 8, button1_price = 20, button1_count = 1, button2_count = 10 });
        Assert.That(KyMasterDataCardGachaPrice.GetRecord(1, rank)?.button1_price, Is.EqualTo(price));
        bool[] buttons = [false, true];
        KyMasterDataCardGachaPrice.CheckButtonPrice(1, buttons);
        Assert.That(buttons, Is.EqualTo([true, false]));
    }

    [TestCase(10, 100, "100", "100")]
    [TestCase(10, 0, null, null)]
    [TestCase(30, 100, null, "100")]
    [TestCase(40, 100, "100", null)]
    [TestCase(1000, 0, "free", "free")]
    [TestCase(50, 100, null, null)]
    public void Each_kind_of_gacha_takes_its_own_tickets(int type, int price, string? card, string? hero)
    {
        _stage.Texts(TEXT_GROUP_INDEX.COMMON, "TX_COMMON_FREE=free");
        Assert.That((KyMasterDataCardGacha.PriceText(type, price), KyMasterDataHeroGacha.PriceText(type, price)), Is.EqualTo((card, hero)));
    }

    [TestCase("1.00:10:00", "2d")]
    [TestCase("23:59:00", "24h")]
    [TestCase("00:59:59", "60m")]
    [TestCase("00:00:00", "1m")]
    public void Balloons_tell_what_is_left(string left, string words)
    {
        _stage.Texts(TEXT_GROUP_INDEX.COMMON, "TX_COMMON_DAY=d", "TX_COMMON_HOUR=h", "TX_COMMON_MENU_MINUTE=m");
        _stage.Texts(TEXT_GROUP_INDEX.GACHATEXT, "1=#Time<br>#Cnt of #Param1");
        TimeSpan time = TimeSpan.Parse(left, System.Globalization.CultureInfo.InvariantCulture);
        Assert.That(new KyMasterDataHeroGachaRecord { balloon_1_id = 1, type_param1 = 5 }.Balloon1(time, 3),
            Is.EqualTo(words + "\n3 of 5"));
    }
}
