/*
 * Drives the focus by keys, pad and touches through simulated frames and checks where it lands,
 * what it clicks and what it scrolls. Begin builds a fresh stage and a copy of the Menu text
 * before each test, and its buttons report to _clicks. The tests feed input through the stage,
 * which also advances the frames, and then read the static Focus state. Tests about screens or
 * lists first switch that menu off and build their own tree, so that only one set of widgets can
 * take the focus.
 */
using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

/// <summary>Menus without a mouse.</summary>
public sealed class FocusTests
{
    /// <summary>
    /// Off lies between A and B but is not interactable, so a move to the right from A has to pass
    /// over it. Window starts switched off and covers the whole canvas once it is on; in it Ok
    /// takes the focus first although Cancel is listed before it.
    /// </summary>
    private const string Menu = """
        Menu | Canvas | GraphicRaycaster | FocusArea
          A TopLeft 200x100 at 0,0 | Image | Button
          Off TopLeft 200x100 at 250,0 | Image | Button Interactable=false
          B TopLeft 200x100 at 500,0 | Image | Button
          C TopLeft 200x100 at 0,-200 | Image | Button
          D TopLeft 200x100 at 500,-200 | Image | Button
          Volume TopLeft 700x100 at 0,-400 | Image | Slider Max=10 WholeNumbers=true Value=2
          Name TopLeft 700x100 at 0,-600 | Image | InputField TextLabel=Text
            Text StretchAll | TextLabel
          Window StretchAll off | Image
            Cancel MiddleCenter 200x100 at -200,0 | Image | Button
            Ok MiddleCenter 200x100 at 200,0 | Image | Button TakesFocusFirst=true
        """;

    private readonly List<string> _clicks = [];
    private Stage _stage = null!;
    private SceneObject _menu = null!;

