namespace Engine;

/// <summary>What moves in the collision world; its shapes follow it. A kinematic body moves only by code.</summary>
internal sealed class CollisionBody(int id, object? owner = null)
{
    private bool _isKinematic;
    private Vector3 _inverseInertia;

    /// <summary>Bodies move in the order of the numbers.</summary>
    public int Id => id;
    public object? Owner => owner;
    public List<CollisionShape> Shapes { get; } = [];

    public Vector3 Position { get; private set; }
    public Quaternion Rotation { get; private set; } = Quaternion.Identity;
    public Vector3 Velocity { get; set; }

    /// <summary>In radians a second about the world's axes.</summary>
    public Vector3 AngularVelocity { get; set; }
    public float Mass { get; set; } = 1;
    public float Drag { get; set; }
    public float AngularDrag { get; set; } = 0.05f;
    public bool UseGravity { get; set; } = true;

    /// <summary>A force for every step, until it is changed.</summary>
    public Vector3 SteadyForce { get; set; }

    /// <summary>A force for the next step alone.</summary>
    public Vector3 Force { get; set; }

    /// <summary>1 for each of the world's axes along which it may move, or about which it may turn, else 0.</summary>
    public Vector3 MoveAxes { get; set; } = Vector3.One;
    public Vector3 TurnAxes { get; set; } = Vector3.One;

    /// <summary>Up to this height an edge in the way lifts an upright capsule instead of stopping it.</summary>
    public float StepHeight { get; set; }

    /// <summary>Where code wants a body to be after the next step, with a movement that pushes others.</summary>
    public Vector3? Goal { get; set; }

    /// <summary>About which it turns: the middle of its first solid shape, else its place. Known after weighing.</summary>
    public Vector3 Center { get; private set; }

    public bool IsUpright => TurnAxes == Vector3.Zero;
    public float InverseMass => _isKinematic ? 0 : 1 / Mass;

    public bool IsKinematic
    {
        get => _isKinematic;
        set
        {
            if (_isKinematic == value) return;
            _isKinematic = value;
            Velocity = AngularVelocity = Force = default;
            Goal = null;
        }
    }

    /// <summary>Sets the place alone: the shapes are placed by their own owners.</summary>
    public void Place(Vector3 position, Quaternion rotation) => (Position, Rotation) = (position, rotation);

    public void MoveBy(Vector3 way)
    {
        if (way == default) return;
        Position += way;
        Center += way;
        foreach (CollisionShape shape in Shapes) shape.Shift(way);
    }

    public void TurnBy(Vector3 radians)
    {
        float angle = radians.Length();
        if (angle < 1e-7f) return;
        Quaternion turn = Quaternion.CreateFromAxisAngle(radians / angle, angle);
        Rotation = Quaternion.Normalize(turn * Rotation);
        Position = Center + Vector3.Transform(Position - Center, turn);
        foreach (CollisionShape shape in Shapes) shape.Follow();
    }

    public Vector3 VelocityAt(Vector3 point) => Velocity + Vector3.Cross(AngularVelocity, point - Center);

    /// <summary>How much an impulse at a point, along a direction, speeds that point up by turning the body.</summary>
    public float Swing(Vector3 point, Vector3 direction)
    {
        if (IsUpright || _isKinematic) return 0;
        Vector3 arm = point - Center;
        return Vector3.Dot(Vector3.Cross(Spin(Vector3.Cross(arm, direction)), arm), direction);
    }

    public void Push(Vector3 point, Vector3 impulse)
    {
        Velocity += impulse * InverseMass * MoveAxes;
        if (!IsUpright && !_isKinematic) AngularVelocity += Spin(Vector3.Cross(point - Center, impulse));
    }

    /// <summary>Finds its centre, and how hard it is to turn, by its first solid shape.</summary>
    public void Weigh()
    {
        _inverseInertia = default;
        Center = Position;
        foreach (CollisionShape shape in Shapes)
        {
            if (!shape.IsSolid) continue;
            Center = shape.Middle;
            Vector3 s = shape.Extent * shape.Extent;
            _inverseInertia = shape.Kind == ShapeKind.Sphere
                ? new Vector3(10 / s.X) / Mass
                : new Vector3(12 / (s.Y + s.Z), 12 / (s.X + s.Z), 12 / (s.X + s.Y)) / Mass;
            return;
        }
    }

    private Vector3 Spin(Vector3 torque) =>
        Vector3.Transform(Vector3.Transform(torque, Quaternion.Conjugate(Rotation)) * _inverseInertia, Rotation) * TurnAxes;
}
