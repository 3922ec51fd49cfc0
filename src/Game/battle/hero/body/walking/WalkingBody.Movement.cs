/*
 * Moves and turns the body through its rigid body. Callers set velocities and target yaws;
 * FixedStep then checks the ground, applies gravity or holds the body still, and turns it part of
 * the way to its target. Speed and Velocity differ by localTimeScale, so a value read from one
 * must not be written back as the other. The ground speed can also be stashed for a short time and
 * restored.
 */
namespace Vandrix;

// The rigid body holds the velocity times the body's own time scale; all that is given or asked for here is without that scale.
public abstract partial class WalkingBody
{
    private const float StashSeconds = 1;

    /// <summary>The rate at which the animator's turn follows the real one.</summary>
    public float m_TurnAmountInter = 2;

    /// <summary>The part of the remaining angle that is turned in a second, and the most degrees a second.</summary>
    public float m_InterRotY = 0.5f, m_MaxRotYSpeed = 180;

    /// <summary>
    /// m_RotY is the present yaw and m_TargetRotY the wanted one. m_TurnAmount follows
    /// m_TurnAmountTarget, the degrees turned in the last step.
    /// </summary>
    private float m_TargetRotY, m_RotY, m_TurnAmountTarget, m_TurnAmount;
    private bool m_isIgnoreGravity, m_isOverrideGravity;
    private Vector3 m_overrodeGravity;
    private Vector3 m_StashGroundSpeed;
    private bool m_IsStashGroundSpeed;
    private float m_StashGroundSpeedTimer;

    /// <summary>
    /// At a scale of 0 there is nothing to divide by, so the speed reads as zero.
    /// </summary>
    public override Vector3 Speed => localTimeScale > 0 ? m_Rigidbody.Velocity / localTimeScale : Vector3.Zero;

    /// <summary>With the body's own time scale.</summary>
    public Vector3 Velocity => m_Rigidbody.Velocity;
    public float Mass => m_Rigidbody.Mass;

    /// <summary>The body is held still.</summary>
    public bool IgnoreGravity { get => m_isIgnoreGravity; set => m_isIgnoreGravity = value; }
    public bool IsOverrideGravity { get => m_isOverrideGravity; set => m_isOverrideGravity = value; }
    public Vector3 OverrodeGravity { get => m_overrodeGravity; set => m_overrodeGravity = value; }

    // Yaws, in degrees.
    public float TargetRotY { get => m_TargetRotY; set => m_TargetRotY = value; }
    public float RotY { get => m_RotY; set => m_RotY = value; }
    /// <summary>
    /// Wrapped to the shorter way round: from 170 to -170 is 20, not -340.
    /// </summary>
    public float DeltaRotY => Maths.DeltaAngle(m_RotY, m_TargetRotY);
    public float InterRotY { get => m_InterRotY; set => m_InterRotY = value; }
    public float MaxRotYSpeed { get => m_MaxRotYSpeed; set => m_MaxRotYSpeed = value; }
    public float TurnAmount => m_TurnAmount;

    /// <summary>Sets the velocity, and with it the gait.</summary>
    public void SetMove(Vector3 aMove)
    {
        // The move is turned into the body's own directions for m_moveParam, while the rigid body
        // gets it in world directions.
        m_moveParam.move = Transform.InverseTransformDirection(aMove);
        m_Rigidbody.Velocity = aMove * localTimeScale;
    }

    public void SetMove(ref Vector3 aMove) => SetMove(aMove);

    /// <param name="isNotSetYSpeed">the present vertical speed stays, and is written into the caller's vector</param>
    public void SetSpeed(ref Vector3 aSpeed, bool isNotSetYSpeed = false)
    {
        if (isNotSetYSpeed) aSpeed.Y = Speed.Y;
        m_Rigidbody.Velocity = aSpeed * localTimeScale;
    }

    public void AddMove(ref Vector3 aMove) => Transform.Position += aMove;

    /// <summary>Changes the velocity at once, whatever the mass.</summary>
    public void AddForce(Vector3 aForce) => m_Rigidbody.AddVelocity(aForce * localTimeScale);

