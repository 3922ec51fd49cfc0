/*
 * Moves the pivot round the hero each frame, by the camera record last given to SetCameraParam.
 * FollowTarget lets Roll spend what is left of a drag, then Orbit eases distance, direction, look
 * and field of view towards the record, unless a clip is running. m_TargetRotation is the heading
 * wanted, m_offsetRotation the direction of the record's offset seen from it, and
 * m_CurrentRotation eases towards the product of the two. FollowTarget does nothing until there
 * are both a target and a record; whichever of them comes second snaps the pivot into place
 * through ResetPos.
 */
using static Vandrix.KyGameUtility;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

/// <summary>Trails a hero as its camera record says: it circles the rig's pivot, and eases every change.</summary>
public abstract partial class KyPlayerCameraBase : KyLateUpdateCamera
{
    /// <summary>Short of half a circle, so that there is a shorter way round.</summary>
    private const float FlipDegrees = 178;

    /// <summary>Degrees for each pixel of a drag, and the rate at which they run out.</summary>
    public float m_RollAccel = 0.25f, m_RollInter = 5;

    /// <summary>
    /// m_trgFlipDown is a request for one frame: Roll clears it even if the mode forbids turning,
    /// so it can't fire later.
    /// </summary>
    protected bool m_isDragging, m_trgFlipDown;

    /// <summary>Degrees that are still to be turned.</summary>
    protected float m_rollSpeed;
    protected KyMasterDataHeroCameraRecord? m_cameraParam, m_preCameraParam, m_normalCameraParam;
    protected Mode m_mode;

    /// <summary>From which the orbit is measured: the hero's facing, turned by drags.</summary>
    protected Quaternion m_TargetRotation = Quaternion.Identity;
    protected Quaternion m_offsetRotation = Quaternion.Identity, m_CurrentRotation = Quaternion.Identity;

    /// <summary>The target's when the present record came.</summary>
    private Quaternion m_preTargetRotation = Quaternion.Identity;
    /// <summary>
    /// Read once at creation and written back by Orbit in every frame it runs, so that another
    /// setting of the planes doesn't outlast it.
    /// </summary>
    private float m_OriginalClippingPlaneNear, m_OriginalClippingPlaneFar;
    private float m_FovOffset;
    private Vector3 m_PosOffset, m_LookOffset;
    private bool m_isScalingOffset;
    private float m_scalingRatio = 1;
    private bool canUseUnscaledDeltaTimeWhenFollowTarget = true;

    public enum Mode { Normal, Follow, Fix, FixDrag, HalfFix, Animation }

    private Quaternion RotationOfTarget => m_Target == null ? Quaternion.Identity : m_Target.Rotation;

    /// <summary>
    /// A value that isn't listed gives Normal, and so does CAM_INIT_CHARA_HALFFIX_OR_NONE while the
    /// automatic reset is switched off, because its guard fails and the last arm takes it.
    /// </summary>
    public static Mode ConvertCameraResetToMode(int aReset) => (MASTER_HERO_ID)aReset switch
    {
        CAM_INIT_FOLLOW or CAM_INIT_CHARA or CAM_INIT_FOLLOW_HIDE_CP or CAM_INIT_CHARA_HIDE_CP or CAM_INIT_FOLLOW_HIDE_STICK => Mode.Follow,
        CAM_INIT_TARGET_FIX or CAM_INIT_TARGET_MID_FIX or CAM_INIT_DEADMAN_FIX or CAM_INIT_CHARA_FIX => Mode.Fix,
        CAM_INIT_TARGET_FIX_HIDE_CP or CAM_INIT_TARGET_MID_FIX_HIDE_CP or CAM_INIT_DEADMAN_FIX_HIDE_CP => Mode.Fix,
        CAM_INIT_CHARA_FIX_HIDE_CP or CAM_INIT_TARGET_FIX_HIDE_STICK or CAM_INIT_DEADMAN_FIX_HIDE_STICK => Mode.Fix,
        CAM_INIT_CHARA_FIX_NO_INTER_HIDE_CP or CAM_INIT_EAGLE_EYE or CAM_INIT_FIREWORKS_VIEWING => Mode.Fix,
        CAM_INIT_DRAG_TARGET_FIX => Mode.FixDrag,
        CAM_INIT_CHARA_HALFFIX_OR_NONE when KyConfigParam.IsCameraAutoReset => Mode.HalfFix,
        CAM_INIT_ANIM_HIDE_CP or CAM_INIT_ANIM1_HIDE_CP or CAM_INIT_ANIM2_HIDE_CP => Mode.Animation,
        _ => Mode.Normal,
    };

    protected override void CreationStep()
    {
        base.CreationStep();
        // These must be read before a timed shake overwrites them, as
        // RevertCameraJitterMotionShakeDefaultParam restores them from here.
        m_shakerDefaultDecay = m_shaker.shakeDecay;
        m_shakerDefaultIntencity = m_shaker.coefShakeIntensity;
        m_OriginalClippingPlaneNear = m_Camera.Near;
        m_OriginalClippingPlaneFar = m_Camera.Far;
    }

