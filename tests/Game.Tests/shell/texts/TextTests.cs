namespace Game.Tests;

/// <summary>Words on labels, and names put into texts.</summary>
public sealed class ShellTextTests
{
    private TableStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new TableStage();

    [TearDown]
    public void End()
    {
        KyLanguageDefine.languageId = KyLanguageDefine.LanguageId.CN_T;
        _stage.Dispose();
    }

    /// <summary>Texts of the groups, by their names.</summary>
    private void Texts(TEXT_GROUP_INDEX group, params (string Name, string Text)[] texts)
    {
        _stage.Put($"MasterData/vdx_Text_{KyMasterDataText.s_GroupName[(int)group]}_cn_t", new KyMasterDataTextList
        {
            recordList = [.. texts.Select(static text => new KyMasterDataTextRecord { key = text.Name.GetHashCodeCompatible(), text = text.Text })],
        });
        if (!KyMasterDataText.IsValid) _ = new SceneObject("Texts", typeof(KyMasterDataText));
        KyMasterDataText.RequestLoad(group);
        _stage.Step(2);
    }

    [Test]
    public void Common_words_have_a_built_in_form_that_stands_in_for_empty_ones()
    {
        Assert.That(KyTextSetter.GetPortalF(), Is.EqualTo("KyTextMaster is not created."));
        Texts(TEXT_GROUP_INDEX.COMMON, ("TX_COMMON_DAY", "天"));
        Assert.That((KyTextSetter.GetDayText(), KyTextSetter.GetPortalF(), KyTextSetter.GetText((TEXT_GROUP_INDEX)99, 1)),
            Is.EqualTo(("天", "B2", "")));
    }

    [TestCase(SystemTextMaster.SystemTextId.Cancel, KyLanguageDefine.LanguageId.CN_T, SystemLanguage.English, "取消")]
    [TestCase(SystemTextMaster.SystemTextId.Cancel, KyLanguageDefine.LanguageId.JP, SystemLanguage.English, "キャンセル")]
    [TestCase(SystemTextMaster.SystemTextId.TX_TUTORIAL_DASH, KyLanguageDefine.LanguageId.CN_T, SystemLanguage.Japanese, "SYSTEM_TEXT_NOT_EXISTS")]
    [TestCase(SystemTextMaster.SystemTextId.TX_HOME_RESUME_FAILED, KyLanguageDefine.LanguageId.KR, SystemLanguage.Korean, "SYSTEM_TEXT_NOT_EXISTS")]
    [TestCase(SystemTextMaster.SystemTextId.TX_SNS_APP_NAME, KyLanguageDefine.LanguageId.CN_S, SystemLanguage.English, "灯火群岛")]
    public void Built_in_text_comes_in_the_games_language_or_else_the_machines(SystemTextMaster.SystemTextId id,
        KyLanguageDefine.LanguageId game, SystemLanguage machine, string expected)
    {
        KyLanguageDefine.languageId = game;
        Assert.That(SystemTextMaster.GetText(id, machine), Is.EqualTo(expected));
    }

    [Test]
    public void All_built_in_texts_are_there()
    {
        string[] missing = [.. Enum.GetValues<SystemTextMaster.SystemTextId>()
            .Where(static id => SystemTextMaster.GetText(id) == "SYSTEM_TEXT_NOT_EXISTS")
            .Select(static id => $"{id}")];
        Assert.That(missing, Has.Length.EqualTo(13));
        Assert.That((int)SystemTextMaster.SystemTextId.TX_NETWORK_BAN_USER, Is.EqualTo(102));
    }

    [TestCase("フリーバトルのチームメンバー募集！", "招募自由戰鬥的隊友！")]
    [TestCase("2on2バトルのチームメンバー募集！ランキング12位で確定しました！ランキング3位で確定しました！", "2on2バトルのチームメンバー募集！第12名第12名")]
    [TestCase("hello", "hello")]
    public void Sentences_of_older_posts_are_translated(string post, string expected)
    {
        Texts(TEXT_GROUP_INDEX.MAIN, ("TX_RANKING_OFF_SEASON", "第{0}名"));
        Assert.That(SystemTextMaster.translate(post), Is.EqualTo(expected));
    }

