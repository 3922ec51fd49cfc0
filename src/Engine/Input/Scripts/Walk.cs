using System.Collections;
using System.Globalization;
using Engine.Ui;

namespace Engine;

/// <summary>The lines of a script that run one after another, each as soon as the game is ready for it (docs/walks.md).</summary>
public sealed class Walk
{
    /// <summary>In frames: how long a line waits for its object, unless it says "within".</summary>
    private const int UsualPatience = 600;

    /// <summary>A hand takes this many frames to the next button. The game ignores taps that follow faster.</summary>
    private const int TapPause = 7;

    /// <summary>In metres: so near to its goal somebody who is led there lets go of the stick.</summary>
    private const float ArrivalDistance = 0.6f;

    private readonly InputActions _actions;
    private readonly Func<string, string> _textOf;
    private readonly Action<string>? _followLink;
    private readonly Queue<(string Place, IEnumerator Frames)> _lines = [];
    private readonly List<string> _faults = [];
    private string _place = "before the first line";
    private KeyTaps? _keys;
    private InputDevice _device = InputDevice.Touch;

    internal Walk(InputActions actions, Func<string, string> textOf, Action<string>? followLink)
    {
        _actions = actions;
        _textOf = textOf;
        _followLink = followLink;
    }

    public bool IsOver => _lines.Count == 0 || Failure is not null;

    /// <summary>The line, and what went wrong there.</summary>
    public string? Failure { get; private set; }

    /// <summary>The file for the picture of the frame that comes next.</summary>
    public string? WantedShot { get; private set; }

    /// <summary>From now on its taps are made by keyboard or gamepad, and fail where only a finger could.</summary>
    /// <param name="keyOf">the command whose key an object shows as its own; null when it shows none</param>
    public void UseKeys(InputDevice device, Func<SceneObject, Command?> keyOf) =>
        (_device, _keys) = (device, device == InputDevice.Touch ? null : new KeyTaps(device, keyOf));

    /// <summary>Ends the walk at its present line. The first reason counts.</summary>
    public void Fail(string reason) => Failure ??= $"{_place}: {reason}";

    internal bool TryAdd(int number, string line)
    {
        if (Read(line) is not { } frames) return false;
        _lines.Enqueue(($"{number}: {line}", frames));
        return true;
    }

    /// <summary>Goes on until a line has to wait for the next frame.</summary>
    internal void Step()
    {
        WantedShot = null;
        while (!IsOver)
        {
            (_place, IEnumerator frames) = _lines.Peek();
            if (frames.MoveNext()) return;
            _lines.Dequeue();
        }
        if (_faults.Count > 0) Failure ??= string.Join('\n', _faults);
    }

    private IEnumerator? Read(string line)
    {
        if (line.Split(": ", 2) is [var who, var own] && ReadDevices(who) is { } devices)
            return Read(own) is { } frames ? PlayBy(devices, frames) : null;
        if (_actions.Read(line) is { } events)
            return line.StartsWith("type ", StringComparison.Ordinal) ? Type(line["type ".Length..].TrimStart(), events) : Play(events);
        int patience = UsualPatience;
        if (line.Split(" within ") is [var head, var limit] && int.TryParse(limit, out int given)) (line, patience) = (head, given);
        return line.Split(' ', 2, StringSplitOptions.TrimEntries) switch
        {
            ["tap", var rest] when rest.Split(" until ") is [var name, var goal] => TapUntil(name, goal, patience),
            ["tap", var name] => Tap(name, 1, patience),
            ["follow", var name] => Follow(name, patience),
            ["hold", var rest] when rest.Split(' ', 2) is [var length, var name] && int.TryParse(length, out int frames) =>
                Tap(name, frames, patience),
            ["until", var name] => Await(() => Find(name).Count > 0 ? null : "it is not shown", patience),
            ["gone", var name] => Await(() => Find(name).Count == 0 ? null : "it is still shown", patience),
            ["lead", var rest] when rest.Split(" to ") is [var walker, var goal] => Lead(walker, goal, patience),
            ["press", var rest] when rest.Split(' ') is [var name, .. var length] && Enum.TryParse(name, out Command command) =>
                PressKey(command, length is [var count] && int.TryParse(count, out int frames) ? frames : 1),
            ["wait", var length] when int.TryParse(length, out int frames) => Wait(frames),
            ["look"] => Look(),
            ["shot", var file] when file.EndsWith(".png", StringComparison.OrdinalIgnoreCase) => Shot(file),
            ["link", var address] when _followLink is not null => Open(_followLink, address),
            _ => null,
        };
    }

