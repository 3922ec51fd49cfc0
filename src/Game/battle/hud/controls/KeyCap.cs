namespace Vandrix;

/// <summary>Names the key of a command, on the keyboard or the gamepad that the player uses.</summary>
[TemplateArguments(nameof(m_command))]
public sealed class KeyCap : Component
{
    public Command m_command;
    public TextLabel m_label = null!;

    protected override void EnablingStep() => FrameStep();

    protected override void FrameStep() => m_label.Text = Bindings.NameOf(m_command);
}
