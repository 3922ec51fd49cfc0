/*
 * Builds the canvases, boxes and labels that the interface tests work with, and measures vertices.
 * Add and Label rest on Box, which makes an object with a RectTransform and centres it in its
 * parent. Labels share one font, loaded at first use from the content/fonts folder, which must lie
 * in or above the folder the tests run from.
 */
using Engine.Ui;

namespace Engine.Tests.Ui;

/// <summary>Short ways to put interface objects together in tests.</summary>
internal static class Screens
{
    /// <summary>
    /// Lazy, so tests without text don't read the font files.
    /// </summary>
    private static readonly Lazy<Font> s_font =
        new(static () => new Font("test", FontFile("NotoSansTC_500Medium.ttf"), FontFile("NotoSansJP_500Medium.ttf")));

    public static Font Font => s_font.Value;

    /// <summary>
    /// Has no raycaster, so the event system finds nothing on it; OpenCanvas adds one.
    /// </summary>
    public static Canvas Canvas(string name = "canvas") => new SceneObject(name, typeof(Canvas)).GetComponent<Canvas>()!;

    /// <summary>One that takes touches.</summary>
    public static Canvas OpenCanvas()
    {
        Canvas canvas = Canvas();
        canvas.SceneObject.AddComponent<GraphicRaycaster>();
        return canvas;
    }

    /// <summary>In the middle of its parent.</summary>
    public static RectTransform Box(Component? parent, float width, float height, string name = "box")
    {
        var rect = (RectTransform)new SceneObject(name, typeof(RectTransform)).Transform;
        // Keeping the world placement would shift the box away from the middle of its new parent.
        if (parent != null) rect.SetParent(parent.Transform, keepWorldPlacement: false);
        // The size delta is the size itself only while the anchors coincide; a test that pulls
        // them apart changes the size too.
        rect.SizeDelta = new Vector2(width, height);
        return rect;
    }

    public static T Add<T>(Component? parent, float width, float height, string name = "box") where T : Component =>
        Box(parent, width, height, name).SceneObject.AddComponent<T>();

    public static TextLabel Label(Component? parent, string text, float width = 400, float height = 100)
    {
        var label = Add<TextLabel>(parent, width, height);
        (label.Font, label.Text, label.FontSize) = (Font, text, 20);
        return label;
    }

    public static Vector2 Flat(this Vector3 v) => new(v.X, v.Y);

    /// <summary>Around the corners that satisfy a condition.</summary>
    public static Rect Bounds(ReadOnlySpan<UiVertex> corners, Func<UiVertex, bool>? which = null)
    {
        // Starts inside out so that the first vertex sets both corners: (1, 5) and (3, 2) give (1,
        // 2) to (3, 5). If no vertex qualifies, the corners stay inside out.
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (UiVertex v in corners)
            if (which?.Invoke(v) ?? true) (min, max) = (Vector2.Min(min, v.Position.Flat()), Vector2.Max(max, v.Position.Flat()));
        return Rect.FromCorners(min, max);
    }

    public static string FontFile(string name)
    {
        // Climbs from the folder of the test binaries until one holds content/fonts. Above the
        // root the folder becomes null, which ends the loop and leads to the exception. Whether
        // the font file itself exists is not checked here.
        string? folder = AppContext.BaseDirectory;
        while (folder is not null && !Directory.Exists(Path.Combine(folder, "content", "fonts"))) folder = Path.GetDirectoryName(folder);
        return Path.Combine(folder ?? throw new DirectoryNotFoundException("content/fonts"), "content", "fonts", name);
    }
}
