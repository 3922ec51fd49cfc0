/*
 * Moves one flyer from its seat on the owner to an enemy and back. The way out runs Idle, Start,
 * Turning, Move, Follow, NearAttack; the way home usually runs Move, Follow, Finish, Idle.
 * UpdateState drops lost enemies, sets the destination and picks the state through Chase or
 * GoHome, while UpdateRotation and UpdateMove carry out whatever CurrentState says. Turning and
 * moving share m_isFollowedRot, which remembers within one state that the flyer has already faced
 * its aim.
 */
namespace Vandrix;

// Its way out and home.
public sealed partial class KyHeroActionFunnel
{
    /// <summary>It leaves and reaches its seat by a point so far ahead of that.</summary>
    private const float m_AttachPosOffsetLength = 1;

    /// <summary>A squared distance, and degrees.</summary>
    private const float Arrived = 0.1f, Aligned = 1;

    /// <summary>Distances to its destination.</summary>
    public float m_FollowToAttackDistanceThreshold, m_FollowToMoveDistanceThreshold, m_MoveToFollowDistanceThreshold;

    /// <summary>So many degrees off its course it stops to turn.</summary>
    public float m_MoveToTurnAnglarThreshold;
    public float m_MoveAngularSpeed, m_FollowAngularSpeed, m_OffsetRoundRadius;

    /// <summary>
    /// Forward applies while there is an enemy, backward on the way home.
    /// </summary>
    private float m_MoveSpeedForward, m_MoveSpeedBackward, m_StartFinishSpeed, m_TurnAngularSpeed;
    /// <summary>
    /// Fixed when the flyer leaves its seat, so an owner who moves does not drag the starting point
    /// along.
    /// </summary>
    private Vector3 m_startTargetPos;
    private bool m_isOwnerDead, m_isFollowedRot;

    private Vector3 BeforeSeat => m_AttachPosition.Position + m_AttachPosition.Forward * m_AttachPosOffsetLength;
    private Vector3 WayToGo => m_IntelFreeFly.Destination - Transform.Position;
    /// <summary>
    /// Height is left out, as Follow closes it by moving straight to the destination.
    /// </summary>
    private bool IsAboveDestination => (WayToGo with { Y = 0 }).Length() <= m_MoveToFollowDistanceThreshold;

    public Vector3 GetRoundOffset(float angle) => Flight.RoundOffset(angle, m_OffsetRoundRadius);

    private void UpdateState(float dt)
    {
        if (!KyBattleController.IsGameRunning)
        {
            CurrentState = State.Event;
            return;
        }
        m_isOwnerDead = Owner.Hero.Hp < 1 || Owner.IsVuvudiruStun() || Owner.Hero.IsFallDeathDebuff;
        if (m_isOwnerDead) ForceIdle();
        if (Enemy != null && Flight.IsOutOfReach(Enemy)) SetEnemy(null, allowRemoteUpdate: false);
        // Comes after the enemy may have been dropped, since the destination depends on it.
        m_IntelFreeFly.Destination = FindDestination();

        State before = CurrentState;
        // An attack or a turn is finished first, even if the enemy has gone in the meantime.
        if (CurrentState == State.NearAttack) UpdateAttack(dt);
        else if (CurrentState == State.Turning) FinishTurn();
        else if (Enemy != null) Chase(Enemy);
        else GoHome();

        m_EnemyFollowTimer = MathF.Max(m_EnemyFollowTimer - dt, 0);
        // A running attack may outlast the timer; the enemy is dropped once the flyer has left
        // NearAttack.
        if (m_EnemyFollowTimer == 0 && CurrentState != State.NearAttack) SetEnemy(null, allowRemoteUpdate: false);
        if (CurrentState == before) return;
        // Going from Event to Idle hides the flyer, because this test comes first.
        if (CurrentState == State.Idle) Hide();
        else if (before is State.Idle or State.Event) Show();
    }

    private Vector3 FindDestination()
    {
        if (m_isOwnerDead) return Flight.HomeOf(Owner) + Vector3.UnitY * FlightHeight;
        Vector3 above = Target.Transform.Position + Vector3.UnitY * FlightHeight;
        return Flight.InSight(above, Enemy != null ? above + GetRoundOffset(m_round_angle) : BeforeSeat);
    }

    private void Enter(State state)
    {
        // Entering the same state again keeps the flag, which matters because Chase and GoHome
        // call this every frame.
        if (state != CurrentState) m_isFollowedRot = false;
        CurrentState = state;
    }

    private void FinishTurn()
    {
        if (m_isFollowedRot || DegreesOff(m_IntelFreeFly.NextPoint) <= Aligned) Enter(State.Move);
    }

    private void GoHome()
    {
        switch (CurrentState)
        {
            case State.Idle or State.Event:
                Enter(State.Idle);
                break;
            case State.Finish:
                // Arrived is a squared distance, so 0.1 means about 0.32 from the seat.
                if (IsAt(m_AttachPosition.Position)) Enter(State.Idle);
                break;
            case var _ when IsAboveDestination:
                bool isAligned = m_isFollowedRot || Maths.Angle(Transform.Rotation, m_AttachPosition.Rotation) <= Aligned;
                // It waits in Follow until it is turned like its seat. While the owner is down it
                // does not dock at all.
                Enter(isAligned && !m_isOwnerDead ? State.Finish : State.Follow);
                break;
            default:
                // Between the two distance limits the state stays as it is.
                if (WayToGo.Length() > m_FollowToMoveDistanceThreshold) Enter(State.Move);
                TurnIfOffCourse(m_IntelFreeFly.NextPoint + Vector3.UnitY);
                break;
        }
    }

