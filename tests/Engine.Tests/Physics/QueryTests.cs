/*
 * Checks rays, sweeps and overlap queries against geometry worked out by hand or against a slower
 * way to the same answer. Begin makes a fresh stage and a generator with a fixed seed for each
 * test, and there is no floor, so only what a test builds can be hit. Many queries run without a
 * step before them, so they also require that changes to colliders are seen at once. Random tests
 * count their hits, to show that enough cases were really compared.
 */
using Engine.Testing;

namespace Engine.Tests;

public sealed class QueryTests
{
    private Stage _stage = null!;
    private Random _random = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        _random = new Random(4);
    }

    [TearDown]
    public void End() => _stage.Dispose();

    /// <summary>
    /// Each coordinate lies between -size and size. Every call draws three numbers from the shared
    /// generator, so an added or moved call changes all the random cases after it.
    /// </summary>
    private Vector3 Spot(float size) =>
        new Vector3(_random.NextSingle() - 0.5f, _random.NextSingle() - 0.5f, _random.NextSingle() - 0.5f) * 2 * size;

    private static bool SeesBelow(Vector3 from, out RayHit hit) => Physics.RayCast(from, -Vector3.UnitY, out hit, 100);

    [Test]
    public void A_query_sees_what_was_changed_just_before_it()
    {
        var parent = new SceneObject("parent");
        BoxCollider box = Solids.Box("box", default, Vector3.One);
        box.Transform.Parent = parent.Transform;
        Vector3 here = new(0, 9, 0), there = new(5, 9, 0);
        Assert.That(SeesBelow(here, out _), Is.True);
        // Only the parent moves, so the query has to notice that the box's world place has changed
        // through it, with no step in between.
        parent.Transform.Position = new Vector3(5, 0, 0);
        Assert.That((SeesBelow(here, out _), SeesBelow(there, out _)), Is.EqualTo((false, true)), "moved by its parent");
        box.Enabled = false;
        Assert.That(SeesBelow(there, out _), Is.False, "switched off");
        box.Enabled = true;
        Assert.That(SeesBelow(there, out _), Is.True, "switched on");
        box.SceneObject.Layer = Solids.Layer("Ignore Raycast");
        Assert.That(SeesBelow(there, out _), Is.False, "another layer");
        box.SceneObject.Layer = 0;
        // The box is centred at y = 0, so a height of 4 puts its top at 2; doubling the parent's Y
        // scale below lifts that to 4.
        box.Size = new Vector3(1, 4, 1);
        Assert.That(SeesBelow(there, out RayHit hit) && MathF.Abs(hit.Point.Y - 2) < 1e-4f, Is.True, "resized");
        parent.Transform.LocalScale = new Vector3(1, 2, 1);
        Assert.That(SeesBelow(there, out hit) && MathF.Abs(hit.Point.Y - 4) < 1e-4f, Is.True, "scaled");
        // Destroying the parent must take the child's collider out of queries too.
        EngineObject.DestroyNow(parent);
        Assert.That(SeesBelow(there, out _), Is.False, "destroyed");
        _stage.Step();
        RigidBody body = Solids.Ball("ball", default, 0.5f).SceneObject.AddComponent<RigidBody>();
        _stage.Step(30);
        // Nothing lies beneath the ball, so it is still falling. The ray must meet its top, one
        // radius of 0.5 above where the step left it.
        Assert.That(SeesBelow(here, out hit) && MathF.Abs(hit.Point.Y - body.Transform.Position.Y - 0.5f) < 1e-3f, Is.True,
            "moved by a step");
        // Setting the place by hand after steps must count at once, just as for a collider without
        // a body.
        body.Transform.Position = new Vector3(5, 0, 0);
        Assert.That(SeesBelow(there, out _), Is.True, "jumped after a step");
    }

    /// <summary>Flat faces meet in a touch without any gap, from which no way can be read.</summary>
    [Test]
    public void What_a_cast_box_strikes_has_a_place_and_a_face()
    {
        BoxCollider wall = Solids.Box("wall", default, new Vector3(3, 2, 4));
        int hits = 0;
        for (int i = 0; i < 3000; i++)
        {
            wall.Transform.Position = Spot(40);
            Vector3 from = wall.Transform.Position + Spot(1).Normalized() * 8;
            // The aim is off the wall's centre by up to 1 on each axis, while its half sizes are
            // 1.5, 1 and 2, so most casts strike, at varied places and angles.
            Vector3 way = (wall.Transform.Position - from + Spot(1)).Normalized();
            var half = new Vector3(0.9f, 0.1f, 0.1f);
            // The look direction is flattened, so the cast box stays upright and its top and
            // bottom are parallel to those of the wall. That brings about the flat touches this
            // test is after.
            if (!Physics.BoxCast(from, half, Maths.LookRotation(way with { Y = 0 }), way, out RayHit hit, 20, ~0)) continue;
            hits++;
            // A zero or NaN normal fails here as well, since neither has a length of 1.
            Assert.That(hit.Normal.Length(), Is.EqualTo(1).Within(1e-3f), $"cast {i}");
            Assert.That(Vector3.Distance(wall.ClosestPoint(hit.Point), hit.Point), Is.LessThan(0.01f), $"cast {i}");
        }
        Assert.That(hits, Is.GreaterThan(2000));
    }

    [Test]
    public void Casts_agree_with_many_small_steps()
    {
        // One slot is enough, because only whether anything overlaps matters.
        var found = new Collider[1];
        for (int i = 0; i < 60; i++)
        {
            Vector3 at = Spot(8);
            Collider c = (i % 3) switch
            {
                0 => Solids.Ball("ball", at, 0.3f + _random.NextSingle()),
                1 => Solids.Add<CapsuleCollider>("capsule", at),
                _ => Solids.Box("box", at, new Vector3(1 + _random.NextSingle() * 2, 1, 2)),
            };
            if (c is CapsuleCollider capsule) capsule.Height = 3;
            c.Transform.EulerAngles = Spot(180);
        }
        // The mesh lies turned and shifted: its triangles are far from where they were modelled.
        MeshCollider mesh = Solids.Mesh("mesh", [new(-12, 0, -12), new(-12, -1, 12), new(12, 0, -12), new(12, -2, 12)], [0, 1, 2, 2, 1, 3]);
        (mesh.Transform.Position, mesh.Transform.EulerAngles) = (new Vector3(0, -3, 0), new Vector3(3, 50, 5));
        int hits = 0;
        for (int i = 0; i < 400; i++)
        {
            // For even i the factor is 0, so both ends coincide and the capsule is a sphere; for
            // odd i they lie 2 apart.
            Vector3 from = Spot(9), way = Spot(1).Normalized(), up = Spot(1).Normalized() * (i % 2 * 2);
            float radius = 0.2f + _random.NextSingle() * 0.5f;
            // Starts that already overlap something are left out, since there is no first touch
            // along the way to compare.
            if (from.Y < -2 || Physics.OverlapCapsule(from, from + up, radius, found) > 0) continue;
            // The reference result: the capsule is moved on by 0.004 at a time until it overlaps
            // something or has gone 6 units. It stops at most one such stride past the true touch.
            float slow = 0;
            while (slow < 6 && Physics.OverlapCapsule(from + way * slow, from + up + way * slow, radius, found) == 0) slow += 0.004f;
            bool isHit = Physics.CapsuleCast(from, from + up, radius, way, out RayHit hit, 6);
            if (slow >= 6)
            {
                // A touch right at the end of the way may be found by one method and missed by the
                // other, so the last 0.01 is not judged.
                Assert.That(isHit && hit.Distance < 5.99f, Is.False);
                continue;
            }
            hits++;
            Assert.That(isHit, Is.True);
            // The share of the movement that goes straight into the surface: 1 when head-on, near
            // 0 when grazing.
            float closing = -Vector3.Dot(hit.Normal, way);
            Assert.That(closing, Is.Positive);
            // An error of 0.001 in the gap becomes 0.001 / closing along the way. Head-on the
            // limit is 0.006, and at a closing of 0.1 it is 0.015. The 0.005 covers the stride of
            // the slow search.
            Assert.That(hit.Distance, Is.EqualTo(slow).Within(0.005f + 0.001f / closing), "a grazing touch is blurred");
            Assert.That(Vector3.Distance(hit.Collider.ClosestPoint(hit.Point), hit.Point), Is.LessThan(0.02f));
        }
        Assert.That(hits, Is.GreaterThan(60));
    }

    [Test]
    public void Rays_hit_where_triangles_meet()
    {
        const int N = 20;
        // A grid of 21 by 21 corners, numbered column first, so corner i + 1 is the next along X
        // and i + 21 the next along Z. The odd spacing and offset keep edges off round
        // coordinates, where rounding would seldom show a gap.
        Vector3[] corners = [.. Enumerable.Range(0, (N + 1) * (N + 1)).Select(static i => new Vector3(i % (N + 1) * 0.37f + 91.3f,
            MathF.Sin(i % (N + 1)) * 0.2f, i / (N + 1) * 0.41f - 57.7f))];
        Solids.Mesh("ground", corners, [.. Enumerable.Range(0, N * N).SelectMany(static i =>
        {
            // Turns a cell number into its first corner, skipping the extra corner at the end of
            // each row: cell 20 begins row 1, so a = 21. Its two triangles share the edge from a +
            // 1 to a + 21.
            int a = i / N * (N + 1) + i % N;
            return new[] { a, a + N + 1, a + 1, a + 1, a + N + 1, a + N + 2 };
        })]);
        // Starts at corner 22, the first one inside the border. The steps 1, 21 and 20 follow a
        // row, a column and the diagonal of a cell, and the condition on t leaves out corners in
        // the first and last columns.
        for (int i = N + 2; i < N * N; i++)
            foreach (int next in (ReadOnlySpan<int>)[1, N + 1, N])
                for (float t = 0; t < 1 && i % (N + 1) is > 0 and < N; t += 0.25f)
                {
                    // At t = 0 the ray goes through the corner itself, where six triangles meet;
                    // the other values lie on the shared edge.
                    Vector3 p = Vector3.Lerp(corners[i], corners[i + next], t);
                    Assert.That(Physics.RayCast(p + new Vector3(0, 5, 0), -Vector3.UnitY, out RayHit hit), Is.True);
                    Assert.That(hit.Point.Y, Is.EqualTo(p.Y).Within(0.01f));
                }
    }

    [Test]
    public void What_a_query_starts_inside_of()
    {
        Collider a = Solids.Box("a", default, new Vector3(2)), b = Solids.Box("b", new Vector3(5, 0, 0), new Vector3(2));
        var hits = new RayHit[8];
        Assert.That(Physics.RayCast(default, Vector3.UnitX * 3, out RayHit hit) && hit.Collider == b, Is.True, "a ray passes over it");
        // The near face of b is at 5 - 1 = 4. The direction was given with length 3, so distances
        // are in world units and not in multiples of that vector.
        Assert.That(hit.Distance, Is.EqualTo(4).Within(1e-3f));
        Assert.That(hit.Normal, Is.EqualTo(-Vector3.UnitX));
        Assert.That(Physics.RayCastAll(default, Vector3.UnitX, hits), Is.EqualTo(1));
        Assert.That(Physics.SphereCast(default, 0.3f, Vector3.UnitX, out hit) && hit.Collider == b, Is.True, "the nearest sweep too");
        Assert.That(Physics.SphereCastAll(default, 0.3f, Vector3.UnitX, hits), Is.EqualTo(2), "the sweep for all reports it");
        // The collider the sweep starts in comes first with distance 0, so callers who want only
        // what lies ahead must pass over it.
        Assert.That((hits[0].Collider, hits[0].Distance, hits[1].Collider), Is.EqualTo((a, 0f, b)));
        // Two colliders would match, but the count stops at the length of the buffer.
        Assert.That(Physics.SphereCastAll(default, 0.3f, Vector3.UnitX, hits.AsSpan(0, 1)), Is.EqualTo(1),
            "a short buffer holds the nearest");
    }

    [Test]
    public void Masks_and_triggers_choose_what_is_seen_and_the_table_of_layers_does_not()
    {
        Collider trigger = Solids.Box("trigger", new Vector3(2, 0, 0), Vector3.One, "BattleArea", trigger: true);
        Collider wall = Solids.Box("wall", new Vector3(5, 0, 0), Vector3.One, "StageColliderNoHitHero");
        Assert.That(Physics.RayCast(default, Vector3.UnitX, out RayHit hit) && hit.Collider == trigger, Is.True);
        // The trigger begins at 1.5 and the wall at 4.5, so ignoring triggers must let the ray
        // through to the wall.
        Assert.That(Physics.RayCast(default, Vector3.UnitX, out hit, triggers: TriggerHits.Ignore) && hit.Collider == wall, Is.True);
        Assert.That(Physics.RayCast(default, Vector3.UnitX, out hit, mask: LayerMask.Of("StageColliderNoHitHero", "Hero")) && hit.Collider == wall, Is.True);
        // An unknown layer name neither throws nor widens the mask, so with only an empty layer
        // beside it nothing is hit.
        Assert.That(Physics.RayCast(default, Vector3.UnitX, out _, mask: LayerMask.Of("Hero", "no such layer")), Is.False);
        // The ray ends 0.1 short of the trigger's near face.
        Assert.That(Physics.RayCast(default, Vector3.UnitX, out _, length: 1.4f), Is.False);
    }

    [Test]
    public void One_collider_alone_can_be_asked_even_while_it_is_off()
    {
        Collider box = Solids.Box("box", new Vector3(5, 0, 0), new Vector3(2));
        Solids.Box("before", new Vector3(3, 0, 0), Vector3.One);
        box.Enabled = false;
        // The other box stands in the way at 2.5 but is not asked, and the asked one answers
        // although it is switched off.
        Assert.That(box.RayCast(default, Vector3.UnitX, out RayHit hit), Is.True);
        Assert.That(hit.Distance, Is.EqualTo(4).Within(1e-4f));
        Assert.That(box.RayCast(default, Vector3.UnitY, out _), Is.False);
        Assert.That(box.RayCast(new Vector3(5, 0, 0), Vector3.UnitX, out _), Is.False, "from inside");
    }

    /// <summary>
    /// The radius grows with the larger of the X and Z scales, the height with Y, and the height
    /// cannot be less than twice the radius. In the second case the radius is 0.5 × 3 = 1.5 and the
    /// height 2 × 1 = 2, less than 3, so the half height becomes 1.5 and the capsule is a sphere.
    /// </summary>
    [TestCase(1f, 3f, 1f, 0.5f, 3f)]
    [TestCase(3f, 1f, 2f, 1.5f, 1.5f)]
    public void A_capsule_has_its_height_with_both_ends_and_follows_the_scale(float x, float y, float z, float radius, float halfHeight)
    {
        CapsuleCollider capsule = Solids.Add<CapsuleCollider>("capsule", default);
        (capsule.Radius, capsule.Height) = (0.5f, 2);
        capsule.Transform.LocalScale = new Vector3(x, y, z);
        Assert.That(capsule.Bounds.Extents.Y, Is.EqualTo(halfHeight).Within(1e-4f));
        Assert.That(capsule.Bounds.Extents.X, Is.EqualTo(radius).Within(1e-4f));
    }

    [Test]
    public void Overlaps_find_the_same_as_nearest_points()
    {
        var all = new List<Collider>();
        for (int i = 0; i < 80; i++)
        {
            Vector3 at = Spot(5);
            all.Add((i & 1) == 0 ? Solids.Ball("ball", at, 0.6f) : Solids.Box("box", at, new Vector3(1, 2, 0.5f)));
            all[^1].Transform.EulerAngles = Spot(180);
        }
        var found = new Collider[80];
        for (int i = 0; i < 100; i++)
        {
            Vector3 at = Spot(5);
            int count = Physics.OverlapSphere(at, 0.7f, found);
            // The sequences are compared in order, so OverlapSphere must also return colliders in
            // the order they were created. The right side asks every collider one by one and needs
            // no search structure.
            Assert.That(found.Take(count), Is.EqualTo(all.Where(c => Vector3.Distance(c.ClosestPoint(at), at) <= 0.7f)));
        }
        // The box reaches 20 each way while the centres lie within 5, so even turned it holds all
        // 80, which just fill the buffer.
        Assert.That(Physics.OverlapBox(default, new Vector3(20), Maths.Euler(10, 20, 30), found), Is.EqualTo(80));
    }
}
