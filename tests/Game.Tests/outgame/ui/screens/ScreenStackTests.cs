using System.Reactive.Linq;
using Main.Common;
using Network.WebSocket;

namespace Game.Tests;

/// <summary>The way through the screens and back.</summary>
public sealed class ScreenStackTests
{
    private ScreenStage _stage = null!;
    private TestScreen _a = null!, _b = null!, _c = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new ScreenStage();
        (_a, _b, _c) = (_stage.NewScreen("a"), _stage.NewScreen("b"), _stage.NewScreen("c"));
        _stage.Screens.rootView = _a;
        _stage.Screens.Initialize();
        _stage.Settle();
        Assert.That(_stage.TakeLog(), Is.EqualTo("a loads for nobody, a on, shown"));
    }

    [TearDown]
    public void End()
    {
        ObservableSocket.OnConnect.Value = false;
        Assert.That(_stage.IsBlocked, Is.False, "nobody may leave input blocked");
        _stage.Dispose();
    }

    private string Where => $"{(_stage.Screens.CurrentView == null ? "-" : _stage.Screens.CurrentView.Name)} over {string.Concat(_stage.Screens.ViewStack.Select(static s => s.Name))}";

    private void Go(MainContentView to, bool stack = true)
    {
        _stage.Screens.InternalShowContentView(to, stack);
        _stage.Settle();
    }

    [Test]
    public void Each_screen_loads_before_it_is_shown_and_refreshes_when_the_player_comes_back()
    {
        Go(_b);
        Assert.That((_stage.TakeLog(), Where), Is.EqualTo(("b loads for a, b on, a off, shown", "b over a")));
        Go(_c, stack: false);
        Assert.That((_stage.TakeLog(), Where), Is.EqualTo(("c loads for b, c on, b off, shown", "c over a")));
        _c.Back();
        _stage.Settle();
        Assert.That((_stage.TakeLog(), Where), Is.EqualTo(("c is asked, a refreshes after c, c off, a on", "a over ")));
        Go(_a);
        Assert.That((_stage.TakeLog(), Where), Is.EqualTo(("a loads for a, shown", "a over ")), "the same screen again");
    }

    [TestCase("refuses")]
    [TestCase("fails")]
    [TestCase("says nothing")]
    [TestCase("throws")]
    public void Screen_that_cannot_be_shown_leaves_the_player_where_he_is_and_the_next_one_is_told_of_all_the_same(string how)
    {
        _b.CanShow = how switch
        {
            "refuses" => Observable.Return(false),
            "fails" => Observable.Throw<bool>(new TimeoutException()),
            "throws" => null,
            _ => Observable.Empty<bool>(),
        };
        Go(_b);
        Go(_c);
        Assert.That((_stage.TakeLog(), Where), Is.EqualTo(("b loads for a, refused, c loads for a, c on, a off, shown", "c over a")));
        _stage.TakeErrors();
    }

    [Test]
    public void Input_is_blocked_while_a_screen_loads()
    {
        var answer = new Signal<bool>();
        _b.CanShow = answer;
        _b.Show();
        _stage.Step(60);
        Assert.That((_stage.IsBlocked, Where), Is.EqualTo((true, "a over ")));
        answer.OnNext(true);                            // a stream that never ends answers as well
        _stage.Settle();
        Assert.That((_stage.IsBlocked, Where), Is.EqualTo((false, "b over a")));
    }

    [Test]
    public void A_screen_is_not_filled_when_its_load_ends_after_the_scene()
    {
        var answer = new Signal<bool>();
        bool isFilled = false;
        _b.CanShow = answer.Do(_ => isFilled = true);
        _b.Show();
        EngineObject.DestroyNow(_stage.Screens.SceneObject);
        answer.OnNext(true);
        Assert.That(isFilled, Is.False);
        _stage.Screens.BlockInput.SetBlock(false);
    }

    [Test]
    public void Back_button_asks_the_screen_and_from_the_lowest_one_leads_to_the_root()
    {
        Go(_b, stack: false);
        _b.CanLeave = Observable.Return(false);
        _b.Back();
        _stage.Settle();
        Assert.That(Where, Is.EqualTo("b over "));
        _b.CanLeave = Observable.Return(true);
        _b.Back();
        _stage.Settle();
        Assert.That(Where, Is.EqualTo("a over b"));
    }

    [Test]
    public void Answer_that_comes_when_the_screen_has_been_left_otherwise_leads_nowhere()
    {
        Go(_b);
        Go(_c);
        var answer = new Signal<bool>();
        _c.CanLeave = answer;
        _c.Back();
        _c.Back();
        answer.OnNext(true);
        _stage.Settle();
        Assert.That(Where, Is.EqualTo("b over a"), "one screen back, not two");
    }

    [Test]
    public void Screen_without_a_way_back_is_left_by_no_button()
    {
        Go(_b);
        _stage.TakeLog();
        (_b.hideBackButton, _b.HideInvalidBackKeyMessage) = (true, true);
        _b.Back();
        _stage.Screens.OnClickCloseAllButton();
        _stage.Settle();
        Assert.That((_stage.TakeLog(), Where), Is.EqualTo(("", "b over a")));
        _b.BtnBack2BtnOther = true;
        _b.Back();
        _stage.Settle();
        Assert.That(Where, Is.EqualTo("a over "));
    }

    [Test]
    public void Close_all_asks_every_screen_and_ends_at_the_root_whatever_they_say()
    {
        Go(_b);
        Go(_c);
        _stage.TakeLog();
        _b.CanLeave = _c.CanLeave = Observable.Return(false);
        _stage.Screens.OnClickCloseAllButton();
        _stage.Settle();
        Assert.That((_stage.TakeLog(), Where),
            Is.EqualTo(("c is asked, b is asked, a is asked, a loads for c, a on, c off, shown", "a over ")));
        Assert.That(_stage.TakeErrors(), Has.Length.EqualTo(2), "a screen has to know that nobody heeds its no");
        _stage.Screens.OnClickCloseAllButton();
        Assert.That(_stage.TakeLog(), Is.Empty, "the root itself");
    }

    [Test]
    public void A_screen_that_fails_to_save_ends_the_way_home_and_frees_input()
    {
        Go(_b);
        Go(_c);
        _b.CanLeave = Observable.Throw<bool>(new TimeoutException());
        _stage.Screens.OnClickCloseAllButton();
        _stage.Settle();
        Assert.That((_stage.IsBlocked, _stage.Screens.CurrentView!.Name), Is.EqualTo((false, "c")));
        _stage.TakeErrors();
    }

    [Test]
    public void Footer_goes_back_to_a_top_screen_below_or_jumps_to_another_and_releases_its_block()
    {
        Go(_b);
        Go(_c);
        _stage.TakeLog();
        _stage.Screens.SetBlocking(true);
        _stage.Screens.BackToTopView();
        _stage.Settle();
        Assert.That((_stage.TakeLog(), Where), Is.EqualTo(("b is asked, a refreshes after c, c off, a on", "a over ")));
        Go(_b);
        _stage.TakeLog();
        _stage.Screens.SetBlocking(true);
        _stage.Screens.JumpToOtherTopView(_c);
        _stage.Settle();
        Assert.That((_stage.TakeLog(), Where), Is.EqualTo(("a is asked, c loads for b, c on, b off, shown", "c over ")));
    }

    [Test]
    public void Skipped_screens_hear_nothing()
    {
        Go(_b);
        Go(_c);
        _stage.TakeLog();
        _stage.Screens.BackwardView(1);
        _stage.Settle();
        Assert.That((_stage.TakeLog(), Where), Is.EqualTo(("a refreshes after c, c off, a on", "a over ")));
    }

    [Test]
    public void Banner_that_both_screens_have_stays()
    {
        TestScreen banner = _stage.NewScreen("banner");
        _b.withBanner = _c.withBanner = banner;
        Go(_b);
        Assert.That(_stage.TakeLog(), Does.Contain("banner on"));
        Go(_c);
        Assert.That(_stage.TakeLog(), Does.Not.Contain("banner"));
        Go(_a);
        Assert.That(_stage.TakeLog(), Does.Contain("banner off"));
    }

    [Test]
    public void Unused_assets_go_with_every_21st_screen()
    {
        int dropped = 0;
        void Count() => dropped++;
        GC.KeepAlive(new byte[128 << 20]);              // makes it worth while
        Scenes.UnusedAssetsDropped += Count;
        for (int i = 0; i < 19; i++)                    // the first screen counts as well
        {
            Go(i % 2 == 0 ? _b : _c, stack: false);
        }
        Assert.That(dropped, Is.Zero);
        Go(_a);
        Assert.That(dropped, Is.EqualTo(1));
        Scenes.UnusedAssetsDropped -= Count;
    }

    [Test]
    public void Present_screen_hears_of_the_connection()
    {
        ObservableSocket.OnConnect.Value = true;
        Go(_b);
        ObservableSocket.OnConnect.Value = false;
        Assert.That(_stage.TakeLog(), Is.EqualTo("a hears True, b loads for a, b on, a off, shown, b hears False"));
    }

    [Test]
    public void Arguments_written_just_after_the_request_reach_the_screen()
    {
        int seen = 0;
        _b.ReadsArguments = true;
        _b.CanShow = Observable.Defer(() =>
        {
            seen = MainViewArgs.Instance.HeroId;
            return Observable.Return(true);
        });
        MainViewArgs.Instance.StageId = 3;              // marks them as ready
        MainViewArgs.Instance.Clear();
        _b.Show();
        MainViewArgs.Instance.HeroId = 1010;
        _stage.Settle();
        Assert.That((seen, MainViewArgs.Instance.StageId), Is.EqualTo((1010, 3)));
    }
}
