namespace Vandrix;

/// <summary>Keeps an object equally large in the picture while the player's camera zooms.</summary>
public sealed class KyBattleFxAntiPlayerCameraFov : Component
{
    public Transform? m_Target;

    /// <summary>At this field of view the object has the scale that it was made with.</summary>
    public float m_TargetFov = 50;

    private Camera? m_camera;
    private float m_startFovForHight;
    private Vector3 m_startScale;

    public static float CalcFovToHightCoefficient(float fov) => MathF.Tan(fov * 0.5f * Maths.DegreesToRadians);

    protected override void StartStep()
    {
        m_camera = KyBattleController.GetPlayerCamera();
        m_startFovForHight = CalcFovToHightCoefficient(m_TargetFov);
        if (m_Target != null) m_startScale = m_Target.LocalScale;
    }

    protected override void AfterFrameStep()
    {
        if (m_camera == null || m_Target == null) return;
        m_Target.LocalScale = m_startScale * (CalcFovToHightCoefficient(m_camera.FieldOfView) / m_startFovForHight);
    }
}
