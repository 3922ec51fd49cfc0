namespace Vandrix;

/// <summary>
/// Lets keyboard and gamepad press the console's buttons, as long as nothing lies over them. Until then a pad's lower and right
/// button are the console's own, and do not press what has the focus or lead back.
/// </summary>
public sealed class ConsoleKeys : Component
{
    public KeyPress[] m_buttons = [];

    /// <summary>Whatever opens over the console covers this one.</summary>
    [TemplateField(Required = true)] public Button m_a = null!;

    protected override void FrameStep()
    {
        Bindings.IsConsolePlayed = Focus.CanPress(m_a);
        foreach (KeyPress button in m_buttons)
        {
            if (Application.HasFocus) button.Update();
            else button.Cancel();
        }
    }

    protected override void DisablingStep()
    {
        Bindings.IsConsolePlayed = false;
        foreach (KeyPress button in m_buttons) button.Cancel();
    }
}
