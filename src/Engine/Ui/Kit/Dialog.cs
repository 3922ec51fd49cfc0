namespace Engine.Ui;

/// <summary>
/// A message over everything else on its canvas. Dialogs are made from templates that are registered by name; hidden ones are
/// kept and used again.
/// </summary>
[Requires(typeof(RectTransform))]
public class Dialog : Component
{
    private static readonly Dictionary<string, Dialog> s_templates = [];
    private static readonly Dictionary<string, Stack<Dialog>> s_hidden = [];

    private string _template = "";
    private Image? _blocker;

    /// <summary>Closes it.</summary>
    [TemplateField] public Button? DefaultButton { get; set; }
    [TemplateField] public TextLabel? TitleLabel { get; set; }
    [TemplateField] public TextLabel? MessageLabel { get; set; }
    [TemplateField] public Image? Icon { get; set; }

    /// <summary>A template that went with its scene is none.</summary>
    public static bool HasTemplate(string name) => s_templates.GetValueOrDefault(name) != null;

    /// <summary>Replaces an earlier one of the name. An object of a scene that serves as a template is hidden.</summary>
    public static void AddTemplate(string name, Dialog template)
    {
        s_templates[name] = template;
        s_hidden.Remove(name);
        template.SceneObject.SetActive(false);
    }

    /// <summary>One that was hidden, or else a new one; it waits inactive for its <see cref="Show"/>.</summary>
    public static Dialog Take(string name)
    {
        if (!HasTemplate(name)) throw new InvalidOperationException($"There is no dialog template \"{name}\".");
        if (s_hidden.TryGetValue(name, out Stack<Dialog>? hidden))
            while (hidden.TryPop(out Dialog? kept))
                if (kept != null) return kept;
        Dialog dialog = EngineObject.Copy(s_templates[name]);
        dialog._template = name;
        return dialog;
    }

    /// <param name="title">null leaves the label as it is, and so for the message</param>
    /// <param name="position">the template's own place if none is given</param>
    /// <param name="modal">nothing else on the canvas takes touches meanwhile</param>
    public virtual void Show(string? title, string? message, Vector3? position, Sprite? icon, bool modal, Sprite? modalSprite,
        Color modalColor, Canvas canvas)
    {
        if (TitleLabel != null && title is not null) TitleLabel.Text = title;
        if (MessageLabel != null && message is not null) MessageLabel.Text = message;
        if (Icon != null && icon != null) Icon.Sprite = icon;
        if (modal) ShowBlocker(modalSprite, modalColor, canvas);
        Transform.SetParent(canvas.Transform, keepWorldPlacement: false);
        Transform.SetAsLastSibling();
        if (position is { } place) Transform.LocalPosition = place;
        SceneObject.SetActive(true);
    }

    public virtual void Hide()
    {
        if (_blocker != null) _blocker.SceneObject.SetActive(false);
        if (!SceneObject.ActiveSelf) return;
        SceneObject.SetActive(false);
        if (!s_hidden.TryGetValue(_template, out Stack<Dialog>? hidden)) s_hidden[_template] = hidden = [];
        if (HasTemplate(_template)) hidden.Push(this);
    }

    /// <summary>The default button was tapped.</summary>
    protected virtual void Dismiss() => Hide();

    protected internal override void CreationStep()
    {
        if (DefaultButton != null) DefaultButton.Click.Add(Dismiss);
    }

    protected internal override void DestructionStep()
    {
        if (_blocker != null) EngineObject.Destroy(_blocker.SceneObject);
    }

    private void ShowBlocker(Sprite? sprite, Color color, Canvas canvas)
    {
        if (_blocker == null) _blocker = new SceneObject("DialogBlocker", typeof(RectTransform), typeof(Image)).GetComponent<Image>()!;
        RectTransform rect = _blocker.RectTransform;
        rect.SetParent(canvas.Transform, keepWorldPlacement: false);
        (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta, rect.AnchoredPosition) = (Vector2.Zero, Vector2.One, Vector2.Zero, Vector2.Zero);
        rect.SetAsLastSibling();
        (_blocker.Sprite, _blocker.Color) = (sprite, color);
        _blocker.SceneObject.SetActive(true);
    }
}
