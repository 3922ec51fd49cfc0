namespace Engine.Ui;

/// <summary>One choice out of a list, which is made anew from its template at each opening and closes with the next tap.</summary>
public partial class DropDown : Selectable, IPointerClick
{
    private int _value;

    public List<(string Label, Sprite? Image)> Options { get; } = [];

    /// <summary>The place of the chosen option. Ignored while there are none.</summary>
    [TemplateField]
    public int Value
    {
        get => _value;
        set
        {
            if (!IsCreated && Options.Count == 0) { _value = value; return; }
            if (Options.Count == 0 || _value == Math.Clamp(value, 0, Options.Count - 1)) return;
            _value = Math.Clamp(value, 0, Options.Count - 1);
            RefreshShownValue();
            ValueChanged.Raise(_value);
        }
    }

    /// <summary>Inactive: the frame of the list, a scroll view as a rule.</summary>
    [TemplateField(Required = true)] public RectTransform ListTemplate { get; set; } = null!;

    /// <summary>The label of the one row in the template; its parent is the row, and may have a button or a toggle.</summary>
    [TemplateField(Required = true)] public TextLabel OptionLabel { get; set; } = null!;
    [TemplateField] public Image? OptionImage { get; set; }

    /// <summary>Show the chosen option while the list is closed.</summary>
    [TemplateField] public TextLabel? ShownLabel { get; set; }
    [TemplateField] public Image? ShownImage { get; set; }

    /// <summary>Raised at every change, whoever makes it.</summary>
    [TemplateField] public UiEvent<int> ValueChanged { get; private set; } = new();

    /// <summary>Raised when the player taps it, before the list opens.</summary>
    public UiEvent Tapped { get; } = new();

    /// <summary>Chooses an option without raising an event.</summary>
    public void SetSilently(int value)
    {
        _value = value;
        RefreshShownValue();
    }

    /// <summary>The value is -1 until an option is chosen. Raises no event.</summary>
    public void ChooseNone() => SetSilently(-1);

    /// <summary>After a change of the options.</summary>
    public void RefreshShownValue()
    {
        (string label, Sprite? image) = Options.Count == 0 || _value < 0 ? ("", null) : Options[Math.Min(_value, Options.Count - 1)];
        if (ShownLabel != null) ShownLabel.Text = label;
        if (ShownImage != null) (ShownImage.Sprite, ShownImage.Enabled) = (image, image != null);
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (!IsInteractable) return;
        Tapped.Raise();
        Show();
    }

    protected internal override void CreationStep()
    {
        if (ListTemplate != null) ListTemplate.SceneObject.SetActive(false);
        if (Options.Count > 0) RefreshShownValue();
    }

    protected internal override void DisablingStep()
    {
        Hide();
        base.DisablingStep();
    }
}
