namespace Vandrix;

/// <summary>
/// Shows what is typed into a field without the characters that players' texts must not hold, and cleans the field at the end.
/// </summary>
public sealed class InputFieldExtension : Component
{
    /// <summary>None: the one on the own object.</summary>
    public InputField m_InputField = null!;
    public TextLabel? m_TextField;
    private Action<string> m_OnValueChanged = null!;

    /// <summary>Line breaks are not shown either.</summary>
    public bool m_IsCheckLineFeed;

    protected override void CreationStep()
    {
        if (m_InputField == null) m_InputField = GetComponent<InputField>()!;
        m_OnValueChanged = text => m_TextField!.Text = string.Concat(
            text.Where(c => !Main.MainUtility.IsInvalidChar(c, m_IsCheckLineFeed)));
        m_InputField.EndEdit.Add(_ =>
        {
            if (m_TextField != null) m_InputField.Text = m_TextField.Text;
            m_InputField.ToValidString(0);
        });
    }

    protected override void EnablingStep()
    {
        if (m_TextField == null) return;
        m_InputField.ValueChanged.Remove(m_OnValueChanged);
        m_InputField.ValueChanged.Add(m_OnValueChanged);
        // A text that the field got before it was first shown would be lost at the end of the editing.
        m_OnValueChanged(m_InputField.Text);
    }
}
