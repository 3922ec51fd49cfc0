/*
 * Runs a physics object that heroes push, and keeps it in step between clients. On the host,
 * onUpdate sends it home when it falls or lies too far away for too long; elsewhere FixedStep
 * calls Follow, which draws it towards m_remotePos. SetMotion takes in what other clients report,
 * and CollisionEnterStep reports a push by the local hero. KyLobbyMovableObjectManager keeps the
 * list that onStart joins.
 */
using battle;
using common;
using lobbybattle;

namespace Vandrix;

/// <summary>
/// Something in the lounge that heroes push about. It belongs to the client that is the relay's host; with all others it follows.
/// </summary>
public class KyLobbyMovableObject : KyLobbyReactObject
{
    private const float FollowMargin = 0.01f, LiftOffSpeed = 0.1f;

    /// <summary>What the host has sent before it heard of a kick would take that back.</summary>
    private const float SecondsToHost = 0.25f;

    /// <summary>The cosine of 45 degrees: what slopes less is ground.</summary>
    private const float GroundNormalY = 0.70710677f;

    public RigidBody m_rigidbody = null!;
    public int m_id = 1;

    /// <summary>Where it goes back to.</summary>
    public Vector3 m_defaultPos;

    /// <summary>
    /// The place last reported, carried on by Follow with the current velocity.
    /// </summary>
    protected Vector3 m_remotePos;
    protected bool m_isGround;
    protected float m_autoRespawnTime;
    /// <summary>
    /// Starts at negative infinity, so that the host's first word passes the test in SetInfo.
    /// </summary>
    private float m_kickedAt = float.NegativeInfinity;
    private readonly HashSet<KyBattleBuffDebuffArea> m_enteredBuffDebuffArea = [];

    public ELobbyMovableObject Kind { get; set; }
    public float Mass => m_rigidbody != null ? m_rigidbody.Mass : 0;

    /// <summary>
    /// Asked anew at each use, since another client can take the host's place.
    /// </summary>
    protected static bool IsHost => KyLobbyNetworkController.IsHostUser();

    public void Init(int aId)
    {
        m_id = aId;
        SetObjectInfo(TARGET_TYPE.MOVABLEOBJECT, aId, 0, 0);
        ResetRespawnTime();
    }

    protected override void onAwake()
    {
        base.onAwake();
        // A home of exactly zero counts as not set, and the present position is taken.
        if (m_defaultPos == Vector3.Zero) m_defaultPos = Transform.Position;
        Init(m_id);
        m_remotePos = m_defaultPos;
    }

    protected override void onStart()
    {
        base.onStart();
        // One that CreateObject has already listed gets false here and so stays visible.
        if (!KyLobbyMovableObjectManager.AddObject(this)) return;

        // A placed one waits until somebody speaks for it.
        SceneObject.SetActive(false);
    }

    protected override void DestructionStep()
    {
        KyLobbyMovableObjectManager.ForgetObject(this);
        base.DestructionStep();
    }

    public override bool IsGround() => m_isGround;

    public void AddForce(Vector3 aForce)
    {
        // The value goes in as a change of velocity, scaled by timeScale; Mass is not taken into
        // account here.
        if (m_rigidbody != null) m_rigidbody.AddVelocity(aForce * timeScale);
    }

    public void RePop()
    {
        if (m_rigidbody != null) (m_rigidbody.Velocity, m_rigidbody.AngularVelocity) = (Vector3.Zero, Vector3.Zero);
        Transform.Position = m_defaultPos;
        // Without this, Follow would pull the object from its home back to the last reported
        // place.
        m_remotePos = m_defaultPos;
        LeaveAllBuffDebuffArea();
        ResetRespawnTime();
        onRePop();
    }

    public void LeaveAllBuffDebuffArea() => m_enteredBuffDebuffArea.Clear();
    public bool IsInArea(KyBattleBuffDebuffArea area) => m_enteredBuffDebuffArea.Contains(area);

    protected virtual void onRePop() { }

    protected override void onUpdate()
    {
        base.onUpdate();
        if (!KyLobbyMovableObjectManager.IsValid || !IsHost) return;
        if (Transform.Position.Y < KyLobbyParam.Instance.FALLING_HEIGHT)
        {
            RePop();
            return;
        }
        // Near home the countdown stands still but does not start over: with 4 of 10 seconds used,
        // it later goes on from 6.
        if (Vector3.Distance(Transform.Position, m_defaultPos) <= KyLobbyParam.Instance.MOVABLE_OBJECT_NOT_AUTO_RESPAWN_DISTANCE) return;

        m_autoRespawnTime -= Time.Delta;
        if (m_autoRespawnTime <= 0) RePop();
    }

    protected override void FixedStep()
    {
        base.FixedStep();
        // Contacts set the flag in CollisionStayStep; here only a rise faster than LiftOffSpeed
        // clears it.
        if (m_rigidbody != null && m_rigidbody.Velocity.Y > LiftOffSpeed) m_isGround = false;
        if (KyLobbyMovableObjectManager.IsValid && !IsHost) Follow();
        // Emptied every step, so TriggerStayStep has to enter an area again; one that was left
        // drops out without an exit event.
        m_enteredBuffDebuffArea.Clear();
    }

