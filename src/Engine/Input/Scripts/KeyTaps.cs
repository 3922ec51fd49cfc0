using System.Collections;
using Engine.Ui;

namespace Engine;

/// <summary>
/// Taps for a walk by keyboard or gamepad alone, as a player without a mouse has to: a button with a key of its own by that, all
/// else by leading the focus there.
/// </summary>
internal sealed class KeyTaps(InputDevice device, Func<SceneObject, Command?> keyOf)
{
    /// <summary>Of the focus, before a player would call a thing out of reach.</summary>
    private const int MostSteps = 60;

    /// <summary>In frames: between two keys, and what a list takes to glide.</summary>
    public const int KeyPause = 7;

    private static readonly Command[] s_steps = [Command.FocusUp, Command.FocusDown, Command.FocusLeft, Command.FocusRight];
    private static readonly Vector2[] s_ways = [Vector2.UnitY, -Vector2.UnitY, -Vector2.UnitX, Vector2.UnitX];

    /// <summary>Keys would come to it, though a finger may have to scroll first.</summary>
    public static bool IsOffered(SceneObject o) =>
        WidgetOf(o) is { } widget && FocusSearch.IsOnTop(widget, widget) && !FirstLook.IsUnseen(widget.SceneObject);

    /// <summary>What is written is finished before anything else can be reached.</summary>
    public IEnumerator EndText()
    {
        if (InputField.Focused == null) yield break;
        Command end = InputField.Focused.MultiLine || device == InputDevice.Gamepad ? Command.Back : Command.Submit;
        for (IEnumerator key = Hold(end, 1); key.MoveNext();) yield return null;
    }

    /// <param name="find">the thing to press, as long as it can be</param>
    /// <param name="fail">is told why a key cannot do it</param>
    public IEnumerator Press(Func<SceneObject?> find, int heldFrames, Action<string> fail)
    {
        string way = "";
        bool hasAsked = false;
        for (int step = 0; step <= MostSteps; step++)
        {
            SceneObject? wanted = find();
            if (wanted is null)
            {
                yield return null;
                continue;
            }
            Selectable? widget = WidgetOf(wanted);
            if (widget is null && CommandAt(wanted) is { } own)
            {
                for (IEnumerator key = Hold(own, heldFrames); key.MoveNext();) yield return null;
                yield break;
            }
            if (widget is null && !hasAsked)
            {
                // Where keys steer something else, one of them gives the arrows to the interface.
                hasAsked = true;
                for (IEnumerator key = Hold(Command.Interface, 1); key.MoveNext();) yield return null;
                continue;
            }
            if (widget is null)
            {
                fail("only a finger can press it");
                yield break;
            }
            Component? at = Focus.Stop;
            Command next = at == widget ? Command.Submit : at is null ? Command.FocusDown : s_steps[NextStep(at, widget)];
            way += next is Command.Submit ? "" : next.ToString()["Focus".Length];
            for (IEnumerator key = Hold(next, next is Command.Submit ? heldFrames : 1); key.MoveNext();) yield return null;
            if (next is Command.Submit) yield break;
        }
        fail($"keys do not come to it: {way} leads to {(Focus.Stop is { } last ? ShownObjects.Describe(last.SceneObject) : "nothing")}");
    }

    /// <summary>Plain letters, digits and spaces: signs lie on pages of their own.</summary>
    public static bool IsOnKeyboard(char c) => c == ' ' || char.IsAsciiLetterOrDigit(c);

    public IEnumerator Type(string text, Transform board)
    {
        foreach (char c in text)
        {
            if (char.IsAsciiLetterUpper(c))
                for (IEnumerator shift = Hold(Command.TypeShift, 1); shift.MoveNext();) yield return null;
            IEnumerator key = c == ' ' ? Hold(Command.TypeSpace, 1) : Press(() => FindKey(board, c), 1, static _ => { });
            while (key.MoveNext()) yield return null;
        }
    }

    private static SceneObject? FindKey(Transform board, char c)
    {
        foreach (TextLabel label in board.SceneObject.GetComponentsInChildren<TextLabel>())
            if (label.Text.Length == 1 && label.Text[0] == c && label.GetComponentInParent<Button>() is { } key) return key.SceneObject;
        return null;
    }

    /// <summary>Back to what keys steer besides the interface.</summary>
    public IEnumerator LeaveInterface()
    {
        for (int press = 0; press < 3 && Focus.Stop is not null; press++)
            for (IEnumerator key = Hold(Command.Back, 1); key.MoveNext();) yield return null;
    }

    private static Selectable? WidgetOf(SceneObject o)
    {
        SceneObject? from = ShownObjects.ObstacleOf(o) is null ? HitTest.FindGraphic(ShownObjects.MiddleOf(o), out _) : o;
        for (Transform? t = from?.Transform; t is not null; t = t.Parent)
        {
            if (t.SceneObject.GetComponent<Selectable>() is { } widget)
                return widget.TakesFocus && FocusArea.Of(widget) is not null ? widget : null;
            if (TakesPresses(t.SceneObject)) return null;
        }
        return null;
    }

    private Command? CommandAt(SceneObject o)
    {
        for (Transform? t = o.Transform; t is not null; t = t.Parent)
        {
            if (keyOf(t.SceneObject) is { } command) return command;
            if (TakesPresses(t.SceneObject)) return null;
        }
        return null;
    }

    private static bool TakesPresses(SceneObject o) => Handlers.Has<IPointerClick>(o) || Handlers.Has<IPointerDown>(o);

    private IEnumerator Hold(Command command, int frames) => Hold(command, device, frames);

    /// <summary>Its key on that device; where it has none there, on the keyboard.</summary>
    public static IEnumerator Hold(Command command, InputDevice device, int frames)
    {
        Key key = Bindings.KeyOf(command, device) ?? Bindings.KeyOf(command, InputDevice.Keyboard) ?? Key.None;
        var down = new InputEvent(InputKind.KeyDown, Code: (int)key);
        Input.Feed(down);
        for (int frame = 0; frame < Math.Max(1, frames); frame++) yield return null;
        Input.Feed(down with { Kind = InputKind.KeyUp });
        for (int frame = 0; frame < KeyPause; frame++) yield return null;
    }

    /// <summary>The first step on the shortest way; where a list has to scroll first, the one towards it.</summary>
    private static int NextStep(Component from, Selectable to)
    {
        Dictionary<Component, int> first = new() { [from] = -1 };
        var queue = new Queue<Component>([from]);
        while (queue.TryDequeue(out Component? stop))
            for (int i = 0; i < s_ways.Length; i++)
            {
                if (FocusSearch.Neighbour(stop, s_ways[i]) is not { } next || !first.TryAdd(next, stop == from ? i : first[stop])) continue;
                if (next == to) return first[next];
                queue.Enqueue(next);
            }
        Vector2 between = FocusSearch.AreaOf(to).Center - FocusSearch.AreaOf(from).Center;
        if (MathF.Abs(between.Y) > 8) return between.Y > 0 ? 0 : 1;
        return between.X < 0 ? 2 : 3;
    }
}
