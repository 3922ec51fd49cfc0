/*
 * Exercises a text field from the outside: typing, caret keys, clipboard, mouse, input method and
 * scrolling. Open puts one field with its label on a fresh stage and installs a NoMachine, through
 * which the tests read the clipboard and the text input area. Type and Press feed events and step
 * the stage, since input takes effect only when a frame runs. A field must be active, by a tap or
 * by Activate, before typed text reaches it, while setting Text works at any time.
 */
using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

public sealed class InputFieldTests
{
    /// <summary>
    /// The field is centred here with 300 by 60, so its area begins at 540 - 150 = 390 and 960 - 30
    /// = 930.
    /// </summary>
    private static readonly Vector2 s_middle = new(540, 960);
    private Stage _stage = null!;
    private InputField _field = null!;
    private NoMachine _machine = null!;

    [SetUp]
    public void Open()
    {
        // A new machine for each test keeps the clipboard of one test from showing up in the next.
        Application.Machine = _machine = new NoMachine();
        _stage = new Stage();
        _field = Screens.Add<InputField>(Screens.OpenCanvas(), 300, 60, "field");
        _field.SceneObject.AddComponent<Image>();
        // The label is 280 wide and centred, so it spans 400 to 680 on the stage; the test of the
        // caret's view relies on these numbers.
        TextLabel label = Screens.Label(_field, "", 280, 60);
        label.Align = TextAlign.MiddleLeft;
        _field.TextLabel = label;
    }

    [TearDown]
    public void Close() => _stage.Dispose();

    private void Type(string text)
    {
        Input.Feed(new InputEvent(InputKind.Text, Text: text));
        _stage.Step();
    }

