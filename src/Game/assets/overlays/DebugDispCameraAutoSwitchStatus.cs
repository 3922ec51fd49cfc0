namespace Vandrix;

/// <summary>The settings of a display of the camera's own choices, which shows nothing.</summary>
public sealed class DebugDispCameraAutoSwitchStatus : Component
{
    public TextLabel? m_Text;
}
