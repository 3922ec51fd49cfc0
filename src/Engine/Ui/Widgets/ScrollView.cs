namespace Engine.Ui;

/// <summary>
/// Moves its content by drag and wheel under the viewport. The content swings back from beyond its ends and slides on when
/// it is let go.
/// </summary>
public partial class ScrollView : Component, IPotentialDrag, IBeginDrag, IDrag, IEndDrag, IWheel
{
    private int? _finger;
    private bool _isJustShown;
    private Vector2 _grabbed, _contentAtGrab, _velocity, _wheelWay;
    private Vector2 _lastPosition, _lastContent, _lastView;

    [TemplateField] public RectTransform? Content { get; set; }

    /// <summary>None: the own rectangle.</summary>
    [TemplateField] public RectTransform? Viewport { get; set; }
    [TemplateField] public bool Horizontal { get; set; }
    [TemplateField] public bool Vertical { get; set; } = true;

    /// <summary>False: the content stops at its ends.</summary>
    [TemplateField] public bool IsElastic { get; set; } = true;

    /// <summary>False: the content stops when it is let go.</summary>
    [TemplateField] public bool HasInertia { get; set; } = true;

    /// <summary>What is left of the speed after a second.</summary>
    [TemplateField] public float Deceleration { get; set; } = 0.135f;

    /// <summary>How far a step of the mouse wheel goes.</summary>
    [TemplateField] public float WheelStep { get; set; } = 160;

    /// <summary>Raised with the normalised position whenever the content has moved or changed its size, whoever did it.</summary>
    [TemplateField] public UiEvent<Vector2> ValueChanged { get; private set; } = new();

    /// <summary>In units a second.</summary>
    public Vector2 Velocity
    {
        get => _velocity;
        set => _velocity = value;
    }

    /// <summary>
    /// 0, 0 is the lower left end of the content, 1, 1 the upper right one. Content that fits stands at the left and the top.
    /// </summary>
    public Vector2 NormalizedPosition
    {
        get => new(HorizontalNormalizedPosition, VerticalNormalizedPosition);
        set => (HorizontalNormalizedPosition, VerticalNormalizedPosition) = (value.X, value.Y);
    }

    public float HorizontalNormalizedPosition
    {
        get => GetNormalized(0);
        set => SetNormalized(0, value);
    }

    /// <summary>1 is the top, 0 the bottom.</summary>
    public float VerticalNormalizedPosition
    {
        get => GetNormalized(1);
        set => SetNormalized(1, value);
    }

    /// <summary>A finger moves it.</summary>
    public bool IsDragged => _finger is not null;

    internal RectTransform View => Viewport == null ? (RectTransform)Transform : Viewport;

    public void StopMovement() => _velocity = _wheelWay = Vector2.Zero;

    public virtual void OnPotentialDrag(PointerEvent e) => StopMovement();

    public virtual void OnBeginDrag(PointerEvent e)
    {
        if (_finger is not null || Content == null || !IsActiveAndEnabled) return;
        _finger = e.PointerId;
        (_grabbed, _contentAtGrab) = (ScreenPoint.ToLocal(View, e.Position, e.Camera), Content.AnchoredPosition);
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (_finger != e.PointerId || Content == null) return;
        Vector2 wanted = _contentAtGrab + ScreenPoint.ToLocal(View, e.Position, e.Camera) - _grabbed, now = Content.AnchoredPosition;
        for (int axis = 0; axis < 2; axis++)
        {
            if (!Scrolls(axis)) { wanted[axis] = now[axis]; continue; }
            float beyond = Beyond(axis, wanted[axis] - now[axis]);
            wanted[axis] -= IsElastic ? beyond - Resist(beyond, View.Rect.Size[axis]) : beyond;
        }
        Content.AnchoredPosition = wanted;
    }

    public virtual void OnEndDrag(PointerEvent e)
    {
        if (_finger == e.PointerId) _finger = null;
    }

    public virtual bool OnWheel(PointerEvent e)
    {
        // A row of things inside a list leaves the wheel to the list.
        int axis = Vertical ? 1 : 0;
        if (Content == null || !IsActiveAndEnabled || !Scrolls(axis) || (axis == 0 && IsInVertical())) return false;
        _velocity = Vector2.Zero;
        _wheelWay[axis] += (axis == 1 ? -e.Wheel : e.Wheel) * WheelStep;
        return true;
    }

    protected internal override void EnablingStep()
    {
        Running.Add(this);
        _isJustShown = true;
        Remember();
    }

    protected internal override void DisablingStep()
    {
        Running.Remove(this);
        _finger = null;
        StopMovement();
    }

    private bool Scrolls(int axis) => axis == 0 ? Horizontal : Vertical;

    private bool IsInVertical()
    {
        for (Transform? t = Transform.Parent; t is not null; t = t.Parent)
            if (t.SceneObject.GetComponent<ScrollView>() is { Vertical: true, IsActiveAndEnabled: true }) return true;
        return false;
    }

    /// <summary>The further out, the harder it goes.</summary>
    private static float Resist(float beyond, float size) =>
        size <= 0 ? 0 : (1 - 1 / (MathF.Abs(beyond) * 0.55f / size + 1)) * size * MathF.Sign(beyond);
}
