namespace Vandrix;

/// <summary>Keeps a camera turned to something.</summary>
public sealed class YbCameraLookAtInEditor : YbComponent
{
    /// <summary>None: the one on or below this object, else the game's.</summary>
    public Camera? m_camera;
    public Transform? m_target;

    protected override void _onAwake()
    {
        if (m_camera == null) m_camera = GetComponentInChildren<Camera>(includeInactive: true);
        if (m_camera == null) m_camera = App.MainCamera;
    }

    protected override void FrameStep()
    {
        if (m_camera != null && m_target != null) m_camera.Transform.LookAt(m_target.Position);
    }
}
