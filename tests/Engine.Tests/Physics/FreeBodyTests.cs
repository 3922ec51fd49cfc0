/*
 * Drives rigid bodies through a stepped Stage and compares where they end with results worked out
 * by hand. Begin gives each test a fresh stage with a floor whose top lies at y = 0, so a resting
 * body's centre height equals its half size. Tests build a collider, turn it into a body through
 * Body, set velocity or forces, and then step. The expected numbers rest on a step of 1/30 second,
 * which the force test pins down.
 */
using Engine.Testing;

namespace Engine.Tests;

/// <summary>Balls, shots and things that fall.</summary>
public sealed class FreeBodyTests
{
    private Stage _stage = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        Solids.Box("floor", new Vector3(0, -0.5f, 0), new Vector3(60, 1, 60));
    }

    [TearDown]
    public void End() => _stage.Dispose();

    private static RigidBody Body(Collider collider, string layer = "MovableObj")
    {
        collider.SceneObject.Layer = Solids.Layer(layer);
        return collider.SceneObject.AddComponent<RigidBody>();
    }

    [Test]
    public void A_shot_with_a_gravity_of_its_own_lands_where_it_was_aimed()
    {
        RigidBody shot = Body(Solids.Ball("shot", new Vector3(0, 0.2f, 0), 0.2f));
        (shot.UseGravity, shot.Mass) = (false, 2);
        // The force is multiplied by the mass so that the acceleration is 20 whatever the mass:
        // here 40 / 2.
        shot.SceneObject.AddComponent<ConstantForce>().Force = new Vector3(0, -20 * shot.Mass, 0);
        // On level ground the range at 45 degrees is v² / g, so v = √(12 × 20) ≈ 15.5, and each
        // axis gets √0.5 of it, about 10.95. The ball starts at the height of its own radius, so
        // it takes off and lands at the same level.
        float speed = MathF.Sqrt(12 * 20) * MathF.Sqrt(0.5f);               // 12 units far at 45 degrees
        shot.Velocity = new Vector3(speed, speed, 0);
        Listener listener = shot.SceneObject.AddComponent<Listener>();
        _stage.Step(4);
        // The ball starts out touching the floor, so contacts from the launch must be dropped or
        // the first entry could be the start instead of the landing.
        listener.Contacts.Clear();
        _stage.Until(() => listener.Contacts.Count > 0, "no contact");
        Assert.That(listener.Contacts[0].Point.X, Is.EqualTo(12).Within(0.4f));
        Assert.That(listener.Contacts[0].Normal.Y, Is.GreaterThan(0.99f));
    }

    [Test]
    public void A_ball_bounces_and_then_rolls_without_slipping()
    {
        SphereCollider collider = Solids.Ball("ball", new Vector3(0, 3, 0), 0.5f);
        (collider.Bounce, collider.Friction) = (0.6f, 0.5f);
        RigidBody ball = Body(collider);
        ball.Velocity = new Vector3(3, 0, 0);
        // The ball starts without upward speed and only falls, so a rising speed means that it has
        // struck the floor.
        _stage.Until(() => ball.Velocity.Y > 1, "no bounce");
        float top = 0;
        for (int i = 0; i < 120; i++)
        {
            _stage.Step();
            top = MathF.Max(top, ball.Transform.Position.Y);
        }
        // The centre falls from 3 to 0.5, which is 2.5. A bounce of 0.6 keeps 0.6² = 0.36 of that
        // height, so the top is 0.5 + 0.9 = 1.4.
        Assert.That(top, Is.EqualTo(1.4f).Within(0.15f));
        Assert.That(ball.Velocity.X, Is.GreaterThan(1));
        // Without slipping, the lowest point of the ball stands still, so spin times radius
        // cancels the forward speed. At a speed of 2 along X the spin about Z is -4.
        Assert.That(ball.AngularVelocity.Z * 0.5f, Is.EqualTo(-ball.Velocity.X).Within(0.2f));
    }

    [TestCase(false)]
    [TestCase(true)]
    public void A_thrown_box_comes_to_rest_on_its_side(bool isMesh)
    {
        Vector3[] corners = new Vector3[8];
        CollisionShape.CornersOfBox(default, new Vector3(0.5f), Quaternion.Identity, corners);
        // The mesh gets all eight corners but only one triangle, and must still meet the same
        // limits as the box.
        Collider collider = isMesh ? Solids.Mesh("box", corners, [0, 1, 2]) : Solids.Box("box", default, Vector3.One);
        collider.Friction = 0.6f;
        collider.Transform.Position = new Vector3(0, 3, 0);
        collider.Transform.EulerAngles = new Vector3(23, 17, 11);
        RigidBody box = Body(collider);
        _stage.Step(240);
        Assert.That(box.Velocity.Length(), Is.LessThan(0.05f));
        Assert.That(box.AngularVelocity.Length(), Is.LessThan(0.1f));
        // A centre at 0.5 means a face lies on the floor; a unit cube balanced on an edge would
        // have it near 0.71.
        Assert.That(box.Transform.Position.Y, Is.EqualTo(0.5f).Within(0.03f));
    }

    [Test]
    public void A_blast_throws_debris_up_and_away_and_less_with_the_distance()
    {
        RigidBody near = Body(Solids.Ball("near", new Vector3(1, 0.2f, 0), 0.2f)),
            far = Body(Solids.Ball("far", new Vector3(-3, 0.2f, 0), 0.2f));
        RigidBody beyond = Body(Solids.Ball("beyond", new Vector3(0, 0.2f, 6), 0.2f));
        // The bodies lie 1, 3 and 6 from the centre of a blast that reaches 5. No step follows, so
        // the velocities must change within the call itself.
        foreach (RigidBody body in (ReadOnlySpan<RigidBody>)[near, far, beyond]) body.AddBlast(10, new Vector3(0, 0.2f, 0), 5, 1);
        Assert.That(near.Velocity.X, Is.GreaterThan(3));
        // The ball is level with the blast, so its rise comes from the last argument and not from
        // the direction.
        Assert.That(near.Velocity.Y, Is.GreaterThan(3));
        Assert.That(far.Velocity.X, Is.Negative);
        // The strength falls off linearly: 10 × (1 - 3 / 5) = 4. The distance is taken from the
        // given centre, before any lift.
        Assert.That(far.Velocity.Length(), Is.EqualTo(4).Within(1e-3f));
        Assert.That(beyond.Velocity, Is.EqualTo(Vector3.Zero));
    }

    [Test]
    public void A_force_acts_for_one_step_and_frozen_axes_hold()
    {
        RigidBody body = Body(Solids.Ball("ball", new Vector3(0, 9, 0), 0.2f));
        (body.Mass, body.Frozen) = (2, FrozenAxes.PositionY | FrozenAxes.Rotation);
        body.AddForce(new Vector3(60, 60, 0));
        _stage.Step(2);
        // 60 / 2 gives an acceleration of 30, and one step of 1/30 second makes that a speed of 1.
        // Were the force still acting in the second step, it would be 2. Along Y neither the force
        // nor gravity may show.
        Assert.That(body.Velocity, Is.EqualTo(new Vector3(1, 0, 0)).Using<Vector3>(static (a, b) => (a - b).Length() < 1e-4f));
        Assert.That(body.Transform.Position.Y, Is.EqualTo(9));
    }

    [Test]
    public void A_body_added_to_a_parent_takes_the_colliders_below_and_gives_them_back()
    {
        var root = new SceneObject("root") { Transform = { Position = new Vector3(0, 5, 0) } };
        Collider part = Solids.Ball("part", new Vector3(1, 5, 0), 0.5f);
        // The parent is set before the body is added, since the body is to take over colliders
        // that are already below it.
        part.Transform.Parent = root.Transform;
        RigidBody body = root.AddComponent<RigidBody>();
        _stage.Step(60);
        Assert.That(part.Transform.Position.Y, Is.EqualTo(0.5f).Within(0.03f), "it lies on the floor and carries the root");
        Assert.That(part.AttachedBody, Is.SameAs(body));
        EngineObject.DestroyNow(body);
        Assert.That(part.AttachedBody, Is.Null);
        // After the body is gone the collider must still be found by rays, standing on its own.
        Assert.That(Physics.RayCast(new Vector3(1, 9, 0), -Vector3.UnitY, out RayHit hit) && hit.Collider == part, Is.True);
    }

    [Test]
    public void A_velocity_or_place_that_is_no_number_harms_nobody_else()
    {
        RigidBody body = Body(Solids.Ball("ball", new Vector3(0, 2, 0), 0.5f));
        body.Velocity = new Vector3(float.NaN, 0, 0);
        Solids.Box("lost", default, Vector3.One).Transform.Position = new Vector3(float.NaN);
        // This box is stepped once at a good place before it goes to infinity, whereas the lost
        // one is bad before its first step, so both paths are covered.
        Collider moved = Solids.Box("moved", new Vector3(3, 0, 0), Vector3.One);
        _stage.Step();
        moved.Transform.Position = new Vector3(float.PositiveInfinity, 0, 0);
        _stage.Step(60);
        Assert.That(_stage.TakeErrors(), Has.Length.EqualTo(2));
        Assert.That(body.Transform.Position.Y, Is.EqualTo(0.5f).Within(0.03f));
        // A collider that was at infinity must be found again as soon as it has a finite place.
        moved.Transform.Position = new Vector3(3, 0, 0);
        Assert.That(Physics.RayCast(new Vector3(3, 5, 0), -Vector3.UnitY, out RayHit hit) && hit.Collider == moved, Is.True);
    }

    [Test]
    public void Equal_runs_are_equal()
    {
        Assert.That(Run(), Is.EqualTo(Run()));

        static string Run()
        {
            using var stage = new Stage();
            Solids.Box("floor", new Vector3(0, -0.5f, 0), new Vector3(30, 1, 30));
            // The seed is fixed, so both runs start from identical bodies and a difference can
            // only arise in the stepping.
            var random = new Random(2);
            var bodies = new List<RigidBody>();
            for (int i = 0; i < 20; i++)
            {
                var at = new Vector3(random.NextSingle() * 6, 2 + i, random.NextSingle() * 6);
                Collider c = (i % 3) switch { 0 => Solids.Ball("a", at, 0.5f), 1 => Solids.Add<CapsuleCollider>("b", at), _ => Solids.Box("c", at, Vector3.One) };
                c.Friction = 0.4f;
                bodies.Add(Body(c));
            }
            stage.Step(300);
            // The R format writes floats so that they read back exactly, so even a difference in
            // the last bit makes the texts unequal.
            return string.Join(" ", bodies.Select(static b => $"{b.Transform.Position:R}"));
        }
    }
}
