namespace Engine;

/// <summary>Moves its object in the plane: by a velocity and gravity until something solid is in the way, or kinematic by code.</summary>
public sealed class RigidBody2D : Component
{
    /// <summary>In world units a second, which for an overlay canvas are pixels.</summary>
    public Vector2 Velocity { get; set; }
    [TemplateField] public float GravityScale { get; set; } = 1;

    /// <summary>Nothing stops it, and it pushes what is in its way.</summary>
    [TemplateField] public bool IsKinematic { get; set; }

    public Vector2 Position
    {
        get => new(Transform.Position.X, Transform.Position.Y);
        set => Transform.Position = new Vector3(value, Transform.Position.Z);
    }

    internal Vector2? Target { get; set; }

    /// <summary>How far it went in the last step.</summary>
    internal Vector2 Way { get; set; }

    /// <summary>Kinematic: goes there within the next step.</summary>
    public void MovePosition(Vector2 target) => Target = target;

    protected internal override void EnablingStep() => Physics2D.Add(this);

    protected internal override void DisablingStep()
    {
        Physics2D.Remove(this);
        Target = null;
    }
}
