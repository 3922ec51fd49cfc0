namespace Engine.Ui;

/// <summary>An input field with a list of texts to choose from. A text that the player writes becomes an entry of the list.</summary>
public sealed class ComboBox : Component
{
    private bool _isStarted, _isWritten;

    [TemplateField(Required = true)] public InputField Input { get; set; } = null!;

    /// <summary>The button that opens the list.</summary>
    [TemplateField(Required = true)] public DropDown List { get; set; } = null!;

    /// <summary>-1 for none.</summary>
    public int SelectedIndex
    {
        get => List.Value;
        set => List.Value = value;
    }

    public string? SelectedItem => SelectedIndex < 0 ? null : List.Options[SelectedIndex].Label;

    /// <summary>Runs once, whoever calls it first: who needs the list before the box is shown, or else the creation step.</summary>
    public void StartUp()
    {
        if (_isStarted) return;
        _isStarted = true;
        List.ChooseNone();
        List.ValueChanged.Add(_ => Input.Text = SelectedItem ?? "");
        Input.ValueChanged.Add(_ => _isWritten = Input.IsFocused);
        Input.EndEdit.Add(TakeWritten);
    }

    public void Add(string item) => List.Options.Add((item, null));

    protected internal override void CreationStep() => StartUp();

    private void TakeWritten(string text)
    {
        if (!_isWritten) return;
        _isWritten = false;
        if (text.Length == 0) List.ChooseNone();
        else
        {
            if (!List.Options.Exists(option => option.Label == text)) Add(text);
            SelectedIndex = List.Options.FindIndex(option => option.Label == text);
        }
    }
}
