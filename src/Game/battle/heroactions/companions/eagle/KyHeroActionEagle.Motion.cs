namespace Vandrix;

// How it turns and flies.
public sealed partial class KyHeroActionEagle
{
    /// <summary>Above its owner it heads for a point so far ahead of them both.</summary>
    private const float LookAhead = 25;

    /// <summary>Metres and degrees a second, far from its destination and near it.</summary>
    public float m_MoveSpeed, m_MoveAngularSpeed, m_FollowSpeed, m_FollowAngularSpeed;

    /// <summary>Faster than this, it looks the way its owner goes and not the way its owner faces.</summary>
    public float m_OwnerFollowRotationVelocityThreshold;

    private readonly float[] m_VelocityMagnitudes = new float[4];
    private int m_VelocityMagnitudesIndex;
    private Vector3? m_OldPosition;

    private float m_VelocityMagnitudeAverage => m_VelocityMagnitudes.Average();

    private void Update_Rotate(float dt)
    {
        switch (CurrentState)
        {
            case State.Follow or State.NearAttack when Enemy != null:
                TurnTo(LevelWayTo(Enemy.Transform.Position), m_MoveAngularSpeed * dt);
                break;
            case State.Follow when !IsPlaying(Hash.turning):
                TurnTo(WayWithOwner(), m_FollowAngularSpeed * dt);
                break;
            case State.Move:
                TurnTo(m_IntelFreeFly.NextPoint - Transform.Position, m_MoveAngularSpeed * dt);
                break;
        }
    }

    private Vector3 WayWithOwner()
    {
        bool isSlow = m_VelocityMagnitudeAverage <= m_OwnerFollowRotationVelocityThreshold;
        Vector3 heading = isSlow ? Owner.Transform.Forward : Owner.Hero.Velocity.Normalized();
        Vector3 way = LevelWayTo(Owner.Transform.Position + heading * LookAhead);
        if (way != Vector3.Zero) return way;
        return isSlow ? Owner.Transform.Forward : LevelWayTo(Owner.Transform.Position);
    }

    private Vector3 LevelWayTo(Vector3 point) => (point - Transform.Position) with { Y = 0 };

    private void TurnTo(Vector3 way, float degrees)
    {
        if (way.Normalized() == Vector3.Zero) return;
        Transform.Rotation = Maths.RotateTowards(Transform.Rotation, Maths.LookRotation(way), degrees);
    }

    private void Update_Move(float dt)
    {
        if (CurrentState is State.Follow or State.NearAttack)
            Transform.Position = Maths.MoveTowards(Transform.Position, m_IntelFreeFly.Distination, m_FollowSpeed * dt);
        else if (CurrentState == State.Move && IsInFlightClip()) Transform.Position += Transform.Forward * (m_MoveSpeed * dt);
    }

    private bool IsInFlightClip() =>
        IsPlaying(Hash.move) || IsPlaying(Hash.turning) || IsPlaying(Hash.dive_attack)
        || (IsPlaying(Hash.flap) && m_animator.IsInTransition(0));

    private void Update_Velocity(float dt)
    {
        float speed = m_OldPosition is { } old && !Maths.Approximately(dt, 0) ? Vector3.Distance(Transform.Position, old) / dt : 0;
        m_OldPosition = Transform.Position;
        m_VelocityMagnitudes[m_VelocityMagnitudesIndex] = speed;
        m_VelocityMagnitudesIndex = (m_VelocityMagnitudesIndex + 1) % m_VelocityMagnitudes.Length;
    }

    /// <summary>The clips of the entrance and the win are played at the hero's feet.</summary>
    private void Update_Adjuster()
    {
        Transform place = CurrentState == State.Event ? Owner.Transform : Transform;
        m_PositionAdjuster.Position = place.Position;
        m_PositionAdjuster.Rotation = place.Rotation;
    }
}
