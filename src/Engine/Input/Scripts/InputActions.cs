using System.Globalization;

namespace Engine;

/// <summary>Reads the actions of a script that name no object: touches at a place, keys, typed text, wheel and axes.</summary>
internal sealed class InputActions
{
    /// <summary>Where each finger was last, for lifting it there.</summary>
    private readonly Dictionary<int, Vector2> _fingers = [];

    /// <summary>An event, so many frames after its action began.</summary>
    public readonly record struct Timed(int Delay, InputEvent Event);

    /// <summary>Null for what is no such action.</summary>
    public Timed[]? Read(string action) => action.Split(' ', StringSplitOptions.RemoveEmptyEntries) switch
    {
        ["touch", .. var place] when Touch(InputKind.TouchDown, place) is { } down => [new(0, down)],
        ["move", .. var place] when Touch(InputKind.TouchMove, place) is { } move => [new(0, move)],
        ["tap", .. var place] when Touch(InputKind.TouchDown, place) is { } down => [new(0, down), new(1, Lift(down.Id))],
        ["lift"] => [new(0, Lift(0))],
        ["lift", var finger] when int.TryParse(finger, out int id) => [new(0, Lift(id))],
        ["key", var name] when Enum.TryParse(name, out Key key) => Hold(key, 1),
        ["key", var name, var length] when Enum.TryParse(name, out Key key) && int.TryParse(length, out int frames) => Hold(key, frames),
        ["down", var name] when Enum.TryParse(name, out Key key) => [new(0, new InputEvent(InputKind.KeyDown, Code: (int)key))],
        ["up", var name] when Enum.TryParse(name, out Key key) => [new(0, new InputEvent(InputKind.KeyUp, Code: (int)key))],
        ["type", ..] => [new(0, new InputEvent(InputKind.Text, Text: action["type".Length..].TrimStart()))],
        ["wheel", var turn] when IsNumber(turn, out float steps) => [new(0, new InputEvent(InputKind.Wheel, Y: steps))],
        ["axis", var name, var tilt] when Enum.TryParse(name, out PadAxis axis) && IsNumber(tilt, out float value) =>
            [new(0, new InputEvent(InputKind.PadAxis, X: value, Code: (int)axis))],
        _ => null,
    };

    private InputEvent? Touch(InputKind kind, string[] place)
    {
        if (place.Length is not (2 or 3) || !IsNumber(place[0], out float x) || !IsNumber(place[1], out float y)) return null;
        int finger = 0;
        if (place.Length == 3 && !int.TryParse(place[2], out finger)) return null;
        _fingers[finger] = new Vector2(x, y);
        return new InputEvent(kind, finger, x, y);
    }

    private InputEvent Lift(int finger)
    {
        Vector2 at = _fingers.GetValueOrDefault(finger);
        return new InputEvent(InputKind.TouchUp, finger, at.X, at.Y);
    }

    private static Timed[] Hold(Key key, int frames) =>
    [
        new(0, new InputEvent(InputKind.KeyDown, Code: (int)key)),
        new(Math.Max(1, frames), new InputEvent(InputKind.KeyUp, Code: (int)key)),
    ];

    private static bool IsNumber(string text, out float value) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
