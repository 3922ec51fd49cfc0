namespace Engine.Ui;

/// <summary>How a layout sizes its children on one axis.</summary>
public enum ChildSize
{
    /// <summary>They keep their size unless a layout element names one.</summary>
    DoNothing,

    /// <summary>As large as their content wants.</summary>
    Preferred,

    /// <summary>All like the largest.</summary>
    MaxPreferred,

    /// <summary>They share all the room there is.</summary>
    FitContainer,
}

/// <summary>Places the children of its object in rows, from the upper left.</summary>
[Requires(typeof(RectTransform))]
public abstract partial class LayoutGroup : Component
{
    private bool _isDirtyX = true, _isDirtyY = true;
    private Vector2 _measured = new(-1);

    [TemplateField] public float MarginTop { get; set => Set(ref field, value); }
    [TemplateField] public float MarginBottom { get; set => Set(ref field, value); }
    [TemplateField] public float MarginLeft { get; set => Set(ref field, value); }
    [TemplateField] public float MarginRight { get; set => Set(ref field, value); }

    /// <summary>Between neighbours in a row, and between rows.</summary>
    [TemplateField] public Vector2 Spacing { get; set => Set(ref field, value); }
    [TemplateField] public ChildSize ChildrenWidth { get; set => Set(ref field, value); }
    [TemplateField] public ChildSize ChildrenHeight { get; set => Set(ref field, value); }

    /// <summary>Where the rows lie when they leave room, and children in a higher row.</summary>
    [TemplateField] public TextAlign ChildAlign { get; set => Set(ref field, value); }

    public RectTransform RectTransform => (RectTransform)Transform;

    /// <summary>Of all children with their margins, as they are now.</summary>
    public float PreferredWidth => Settled(0);
    public float PreferredHeight => Settled(1);

    internal List<RectTransform> Children { get; } = [];

    /// <summary>Recomputes at once, and not at the end of the frame.</summary>
    public void UpdateLayout()
    {
        if (!IsRunning) return;
        LayoutPass.Mark(RectTransform);
        LayoutPass.Settle();
    }

    internal void Invalidate()
    {
        _isDirtyX = _isDirtyY = true;
        _measured = new Vector2(-1);
    }

    internal bool NeedsArranging(int axis) =>
        (axis == 0 ? _isDirtyX : _isDirtyY) || RectTransform.ArrangedSize[axis] != RectTransform.Rect.Size[axis];

    internal float Measure(int axis)
    {
        if (_measured[axis] >= 0) return _measured[axis];
        if (_isDirtyX) Collect();
        return _measured[axis] = axis == 0 ? MeasureWidth() : MeasureHeight();
    }

    internal void Arrange(int axis)
    {
        Vector2 size = RectTransform.Rect.Size;
        if (axis == 0)
        {
            if (_isDirtyX) Collect();
            _isDirtyX = false;
            ArrangeWidths(size.X - MarginLeft - MarginRight);
            // Texts that wrap and rows that break have other heights now.
            (_isDirtyY, _measured.Y) = (true, -1);
        }
        else
        {
            _isDirtyY = false;
            ArrangeHeights(size.Y - MarginTop - MarginBottom);
        }
    }

    protected internal override void EnablingStep()
    {
        RectTransform.Layout = this;
        LayoutPass.Mark(RectTransform);
    }

    protected internal override void DisablingStep() => RectTransform.Layout = null;

    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsRunning) LayoutPass.Mark(RectTransform);
    }

    private float Settled(int axis)
    {
        if (IsRunning) LayoutPass.Settle();
        else Invalidate();                              // nobody tells a hidden one of changes
        return Measure(axis);
    }

    private void Collect()
    {
        Children.Clear();
        for (int i = 0; i < Transform.ChildCount; i++)
            if (Transform.GetChild(i) is RectTransform child && child.SceneObject.ActiveSelf && child.Element is not { IsFree: true })
                Children.Add(child);
    }
}
