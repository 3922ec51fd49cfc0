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

    /// <summary>How far another box is away on the axis on which they are nearest to being apart; negative by the depth of an overlap.</summary>
    /// <param name="way">one unit along that axis: this box and the other just touch once this one has moved by it, times the distance</param>
    public float DistanceTo(BoxCollider2D other, out Vector2 way)
    {
        TakePlace();
        other.TakePlace();
        Vector2 apart = other.Center - Center, gap = Vector2.Abs(apart) - Half - other.Half;
        bool isSideways = gap.X > gap.Y;
        way = isSideways ? new Vector2(apart.X < 0 ? -1 : 1, 0) : new Vector2(0, apart.Y < 0 ? -1 : 1);
        return isSideways ? gap.X : gap.Y;
    }

    internal void TakePlace()
    {
        Matrix4x4 world = Transform.LocalToWorld;
        Vector3 center = Vector3.Transform(new Vector3(Offset, 0), world);
        Center = new Vector2(center.X, center.Y);
        Half = new Vector2(MathF.Abs(world.M11) * Size.X, MathF.Abs(world.M22) * Size.Y) / 2;
    }
}
