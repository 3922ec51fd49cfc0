namespace Engine;

public sealed partial class NavAgent
{
    /// <summary>A destination so far off the mesh is walked towards.</summary>
    private const float DestinationReach = 10;

    private readonly NavPath _path = new();
    private Vector3 _destination, _planned;
    private bool _hasDestination;
    private int _version;
    private float _age;

    public Vector3 Destination
    {
        get => _hasDestination ? _destination : Transform.Position;
        set => SetDestination(value);
    }

    /// <summary>Its first corner is always the agent's own place.</summary>
    public NavPath Path => _path;

    /// <summary>Paths are found at once.</summary>
    public bool IsPathPending => false;
    public bool HasPath => _path.Points.Count >= 2;
    public Vector3 PathEndPosition => HasPath ? _path.Points[^1] : Transform.Position;

    /// <summary>The next corner.</summary>
    public Vector3 SteeringTarget => HasPath ? _path.Points[1] : Transform.Position;

    /// <summary>Along the path.</summary>
    public float RemainingDistance => _path.Length;

    /// <summary>Along the path, as fast as braking for its end allows, and out of the way of others.</summary>
    public Vector3 DesiredVelocity { get; private set; }

    /// <summary>False when no way leads anywhere near; the agent then keeps its old one.</summary>
    public bool SetDestination(Vector3 target)
    {
        if (!IsOnMesh)
        {
            Log.Error($"The agent \"{Name}\" gets no destination: it is not on the mesh.");
            return false;
        }
        // A target that moves a little is followed by the old path; a new search comes when it has moved on, or after a while.
        bool isNear = HasPath && Vector3.DistanceSquared(target, _planned) <= 0.25f;
        if (IsOnLink || isNear)
        {
            _destination = target;
            return true;
        }
        return Plan(target);
    }

    public void ResetPath()
    {
        _path.Clear(PathStatus.Complete);
        _hasDestination = false;
        DesiredVelocity = default;
    }

    private bool Plan(Vector3 target)
    {
        (_version, _age) = (_grid!.Version, 0);
        if (!_grid.Sample(target, DestinationReach, AreaMask, out _)) return false;
        _destination = target;
        _planned = target;
        _hasDestination = true;
        return _grid.FindPath(_place, target, AreaMask, _path, DestinationReach, pace: Speed);
    }

    private void Walk(float dt)
    {
        if (_grid != NavMesh.GridOf(AgentTypeId) || !IsOnMesh)
        {
            // The mesh was built anew, or the object has come to it by itself.
            if (!Warp(Transform.Position)) return;
            _age = float.MaxValue;
        }
        if (_hasDestination && !IsOnLink && (_version != _grid!.Version || (_age += dt) > 0.5f)) Plan(_destination);
        PassCorners(MathF.Max(0.1f, Speed * dt));
        Desire();
        if (IsOnLink)
        {
            CrossLink(dt);
            return;
        }
        if (NavMesh.AvoidanceSeconds > 0) DesiredVelocity = KeepClear(DesiredVelocity, NavMesh.AvoidanceSeconds);
        Velocity = Maths.MoveTowards(Velocity, DesiredVelocity, Acceleration * dt);
        Move(Velocity * dt);
    }

    /// <summary>Corners that are reached fall away; one at which a link begins leads onto it.</summary>
    private void PassCorners(float near)
    {
        while (!IsOnLink && _path.Points.Count > 2 && Flat(_path.Points[1] - _place).Length() < near)
        {
            IsOnLink = _path.IsJump(1);
            if (!IsOnLink) DropCorner();
        }
    }

    private void Desire()
    {
        Vector3 way = SteeringTarget - _place;
        float left = _path.Length;
        bool isGoing = HasPath && left > StoppingDistance && way.LengthSquared() > 1e-8f;
        float braking = MathF.Sqrt(2 * Acceleration * MathF.Max(0, left - StoppingDistance));      // from this speed it stops in time
        DesiredVelocity = isGoing ? way.Normalized() * MathF.Min(Speed, braking) : default;
    }

    /// <summary>Straight to the far end.</summary>
    private void CrossLink(float dt)
    {
        Vector3 end = _path.Points[2], way = end - _place;
        if (way.Length() > Speed * dt)
        {
            Velocity = way.Normalized() * Speed;
            PutAt(_place + Velocity * dt);
            return;
        }
        DropCorner();
        DropCorner();
        IsOnLink = false;
        PutAt(end);
    }

    private void DropCorner()
    {
        _path.Drop(0);
        _path.Points[0] = _place;
    }

    /// <summary>Turns aside from agents that it would meet within the given time.</summary>
    private Vector3 KeepClear(Vector3 velocity, float seconds)
    {
        float speed = velocity.Length();
        if (speed < 0.01f) return velocity;
        Vector3 result = velocity;
        foreach (NavAgent other in s_running)
        {
            if (other == this || other._grid != _grid || MathF.Abs(other._place.Y - _place.Y) > 2) continue;
            Vector3 apart = Flat(other._place - _place), closing = Flat(result - other.Velocity);
            float room = Radius + other.Radius;
            if (closing.LengthSquared() < 1e-4f) continue;
            float time = Math.Clamp(Vector3.Dot(apart, closing) / closing.LengthSquared(), 0, seconds);
            Vector3 gap = apart - closing * time;
            float distance = gap.Length();
            if (time <= 0 || distance >= room) continue;
            // Head on, both pass on their right.
            Vector3 side = distance > 0.01f ? gap / -distance : new Vector3(closing.Z, 0, -closing.X).Normalized();
            result += side * (speed * (room - distance) / room * (1 - time / seconds * 0.5f));
        }
        return result.Length() > speed ? result.Normalized() * speed : result;
    }

    private static Vector3 Flat(Vector3 v) => v with { Y = 0 };
}