    public virtual void Warp(Vector3 aPos) => Transform.Position = aPos;

    public void ResetMoveUp()
    {
        // Only a rise is cut; a fall goes on. Going through SetMove updates m_moveParam as well.
        if (Speed.Y > 0) SetMove(Speed with { Y = 0 });
    }

    public void ClearGroundSpeed() => m_Rigidbody.Velocity = new Vector3(0, Velocity.Y, 0);
    public void ClearAirSpeed() => m_Rigidbody.Velocity = Velocity with { Y = 0 };
    public void ClearSpeed() => m_Rigidbody.Velocity = Vector3.Zero;

    /// <summary>Stops the body and keeps its horizontal velocity for a second.</summary>
    public void StashGroundSpeed()
    {
        // A second call would otherwise overwrite the kept velocity with the one just cleared.
        if (m_IsStashGroundSpeed) return;
        m_IsStashGroundSpeed = true;
        m_StashGroundSpeedTimer = StashSeconds;
        // Kept with the time scale in it, as UnstashGroundSpeed writes it straight back. Meanwhile
        // TravelVelocity uses it, so the look ahead still points the way the body was going.
        m_StashGroundSpeed = Velocity with { Y = 0 };
        ClearGroundSpeed();
    }

    public void UnstashGroundSpeed()
    {
        // Once UpdateStash has let the time run out, the kept velocity is no longer restored.
        if (!m_IsStashGroundSpeed) return;
        m_IsStashGroundSpeed = false;
        m_Rigidbody.Velocity = m_StashGroundSpeed with { Y = Velocity.Y };
    }

    public void SetRigidBodyInterpolation(bool value) =>
        m_Rigidbody.Interpolation = value ? BodyInterpolation.Extrapolate : BodyInterpolation.None;

    /// <summary><see cref="Speed"/> stays as it is.</summary>
    public void ChangeLocalTimeScale(float aScale)
    {
        // Must be read before the scale changes, since Speed divides by it. A velocity of 2 at
        // scale 0.5 is a speed of 4, and at scale 1 the body then gets 4.
        Vector3 speed = Speed;
        localTimeScale = aScale;
        m_Rigidbody.Velocity = speed * aScale;
    }

    public void SetRotation(ref Vector3 aDir) => SetRotation(YawOf(aDir));

    public void SetRotation(float aRotY)
    {
        SetYaw(aRotY);
        // The target is moved along with the yaw; otherwise the next FixedStep would turn the body
        // back towards the old one.
        StopTurning(aRotY);
    }

    public void SetRotation(Quaternion aRot)
    {
        Transform.Rotation = aRot;
        StopTurning(Transform.EulerAngles.Y);
    }

    /// <summary>Begins to turn there, the shorter way.</summary>
    public void MoveRotation(ref Vector3 aDir) =>
        m_TargetRotY = aDir is { X: 0, Z: 0 } ? m_RotY : m_RotY + Maths.DeltaAngle(m_RotY, YawOf(aDir));

    /// <summary>
    /// Takes the yaw as given; DeltaRotY wraps the difference, so 350 and -10 lead to the same
    /// turn.
    /// </summary>
    public void MoveRotation(float aTargetRotY) => m_TargetRotY = aTargetRotY;

    public void SetRotationSpeed(float aInter, float aMaxSpeed)
    {
        m_InterRotY = aInter;
        m_MaxRotYSpeed = aMaxSpeed;
    }

    /// <summary>For models whose clips move them: on the ground the body goes with the clip.</summary>
    public void FollowRootMotion()
    {
        float dt = deltaTime;
        // A tiny time step is skipped, as dividing by it would give a huge or endless velocity.
        // The vertical part is kept so that gravity goes on working.
        if (dt >= float.Epsilon && m_IsGrounded) m_Rigidbody.Velocity = (Model.DeltaPosition / dt) with { Y = Velocity.Y };
    }

