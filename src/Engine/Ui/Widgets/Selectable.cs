using System.Collections;

namespace Engine.Ui;

/// <summary>
/// A widget that can be pressed and switched off. Its graphic shows both by a sprite or a colour, and what stands on its face
/// sinks with it.
/// </summary>
public abstract class Selectable : Component, IPointerDown, IPointerUp
{
    private const float BounceSeconds = 0.13f, BounceScale = 1.04f;
    private Graphic? _shownOn;
    private RectTransform? _sunk;
    private float _sunkBy;
    private bool _isPressed;
    private Vector3? _restScale;                        // while it springs
    private Vector3 _springScale;
    private Color? _faceColor;

    /// <summary>False: it is shown as switched off and reacts to nothing.</summary>
    [TemplateField]
    public bool Interactable
    {
        get;
        set
        {
            field = value;
            ShowState();
        }
    } = true;

    /// <summary>What shows the state; none: the graphic on the own object.</summary>
    [TemplateField]
    public Graphic? TargetGraphic
    {
        get;
        set
        {
            field = value;
            ShowState();
        }
    }

    [TemplateField] public Sprite? PressedSprite { get; set; }
    [TemplateField] public Sprite? DisabledSprite { get; set; }

    /// <summary>Multiplied with the graphic's own colour where there is no sprite for the state.</summary>
    [TemplateField] public Color PressedColor { get; set; } = new(0.85f, 0.85f, 0.85f);
    [TemplateField] public Color DisabledColor { get; set; } = new(0.7f, 0.7f, 0.7f, 0.7f);

    /// <summary>Label or icon on the face, which sinks by so much while the widget is pressed or switched off.</summary>
    [TemplateField] public RectTransform? Face { get; set; }
    [TemplateField] public float SinkDepth { get; set; }

    /// <summary>Of the face's graphic, and of texts on it, while the widget is switched off; none: they keep their own.</summary>
    [TemplateField] public Color? DisabledFaceColor { get; set; }

    /// <summary>It springs up when it is released.</summary>
    [TemplateField] public bool Bounces { get; set; }

    /// <summary>False: keyboard and gamepad pass it by. For what only catches taps beside a window.</summary>
    [TemplateField] public bool TakesFocus { get; set; } = true;

    /// <summary>The focus begins here when it comes to this widget's screen or window.</summary>
    [TemplateField] public bool TakesFocusFirst { get; set; }

    /// <summary>All that are shown and enabled.</summary>
    internal static List<Selectable> Running { get; } = [];

    /// <summary>It reacts: it runs, is interactable, and so are all groups above.</summary>
    public bool IsInteractable
    {
        get
        {
            if (!Interactable || !IsActiveAndEnabled) return false;
            for (Transform? t = Transform; t is not null; t = t.Parent)
                if (t is RectTransform { Group.Interactable: false }) return false;
            return true;
        }
    }

    /// <summary>A finger holds it down.</summary>
    protected bool IsPressed => _isPressed;

    public virtual void OnPointerDown(PointerEvent e)
    {
        if (!IsInteractable) return;
        _isPressed = true;
        ShowState();
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        if (!_isPressed) return;
        _isPressed = false;
        ShowState();
        if (!Bounces || !IsInteractable) return;
        StopRoutine(nameof(Bounce));
        EndBounce();
        StartRoutine(Bounce());
    }

    /// <summary>The keys for left (-1) and right (1), while it has the focus. False: they move the focus.</summary>
    protected internal virtual bool Nudge(int direction) => false;

    protected internal override void EnablingStep()
    {
        Running.Add(this);
        ShowState();
    }

    protected internal override void DisablingStep()
    {
        Running.Remove(this);
        _isPressed = false;
        EndBounce();
        Show(null, Color.White, 0);
    }

    internal void ShowState()
    {
        if (!IsRunning) return;
        if (!IsInteractable) Show(DisabledSprite != null ? DisabledSprite : NormalSprite, DisabledColor, SinkDepth);
        else if (_isPressed) Show(PressedSprite, PressedColor, SinkDepth);
        else Show(NormalSprite, Color.White, 0);
    }

    /// <summary>In place of the graphic's own one while nothing is pressed.</summary>
    private protected virtual Sprite? NormalSprite => null;

    private void Show(Sprite? sprite, Color color, float depth)
    {
        Graphic? target = TargetGraphic == null ? GetComponent<Graphic>() : TargetGraphic;
        if (_shownOn is not null && _shownOn != target) ShowOn(_shownOn, null, Color.White);
        _shownOn = target;
        if (target is not null) ShowOn(target, sprite, sprite == null ? color : Color.White);
        Sink(Face, depth);
        ColourFace(IsRunning && !IsInteractable ? DisabledFaceColor : null);
    }

    private void ColourFace(Color? color)
    {
        if (Face == null || color == _faceColor) return;
        _faceColor = color;
        foreach (Graphic graphic in Face.GetComponentsInChildren<Graphic>(includeInactive: true))
            if (graphic.IsText || ReferenceEquals(graphic.Transform, Face)) graphic.StandInColor = color;
    }

    private static void ShowOn(Graphic graphic, Sprite? sprite, Color color)
    {
        graphic.Tint = color;
        if (graphic is Image image) image.StandIn = sprite;
    }

    private void Sink(RectTransform? face, float depth)
    {
        if (face == _sunk && depth == _sunkBy) return;
        if (_sunk is { IsDestroyed: false }) _sunk.AnchoredPosition += new Vector2(0, _sunkBy);
        (_sunk, _sunkBy) = (face == null ? null : face, depth);
        if (_sunk is not null) _sunk.AnchoredPosition -= new Vector2(0, depth);
    }

    /// <summary>It gives way to anybody else who scales the object.</summary>
    private IEnumerator Bounce()
    {
        Vector3 rest = Transform.LocalScale;
        (_restScale, _springScale) = (rest, rest);
        for (float time = 0; time < BounceSeconds && Transform.LocalScale == _springScale; time += Time.UnscaledDelta)
        {
            Transform.LocalScale = _springScale = rest * Easing.Get(Ease.OutQuad, BounceScale, 1, time / BounceSeconds);
            yield return null;
        }
        EndBounce();
    }

    private void EndBounce()
    {
        if (_restScale is { } rest && Transform.LocalScale == _springScale) Transform.LocalScale = rest;
        _restScale = null;
    }
}
