namespace Engine.Ui;

/// <summary>The transform of interface objects: a rectangle that hangs on its parent's.</summary>
public partial class RectTransform : Transform
{
    private Vector2 _place;
    private float _depth;
    private Rect _rect;
    private bool _isPlaced;

    /// <summary>The corner of the parent's rectangle, 0 to 1 per axis, that the lower left corner hangs on.</summary>
    [TemplateField]
    public Vector2 AnchorMin
    {
        get;
        set => Set(ref field, value);
    } = new(0.5f);

    /// <summary>The same for the upper right corner.</summary>
    [TemplateField]
    public Vector2 AnchorMax
    {
        get;
        set => Set(ref field, value);
    } = new(0.5f);

    /// <summary>The point of the own rectangle, 0 to 1 per axis, that is placed, turned and scaled about.</summary>
    [TemplateField]
    public Vector2 Pivot
    {
        get;
        set => Set(ref field, value);
    } = new(0.5f);

    /// <summary>From the anchors' reference point, which lies between them as the pivot lies in the rectangle, to the pivot.</summary>
    [TemplateField]
    public Vector2 AnchoredPosition
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The size beyond what the anchors span.</summary>
    [TemplateField]
    public Vector2 SizeDelta
    {
        get;
        set
        {
            if (field == value) return;
            Set(ref field, value);
            if (!LayoutPass.IsSettling && Parent is RectTransform { Layout: not null } above) LayoutPass.Mark(above);
        }
    } = new(100);

    /// <summary>The local z.</summary>
    [TemplateField]
    public float Depth
    {
        get => _depth;
        set
        {
            if (_depth == value) return;
            _depth = value;
            MarkChanged();
        }
    }

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 LowerLeftOffset
    {
        get => AnchoredPosition - SizeDelta * Pivot;
        set
        {
            Vector2 change = value - LowerLeftOffset;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - Pivot);
        }
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 UpperRightOffset
    {
        get => AnchoredPosition + SizeDelta * (Vector2.One - Pivot);
        set
        {
            Vector2 change = value - UpperRightOffset;
            SizeDelta += change;
            AnchoredPosition += change * Pivot;
        }
    }

    /// <summary>In local units, with the pivot at 0, 0.</summary>
    public Rect Rect
    {
        get
        {
            if (!_isPlaced) Place();
            return _rect;
        }
    }

    /// <summary>The pivot, seen from the parent's pivot.</summary>
    public override Vector3 LocalPosition
    {
        get
        {
            if (!_isPlaced) Place();
            return new Vector3(_place, _depth);
        }
        set
        {
            if (!_isPlaced) Place();
            AnchoredPosition += new Vector2(value.X, value.Y) - _place;
            Depth = value.Z;
        }
    }

    /// <summary>Bottom left, top left, top right, bottom right.</summary>
    public void GetWorldCorners(Vector3[] corners)
    {
        Rect r = Rect;
        Matrix4x4 world = LocalToWorld;
        corners[0] = Vector3.Transform(new Vector3(r.X, r.Y, 0), world);
        corners[1] = Vector3.Transform(new Vector3(r.X, r.MaxY, 0), world);
        corners[2] = Vector3.Transform(new Vector3(r.MaxX, r.MaxY, 0), world);
        corners[3] = Vector3.Transform(new Vector3(r.MaxX, r.Y, 0), world);
    }

    private protected override void WhenChanged()
    {
        _isPlaced = false;
        if (Layout is not null || Fitter is not null) LayoutPass.Check(this);
        ShownBy?.MarkDirty();
    }

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        MarkChanged();
    }

    private void Place()
    {
        Rect parent = Parent is RectTransform above ? above.Rect : default;
        Vector2 span = parent.Size * (AnchorMax - AnchorMin), size = span + SizeDelta;
        _place = parent.Position + parent.Size * AnchorMin + span * Pivot + AnchoredPosition;
        _rect = new Rect(-size.X * Pivot.X, -size.Y * Pivot.Y, size.X, size.Y);
        _isPlaced = true;
        _ = LocalToWorld;                               // only a transform whose matrix was read hears of changes
    }
}
