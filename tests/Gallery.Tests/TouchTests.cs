/*
 * Sends touches, wheel and text to the widgets of the "Touches" scene and checks how they answer.
 * Press, Move and Lift each send one event for the finger kept in _finger and step once; Drag
 * joins them into a whole gesture. Distances are in pixels of the window, with y pointing up,
 * while local positions are in the canvas's units. Begin loads a new scene for each test, so a
 * test may change handlers and destroy widgets freely.
 */
using Main.Common;
using State = Vandrix.KyGuiUpDownFlickHelper.FlickState;

namespace Gallery.Tests;

/// <summary>
/// The widgets that are dragged, flicked, scrolled and typed into, used with fingers in a window of half the canvas's size.
/// </summary>
public sealed class TouchTests
{
    private Stage _stage = null!;
    private TouchesView _view = null!;
    /// <summary>
    /// Where the finger was last put by Press or Move; Lift and the events of a second finger leave
    /// it as it is.
    /// </summary>
    private Vector2 _finger;

    /// <summary>
    /// Searched anew at each use, so it works only while the scene has this view.
    /// </summary>
    private ScrollView List => Find<ScrollView>("ScrollRect");

    [SetUp]
    public void Begin()
    {
        _stage = new Stage(540, 960);
        GalleryContent.Use();
        Scenes.Load("Touches");
        _stage.Step(30);
        _view = SceneObject.FindFirst<TouchesView>()!;
        Assert.That(_stage.Errors, Is.Empty);
    }

    [TearDown]
    public void End()
    {
        _stage.Step(7);                                 // the tap lock is the process's, not the world's
        _stage.Dispose();
    }

    /// <summary>
    /// Hidden objects are found too. A name may belong to several components, as "Memo" does, and
    /// the type tells which is meant; a missing one throws.
    /// </summary>
    private T Find<T>(string name) where T : Component =>
        _view.GetComponentsInChildren<T>(includeInactive: true).First(one => one.Name == name);

    private static Vector2 MiddleOf(Component shown) => ScreenPoint.AreaOf((RectTransform)shown.Transform).Center;

    private void Press(Component shown)
    {
        _stage.Touch(InputKind.TouchDown, _finger = MiddleOf(shown));
        _stage.Step();
    }

    private void Move(float x, float y)
    {
        _stage.Touch(InputKind.TouchMove, _finger += new Vector2(x, y));
        _stage.Step();
    }

    /// <summary>
    /// The finger may leave the screen at another height than its last move: y is a movement that
    /// comes with the lift itself.
    /// </summary>
    private void Lift(float y = 0)
    {
        _stage.Touch(InputKind.TouchUp, _finger + new Vector2(0, y));
        _stage.Step();
    }

    private void Drag(Component shown, float x, float y)
    {
        Press(shown);
        // Three moves in three steps, so a drag of 90 arrives as 30, 60 and 90.
        for (int i = 0; i < 3; i++) Move(x / 3, y / 3);
        Lift();
    }

    /// <summary>
    /// The text goes to the field that has the focus, so a test taps the field first.
    /// </summary>
    private void Type(string text)
    {
        Input.Feed(new InputEvent(InputKind.Text, Text: text));
        _stage.Step(3);
    }

    /// <summary>
    /// Going 20 up and lifting 10 higher reports false. Going 20 up and lifting 10.5 lower reports
    /// true, although the finger ends above its start, so the last movement decides and not the
    /// sum. Without a drag before it, even a lift 30 higher reports nothing.
    /// </summary>
    [TestCase(20, 10, new[] { false })]
    [TestCase(20, -10.5f, new[] { true })]
    [TestCase(0, 30, new bool[0])]
    public void Flick_is_the_last_movement_of_a_drag(float dragged, float last, bool[] expected)
    {
        List<bool> reports = [];
        _view.Swipe.GetComponent<ObservableFlickTrriger>()!.OnFlickAsObservable().Subscribe(reports.Add);
        Press(_view.Swipe);
        Move(0, dragged);
        Lift(last);
        Assert.That(reports, Is.EqualTo(expected));
    }

