namespace Engine.Ui;

/// <summary>
/// Plain controls for developers' tools, over everything else. A component's panel step asks for them anew in each frame, one
/// below the other; in a row they stand side by side.
/// </summary>
public static class Panels
{
    private const float Gap = 4;
    private static readonly List<PanelControl> s_controls = [];
    private static readonly Stack<Rect> s_areas = new();
    private static Canvas? s_canvas;
    private static int s_next;
    private static Vector2 s_cursor;
    private static float s_rowHeight;
    private static bool s_isRow;

    /// <param name="area">in pixels from the screen's upper left corner</param>
    public static void BeginArea(Rect area)
    {
        s_areas.Push(area);
        (s_cursor, s_isRow) = (new Vector2(area.X, area.Y), false);
    }

    /// <summary>What follows stands below it.</summary>
    public static void EndArea()
    {
        Rect ended = s_areas.Pop();
        (s_cursor, s_isRow) = (new Vector2(Area.X, ended.Y + ended.Height + Gap), false);
    }

    public static void BeginRow() => (s_isRow, s_rowHeight) = (true, 0);

    public static void EndRow()
    {
        s_isRow = false;
        s_cursor = new Vector2(Area.X, s_cursor.Y + s_rowHeight + Gap);
    }

    /// <summary>Leaves room below what is there, or beside it in a row.</summary>
    public static void Space(float pixels) => s_cursor += s_isRow ? new Vector2(pixels, 0) : new Vector2(0, pixels);

    /// <param name="size">0 for what the text needs, as in all that follow</param>
    public static void Label(string text, PanelStyle? style = null, Vector2 size = default) =>
        Add(PanelKind.Label, ref text, style ?? PanelStyle.Label, size);

    public static void Box(string text, PanelStyle? style = null, Vector2 size = default) =>
        Add(PanelKind.Box, ref text, style ?? PanelStyle.Box, size);

    /// <returns>whether it was pressed since the last frame</returns>
    public static bool Button(string text, PanelStyle? style = null, Vector2 size = default) =>
        Add(PanelKind.Button, ref text, style ?? PanelStyle.Button, size).WasPressed;

    /// <returns>the text as it has been changed</returns>
    public static string TextField(string text, PanelStyle? style = null, Vector2 size = default)
    {
        Add(PanelKind.TextField, ref text, style ?? PanelStyle.TextField, size);
        return text;
    }

    internal static void FramePass()
    {
        s_next = 0;
        Life.Panels.Run(static c =>
        {
            s_areas.Clear();
            (s_cursor, s_isRow) = (new Vector2(Area.X, Area.Y), false);
            c.PanelStep();
        });
        for (int i = s_next; i < s_controls.Count; i++) s_controls[i].Hide();
    }

    internal static void Clear()
    {
        s_controls.Clear();
        s_canvas = null;
    }

    /// <summary>Without one of its own a component has the screen.</summary>
    private static Rect Area =>
        s_areas.TryPeek(out Rect area) ? area : new Rect(Gap, Gap, Application.Screen.Width - Gap * 2, Application.Screen.Height - Gap * 2);

    private static PanelControl Add(PanelKind kind, ref string text, PanelStyle style, Vector2 size)
    {
        PanelControl control = Take(kind);
        text = control.Show(text, style);
        float room = Area.X + Area.Width - s_cursor.X;
        Vector2 needed = control.PreferredSize(size.X > 0 ? size.X : room);
        if (size.X <= 0) size.X = s_isRow ? MathF.Min(needed.X, room) : room;
        if (size.Y <= 0) size.Y = needed.Y;
        control.Place(new Rect(s_cursor.X, s_cursor.Y, size.X, size.Y));
        s_rowHeight = MathF.Max(s_rowHeight, size.Y);
        s_cursor += s_isRow ? new Vector2(size.X + Gap, 0) : new Vector2(0, size.Y + Gap);
        return control;
    }

    private static PanelControl Take(PanelKind kind)
    {
        if (s_canvas is null || s_canvas.IsDestroyed) MakeCanvas();
        int at = s_next++;
        if (at < s_controls.Count && s_controls[at].Kind == kind) return s_controls[at];
        var made = new PanelControl(kind, s_canvas!.Transform);
        if (at == s_controls.Count) s_controls.Add(made);
        else
        {
            s_controls[at].Remove();
            s_controls[at] = made;
        }
        return made;
    }

    private static void MakeCanvas()
    {
        s_controls.Clear();
        var o = new SceneObject("Panels", typeof(Canvas), typeof(GraphicRaycaster));
        o.KeepAcrossScenes();
        s_canvas = o.GetComponent<Canvas>()!;
        s_canvas.SortingOrder = int.MaxValue;
    }
}