    private static InputDevice[]? ReadDevices(string who) => who switch
    {
        "finger" => [InputDevice.Touch],
        "keyboard" => [InputDevice.Keyboard],
        "pad" => [InputDevice.Gamepad],
        "keys" => [InputDevice.Keyboard, InputDevice.Gamepad],
        _ => null,
    };

    private IEnumerator PlayBy(InputDevice[] devices, IEnumerator frames)
    {
        while (devices.Contains(_device) && frames.MoveNext()) yield return null;
    }

    private List<SceneObject> Find(string name) => ShownObjects.Find(name, _textOf);

    private static IEnumerator Play(InputActions.Timed[] events)
    {
        int frame = 0;
        foreach ((int delay, InputEvent e) in events)
        {
            for (; frame < delay; frame++) yield return null;
            Input.Feed(e);
        }
        yield return null;
    }

    /// <summary>By the device that makes the taps; where those are made by finger, by the keyboard.</summary>
    private IEnumerator PressKey(Command command, int frames)
    {
        for (IEnumerator key = KeyTaps.Hold(command, _device, frames); key.MoveNext();) yield return null;
    }

    /// <summary>Who holds a pad writes on the screen's keyboard what that has.</summary>
    private IEnumerator Type(string text, InputActions.Timed[] events)
    {
        for (int frame = 0; frame < KeyTaps.KeyPause && _device == InputDevice.Gamepad; frame++) yield return null;
        bool isOnScreen = _keys is not null && InputField.Keyboard is not null && text.All(KeyTaps.IsOnKeyboard);
        IEnumerator typing = isOnScreen ? _keys!.Type(text, InputField.Keyboard!) : Play(events);
        while (typing.MoveNext()) yield return null;
    }

    /// <param name="obstacle">says what is still in the way; null when nothing is</param>
    private IEnumerator Await(Func<string?> obstacle, int patience)
    {
        for (int frame = 0; obstacle() is { } reason; frame++)
        {
            if (frame >= patience) Fail($"{reason} after {patience} frames");
            yield return null;
        }
    }

    private IEnumerator Tap(string name, int heldFrames, int patience)
    {
        for (IEnumerator? end = _keys?.EndText(); end?.MoveNext() ?? false;) yield return null;
        Vector2? point = null;
        for (IEnumerator waiting = Await(() => Aim(name, ref point), patience); waiting.MoveNext();) yield return null;
        for (IEnumerator press = Press(name, point!.Value, heldFrames); press.MoveNext();) yield return null;
    }

    private IEnumerator TapUntil(string name, string goal, int patience)
    {
        for (IEnumerator? end = _keys?.EndText(); end?.MoveNext() ?? false;) yield return null;
        Vector2? point = null;
        for (IEnumerator waiting = Await(() => Find(goal).Count > 0 ? null : $"{goal} is not shown", patience); waiting.MoveNext();)
        {
            if (Aim(name, ref point) is not null) yield return null;
            else for (IEnumerator press = Press(name, point!.Value, 1); press.MoveNext();) yield return null;
        }
    }

    private IEnumerator Press(string name, Vector2 point, int heldFrames) =>
        _keys is null ? Press(point, heldFrames) : _keys.Press(() => FindOpen(Find(name)), heldFrames, Fail);

    /// <summary>
    /// Of several things with one name, the first that lies open. Keys also come to what a finger would have to scroll to.
    /// </summary>
    private SceneObject? FindOpen(List<SceneObject> found) =>
        found.Find(static o => ShownObjects.ObstacleOf(o) is null) ?? (_keys is null ? null : found.Find(KeyTaps.IsOffered));

