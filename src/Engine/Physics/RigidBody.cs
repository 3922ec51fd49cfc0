namespace Engine;

[Flags]
public enum FrozenAxes { None = 0, PositionX = 1, PositionY = 2, PositionZ = 4, RotationX = 8, RotationY = 16, RotationZ = 32, Rotation = 56 }

/// <summary>Kept for who asks; bodies are drawn where the last step has left them.</summary>
public enum BodyInterpolation { None, Interpolate, Extrapolate }

/// <summary>Kept for who asks; no body passes through things, however fast it is.</summary>
public enum BodyDetection { Discrete, Continuous, ContinuousDynamic }

/// <summary>
/// Makes an object move by its velocity. Its colliders, and those below it, move with it. Writing the transform is a jump:
/// the velocity stays.
/// </summary>
public sealed class RigidBody : Component, ITransformWatcher
{
    private static readonly List<Collider> s_colliders = [];
    private bool _isWaiting;

    public RigidBody() => Body = new CollisionBody(InstanceId, this) { StepHeight = 0.35f };

    public Vector3 Velocity
    {
        get => Body.Velocity;
        set
        {
            if (float.IsFinite(value.LengthSquared())) Body.Velocity = value;
            else Log.Error($"The velocity of \"{Name}\" stays: the new one is no number.");
        }
    }

    /// <summary>In radians a second about the world's axes.</summary>
    public Vector3 AngularVelocity
    {
        get => Body.AngularVelocity;
        set => Body.AngularVelocity = value;
    }

    [TemplateField]
    public float Mass
    {
        get => Body.Mass;
        set => Body.Mass = MathF.Max(value, 1e-4f);
    }

    /// <summary>The part of the velocity that is lost in a second.</summary>
    [TemplateField]
    public float Drag
    {
        get => Body.Drag;
        set => Body.Drag = value;
    }

    [TemplateField]
    public float AngularDrag
    {
        get => Body.AngularDrag;
        set => Body.AngularDrag = value;
    }

    [TemplateField]
    public bool UseGravity
    {
        get => Body.UseGravity;
        set => Body.UseGravity = value;
    }

    /// <summary>Moves only by code, stops others and is stopped by nothing.</summary>
    [TemplateField]
    public bool IsKinematic
    {
        get => Body.IsKinematic;
        set
        {
            if (Body.IsKinematic == value) return;
            Body.IsKinematic = value;
            if (IsRunning) MarkColliders();
        }
    }

    /// <summary>Without any rotation the body stays upright and turns only by its transform, as heroes do.</summary>
    [TemplateField]
    public FrozenAxes Frozen
    {
        get;
        set
        {
            field = value;
            Body.MoveAxes = new Vector3(Free(FrozenAxes.PositionX), Free(FrozenAxes.PositionY), Free(FrozenAxes.PositionZ));
            Body.TurnAxes = new Vector3(Free(FrozenAxes.RotationX), Free(FrozenAxes.RotationY), Free(FrozenAxes.RotationZ));
        }
    }

    /// <summary>Edges up to this height lift an upright capsule that walks against them; it must be lower than the radius.</summary>
    [TemplateField]
    public float StepHeight
    {
        get => Body.StepHeight;
        set => Body.StepHeight = value;
    }

    [TemplateField]
    public BodyInterpolation Interpolation { get; set; }

    [TemplateField]
    public BodyDetection Detection { get; set; }

    internal CollisionBody Body { get; }

    /// <summary>Acts during the next step; call it in every fixed step for a lasting force.</summary>
    public void AddForce(Vector3 force) => Body.Force += force;

    /// <summary>At once, whatever the mass.</summary>
    public void AddVelocity(Vector3 change) => Velocity += change;

    /// <summary>Speeds the body up away from a centre, less with the distance and not at all beyond the radius.</summary>
    /// <param name="radius">0 has no end and no fading</param>
    /// <param name="upward">so much lower the blow seems to come from: it lifts what stands on the ground</param>
    public void AddBlast(float speed, Vector3 center, float radius, float upward = 0)
    {
        Physics.TakeChanges();
        Body.Weigh();
        Vector3 point = Body.Center;
        float distance = Vector3.Distance(point, center);
        if (radius > 0 && distance >= radius) return;
        Vector3 away = (point - center + new Vector3(0, upward, 0)).Normalized();
        AddVelocity((away == Vector3.Zero ? Vector3.UnitY : away) * speed * (radius > 0 ? 1 - distance / radius : 1));
    }

    /// <summary>A kinematic body moves there in the next step and pushes what is in its way; another body jumps.</summary>
    public void MovePosition(Vector3 position)
    {
        if (IsKinematic) Body.Goal = position;
        else Transform.Position = position;
    }

    void ITransformWatcher.TransformChanged(Transform transform)
    {
        if (!Physics.IsMoving(Body)) MarkChanged();
    }

    /// <summary>Brings the body in the collision world up to date.</summary>
    internal void Place()
    {
        _isWaiting = false;
        Vector3 position = Transform.Position;
        Quaternion rotation = Transform.Rotation;
        if (float.IsFinite(position.LengthSquared() + rotation.LengthSquared())) Body.Place(position, rotation);
    }

    /// <summary>Takes the object to where the step has moved the body.</summary>
    internal void Follow()
    {
        Vector3 position = Transform.Position;
        Quaternion rotation = Transform.Rotation;
        if (position == Body.Position && rotation == Body.Rotation) return;
        if (rotation != Body.Rotation) Transform.Rotation = Body.Rotation;
        Transform.Position = Body.Position;
        // Reading makes the transforms tell of their next change.
        _ = Transform.LocalToWorld;
        foreach (CollisionShape shape in Body.Shapes) _ = ((Collider)shape.Owner!).Transform.LocalToWorld;
    }

    protected internal override void EnablingStep()
    {
        SceneObject.Body = this;
        Transform.Watch(this);
        Physics.World.Add(Body);
        MarkChanged();
        MarkColliders();
    }

    protected internal override void DisablingStep()
    {
        SceneObject.Body = null;
        Transform.Unwatch(this);
        Physics.World.Remove(Body);
        MarkColliders();
    }

    private void MarkChanged()
    {
        if (_isWaiting || !IsRunning) return;
        _isWaiting = true;
        Physics.Add(this);
    }

    /// <summary>Whose body they belong to has changed.</summary>
    private void MarkColliders()
    {
        s_colliders.Clear();
        SceneObject.GetComponentsInChildren(s_colliders, includeInactive: true);
        foreach (Collider collider in s_colliders) collider.MarkChanged();
        s_colliders.Clear();
    }

    private float Free(FrozenAxes axis) => (Frozen & axis) == 0 ? 1 : 0;
}
