/*
 * Colours the label of a start and switches between its two marks. FrameStep does so for an option
 * in the opened list, and the form calls Mark for the chosen one.
 */
namespace Main.Competition;

/// <summary>On each choice of a start: marks whether a competition can still be held then.</summary>
public sealed class CompeEntryTimeDropdownItem : Component
{
    private static readonly Color s_gray = new(0.66f, 0.66f, 0.66f);

    public CompeCreateView m_compeCreateView = null!;
    public TextLabel m_txtTitle = null!;
    public SceneObject m_goImageOn = null!, m_goImageOff = null!;

    private string? m_marked;

    public static void Mark(bool isOpen, TextLabel label, SceneObject openMark, SceneObject closedMark)
    {
        label.Color = isOpen ? Color.White : s_gray;
        openMark.SetActive(isOpen);
        closedMark.SetActive(!isOpen);
    }

    protected override void FrameStep()
    {
        // The text is the only link to the option, and it is looked up again only when it has
        // changed.
        if (m_txtTitle.Text == m_marked) return;
        m_marked = m_txtTitle.Text;
        if (m_compeCreateView.GetEntryTimeInfo(m_marked) is { } choice) Mark(choice.Data.CanEntry, m_txtTitle, m_goImageOn, m_goImageOff);
    }
}