    private void Chase(KyBattleHeroControl enemy)
    {
        if (CurrentState == State.Idle)
        {
            m_startTargetPos = BeforeSeat;
            m_isShowOutEffect = false;
            Enter(State.Start);
        }
        if (CurrentState == State.Start)
        {
            // From here it turns on the spot, and FinishTurn lets it fly once it is aligned.
            if (IsAt(m_startTargetPos)) Enter(State.Turning);
            return;
        }
        // One that is sent out again on its last stretch must not go on to its seat.
        if (IsAboveDestination) Enter(State.Follow);
        else if (WayToGo.Length() > m_FollowToMoveDistanceThreshold || CurrentState == State.Finish) Enter(State.Move);

        // It has to be near enough and to have faced the enemy's chest. Once faced, the flag keeps
        // a small drift from holding the attack back.
        if (WayToGo.Length() <= m_FollowToAttackDistanceThreshold && (m_isFollowedRot || DegreesOff(ChestOf(enemy)) <= Aligned))
        {
            Enter(State.NearAttack);
            StartAttack(enemy);
        }
        // Has no effect after NearAttack was entered, since turning off course applies to Move
        // alone.
        if (m_IntelFreeFly.FoundDirectPath) TurnIfOffCourse(m_IntelFreeFly.NextPoint);
    }

    private void TurnIfOffCourse(Vector3 point)
    {
        // Turning starts at a wide angle and ends at one degree. With a threshold of 30, a flyer
        // 40 degrees off stops and turns until it is within 1, so it does not stutter around the
        // limit.
        if (CurrentState == State.Move && DegreesOff(point) >= m_MoveToTurnAnglarThreshold) Enter(State.Turning);
    }

    private static Vector3 ChestOf(KyBattleHeroControl hero) => hero.Transform.Position + Vector3.UnitY;
    private bool IsAt(Vector3 point) => Vector3.DistanceSquared(Transform.Position, point) <= Arrived;
    private float DegreesOff(Vector3 point) => Maths.Angle(Transform.Rotation, AimAt(point));

    private Quaternion AimAt(Vector3 point)
    {
        Vector3 way = (point - Transform.Position).Normalized();
        // At the point itself there is no direction to look in; keeping its own rotation makes
        // DegreesOff zero.
        return way == Vector3.Zero ? Transform.Rotation : Maths.LookRotation(way);
    }

    private void UpdateRotation(float dt)
    {
        switch (CurrentState)
        {
            case State.Follow or State.NearAttack:
                m_isFollowedRot |= TurnTo(Enemy != null ? AimAt(ChestOf(Enemy)) : m_AttachPosition.Rotation, m_FollowAngularSpeed * dt);
                break;
            case State.Idle or State.Start or State.Finish:
                // On its seat and on the straight stretches beside it, it copies the seat's
                // rotation at once.
                Transform.Rotation = m_AttachPosition.Rotation;
                break;
            case State.Move:
                TurnTo(AimAt(m_IntelFreeFly.NextPoint), m_MoveAngularSpeed * dt);
                break;
            case State.Turning:
                m_isFollowedRot |= TurnTo(AimAt(m_IntelFreeFly.NextPoint), m_TurnAngularSpeed * dt);
                break;
        }
    }

    /// <returns>whether it is there</returns>
    private bool TurnTo(Quaternion aim, float degrees)
    {
        Transform.Rotation = Maths.RotateTowards(Transform.Rotation, aim, degrees);
        // From 10 degrees off with steps of 4 it goes to 6, 2 and 0, and the third call returns
        // true.
        return Maths.Angle(Transform.Rotation, aim) <= Aligned;
    }

    private void UpdateMove(float dt)
    {
        Vector3 here = Transform.Position, goal = m_IntelFreeFly.Destination;
        float step = (Enemy != null ? m_MoveSpeedForward : m_MoveSpeedBackward) * dt;
        // When the next point is practically the goal, the step is cut to what is left: with 0.5
        // to go, a step of 0.8 becomes 0.5. Toward earlier points it flies the full step.
        bool isLastStretch = Vector3.DistanceSquared(m_IntelFreeFly.NextPoint, goal) <= Arrived;
        // Idle pins it to the seat, so it travels with its owner; states not listed, such as
        // Turning and Event, hold it in place.
        Transform.Position = CurrentState switch
        {
            State.Follow or State.NearAttack => Maths.MoveTowards(here, goal, step),
            State.Move => here + Transform.Forward * (isLastStretch ? MathF.Min(step, WayToGo.Length()) : step),
            State.Idle => m_AttachPosition.Position,
            State.Start => Maths.MoveTowards(here, m_startTargetPos, m_StartFinishSpeed * dt),
            State.Finish => Maths.MoveTowards(here, m_AttachPosition.Position, m_StartFinishSpeed * dt),
            _ => here,
        };
    }
}
