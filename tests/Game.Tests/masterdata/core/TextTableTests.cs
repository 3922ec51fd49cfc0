using System.Reactive;

namespace Game.Tests;

/// <summary>Groups of texts: loaded one after another, and never lost to a failure.</summary>
public sealed class TextTableTests
{
    private const int Key = 96354;                      // of "abc"
    private TableStage _stage = null!;
    private KyMasterDataText _texts = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        _texts = new SceneObject("Texts").AddComponent<KyMasterDataText>();
        _stage.Step(2);
    }

    [TearDown]
    public void End() => _stage.Dispose();

    private void Put(string group, params string[] texts) => _stage.Put($"MasterData/vdx_Text_{group}_cn_t", new KyMasterDataTextList
    {
        recordList = [.. texts.Select(static (text, i) => new KyMasterDataTextRecord { key = Key + i, text = text })],
    });

    [Test]
    public void Texts_are_found_by_the_hash_of_their_name()
    {
        Put("Common", "yes", "no");
        Assert.That(KyMasterDataText.GetText(TEXT_GROUP_INDEX.COMMON, Key), Is.EqualTo("Text is not loaded.[ COMMON ]"));
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.COMMON);
        _stage.Step(2);
        Assert.That(KyMasterDataText.GetText(TEXT_GROUP_INDEX.COMMON, "abc".GetHashCodeCompatible()), Is.EqualTo("yes"));
        Assert.That(KyMasterDataText.GetText(TEXT_GROUP_INDEX.COMMON, 1), Is.Empty);
        Assert.That((KyMasterDataText.GetTextByIndex(TEXT_GROUP_INDEX.COMMON, 1), KyMasterDataText.GetTextByIndex(TEXT_GROUP_INDEX.COMMON, 2)), Is.EqualTo(("no", "")));
        KyMasterDataText.RequestRelease(TEXT_GROUP_INDEX.COMMON);
        Assert.That(KyMasterDataText.GetTextByIndex(TEXT_GROUP_INDEX.COMMON, 1), Is.EqualTo("Text is not loaded.[ COMMON ]"));
        EngineObject.DestroyNow(_texts);
        Assert.That(KyMasterDataText.GetText(TEXT_GROUP_INDEX.COMMON, Key), Is.EqualTo("KyTextMaster is not created."));
    }

    [Test]
    public void Group_that_cannot_be_loaded_keeps_nobody_waiting()
    {
        Put("Common", "yes");
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.MAIN);
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.COMMON);
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.MAX);
        _stage.Step(5);
        Assert.That((KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.MAIN), KyMasterDataText.HasFailed(TEXT_GROUP_INDEX.MAIN)),
            Is.EqualTo((false, true)));
        Assert.That((KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.COMMON), KyMasterDataText.HasFailed(TEXT_GROUP_INDEX.COMMON)),
            Is.EqualTo((true, false)));
        Put("Main", "home");
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.MAIN);
        _stage.Step(2);
        Assert.That(KyMasterDataText.GetText(TEXT_GROUP_INDEX.MAIN, Key), Is.EqualTo("home"));
    }

    [Test]
    public void News_of_the_server_stay_when_a_text_is_broken_or_the_content_changes()
    {
        Put("Infomation");
        Put("Common", "yes");
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.INFOMATION);
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.COMMON);
        _stage.Step(5);
        int answers = 0;
        Exception? error = null;
        _texts.ParseTextFromJson(TEXT_GROUP_INDEX.INFOMATION, """[{"key": 96354, "text": "one\r\ntwo"}]""").Subscribe(_ => answers++);
        _texts.ParseTextFromJson(TEXT_GROUP_INDEX.INFOMATION, """[{"key": "96354"}]""").Subscribe(_ => answers++, e => error = e);
        _stage.Step(4);
        Assert.That((answers, error?.Message), Is.EqualTo((1, "line:1, column:key\n\"96354\" is no whole number.")));
        Put("Common", "changed");
        YbAssetBundleLoaderEx.Instance.manifestReloadedSubject.OnNext(Unit.Default);
        _stage.Step(5);
        Assert.That((KyMasterDataText.GetText(TEXT_GROUP_INDEX.INFOMATION, Key), KyMasterDataText.GetText(TEXT_GROUP_INDEX.COMMON, Key)),
            Is.EqualTo(("one\n\ntwo", "changed")));
    }
}
