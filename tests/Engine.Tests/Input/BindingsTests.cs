/*
 * Checks how keys, sticks and triggers become commands, and which caps are shown for them. Events
 * are fed first and take effect in the next step of the stage; Bindings is then asked for the
 * result. Bindings and Input are static, so each test makes its own stage before it feeds
 * anything.
 */
using Engine.Testing;

namespace Engine.Tests;

public sealed class BindingsTests
{
    private static void Push(PadAxis axis, float value) => Input.Feed(new InputEvent(InputKind.PadAxis, X: value, Code: (int)axis));

    /// <summary>
    /// The stick's Y axis counts downwards, so -0.525 leads ahead; it gives 0.5 because the length
    /// is rescaled beyond a range that counts as rest. Stick and key together would be (1, 1),
    /// which is brought back to length 1, about 0.7071 each way.
    /// </summary>
    [TestCase(0.1f, -0.1f, Key.None, 0, 0, TestName = "A stick that nearly rests steers nothing")]
    [TestCase(0, -0.525f, Key.None, 0, 0.5f, TestName = "Half a push ahead")]
    [TestCase(-1, 0, Key.None, -1, 0, TestName = "A full push to the left")]
    [TestCase(0, 0, Key.S, 0, -1, TestName = "A key")]
    [TestCase(1, 0, Key.Up, 0.7071f, 0.7071f, TestName = "Stick and key together are no faster")]
    public void Stick_and_keys_steer(float x, float y, Key key, float right, float ahead)
    {
        using var stage = new Stage();
        Push(PadAxis.LeftX, x);
        Push(PadAxis.LeftY, y);
        Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)key));
        stage.Step();
        Assert.That(Vector2.Distance(Bindings.Stick, new Vector2(right, ahead)), Is.LessThan(0.001f));
    }

    [Test]
    public void A_trigger_presses_once_however_it_trembles()
    {
        using var stage = new Stage();
        var pressed = new List<float>();
        // 0.65 presses, 0.55 does not yet release, so 0.7 is still the same press; only 0.2 lets
        // go and makes 1 a new one. Pressing thus needs a stronger pull than holding.
        foreach (float pull in new[] { 0.3f, 0.65f, 0.55f, 0.7f, 0.2f, 1 })
        {
            Push(PadAxis.RightTrigger, pull);
            stage.Step();
            if (Bindings.WasPressed(Command.Card4)) pressed.Add(pull);
        }
        Assert.That(pressed, Is.EqualTo(new[] { 0.65f, 1 }));
    }

    [Test]
    public void Caps_show_what_is_printed_on_the_pad_and_commands_move_to_buttons_that_it_has()
    {
        using var stage = new Stage();
        // The device used last decides the caps: this press turns them to the pad, and the key A
        // below turns them back to the keyboard.
        stage.Press(Key.PadSouth);
        Assert.That((Bindings.NameOf(Command.Submit), Bindings.NameOf(Command.Card1)), Is.EqualTo(("A", "LT")));
        // Submit stays on the same button and only its cap changes, but Card1 was on a trigger,
        // which this pad lacks, and moves to another button.
        Bindings.Pad = new PadModel(new Dictionary<Key, string> { [Key.PadSouth] = "B", [Key.PadEast] = "A" }, HasTriggers: false);
        Assert.That((Bindings.NameOf(Command.Submit), Bindings.NameOf(Command.Back)), Is.EqualTo(("B", "A")));
        Assert.That((Bindings.NameOf(Command.Card1), Bindings.NameOf(Command.Card2)), Is.EqualTo(("←", "LB")));
        stage.Press(Key.A);
        Assert.That(Bindings.NameOf(Command.Card1), Is.EqualTo("1"));
    }

    [Test]
    public void While_the_console_is_played_its_buttons_neither_press_nor_lead_back()
    {
        using var stage = new Stage();
        Bindings.IsConsolePlayed = true;
        foreach (Key key in (Key[])[Key.PadSouth, Key.PadEast]) Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)key));
        stage.Step();
        // The same two buttons serve the console and the menus, so here only the console's
        // commands may see them.
        Assert.That((Bindings.IsHeld(Command.ConsoleA), Bindings.IsHeld(Command.ConsoleB)), Is.EqualTo((true, true)));
        Assert.That((Bindings.WasPressed(Command.Submit), Bindings.WasPressed(Command.Back)), Is.EqualTo((false, false)));
    }

    [Test]
    public void Every_command_is_bound_and_a_press_is_taken_once()
    {
        using var stage = new Stage();
        Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)Key.Escape));
        stage.Step();
        Assert.That((Bindings.Take(Command.Back), Bindings.Take(Command.Back)), Is.EqualTo((true, false)));
        // No key is lifted, so all are held at once and a command without any binding is named by
        // the failure.
        foreach (Key key in Enum.GetValues<Key>()) Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)key));
        stage.Step(3);                                      // each Enter comes a frame after those before it
        Assert.That(Enum.GetValues<Command>().Where(static command => !Bindings.IsHeld(command)), Is.Empty);
    }
}
