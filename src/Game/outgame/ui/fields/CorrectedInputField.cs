namespace Main.Util;

/// <summary>
/// Lets no invalid character into the field beside it, and none beyond its limit. A longer text that it was given is cut when the
/// editing ends.
/// </summary>
public sealed class CorrectedInputField : Component
{
    /// <summary>Shows the text as it will be once it is cut.</summary>
    public TextLabel? inputResult;
    public bool allowLineFeed;

    private Action<string>? onValueChanged, onEndEdit;

    public InputField InputField => GetComponent<InputField>()!;
    public string Text => InputField.Text;

    /// <summary>0 or less: none.</summary>
    public int LengthLimit { get; set; }

    /// <summary>Tells how many letters there are, also while the player types.</summary>
    public TextLabel? LengthLabel
    {
        get;
        set
        {
            field = value;
            ShowLength();
        }
    }

    public static string TrimOverString(string source, int lenLimit) =>
        lenLimit > 0 && source.Length > lenLimit ? source[..lenLimit] : source;

    public static string RemoveInvalidCharacters(string source, bool lineFeedAsInvalid) =>
        string.Concat(source.Where(c => !MainUtility.IsInvalidChar(c, lineFeedAsInvalid)));

    public void OnValueChanged(Action<string>? handler) => onValueChanged = handler;
    public void OnEndEdit(Action<string>? handler) => onEndEdit = handler;
    public bool IsLessThanLimit() => LengthLimit < 1 || Text.Length <= LengthLimit;

    protected override void CreationStep()
    {
        InputField.CheckCharacter = (text, _, typed) =>
            MainUtility.IsInvalidChar(typed, !allowLineFeed) || (LengthLimit > 0 && text.Length >= LengthLimit) ? '\0' : typed;
        InputField.ValueChanged.Add(text =>
        {
            ShowLength();
            string cut = TrimOverString(text, LengthLimit);
            if (inputResult != null) inputResult.Text = cut;
            onValueChanged?.Invoke(cut);
        });
        InputField.EndEdit.Add(text =>
        {
            InputField.Text = TrimOverString(text, LengthLimit);
            onEndEdit?.Invoke(Text);
        });
    }

    private void ShowLength()
    {
        if (LengthLabel != null) LengthLabel.Text = $"{Text.Length}";
    }
}
