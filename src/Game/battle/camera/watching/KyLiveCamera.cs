/*
 * Carries the pivot to a place of the stage and turns it towards a hero, within the limits of that
 * place. SetTarget chooses place and hero, and FollowTarget then eases position, rotation and
 * field of view in unscaled time. The inherited m_Target is the place, while m_target is the hero
 * that is watched. Switching the camera off forgets hero and setting, so it stands still until
 * SetTarget is called again.
 */
using static Vandrix.KyGameUtility;

namespace Vandrix;

/// <summary>Watches a hero from places of the stage, as a broadcast would.</summary>
public sealed class KyLiveCamera : KyLateUpdateCamera, IDraggedCamera
{
    public float m_interPos = 2, m_interRot = 8, m_interFov = 0.5f;
    public JitterMotion? m_shaker;
    public float m_shakePosFreq = 0.4f, m_shakeRotFreq = 0.8f, m_shakePosAmount = 0.04f, m_shakeRotAmount = 0.2f;

    /// <summary>Finds the heroes whenever it is switched on, and gives their outlines back once this camera is off.</summary>
    public KyHeroOutlineWidthChangeOnLiveCam? m_outlines;

    private KyStageLiveCameraSetting? m_setting;
    private KyBattleObject? m_target;
    private Vector3 m_offsetLookPos;
    private Quaternion m_TargetRot = Quaternion.Identity;

    /// <summary>The field of view that it wants, and the one that it has.</summary>
    private float m_fov = 80, m_preFov;

    public Transform? Watched => m_target == null ? null : m_target.Transform;

    private Vector3 TargetCenter => m_target!.Transform.Position + Vector3.UnitY * (m_target.Height / 2);

    /// <param name="aIsEnableInter">false for a hard cut</param>
    public void SetTarget(KyBattleObject? aTarget, KyStageLiveCameraSetting? aSetting, Vector3 aOffset, bool aIsEnableInter)
    {
        // If either is missing, the present shot goes on.
        if (aTarget == null || aSetting == null) return;
        SetTarget(aSetting.trans);
        m_setting = aSetting;
        m_target = aTarget;
        m_offsetLookPos = aOffset;
        // Reads m_target and m_offsetLookPos, so both are set before.
        m_TargetRot = CalcTargetRotation(aSetting);
        if (aIsEnableInter) return;
        m_Pivot.Position = aSetting.trans.Position;
        m_Pivot.Rotation = m_TargetRot;
    }

    public void SetLookOffsetPos(Vector3 aOffset) => m_offsetLookPos = aOffset;

    // Nobody steers it.
    public void OnBeginDrag(PointerEvent e) { }
    public void OnDragging(PointerEvent e) { }
    public void OnEndDrag(PointerEvent e) { }

    protected override void EnablingStep()
    {
        m_fov = m_preFov = m_Camera.FieldOfView;
        // Off and on again, so that its enabling step runs even if it was already on.
        YbUtility.SetComponentEnable(m_outlines, false);
        YbUtility.SetComponentEnable(m_outlines, true);
        if (m_shaker == null) return;
        m_shaker.Enabled = true;
        m_shaker.positionFrequency = m_shakePosFreq;
        m_shaker.rotationFrequency = m_shakeRotFreq;
        m_shaker.positionAmount = m_shakePosAmount;
        m_shaker.rotationAmount = m_shakeRotAmount;
    }

    protected override void DisablingStep()
    {
        m_setting = null;
        m_target = null;
    }

    protected override void FollowTarget()
    {
        float dt = KyGameTimer.System.unscaledDeltaTime;
        if (dt <= 0 || m_Target == null || m_target == null || m_setting == null) return;
        m_Pivot.Position = CalcInterpolation(m_Pivot.Position, m_Target.Position, m_interPos, dt, 0);
        m_TargetRot = CalcTargetRotation(m_setting);
        m_Pivot.Rotation = CalcInterpolation(m_Pivot.Rotation, m_TargetRot, m_interRot, dt);

        LiveCameraSetting lens = m_setting.setting;
        // Measured from the place and not from the moving pivot, so the zoom doesn't waver while
        // the camera flies there. Between 5 and 25 a distance of 10 gives 0.25, and fields of view
        // from 60 down to 20 then give 50.
        float farness = Maths.InverseLerp(lens.min_dist, lens.max_dist, Vector3.Distance(m_Target.Position, TargetCenter));
        m_fov = Maths.Lerp(lens.max_fov, lens.min_fov, farness);
        m_Camera.FieldOfView = m_preFov = CalcInterpolation(m_preFov, m_fov, m_interFov, dt);
    }

    /// <summary>Towards the hero, as far as the place lets it turn.</summary>
    private Quaternion CalcTargetRotation(KyStageLiveCameraSetting spot)
    {
        Vector3 wanted = Maths.LookRotation((TargetCenter + m_offsetLookPos - spot.trans.Position).Normalized()).ToEuler();
        Vector3 facing = spot.trans.EulerAngles;
        // Both limits count from the way the place faces, by the shorter way round: facing 350 and
        // wanting 20 is a turn of 30; with a limit of 25 the result is 375, the same as 15.
        float pitch = Math.Clamp(Maths.DeltaAngle(facing.X, wanted.X), -spot.setting.limitRotX, spot.setting.limitRotX);
        float yaw = Math.Clamp(Maths.DeltaAngle(facing.Y, wanted.Y), -spot.setting.limitRotY, spot.setting.limitRotY);
        return Maths.Euler(facing.X + pitch, facing.Y + yaw, wanted.Z);
    }
}
