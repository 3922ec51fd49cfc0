/*
 * Builds the colliders, bodies and listeners that the physics tests place in a scene. The shape
 * helpers go through one generic method that makes the scene object, sets its layer and adds the
 * collider; the caller then sets the shape. A moving body steers itself through its own velocity
 * and records extremes in each frame. Listeners write every report into one static list, so the
 * text taken from it shows the order of reports across different objects.
 */
namespace Engine.Tests;

/// <summary>Short ways to put colliders and bodies into the test's world.</summary>
internal static class Solids
{
    /// <summary>
    /// Seconds in one step at 30 steps to the second; inside the generic Add the type parameter of
    /// the same name hides it.
    /// </summary>
    public const float T = 1 / 30f;

    public static int Layer(string name) => LayerMask.NameToLayer(name);

    public static BoxCollider Box(string name, Vector3 at, Vector3 size, string layer = "Default", bool trigger = false)
    {
        BoxCollider box = Add<BoxCollider>(name, at, layer, trigger);
        box.Size = size;
        return box;
    }

    public static SphereCollider Ball(string name, Vector3 at, float radius, string layer = "Default", bool trigger = false)
    {
        SphereCollider ball = Add<SphereCollider>(name, at, layer, trigger);
        ball.Radius = radius;
        return ball;
    }

    public static T Add<T>(string name, Vector3 at, string layer = "Default", bool trigger = false) where T : Collider
    {
        // Layer and position are set before the collider is added, while trigger state and shape
        // follow afterwards.
        var o = new SceneObject(name) { Layer = Layer(layer), Transform = { Position = at } };
        T collider = o.AddComponent<T>();
        collider.IsTrigger = trigger;
        return collider;
    }

    public static Hero Hero(Vector3 feet, string name = "hero")
    {
        // The capsule's centre lies half its height above the origin, so it spans 0 to 1.6 and the
        // object's position is the point under its feet.
        CapsuleCollider capsule = Add<CapsuleCollider>(name, feet, "BattleObj");
        (capsule.Radius, capsule.Height, capsule.Center) = (0.4f, 1.6f, new Vector3(0, 0.8f, 0));
        return capsule.SceneObject.AddComponent<Hero>();
    }

    public static MeshCollider Mesh(string name, Vector3[] corners, int[] indices, bool convex = false)
    {
        var mesh = new Mesh();
        // Vertices carry positions only; a convex collider can be given an empty index list.
        mesh.Set([.. corners.Select(c => new MeshVertex { Position = c })], indices);
        MeshCollider collider = Add<MeshCollider>(name, default);
        (collider.Convex, collider.SharedMesh) = (convex, mesh);
        return collider;
    }
}

/// <summary>Moves as heroes do: it sets its velocity in every fixed step and adds its gravity itself.</summary>
[Requires(typeof(RigidBody))]
internal sealed class Hero : Component
{
    public Vector3 Drive { get; set; }

    public RigidBody Body { get; private set; } = null!;
    public Vector3 Feet => Transform.Position;
    public float Highest { get; set; } = float.MinValue;
    public float Slowest { get; set; } = float.MaxValue;

    protected internal override void CreationStep()
    {
        Body = GetComponent<RigidBody>()!;
        (Body.UseGravity, Body.Frozen, Body.Mass) = (false, FrozenAxes.Rotation, 10);
    }

    /// <summary>
    /// Sideways speed is replaced by Drive in each step, while vertical speed is carried over and
    /// grows by one step of gravity.
    /// </summary>
    protected internal override void FixedStep() =>
        Body.Velocity = new Vector3(Drive.X, Body.Velocity.Y, Drive.Z) + Physics.Gravity * Time.FixedStep;

    protected internal override void FrameStep()
    {
        Highest = MathF.Max(Highest, Feet.Y);
        // Only X and Z count, so falling does not hide a body that is held up sideways.
        Slowest = MathF.Min(Slowest, new Vector2(Body.Velocity.X, Body.Velocity.Z).Length());
    }
}

/// <summary>Writes down what it is told.</summary>
internal sealed class Listener : Component
{
    public readonly List<ContactPoint> Contacts = [];
    /// <summary>
    /// Static, so it outlives a test: whoever starts a new one must empty it with Take.
    /// </summary>
    private static readonly List<string> s_lines = [];

    public Action<string>? Heard { get; set; }

    public static string Take()
    {
        string all = string.Join(", ", s_lines);
        s_lines.Clear();
        return all;
    }

    protected internal override void TriggerEnterStep(Collider other) => Hear("enter", other);
    protected internal override void TriggerStayStep(Collider other) => Hear("stay", other);
    protected internal override void TriggerExitStep(Collider other) => Hear("exit", other);
    protected internal override void CollisionEnterStep(Collision collision) => Hear("hit", collision.Collider);
    protected internal override void CollisionStayStep(Collision collision)
    {
        // Only the latest report's points are kept; with two touching colliders, the second
        // replaces those of the first.
        Contacts.Clear();
        foreach (ContactPoint p in collision.Contacts) Contacts.Add(p);
        Hear("touch", collision.Collider);
    }

    protected internal override void CollisionExitStep(Collision collision) => Hear("leave", collision.Collider);

    private void Hear(string what, Collider other)
    {
        // The line is added before the callback runs, so a callback that switches colliders off
        // cannot lose the report that caused it.
        s_lines.Add($"{Name} {what} {other.Name}");
        Heard?.Invoke(what);
    }
}
