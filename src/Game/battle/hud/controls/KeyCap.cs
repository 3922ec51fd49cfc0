namespace Vandrix;

/// <summary>Names the key of a command, on the keyboard or the gamepad that the player uses.</summary>
[TemplateArguments(nameof(m_command))]
public sealed class KeyCap : Component
{
    public Command m_command;
    public TextLabel m_label = null!;

    /// <summary>The command whose cap a widget wears, or the group that it stands in; null when there is none.</summary>
    public static Command? Of(SceneObject widget)
    {
        Transform? cap = widget.Transform.Find("Key/Cap"), group = widget.Transform.Parent;
        if (cap == null && group != null) cap = group.Find("Key/Cap");
        KeyCap? key = cap == null ? null : cap.GetComponent<KeyCap>();
        return key != null && key.Enabled ? key.m_command : null;
    }

    protected override void EnablingStep() => FrameStep();

    protected override void FrameStep() => m_label.Text = Bindings.NameOf(m_command);
}
