namespace Vandrix;

/// <summary>
/// The key of a card or of the hero button. Held, it aims; let go, it fires. The key for equipping, before or meanwhile, makes the
/// flick go down instead, and the one for cancelling takes it back.
/// </summary>
[TemplateRecord]
public sealed class KeyFlick
{
    /// <summary>In pixels: longer than any button asks for.</summary>
    private const float Length = 64;

    public Command m_command;
    public RectTransform m_button = null!;
    private readonly KeyFinger m_finger = new();
    private bool m_isDownwards;

    public void Update()
    {
        if (!m_finger.IsDown)
        {
            if (Bindings.WasPressed(m_command)) Begin(Bindings.IsHeld(Command.Equip));
        }
        else if (Bindings.WasPressed(Command.CancelAim)) Cancel();
        else if (!Bindings.IsHeld(m_command)) m_finger.Lift();
        else if (Bindings.WasPressed(Command.Equip) && !m_isDownwards)
        {
            Cancel();
            Begin(isDownwards: true);
        }
    }

    public void Cancel()
    {
        m_finger.MoveTo(Vector2.Zero);
        m_finger.Cancel();
    }

    private void Begin(bool isDownwards)
    {
        m_isDownwards = isDownwards;
        if (m_finger.Press(m_button, m_button)) m_finger.MoveTo(new Vector2(0, isDownwards ? -Length : Length));
    }
}
