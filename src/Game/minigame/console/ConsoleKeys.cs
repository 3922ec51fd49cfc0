namespace Vandrix;

/// <summary>Lets keyboard and gamepad press the console's buttons, as long as nothing lies over them.</summary>
public sealed class ConsoleKeys : Component
{
    public KeyPress[] m_buttons = [];

    protected override void FrameStep()
    {
        foreach (KeyPress button in m_buttons)
        {
            if (Application.HasFocus) button.Update();
            else button.Cancel();
        }
    }

    protected override void DisablingStep()
    {
        foreach (KeyPress button in m_buttons) button.Cancel();
    }
}
