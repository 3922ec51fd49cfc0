namespace Engine;

/// <summary>
/// The solid world: its gravity, who meets whom, its queries, and its fixed step. What was moved, resized, switched or given
/// another layer since the last step is known to the very next query.
/// </summary>
public static partial class Physics
{
    private static readonly List<RigidBody> s_bodies = [];
    private static readonly List<Collider> s_colliders = [];
    private static readonly ContactReporter s_reporter = new();
    private static CollisionBody? s_moving;

    static Physics()
    {
        SceneObject.LayerChanged += static o =>
        {
            for (int i = 0; i < o.ComponentCount; i++)
                if (o.GetComponentAt(i) is Collider collider) collider.Shape.Layer = o.Layer;
        };
        Reset();
    }

    public static Vector3 Gravity
    {
        get => World.Gravity;
        set => World.Gravity = value;
    }

    /// <summary>
    /// Inside a trigger step: the receiver's own collider that has touched the other one. A receiver with several colliders
    /// tells by it which of them is meant.
    /// </summary>
    public static Collider? OwnCollider { get; internal set; }

    internal static CollisionWorld World { get; private set; } = null!;

    public static void SetLayersMeet(int a, int b, bool meet) => World.SetLayersMeet(a, b, meet, meet);

    /// <param name="solids">whether their solid colliders stop each other</param>
    /// <param name="triggers">whether a trigger on one side reports</param>
    public static void SetLayersMeet(int a, int b, bool solids, bool triggers) => World.SetLayersMeet(a, b, solids, triggers);

    /// <summary>Two colliders pass through each other, and report nothing, while both exist.</summary>
    public static void IgnoreCollision(Collider a, Collider b, bool ignore = true) => World.SetStrangers(a.Shape, b.Shape, ignore);

    /// <summary>One fixed step: moves the bodies and tells who touches whom.</summary>
    internal static void Simulate(float step)
    {
        if (step <= 0) return;
        TakeChanges();
        World.Step(step);
        foreach (CollisionBody body in World.Bodies)
        {
            s_moving = body;
            ((RigidBody)body.Owner!).Follow();
        }
        s_moving = null;
        Life.StartPass();                               // what the fixed steps have created starts before it hears of touches
        World.Reports.Tell(s_reporter);
    }

    internal static void Add(RigidBody body) => s_bodies.Add(body);
    internal static void Add(Collider collider) => s_colliders.Add(collider);

    /// <summary>The body's own movement is no news to the collision world.</summary>
    internal static bool IsMoving(CollisionBody? body) => body is not null && body == s_moving;

    /// <summary>Brings the collision world up to date: bodies first, for their colliders are placed relative to them.</summary>
    internal static void TakeChanges()
    {
        for (int i = 0; i < s_bodies.Count; i++) s_bodies[i].Place();
        s_bodies.Clear();
        for (int i = 0; i < s_colliders.Count; i++) s_colliders[i].Place();
        s_colliders.Clear();
    }

    internal static void Reset()
    {
        s_bodies.Clear();
        s_colliders.Clear();
        World = new CollisionWorld();
        SetGameLayers();
    }

    private static void SetGameLayers()
    {
        int hero = LayerMask.NameToLayer("BattleObj"), stage = LayerMask.NameToLayer("StageCollider");
        SetLayersMeet(hero, hero, solids: false, triggers: true);           // heroes part by triggers of their own
        SetLayersMeet(hero, LayerMask.NameToLayer("StageColliderNoHitHero"), false);
        int thrown = LayerMask.NameToLayer("Fx");
        SetLayersMeet(hero, thrown, solids: false, triggers: true);         // what is thrown or set down stops nobody
        SetLayersMeet(stage, thrown, solids: false, triggers: true);        // and passes the unseen fences
        foreach (string other in (ReadOnlySpan<string>)["BattleObj", "SecondBody", "StageColliderNoHitHero", "Attack", "Hero"])
            SetLayersMeet(LayerMask.NameToLayer("SecondBody"), LayerMask.NameToLayer(other), false);
        foreach (string area in (ReadOnlySpan<string>)["Attack", "BattleArea", "HideArea", "LiveArea"])
        {
            SetLayersMeet(LayerMask.NameToLayer(area), 0, false);
            SetLayersMeet(LayerMask.NameToLayer(area), stage, false);
        }
        for (int other = 0; other < 32; other++) SetLayersMeet(LayerMask.NameToLayer("UI_3D"), other, false);     // space that is only looked up
    }
}