    [TestCase("no place", "no place", 1)]
    [TestCase("Hero/%HERO%", "Hero/an00", 7)]
    [TestCase("Hero/%HERO%", "Hero/", 8)]
    [TestCase("%WHAT%%HERO%, 100%", "an00, 100%", 7)]
    [TestCase("%HERO%%CARD%", "", 7, 5)]
    [TestCase("%HRNM% and %HRNM%", "Ann and Ann", 7, 7)]
    [TestCase("%ATTR%", "water", 20)]
    [TestCase("%ARNM%", "", 40)]
    [TestCase("%PLNM%", "", 1)]
    public void Places_in_a_text_are_filled(string text, string expected, params int[] parameters)
    {
        Texts(TEXT_GROUP_INDEX.HERO, ("NAME", "Ann"));
        TableStage.Ready<KyMasterDataHero, KyMasterDataHeroList, KyMasterDataHeroRecord>(new KyMasterDataHeroRecord { id = 7, file = "an00", text_name = "NAME".GetHashCodeCompatible() });
        Assert.That(KyTextUtility.ConvertFormatText(text, parameters), Is.EqualTo(expected));
    }

    [Test]
    public void Each_place_can_have_a_parameter_of_its_own()
    {
        TableStage.Ready<KyMasterDataHero, KyMasterDataHeroList, KyMasterDataHeroRecord>(new KyMasterDataHeroRecord { id = 7, file = "an00" });
        TableStage.Ready<KyMasterDataCard, KyMasterDataCardList, KyMasterDataCardRecord>(new KyMasterDataCardRecord { id = 5, file = "spark" });
        Assert.That(KyTextUtility.ConvertText("%CARD% %HERO% %ATTR%", 7, 5, 10, 0, 0), Is.EqualTo("spark an00 fire"));
    }

    [Test]
    public void Labels_wait_for_their_texts()
    {
        SceneObject labels = EngineObject.Copy(Resources.Read("""
            Labels
              Title | TextLabel @COMMON.TX_COMMON_DAY
              Body | TextLabel @SYS.Cancel
              Rest | TextLabel "as it is" @COMMON.TX_COMMON_HOUR
            """));
        string Shown() => string.Join("|", labels.GetComponentsInChildren<TextLabel>().Select(static label => label.Text));
        _stage.Step();
        Assert.That(Shown(), Is.EqualTo("|取消|as it is"));
        Texts(TEXT_GROUP_INDEX.COMMON, ("TX_COMMON_DAY", "天"));
        Assert.That(Shown(), Is.EqualTo("天|取消|as it is"));
        KyTextReplace title = labels.GetComponentInChildren<KyTextReplace>()!;
        Assert.That(title.Enabled, Is.False);
        labels.GetComponentInChildren<TextLabel>()!.Text = "changed";
        title.Enabled = true;
        Assert.That(Shown(), Does.StartWith("天"));
    }

    [TestCase("@COMMON.TX_NONE", "Common.csv has no text TX_NONE")]
    [TestCase("@COMMEN.TX_COMMON_DAY", "there is no group of texts COMMEN")]
    [TestCase("@SYS.Nothing", "there is no built-in text Nothing")]
    [TestCase("@Error", "@Error: a text is written @GROUP.NAME")]
    public void Wrong_texts_of_labels_are_told(string text, string mistake)
    {
        List<SourceError> mistakes = SourceErrors.Collect(() => Resources.Read($"Label | TextLabel {text}"));
        Assert.That(mistakes.Select(static m => m.Text), Is.EqualTo(new[] { mistake }));
    }

    [Test]
    public void Label_is_made_smaller_once()
    {
        SceneObject label = EngineObject.Copy(Resources.Read("Label | TextLabel FontSize=31 | TextAdjust"));
        Assert.That((label.GetComponent<TextLabel>()!.FontSize, label.Name), Is.EqualTo((29, "Label(Clone)(TextAdjusted)")));
        Assert.That(EngineObject.Copy(label).GetComponent<TextLabel>()!.FontSize, Is.EqualTo(29));
    }
}
