/*
 * Builds a plate with a text on it, plus a Button or an InputField where the kind needs one.
 * Panels.Add calls Show, PreferredSize and Place in this order: Show sets the text and padding
 * that are measured, and measuring moves the widget, so Place has to come last. Panels keeps these
 * widgets by their order in the frame, hides those not asked for and removes one whose place is
 * wanted by another kind.
 */
namespace Engine.Ui;

/// <summary>The widget behind a control, which stays as long as the same kind of control is asked for in its place.</summary>
internal sealed class PanelControl
{
    private readonly SceneObject _object;
    private readonly Image _plate;
    private readonly TextLabel _label;
    private readonly InputField? _field;
    /// <summary>
    /// What Show last returned, by which it tells a caller's change from the player's.
    /// </summary>
    private string _shown = "";
    private bool _wasPressed;
    private float _padding;

    public PanelControl(PanelKind kind, Transform parent)
    {
        Kind = kind;
        _object = new SceneObject(kind.ToString(), typeof(RectTransform));
        _object.Transform.SetParent(parent, keepWorldPlacement: false);
        _plate = _object.AddComponent<Image>();
        _plate.IsTouchTarget = kind is PanelKind.Button or PanelKind.TextField;
        _label = Below(_object, "Text").AddComponent<TextLabel>();
        _label.IsTouchTarget = false;
        if (kind == PanelKind.Button) _object.AddComponent<Button>().Click.Add(() => _wasPressed = true);
        if (kind != PanelKind.TextField) return;
        _field = _object.AddComponent<InputField>();
        _field.TextLabel = _label;
    }

    public PanelKind Kind { get; }

    /// <summary>Since the last question.</summary>
    public bool WasPressed
    {
        get
        {
            // Reading clears the press, so one click is reported once.
            bool was = _wasPressed;
            _wasPressed = false;
            return was;
        }
    }

    /// <summary>What the text is now, which may be the player's.</summary>
    public string Show(string text, PanelStyle style)
    {
        _object.SetActive(true);
        (_plate.Color, _label.Color) = (style.Plate, style.TextColor);
        (_label.FontSize, _label.Align, _label.LineSpacing) = (style.FontSize, style.Align, 1.2f);
        _padding = style.Padding;
        // The text is stretched over the plate, so a negative delta insets it: a padding of 4
        // makes it 8 smaller each way.
        _label.RectTransform.SizeDelta = new Vector2(-_padding * 2);
        // A caller's new text wins over the field. If the caller repeats "ab" and the player has
        // made it "abc", "abc" is returned. The caller must pass that back next time: another "ab"
        // would then count as new and undo the typing.
        if (_field is null) _label.Text = text;
        else if (text != _shown) _field.Text = text;
        else if (_field.Text != text) text = _field.Text;
        return _shown = text;
    }

    /// <param name="area">from the screen's upper left corner</param>
    public void Place(Rect area)
    {
        RectTransform rect = _plate.RectTransform;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new Vector2(0, 1), new Vector2(0, 1), new Vector2(0, 1));
        (rect.AnchoredPosition, rect.SizeDelta) = (new Vector2(area.X, -area.Y), area.Size);
    }

    public Vector2 PreferredSize(float width)
    {
        // The width must be set before measuring, as the height of wrapped text depends on it.
        // Padding is added back on both sides.
        Place(new Rect(0, 0, width, 0));
        return new Vector2(_label.PreferredWidth, _label.PreferredHeight) + new Vector2(_padding * 2);
    }

    public void Hide() => _object.SetActive(false);
    public void Remove() => EngineObject.Destroy(_object);

    /// <summary>
    /// The anchors span the whole parent, so the child follows its size, and SizeDelta is only the
    /// difference.
    /// </summary>
    private static SceneObject Below(SceneObject parent, string name)
    {
        var o = new SceneObject(name, typeof(RectTransform));
        var rect = (RectTransform)o.Transform;
        rect.SetParent(parent.Transform, keepWorldPlacement: false);
        (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.One);
        return o;
    }
}

internal enum PanelKind { Label, Box, Button, TextField }
