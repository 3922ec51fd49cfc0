namespace Engine;

internal enum ShapeKind : byte { Sphere, Capsule, Box, Hull, Mesh }

/// <summary>A solid or a trigger in the collision world: alone, then it is unmoving, or carried by a body.</summary>
internal sealed class CollisionShape(int id, ShapeKind kind, object? owner = null)
{
    private Vector3 _scale = Vector3.One, _relativePosition;
    private Quaternion _relativeRotation = Quaternion.Identity;

    /// <summary>Reports and results come in the order of the numbers.</summary>
    public int Id => id;
    public ShapeKind Kind { get; set; } = kind;
    public object? Owner => owner;

    /// <summary>Null while it takes part in nothing.</summary>
    public CollisionWorld? World { get; internal set; }
    public CollisionBody? Body { get; private set; }
    public int Layer { get; set; }
    public bool IsTrigger { get; set; }

    /// <summary>Counts only on the moving side; that of the ground does not.</summary>
    public float Friction { get; set; }
    public float Bounce { get; set; }

    // The shape in its owner's space. Refresh or Place must follow a change.
    public Vector3 Center { get; set; }
    public Vector3 Size { get; set; } = Vector3.One;
    public float Radius { get; set; } = 0.5f;

    /// <summary>Of a capsule, from end to end.</summary>
    public float Height { get; set; } = 1;

    /// <summary>Along which a capsule lies: 0 x, 1 y, 2 z.</summary>
    public int Axis { get; set; } = 1;

    /// <summary>The corners of a hull, at most 32.</summary>
    public Vector3[] Points { get; set; } = [];

    /// <summary>Already scaled.</summary>
    public TriangleMesh? Mesh { get; set; }

    // The shape in the world.
    public Vector3 Position { get; private set; }
    public Quaternion Rotation { get; private set; } = Quaternion.Identity;
    public Vector3[] Core { get; private set; } = [];
    public float Round { get; private set; }
    public Vector3 Half { get; private set; }
    public AxisBox Box { get; private set; }

    /// <summary>The size along its own axes.</summary>
    public Vector3 Extent { get; private set; }

    /// <summary>From the middle to the nearest side: what a body may move at once without jumping over things.</summary>
    public float Thickness { get; private set; }

    /// <summary>False for a mesh without triangles: such a shape can be nowhere.</summary>
    public bool HasForm => Kind == ShapeKind.Mesh ? Mesh is { Triangles.Length: > 0 } : Core.Length > 0;

    /// <summary>It can stop a body that it is part of.</summary>
    public bool IsSolid => World is not null && !IsTrigger && Kind != ShapeKind.Mesh;

    public Vector3 BoxCenter => (Core[0] + Core[7]) * 0.5f;
    public Vector3 Middle
    {
        get
        {
            Vector3 sum = default;
            foreach (Vector3 p in Core) sum += p;
            return sum / Core.Length;
        }
    }

    /// <summary>The place in the world's tree.</summary>
    internal int Leaf { get; set; } = -1;

    /// <summary>Grows whenever the shape leaves the world, so that coming back counts as new.</summary>
    internal int Departures { get; set; }
    internal bool HasStrangers { get; set; }

    /// <summary>Up to 32 outer points of a convex mesh.</summary>
    public static Vector3[] HullOf(ReadOnlySpan<Vector3> corners)
    {
        var found = new HashSet<Vector3>([.. corners]);
        if (found.Count <= 32) return [.. found];
        found.Clear();
        for (int i = 0; i < 32; i++)
        {
            // Directions spread evenly over the sphere.
            float y = 1 - (i + 0.5f) / 16, r = MathF.Sqrt(1 - y * y), turn = i * 2.3999632f;
            found.Add(Convex.Farthest(corners, new Vector3(MathF.Cos(turn) * r, y, MathF.Sin(turn) * r)));
        }
        return [.. found];
    }

    public void Attach(CollisionBody? body)
    {
        if (body == Body) return;
        Body?.Shapes.Remove(this);
        Body = body;
        body?.Shapes.Add(this);
    }

    /// <summary>Where the owner is in the world. A body must have its place before its shapes.</summary>
    public void Place(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        (Position, Rotation, _scale) = (position, rotation, scale);
        if (Body is not null)
        {
            Quaternion back = Quaternion.Conjugate(Body.Rotation);
            _relativePosition = Vector3.Transform(position - Body.Position, back);
            _relativeRotation = back * rotation;
        }
        Refresh();
    }

