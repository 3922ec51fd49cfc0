/*
 * Raises clicks and touches on several buttons and records in a shared list which handlers ran. An
 * accepted tap takes a lock that covers all the buttons; it opens after 0.2 seconds of game time,
 * or at the end of the work that the handler returns. Six frames make those 0.2 seconds, which is
 * why the tests step 3, 6 or 7 frames between clicks. Requests and held cards can keep taps out as
 * well. End waits until the lock is open, so that no test starts with it closed.
 */
using System.Reactive;
using System.Reactive.Linq;
using Main.Common;

namespace Game.Tests;

/// <summary>One tap at a time, over all buttons.</summary>
public sealed class TapLockTests
{
    private readonly List<string> _taps = [];
    private Stage _stage = null!;
    private Canvas _canvas = null!;

    [SetUp]
    public void Begin()
    {
        _taps.Clear();
        _stage = new Stage();
        _canvas = new SceneObject("Canvas", typeof(Canvas), typeof(GraphicRaycaster)).GetComponent<Canvas>()!;
    }

    [TearDown]
    public void End()
    {
        // Must come before the steps: the lock counts game time and would not open while the scale
        // is 0.
        Time.Scale = 1;
        _stage.Step(7);                                 // the lock is the process's, not the world's
        _stage.Dispose();
    }

    /// <summary>100 x 100 in the middle of the screen, moved to the side.</summary>
    private Button NewButton(string name, float x = 0)
    {
        var button = new SceneObject(name, typeof(Image), typeof(Button)).GetComponent<Button>()!;
        button.Transform.SetParent(_canvas.Transform, false);
        ((RectTransform)button.Transform).AnchoredPosition = new Vector2(x, 0);
        return button;
    }

    /// <summary>
    /// Gives a button whose accepted taps add its name to the list, so a dropped tap leaves no
    /// trace there.
    /// </summary>
    private Button Counted(string name)
    {
        Button button = NewButton(name);
        button.OnClickUnique(_ => _taps.Add(name));
        return button;
    }

    [Test]
    public void Second_tap_within_a_fifth_of_a_second_is_dropped_on_any_button()
    {
        Button a = Counted("a"), b = Counted("b");
        a.Click.Raise();
        // After three frames, 0.1 seconds, both clicks are dropped, even the one on the other
        // button. Three more frames open the lock for b.
        _stage.Step(3);
        b.Click.Raise();
        a.Click.Raise();
        _stage.Step(3);
        b.Click.Raise();
        Assert.That(_taps, Is.EqualTo(new[] { "a", "b" }));
        Time.Scale = 0;
        _stage.Step(30);
        a.Click.Raise();
        Assert.That(_taps, Has.Count.EqualTo(2), "the lock counts game time");
    }

    [Test]
    public void Button_that_closes_its_window_leaves_the_others_alive()
    {
        Button closing = NewButton("closing"), next = Counted("next");
        // The handler destroys its own button during the click, so the opening of the lock must
        // not depend on that button being alive.
        closing.OnClickUnique(_ => EngineObject.DestroyNow(closing.SceneObject));
        closing.Click.Raise();
        _stage.Step(6);
        next.Click.Raise();
        Assert.That(_taps, Is.EqualTo(new[] { "next" }));
    }

    [Test]
    public void One_click_reaches_one_subscription_only()
    {
        // The handler subscribed first takes the lock, and the streams behind it find it closed
        // for the same click. Six frames later the same happens again.
        Button button = Counted("action");
        button.OnClickUniqueAsObservable().Subscribe(_ => _taps.Add("stream"));
        button.Click.Raise();
        _stage.Step(6);
        button.OnClickUniqueAsObservable().Take(1).Subscribe(_ => _taps.Add("late"));
        button.Click.Raise();
        Assert.That(_taps, Is.EqualTo(new[] { "action", "action" }));
    }

    [Test]
    public void Stream_of_taps_opens_the_lock_by_itself()
    {
        Button button = NewButton("button");
        // The stream ends with its first tap and its button is gone, yet the lock still runs its
        // time: the first click on next is dropped, the one six frames later counts.
        button.OnClickUniqueAsObservable().Take(1).Subscribe(_ => EngineObject.DestroyNow(button.SceneObject));
        button.Click.Raise();
        Button next = Counted("next");
        next.Click.Raise();
        _stage.Step(6);
        next.Click.Raise();
        Assert.That(_taps, Is.EqualTo(new[] { "next" }));
    }

    /// <summary>
    /// Each of the three endings opens the lock, but an error also ends the subscription, so the
    /// button's handler is not called a second time.
    /// </summary>
    [TestCase("value", true)]
    [TestCase("end", true)]
    [TestCase("error", false)]
    public void Work_of_a_button_holds_the_lock_to_its_end(string end, bool isCalledAgain)
    {
        var work = new Signal<Unit>();
        Button button = NewButton("button"), other = Counted("other");
        button.OnClickUnique(_ =>
        {
            _taps.Add("work");
            return work;
        });
        button.Click.Raise();
        // Thirty frames are far beyond the usual 0.2 seconds, so what still holds the lock is the
        // unfinished work.
        _stage.Step(30);
        other.Click.Raise();
        Assert.That(_taps, Is.EqualTo(new[] { "work" }));
        if (end == "value") work.OnNext(Unit.Default);
        else if (end == "end") work.OnCompleted();
        else work.OnError(new InvalidOperationException("work"));
        Assert.That(_stage.TakeErrors(), Has.Length.EqualTo(end == "error" ? 1 : 0));
        button.Click.Raise();
        Assert.That(_taps.Count(static tap => tap == "work"), Is.EqualTo(isCalledAgain ? 2 : 1));
        // Ends the work of a second call where one is still running, as after "value". The click
        // on other follows in the same frame, so the lock opens with the work and not after a
        // further wait.
        work.OnCompleted();
        other.Click.Raise();
        Assert.That(_taps[^1], Is.EqualTo("other"));
    }

