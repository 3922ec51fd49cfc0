namespace Engine.Ui;

public enum ImageType
{
    Simple,

    /// <summary>The sprite's border keeps its size; only the middle is stretched.</summary>
    Sliced,

    /// <summary>The middle is repeated.</summary>
    Tiled,

    /// <summary>Only a part is shown, as in gauges. Straight ones keep the sprite's border.</summary>
    Filled,
}

public enum FillMethod { Horizontal, Vertical, Radial90, Radial180, Radial360 }

/// <summary>Shows a sprite, or a plate of its colour when it has none.</summary>
[TemplateArguments(nameof(Sprite))]
public class Image : Graphic
{
    [TemplateField]
    public Sprite? Sprite
    {
        get;
        set
        {
            if (ReferenceEquals(field, value)) return;
            field = value;
            SetVerticesDirty();
            if (IsRunning) LayoutPass.Mark(RectTransform);
        }
    }

    [TemplateField]
    public ImageType Type
    {
        get;
        set => Set(ref field, value);
    }

    [TemplateField]
    public FillMethod FillMethod
    {
        get;
        set => Set(ref field, value);
    } = FillMethod.Radial360;

    /// <summary>
    /// Where the filling begins. Horizontal: left, right. Vertical: bottom, top. A quarter circle: its centre bottom left, top
    /// left, top right, bottom right. A half circle: its centre bottom, left, top, right. A circle: from bottom, right, top, left.
    /// </summary>
    [TemplateField]
    public int FillOrigin
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>0 to 1; other values are held there.</summary>
    [TemplateField]
    public float FillAmount
    {
        get;
        set => Set(ref field, value > 0 ? MathF.Min(value, 1) : 0);     // what is no number at all is 0
    } = 1;

    [TemplateField]
    public bool FillClockwise
    {
        get;
        set => Set(ref field, value);
    } = true;

    /// <summary>The sprite keeps its proportions and lies in the middle of the rectangle.</summary>
    [TemplateField]
    public bool PreserveAspect
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>A widget's state, in place of the image's own sprite.</summary>
    internal Sprite? StandIn
    {
        get;
        set
        {
            if (ReferenceEquals(field, value)) return;
            field = value;
            SetVerticesDirty();
        }
    }

    private Sprite? Shown => StandIn == null ? Sprite : StandIn;

    internal override Texture? Picture => Shown == null ? null : Shown.Texture;
    internal override Rect PictureArea => Shown == null ? default : Shown.Area;

    private bool HasBorder => Shown != null && Shown.Border != default;

    internal override float PictureScale
    {
        get
        {
            if (Shown == null || Type is ImageType.Sliced or ImageType.Tiled) return 1;
            Vector2 size = RectTransform.Rect.Size / Vector2.Max(Shown.Area.Size, Vector2.One);
            return MathF.Max(size.X, size.Y);
        }
    }

    internal override float PreferredSize(int axis) =>
        Sprite == null
            ? 0
            : Type is not (ImageType.Sliced or ImageType.Tiled) ? Sprite.Area.Size[axis] : Sprite.Border[axis] + Sprite.Border[axis + 2];

    /// <summary>One unit for each of the sprite's pixels.</summary>
    public void SetNativeSize()
    {
        if (Sprite == null) return;
        RectTransform.AnchorMax = RectTransform.AnchorMin;
        RectTransform.SizeDelta = Sprite.Area.Size;
    }

    protected override void BuildMesh(List<UiVertex> triangles)
    {
        Rect area = RectTransform.Rect;
        if (area is not { Width: > 0, Height: > 0 } || Color.A <= 0) return;
        var uv = new Rect(0, 0, 1, 1);
        uint color = ShownColor.ToBytes();
        if (Shown != null && PreserveAspect && Type is ImageType.Simple or ImageType.Filled) area = Fit(area, Shown!.Area.Size);
        switch (Type)
        {
            case ImageType.Sliced when HasBorder: triangles.AddSliced(area, uv, Shown!, color, area); break;
            // The ends of a gauge keep their shape; the filling is cut off straight.
            case ImageType.Filled when HasBorder && FillMethod is FillMethod.Horizontal or FillMethod.Vertical:
                triangles.AddSliced(area, uv, Shown!, color,
                    MeshShapes.Part(area, MeshShapes.FilledPart(FillMethod, FillOrigin, FillAmount)));
                break;
            case ImageType.Tiled when Shown != null: triangles.AddTiled(area, uv, Shown, color); break;
            case ImageType.Filled: triangles.AddFilled(area, uv, color, FillMethod, FillOrigin, FillAmount, FillClockwise); break;
            default: triangles.AddQuad(area, uv, color); break;
        }
    }

    private static Rect Fit(Rect area, Vector2 size)
    {
        if (size is not { X: > 0, Y: > 0 }) return area;
        size *= MathF.Min(area.Width / size.X, area.Height / size.Y);
        Vector2 corner = area.Center - size / 2;
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        SetVerticesDirty();
    }
}
