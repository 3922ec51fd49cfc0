namespace Vandrix;

/// <summary>Shows some objects while the player uses keys or a gamepad, and others while he uses his fingers.</summary>
public sealed class ByDevice : Component
{
    public SceneObject[] m_withKeys = [], m_withFingers = [];

    /// <summary>Is seen only by who uses his fingers, but works for all.</summary>
    public CanvasGroup? m_forFingers;

    protected override void EnablingStep() => FrameStep();

    protected override void FrameStep()
    {
        m_withKeys.SetActive(Input.Device != InputDevice.Touch);
        m_withFingers.SetActive(Input.Device == InputDevice.Touch);
        if (m_forFingers != null) m_forFingers.Alpha = Input.Device == InputDevice.Touch ? 1 : 0;
    }
}
