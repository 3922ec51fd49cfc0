namespace Engine.Ui;

/// <summary>Shows any texture, such as a picture from the web or from a camera, or a part of it that may wander.</summary>
[TemplateArguments(nameof(Texture))]
public class RawImage : Graphic
{
    [TemplateField]
    public Texture? Texture
    {
        get;
        set
        {
            if (ReferenceEquals(field, value)) return;
            field = value;
            SetVerticesDirty();
        }
    }

    /// <summary>The part that is shown, 0 to 1 from the lower left corner. A texture that repeats may be left behind.</summary>
    [TemplateField]
    public Rect UvRect
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            SetVerticesDirty();
        }
    } = new(0, 0, 1, 1);

    internal override Texture? Picture => Texture == null ? null : Texture;
    internal override bool IsInAtlas => false;

    /// <summary>One unit for each of the texture's pixels.</summary>
    public void SetNativeSize()
    {
        if (Texture == null) return;
        RectTransform.AnchorMax = RectTransform.AnchorMin;
        RectTransform.SizeDelta = new Vector2(Texture.Width, Texture.Height) * UvRect.Size;
    }

    protected override void BuildMesh(List<UiVertex> triangles)
    {
        Rect area = RectTransform.Rect;
        if (area is { Width: > 0, Height: > 0 }) triangles.AddQuad(area, UvRect, ShownColor.ToBytes());
    }
}