    [TestCase("end")]
    [TestCase("error")]
    [TestCase("nobody listens")]
    public void Request_behind_a_tap_holds_the_lock_beyond_the_tap(string end)
    {
        var request = new Signal<Unit>();
        // Subscribing is what takes the lock, before any tap. It opens when the request completes,
        // fails or loses its listener; the empty error handler keeps the failure from being
        // thrown.
        IDisposable listening = request.HoldTaps().Subscribe(static _ => { }, static _ => { });
        Button button = Counted("tap");
        _stage.Step(30);
        button.Click.Raise();
        Assert.That(_taps, Is.Empty);
        if (end == "end") request.OnCompleted();
        else if (end == "error") request.OnError(new InvalidOperationException("refused"));
        else listening.Dispose();
        button.Click.Raise();
        Assert.That(_taps, Has.Count.EqualTo(1));
    }

    [Test]
    public void Failing_handler_opens_the_lock_and_is_not_called_again()
    {
        Button plain = NewButton("plain"), working = NewButton("working"), other = Counted("other");
        plain.OnClickUnique((Action<Unit>)(_ => throw new InvalidOperationException("plain")));
        working.OnClickUnique((Func<Unit, IObservable<Unit>>)(_ => throw new InvalidOperationException("working")));
        plain.Click.Raise();
        // Follows the failed click without a step between, so it gets through only because the
        // exception opened the lock at once. The second click on plain adds no third error, since
        // its subscription has ended.
        working.Click.Raise();
        plain.Click.Raise();
        Assert.That(_stage.TakeErrors(), Has.Length.EqualTo(2));
        other.Click.Raise();
        Assert.That(_taps, Is.EqualTo(new[] { "other" }));
    }

    [Test]
    public void No_tap_counts_while_another_finger_holds_a_card()
    {
        Vector2 middle = new(540, 960), side = middle + new Vector2(300, 0);
        Counted("button");
        Button card = NewButton("card", 300);
        var trigger = card.SceneObject.AddComponent<ObservableLongPointerDownTrigger>();
        trigger.OnLongPointerDownAsObservable().Subscribe(_ => _taps.Add("held"));
        card.OnClickUnique(_ => _taps.Add("card"));
        _stage.Step();

        // Finger 1 rests on the card, which claims the taps, so the tap on the middle button is
        // dropped.
        _stage.Touch(InputKind.TouchDown, side, finger: 1);
        _stage.Step();
        _stage.Tap(middle);
        Assert.That(_taps, Is.Empty);
        // Half a second turns the touch into a long press; "held" is reported and the claim ends,
        // so the next tap counts although the finger is still down.
        _stage.Step(15);
        _stage.Tap(middle);
        Assert.That(_taps, Is.EqualTo(new[] { "held", "button" }));
        _stage.Touch(InputKind.TouchUp, side, finger: 1);
        // Seven frames also let the lock of the last tap run out before the next part begins.
        _stage.Step(7);
        Assert.That(_taps, Has.Count.EqualTo(2), "no click after a long press");

        // A held card that goes takes its claim along.
        _stage.Touch(InputKind.TouchDown, side, finger: 1);
        _stage.Step();
        card.SceneObject.SetActive(false);
        _stage.Tap(middle);
        Assert.That(_taps, Is.EqualTo(new[] { "held", "button", "button" }));
    }

    /// <summary>
    /// Surrogate pairs, line breaks and zero-width characters are removed, and a limit of 0 means
    /// none. Spaces around a letter stay, but a text of nothing but spaces becomes empty.
    /// </summary>
    [TestCase("ab\U0001F600c\n", 0, "abc")]
    [TestCase("abcdef", 3, "abc")]
    [TestCase(" a ", 0, " a ")]
    [TestCase("  ", 0, "")]
    [TestCase("a\u200Bb\uFEFF", 0, "ab")]
    public void Written_text_is_cleaned(string written, int limit, string expected)
    {
        var field = new SceneObject("Field").AddComponent<InputField>();
        field.Text = written;
        // The cleaned text is returned and also written back into the field.
        Assert.That((field.ToValidString(limit), field.Text), Is.EqualTo((expected, expected)));
        // Despite the name, a length equal to the limit passes, and 0 sets no limit. The guard on
        // the length is needed because one less than a length of 1 would be that 0.
        Assert.That((field.IsLessThan(0), field.IsLessThan(expected.Length), expected.Length > 1 && field.IsLessThan(expected.Length - 1)),
            Is.EqualTo((true, true, false)));
    }
}
