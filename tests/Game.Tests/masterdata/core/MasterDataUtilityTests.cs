/*
 * Checks the helpers that combine several tables: hero values by level, battle scores, names from
 * texts, and picture paths. Begin loads the parameters and one hero; the names test brings its own
 * tickets and texts. The helpers are static and find these tables by themselves, so what counts is
 * that the tables exist before a helper is called.
 */
namespace Game.Tests;

public sealed class MasterDataUtilityTests
{
    private TableStage _stage = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        var all = new SceneObject("Parameters").AddComponent<KyMasterDataAll>();
        // The list goes straight into the field instead of through SetMasterDataObject, and it has
        // none of the CARD_LIMIT_UNLOCK rows that TableStage.Parameter adds.
        all.m_masterData = new KyMasterDataAllList
        {
            recordList =
            [
                new() { name = "BT_LV_MAX", param1 = 4 }, new() { name = "BT_SCORE_PARAM", param1 = 100, param2 = 50, param3 = 20, param5 = 2, param6 = 5 },
                new() { name = "BT_SCORE_PARAM_HEAL", param1 = 10, param2 = 5, param3 = 7 },
            ],
        };
        TableStage.Ready<KyMasterDataHero, KyMasterDataHeroList, KyMasterDataHeroRecord>(
            new KyMasterDataHeroRecord { id = 7, at_min = 10, at_max = 20, def_min = 1, def_max = 2, life_min = 100, life_max = 300, mv_speed_min = 3, skill_pow = 9, text_short_name = 3 });
    }

    [TearDown]
    public void End() => _stage.Dispose();

    [TestCase(1, 10, 100)]
    [TestCase(5, 20, 300)]
    [TestCase(7, 25, 400)]
    public void Hero_grows_with_the_level(int level, float attack, float life)
    {
        // BT_LV_MAX is the number of steps from minimum to maximum, so level 5 reaches the maximum
        // with 4 / 4. Level 7 goes on to 6 / 4 = 1.5: attack 10 + 10 * 1.5 = 25, life 100 + 200 *
        // 1.5 = 400. Speed has no maximum set and keeps its minimum.
        KyMasterDataUtility.HeroParam param = KyMasterDataUtility.GetHeroParam(KyMasterDataHero.GetById(7)!, level);
        Assert.That((param.Attack, param.Life, param.MoveSpeed, param.SkillPow), Is.EqualTo((attack, life, 3f, 9f)));
        Assert.That(KyMasterDataUtility.GetHeroParam(8), Is.EqualTo(default(KyMasterDataUtility.HeroParam)), "an unknown hero");
    }

    [Test]
    public void Score_table_adds_up()
    {
        // Three captures at 100 give 300, and the kill score adds up as 2 * 50 + 3 * 20 = 160.
        Assert.That(KyMasterDataUtility.GetBattlePointBaseCapture(3), Is.EqualTo(300));
        Assert.That(KyMasterDataUtility.GetBattlePointKill(2, 3), Is.EqualTo(160));
        Assert.That(KyMasterDataUtility.GetBattlePointAssist(1, 1, 1, 1), Is.EqualTo(42));
        Assert.That(KyMasterDataUtility.GetBattlePointGood(1, 2, 9.9f), Is.EqualTo(33));
    }

    [Test]
    public void Names_come_from_the_texts_of_the_moment()
    {
        // This has to be read before the text component exists. The same property gives the real
        // text further down, so it must not keep its first answer.
        Assert.That(KyMasterDataUtility.LIMIT_BREAK_TEXT02, Is.EqualTo("KyTextMaster is not created."));
        TableStage.Ready<KyMasterDataTicket, KyMasterDataTicketList, KyMasterDataTicketRecord>(
            new() { ticket_id = 5, ticket_type = 30, txt_info = 1 }, new() { ticket_id = 6, ticket_type = 30, txt_info = 1 }, new() { ticket_id = 7, ticket_type = 40, txt_info = 1 });
        // The medal text names %hero twice to show that both places are filled with the hero's
        // short name, which is key 3 of the hero texts.
        Put("Common", ("TX_COMMON_TO_LIMIT", "Limit"), ("TX_COMMON_HERO_MEDAL", "%hero and %hero"), ("TX_COMMON_HERO_TICKET_NAME05", "Own"), ("TX_COMMON_HERO_TICKET_NAME07", "Never"));
        Put("Hero");
        new SceneObject("Texts").AddComponent<KyMasterDataText>();
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.COMMON);
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.HERO);
        _stage.Step(4);
        Assert.That((KyMasterDataUtility.LIMIT_BREAK_TEXT02, KyMasterDataUtility.GetUserMedalName(7), KyMasterDataUtility.GetUserMedalName(8)), Is.EqualTo(("Limit", "Kim and Kim", "")));
        // Ticket 5 has a text of its own. Ticket 6 has none and falls back to txt_info. Ticket 7
        // is of type 40, for which the text made for its number is ignored. An unknown ticket
        // gives an empty name.
        Assert.That(new[] { 5, 6, 7, 8 }.Select(KyMasterDataUtility.GetTicketName), Is.EqualTo(["Own", "Any", "Any", ""]));
    }

    /// <summary>
    /// Both paths pad to two digits, but only the icon keeps a longer number whole; the score
    /// picture takes the last two digits, so 123 gives 23.
    /// </summary>
    [TestCase(7, "CardDeckIcon/ui_CardDeckIcon07", "Battle/UI/num/ui_num_scoretable_07")]
    [TestCase(123, "CardDeckIcon/ui_CardDeckIcon123", "Battle/UI/num/ui_num_scoretable_23")]
    public void Pictures_are_found_by_number(int number, string icon, string digits) =>
        Assert.That((KyMasterDataUtility.DeckIconPath(number), KyMasterDataUtility.GetNumPath(number)), Is.EqualTo((icon, digits)));

    /// <summary>
    /// Named texts are stored under the hash of their name, the key by which a look-up by name
    /// finds them. Keys 1 and 3 are in every group, for txt_info and the short name.
    /// </summary>
    private void Put(string group, params (string Name, string Text)[] texts) => _stage.Put($"MasterData/vdx_Text_{group}_cn_t", new KyMasterDataTextList
    {
        recordList = [new() { key = 1, text = "Any" }, new() { key = 3, text = "Kim" }, .. texts.Select(static text => new KyMasterDataTextRecord { key = text.Name.GetHashCodeCompatible(), text = text.Text })],
    });
}