    [Test]
    public void Swiped_card_follows_the_finger_within_its_bounds_and_is_thrown_once()
    {
        SwipeButton swipe = _view.Swipe;
        int thrown = 0;
        // Removes the scene's own listeners, so that nothing but the test reacts to a throw.
        swipe.OnSwipe.Clear();
        swipe.OnSwipeAsObservable().Subscribe(_ => thrown++);
        Press(swipe);
        Move(-20, 15);
        Assert.That(Vector2.Distance(MiddleOf(swipe.dragImage), _finger), Is.LessThan(0.01f));
        Move(-100, 100);
        Lift();
        // The finger is 120 to the left and 115 up, but the card was held at -120 and 50 in its
        // own units. It was not thrown, and its way back starts from there.
        Assert.That((swipe.tweenPosition.From, thrown), Is.EqualTo((new Vector3(-120, 50, 0), 0)));
        _stage.Step(15);
        Drag(swipe, 60, 0);
        _stage.Step(15);
        // The drag to the right throws the card: it is counted once, and the card ends invisible
        // at its starting place.
        Assert.That((thrown, swipe.dragImage.LocalPosition, swipe.tweenAlpha.Value), Is.EqualTo((1, Vector3.Zero, 0f)));

        swipe.Init();
        // Init now runs inside the event of the throw. What it restores must last, so the alpha
        // ends at 1 this time and not at 0.
        swipe.OnSwipe.Add(swipe.Init);
        Drag(swipe, 60, 0);
        _stage.Step(15);
        Assert.That((thrown, swipe.dragImage.LocalPosition, swipe.tweenAlpha.Value), Is.EqualTo((2, Vector3.Zero, 1f)));
    }

    /// <summary>
    /// Each number is one vertical move. 30 is still a tap, 31 begins a flick. After 100 up, a turn
    /// of 20 leaves the flick standing, but a turn of 40 takes it back and the lift does nothing. A
    /// flick keeps the direction in which it began: 40 up, 140 down and 31 up again ends as up,
    /// with no word of down.
    /// </summary>
    [TestCase(new float[] { 30 }, "tap", State.None)]
    [TestCase(new float[] { 31 }, "up begins, up", State.UpExec)]
    [TestCase(new float[] { -31 }, "down begins, down", State.DownExec)]
    [TestCase(new float[] { 40, 60, -20 }, "up begins, up", State.UpExec)]
    [TestCase(new float[] { 40, 60, -20, -20 }, "up begins", State.None)]
    [TestCase(new float[] { 40, -40, -100, 31 }, "up begins, up", State.UpExec)]
    [TestCase(new float[] { -40, -60, 20, 20 }, "down begins", State.None)]
    [TestCase(new float[] { -40, 40, 100, -31 }, "down begins, down", State.DownExec)]
    public void Card_tells_taps_from_flicks_and_a_turn_takes_a_flick_back(float[] moves, string expected, State after)
    {
        KyGuiUpDownFlickHelper flick = _view.Flick;
        List<string> told = [];
        (flick.OnSelectExec, flick.OnUpFlickStart, flick.OnDownFlickStart) =
            (() => Tell("tap"), () => Tell("up begins"), () => Tell("down begins"));
        (flick.OnUpExec, flick.OnDownExec) = (() => Tell("up"), () => Tell("down"));
        Press(flick);
        foreach (float y in moves) Move(0, y);
        Lift();
        Assert.That((string.Join(", ", told), flick.IsMatchFlickState(after)), Is.EqualTo((expected, true)));
        // The state after the lift lasts only while the card moves; then it rests in its place
        // again.
        _stage.Step(20);
        Assert.That((flick.IsMatchFlickState(State.None), flick.FlickTarget.Transform.LocalPosition), Is.EqualTo((true, Vector3.Zero)));

        bool Tell(string what)
        {
            told.Add(what);
            // True says that the flick was carried out; with false the card would go back at once.
            return true;
        }
    }

