namespace Engine;

/// <summary>
/// Shapes, bodies and their fixed step. Bodies are solved one after another against what they touch: enough for heroes,
/// balls, thrown and falling things; not made for towers of boxes or joints.
/// </summary>
internal sealed partial class CollisionWorld
{
    private readonly uint[] _solidLayers = new uint[32], _triggerLayers = new uint[32];
    private readonly HashSet<ulong> _strangers = [];
    private readonly List<CollisionBody> _bodies = [];
    private readonly ContactSet _contacts;

    public CollisionWorld()
    {
        _contacts = new ContactSet(this);
        Array.Fill(_solidLayers, uint.MaxValue);
        Array.Fill(_triggerLayers, uint.MaxValue);
    }

    public Vector3 Gravity { get; set; } = new(0, -9.81f, 0);
    public List<CollisionBody> Bodies => _bodies;
    public PairReports Reports { get; } = new();
    internal ShapeTree Tree { get; } = new();

    public void Add(CollisionBody body)
    {
        int at = _bodies.Count;
        while (at > 0 && _bodies[at - 1].Id > body.Id) at--;
        _bodies.Insert(at, body);
    }

    public void Remove(CollisionBody body) => _bodies.Remove(body);

    public void Add(CollisionShape shape)
    {
        if (shape.World is not null) return;
        shape.World = this;
        shape.Leaf = Tree.Add(shape, shape.Box);
    }

    /// <summary>Its contacts end without a report.</summary>
    public void Remove(CollisionShape shape)
    {
        if (shape.World is null) return;
        shape.World = null;
        shape.Departures++;
        Tree.Remove(shape.Leaf);
    }

    internal void Moved(CollisionShape shape) => Tree.Move(shape.Leaf, shape.Box);

    /// <summary>Whether solid shapes of two layers stop each other, and whether their triggers see each other.</summary>
    public void SetLayersMeet(int a, int b, bool solids, bool triggers)
    {
        Set(_solidLayers, a, b, solids);
        Set(_triggerLayers, a, b, triggers);
    }

    /// <summary>Makes two shapes pass through each other without any report.</summary>
    public void SetStrangers(CollisionShape a, CollisionShape b, bool on)
    {
        if (!on) _strangers.Remove(PairKey(a, b));
        else if (_strangers.Add(PairKey(a, b))) a.HasStrangers = b.HasStrangers = true;
    }

    /// <summary>For a shape that never comes back.</summary>
    public void Forget(CollisionShape shape)
    {
        if (shape.HasStrangers) _strangers.RemoveWhere(key => (int)(key >> 32) == shape.Id || (int)key == shape.Id);
    }

    /// <summary>Rises with the older of the two shapes, then with the younger.</summary>
    internal static ulong PairKey(CollisionShape a, CollisionShape b) =>
        a.Id < b.Id ? (ulong)a.Id << 32 | (uint)b.Id : (ulong)b.Id << 32 | (uint)a.Id;

    internal bool Meet(CollisionShape a, CollisionShape b) =>
        ((a.IsTrigger || b.IsTrigger ? _triggerLayers : _solidLayers)[a.Layer] >> b.Layer & 1) != 0
        && (a.Body is null || a.Body != b.Body)
        && !(a.HasStrangers && b.HasStrangers && _strangers.Contains(PairKey(a, b)));

    internal int SolidMask(int layer) => (int)_solidLayers[layer];

    /// <summary>Moves the bodies and finds what touches. The reports wait until the new places are known to the scene.</summary>
    public void Step(float dt)
    {
        Reports.Begin();
        foreach (CollisionBody body in _bodies)
        {
            body.Weigh();
            if (body.Goal is { } goal) body.Velocity = (goal - body.Position) / dt;
        }
        foreach (CollisionBody body in _bodies)
            if (!body.IsKinematic) Move(body, dt);
        foreach (CollisionBody body in _bodies)
        {
            if (body.Goal is not { } goal) continue;
            body.MoveBy(goal - body.Position);
            (body.Goal, body.Velocity) = (null, default);
        }
        FindTriggers();
        Reports.Sort();
    }

    private static void Set(uint[] layers, int a, int b, bool on)
    {
        uint atA = on ? layers[a] | 1u << b : layers[a] & ~(1u << b);
        layers[a] = atA;
        layers[b] = on ? layers[b] | 1u << a : layers[b] & ~(1u << a);
    }
}
