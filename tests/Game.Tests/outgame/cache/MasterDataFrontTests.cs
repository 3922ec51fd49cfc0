/*
 * Checks that ObservableMasterData answers a subscriber when a table is ready, and ends the wait
 * with an error when it cannot be loaded. Content is put into a TableStage, table components are
 * added to the scene, and frames are stepped by hand, because loading proceeds only as frames
 * pass. Listen writes each answer into _heard, so the tests compare both what arrived and in which
 * order. A request made before a Step is still waiting, while one answered without a Step came
 * from data already there.
 */
using System.Reactive;
using Main.CacheData;

namespace Game.Tests;

/// <summary>Screens wait until the tables that they read are there.</summary>
public sealed class MasterDataFrontTests
{
    private const string Name = "MasterData/vdx_Param_Hero";
    private TableStage _stage = null!;
    private readonly List<string> _heard = [];

    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        _heard.Clear();
    }

    [TearDown]
    public void End()
    {
        // Highlight is static and would otherwise reach the next test, where LoadInformation reads
        // it.
        ObservableUserData.Highlight = null;
        _stage.Dispose();
    }

    /// <summary>
    /// A value adds the bare name and an error adds the name with its message. Completion is not
    /// recorded.
    /// </summary>
    private void Listen(IObservable<Unit> load, string name) =>
        load.Subscribe(_ => _heard.Add(name), e => _heard.Add($"{name}: {e.Message}"));

    /// <summary>Runs in each frame before the routines do.</summary>
    private sealed class EarlyStep : Component
    {
        public Action? Step { get; set; }

        protected internal override void FrameStep() => Step?.Invoke();
    }

    private static T Add<T>() where T : Component => new SceneObject(typeof(T).Name).AddComponent<T>();

    [Test]
    public void Table_that_cannot_be_loaded_ends_the_wait_and_the_next_one_loads_it_anew()
    {
        // Without the component in the scene the request fails during Subscribe, which is why
        // "none" comes first.
        Listen(ObservableMasterData.Load<KyMasterDataHero>(), "none");
        Add<KyMasterDataHero>();
        // Here the component exists but its content does not, so the failure shows only after some
        // frames.
        Listen(ObservableMasterData.Load<KyMasterDataHero>(), "first");
        _stage.Step(3);
        Assert.That(
            _heard, Is.EqualTo(new[] { "none: There is no table KyMasterDataHero in the scene.", $"first: {Name} cannot be loaded." }));
        _heard.Clear();
        // The earlier failure must not stick: with the content in place a new request loads it,
        // and two waiting requests are both answered, in the order they were made.
        _stage.Put(Name, new KyMasterDataHeroList());
        Listen(ObservableMasterData.Load<KyMasterDataHero>(), "second");
        Listen(ObservableMasterData.Load<KyMasterDataHero>(), "third");
        Assert.That(_heard, Is.Empty);
        _stage.Step(2);
        // No Step follows, so a loaded table has to answer within Subscribe.
        Listen(ObservableMasterData.Load<KyMasterDataHero>(), "at once");
        Assert.That(_heard, Is.EqualTo(new[] { "second", "third", "at once" }));
    }

    [Test]
    public void Changed_content_is_loaded_before_the_next_screen()
    {
        _stage.Put(Name, new KyMasterDataHeroList());
        KyMasterDataHero table = Add<KyMasterDataHero>();
        _stage.Step(3);
        _stage.Put(Name, new KyMasterDataHeroList { recordList = [new() { id = 1 }] });
        // Announces new content. The table loaded above now has to be read again, although it
        // already holds records.
        YbAssetBundleLoaderEx.Instance.manifestReloadedSubject.OnNext(Unit.Default);
        Listen(ObservableMasterData.Load<KyMasterDataHero>(), "new");
        // The request has already taken up the reload, so RequiredReload is false again, yet the
        // listener must wait until the new record is in.
        Assert.That((_heard.Count, table.RequiredReload()), Is.EqualTo((0, false)));
        _stage.Step(2);
        Assert.That((_heard.Count, KyMasterDataHero.GetById(1) is null), Is.EqualTo((1, false)));
    }

    [Test]
    public void Battle_loads_all_that_has_changed_but_leaves_the_news_alone()
    {
        // Builds a state table whose "Idle" row differs only in move_type, so the value read at
        // the end tells the old content from the new.
        static KyMasterDataHeroStateList Move(int type) => new() { recordList = [new() { state = "Idle", move_type = type }] };
        _stage.Put(Name, new KyMasterDataHeroList());
        _stage.Put("MasterData/vdx_Param_Hero_State0001", Move(1));
        _stage.Put("MasterData/vdx_Param_Infomation", new KyMasterDataInfomationList());
        SceneObject tables = Add<KyMasterDataAll>().SceneObject;
        tables.AddComponent<KyMasterDataText>();
        tables.AddComponent<KyMasterDataHero>();
        tables.AddComponent<KyMasterDataHeroState>();
        KyMasterDataInfomation news = tables.AddComponent<KyMasterDataInfomation>();
        _stage.Step(5);
        // The stage holds an empty news table, while this text gives one record. A count of 1 at
        // the end therefore shows that LoadChanged did not load the news from the stage again.
        Listen(ObservableMasterData.LoadFromJson<KyMasterDataInfomation>("[{}]", false), "news");
        _stage.Step(2);

        // Two tables change and no reload signal is sent, so LoadChanged has to find out by itself
        // what is new.
        _stage.Put(Name, new KyMasterDataHeroList { recordList = [new() { id = 1 }] });
        _stage.Put("MasterData/vdx_Param_Hero_State0001", Move(2));
        Listen(ObservableMasterData.LoadChanged(), "changed");
        _stage.Step(10);
        Assert.That(_heard, Is.EqualTo(new[] { "news", "changed" }));
        Assert.That(
            (KyMasterDataHero.GetById(1) is null, KyMasterDataHeroState.GetById(1, Animator.StringToHash("Idle"))?.move_type, news.m_masterData!.recordList.Count),
            Is.EqualTo((false, (int?)2, 1)));
    }

    [Test]
    public void Texts_that_cannot_be_loaded_end_the_wait()
    {
        // A missing component and missing content give the same message, and neither blocks the
        // later request that finds its text.
        Listen(ObservableMasterData.LoadText(TEXT_GROUP_INDEX.COMMON), "none");
        Add<KyMasterDataText>();
        Listen(ObservableMasterData.LoadText(TEXT_GROUP_INDEX.COMMON), "missing");
        _stage.Step(3);
        _stage.Put("MasterData/vdx_Text_Common_cn_t", new KyMasterDataTextList());
        Listen(ObservableMasterData.LoadText(TEXT_GROUP_INDEX.COMMON), "there");
        _stage.Step(3);
        Assert.That(_heard, Is.EqualTo(new[] { "none: Load Master Data Error!!!", "missing: Load Master Data Error!!!", "there" }));
    }

    /// <summary>
    /// The waiting request must be answered in both cases, whether or not another request for the
    /// same texts is made right after the release.
    /// </summary>
    [TestCase(true)]
    [TestCase(false)]
    public void Texts_that_are_released_as_they_arrive_come_again_for_those_who_wait(bool asksAgain)
    {
        Add<KyMasterDataText>();
        _stage.Put("MasterData/vdx_Text_Common_cn_t", new KyMasterDataTextList());
        bool isReleased = false;
        // Step runs ahead of the routines, so it sees the texts as ready and releases them before
        // a waiting routine can notice. It does so once, or the texts would never stay.
        Add<EarlyStep>().Step = () =>
        {
            if (isReleased || !KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.COMMON)) return;
            isReleased = true;
            KyMasterDataText.RequestRelease(TEXT_GROUP_INDEX.COMMON);
            if (asksAgain) Listen(ObservableMasterData.LoadText(TEXT_GROUP_INDEX.COMMON), "second");
        };
        Listen(ObservableMasterData.LoadText(TEXT_GROUP_INDEX.COMMON), "first");
        _stage.Step(8);
        // Proves that the release did happen. Without it the test could pass with no release at
        // all.
        Assert.That(isReleased);
        Assert.That(_heard, Is.EqualTo(asksAgain ? new[] { "first", "second" } : ["first"]));
    }

    [Test]
    public void Broken_news_are_asked_for_again()
    {
        Add<KyMasterDataInfomation>();
        Add<KyMasterDataFixBanner>();
        Add<KyMasterDataRotationBanner>();
        Add<KyMasterDataText>();
        Add<KyMasterDataLoungeBanner>();
        (ObservableUserData.LastUpdateInfomation, ObservableUserData.LastUpdateLoungeBanner) = (7, 8);
        // Highlight is not set yet, so there is nothing to load, and the request must still
        // answer.
        Listen(ObservableMasterData.LoadInformation(), "nothing new");
        var news = new message.ResGetHighlight.InfomationJson
        {
            infomation = "[{}]",
            fixedBanner = "[]",
            rotationBanner = "[]",
            textInfomation = """[{"key": 1, "text": "news"}]""",
        };
        ObservableUserData.Highlight = new message.ResGetHighlight { infomation = news };
        Listen(ObservableMasterData.LoadInformation(), "news");
        // After a good load the mark keeps its 7. The values 7 and 8 only serve to show later that
        // they were set to 0.
        _stage.Step(3);
        Assert.That(
            (KyMasterDataInfomation.Instance.m_masterData!.recordList.Count, KyMasterDataText.GetText(TEXT_GROUP_INDEX.INFOMATION, 1),
                ObservableUserData.LastUpdateInfomation),
            Is.EqualTo((1, "news", 7)));
        // One broken part of the four is enough to set the mark back to 0, although the other
        // three are still readable.
        news.rotationBanner = "broken";
        Listen(ObservableMasterData.LoadInformation(), "broken news");
        Listen(ObservableMasterData.LoadLoungeBanner(""), "no banners");
        Listen(ObservableMasterData.LoadLoungeBanner("broken"), "broken banners");
        _stage.Step(3);
        Assert.That((ObservableUserData.LastUpdateInfomation, ObservableUserData.LastUpdateLoungeBanner), Is.EqualTo((0, 0)));
        // Broken texts are answered like good ones, without an error for the listener. The order
        // is left open here.
        Assert.That(_heard, Is.EquivalentTo(new[] { "nothing new", "news", "broken news", "no banners", "broken banners" }));
        // One logged error is expected for the broken news and one for the broken banners.
        Assert.That(LoggedErrors.Take(), Has.Length.EqualTo(2).And.All.Contains("Json"));
    }

    [Test]
    public void Missing_text_is_an_error_of_the_caller()
    {
        Add<KyMasterDataInfomation>();
        ArgumentNullException? error = null;
        // The error comes through the subscription and is not thrown at the caller.
        // ArgumentNullException takes a single string as the parameter name, so the message is
        // found in ParamName.
        ObservableMasterData.LoadFromJson<KyMasterDataInfomation>(null, false)
            .Subscribe(static _ => { }, e => error = e as ArgumentNullException);
        Assert.That(error?.ParamName, Is.EqualTo("json is null."));
        Listen(ObservableMasterData.LoadFromJson<KyMasterDataInfomation>("[]", false), "parsed");
        _stage.Step(2);
        // With true, a table that is already filled answers at once: no Step follows, and the
        // broken text causes no error.
        Listen(ObservableMasterData.LoadFromJson<KyMasterDataInfomation>("broken", true), "kept");
        Assert.That(_heard, Is.EqualTo(new[] { "parsed", "kept" }));
    }
}