    [Test]
    public void Flick_that_nobody_carries_out_goes_back()
    {
        (_view.Flick.OnUpExec, _view.Flick.OnDownExec) = (null, static () => false);
        foreach (float y in new[] { 90, -90 })
        {
            // Up has no handler and the one for down returns false. In both cases the state is
            // None right after the lift, with no time as UpExec or DownExec.
            Drag(_view.Flick, 0, y);
            Assert.That(_view.Flick.IsMatchFlickState(State.None));
            _stage.Step(10);
            Assert.That(_view.Flick.FlickTarget.Transform.LocalPosition, Is.EqualTo(Vector3.Zero));
        }
    }

    [Test]
    public void Card_heeds_one_finger_and_takes_the_next_after_it_was_hidden_under_one()
    {
        Press(_view.Flick);
        _stage.Touch(InputKind.TouchDown, _finger, finger: 1);
        _stage.Step();
        // 60 is enough for a flick, but it comes from the second finger, so the card stays in the
        // state that the first one's press gave it.
        _stage.Touch(InputKind.TouchMove, _finger + new Vector2(0, 60), finger: 1);
        _stage.Step();
        _stage.Touch(InputKind.TouchUp, _finger, finger: 1);
        _stage.Step();
        Assert.That(_view.Flick.IsMatchFlickState(State.Select));
        _view.Flick.SceneObject.SetActive(false);
        // The finger leaves while the card is hidden. The card must not wait for that lift once it
        // is shown again.
        Lift();
        _view.Flick.SceneObject.SetActive(true);
        Assert.That(_view.Flick.IsMatchFlickState(State.None));
        _stage.Step();
        Drag(_view.Flick, 0, 90);
        // The test sets no handlers, so this note comes from the scene's own.
        Assert.That(_view.FlickNote.Text, Is.EqualTo("使用"));
    }

    [Test]
    public void Locks_are_shown_while_their_widgets_are_switched_off()
    {
        DisableImage[] locks = _view.GetComponentsInChildren<DisableImage>();
        // Gives two values for each lock, its image and its sign, in the order of the locks; four
        // values stand for two locks.
        bool[] Shown() => [.. locks.SelectMany(static one => new[] { one.GetComponent<Image>()!.Enabled, one.Transform.Find("Sign")!.SceneObject.ActiveSelf })];
        Assert.That(Shown(), Is.EqualTo(new[] { true, true, true, true }));
        _stage.Tap(MiddleOf(Find<Toggle>("Unlock")));
        _stage.Step();
        Assert.That(Shown(), Has.All.False);
        // Switching off one widget brings back its own lock and leaves the other hidden.
        Find<Button>("Enter").Enabled = false;
        _stage.Step();
        Assert.That(Shown(), Is.EqualTo(new[] { true, true, false, false }));
    }

    /// <summary>
    /// The invisible character is dropped while typing, and the emoji survives. Twelve digits stay
    /// visible until the editing ends and are then cut to ten; two blanks are shown but kept as an
    /// empty name.
    /// </summary>
    [TestCase("阿\u200B莫😀", "阿莫", "阿莫")]
    [TestCase("12345\u200B6789012", "123456789012", "1234567890")]
    [TestCase("  ", "  ", "")]
    public void Name_is_shown_clean_and_is_cut_when_the_editing_ends(string typed, string shown, string kept)
    {
        InputField name = Find<InputField>("Name");
        _stage.Tap(MiddleOf(name));
        Type(typed);
        Assert.That(name.GetComponent<InputFieldExtension>()!.m_TextField!.Text, Is.EqualTo(shown));
        _stage.Press(Key.Enter);
        Assert.That((name.Text, name.IsFocused), Is.EqualTo((kept, false)));
    }

    [Test]
    public void Limit_leaves_no_half_of_a_character()
    {
        InputField memo = Find<InputField>("Memo");
        var limit = memo.SceneObject.AddComponent<InputFieldLimitAfterInput>();
        (limit.m_inputField, limit.m_characterLimit) = (memo, 3);
        _stage.Tap(MiddleOf(memo));
        Type("😀😀");
        memo.Deactivate();
        Assert.That(memo.Text, Is.EqualTo("😀"));
    }

