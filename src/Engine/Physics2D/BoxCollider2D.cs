namespace Engine;

/// <summary>An upright box in the plane of the interface: a wall, or a trigger that only notices others.</summary>
public sealed class BoxCollider2D : Component
{
    /// <summary>In units of the object, as is the offset from its pivot to the box's middle.</summary>
    [TemplateField] public Vector2 Size { get; set; } = new(100);
    [TemplateField] public Vector2 Offset { get; set; }
    [TemplateField] public bool IsTrigger { get; set; }

    /// <summary>The nearest one on its object or above; none for a box that never moves by itself.</summary>
    public RigidBody2D? Body { get; private set; }

    /// <summary>Orders pairs and events.</summary>
    internal int Number { get; private set; }

    /// <summary>In the world, as the last step found it.</summary>
    internal Vector2 Center { get; set; }
    internal Vector2 Half { get; private set; }

    protected internal override void EnablingStep()
    {
        Body = GetComponentInParent<RigidBody2D>();
        Number = Physics2D.Add(this);
    }

    protected internal override void DisablingStep() => Physics2D.Remove(this);

    /// <summary>Finds the enabled boxes that overlap this one where they are now, triggers included, until the list is full.</summary>
    public int FindOverlaps(BoxCollider2D[] found) => Physics2D.FindOverlaps(this, found);

    /// <summary>
    /// The ways out of an overlap: moved by the one part sideways, or by the other up or down, this box just touches the other one.
    /// </summary>
    public Vector2 WaysOutOf(BoxCollider2D other)
    {
        TakePlace();
        other.TakePlace();
        Vector2 apart = Center - other.Center, depth = Half + other.Half - Vector2.Abs(apart);
        return new Vector2(apart.X < 0 ? -depth.X : depth.X, apart.Y < 0 ? -depth.Y : depth.Y);
    }

    internal void TakePlace()
    {
        Matrix4x4 world = Transform.LocalToWorld;
        Vector3 center = Vector3.Transform(new Vector3(Offset, 0), world);
        Center = new Vector2(center.X, center.Y);
        Half = new Vector2(MathF.Abs(world.M11) * Size.X, MathF.Abs(world.M22) * Size.Y) / 2;
    }
}
