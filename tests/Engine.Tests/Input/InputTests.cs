/*
 * Checks how raw events are spread over frames so that quick input is not lost. Events are fed
 * between frames, and each step of the stage turns them into the touches, presses and text that
 * can be read until the next step. Scripts feed the same events from text, at numbered frames.
 */
using Engine.Testing;

namespace Engine.Tests;

public sealed class InputTests
{
    [Test]
    public void A_tap_within_one_frame_is_seen_for_two()
    {
        using var stage = new Stage(100, 200);
        Input.Feed(new InputEvent(InputKind.TouchDown, 0, 10, 20));
        Input.Feed(new InputEvent(InputKind.TouchUp, 0, 12, 20));
        stage.Step();
        // Events count y from the top and touches from the bottom: 200 - 20 = 180. The lift is
        // held back for the next frame, or the touch would be over before it was seen.
        Assert.That(Input.Touches, Is.EqualTo(new[] { new Touch(0, new Vector2(10, 180), default, TouchPhase.Began) }));
        stage.Step();
        Assert.That(Input.Touches[0].Phase, Is.EqualTo(TouchPhase.Ended));
        stage.Step();
        Assert.That(Input.TouchCount, Is.Zero);
    }

    [Test]
    public void Two_quick_taps_stay_two_and_a_move_after_a_lift_belongs_to_the_second()
    {
        using var stage = new Stage(100, 200);
        foreach ((InputKind kind, float x) in new[] { (InputKind.TouchDown, 1f), (InputKind.TouchUp, 1), (InputKind.TouchDown, 5), (InputKind.TouchMove, 9), (InputKind.TouchUp, 9) })
            Input.Feed(new InputEvent(kind, 0, x, 0));
        var seen = new List<(TouchPhase, float)>();
        for (int i = 0; i < 6; i++)
        {
            stage.Step();
            foreach (Touch t in Input.Touches) seen.Add((t.Phase, t.Position.X));
        }
        // Both taps come from finger 0, so the second waits until the first has ended. Its move
        // arrives meanwhile and is merged into its beginning, which is why it begins at 9 and not
        // at 5.
        Assert.That(seen,
            Is.EqualTo(new[] { (TouchPhase.Began, 1f), (TouchPhase.Ended, 1), (TouchPhase.Began, 9), (TouchPhase.Ended, 9) }));
    }

    [Test]
    public void Keys_that_are_tapped_within_one_frame_keep_their_order_until_somebody_takes_one()
    {
        using var stage = new Stage(100, 200);
        foreach (Key key in (Key[])[Key.D8, Key.Escape, Key.D4, Key.D4, Key.Escape])
            foreach (InputKind kind in (InputKind[])[InputKind.KeyDown, InputKind.KeyUp]) Input.Feed(new InputEvent(kind, Code: (int)key));
        stage.Step();
        Assert.That(Input.Presses, Is.EqualTo(new[] { Key.D8, Key.Escape, Key.D4, Key.D4, Key.Escape }));
        // Taking the command removes both presses of Escape from the list, and the other keys keep
        // their order.
        Assert.That((Bindings.Take(Command.Back), Bindings.WasPressed(Command.Back)), Is.EqualTo((true, false)));
        Assert.That(Input.Presses, Is.EqualTo(new[] { Key.D8, Key.D4, Key.D4 }));
        stage.Step();
        Assert.That(Input.Presses, Is.Empty);
    }

    [Test]
    public void Enter_comes_a_frame_after_the_keys_that_it_confirms()
    {
        using var stage = new Stage(100, 200);
        foreach (Key key in (Key[])[Key.D8, Key.Enter, Key.D4])
            foreach (InputKind kind in (InputKind[])[InputKind.KeyDown, InputKind.KeyUp]) Input.Feed(new InputEvent(kind, Code: (int)key));
        stage.Step();
        Assert.That(Input.Presses, Is.EqualTo(new[] { Key.D8 }));
        stage.Step();
        // What follows Enter waits along with it, so the order stays as typed: D8, then Enter and
        // D4.
        Assert.That(Input.Presses, Is.EqualTo(new[] { Key.Enter, Key.D4 }));
    }

    [Test]
    public void A_script_plays_touches_keys_and_text_at_their_frames()
    {
        using var stage = new Stage(100, 200);
        var script = InputScript.Parse("# steer\n1 key W 2\n2 touch 10 20\n3 lift\n4 type 你好 Ann\n");
        var seen = new List<string>();
        for (int frame = 1; frame <= 4; frame++)
        {
            // The script has to feed before the step that belongs to its frame.
            script.Feed(frame);
            stage.Step();
            seen.Add($"{Input.IsHeld(Key.W)} {Input.TouchCount} {Input.Text}");
        }
        // W is held for frames 1 and 2. The touch still counts in frame 3, where it ends, and text
        // is there only in the frame that typed it.
        Assert.That(seen, Is.EqualTo(new[] { "True 0 ", "True 1 ", "False 1 ", "False 0 你好 Ann" }));
    }

    /// <summary>
    /// Parsing itself throws, before any frame runs. A tap by name is refused here because of the
    /// frame number before it.
    /// </summary>
    [TestCase("5 jump")]
    [TestCase("x tap 1 2")]
    [TestCase("wait long")]
    [TestCase("shot picture.jpg")]
    [TestCase("5 tap Close")]
    [TestCase("5 tap 1")]
    [TestCase("5 key Nonsense")]
    public void A_script_that_cannot_be_read_names_the_line(string line) =>
        Assert.That(() => InputScript.Parse("\n" + line), Throws.TypeOf<FormatException>().With.Message.StartsWith("2: "));
}