    /// <summary>It goes on from where another camera has left the pivot.</summary>
    protected override void EnablingStep()
    {
        m_shaker.Enabled = true;
        if (m_cameraParam is { } record) m_offsetRotation = Maths.LookRotation(_getScaledOffset(record));
        // Taken from where the pivot stands, so that Orbit eases from there and not from an old
        // direction.
        m_CurrentRotation = Maths.LookRotation(m_Pivot.LocalPosition);
        // Without a target the heading comes from the pivot. When it looks steeply down, its
        // forward axis is almost vertical and its up axis tells the heading better: at 60 degrees
        // down the heights are about 0.87 and 0.5, so Up is taken, then laid flat.
        Vector3 level = MathF.Abs(m_Pivot.Up.Y) < MathF.Abs(m_Pivot.Forward.Y) ? m_Pivot.Up : m_Pivot.Forward;
        m_TargetRotation = m_Target != null ? m_Target.Rotation : Maths.LookRotation(level with { Y = 0 });
    }

    protected override void DisablingStep() => YbUtility.SetComponentEnable(m_shaker, false);

    public override void SetTarget(Transform? newTransform)
    {
        // Asked before the base call changes the target. Only the step from no target to one
        // snaps; from one hero to another the camera eases.
        bool isFirst = m_Target == null && newTransform != null;
        base.SetTarget(newTransform);
        if (isFirst) ResetPos();
    }

    /// <summary>The first record puts the camera into place at once. Without a record all stays as it is.</summary>
    public virtual void SetCameraParam(KyMasterDataHeroCameraRecord? aRecord)
    {
        if (aRecord is null) return;
        m_mayaCameraConverter.IsEnableNearFarClip = false;
        if (m_isMayaCameraAnimation) ExitCameraAnimation();
        m_preCameraParam = m_cameraParam;
        m_cameraParam = aRecord;
        if (m_preCameraParam is null) ResetPos();
        m_mode = ConvertCameraResetToMode(aRecord.reset);
        if (m_mode != Mode.Animation) m_isAnimationLastPos = false;
        m_shaker.positionFrequency = aRecord.shake_pos_freq;
        m_shaker.positionAmount = aRecord.shake_pos_amount;
        m_shaker.rotationFrequency = aRecord.shake_rot_freq;
        m_shaker.rotationAmount = aRecord.shake_rot_amount;
        m_preTargetRotation = RotationOfTarget;
    }

    /// <summary>Behind the target, exactly where the record wants it.</summary>
    public void ResetPos()
    {
        if (m_cameraParam is not { } record) return;
        m_TargetRotation = RotationOfTarget;
        SnapTo(record);
    }

    /// <summary>
    /// Roll turns only when this is true and LookDir only when it is false, so the two never work
    /// against each other.
    /// </summary>
    public bool CanDrag() => m_mode switch
    {
        Mode.Normal => true,
        Mode.FixDrag => !KyBattleController.IsInputStick(),
        Mode.HalfFix => m_isDragging,
        _ => false,
    };

    /// <param name="aRot">in degrees</param>
    public void RotateCamera(float aRot)
    {
        if (m_mode is not (Mode.Normal or Mode.Follow)) return;
        m_TargetRotation *= Maths.Euler(0, aRot, 0);
        // Follow becomes Normal, where LookDir has no effect, so the turn isn't taken back.
        m_mode = Mode.Normal;
    }

    /// <summary>Not while the player may turn the camera.</summary>
    public void LookDir(Vector3 aDir, bool doInterpolation)
    {
        if (CanDrag()) return;
        float rate = doInterpolation ? KyBattleParam.Instance.CAMERA_HERO_LOOK_ROTATION_INTER : 0;
        m_TargetRotation = CalcInterpolation(m_TargetRotation, Maths.LookRotation(aDir), rate, KyGameTimer.System.unscaledDeltaTime);
    }

    /// <summary>Turns what the camera follows, and the camera with it.</summary>
    public void LookAtTargetPlayerCameraImmediate(Transform? aTarget)
    {
        if (aTarget == null || m_Target == null) return;
        // The point is put at the hero's own height, so the hero turns without tilting. ResetPos
        // comes after, as it copies the new rotation.
        m_Target.LookAt(aTarget.Position with { Y = m_Target.Position.Y });
        ResetPos();
    }

    public virtual void OverwritePreTargetRotation(Quaternion aRot) => m_preTargetRotation = aRot;
    public Quaternion GetTargetRotation() => m_TargetRotation;
    public void SetTargetRotation(Quaternion aRot) => m_TargetRotation = aRot;
    public KyMasterDataHeroCameraRecord? GetCameraParam() => m_cameraParam;
    public float GetPosInt() => m_cameraParam?.pos_comp ?? 1;
    public void SetFovOffset(float aOffset) => m_FovOffset = aOffset;
    public void SetPosOffset(Vector3 aOffset) => m_PosOffset = aOffset;
    public void SetLookOffset(Vector3 aOffset) => m_LookOffset = aOffset;
    public void StopUseUnscaledDeltaTimeWhenFollowTarget() => canUseUnscaledDeltaTimeWhenFollowTarget = false;
    public void StartUseUnscaledDeltaTimeWhenFollowTarget() => canUseUnscaledDeltaTimeWhenFollowTarget = true;

