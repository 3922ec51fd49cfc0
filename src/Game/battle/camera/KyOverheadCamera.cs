using static Vandrix.KyGameUtility;

namespace Vandrix;

/// <summary>Shows the whole stage from above, with the own home at the lower edge.</summary>
public sealed class KyOverheadCamera : KyLateUpdateCamera
{
    /// <summary>How far it stands from the mark, towards the lower edge.</summary>
    private const float Setback = 5;

    public float m_fov = 120;
    public float m_interPosIn = 16, m_interPosOut = 8, m_interRot = 24, m_interFov = 16;

    private Vector3 m_TargetOffset, m_UpVec = Vector3.UnitY, m_ForwardVec = Vector3.UnitZ;
    private float m_preFov;

    protected override void EnablingStep() => m_preFov = m_Camera.FieldOfView;

    /// <param name="aTarget">a mark: the camera looks down along it, and its front is up for blue</param>
    public void SetTargetTransform(Transform aTarget, int aGroupId)
    {
        SetTarget(aTarget);
        m_ForwardVec = -aTarget.Up;
        m_UpVec = aGroupId == (int)EGroupId.Red ? Vector3.Transform(aTarget.Forward, Maths.Euler(0, 180, 0)) : aTarget.Forward;
        m_TargetOffset = -m_UpVec * Setback;
    }

    public Vector3 GetOverheadPos() => m_Target!.Position with { Y = 0 };
    public float GetInterPosIn() => m_interPosIn;
    public float GetInterPosOut() => m_interPosOut;

    protected override void FollowTarget()
    {
        float dt = KyGameTimer.System.unscaledDeltaTime;
        if (dt <= 0 || m_Target == null) return;
        Vector3 place = new Vector3(0, m_Target.Position.Y, 0) + m_TargetOffset;
        m_Pivot.LocalPosition = CalcInterpolation(m_Pivot.LocalPosition, place, m_interPosIn, dt, 0);
        m_Pivot.Rotation = CalcInterpolation(m_Pivot.Rotation, Maths.LookRotation(m_ForwardVec, m_UpVec), m_interRot, dt);
        m_preFov = CalcInterpolation(m_preFov, m_fov, m_interFov, dt);
        m_Camera.FieldOfView = m_preFov;
    }
}
