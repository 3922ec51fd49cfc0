namespace Vandrix;

/// <summary>Holds the developers' overlays, hidden until somebody activates its object.</summary>
public sealed class KyDebugMenu : Component
{
    public SceneObject? m_DebugDispCanvas, m_FpsCounter, m_NetworkStatus, m_SystemStatus, m_HeroStatus;
    public SceneObject? m_UiRoot, m_TestShader, m_cameraAutoSwitchStatus, m_UsedMemory;

    protected override void CreationStep() => SceneObject.SetActive(false);
}
