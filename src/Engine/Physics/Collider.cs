namespace Engine;

/// <summary>
/// A shape that others touch: solid, or a trigger that only reports. It belongs to the nearest rigid body on its object or
/// above; without one it is taken as unmoving, though it may be placed anew at any time.
/// </summary>
public abstract class Collider : Component, ITransformWatcher
{
    private bool _isWaiting;

    private protected Collider(ShapeKind kind) => Shape = new CollisionShape(InstanceId, kind, this);

    [TemplateField]
    public bool IsTrigger
    {
        get => Shape.IsTrigger;
        set => Shape.IsTrigger = value;
    }

    /// <summary>0 slides without end; it counts when this collider moves, not when others move over it.</summary>
    [TemplateField]
    public float Friction
    {
        get => Shape.Friction;
        set => Shape.Friction = value;
    }

    /// <summary>The part of the speed with which it, or what hits it, bounces back.</summary>
    [TemplateField]
    public float Bounce
    {
        get => Shape.Bounce;
        set => Shape.Bounce = value;
    }

    public RigidBody? AttachedBody
    {
        get
        {
            for (Transform? t = Transform; t is not null; t = t.Parent)
                if (t.SceneObject.Body is { } body) return body;
            return null;
        }
    }

    /// <summary>The upright box around it in the world.</summary>
    public Bounds Bounds => Placed().Box.ToBounds();

    internal CollisionShape Shape { get; }

    /// <summary>The nearest point of the collider; the point itself when it lies inside.</summary>
    public Vector3 ClosestPoint(Vector3 point) => Placed().HasForm ? Shape.ClosestPoint(point) : Transform.Position;

    /// <summary>A ray against this collider alone, enabled or not.</summary>
    public bool RayCast(Vector3 origin, Vector3 direction, out RayHit hit, float length = float.PositiveInfinity)
    {
        bool isHit = CollisionWorld.Cast(Placed(), [origin], 0, direction, length, out CastHit found);
        hit = isHit ? Physics.ToHit(found) : default;
        return isHit;
    }

    void ITransformWatcher.TransformChanged(Transform transform)
    {
        if (!Physics.IsMoving(Shape.Body)) MarkChanged();
    }

    /// <summary>Brings the shape in the collision world up to date.</summary>
    internal void Place()
    {
        _isWaiting = false;
        if (!IsRunning) return;
        Shape.Attach(AttachedBody?.Body);
        Shape.Layer = SceneObject.Layer;
        if (PlaceShape() && Shape.HasForm) Physics.World.Add(Shape);
        else Shape.World?.Remove(Shape);
    }

    protected internal override void EnablingStep()
    {
        Transform.Watch(this);
        MarkChanged();
    }

    protected internal override void DisablingStep()
    {
        Transform.Unwatch(this);
        Shape.World?.Remove(Shape);
        Shape.Attach(null);
    }

    protected internal override void DestructionStep() => Physics.World.Forget(Shape);

    /// <summary>The next query or step looks at the collider anew.</summary>
    internal void MarkChanged()
    {
        if (_isWaiting || !IsRunning) return;
        _isWaiting = true;
        Physics.Add(this);
    }

    /// <summary>For forms that depend on more than their numbers.</summary>
    private protected virtual void Prepare(Vector3 scale) { }

    private CollisionShape Placed()
    {
        if (IsRunning) Physics.TakeChanges();
        else PlaceShape();
        return Shape;
    }

    /// <summary>False for a place that is no number: it would spoil the search for all others.</summary>
    private bool PlaceShape()
    {
        Vector3 position = Transform.Position, scale = Transform.WorldScale;
        Quaternion rotation = Transform.Rotation;
        if (!float.IsFinite((position + scale).LengthSquared() + rotation.LengthSquared()))
        {
            if (Shape.World is not null) Log.Error($"The collider of \"{Name}\" has left the world: its place is no number.");
            return false;
        }
        Prepare(scale);
        Shape.Place(position, rotation, scale);
        return true;
    }
}
