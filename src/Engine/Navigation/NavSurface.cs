namespace Engine;

/// <summary>
/// Builds the mesh for one type of agent over the solid colliders on its object and below. It does so by itself when it
/// starts, beside the game, unless it was told before.
/// </summary>
public sealed class NavSurface : Component
{
    private static readonly List<Collider> s_colliders = [];
    private int _order;                                 // a mesh that was begun before the last change comes too late

    [TemplateField]
    public int AgentTypeId { get; set; }

    /// <summary>What counts as ground and walls.</summary>
    [TemplateField]
    public LayerMask Layers { get; set; } = LayerMask.Of("Default", "StageCollider");

    [TemplateField]
    public float Radius { get; set; } = 0.4f;

    [TemplateField]
    public float Height { get; set; } = 1.6f;

    [TemplateField]
    public float StepHeight { get; set; } = 0.35f;

    /// <summary>In degrees.</summary>
    [TemplateField]
    public float Slope { get; set; } = 45;

    /// <summary>How finely the ground is looked at: half the radius, or 1/3 on blocks, so that a way of one block stays open.</summary>
    [TemplateField]
    public float Cell { get; set; } = 0.2f;

    internal NavGrid? Grid { get; private set; }

    /// <summary>Takes the place of what was built before, at once.</summary>
    public void Build()
    {
        Clear();
        if (LookAtGround() is { } builder) Take(builder.Build());
    }

    public void Clear()
    {
        _order++;
        if (Grid is not null) NavMesh.Remove(Grid);
        Grid = null;
    }

    protected internal override void StartStep()
    {
        if (Grid is null) BuildOnPool();
    }

    protected internal override void EnablingStep()
    {
        if (HasStarted) BuildOnPool();
    }

    protected internal override void DisablingStep() => Clear();

    /// <summary>A large stage takes longer than a frame: agents stand beside the mesh until it is there.</summary>
    private void BuildOnPool()
    {
        Clear();
        if (LookAtGround() is not { } builder) return;
        int order = _order;
        MainThread.RunOnPool(builder.Build, grid => { if (order == _order && !IsDestroyed) Take(grid); }, Log.Exception);
    }

    private NavBuilder? LookAtGround()
    {
        Physics.TakeChanges();
        s_colliders.Clear();
        GetComponentsInChildren(s_colliders);
        s_colliders.RemoveAll(c => c.IsTrigger
            || c.Shape.World is null
            || c.Shape.Body is not null
            || !Layers.Contains(c.SceneObject.Layer));
        if (s_colliders.Count == 0) return null;
        AxisBox ground = AxisBox.Empty;
        foreach (Collider collider in s_colliders) ground = ground.Union(collider.Shape.Box);
        var settings = new NavSettings { Cell = Cell, Radius = Radius, Height = Height, Step = StepHeight, Slope = Slope };
        var builder = new NavBuilder(settings, new Vector2(ground.Min.X, ground.Min.Z), new Vector2(ground.Max.X, ground.Max.Z));
        foreach (Collider collider in s_colliders)
            Add(collider.Shape, builder, collider.GetComponentInParent<NavArea>() is { } area ? area.Area : 0);
        s_colliders.Clear();
        return builder;
    }

    private void Take(NavGrid grid)
    {
        Grid = grid;
        NavMesh.Add(grid, AgentTypeId);
    }

    private static void Add(CollisionShape shape, NavBuilder builder, int area)
    {
        if (shape.Kind == ShapeKind.Mesh)
        {
            foreach (ref readonly Triangle own in shape.Mesh!.Triangles)
            {
                Triangle t = own.Turn(shape.Rotation, shape.Position);
                builder.AddTriangle(t.A, t.B, t.C, area);
            }
            return;
        }
        Vector3 up = Vector3.Transform(Vector3.UnitY, shape.Rotation), forward = Vector3.Transform(Vector3.UnitZ, shape.Rotation);
        if (shape.Kind == ShapeKind.Box && up.Y > 0.9999f)
            builder.AddBox(shape.BoxCenter, shape.Half * 2, MathF.Atan2(forward.X, forward.Z), area);
        else builder.AddConvex(shape, area);
    }
}
