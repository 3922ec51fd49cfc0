namespace Engine.Ui;

/// <summary>A finger that code leads, for a key that stands for a gesture. It works only on what a real finger could reach.</summary>
public sealed class KeyFinger
{
    /// <summary>No screen has so many fingers on it.</summary>
    private const int FirstId = 1000;

    private static readonly List<KeyFinger> s_down = [];
    private static int s_lastId = FirstId;

    private readonly int _id = s_lastId++;
    private Finger? _finger;
    private Vector2 _start, _position;

    public static bool IsAnyDown => s_down.Count > 0;
    public bool IsDown => _finger is not null;

    public static bool IsKey(int pointerId) => pointerId >= FirstId;

    /// <summary>Comes down in the middle of a rectangle.</summary>
    /// <returns>false, and nothing is pressed, when the widget does not lie on top there</returns>
    public bool Press(Transform widget, RectTransform spot)
    {
        Vector2 position = ScreenPoint.AreaOf(spot).Center;
        if (IsDown || HitTest.FindGraphic(position, out _) is not { } hit || !hit.Transform.IsChildOf(widget)) return false;
        _start = _position = position;
        _finger = new Finger(new Touch(_id, position, default, TouchPhase.Began)) { UsesThreshold = false };
        s_down.Add(this);
        _finger.Press();
        return true;
    }

    /// <param name="offset">in pixels from where it came down</param>
    public void MoveTo(Vector2 offset) => MoveBy(_start + offset - _position);

    public void MoveBy(Vector2 way)
    {
        _position += way;
        _finger?.Move(new Touch(_id, _position, way, TouchPhase.Moved));
    }

    public void Lift() => Take()?.Lift(new Touch(_id, _position, default, TouchPhase.Ended));

    /// <summary>Lets go without a click.</summary>
    public void Cancel() => Take()?.Cancel();

    internal static void Forget()
    {
        while (s_down.Count > 0) s_down[^1].Take();
    }

    private Finger? Take()
    {
        Finger? finger = _finger;
        _finger = null;
        s_down.Remove(this);
        return finger;
    }
}
