/*
 * Checks extension methods and small components that work on scene objects. Physics cases build
 * boxes and compare the place found, while the arcs are judged by flying them in Miss instead of
 * comparing velocities. Other tests step the stage at a thirtieth of a second to see delayed
 * calls, restored values and layout. Child and Box build the small hierarchies and obstacles they
 * need.
 */
namespace Game.Tests;

/// <summary>Helpers around scene objects: places, arcs, layers, materials, calls that come later.</summary>
public sealed class SceneObjectTests
{
    private Stage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new Stage();

    [TearDown]
    public void End() => _stage.Dispose();

    private static SceneObject Child(SceneObject parent, string name)
    {
        var child = new SceneObject(name);
        child.Transform.SetParent(parent.Transform);
        return child;
    }

    // The hero stands at (10, 0, 0) and looks along +x.
    [TestCase(null, 2f, 12f)]
    [TestCase(1.5f, 2f, 11f)]
    [TestCase(0.3f, 2f, 10.3f)]
    public void Object_stops_before_a_wall(float? wallAt, float ahead, float expected)
    {
        var hero = new SceneObject("Hero").Transform;
        (hero.Position, hero.EulerAngles) = (new Vector3(10, 0, 0), new Vector3(0, 90, 0));
        // The box is 1 thick, so a centre at 10.5 + at puts its near face at 10 + at. With the
        // wall at 1.5 the object stops 0.5 before it, at 11. At 0.3 there is no room for that gap,
        // and it stands at the face instead of moving back behind the hero.
        if (wallAt is { } at) Box(new Vector3(10.5f + at, 1, 0), new Vector3(1, 4, 4));
        // The ground's upper side is at -0.6 + 0.5 = -0.1, the height expected below.
        Box(new Vector3(10, -0.6f, 0), new Vector3(50, 1, 50));
        Vector3 place = hero.GetObjectSpawnPositionForHero(new Vector3(0, -1, ahead), 1, 0.5f, Physics.DefaultMask);
        // The length of the whole way counts, its height included.
        if (wallAt is null) expected = 10 + MathF.Sqrt(ahead * ahead + 1);
        Assert.That(Vector3.Distance(place, new Vector3(expected, -0.1f, 0)), Is.LessThan(1e-3f), place.ToString());
    }

    [Test]
    public void Without_ground_the_object_is_at_its_own_height()
    {
        Vector3 place =
            new SceneObject("Hero").Transform.GetObjectSpawnPositionForHero(new Vector3(0, -1, 0), 1, 0.5f, Physics.DefaultMask);
        // With nothing to hit below, the height of the offset is used as it is.
        Assert.That(place, Is.EqualTo(new Vector3(0, -1, 0)));
    }

    private static void Box(Vector3 place, Vector3 size)
    {
        var box = new SceneObject("Box").AddComponent<BoxCollider>();
        box.Transform.Position = place;
        box.Size = size;
    }

    [TestCase(5f)]
    [TestCase(-5f)]
    public void Arcs_lead_to_the_target(float height)
    {
        // The target is 6 and 8 away along x and z, 10 on the level, and 5 above or below the
        // start.
        Vector3 from = new(1, 2, 3), to = new(7, 2 + height, -5);
        Vector3 velocity = PhysicsEx.GetBallisticVelocityByFixedHeight3D(from, to, 2, 20);
        Assert.That(Miss(from, to, velocity), Is.LessThan(0.01f));
        // The height reached is v² / 2g, with g = 20. The arc rises 2 above a higher target, so 5
        // + 2 = 7 above the start. For the lower target -5 + 2 would lie below the start, and the
        // least rise of 0.1 takes its place.
        Assert.That(velocity.Y * velocity.Y / 40, Is.EqualTo(height > 0 ? height + 2 : 0.1f).Within(0.001f),
            "the highest point above the start");
        // The other two aim as if the target lay on the same level.
        to.Y = from.Y;
        Assert.That(Miss(from, to, PhysicsEx.GetBallisticVelocityByFixedAngle(from, to, 60, 20)), Is.LessThan(0.01f));
        Assert.That(Miss(from, to, PhysicsEx.GetBallisticVelocityByFixedHeight(from, to, 3, 20)), Is.LessThan(0.01f));
    }

    [Test]
    public void Arc_that_leads_nowhere_has_no_speed()
    {
        Assert.That(PhysicsEx.GetBallisticVelocityByFixedAngle(default, new Vector3(1, -50, 0), 45, 20), Is.EqualTo(Vector3.Zero));
        // A rise of 0 leaves no time in the air to cover the distance; the answer is zero rather
        // than an infinite speed.
        Assert.That(PhysicsEx.GetBallisticVelocityByFixedHeight(default, new Vector3(1, 0, 0), 0, 20), Is.EqualTo(Vector3.Zero));
    }

    /// <summary>How far from the target the flight under gravity 20 passes, at the target's distance.</summary>
    private static float Miss(Vector3 from, Vector3 to, Vector3 velocity)
    {
        Vector3 d = to - from;
        // Level speed is constant, so level distance over level speed gives the flight time. The
        // 10 in the next line is half the gravity.
        float time = new Vector2(d.X, d.Z).Length() / new Vector2(velocity.X, velocity.Z).Length();
        return Vector3.Distance(to, from + velocity * time - new Vector3(0, 10 * time * time, 0));
    }

