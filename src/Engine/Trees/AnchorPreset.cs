/*
 * Turns the names of anchors into a smallest and a largest corner, as shares of the parent's
 * rectangle. Equal corners hang the rectangle on a point; where they differ along an axis, it
 * stretches along that axis.
 */
namespace Engine;

/// <summary>A named way to hang a rectangle on its parent's.</summary>
public sealed record AnchorPreset(Vector2 Min, Vector2 Max)
{
    private static readonly Dictionary<string, AnchorPreset> s_all = new()
    {
        ["TopLeft"] = Point(0, 1),
        ["TopCenter"] = Point(0.5f, 1),
        ["TopRight"] = Point(1, 1),
        ["MiddleLeft"] = Point(0, 0.5f),
        ["MiddleCenter"] = Point(0.5f, 0.5f),
        ["MiddleRight"] = Point(1, 0.5f),
        ["BottomLeft"] = Point(0, 0),
        ["BottomCenter"] = Point(0.5f, 0),
        ["BottomRight"] = Point(1, 0),
        ["HorStretchTop"] = new(new(0, 1), new(1, 1)),
        ["HorStretchMiddle"] = new(new(0, 0.5f), new(1, 0.5f)),
        ["HorStretchBottom"] = new(new(0, 0), new(1, 0)),
        ["VertStretchLeft"] = new(new(0, 0), new(0, 1)),
        ["VertStretchCenter"] = new(new(0.5f, 0), new(0.5f, 1)),
        ["VertStretchRight"] = new(new(1, 0), new(1, 1)),
        ["StretchAll"] = new(new(0, 0), new(1, 1)),
    };

    /// <summary>
    /// Must stand below s_all, since static fields are set in the order of the text. It finds a
    /// name from a span without making a string.
    /// </summary>
    private static readonly Dictionary<string,
        AnchorPreset>.AlternateLookup<ReadOnlySpan<char>> s_lookup = s_all.GetAlternateLookup<ReadOnlySpan<char>>();

    public static IEnumerable<string> Names => s_all.Keys;

    /// <summary>The middle of what the rectangle hangs on.</summary>
    public Vector2 Pivot => (Min + Max) / 2;

    /// <summary>
    /// Upper and lower case count, and an unknown name gives null.
    /// </summary>
    public static AnchorPreset? Find(ReadOnlySpan<char> name) => s_lookup.TryGetValue(name, out AnchorPreset? found) ? found : null;

    private static AnchorPreset Point(float x, float y) => new(new(x, y), new(x, y));
}
