namespace Vandrix;

/// <summary>Shows whether the screen may go to sleep.</summary>
public sealed class DebugDispSystemStatus : Component
{
    public enum Type { Common }

    // As phones number them.
    private const int NeverSleep = -1, SystemSetting = -2;
    [TemplateField] private TextLabel? m_Text;
    [TemplateField] private Type m_Type;

    protected override void StartStep() => m_Text = GetComponent<TextLabel>();

    protected override void FrameStep()
    {
        if (m_Type == Type.Common && m_Text != null)
            m_Text.Text = "Sleep Time: " + (Application.Machine.KeepsAwake ? NeverSleep : SystemSetting);
    }

    protected override void DisablingStep()
    {
        if (m_Text != null) m_Text.Text = "";
    }
}