    public void SetOffsetScaling(bool isScaling, float ratio)
    {
        m_isScalingOffset = isScaling;
        m_scalingRatio = ratio;
    }

    protected override void FollowTarget()
    {
        float dt = canUseUnscaledDeltaTimeWhenFollowTarget ? KyGameTimer.System.unscaledDeltaTime : KyGameTimer.System.deltaTime;
        // UpdateForceLook stands last, so it runs only with a positive time step, a target and a
        // record; when it returns true, the rest of the frame is skipped.
        if (dt <= 0 || m_Target == null || m_cameraParam is not { } record || UpdateForceLook(dt)) return;
        if (m_mode == Mode.Animation && !m_isAnimationLastPos) m_TargetRotation = m_Target.Rotation;
        Roll(dt);

        // Without its clip a record of that kind is followed like any other: the clip's rig lies at the hero's feet.
        if (IsOnClip) FollowClip(record, dt);
        else Orbit(record, dt);
    }

    /// <summary>
    /// Sets the eased rotations straight to their goals, so the half turn is a cut and not a swing,
    /// and drops what was left of a drag. The record can't be null here, since FollowTarget has
    /// checked it before Roll.
    /// </summary>
    protected virtual void FlipDown()
    {
        m_TargetRotation *= Maths.Euler(0, FlipDegrees, 0);
        m_rollSpeed = 0;
        m_CurrentRotation = m_TargetRotation * m_offsetRotation;
        m_Pivot.Rotation = m_TargetRotation * Maths.LookRotation(m_cameraParam!.GetNormalizedLookDir(ref m_LookOffset));
    }

    protected Vector3 _getScaledOffset(KyMasterDataHeroCameraRecord record) => record.Offset * (m_isScalingOffset ? m_scalingRatio : 1);

    private void SnapTo(KyMasterDataHeroCameraRecord record)
    {
        m_offsetRotation = Maths.LookRotation(record.Offset);
        m_CurrentRotation = m_TargetRotation * m_offsetRotation;
        m_Pivot.LocalPosition = Vector3.Transform(_getScaledOffset(record), m_TargetRotation);
        m_Pivot.Rotation = m_TargetRotation * Maths.LookRotation(record.GetNormalizedLookDir());
    }

    private void Roll(float dt)
    {
        if (CanDrag())
        {
            if (m_trgFlipDown) FlipDown();
            float left = CalcInterpolation(m_rollSpeed, 0, m_RollInter, dt);
            // The part of the drag that is spent in this frame: with 10 degrees left before and 9
            // after, it turns by 1, and the parts add up to the whole drag.
            Quaternion turn = Maths.Euler(0, m_rollSpeed - left, 0);
            m_TargetRotation = Quaternion.Normalize(turn * m_TargetRotation);
            // Goal, eased direction and pivot turn together, so a drag shows at once and isn't
            // slowed again by the easing in Orbit. With the turn on the left its axis is the
            // world's vertical, and the pitch stays.
            m_CurrentRotation = Quaternion.Normalize(turn * m_CurrentRotation);
            m_Pivot.Rotation = turn * m_Pivot.Rotation;
            m_rollSpeed = left;
        }
        else m_rollSpeed = 0;
        m_trgFlipDown = false;
    }

    /// <summary>Distance and direction ease each by itself, so the camera swings round the hero and not through it.</summary>
    private void Orbit(KyMasterDataHeroCameraRecord record, float dt)
    {
        SetClipPlanes(m_OriginalClippingPlaneNear, m_OriginalClippingPlaneFar);
        Vector3 offset = _getScaledOffset(record) + m_PosOffset;
        m_offsetRotation = Maths.LookRotation(offset);
        float distance = CalcInterpolation(m_Pivot.LocalPosition.Length(), offset.Length(), record.pos_comp, dt);
        m_CurrentRotation = CalcInterpolation(m_CurrentRotation, m_TargetRotation * m_offsetRotation, record.look_comp, dt);
        // LookRotation turns the Z axis towards the offset, so a step along Z gives the offset
        // back: for (0, 3, -4) the distance is 5 and the direction (0, 0.6, -0.8).
        m_Pivot.LocalPosition = Vector3.Transform(new Vector3(0, 0, distance), m_CurrentRotation);
        Quaternion look = m_TargetRotation * Maths.LookRotation(record.GetNormalizedLookDir(ref m_LookOffset));
        m_Pivot.Rotation = CalcInterpolation(m_Pivot.Rotation, look, record.look_comp, dt);
        EaseFieldOfView(record, dt);
    }

    private void EaseFieldOfView(KyMasterDataHeroCameraRecord record, float dt) =>
        m_Camera.FieldOfView = CalcInterpolation(m_Camera.FieldOfView, record.fov + m_FovOffset, record.fov_comp, dt);

    private void SetClipPlanes(float near, float far) => (m_Camera.Near, m_Camera.Far) = (near, far);
}
