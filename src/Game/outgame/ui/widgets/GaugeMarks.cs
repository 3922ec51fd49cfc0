namespace Main.Common;

/// <summary>Thin lines that divide a gauge into equal parts.</summary>
public sealed class GaugeMarks : Graphic
{
    private const float Width = 3;

    /// <summary>1 for no lines.</summary>
    [TemplateField]
    public int Parts
    {
        get;
        set
        {
            field = value;
            SetVerticesDirty();
        }
    } = 1;

    protected override void BuildMesh(List<UiVertex> triangles)
    {
        Rect area = RectTransform.Rect;
        for (int i = 1; i < Parts; i++)
            triangles.AddQuad(
                area with { X = area.X + area.Width * i / Parts - Width / 2, Width = Width }, new Rect(0, 0, 1, 1), Color.ToBytes());
    }
}