    /// <summary>Taps whatever lies below a marker, once that has had time to arrive.</summary>
    private IEnumerator Follow(string name, int patience)
    {
        for (IEnumerator waiting = Await(() => Find(name).Count > 0 ? null : "it is not shown", patience); waiting.MoveNext();)
            yield return null;
        SceneObject marker = Find(name)[0];
        for (int frame = 0; frame < 2 * TapPause; frame++) yield return null;
        if (marker == null)
        {
            Fail("it has gone");
            yield break;
        }
        Vector2 point = ShownObjects.MiddleOf(marker);
        IEnumerator press = _keys is null ? Press(point, 1) : _keys.Press(() => HitTest.FindGraphic(point, out _), 1, Fail);
        while (press.MoveNext()) yield return null;
    }

    /// <summary>Tilts the pad's left stick, as the camera looks, until a thing of the world has come to another, or to "x,z".</summary>
    private IEnumerator Lead(string walker, string goal, int patience)
    {
        for (IEnumerator? leaving = _keys?.LeaveInterface(); leaving?.MoveNext() ?? false;) yield return null;
        for (IEnumerator waiting = Await(() => SteerTo(walker, goal), patience); waiting.MoveNext();) yield return null;
        Steer(Vector2.Zero);
    }

    private static string? SteerTo(string walker, string goal)
    {
        SceneObject? moved = SceneObject.Find(walker);
        if (moved == null || Camera.Main == null) return $"{walker} is not there";
        if (PlaceOf(goal) is not { } place) return $"{goal} is not there";
        Vector3 at = moved.Transform.Position, ahead = Camera.Main.Transform.Forward;
        Vector2 flat = place - new Vector2(at.X, at.Z), forward = new Vector2(ahead.X, ahead.Z).Normalized();
        if (flat.Length() < ArrivalDistance) return null;
        flat = flat.Normalized();
        Steer(new Vector2(flat.X * forward.Y - flat.Y * forward.X, Vector2.Dot(flat, forward)));
        return "it is still on the way";
    }

    private static Vector2? PlaceOf(string goal)
    {
        string[] numbers = goal.Split(',');
        if (numbers is [var x, var z] && float.TryParse(x, CultureInfo.InvariantCulture, out float right)
            && float.TryParse(z, CultureInfo.InvariantCulture, out float ahead))
            return new Vector2(right, ahead);
        SceneObject? found = SceneObject.Find(goal);
        return found == null ? null : new Vector2(found.Transform.Position.X, found.Transform.Position.Z);
    }

    private static void Steer(Vector2 tilt)
    {
        Input.Feed(new InputEvent(InputKind.PadAxis, X: tilt.X, Code: (int)PadAxis.LeftX));
        Input.Feed(new InputEvent(InputKind.PadAxis, X: -tilt.Y, Code: (int)PadAxis.LeftY));
    }

    private static IEnumerator Press(Vector2 point, int heldFrames)
    {
        var down = new InputEvent(InputKind.TouchDown, 0, point.X, Application.Screen.Height - point.Y);
        Input.Feed(down);
        for (int frame = 0; frame < heldFrames; frame++) yield return null;
        Input.Feed(down with { Kind = InputKind.TouchUp });
        for (int frame = 0; frame < TapPause; frame++) yield return null;
    }

    /// <summary>What keeps a finger from the first object of that name; null when it lies open where it lay a frame ago.</summary>
    private string? Aim(string name, ref Vector2? point)
    {
        Vector2? before = point;
        point = null;
        List<SceneObject> found = Find(name);
        if (found.Count == 0) return "it is not shown";
        SceneObject? open = FindOpen(found);
        if (open is null) return ShownObjects.ObstacleOf(found[0]) ?? "it still moves";      // asking may have laid it out
        point = ShownObjects.MiddleOf(open);
        return before is { } old && Vector2.Distance(old, point.Value) < 2 ? null : "it still moves";
    }

    private static IEnumerator Wait(int frames)
    {
        for (int frame = 0; frame < frames; frame++) yield return null;
    }

    private static IEnumerator Open(Action<string> followLink, string address)
    {
        followLink(address);
        yield return null;
    }

    /// <summary>What it finds fails the walk at its end, so that one walk tells everything.</summary>
    private IEnumerator Look()
    {
        yield return null;
        foreach (string fault in ShownObjects.Faults()) _faults.Add($"{_place}: {fault}");
    }

    private IEnumerator Shot(string file)
    {
        WantedShot = file;
        yield return null;
    }
}
