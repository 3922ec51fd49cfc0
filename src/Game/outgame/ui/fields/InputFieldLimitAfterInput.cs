namespace Vandrix;

/// <summary>Cuts a field's text when the editing ends, and not before: input methods need more room while they compose.</summary>
public sealed class InputFieldLimitAfterInput : Component
{
    public InputField? m_inputField;

    /// <summary>In UTF-16 units; 0 for none.</summary>
    public int m_characterLimit;

    protected override void StartStep()
    {
        if (m_inputField != null && m_characterLimit > 0) m_inputField.EndEdit.Add(_ => Cut(m_inputField));
    }

    /// <remarks>Takes the field's text, not the event's: an earlier listener may have cleaned it.</remarks>
    private void Cut(InputField field)
    {
        if (field.IsLessThan(m_characterLimit)) return;
        bool splitsPair = char.IsHighSurrogate(field.Text[m_characterLimit - 1]);
        field.Text = field.Text[..(splitsPair ? m_characterLimit - 1 : m_characterLimit)];
    }
}
