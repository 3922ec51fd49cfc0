/*
 * Checks which trigger reports colliders give, to whom and in what order. Each test places areas
 * and heroes with listeners, moves or changes them between steps, and compares the text gathered
 * during a step with the expected lines. A line reads as listener, event and other collider, so
 * both the order and the receiver are checked. The listeners' shared text is emptied before each
 * test and after each single step, so a comparison sees only what came since the last one.
 */
using Engine.Testing;

namespace Engine.Tests;

public sealed class TriggerTests
{
    private Stage _stage = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        // Throws away lines that an earlier test left in the static list.
        Listener.Take();
    }

    [TearDown]
    public void End() => _stage.Dispose();

    private static Hero ListeningHero(Vector3 feet, string name = "hero")
    {
        Hero hero = Solids.Hero(feet, name);
        hero.SceneObject.AddComponent<Listener>();
        return hero;
    }

    private static Collider ListeningArea(string name, Vector3 at, Vector3 size, string layer = "BattleArea")
    {
        Collider area = Solids.Box(name, at, size, layer, trigger: true);
        area.SceneObject.AddComponent<Listener>();
        return area;
    }

    private string Step()
    {
        _stage.Step();
        return Listener.Take();
    }

    [Test]
    public void Both_sides_hear_enter_then_stay_in_every_step_then_exit()
    {
        // The area covers x from 4 to 6, so a hero of radius 0.4 at x = 0 is clear of it and one
        // at x = 5 is inside.
        ListeningArea("land", new Vector3(5, 1, 0), new Vector3(2, 20, 2));
        Hero hero = ListeningHero(default);
        Assert.That(Step(), Is.Empty);
        hero.Transform.Position = new Vector3(5, 0.5f, 0);
        Assert.That(Step(), Is.EqualTo("land enter hero, hero enter land, land stay hero, hero stay land"));
        Assert.That(Step(), Is.EqualTo("land stay hero, hero stay land"));
        hero.Transform.Position = default;
        Assert.That(Step(), Is.EqualTo("land exit hero, hero exit land"));
    }

    [Test]
    public void All_exits_come_before_all_enters_before_all_stays()
    {
        ListeningArea("a", default, new Vector3(2, 20, 2));
        ListeningArea("b", new Vector3(5, 0, 0), new Vector3(2, 20, 2));
        ListeningArea("c", new Vector3(5, 0, 0), new Vector3(2, 20, 2));
        Hero hero = ListeningHero(default);
        Step();
        // One move leaves a and enters both b and c, so a single step has to report all three
        // kinds of event.
        hero.Transform.Position = new Vector3(5, 0, 0);
        Assert.That(Step(), Is.EqualTo("a exit hero, hero exit a, b enter hero, hero enter b, c enter hero, hero enter c, "
            + "b stay hero, hero stay b, c stay hero, hero stay c"));
    }

    /// <summary>
    /// Test case attributes take only constants, so the cases pass an index into this table instead
    /// of the delegates.
    /// </summary>
    private static readonly (string Name, Action<Collider> Off, Action<Collider> On)[] s_vanishing =
    [
        ("disabled", static c => c.Enabled = false, static c => c.Enabled = true),
        ("hidden", static c => c.SceneObject.SetActive(false), static c => c.SceneObject.SetActive(true)),
    ];

    [TestCase(0)]
    [TestCase(1)]
    public void A_collider_that_vanishes_leaves_silently_and_comes_back_anew(int way)
    {
        Collider land = ListeningArea("land", default, new Vector3(2, 20, 2));
        ListeningHero(default);
        Step();
        s_vanishing[way].Off(land);
        // Unlike a hero that walks out, a collider that vanishes causes no exit report on either
        // side.
        Assert.That(Step(), Is.Empty);
        s_vanishing[way].On(land);
        Assert.That(Step(), Does.StartWith("land enter hero, hero enter land"));
        // No step runs in between, yet the pair must be forgotten: without that, the next step
        // would report only stays.
        s_vanishing[way].Off(land);
        s_vanishing[way].On(land);
        Assert.That(Step(), Does.StartWith("land enter hero, hero enter land"), "off and on between two steps");
        EngineObject.DestroyNow(land.SceneObject);
        Assert.That(Step(), Is.Empty);
    }

    [Test]
    public void A_report_may_switch_colliders_off_and_the_rest_of_theirs_is_dropped()
    {
        Collider warp = ListeningArea("warp", default, new Vector3(2, 20, 2));
        Hero hero = ListeningHero(default);
        // The callback runs during the area's enter report, which is the first of four; the hero's
        // enter and both stays must then be missing.
        warp.GetComponent<Listener>()!.Heard = _ => hero.GetComponent<CapsuleCollider>()!.Enabled = false;
        Assert.That(Step(), Is.EqualTo("warp enter hero"));
    }

    [Test]
    public void A_pair_needs_a_body_and_layers_that_meet()
    {
        ListeningArea("a", default, new Vector3(2));
        ListeningArea("b", default, new Vector3(2));
        Assert.That(Step(), Is.Empty, "two unmoving ones");
        Collider attack = Solids.Ball("attack", default, 1, "Attack", trigger: true);
        // The body is what lets this trigger form pairs with the unmoving areas; without gravity
        // it also stays where they are.
        attack.SceneObject.AddComponent<RigidBody>().UseGravity = false;
        attack.SceneObject.AddComponent<Listener>();
        Solids.Box("floor", default, new Vector3(2)).SceneObject.AddComponent<Listener>();
        Physics.SetLayersMeet(Solids.Layer("Attack"), Solids.Layer("BattleArea"), false);
        Assert.That(Step(), Is.Empty, "an attack sees neither these areas nor the floor");
        Physics.SetLayersMeet(Solids.Layer("Attack"), Solids.Layer("BattleArea"), true);
        Assert.That(Step(), Does.StartWith("a enter attack, attack enter a, b enter attack, attack enter b"));
    }

    [Test]
    public void Ignored_pairs_neither_report_nor_stop_each_other()
    {
        Hero hero = ListeningHero(default);
        Collider area = ListeningArea("area", default, new Vector3(2)),
            floor = Solids.Box("floor", new Vector3(0, -0.5f, 0), new Vector3(9, 1, 9));
        // The hero is the first argument here and the second in the next call, so ignoring must
        // work in either order.
        Physics.IgnoreCollision(hero.GetComponent<Collider>()!, area);
        Physics.IgnoreCollision(floor, hero.GetComponent<Collider>()!);
        _stage.Step(30);
        Assert.That(Listener.Take(), Is.Empty);
        // The floor's top is at y = 0, exactly under the feet, so only a body that the floor does
        // not stop gets this low.
        Assert.That(hero.Feet.Y, Is.LessThan(-3));
        // Puts the hero back into the area without the speed gained in the fall; the floor stays
        // ignored.
        hero.Transform.Position = default;
        hero.Body.Velocity = default;
        Physics.IgnoreCollision(hero.GetComponent<Collider>()!, area, ignore: false);
        Assert.That(Step(), Does.StartWith("hero enter area"));
    }

    [Test]
    public void The_body_hears_of_its_child_colliders_and_which_of_them_is_meant()
    {
        Hero me = ListeningHero(default, "me");
        Collider area = Solids.Ball("area", new Vector3(0, 1, 2), 1, "Attack", trigger: true);
        // The parent stands at the origin, so the ball sits 2 in front of it and moves and turns
        // with it.
        area.Transform.Parent = me.Transform;
        ListeningHero(new Vector3(10, 0, 2), "foe");
        Assert.That(Step(), Is.Empty, "colliders of one body do not meet");
        Collider? own = null;
        me.GetComponent<Listener>()!.Heard = _ => own = Physics.OwnCollider;
        // Brings the child ball to z = 2, where foe stands, while the two capsules stay 2 apart
        // and cannot touch. The height is kept because the hero has been falling.
        me.Transform.Position = new Vector3(10, me.Feet.Y, 0);
        // The parent hears on behalf of its child, but foe is told of the child collider itself.
        // OwnCollider gives the parent the same detail during the report.
        Assert.That(Step(), Is.EqualTo("me enter foe, foe enter area, me stay foe, foe stay area"));
        Assert.That(own, Is.SameAs(area));
        // Half a turn swings the ball to z = -2, which is 4 away from foe, so the pair ends
        // without the body moving.
        me.Transform.EulerAngles = new Vector3(0, 180, 0);
        Assert.That(Step(), Is.EqualTo("me exit foe, foe exit area"));
    }

    [Test]
    public void Heroes_pass_through_each_other_while_their_triggers_meet()
    {
        Hero a = ListeningHero(default, "a"), b = ListeningHero(new Vector3(0.3f, 0, 0), "b");
        Assert.That(Step(), Is.Empty);
        // Two radii of 0.4 at a distance of 0.3 overlap, so an unchanged x shows that they were
        // not pushed apart.
        Assert.That(b.Feet.X, Is.EqualTo(0.3f));
        // As a child of a, the ball makes a the one that hears of b, though the capsules
        // themselves still do not meet.
        Solids.Ball("parting", new Vector3(0, 0.5f, 0), 0.5f, "BattleArea", trigger: true).Transform.Parent = a.Transform;
        Assert.That(Step(), Is.EqualTo("b enter parting, a enter b, b stay parting, a stay b"));
    }

    [Test]
    public void Reports_of_a_step_are_there_in_the_next_fixed_step_and_a_late_component_has_started_before_it_hears()
    {
        ListeningArea("land", default, new Vector3(2, 20, 2));
        Solids.Hero(default).SceneObject.AddComponent<Order>();
        _stage.Step(2);
        // Each of the two steps runs the fixed part first and then hands out its reports; the
        // start comes once, before both.
        Assert.That(string.Join(" ", Order.Lines), Is.EqualTo("start fixed trigger fixed trigger"));
    }

    private sealed class Order : Component
    {
        public static readonly List<string> Lines = [];
        /// <summary>
        /// Empties the static list when the component is made, so lines of an earlier run do not
        /// count.
        /// </summary>
        protected internal override void CreationStep() => Lines.Clear();
        protected internal override void StartStep() => Lines.Add("start");
        protected internal override void FixedStep() => Lines.Add("fixed");
        protected internal override void TriggerStayStep(Collider other) => Lines.Add("trigger");
    }

    [Test]
    public void A_convex_mesh_serves_as_a_trigger()
    {
        // 128 points at 0.0491 radians apart go once round a circle of radius 1, by turns at y =
        // -1 and y = 1. That makes a drum, which the scale widens to radius 3.
        Vector3[] corners =
            [.. Enumerable.Range(0, 128).Select(i => new Vector3(MathF.Cos(i * 0.0491f), (i & 1) * 2 - 1, MathF.Sin(i * 0.0491f)))];
        MeshCollider land = Solids.Mesh("land", corners, [], convex: true);
        land.IsTrigger = true;
        land.SceneObject.Layer = Solids.Layer("BattleArea");
        land.Transform.LocalScale = new Vector3(3, 20, 3);
        // The capsule reaches in to x = 2.8, inside the drum's radius of 3.
        Hero hero = ListeningHero(new Vector3(3.2f, 0, 0));
        Assert.That(Step(), Does.StartWith("hero enter land"));
        // This point is about 3.82 from the axis, so the capsule comes no nearer than 3.42 and is
        // outside. A test against the bounding box would still find it inside, as 2.7 is below 3.
        hero.Transform.Position = new Vector3(2.7f, 0, 2.7f);
        Assert.That(Step(), Is.EqualTo("hero exit land"));
    }
}
