namespace Engine.Ui;

/// <summary>A number that is set by dragging along a line.</summary>
public class Slider : Selectable, IPotentialDrag, IDrag
{
    private const int StepsByKey = 20;
    private float _value;

    [TemplateField] public float Min { get; set => Change(ref field, value); }
    [TemplateField] public float Max { get; set => Change(ref field, value); } = 1;
    [TemplateField] public bool WholeNumbers { get; set => Change(ref field, value); }

    /// <summary>Held between the ends.</summary>
    [TemplateField]
    public float Value
    {
        // Templates set the fields in any order, so the ends hold it only when it is read.
        get => Hold(_value);
        set
        {
            float before = Value;
            _value = IsCreated ? Hold(value) : value;
            Show();
            if (Value != before) ValueChanged.Raise(Value);
        }
    }

    /// <summary>Reaches from the left end to the value.</summary>
    [TemplateField] public RectTransform? Fill { get; set; }

    /// <summary>Its anchors stand at the value. It moves within its parent, which is the slider's way.</summary>
    [TemplateField] public RectTransform? Handle { get; set; }

    /// <summary>Raised at every change, whoever makes it.</summary>
    [TemplateField] public UiEvent<float> ValueChanged { get; private set; } = new();

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        Follow(e);
    }

    public void OnPotentialDrag(PointerEvent e) => e.UsesThreshold = false;
    public void OnDrag(PointerEvent e) => Follow(e);

    protected internal override bool Nudge(int direction)
    {
        float step = (Max - Min) / StepsByKey;
        Value += direction * (WholeNumbers ? MathF.Max(1, MathF.Round(step)) : step);
        return true;
    }

    protected internal override void CreationStep() => Show();

    private void Follow(PointerEvent e)
    {
        if (!IsInteractable) return;
        RectTransform way = (Handle == null ? null : Handle.Parent as RectTransform) ?? (RectTransform)Transform;
        Rect area = way.Rect;
        if (area.Width > 0)
            Value = Min + (Max - Min) * Math.Clamp((ScreenPoint.ToLocal(way, e.Position, e.Camera).X - area.X) / area.Width, 0, 1);
    }

    private float Hold(float value)
    {
        if (WholeNumbers) value = MathF.Round(value);
        return MathF.Max(Min, MathF.Min(Max, value));
    }

    private void Change<T>(ref T field, T value)
    {
        field = value;
        Show();
    }

    private void Show()
    {
        if (!IsCreated) return;
        float part = Maths.InverseLerp(Min, Max, Value);
        if (Fill != null) Fill.AnchorMax = Fill.AnchorMax with { X = part };
        if (Handle == null) return;
        Handle.AnchorMin = Handle.AnchorMin with { X = part };
        Handle.AnchorMax = Handle.AnchorMax with { X = part };
    }
}
