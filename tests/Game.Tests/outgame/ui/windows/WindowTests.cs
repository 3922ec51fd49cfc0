/*
 * Tests how WindowsManager queues, opens and closes windows, and how input block, backdrop, footer
 * and screen are given back. The test windows register themselves in their StartStep and then
 * hide, so Begin needs one frame before a test may show them. Windows and callbacks write to the
 * log of the stage, and TakeLog reads and empties it, which lets a test compare the exact order of
 * events. Settle lets running movements finish, while Step stops in the midst of them. The last
 * test covers OutOfWindowManagementWindows, which passes the back key to panels outside that
 * queue.
 */
using Main.Common;
using Main.Events;
using Main.Windows;

namespace Game.Tests;

/// <summary>Windows come one at a time and give back what they took.</summary>
public sealed class WindowTests
{
    private ScreenStage _stage = null!;
    private NameWindow _window = null!;
    private OtherWindow _other = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new ScreenStage();
        _window = Add<NameWindow>();
        _other = Add<OtherWindow>();
        _stage.Step();
    }

    [TearDown]
    public void End()
    {
        // Asked before Dispose, while the stage still exists. It holds for each test here, so a
        // test has to let its last movement finish before it returns.
        Assert.That(_stage.IsBlocked, Is.False, "nobody may leave input blocked");
        _stage.Dispose();
    }

    private T Add<T>() where T : Component
    {
        SceneObject made = _stage.Add(typeof(T).Name);
        // The tween and the log must be in place before the window wakes. The fade of 0.1 seconds
        // gives opening and closing a length, so that tests can act in between.
        made.SetActive(false);
        var way = made.AddComponent<AlphaTween>();
        (way.From, way.Duration) = (0, 0.1f);
        var window = made.AddComponent<T>();
        // T is only known as a Component, so the log is handed over through the interface that the
        // test windows share.
        if (window is TestWindow test) test.Log = _stage.Log;
        made.SetActive(true);
        return window;
    }

    private void Ask(string name) =>
        _stage.Windows.Show<NameWindow, string, int>(name, result => _stage.Log.Add($"result {result}"), () => _stage.Log.Add("closed"));

    [Test]
    public void Result_comes_at_once_and_the_end_when_the_window_has_gone()
    {
        Ask("first");
        Assert.That((_stage.IsBlocked, _stage.HasBackdrop, _stage.Windows.IsActiveWindow()), Is.EqualTo((true, true, true)));
        _stage.Settle();
        Assert.That(_stage.IsBlocked, Is.False, "it has come in");
        _window.Answer(5);
        // The second answer comes while the window is already closing and must not reach the
        // caller: only "result 5" is logged.
        _window.Answer(6);
        // The backdrop goes as soon as the closing begins, but the window counts as open until it
        // has faded out. The "closed" callback waits for that as well.
        Assert.That((_stage.TakeLog(), _stage.HasBackdrop, _window.IsOpen()), Is.EqualTo(("shows first, result 5", false, true)));
        _stage.Settle();
        Assert.That((_stage.TakeLog(), _window.IsOpen()), Is.EqualTo(("closed", false)));
    }

    [Test]
    public void Requests_wait_for_their_turn_and_get_their_own_data()
    {
        Ask("first");
        Ask("second");
        _stage.Windows.Show<OtherWindow>();
        Ask("third");
        Assert.That(_stage.TakeLog(), Is.EqualTo("shows first"), "an open window keeps what it shows");
        // One pass for each of the four requests: Settle lets the current window come in, and
        // CloseWindow makes room for the next.
        for (int i = 0; i < 4; i++)
        {
            _stage.Settle();
            _stage.Windows.CloseWindow();
        }
        _stage.Settle();
        // OtherWindow was shown without a callback, so no "closed" stands between "other" and
        // "shows third".
        Assert.That(_stage.TakeLog(), Is.EqualTo("closed, shows second, closed, other, shows third, closed"));
    }

    [Test]
    public void Caller_can_ask_for_the_window_again_when_it_answers()
    {
        // The new request is made inside the result callback, before Answer has called Close. It
        // must wait for the same window to go and must not be lost with it. This first request has
        // no closing callback, so the log has only one "closed".
        _stage.Windows.Show<NameWindow, string, int>("first", _ => Ask("again"));
        _stage.Settle();
        _window.Answer(1);
        _stage.Settle();
        _stage.Settle();
        _window.Answer(2);
        _stage.Settle();
        Assert.That(_stage.TakeLog(), Is.EqualTo("shows first, shows again, result 2, closed"));
    }

    [Test]
    public void Opening_or_closing_twice_takes_one_backdrop()
    {
        _stage.Windows.blockInput.SetBlock(true);       // another window's
        Ask("first");
        // Opens once while the window comes in and once when it is fully open. If either took a
        // second backdrop, one would be left after the last SetBlock(false).
        _window.Open();
        _stage.Settle();
        _window.Open();
        _stage.Settle();
        _window.Close();
        _window.Close();
        _stage.Settle();
        // The window is already closed here, so it has nothing left to give back. If it gave back
        // once more, the backdrop of the other one would vanish.
        _window.CloseImmediate();
        Assert.That(_stage.HasBackdrop, "that of the other one stays");
        _stage.Windows.blockInput.SetBlock(false);
        Assert.That(_stage.HasBackdrop, Is.False);
    }

    /// <summary>
    /// Without closing, the window is hidden while it comes in; with closing, while it goes out.
    /// One Step puts it in the middle of either fade.
    /// </summary>
    [TestCase(false)]
    [TestCase(true)]
    public void Window_hidden_on_its_way_frees_input(bool closes)
    {
        Ask("first");
        if (closes)
        {
            _stage.Settle();
            _window.Close();
        }
        _stage.Step();
        _window.SceneObject.SetActive(false);
        Assert.That(_stage.IsBlocked, Is.False);
        _stage.Settle();
        // A window hidden from outside does not report "closed", even if its closing had begun.
        Assert.That(_stage.TakeLog(), Is.EqualTo("shows first"));
    }

    [Test]
    public void Back_key_does_what_the_close_button_does_and_without_one_nothing()
    {
        // The second callback is for the end of the window, the third for its close button. The
        // back key runs the button's, so "by button" comes before "closed".
        _stage.Windows.Show<NameWindow, string>("first", () => _stage.Log.Add("closed"), () => _stage.Log.Add("by button"));
        _stage.Settle();
        _stage.Windows.PressBackKey();
        _stage.Settle();
        Assert.That(_stage.TakeLog(), Is.EqualTo("shows first, by button, closed"));
        _stage.Windows.Show<OtherWindow>();
        _stage.Settle();
        // OtherWindow never sets btnClose, so the key has nothing to press and the window stays
        // open.
        _stage.Windows.PressBackKey();
        _stage.Settle();
        Assert.That(_other.IsOpen());
        _stage.Windows.CloseWindow();
        _stage.Settle();
        Assert.That(_other.IsOpen(), Is.False, "code can always close it");
    }

    [Test]
    public void Footer_and_screen_step_back_for_windows_that_want_it()
    {
        TestScreen screen = _stage.NewScreen("a");
        _stage.Screens.rootView = screen;
        _stage.Screens.Initialize();
        _stage.Settle();
        // Throws away what the screen logged on its way in, so that only the window's events are
        // compared.
        _stage.TakeLog();
        MessageBroker.Default.Receive<MainFooterMenuEvents.RequestSetVisibleButtonsPanel>().Subscribe(m => _stage.Log.Add($"footer {m.IsVisible} {m.ViewStackCount}"));
        (_other.hideBottomMenu, _other.hideCurrentView) = (true, true);
        _stage.Windows.Show<OtherWindow>();
        Assert.That(screen.GetComponent<CanvasGroup>()!.Alpha, Is.Zero);
        _stage.Settle();
        // Footer and screen come back at the call of Close, not after the fade: the log and the
        // alpha are read before the next Settle.
        _other.Close();
        Assert.That((_stage.TakeLog(), screen.GetComponent<CanvasGroup>()!.Alpha),
            Is.EqualTo(("other, footer False 0, footer True 0", 1f)));
        _stage.Settle();
    }

    [Test]
    public void Unknown_window_is_an_error_of_the_caller()
    {
        // Get answers null for a window that was never registered, but Show throws, as there is
        // nothing it could queue.
        Assert.That(_stage.Windows.Get<UnknownWindow>(), Is.Null);
        Assert.That(() => _stage.Windows.Show<UnknownWindow>(), Throws.InvalidOperationException);
    }

    [Test]
    public void Back_key_goes_round_the_panels_until_one_uses_it()
    {
        _stage.Add("Out").AddComponent<OutOfWindowManagementWindows>();
        SceneObject a = _stage.Add("a"), b = _stage.Add("b"), c = _stage.Add("c"), gone = _stage.Add("gone");
        OutOfWindowManagementWindows.RegisterWindowRoot(gone, new Key("gone", _stage.Log, true));
        OutOfWindowManagementWindows.RegisterWindowRoot(a, new Key("a", _stage.Log, false));
        OutOfWindowManagementWindows.RegisterWindowRoot(b, new Key("b", _stage.Log, true));
        OutOfWindowManagementWindows.RegisterWindowRoot(c, new Key("c", _stage.Log, true));
        // A destroyed panel stays registered but must be passed over, or "gone" would be in the
        // log.
        EngineObject.DestroyNow(gone);
        Assert.That(OutOfWindowManagementWindows.IsOpenSomething());
        OutOfWindowManagementWindows.CloseSomething();
        // "a" is asked and does not use the key, so it goes on to "b", which does. "c" is not
        // asked any more.
        Assert.That(_stage.TakeLog(), Is.EqualTo("a, b"));
        foreach (SceneObject panel in new[] { a, b, c }) panel.SetActive(false);
        Assert.That(OutOfWindowManagementWindows.IsOpenSomething(), Is.False);
    }

    private sealed class Key(string name, List<string> log, bool uses) : IOnClickAndroidBackKey
    {
        public bool OnClickAndroidBackKey()
        {
            log.Add(name);
            return uses;
        }
    }

    private interface TestWindow
    {
        List<string> Log { set; }
    }

    private sealed class NameWindow : BaseWindowCallback<string, int>, TestWindow
    {
        public List<string> Log { private get; set; } = [];

        public void Answer(int result)
        {
            // The result goes out before the window starts to close, which is why callers see it
            // ahead of "closed".
            DoSubmitDelegate(result);
            Close();
        }

        protected override void BeforeOpen(string item) => Log.Add("shows " + item);

        protected override void CreationStep()
        {
            // The button has to exist before the base step runs, so that the base can work with
            // it.
            btnClose = SceneObject.AddComponent<Button>();
            base.CreationStep();
        }

        protected override void StartStep()
        {
            base.StartStep();
            // Registers under its own type and hides only then. Without the first activation this
            // step would not run and Show would not find the window.
            WindowsManager.Instance.Add(this);
            SceneObject.SetActive(false);
        }
    }

    private sealed class OtherWindow : BaseWindow<VoidItem>, TestWindow
    {
        public List<string> Log { private get; set; } = [];

        protected override void BeforeOpen() => Log.Add("other");

        protected override void StartStep()
        {
            base.StartStep();
            WindowsManager.Instance.Add(this);
            SceneObject.SetActive(false);
        }
    }

    private sealed class UnknownWindow : BaseWindow<VoidItem>;
}