    /// <summary>
    /// Null stands for no focused widget, which is also the case while a scroll view itself is the
    /// stop.
    /// </summary>
    private static string? Focused => Focus.Current == null ? null : Focus.Current.Name;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        _clicks.Clear();
        _menu = EngineObject.Copy(Resources.Read(Menu));
        // The window is still off here, so inactive children must be included or clicks on Cancel
        // and Ok would not be recorded.
        foreach (Button button in _menu.GetComponentsInChildren<Button>(includeInactive: true))
            button.Click.Add(() => _clicks.Add(button.Name));
        _stage.Step();
    }

    [TearDown]
    public void End() => _stage.Dispose();

    /// <summary>
    /// The name is a path below the menu, so a button in the window is reached as Window/Cancel.
    /// </summary>
    private T Find<T>(string name) where T : Component => _menu.Transform.Find(name)!.GetComponent<T>()!;

    /// <summary>
    /// The first key only brings the focus to A, whichever key it is, so Enter clicks nothing. In
    /// the third case Down shows A, D moves to B, and the second D and the W find nothing further
    /// and leave it there.
    /// </summary>
    [TestCase("A", Key.Enter)]
    [TestCase("B", Key.Down, Key.Right)]
    [TestCase("B", Key.Down, Key.D, Key.D, Key.W)]
    [TestCase("D", Key.PadDown, Key.PadRight, Key.PadDown)]
    [TestCase("C", Key.Down, Key.Right, Key.Down, Key.Left)]
    public void The_first_key_shows_the_focus_and_further_ones_move_it(string reached, params Key[] keys)
    {
        _stage.Press(keys);
        Assert.That(Focused, Is.EqualTo(reached));
        Assert.That(_clicks, Is.Empty);
        // The menu text has no FocusMark; it must have been added below the menu by the time the
        // focus shows.
        var mark = Find<Image>("FocusMark");
        Assert.That(mark.Enabled);
        Assert.That(ScreenPoint.AreaOf(mark.RectTransform).Center, Is.EqualTo(ScreenPoint.AreaOf(Find<RectTransform>(reached)).Center));
    }

    [Test]
    public void The_focus_goes_into_a_window_and_comes_back_and_a_touch_ends_it()
    {
        SceneObject window = Find<Image>("Window").SceneObject;
        Find<Button>("B").Click.Add(() => window.SetActive(true));
        Find<Button>("Window/Cancel").Click.Add(() => window.SetActive(false));
        // Down shows A, Right goes to B and Enter clicks it, which opens the window. Key.None
        // brings no command of its own.
        _stage.Press(Key.Down, Key.Right, Key.Enter, Key.None);
        Assert.That(Focused, Is.EqualTo("Ok"));
        // From Ok, Up finds nothing, Left reaches Cancel and the second Up stays there. PadSouth
        // clicks Cancel, the window closes and the focus is back on B, from where it was opened.
        _stage.Press(Key.Up, Key.Left, Key.Up, Key.PadSouth, Key.None);
        Assert.That(Focused, Is.EqualTo("B"));
        Assert.That(_clicks, Is.EqualTo(new[] { "B", "Cancel" }));
        // No widget lies at this point, so it is the touch itself that takes the focus away and
        // hides the mark.
        _stage.Tap(new Vector2(1000, 100));
        Assert.That((Focused, Find<Image>("FocusMark").Enabled), Is.EqualTo(((string?)null, false)));
    }

    [Test]
    public void While_nothing_happens_only_the_widget_with_the_focus_is_looked_at()
    {
        const int Frames = 10;
        var looks = _menu.AddComponent<CountedLooks>();
        _stage.Press(Key.Down);
        // The long run lets everything that follows the key press settle before the count is set
        // to zero. After that ten frames may cost ten looks, one a frame for the widget with the
        // focus.
        _stage.Step(120);
        looks.Count = 0;
        _stage.Step(Frames);
        Assert.That((Focused, looks.Count), Is.EqualTo(("A", Frames)));
    }

    [Test]
    public void A_button_that_is_covered_while_it_is_held_does_not_click()
    {
        _stage.Press(Key.Down);
        // The key is fed by hand because it has to stay down while the window opens over A; the
        // release then comes when A is covered.
        Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)Key.Enter));
        _stage.Step();
        Find<Image>("Window").SceneObject.SetActive(true);
        _stage.Step();
        Input.Feed(new InputEvent(InputKind.KeyUp, Code: (int)Key.Enter));
        _stage.Step(2);
        Assert.That(_clicks, Is.Empty);
    }

    [Test]
    public void Sliders_are_set_and_texts_are_written()
    {
        // The three Downs show A, then reach C and Volume. The slider goes from 2 to 4 and back to
        // 3, and Enter does not change it.
        _stage.Press(Key.Down, Key.Down, Key.Down, Key.Right, Key.Right, Key.Left, Key.Enter);
        Assert.That(Find<Slider>("Volume").Value, Is.EqualTo(3));
        var name = Find<InputField>("Name");
        // Down reaches Name and Enter begins the editing. From then on W, which moves the focus
        // elsewhere, must leave it where it is.
        _stage.Press(Key.Down, Key.Enter, Key.W, Key.Space, Key.PadUp);
        Assert.That((name.IsFocused, Focused), Is.EqualTo((true, "Name")), "its keys are letters");
        _stage.Press(Key.Enter);
        Assert.That(name.IsFocused, Is.False);
        _stage.Press(Key.PadSouth);
        // Only the key down is fed, followed by one step, so that WasPressed is asked in the frame
        // in which the key went down.
        Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)Key.PadEast));
        _stage.Step();
        Assert.That((name.IsFocused, Bindings.WasPressed(Command.Back)), Is.EqualTo((false, false)),
            "back ends the editing and nothing else");
    }

    [Test]
    public void Where_keys_steer_something_else_there_is_no_focus()
    {
        _menu.GetComponent<FocusArea>()!.Enabled = false;
        _stage.Press(Key.Down, Key.Space, Key.Space);
        Assert.That((Focused, _clicks.Count), Is.EqualTo(((string?)null, 0)));
    }

    /// <summary>
    /// Header and Foot are areas that come last, so the focus begins in the screen between them.
    /// First and Second fill the same space, and only one of them is meant to be on at a time.
    /// </summary>
    private const string Screenfuls = """
        House | Canvas | GraphicRaycaster | FocusArea
          Header HorStretchTop 0x150 | FocusArea ComesLast=true
            Card TopLeft 500x140 | Image | Button
          First StretchAll in 0,150,0,150 | FocusArea
            One TopLeft 200x100 at 0,0 | Image | Button
            Two TopLeft 200x100 at 0,-200 | Image | Button
          Second StretchAll in 0,150,0,150 off | FocusArea
            Name TopLeft 200x100 at 0,-300 | Image | Button
            Go TopLeft 200x100 at 0,-500 | Image | Button TakesFocusFirst=true
          Foot HorStretchBottom 0x150 | FocusArea ComesLast=true
            Other MiddleLeft 200x100 | Image | Button
        """;

    [Test]
    public void The_focus_begins_in_the_open_screen_and_back_from_one_it_is_where_it_was()
    {
        // The menu from Begin would offer its own buttons to the focus, so it is switched off
        // before the field is given the new tree.
        _menu.SetActive(false);
        _menu = EngineObject.Copy(Resources.Read(Screenfuls));
        (SceneObject first, SceneObject second) = (_menu.Transform.Find("First")!.SceneObject, _menu.Transform.Find("Second")!.SceneObject);
        Open(first);
        _stage.Press(Key.Down);
        Assert.That(Focused, Is.EqualTo("One"), "not the header, though it lies above");

        // Down moves from One to Two. Second then puts the focus on Go, and when First opens again
        // it is on Two, not on One where it began.
        _stage.Press(Key.Down);
        Open(second);
        Assert.That(Focused, Is.EqualTo("Go"));
        Open(first);
        Assert.That(Focused, Is.EqualTo("Two"));

        // A screen that opens while the focus stands in the header takes it in, and gives it back.
        _stage.Press(Key.Tab);
        Assert.That(Focused, Is.EqualTo("Other"));
        _stage.Press(Key.Tab);
        Assert.That(Focused, Is.EqualTo("Card"));
        Open(second);
        Assert.That(Focused, Is.EqualTo("Go"));
        Open(first);
        Assert.That(Focused, Is.EqualTo("Card"));
        // Tab goes round from the screen to the foot, the header and back to the screen, where it
        // finds Two again.
        _stage.Press(Key.Tab);
        Assert.That(Focused, Is.EqualTo("Two"));

        // Just one of the two screens is on afterwards, and two frames pass so that the focus has
        // followed before it is read.
        void Open(SceneObject screen)
        {
            first.SetActive(screen == first);
            second.SetActive(screen == second);
            _stage.Step(2);
        }
    }

    [Test]
    public void What_shows_no_button_is_scrolled_and_the_focus_stays_on_what_is_seen()
    {
        _menu.SetActive(false);
        PlainList list = Lists.Make<PlainList, ColumnLayout>(400, 90, 10);
        ScrollView view = list.ScrollView!;
        Transform canvas = list.Transform.Parent!;
        canvas.SceneObject.AddComponent<FocusArea>();
        list.SceneObject.AddComponent<RectMask>();
        list.DefaultItem.SceneObject.AddComponent<Image>();
        Button below = Screens.Add<Button>(canvas, 400, 80, "Below");
        below.SceneObject.AddComponent<Image>().RectTransform.AnchoredPosition = new Vector2(0, -250);
        list.DataSource = new ObservableList<Entry>(Lists.Entries(30));
        _stage.Step(2);

        _stage.Press(Key.Down);
        // No row has a button yet, so there is no Selectable to focus and the scroll view becomes
        // the stop.
        Assert.That((Focus.Current, Focus.Stop), Is.EqualTo(((Selectable?)null, view)), "the list itself has the focus");
        _stage.Press(Key.Down);
        _stage.Step(30);
        // One press scrolls only a part of the way; either end is accepted as the start.
        Assert.That(view.VerticalNormalizedPosition, Is.InRange(0.01f, 0.2f).Or.InRange(0.8f, 0.99f));
        // The limit of 40 presses keeps the loop finite should the focus never leave the list. It
        // may go to Below only when the list has reached its end, position 0.
        for (int press = 0; press < 40 && Focused is null; press++) _stage.Press(Key.Down);
        Assert.That((Focused, view.VerticalNormalizedPosition), Is.EqualTo(("Below", 0f)), "it is left at its end");

        _stage.Press(Key.PageUp);
        _stage.Step(30);
        Assert.That(view.VerticalNormalizedPosition, Is.GreaterThan(0.05f), "from beside it, too");
        // An axis keeps its value until another event changes it, so the stick is held at -1 for
        // 120 frames, long enough to reach the top at position 1, and then set back to 0.
        Input.Feed(new InputEvent(InputKind.PadAxis, X: -1, Code: (int)PadAxis.RightY));
        _stage.Step(120);
        Input.Feed(new InputEvent(InputKind.PadAxis, X: 0, Code: (int)PadAxis.RightY));
        Assert.That(view.VerticalNormalizedPosition, Is.EqualTo(1).Within(0.001f));

        // One row gets a button, and a stick scrolls it away.
        list.Components[1].SceneObject.AddComponent<Button>();
        // Up from Below passes the rows without a button and lands on row 1, which is in view
        // since the list was scrolled to its top.
        _stage.Press(Key.Up);
        Assert.That(Focus.Current!.GetComponent<Row>()!.Index, Is.EqualTo(1));
        Input.Feed(new InputEvent(InputKind.PadAxis, X: 1, Code: (int)PadAxis.RightY));
        _stage.Step(25);
        Input.Feed(new InputEvent(InputKind.PadAxis, X: 0, Code: (int)PadAxis.RightY));
        _stage.Step(2);
        // Two outcomes are good: the list itself has become the stop, or the stop is still the
        // topmost thing at its place.
        Assert.That(Focus.Stop is ScrollView || FocusSearch.IsOnTop(Focus.Stop!, null), Is.True, "it does not go out of sight");
    }

    [TestCase(1, TestName = "A list is walked row by row, faster than it glides")]
    [TestCase(12, TestName = "A list is walked row by row")]
    public void A_list_scrolls_to_follow(int framesAStep)
    {
        _menu.SetActive(false);
        PlainList list = Lists.Make<PlainList, ColumnLayout>(400, 90, 10);
        Transform canvas = list.Transform.Parent!;
        canvas.SceneObject.AddComponent<FocusArea>();
        list.DefaultItem.SceneObject.AddComponent<Image>();
        list.DefaultItem.SceneObject.AddComponent<Button>();
        Button below = Screens.Add<Button>(canvas, 400, 80, "Below");
        below.SceneObject.AddComponent<Image>().RectTransform.AnchoredPosition = new Vector2(0, -250);
        list.SceneObject.AddComponent<RectMask>();
        list.DataSource = new ObservableList<Entry>(Lists.Entries(300));
        _stage.Step(2);
        _stage.Press(Key.Down);
        // The first Down stood on row 0, so 299 more presses give the indices 1 to 299, the last
        // of 300 rows.
        Assert.That(Walk(Key.Down, 299), Is.EqualTo(Enumerable.Range(1, 299)));
        _stage.Step(30);
        _stage.Press(Key.Down);
        Assert.That(Focused, Is.EqualTo("Below"));
        // The focus stands on Below, so the first Up enters the list at row 299 and 300 presses
        // are needed to reach row 0.
        Assert.That(Walk(Key.Up, 300), Is.EqualTo(Enumerable.Range(0, 300).Reverse()));
        _stage.Hold(Key.Down, 60);
        _stage.Step(30);
        Row held = Focus.Current!.GetComponent<Row>()!;
        Assert.That(held.Index, Is.InRange(10, 20), "a held key repeats");
        // A row of 90 in a view of 400 is seen whole while its place is between 0 and 310.
        Assert.That(Lists.PlaceOf(held, list.ScrollView!), Is.InRange(0, 400 - 90), "and the row is seen whole");

        // With one frame a step nothing runs between the presses, so the next key comes while the
        // list may still be gliding; with twelve, eleven more frames pass before the index is
        // read.
        List<int> Walk(Key key, int steps) => [.. Enumerable.Range(0, steps).Select(_ =>
        {
            _stage.Press(key);
            _stage.Step(framesAStep - 1);
            return Focus.Current!.GetComponent<Row>()!.Index;
        })];
    }

    /// <summary>How often somebody has asked what lies at a point.</summary>
    private sealed class CountedLooks : Component, IRaycastFilter
    {
        public int Count { get; set; }

        /// <summary>
        /// It accepts the point in any case, so that counting does not change what is hit.
        /// </summary>
        public bool IsRaycastLocationValid(Vector2 point, Camera? camera)
        {
            Count++;
            return true;
        }
    }
}