    protected override void FixedStep()
    {
        float step = Time.FixedStep;
        // Comes first because ApplyGravity uses the ground normal.
        CheckGroundStatus(step);
        // This also clears horizontal velocity in each fixed step, and an overridden gravity has
        // no effect meanwhile.
        if (m_isIgnoreGravity) ClearSpeed();
        else ApplyGravity(step);
        // The turn gets a step already scaled by the body's time, whereas ApplyGravity takes the
        // plain step and scales it itself.
        ApplyExtraTurnRotation(step * localTimeScale);
    }

    /// <summary>
    /// Yaw 0 points along +Z and 90 along +X.
    /// </summary>
    private static float YawOf(Vector3 direction) => MathF.Atan2(direction.X, direction.Z) * Maths.RadiansToDegrees;
    /// <summary>
    /// Brings Euler angles of 0 to 360 into the range above -180 up to 180: 270 becomes -90.
    /// </summary>
    private static float SignedYaw(float yaw) => yaw > 180 ? yaw - 360 : yaw;

    private void SetYaw(float yaw) => Transform.EulerAngles = Transform.EulerAngles with { Y = yaw };

    private void StopTurning(float yaw)
    {
        m_TurnAmount = m_TurnAmountTarget = 0;
        m_RotY = m_TargetRotY = SignedYaw(yaw);
    }

    protected void UpdateStash(float dt)
    {
        if (!m_IsStashGroundSpeed) return;
        m_StashGroundSpeedTimer -= dt;
        // When time is up only the flag falls; the velocity is not given back.
        m_IsStashGroundSpeed = m_StashGroundSpeedTimer > 0;
    }

    private void ApplyGravity(float step)
    {
        Vector3 gravity = m_isOverrideGravity ? m_overrodeGravity : Physics.Gravity;
        // Takes out the part of gravity that presses into the slope. Gravity (0, -10, 0) on a
        // normal of (0.6, 0.8, 0) has a dot product of -8 and becomes (4.8, -3.6, 0), which runs
        // along the slope.
        if (IsSlidingOffSlope) gravity -= m_GroundNormal * Vector3.Dot(gravity, m_GroundNormal);
        Vector3 speed = Speed + gravity * (step * localTimeScale);

        // Without battle parameters the floor is so low that it is never reached.
        float floor = KyBattleParam.IsValid ? KyBattleParam.Instance.RESTRICTED_PARAM.Y : float.MinValue;
        bool passesFloor = speed.Y < 0 && Transform.Position.Y + speed.Y * step < floor;
        if (passesFloor && StaysInWorld)
        {
            // The body is put on the floor and loses its horizontal speed too.
            Transform.Position = Transform.Position with { Y = floor };
            speed = Vector3.Zero;
        }
        m_Rigidbody.Velocity = speed * localTimeScale;
    }

    private void ApplyExtraTurnRotation(float dt)
    {
        // The step shrinks with the angle left, so a turn slows as it nears its end. With 90
        // degrees left, a rate of 0.5 and a dt of 0.02 it is 0.9 degrees, below the cap of 180 *
        // 0.02 = 3.6.
        float angle = DeltaRotY, step = angle * m_InterRotY * dt;
        m_TurnAmountTarget = 0;
        // True when m_InterRotY * dt is 1 or more: the step would reach or pass the target, so the
        // yaw is set to it exactly.
        if (step != 0 && MathF.Abs(step) >= MathF.Abs(angle))
        {
            m_RotY = m_TargetRotY;
            SetYaw(m_RotY);
        }
        else if (step != 0)
        {
            float most = MathF.Abs(m_MaxRotYSpeed * dt);
            m_TurnAmountTarget = Math.Clamp(step, -most, most);
            Transform.Rotate(new Vector3(0, m_TurnAmountTarget, 0));
            // Read back from the transform, which keeps m_RotY in the signed range.
            m_RotY = SignedYaw(Transform.EulerAngles.Y);
        }
        // Runs even when there is no turn; the target is then 0, so the animator's turn dies away
        // instead of stopping short.
        m_TurnAmount = KyGameUtility.CalcInterpolation(m_TurnAmount, m_TurnAmountTarget, m_TurnAmountInter, dt);
    }
}