    /// <summary>Goes where the body has taken it.</summary>
    public void Follow()
    {
        Position = Body!.Position + Vector3.Transform(_relativePosition, Body.Rotation);
        Rotation = Body.Rotation * _relativeRotation;
        Refresh();
    }

    public void Shift(Vector3 by)
    {
        Position += by;
        for (int i = 0; i < Core.Length; i++) Core[i] += by;
        Box = Box.Shift(by);
        World?.Moved(this);
    }

    public void Refresh()
    {
        Vector3 size = Vector3.Abs(_scale), middle = Position + Vector3.Transform(Center * _scale, Rotation);
        switch (Kind)
        {
            case ShapeKind.Sphere: SetSphere(middle, size); break;
            case ShapeKind.Capsule: SetCapsule(middle, size); break;
            case ShapeKind.Box: SetBox(middle, size); break;
            case ShapeKind.Hull: SetHull(); break;
            case ShapeKind.Mesh: Box = Mesh is null ? new AxisBox(Position, Position) : Mesh.Box.Turn(Rotation, Position); break;
        }
        if (Kind != ShapeKind.Mesh) Box = AxisBox.Of(Core, Round);
        World?.Moved(this);
    }

    /// <summary>The point of the shape nearest to p; p itself when it lies inside.</summary>
    public Vector3 ClosestPoint(Vector3 p)
    {
        if (Kind == ShapeKind.Mesh)
        {
            if (Mesh is null) return Position;
            Vector3 own = Vector3.Transform(p - Position, Quaternion.Conjugate(Rotation));
            return Position + Vector3.Transform(Mesh.Closest(own), Rotation);
        }
        float distance = Convex.Distance([p], Core, out _, out Vector3 on);
        return distance <= Round ? p : on + (p - on) * (Round / distance);
    }

    private void SetSphere(Vector3 middle, Vector3 size)
    {
        Resize(1);
        Core[0] = middle;
        Thickness = Round = Radius * MathF.Max(size.X, MathF.Max(size.Y, size.Z));
        Extent = new Vector3(Round * 2);
    }

    private void SetCapsule(Vector3 middle, Vector3 size)
    {
        Resize(2);
        Thickness = Round = Radius * MathF.Max(size[(Axis + 1) % 3], size[(Axis + 2) % 3]);
        Vector3 axis = Axis == 0 ? Vector3.UnitX : Axis == 1 ? Vector3.UnitY : Vector3.UnitZ;
        float half = MathF.Max(0, Height * size[Axis] * 0.5f - Round);
        Vector3 way = Vector3.Transform(axis, Rotation) * half;
        (Core[0], Core[1]) = (middle - way, middle + way);
        Extent = new Vector3(Round * 2) + axis * half * 2;
    }

    private void SetBox(Vector3 middle, Vector3 size)
    {
        Resize(8);
        Half = Vector3.Abs(Size) * size * 0.5f;
        Extent = Half * 2;
        Thickness = MathF.Min(Half.X, MathF.Min(Half.Y, Half.Z));
        CornersOfBox(middle, Half, Rotation, Core);
    }

    private void SetHull()
    {
        Resize(Points.Length);
        for (int i = 0; i < Core.Length; i++) Core[i] = Position + Vector3.Transform((Center + Points[i]) * _scale, Rotation);
        Extent = Core.Length == 0 ? default : AxisBox.Of(Points, 0).Size * Vector3.Abs(_scale);
        Thickness = MathF.Min(Extent.X, MathF.Min(Extent.Y, Extent.Z)) * 0.5f;
    }

    public static void CornersOfBox(Vector3 middle, Vector3 half, Quaternion rotation, Span<Vector3> corners)
    {
        Vector3 x = Vector3.Transform(new Vector3(half.X, 0, 0), rotation), y = Vector3.Transform(new Vector3(0, half.Y, 0), rotation);
        Vector3 z = Vector3.Transform(new Vector3(0, 0, half.Z), rotation);
        for (int i = 0; i < 8; i++) corners[i] = middle + ((i & 1) != 0 ? x : -x) + ((i & 2) != 0 ? y : -y) + ((i & 4) != 0 ? z : -z);
    }

    private void Resize(int points)
    {
        if (Core.Length != points) Core = new Vector3[points];
    }
}