    [Test]
    public void Memo_grows_with_its_text_and_pushes_down_what_follows()
    {
        var memo = Find<MultiLineInputFieldResizer>("Memo");
        Rect Area() => ScreenPoint.AreaOf((RectTransform)memo.Transform);
        Rect empty = Area();
        float heading = MiddleOf(Find<TextLabel>("ListsHeading")).Y;
        _stage.Tap(MiddleOf(memo));
        Type(new string('字', 70));
        // The upper edge stays and the box grows downwards, by 24 pixels for each new line.
        Assert.That((Area().Height, Area().MaxY), Is.EqualTo((empty.Height + 48, empty.MaxY)).Within(0.5f), "two more lines");
        Assert.That(MiddleOf(Find<TextLabel>("ListsHeading")).Y, Is.EqualTo(heading - 48).Within(0.5f));
        Assert.That(ScreenPoint.AreaOf(memo.m_txtDisplay.RectTransform).MaxY, Is.LessThan(Area().MaxY));
        memo.Init("");
        _stage.Step(3);
        // Emptying the field by code must shrink it to exactly the first size.
        Assert.That(Area(), Is.EqualTo(empty));
    }

    /// <summary>
    /// The longer part of the drag decides: 90 to the left moves the row sideways, 90 up moves the
    /// list.
    /// </summary>
    [TestCase(-90, 30, true, false)]
    [TestCase(-30, 90, false, true)]
    public void Drag_on_a_row_in_a_list_moves_the_one_that_goes_its_way(float x, float y, bool movesRow, bool movesList)
    {
        ScrollView row = Find<NestedScrollRect>("View");
        Drag(row, x, y);
        // The row starts at 0 and the list at 1, its top, so these limits show which of them has
        // moved.
        Assert.That((row.HorizontalNormalizedPosition > 0.01f, List.VerticalNormalizedPosition < 0.99f), Is.EqualTo((movesRow, movesList)));
        Assert.That((row.IsDragged, List.IsDragged), Is.EqualTo((false, false)));
    }

    [Test]
    public void List_is_let_go_when_the_row_under_the_finger_is_hidden()
    {
        ScrollView row = Find<NestedScrollRect>("View");
        Press(row);
        Move(0, 30);
        Assert.That(List.IsDragged);
        // The row took the press and is gone before the lift, so the list must be released without
        // it.
        row.SceneObject.SetActive(false);
        Lift();
        Assert.That(List.IsDragged, Is.False);
    }

    [Test]
    public void View_that_only_code_moves_ignores_finger_and_wheel()
    {
        // Both are fetched before the view is destroyed, because List finds nothing afterwards.
        RectTransform content = List.Content!;
        SceneObject holder = List.SceneObject;
        EngineObject.DestroyNow(List);
        var still = holder.AddComponent<UnDragScrollRect>();
        still.Content = content;
        Drag(Find<NestedScrollRect>("View"), 0, 90);
        Input.Feed(new InputEvent(InputKind.Wheel, Y: -2));
        _stage.Step(10);
        Assert.That(still.VerticalNormalizedPosition, Is.EqualTo(1).Within(0.001f));
    }

    [Test]
    public void Button_to_the_top_works_while_the_list_is_away_from_there()
    {
        Button toTop = Find<Button>("ToTop");
        // The first start counts as the top already, so the button is off there and the tap
        // changes nothing; the others lie midway and at the very bottom.
        foreach (float start in new[] { 0.995f, 0.4f, 0 })
        {
            List.VerticalNormalizedPosition = start;
            _stage.Step();
            Assert.That(toTop.Interactable, Is.EqualTo(start < 0.99f));
            _stage.Tap(MiddleOf(toTop));
            _stage.Step(2);
            // Two steps after the tap the list must still be on its way; ten more bring it to the
            // top.
            Assert.That(List.VerticalNormalizedPosition, Is.InRange(start - 0.001f, 0.996f), "it does not jump");
            _stage.Step(10);
            Assert.That((List.VerticalNormalizedPosition > 0.99f, toTop.Interactable, toTop.Enabled), Is.EqualTo((true, false, true)));
        }
    }
}
