namespace Engine;

/// <summary>
/// Walks over the navigation mesh towards a destination and takes its object along. While it is on the mesh it keeps its own
/// place in the world, also when a parent moves: game code leads a body along the path and measures how far the two are apart.
/// </summary>
public sealed partial class NavAgent : Component, ITransformWatcher
{
    private static readonly List<NavAgent> s_running = [];
    private NavGrid? _grid;
    private Vector3 _place, _local;
    private bool _isWriting;

    [TemplateField]
    public float Speed { get; set; } = 3.5f;

    [TemplateField]
    public float Acceleration { get; set; } = 8;

    /// <summary>In degrees a second. Kept for game code, which turns its bodies itself.</summary>
    [TemplateField]
    public float AngularSpeed { get; set; } = 120;

    /// <summary>The agent stops so far from its destination.</summary>
    [TemplateField]
    public float StoppingDistance { get; set; }

    [TemplateField]
    public float Radius { get; set; } = 0.4f;

    /// <summary>The areas on which it walks, -1 for all.</summary>
    [TemplateField]
    public int AreaMask { get; set; } = -1;

    /// <summary>It walks on the surface that was built for this type.</summary>
    [TemplateField]
    public int AgentTypeId { get; set; }

    public bool IsOnMesh { get; private set; }
    public bool IsOnLink { get; private set; }
    public Vector3 Velocity { get; private set; }

    /// <summary>Puts the agent on the mesh near a point; false, and off the mesh, when there is none within 1.</summary>
    public bool Warp(Vector3 position)
    {
        NavMesh.TakeChanges();
        IsOnLink = false;
        _grid = IsRunning ? NavMesh.GridOf(AgentTypeId) : null;
        IsOnMesh = _grid is not null && _grid.Sample(position, 1, AreaMask, out position);
        bool isFar = Vector3.DistanceSquared(position, _place) > 0.25f;
        PutAt(position);
        if (isFar) _age = float.MaxValue;               // the path from the old place leads nowhere
        if (!IsOnMesh) DesiredVelocity = Velocity = default;
        return IsOnMesh;
    }

    /// <summary>Shifts the agent over the mesh; it slides along borders.</summary>
    public void Move(Vector3 offset)
    {
        if (!IsOnMesh || IsOnLink || offset == default) return;
        _grid!.Move(_place, _place + offset, AreaMask, out Vector3 end);
        PutAt(end);
    }

    void ITransformWatcher.TransformChanged(Transform transform)
    {
        if (_isWriting || !IsOnMesh) return;
        if (Transform.LocalPosition == _local) PutAt(_place);       // a parent has moved
        else Warp(Transform.Position);
    }

    internal static void FramePass()
    {
        if (s_running.Count == 0 || Time.Delta <= 0) return;
        NavMesh.TakeChanges();
        foreach (NavAgent agent in s_running) agent.Walk(Time.Delta);
    }

    internal static void Reset() => s_running.Clear();

    protected internal override void EnablingStep()
    {
        s_running.Add(this);
        Transform.Watch(this);
        Warp(Transform.Position);
    }

    protected internal override void DisablingStep()
    {
        s_running.Remove(this);
        Transform.Unwatch(this);
        ResetPath();
        Velocity = default;
        _grid = null;
        IsOnMesh = IsOnLink = false;
    }

    private void PutAt(Vector3 place)
    {
        _place = place;
        _isWriting = true;
        Transform.Position = place;
        _ = Transform.LocalToWorld;                     // reading makes the transform tell of its next change
        _isWriting = false;
        _local = Transform.LocalPosition;
        if (_path.Points.Count > 0) _path.Points[0] = place;
    }
}
