namespace Engine.Ui;

/// <summary>Caret, selection and the line below a composition, on top of a label.</summary>
internal sealed class TextMarks : Graphic
{
    public const float CaretWidth = 2.5f;
    private const float LineWidth = 2;
    private static readonly Color s_selection = new(0.16f, 0.55f, 0.62f, 0.35f);
    private (int Caret, int Start, int End, bool IsLine) _shown;

    /// <param name="caret">-1: none is shown</param>
    /// <param name="isLine">the span is a composition, not a selection</param>
    public void Set(int caret, int start, int end, bool isLine)
    {
        if (_shown == (caret, start, end, isLine)) return;
        _shown = (caret, start, end, isLine);
        SetVerticesDirty();
    }

    protected override void BuildMesh(List<UiVertex> triangles)
    {
        if (Transform.Parent?.SceneObject.GetComponent<TextLabel>() is not { } label) return;
        for (int at = _shown.Start; at < _shown.End;) at = AddSpan(triangles, label, at);
        if (_shown.Caret < 0) return;
        Rect caret = label.GetCaret(_shown.Caret);
        Add(triangles, new Rect(caret.X - CaretWidth / 2, caret.Y, CaretWidth, caret.Height), label.Color);
    }

    /// <summary>Marks what lies on one line, and gives the beginning of the next.</summary>
    private int AddSpan(List<UiVertex> triangles, TextLabel label, int from)
    {
        Rect start = label.GetCaret(from), end = label.GetCaret(_shown.End);
        bool isLast = end.Y >= start.Y - 0.01f;
        float right = isLast ? end.X : label.RectTransform.Rect.MaxX;
        if (_shown.IsLine) Add(triangles, new Rect(start.X, start.Y - LineWidth * 2, right - start.X, LineWidth), label.Color);
        else Add(triangles, new Rect(start.X, start.Y, right - start.X, start.Height), s_selection);
        if (isLast) return _shown.End;
        int next = label.GetIndexAt(new Vector2(float.MaxValue, start.Center.Y));
        return next < label.Text.Length && label.Text[next] == '\n' ? next + 1 : Math.Max(next, from + 1);
    }

    private static void Add(List<UiVertex> triangles, Rect area, Color color)
    {
        if (area.Width > 0) triangles.AddQuad(area, new Rect(0, 0, 1, 1), color.ToBytes());
    }
}