    private void Follow()
    {
        // The host's word is the older the longer the next one takes.
        if (m_rigidbody != null) m_remotePos += m_rigidbody.Velocity * Time.FixedStep;
        Vector3 way = m_remotePos - Transform.Position;
        float distance = way.Length();
        // Too far away, it jumps. Otherwise each step closes a share of the gap equal to the
        // step's length: at 0.02 seconds a gap of 1 shrinks to 0.98, and after a second about 64%
        // is closed, leaving its own velocity aside.
        if (distance > KyLobbyParam.Instance.MOVABLE_OBJECT_WARP_DISTANCE) Transform.Position = m_remotePos;
        else if (distance > FollowMargin) Transform.Position += way * MathF.Min(1, Time.FixedStep);
    }

    protected override void CollisionStayStep(Collision collision)
    {
        // One contact is enough: touching a wall (normal Y 0) and a 30 degree slope (about 0.87)
        // together counts as ground.
        foreach (ContactPoint contact in collision.Contacts)
            if (contact.Normal.Y > GroundNormalY) m_isGround = true;
    }

    protected override void TriggerStayStep(Collider other)
    {
        SceneObject touched = other.SceneObject;
        if (touched.Layer != LayerId.BattleArea || !touched.Tag.Contains("BuffDebuffArea", StringComparison.Ordinal)) return;
        if (!touched.TryGetComponent(out KyBattleBuffDebuffArea? area) || !area.CheckHeight(this)) return;
        // Both sides are told: this set answers IsInArea, and the area receives the object itself.
        m_enteredBuffDebuffArea.Add(area);
        area.AddEnteredMovableObject(this);
    }

    /// <summary>Whoever runs into it knows best where it goes, and says so at once.</summary>
    protected override void CollisionEnterStep(Collision collision)
    {
        // Any hero's touch restarts the countdown, but only the local hero's is reported, so that
        // one push is not sent by every client that sees it.
        if (!collision.SceneObject.TryGetComponent(out KyLobbyHeroControl? hero)) return;
        ResetRespawnTime();
        if (!hero.IsLocalPlayer) return;

        // What the host leaves out goes from everybody's lounge.
        var report = new UdpMltSyncMovableObject();
        if (IsHost) KyLobbyMovableObjectManager.WriteObjects(report.infoList);
        else
        {
            // One object will do, because SyncObj removes nothing on a word that is not the
            // host's. Setting m_remotePos to the present place stops Follow from dragging the
            // object back, and m_kickedAt makes SetInfo hold off the host.
            report.infoList.Add(GetInfo());
            m_remotePos = Transform.Position;
            m_kickedAt = Time.Now;
        }
        KyLobbyNetworkController.SendUdpMltSyncMovableObject(report, hero.Hero.m_Id);
    }

    /// <summary>
    /// Needs m_rigidbody to be set.
    /// </summary>
    public virtual MovableObjectInfo GetInfo() => new()
    {
        id = m_id,
        type = (int)Kind,
        velocity = KyLobbyNetworkUtility.ConvertVectorToPosition(m_rigidbody.Velocity),
        angularVelocity = KyLobbyNetworkUtility.ConvertVectorToPosition(m_rigidbody.AngularVelocity),
        position = KyLobbyNetworkUtility.ConvertVectorToPosition(Transform.Position),
        rotation = ToRotation(Transform.Rotation),
    };

    /// <summary>The host's word on it.</summary>
    public virtual void SetInfo(MovableObjectInfo info)
    {
        // What arrives too early is dropped, not kept for later: after a kick at 10.0, a word at
        // 10.2 is lost and one at 10.3 counts.
        if (Time.Now - m_kickedAt > SecondsToHost) SetMotion(info);
    }

    /// <summary>Anybody's word on how it moves.</summary>
    public void SetMotion(MovableObjectInfo info)
    {
        // Velocities and rotation apply at once, while the position only goes to m_remotePos for
        // Follow to approach. The host does not follow, so a push told by another client changes
        // its motion there, not its place.
        m_rigidbody.Velocity = KyLobbyNetworkUtility.ConvertPositionToVector(info.velocity);
        m_rigidbody.AngularVelocity = KyLobbyNetworkUtility.ConvertPositionToVector(info.angularVelocity);
        Transform.Rotation = ToQuaternion(info.rotation);
        m_remotePos = KyLobbyNetworkUtility.ConvertPositionToVector(info.position);
        if (KyLobbyMain.IsValid) KyLobbyMain.Instance.LobbyControllerLink.ResetMovableObjSyncInterval();
    }

    private static Rotation ToRotation(Quaternion turn) => new() { x = turn.X, y = turn.Y, z = turn.Z, w = turn.W };

    /// <summary>
    /// A rotation of length zero cannot be normalised; SyncObj refuses such a report through
    /// IsSound before it gets here.
    /// </summary>
    private static Quaternion ToQuaternion(Rotation? turn) =>
        turn is null ? Quaternion.Identity : Quaternion.Normalize(new Quaternion(turn.x, turn.y, turn.z, turn.w));

    /// <summary>
    /// Without the parameters the time is 0, which counts as already run out.
    /// </summary>
    private void ResetRespawnTime() =>
        m_autoRespawnTime = KyLobbyParam.IsValid ? KyLobbyParam.Instance.MOVABLE_OBJECT_AUTO_RESPAWN_SECOND : 0;
}
