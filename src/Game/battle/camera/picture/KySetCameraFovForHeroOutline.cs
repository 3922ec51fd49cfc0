namespace Vandrix;

/// <summary>Tells the ink lines of heroes how wide its camera sees.</summary>
public sealed class KySetCameraFovForHeroOutline : Component
{
    private static readonly int cameraFov_propID = Shader.PropertyId("_Camera_FOV");

    /// <summary>Without one, that of its own object.</summary>
    public Camera? m_Camera;
    public float m_CameraFovOffset;

    private float preCameraFov;

    protected override void StartStep()
    {
        if (m_Camera == null) m_Camera = GetComponent<Camera>();
    }

    protected override void BeforeRenderStep(Camera camera)
    {
        if (m_Camera == null || m_Camera.FieldOfView == preCameraFov) return;
        preCameraFov = m_Camera.FieldOfView;
        Shader.SetGlobal(cameraFov_propID, preCameraFov + m_CameraFovOffset);
    }
}
