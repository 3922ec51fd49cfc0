/*
 * Fills in a form by gamepad and checks when the screen keyboard appears, what its buttons write
 * and when it goes away. The input field and the keyboard are separate objects on one stage:
 * choosing the field with the pad brings the board, while ordinary keys work on the field
 * directly. Key presses are followed by two frames, so focus and text have settled before the
 * next.
 */
using Engine.Ui;

namespace Game.Tests;

/// <summary>Writing with a gamepad.</summary>
public sealed class ScreenKeyboardTests
{
    private const string Form = """
        Form | Canvas | GraphicRaycaster | FocusArea
          Name TopLeft 700x100 at 0,-100 | Image | InputField TextLabel=Text
            Text StretchAll | TextLabel
        """;

    private Stage _stage = null!;
    private InputField _name = null!;
    private SceneObject _board = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        // Its keys sound through the managers of a whole game.
        EngineObject.Copy(Resources.Read("Sound | KyConfigParam | KyAudioManager m_shippedPrefix=se_ui_ m_SeAudioSourceCount=24"));
        _name = EngineObject.Copy(Resources.Read(Form)).GetComponentsInChildren<InputField>()[0];
        // The board is a child that is switched on and off beneath its root, so its own active
        // flag tells whether the keyboard is shown.
        _board = EngineObject.Copy(Resources.Load<SceneObject>("system/ScreenKeyboard")!).Transform.Find("Board")!.SceneObject;
        _stage.Step(2);
    }

    [TearDown]
    public void End() => _stage.Dispose();

    private void Press(params Key[] keys)
    {
        foreach (Key key in keys)
        {
            _stage.Press(key);
            _stage.Step(2);
        }
    }

    [Test]
    public void A_pad_writes_letters_signs_and_spaces_and_the_focus_returns_to_the_field()
    {
        // Down brings the focus to the field and the south button chooses it.
        Press(Key.PadDown, Key.PadSouth);
        Assert.That(_board.ActiveSelf, "the field brings the keyboard");
        // South writes "q"; the left shoulder makes just the next letter a capital, so "W" is
        // followed by "w". North adds a space, the right shoulder turns to the signs, and west
        // takes back the second of the two signs written.
        Press(Key.PadSouth, Key.PadLeftShoulder, Key.PadRight, Key.PadSouth, Key.PadSouth, Key.PadNorth, Key.PadRightShoulder, Key.PadSouth,
            Key.PadSouth, Key.PadWest);
        Assert.That(_name.Text, Is.EqualTo("qWw #"));
        Press(Key.PadStart);
        // The field no longer takes text but is still the current selection, so the pad can move
        // on from there.
        Assert.That((_board.ActiveSelf, _name.IsFocused, Focus.Current), Is.EqualTo((false, false, (Selectable)_name)));
    }

    [Test]
    public void It_stays_away_from_who_types_and_goes_when_a_real_key_is_struck()
    {
        Press(Key.Down, Key.Enter);
        Assert.That((_name.IsFocused, _board.ActiveSelf), Is.EqualTo((true, false)));
        // Enter ends the writing begun by key; the same field chosen by pad then does bring the
        // board.
        Press(Key.Enter, Key.PadSouth);
        Assert.That(_board.ActiveSelf);
        Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)Key.K));
        // Key and text arrive in the same frame. The letter that sends the board away must still
        // reach the field, which stays focused.
        Input.Feed(new InputEvent(InputKind.Text, Text: "k"));
        _stage.Step(2);
        Assert.That((_name.Text, _name.IsFocused, _board.ActiveSelf), Is.EqualTo(("k", true, false)));
    }
}
