namespace Vandrix;

/// <summary>The key of a plain button, which is down for as long as the key is.</summary>
[TemplateRecord]
public sealed class KeyPress
{
    public Command m_command;
    public RectTransform m_button = null!;
    private readonly KeyFinger m_finger = new();

    public void Update()
    {
        if (!m_finger.IsDown && Bindings.WasPressed(m_command)) m_finger.Press(m_button, m_button);
        else if (!Bindings.IsHeld(m_command)) m_finger.Lift();
    }

    public void Cancel() => m_finger.Cancel();
}
