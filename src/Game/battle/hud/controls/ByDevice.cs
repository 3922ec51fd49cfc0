namespace Vandrix;

/// <summary>Shows some objects while the player uses keys or a gamepad, and others while he uses his fingers.</summary>
public sealed class ByDevice : Component
{
    public SceneObject[] m_withKeys = [], m_withFingers = [];

    protected override void EnablingStep() => FrameStep();

    protected override void FrameStep()
    {
        m_withKeys.SetActive(Input.Device != InputDevice.Touch);
        m_withFingers.SetActive(Input.Device == InputDevice.Touch);
    }
}
