namespace Game.Tests;

/// <summary>How rewards look in lists, and which of them there are at the moment.</summary>
public sealed class RewardTests
{
    private EconomyStage _stage = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new EconomyStage();
        TableStage.Ready<KyMasterDataCard, KyMasterDataCardList, KyMasterDataCardRecord>(new KyMasterDataCardRecord { id = 5, file = "cd_fig" });
        TableStage.Ready<KyMasterDataHero, KyMasterDataHeroList, KyMasterDataHeroRecord>(new KyMasterDataHeroRecord { id = 7, file = "an00" });
        TableStage.Ready<KyMasterDataChip, KyMasterDataChipList, KyMasterDataChipRecord>(new KyMasterDataChipRecord { chip_id = 1, image = "chip" });
        TableStage.Ready<KyMasterDataTicket, KyMasterDataTicketList, KyMasterDataTicketRecord>(new KyMasterDataTicketRecord { ticket_id = 3, image = "ticket" });
        TableStage.Ready<KyMasterDataExItemIcon, KyMasterDataExItemIconList, KyMasterDataExItemIconRecord>(new KyMasterDataExItemIconRecord { id = 4, file = "cat" });
    }

    [TearDown]
    public void End() => _stage.Dispose();

    [TestCase(MASTER_REWARD_ID.TYPE_MONEY, 0, "Icon/ui_reward_type_0010")]
    [TestCase(MASTER_REWARD_ID.TYPE_SEASON_TICKET, 0, "Icon/ui_reward_type_0170")]
    [TestCase(MASTER_REWARD_ID.TYPE_CARD, 5, "CardUI/Deck00/ui_game_deck_cd_fig")]
    [TestCase(MASTER_REWARD_ID.TYPE_HERO, 7, "Hero/ui_game_deck_an00_02")]
    [TestCase(MASTER_REWARD_ID.TYPE_HERO, 8, "Icon/ui_reward_type_0040")]
    [TestCase(MASTER_REWARD_ID.TYPE_TMR, 1, "Icon/chip")]
    [TestCase(MASTER_REWARD_ID.TYPE_TMR, 3, "Icon/ui_menu_datacard03")]
    [TestCase(MASTER_REWARD_ID.TYPE_TMR, 7, "Icon/ui_reward_type_0050")]
    [TestCase(MASTER_REWARD_ID.TYPE_HERO_TICKET, 3, "Icon/ticket")]
    [TestCase(MASTER_REWARD_ID.TYPE_CARD_TICKET, 9, "Icon/ui_reward_type_0120")]
    [TestCase(MASTER_REWARD_ID.TYPE_ICON, 4, "Profile/Icon/cat")]
    [TestCase(MASTER_REWARD_ID.TYPE_ICON, 9, "Icon/ui_reward_type_0090")]
    public void Picture_is_that_of_the_thing_or_else_of_its_type(MASTER_REWARD_ID type, int id, string path) =>
        Assert.That(new KyMasterDataRewardRecord { type = (int)type, card_id = id, hero_id = id, hero_variation_id = 2, tmr_id = id, ticket_id = id, value = id }.Icon(), Is.EqualTo(path));

    [TestCase(1, "")]
    [TestCase(1500, "× 1,500")]
    public void Beside_the_large_picture_stands_how_many_there_are(int amount, string shown) =>
        Assert.That(Main.Windows.RewardPages.Amount(amount), Is.EqualTo(shown));

    [TestCase(MASTER_REWARD_ID.TYPE_MONEY, "1,500", "", 1500)]
    [TestCase(MASTER_REWARD_ID.TYPE_CARD_TICKET, "1,500 pcs.", " pcs.", 1500)]
    [TestCase(MASTER_REWARD_ID.TYPE_SEASON_TICKET, "1,500", "", 1)]
    [TestCase(MASTER_REWARD_ID.TYPE_HERO, "", "", 1)]
    public void Amount_depends_on_the_type(MASTER_REWARD_ID type, string value, string unit, int number)
    {
        _stage.Texts(TEXT_GROUP_INDEX.COMMON, "TX_COMMON_RWARD_SHEET= pcs.");
        _stage.Texts(TEXT_GROUP_INDEX.REWARD, "1=#value of #name");
        var reward = new KyMasterDataRewardRecord { type = (int)type, value = 1500, name_id = 1, replace_text = "these" };
        Assert.That((reward.Value(), reward.Unit(), reward.Num(), reward.NumInt(), reward.Name()),
            Is.EqualTo((value, unit, $"{number:N0}", number, "1,500 of these")));
    }

    [Test]
    public void Rewards_of_a_place_end_with_its_event()
    {
        TableStage.Ready<KyMasterDataRewardGps, KyMasterDataRewardGpsList, KyMasterDataRewardGpsRecord>(
            new() { id = 1, start_date = EconomyStage.In(0), end_date = EconomyStage.In(2) }, new() { id = 2, start_date = EconomyStage.In(-1), end_date = EconomyStage.In(1) },
            new() { id = 3, start_date = EconomyStage.In(-1), end_date = EconomyStage.In(0) });
        IEnumerable<int> available = KyMasterDataRewardGps.GetAvailableRecords().Select(static row => row.id);
        Assert.That(available, Is.EqualTo([2]));
        EconomyStage.Wait(1);
        Assert.That(available, Is.EqualTo([1]));
        Assert.That(KyMasterDataRewardGps.GetRecordsByIds([3, 99, 1]).Select(static row => row?.id), Is.EqualTo(new int?[] { 3, null, 1 }));
    }
}
