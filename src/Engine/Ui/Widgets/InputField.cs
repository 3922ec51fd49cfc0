namespace Engine.Ui;

/// <summary>
/// A text that the player writes, with the machine's own input methods. The label's parent should have a mask: a text that is
/// longer than the label is moved so that the caret can be seen.
/// </summary>
[TemplateArguments(nameof(Text))]
public partial class InputField : Selectable, IPointerClick
{
    private readonly TextEditor _editor = new();
    private TextMarks? _marks;
    private Vector2 _labelHome;

    /// <summary>The one that is being edited: keys go to it and to nobody else.</summary>
    public static InputField? Focused { get; private set; }

    /// <summary>The keyboard on the screen that writes into it, while there is one: the pad's buttons press its keys.</summary>
    public static Transform? Keyboard { get; set; }

    [TemplateField]
    public string Text
    {
        get => _editor.Text;
        set
        {
            value ??= "";
            if (value == _editor.Text) return;
            _editor.SetText(value);
            Changed();
        }
    }

    [TemplateField(Required = true)]
    public TextLabel TextLabel
    {
        get;
        set
        {
            field = value;
            ShowText();
        }
    } = null!;

    /// <summary>Shown while there is no text.</summary>
    [TemplateField] public Graphic? Placeholder { get; set; }

    /// <summary>Active while the text is being edited.</summary>
    [TemplateField] public SceneObject? FocusMark { get; set; }

    /// <summary>Enter begins a new line; otherwise it ends the editing.</summary>
    [TemplateField] public bool MultiLine { get; set; }

    /// <summary>Raised at every change, whoever makes it.</summary>
    [TemplateField] public UiEvent<string> ValueChanged { get; private set; } = new();

    /// <summary>Raised when the player has finished.</summary>
    [TemplateField] public UiEvent<string> EndEdit { get; private set; } = new();

    /// <summary>
    /// Gets the text, the place and the unit that the player types or pastes there; answers what to put in, or '\0' for nothing.
    /// </summary>
    public Func<string, int, char, char>? CheckCharacter { get; set; }

    /// <summary>Of the present text in one line.</summary>
    public float PreferredWidth => TextLabel == null ? 0 : TextLabel.PreferredWidth;
    public bool IsFocused => Focused == this;

    /// <summary>Editing begins, with the caret at the end.</summary>
    public void Activate()
    {
        if (IsFocused || !IsInteractable || TextLabel == null) return;
        if (Focused != null) Focused.Deactivate();
        Focused = this;
        _labelHome = TextLabel.RectTransform.AnchoredPosition;
        _editor.MoveTo(Text.Length, select: false);
        if (FocusMark != null) FocusMark.SetActive(true);
        Application.Machine.StartTextInput(ScreenPoint.AreaOf((RectTransform)Transform));       // the list of candidates keeps clear of it
        ShowCaret();
    }

    /// <summary>Editing ends.</summary>
    public void Deactivate()
    {
        if (!ReferenceEquals(Focused, this)) return;
        Focused = null;
        Application.Machine.StopTextInput();
        Input.Composition = "";
        if (TextLabel != null) TextLabel.RectTransform.AnchoredPosition = _labelHome;
        if (_marks != null) _marks.Set(-1, 0, 0, false);
        if (FocusMark != null) FocusMark.SetActive(false);
        ShowText();
        EndEdit.Raise(Text);
    }

    protected internal override void CreationStep()
    {
        if (FocusMark != null) FocusMark.SetActive(false);
        ShowText();
    }

    protected internal override void DisablingStep()
    {
        Deactivate();
        base.DisablingStep();
    }

    private void Changed()
    {
        ShowText();
        if (IsFocused) ShowCaret();
        if (SceneObject is { IsTemplate: false }) ValueChanged.Raise(Text);
    }

    private void ShowText()
    {
        if (TextLabel == null) return;
        TextLabel.WrapHorizontal = MultiLine;
        string composed = IsFocused ? Input.Composition : "";
        TextLabel.Text = composed.Length == 0
            ? Text
            : Text.Remove(_editor.SelectionStart, _editor.SelectionEnd - _editor.SelectionStart).Insert(_editor.SelectionStart, composed);
        if (Placeholder != null) Placeholder.Enabled = TextLabel.Text.Length == 0;
    }
}