    /// <summary>
    /// All keys go down in the given order within one frame and are released together in the next,
    /// so a modifier is named before the key it changes.
    /// </summary>
    private void Press(params Key[] keys)
    {
        foreach (Key key in keys) Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)key));
        _stage.Step();
        foreach (Key key in keys) Input.Feed(new InputEvent(InputKind.KeyUp, Code: (int)key));
        _stage.Step();
    }

    /// <summary>Where the label shows a place of its text.</summary>
    private Vector2 PointAt(int index)
    {
        // World X and Y are used as a stage position as they are, which fits the canvas opened
        // here. The index counts in the text the label shows.
        Vector3 world = _field.TextLabel.RectTransform.TransformPoint(new Vector3(_field.TextLabel.GetCaret(index).Center, 0));
        return new Vector2(world.X, world.Y);
    }

    [Test]
    public void A_tap_begins_typing_and_a_tap_elsewhere_ends_it()
    {
        var heard = new List<string>();
        _field.ValueChanged.Add(t => heard.Add(t));
        _field.EndEdit.Add(t => heard.Add("end " + t));
        Type("lost");
        Assert.That(_machine.TextInputArea, Is.Null);
        _stage.Tap(s_middle);
        Assert.That(_machine.TextInputArea, Is.EqualTo(new Rect(390, 930, 300, 60)));
        Type("小鳥");
        Type("!");
        _stage.Tap(new Vector2(10, 10));
        Assert.That(_machine.TextInputArea, Is.Null);
        Type("lost");
        // The same text set twice is heard once, and setting it by code raises no EndEdit.
        _field.Text = "by code";
        _field.Text = "by code";
        Assert.That(heard, Is.EqualTo(new[] { "小鳥", "小鳥!", "end 小鳥!", "by code" }));
        Assert.That(_field.TextLabel.Text, Is.EqualTo("by code"));
    }

    [Test]
    public void Keys_move_select_and_delete_by_whole_characters()
    {
        _field.Activate();
        Type("one two 👍🏽x");
        Press(Key.Left);
        // The thumb and its skin tone take four UTF-16 units but count as one character, so a
        // single Backspace removes them together.
        Press(Key.Backspace);
        Assert.That(_field.Text, Is.EqualTo("one two x"));
        // From before the x, the caret jumps to the start of "two"; the next press selects "two "
        // with its space, and the 2 replaces both.
        Press(Key.LeftControl, Key.Left);
        Press(Key.LeftShift, Key.LeftControl, Key.Right);
        Type("2");
        Assert.That(_field.Text, Is.EqualTo("one 2x"));
        Press(Key.Home);
        Press(Key.LeftShift, Key.Right);
        Press(Key.Delete);
        Press(Key.End);
        Press(Key.Backspace);
        Assert.That(_field.Text, Is.EqualTo("ne 2"));
        Press(Key.LeftControl, Key.Backspace);
        Assert.That(_field.Text, Is.EqualTo("ne "));
    }

    [Test]
    public void A_held_key_repeats_after_a_while()
    {
        _field.Activate();
        Type("0123456789");
        Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)Key.Backspace));
        // Ten frames delete one character, the press itself. In the next ten the repeat sets in
        // and takes three to seven more.
        _stage.Step(10);
        Assert.That(_field.Text, Has.Length.EqualTo(9));
        _stage.Step(10);
        Assert.That(_field.Text.Length, Is.InRange(2, 6));
    }

    [Test]
    public void Copy_cut_and_paste_use_the_machines_clipboard()
    {
        _field.Activate();
        Type("abc");
        Press(Key.LeftControl, Key.A);
        Press(Key.LeftControl, Key.C);
        Assert.That((_machine.Clipboard, _field.Text), Is.EqualTo(("abc", "abc")));
        Press(Key.LeftControl, Key.X);
        Assert.That(_field.Text, Is.Empty);
        // A field of one line drops the line break from the pasted text, while one of several
        // lines keeps it as a plain \n.
        _machine.Clipboard = "two\r\nlines";
        Press(Key.LeftControl, Key.V);
        Assert.That(_field.Text, Is.EqualTo("twolines"));
        _field.MultiLine = true;
        Press(Key.LeftControl, Key.V);
        Assert.That(_field.Text, Is.EqualTo("twolinestwo\nlines"));
    }

    [Test]
    public void The_mouse_sets_the_caret_selects_and_takes_words()
    {
        _field.Text = "alpha beta gamma";
        _stage.Tap(PointAt(3));
        Type("_");
        Assert.That(_field.Text, Is.EqualTo("alp_ha beta gamma"));
        // The pause keeps the coming press from counting as a second tap on the first one.
        _stage.Step(30);
        // In "alp_ha beta gamma" the places 7 and 11 enclose "beta", which the drag selects.
        Vector2 from = PointAt(7), to = PointAt(11);
        _stage.Touch(InputKind.TouchDown, from);
        _stage.Step();
        _stage.Touch(InputKind.TouchMove, to);
        _stage.Step();
        _stage.Touch(InputKind.TouchUp, to);
        _stage.Step();
        Type("B");
        Assert.That(_field.Text, Is.EqualTo("alp_ha B gamma"));
        _stage.Step(30);
        Vector2 word = PointAt(11);
        // Two taps without a pause take the whole word, here "gamma", as place 11 lies inside it.
        _stage.Tap(word);
        _stage.Tap(word);
        Type("C");
        Assert.That(_field.Text, Is.EqualTo("alp_ha B C"));
    }

    [Test]
    public void A_character_may_be_refused_or_changed_and_never_in_half()
    {
        _field.CheckCharacter = static (_, _, c) => char.IsHighSurrogate(c) || c == 'x' ? '\0' : char.ToUpperInvariant(c);
        _field.Activate();
        Type("axb👍\u0007c");
        Assert.That(_field.Text, Is.EqualTo("ABC"));
        int changes = 0;
        _field.ValueChanged.Add(_ => changes++);
        Type("x");
        Assert.That(changes, Is.Zero);
        // Text set by code does not go through the check, so the x stays and nothing is put in
        // capitals.
        _field.Text = "x set by code";
        Assert.That(_field.Text, Is.EqualTo("x set by code"));
    }

    [Test]
    public void A_composition_is_shown_in_its_place_but_is_no_text_yet()
    {
        _field.Activate();
        Type("ab");
        Press(Key.Left);
        Input.Feed(new InputEvent(InputKind.Composition, X: 2, Text: "ㄋㄧ"));
        _stage.Step();
        Assert.That((_field.Text, _field.TextLabel.Text), Is.EqualTo(("ab", "aㄋㄧb")));
        // Both keys reach the field while the composition is open and must change nothing: no
        // letter is deleted and the editing goes on.
        Press(Key.Backspace);
        Press(Key.Enter);
        Assert.That((_field.Text, _field.IsFocused), Is.EqualTo(("ab", true)), "these keys belong to the input method");
        // Committed text takes the place of the composition at the caret, between a and b.
        Type("你");
        Assert.That((_field.Text, _field.TextLabel.Text), Is.EqualTo(("a你b", "a你b")));
    }

    [Test]
    public void While_a_text_is_edited_nobody_else_sees_the_keys()
    {
        Spy spy = _field.SceneObject.AddComponent<Spy>();
        _field.Activate();
        Press(Key.W);
        Press(Key.Escape);
        Assert.That((spy.Presses, _field.IsFocused), Is.EqualTo((0, false)), "Escape ends the editing and nothing else");
        Press(Key.Escape);
        Assert.That(spy.Presses, Is.EqualTo(1));
    }

    private sealed class Spy : Component
    {
        public int Presses;
        /// <summary>
        /// Escape is counted in the frame it goes down, W in each frame it is held, so a leaked key
        /// of either sort shows in the sum.
        /// </summary>
        protected internal override void FrameStep() => Presses += (Input.WasPressed(Key.Escape) ? 1 : 0) + (Input.IsHeld(Key.W) ? 1 : 0);
    }

    [Test]
    public void Enter_ends_one_line_and_begins_the_next_of_several()
    {
        int ends = 0;
        _field.EndEdit.Add(_ => ends++);
        _field.Activate();
        Type("a");
        Press(Key.Enter);
        Assert.That((ends, _field.Text, _field.IsFocused), Is.EqualTo((1, "a", false)));
        _field.MultiLine = true;
        _field.Activate();
        // Enter now adds a line instead of ending. Up from the end of "longer" stops at the end of
        // the shorter "a", so b lands there, and Down with Home puts c before "longer".
        Press(Key.Enter);
        Type("longer");
        Press(Key.Up);
        Type("b");
        Press(Key.Down);
        Press(Key.Home);
        Type("c");
        Assert.That((ends, _field.Text), Is.EqualTo((1, "ab\nclonger")));
    }

    [Test]
    public void The_width_is_known_at_once_and_the_caret_stays_in_view()
    {
        _field.Text = new string('m', 60);
        float width = _field.PreferredWidth;
        Assert.That(width, Is.GreaterThan(600));
        _field.Text = _field.Text[..30];
        Assert.That(_field.PreferredWidth, Is.EqualTo(width / 2).Within(1));
        _field.Activate();
        // The text is wider than the label, so the label is shifted to keep the caret between 400
        // and 680; the extra tenth allows for rounding.
        Assert.That(PointAt(30).X, Is.InRange(400, 680.1f));
        Press(Key.Home);
        Assert.That(PointAt(0).X, Is.InRange(399.9f, 680));
        Press(Key.End);
        // Switching the object off ends the editing and also takes that shift back.
        _field.SceneObject.SetActive(false);
        Assert.That((_field.IsFocused, _field.TextLabel.RectTransform.AnchoredPosition), Is.EqualTo((false, Vector2.Zero)));
    }

    [Test]
    public void A_list_is_scrolled_by_its_fields_until_one_is_edited()
    {
        var list = Screens.Add<ScrollView>(_field.Transform.Parent, 400, 400, "list");
        list.SceneObject.AddComponent<Image>();
        list.Content = Screens.Box(list, 400, 4000);
        _field.Transform.SetParent(list.Content, keepWorldPlacement: false);
        float start = list.Content.AnchoredPosition.Y;
        // The finger moves 25 in two steps. More than 9 of it must reach the list, which leaves
        // room for a distance that is used up before a drag begins.
        void Drag()
        {
            _stage.Touch(InputKind.TouchDown, s_middle);
            _stage.Step();
            _stage.Touch(InputKind.TouchMove, s_middle + new Vector2(0, 15));
            _stage.Step();
            _stage.Touch(InputKind.TouchMove, s_middle + new Vector2(0, 25));
            _stage.Step();
            _stage.Touch(InputKind.TouchUp, s_middle + new Vector2(0, 25));
            _stage.Step();
        }

        Drag();
        Assert.That(list.Content.AnchoredPosition.Y, Is.GreaterThan(start + 9));
        Assert.That(_field.IsFocused, Is.False);
        _field.Activate();
        // Movement left over from the first drag would shift the content by itself and spoil the
        // comparison.
        list.StopMovement();
        float before = list.Content.AnchoredPosition.Y;
        Drag();
        Assert.That(list.Content.AnchoredPosition.Y, Is.EqualTo(before));
    }

    [Test]
    public void Selection_and_caret_are_drawn_over_every_line_they_touch()
    {
        _field.MultiLine = true;
        _field.Activate();
        Type("ab\ncd\nef");
        Assert.That(Marks(), Has.Count.EqualTo(1), "the caret");
        Press(Key.LeftControl, Key.A);
        List<Rect> marks = Marks();
        // Three lines give three selection marks, and the caret is the fourth. It stands on one of
        // the same lines, so only three different heights remain.
        Assert.That(marks, Has.Count.EqualTo(4));
        Assert.That(marks.Select(static m => MathF.Round(m.Y)).Distinct().Count(), Is.EqualTo(3));

        List<Rect> Marks()
        {
            var quads = new List<Rect>();
            TextMarks marks = _field.GetComponentInChildren<TextMarks>()!;
            List<UiVertex> mesh = marks.GetMesh(1, 0);
            // Six vertices, two triangles, make up one mark.
            for (int i = 0; i < mesh.Count; i += 6) quads.Add(Screens.Bounds(mesh.GetRange(i, 6).ToArray()));
            return quads;
        }
    }
}
