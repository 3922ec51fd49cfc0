/*
 * Looks for errors in a user interface by feeding it random input. Play repeats one round:
 * AwaitTarget steps the stage until something can be pressed and picks one, Act feeds an input,
 * some frames pass, and a logged error ends the run. Each choice comes from the one seeded
 * generator, so an added draw, or another order of draws, gives an existing seed a different run.
 */
using Engine.Ui;

namespace Engine.Testing;

/// <summary>
/// Plays without sense: it taps, holds, drags, types and goes back among whatever can be pressed. The same seed does the same.
/// </summary>
public sealed class Monkey(Stage stage, int seed)
{
    public const int UsualPatience = 450;

    private const int RememberedActions = 25;
    private static readonly string[] s_texts = ["", "a", "0", "-1", "你好", "<size=900>{0}</size>", "%00/../", new('W', 300), "  "];

    private readonly Random _random = new(seed);
    private readonly Queue<string> _done = [];

    /// <summary>In frames: input that stays blocked for longer is a fault.</summary>
    public int Patience { get; init; } = UsualPatience;

    /// <summary>What it leaves alone, such as the button that ends the program.</summary>
    public Func<SceneObject, bool> Spares { get; init; } = static _ => false;

    /// <exception cref="InvalidOperationException">an error was logged or input stayed blocked; tells what the monkey did last</exception>
    public void Play(int actions)
    {
        // Only these two types get the seed and the last actions added: logged errors come as
        // InvalidOperationException, blocked input as TimeoutException from Until. Another type
        // passes through unchanged.
        try
        {
            for (int i = 0; i < actions; i++)
            {
                Act(AwaitTarget());
                // Next(12) gives 0 to 11 frames. Even with 0, Step throws what was logged as
                // uncaught, so the line below finds only the other errors.
                stage.Step(_random.Next(12));
                if (LoggedErrors.Take(static _ => true) is [_, ..] errors) throw new InvalidOperationException(string.Join('\n', errors));
            }
        }
        catch (Exception e) when (e is InvalidOperationException or TimeoutException)
        {
            throw new InvalidOperationException($"The monkey with seed {seed}: {e.Message}\nIt did last:\n{string.Join('\n', _done)}", e);
        }
    }

    private SceneObject AwaitTarget()
    {
        List<SceneObject> open = [];
        stage.Until(() => (open = ShownObjects.Pressable().FindAll(o => !Spares(o))).Count > 0, "something can be pressed", Patience);
        return open[_random.Next(open.Count)];
    }

    private void Act(SceneObject target)
    {
        Vector2 middle = ShownObjects.MiddleOf(target);
        string name = ShownObjects.Describe(target);
        // A draw of 0 to 4 types only while an input field has the focus, and otherwise falls to
        // the default. So a tap has 7 chances in 10 without a focus and 2 in 10 with one.
        switch (_random.Next(10))
        {
            case < 5 when InputField.Focused != null:
                string text = s_texts[_random.Next(s_texts.Length)];
                Note($"type {text}");
                Input.Feed(new InputEvent(InputKind.Text, Text: text));
                stage.Step();
                stage.Press(Key.Enter);
                break;
            case 5:
                Note("key Escape");
                stage.Press(Key.Escape);
                break;
            case 6:
                Note($"hold {name}");
                Drag(middle, middle, _random.Next(10, 45));
                break;
            case 7:
                var end = new Vector2(_random.Next(Application.Screen.Width), _random.Next(Application.Screen.Height));
                Note($"drag {name} to {end}");
                Drag(middle, end, _random.Next(2, 15));
                break;
            default:
                Note($"tap {name}");
                stage.Tap(middle);
                break;
        }
    }

    private void Drag(Vector2 from, Vector2 to, int frames)
    {
        stage.Touch(InputKind.TouchDown, from);
        // The share runs from 1/frames to 1, so the last move lies on the end: 2 frames give half
        // the way, then all of it.
        for (int frame = 1; frame <= frames; frame++)
        {
            stage.Step();
            stage.Touch(InputKind.TouchMove, Vector2.Lerp(from, to, (float)frame / frames));
        }
        stage.Touch(InputKind.TouchUp, to);
        stage.Step();
    }

    /// <summary>
    /// Called before the input is fed, so that the report includes an action that throws. The 26th
    /// entry pushes out the first.
    /// </summary>
    private void Note(string action)
    {
        _done.Enqueue($"  frame {Time.FrameCount}: {action}");
        if (_done.Count > RememberedActions) _done.Dequeue();
    }
}
