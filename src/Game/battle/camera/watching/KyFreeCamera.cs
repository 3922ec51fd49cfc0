/*
 * Flies a rigid body by stick and drags, and eases the camera's pivot after it. Input is only
 * noted in m_inputDir and m_rollSpeed; FollowTarget uses it through Turn and Move before it moves
 * the pivot. WallSensor sits on the body and fills the same list that Move reads, and FixedStep
 * empties that list. SetTargetTransform has to come before the camera is switched on, or
 * EnablingStep finds no body to place.
 */
using static Vandrix.KyGameUtility;

namespace Vandrix;

/// <summary>A camera that a spectator flies. It follows an unseen body, which slides along walls.</summary>
public sealed class KyFreeCamera : KyLateUpdateCamera, IDraggedCamera
{
    public float m_interPosIn = 16, m_interPosOut = 8, m_interRot = 24, m_interFov = 16;

    /// <summary>Degrees for a pixel of a drag, and the rate at which they are turned.</summary>
    public float m_RollAccel = 0.25f, m_RollInter = 12;
    public float m_MoveAccel = 128, m_MoveSpeedMax = 128, m_MoveBrake = 128;

    /// <summary>What is left of the speed after a frame.</summary>
    public float m_MoveFric = 0.9f;

    /// <summary>The normals of what the body has touched in the last physics step.</summary>
    private readonly List<Vector3> m_wallList = [];
    private RigidBody m_rigid = null!;
    private float m_fov = 80, m_preFov;
    private Vector3 m_inputDir, m_moveSpeed;

    /// <summary>The degrees that are still to be turned, sideways and up.</summary>
    private Vector2 m_rollSpeed;

    public void SetTargetTransform(Transform? aTarget)
    {
        SetTarget(aTarget);
        if (aTarget == null) return;
        m_rigid = aTarget.GetComponent<RigidBody>()!;
        aTarget.SceneObject.GetOrAddComponent<WallSensor>().Normals = m_wallList;
    }

    public Vector3 GetOverheadPos() => m_Target!.Position with { Y = 0 };
    public float GetInterPosIn() => m_interPosIn;
    public float GetInterPosOut() => m_interPosOut;
    /// <summary>
    /// Kept until the next call, so the stick has to report zero for the flight to end.
    /// </summary>
    public void SetStickInput(Vector3 aDir, bool aIsDash, int aRotInt) => m_inputDir = aDir;

    public void OnBeginDrag(PointerEvent e) { }
    public void OnDragging(PointerEvent e) => m_rollSpeed += (KyConfigParam.IsCameraReverseLR ? -e.Delta : e.Delta) * m_RollAccel;
    public void OnEndDrag(PointerEvent e) { }

    protected override void EnablingStep()
    {
        m_fov = m_preFov = m_Camera.FieldOfView;
        m_inputDir = m_moveSpeed = Vector3.Zero;
        if (m_Target == null) return;
        m_Target.Position = m_trans.Position;
        m_Target.Rotation = m_trans.Rotation;
        m_Target.SceneObject.SetActive(true);
        m_rigid.Velocity = Vector3.Zero;
    }

    protected override void DisablingStep()
    {
        if (m_Target != null) m_Target.SceneObject.SetActive(false);
    }

    protected override void FixedStep() => m_wallList.Clear();

    protected override void FollowTarget()
    {
        float dt = KyGameTimer.System.unscaledDeltaTime;
        if (dt <= 0 || m_Target == null) return;
        if (m_rollSpeed != Vector2.Zero) Turn(m_Target, dt);
        // Also while speed is left, so that Move can brake it to zero and tell the rigid body.
        if (m_inputDir != Vector3.Zero || m_moveSpeed != Vector3.Zero) Move(dt);
        m_Pivot.Position = CalcInterpolation(m_Pivot.Position, m_Target.Position, m_interPosIn, dt, 0);
        m_Pivot.Rotation = CalcInterpolation(m_Pivot.Rotation, m_Target.Rotation, m_interRot, dt);
        m_Camera.FieldOfView = m_preFov = CalcInterpolation(m_preFov, m_fov, m_interFov, dt);
    }

    private void Turn(Transform body, float dt)
    {
        Vector2 rest = CalcInterpolation(new Vector3(m_rollSpeed, 0), Vector3.Zero, m_RollInter, dt, 0).AsVector2();
        // Upside down the vertical axis is reversed, so a drag still turns the picture the same
        // way.
        Quaternion yaw = Maths.AngleAxis(m_rollSpeed.X - rest.X, body.Up.Y > 0 ? Vector3.UnitY : -Vector3.UnitY);
        Quaternion pitch = Maths.AngleAxis(m_rollSpeed.Y - rest.Y, -body.Right);
        body.Rotation = Quaternion.Normalize(yaw * pitch * body.Rotation);
        // The pivot takes the same turn, so drags aren't eased a second time in FollowTarget.
        m_Pivot.Rotation = Quaternion.Normalize(yaw * pitch * m_Pivot.Rotation);
        m_rollSpeed = rest;
    }

    private void Move(float dt)
    {
        m_moveSpeed = m_moveSpeed * m_MoveFric + m_inputDir * (dt * m_MoveAccel);
        float speed = m_moveSpeed.Length(), allowed = m_inputDir == Vector3.Zero ? 0 : m_MoveSpeedMax;
        // Braking never goes past the allowed speed: with 128 and a frame of 0.02 seconds it takes
        // off up to 2.56, so a speed of 1 without input becomes exactly 0. The condition rules out
        // a division by zero.
        if (speed > allowed) m_moveSpeed *= MathF.Max(allowed, speed - dt * m_MoveBrake) / speed;

        Vector3 before = m_moveSpeed;
        // Takes away only the part that runs into the wall: (3, 0, 4) against one normal of (0, 0,
        // -1) has a dot product of -4 and becomes (3, 0, 0). Motion away from a wall has a
        // positive product and stays.
        foreach (Vector3 wall in m_wallList) m_moveSpeed -= wall * MathF.Min(0, Vector3.Dot(before, wall));
        m_rigid.Velocity = m_moveSpeed;
    }

    /// <summary>On the body: notes what it touches.</summary>
    private sealed class WallSensor : Component
    {
        public List<Vector3> Normals { get; set; } = [];

        protected override void CollisionStayStep(Collision collision)
        {
            foreach (ContactPoint contact in collision.Contacts) Normals.Add(contact.Normal);
        }
    }
}
