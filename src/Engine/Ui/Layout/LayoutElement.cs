namespace Engine.Ui;

/// <summary>Tells the layout above how large its object wants to be. Values below 0 tell nothing.</summary>
[Requires(typeof(RectTransform))]
public sealed class LayoutElement : Component
{
    private Vector2 _min = new(-1), _preferred = new(-1), _flexible = new(-1);

    /// <summary>Where there is too little room, the object shrinks down to it.</summary>
    [TemplateField] public float MinWidth { get => _min.X; set => Set(ref _min.X, value); }
    [TemplateField] public float MinHeight { get => _min.Y; set => Set(ref _min.Y, value); }
    [TemplateField] public float PreferredWidth { get => _preferred.X; set => Set(ref _preferred.X, value); }
    [TemplateField] public float PreferredHeight { get => _preferred.Y; set => Set(ref _preferred.Y, value); }

    /// <summary>Content that would be wider is held to it: a text then has more lines.</summary>
    [TemplateField]
    public float MaxWidth
    {
        get;
        set => Set(ref field, value);
    } = -1;

    /// <summary>Its share of the room that nobody needs.</summary>
    [TemplateField] public float FlexibleWidth { get => _flexible.X; set => Set(ref _flexible.X, value); }
    [TemplateField] public float FlexibleHeight { get => _flexible.Y; set => Set(ref _flexible.Y, value); }

    /// <summary>
    /// The layout leaves it out, and it stands where its own rectangle says: marks and titles on a board whose contents are laid out.
    /// </summary>
    [TemplateField]
    public bool IsFree
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (IsRunning && Transform.Parent is RectTransform above) LayoutPass.Mark(above);
        }
    }

    // 0 is the width, 1 the height.
    internal float Min(int axis) => _min[axis];
    internal float Preferred(int axis) => _preferred[axis];
    internal float Flexible(int axis) => _flexible[axis];

    protected internal override void EnablingStep() => Attach(this);
    protected internal override void DisablingStep() => Attach(null);

    private void Attach(LayoutElement? element)
    {
        var rect = (RectTransform)Transform;
        rect.Element = element;
        LayoutPass.Mark(rect);
    }

    private void Set(ref float field, float value)
    {
        if (field == value) return;
        field = value;
        if (IsRunning) LayoutPass.Mark((RectTransform)Transform);
    }
}