    [Test]
    public void Layer_is_kept_as_long_as_somebody_needs_it()
    {
        var control = new SceneObject("o") { Layer = 3 }.AddComponent<LayerControl>();
        control.TargetLayer = 5;
        control.Register("a", false);
        control.Register("a", false);
        // With true, a name that is already registered is not counted again. The count stays at 2,
        // so the first Unregister keeps layer 5 and the second brings back 3.
        control.Register("a", true);
        control.Unregister("a");
        Assert.That(control.SceneObject.Layer, Is.EqualTo(5));
        control.Unregister("a");
        Assert.That(control.SceneObject.Layer, Is.EqualTo(3));
        control.Register("a", false);
        control.Register("a", false);
        // Drops both registrations at once, where Unregister takes off one.
        control.UnregisterAll("a");
        Assert.That(control.SceneObject.Layer, Is.EqualTo(3));
    }

    [Test]
    public void Copied_materials_end_with_their_objects_and_shared_ones_stay()
    {
        var shared = new Material(Shader.Stage) { Name = "m" };
        var root = new SceneObject("Root", typeof(AutoDestroyMaterials));
        var mesh = Child(root, "Mesh").AddComponent<MeshRenderer>();
        var particles = Child(root, "Particles").AddComponent<ParticleRenderer>();
        (mesh.SharedMaterials, particles.SharedMaterials) = ([shared], [shared]);
        Assert.That(particles.GetMaterialsSafe(), Has.Length.EqualTo(1));
        // The trail material counts as a further material of the particle renderer: one from the
        // mesh and two from here make three copies.
        particles.TrailMaterial = shared;
        _stage.Step();
        Material?[] copies = [.. mesh.GetMaterialsSafe(), .. particles.GetMaterialsSafe()];
        Assert.That(copies, Has.Length.EqualTo(3));
        Assert.That(Array.TrueForAll(copies, copy => copy != null && copy != shared));
        EngineObject.DestroyNow(root);
        // Destroying the root must take the copies of its children's renderers along, but not the
        // shared material they came from.
        Assert.That(Array.TrueForAll(copies, static copy => copy == null) && shared != null);
    }

    [Test]
    public void Calls_come_later_on_game_time_unless_their_object_is_gone()
    {
        var calls = new List<string>();
        var caller = new SceneObject("Caller").AddComponent<KyCustomDataStorage>();
        var gone = new SceneObject("Gone").AddComponent<KyCustomDataStorage>();
        caller.CallAfterOneFrame(() => calls.Add("frame"));
        caller.CallAfterTime(0.2f, () => calls.Add("time"));
        // A missing callback is allowed and does nothing.
        caller.CallAfterTime(0, null);
        gone.CallAfterTime(0.1f, () => calls.Add("gone"));
        _stage.Step();
        Assert.That(calls, Is.EqualTo(new[] { "frame" }));
        // Deactivating is enough to lose the call; the object need not be destroyed.
        gone.SceneObject.SetActive(false);
        Time.Scale = 0;
        // A whole second passes here, but with the scale at 0 none of it counts. One step before
        // and six after make 0.23 s, just past the 0.2 s.
        _stage.Step(30);
        Assert.That(calls, Has.Count.EqualTo(1));
        Time.Scale = 1;
        _stage.Step(6);
        Assert.That(calls, Is.EqualTo(new[] { "frame", "time" }));
    }

    [Test]
    public void Trail_begins_anew()
    {
        var trail = new SceneObject("Trail").AddComponent<TrailRenderer>();
        trail.Time = 3;
        trail.Reset(trail);
        // The lifetime is 0 for one frame, which lets the old trail vanish, and the next step
        // restores it.
        Assert.That(trail.Time, Is.Zero);
        _stage.Step();
        Assert.That(trail.Time, Is.EqualTo(3));
    }

    [Test]
    public void Element_has_a_place_on_the_screen()
    {
        var canvas = new SceneObject("Canvas").AddComponent<Canvas>();
        var element = new SceneObject("Element", typeof(RectTransform)).GetComponent<RectTransform>()!;
        element.SetParent(canvas.Transform, false);
        (element.SizeDelta, element.AnchoredPosition) = (new Vector2(100, 50), new Vector2(10, 0));
        _stage.Step();
        // The canvas has its centre at (540, 960). Moved by 10 and 100 by 50 in size, the element
        // starts at 550 - 50 = 500 and 960 - 25 = 935.
        Assert.That(element.GetScreenRect(canvas, new Vector3[4]), Is.EqualTo(new Rect(500, 935, 100, 50)));
    }

    [Test]
    public void Descendants_are_listed_and_moved_between_layers()
    {
        var root = new SceneObject("Root");
        SceneObject a = Child(root, "a"), below = Child(a, "below"), b = Child(root, "b");
        a.SetActive(false);
        // By default an inactive child is left out together with everything below it. With true
        // they are listed depth first, parents before their children.
        Assert.That(root.GetChildren(), Is.EqualTo(new[] { b }));
        Assert.That(root.Transform.GetChildren(true), Is.EqualTo(new[] { a, below, b }));
        root.SetLayerRecursively("Hero");
        Assert.That((root.Layer, below.Layer), Is.EqualTo((12, 12)));
        // An unknown layer name leaves the layers as they are.
        root.SetLayerRecursively("no such layer");
        Assert.That(root.Layer, Is.EqualTo(12));
    }

    [Test]
    public void Files_for_tools_are_read_from_the_content()
    {
        Assert.That(YbEditorHelperTextFileReader.ReadFile("CREDITS.csv"), Is.Not.Empty);
        // A missing file gives an empty result, not an exception.
        Assert.That(YbEditorHelperTextFileReader.ReadFile("no/such/file"), Is.Empty);
    }
}
