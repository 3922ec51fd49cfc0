/*
 * Eases the pivot to the target's place and ties its rotation to the distance still left.
 * SetTarget records the starting distance and rotation, and FollowTarget measures its progress
 * against them each frame.
 */
using static Vandrix.KyGameUtility;

namespace Vandrix;

/// <summary>Flies to a mark that a lesson has placed, and turns like it as it comes near.</summary>
public sealed class KyTutorialCamera : KyLateUpdateCamera
{
    public float m_posInter = 4, m_rotInter = 8, m_fovInter = 3;

    private float m_targetFov = 60, m_targetDist;
    private Quaternion m_beginRot;

    public void SetTarget(Transform? aTarget, float aFov)
    {
        m_Target = aTarget;
        m_targetFov = aFov;
        // Measured from where the pivot stands now, so the pivot has to be at its starting place
        // before this call.
        m_targetDist = aTarget == null ? 0 : Vector3.Distance(m_Pivot.Position, aTarget.Position);
        m_beginRot = m_Pivot.Rotation;
    }

    public float GetPosInter() => m_posInter;
    public void SetPosInter(float aInter) => m_posInter = aInter;
    public void SetRotInter(float aInter) => m_rotInter = aInter;
    public void SetFovInter(float aInter) => m_fovInter = aInter;

    public void ResetPos()
    {
        m_Camera.FieldOfView = m_targetFov;
        if (m_Target == null) return;
        m_Pivot.Position = m_Target.Position;
        m_Pivot.Rotation = m_Target.Rotation;
        m_targetDist = 0;
    }

    /// <summary>
    /// SetLiveCamera relies on this: it switches the camera off and on again, and without a target
    /// FollowTarget does nothing.
    /// </summary>
    protected override void DisablingStep() => m_Target = null;

    protected override void FollowTarget()
    {
        float dt = KyGameTimer.System.unscaledDeltaTime;
        if (dt <= 0 || m_Target == null) return;
        m_Pivot.Position = CalcInterpolation(m_Pivot.Position, m_Target.Position, m_posInter, dt, 0);
        float left = Vector3.Distance(m_Pivot.Position, m_Target.Position);
        // With 10 to go at the start and 5 left, the rotation is halfway; a target that moves off
        // beyond 10 is clamped to the first rotation. A zero distance cannot be divided by, so
        // then m_rotInter eases the turn.
        m_Pivot.Rotation = m_targetDist > 0
            ? Quaternion.Lerp(m_Target.Rotation, m_beginRot, Math.Clamp(left / m_targetDist, 0, 1))
            : CalcInterpolation(m_Pivot.Rotation, m_Target.Rotation, m_rotInter, dt);
        m_Camera.FieldOfView = CalcInterpolation(m_Camera.FieldOfView, m_targetFov, m_fovInter, dt);
    }
}
