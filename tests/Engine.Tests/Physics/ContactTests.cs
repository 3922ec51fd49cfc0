/*
 * Runs bodies through small worlds and checks where they end up, how fast they stay and which
 * contacts they report. A test places solids and a hero, sets the hero's `Drive` or a body's
 * velocity, and advances the stage in steps of 1/30 second. The hero is about 0.4 in radius, so
 * against a wall its middle rests that far from the face. Most bounds are worked out from these
 * two numbers and the sizes of the boxes.
 */
using Engine.Testing;

namespace Engine.Tests;

/// <summary>How heroes feel on ground, ramps, steps and along walls.</summary>
public sealed class ContactTests
{
    /// <summary>
    /// A ramp that rises 4 over 12, so the height on it is x / 3.
    /// </summary>
    private static readonly Vector3[] s_rampCorners = [new(0, 0, -3), new(0, 0, 3), new(12, 4, 3), new(12, 4, -3)];
    private Stage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new Stage();

    [TearDown]
    public void End() => _stage.Dispose();

    private static void Floor() => Solids.Box("floor", new Vector3(0, -0.5f, 0), new Vector3(60, 1, 60));

    /// <summary>
    /// One step at speed 6 covers 6 / 30 = 0.2, which fails if the velocity acts a step late. After
    /// 30 steps the fall is near 9.81 / 2; gravity added a second time by the engine would about
    /// double it. The tolerance of 0.2 leaves room for summing in steps.
    /// </summary>
    [Test]
    public void A_velocity_set_in_a_fixed_step_acts_in_that_step_and_gravity_is_only_what_the_hero_adds()
    {
        Hero hero = Solids.Hero(default);
        hero.Drive = new Vector3(6, 0, 0);
        _stage.Step();
        Assert.That(hero.Feet.X, Is.EqualTo(0.2f).Within(1e-4f));
        _stage.Step(29);
        Assert.That(hero.Feet.Y, Is.EqualTo(-9.81f / 2).Within(0.2f));
    }

    /// <summary>
    /// The ground is made of single blocks with tops at height 0. In 120 steps the hero covers 32
    /// in x and up to 12 in z, which stays on the field. A seam that acts as an edge would show as
    /// a hop or as lost speed.
    /// </summary>
    [TestCase(0.1f)]
    [TestCase(3)]
    public void A_hero_runs_over_the_seams_of_blocks_without_hops(float aside)
    {
        for (int x = -2; x < 40; x++)
            for (int z = -2; z <= 16; z++) Solids.Box("block", new Vector3(x, -0.5f, z), Vector3.One);
        Hero hero = Solids.Hero(default);
        hero.Drive = new Vector3(8, 0, aside);
        _stage.Step(120);
        Assert.That(hero.Highest, Is.LessThan(0.005f));
        Assert.That(hero.Slowest, Is.GreaterThan(7.99f));
        Assert.That(hero.Feet.Y, Is.GreaterThan(-0.02f));
    }

    [Test]
    public void A_hero_runs_over_the_seams_of_triangles_without_hops()
    {
        // A grid of 41 x 41 corners at a spacing of 1, from x -5 to 35 and z -20 to 20. The run of
        // 32 in x ends before the rim.
        Vector3[] corners = [.. Enumerable.Range(0, 41 * 41).Select(static i => new Vector3(i % 41 - 5, 0, i / 41 - 20))];
        int[] indices = [.. Enumerable.Range(0, 40 * 40).SelectMany(static i =>
        {
            // Turns the number of a square into that of its first corner. A row has 40 squares but
            // 41 corners, so square 41 is row 1, column 1, and its corner is 42. Adding 41 leads
            // to the same column in the next row.
            int a = i / 40 * 41 + i % 40;
            return new[] { a, a + 41, a + 1, a + 1, a + 41, a + 42 };
        })];
        Solids.Mesh("ground", corners, indices);
        Hero hero = Solids.Hero(default);
        hero.Drive = new Vector3(8, 0, 1.3f);
        _stage.Step(120);
        Assert.That(hero.Highest, Is.LessThan(0.005f));
        // The drive of (8, 0, 1.3) has a length of about 8.1, so the bound of 8 allows hardly any
        // loss.
        Assert.That(hero.Slowest, Is.GreaterThan(8));
        Assert.That(hero.Feet.Y, Is.GreaterThan(-0.02f));
    }

    /// <summary>
    /// The step begins at x 2, and the limit lies between 0.35 and 0.38. Passing x 3 means that it
    /// was climbed. At speed 40 the hero covers about 53 in 40 steps and is still on the step,
    /// which ends at x 62.
    /// </summary>
    [TestCase(0.2f, 4, true)]
    [TestCase(0.35f, 6, true)]
    [TestCase(0.35f, 40, true)]
    [TestCase(0.38f, 40, false)]
    [TestCase(0.5f, 4, false)]
    public void Low_steps_are_climbed_and_high_ones_stop_the_hero(float height, float speed, bool climbs)
    {
        Floor();
        Solids.Box("step", new Vector3(32, height / 2, 0), new Vector3(60, height, 10));
        Hero hero = Solids.Hero(default);
        hero.Drive = new Vector3(speed, 0, 0);
        _stage.Step(40);
        Assert.That(hero.Feet.X > 3, Is.EqualTo(climbs));
        Assert.That(hero.Feet.Y, Is.EqualTo(climbs ? height : 0).Within(0.02f));
        Assert.That(hero.Highest, Is.LessThan(climbs ? height + 0.02f : 0.02f), "nobody is thrown up");
    }

    [Test]
    public void A_flight_of_steps_is_run_up_without_losing_speed()
    {
        Floor();
        // Step i has its front at 3 + 0.5 i and its top at 0.2 i + 0.1, as half the width is 10
        // and half the height 2. The last, i = 19, begins at 12.5 with its top at 3.9. Free
        // running would reach x 15 in 90 steps.
        for (int i = 0; i < 20; i++) Solids.Box("step", new Vector3(3 + i * 0.5f + 10, i * 0.2f - 1.9f, 0), new Vector3(20, 4, 10));
        Hero hero = Solids.Hero(default);
        hero.Drive = new Vector3(5, 0, 0);
        _stage.Step(90);
        Assert.That(hero.Feet.X, Is.GreaterThan(13));
        Assert.That(hero.Feet.Y, Is.EqualTo(3.9f).Within(0.05f));
    }

    /// <summary>
    /// Both kinds have their upper face on the line y = x / 3; the middle of the box lies half a
    /// thickness below it. Starting at x -3, a free run of 60 steps would end at x 9, so 7.5 allows
    /// for some loss on the slope.
    /// </summary>
    [TestCase(false)]
    [TestCase(true)]
    public void A_ramp_is_climbed(bool isMesh)
    {
        Floor();
        if (isMesh) Solids.Mesh("ramp", s_rampCorners, [0, 1, 2, 0, 2, 3]);
        else Solids.Box("ramp", new Vector3(6, 1.4727f, 0), new Vector3(13, 1, 6)).Transform.EulerAngles = new Vector3(0, 0, 18.435f);
        Hero hero = Solids.Hero(new Vector3(-3, 0, 0));
        hero.Drive = new Vector3(6, 0, 0);
        _stage.Step(60);
        Assert.That(hero.Feet.X, Is.GreaterThan(7.5f));
        Assert.That(hero.Feet.Y, Is.EqualTo(hero.Feet.X / 3).Within(0.15f));
    }

    /// <summary>
    /// The wall face is at x 2.5, which stops the hero at 2.5 - 0.4 = 2.1, while z goes on at full
    /// speed: 5 for 3 seconds is 15. The contacts must show the wall and the floor but no normal
    /// along z, as that would come from a seam between two blocks.
    /// </summary>
    [Test]
    public void A_hero_slides_along_a_wall_and_is_told_its_normal()
    {
        Floor();
        for (int z = -20; z < 20; z++) Solids.Box("wall", new Vector3(3, 1, z), new Vector3(1, 2, 1), "StageCollider");
        Hero hero = Solids.Hero(default);
        Listener listener = hero.SceneObject.AddComponent<Listener>();
        hero.Drive = new Vector3(5, 0, 5);
        var normals = new List<Vector3>();
        listener.Heard = _ => normals.AddRange(listener.Contacts.Select(static c => c.Normal));
        _stage.Step(90);
        Assert.That(hero.Feet.X, Is.EqualTo(2.1f).Within(0.02f));
        Assert.That(hero.Feet.Z, Is.EqualTo(15).Within(0.1f));
        Assert.That(hero.Body.Velocity.X, Is.EqualTo(0).Within(0.01f));
        Assert.That(normals, Has.Some.Matches<Vector3>(static n => n.X < -0.99f).And.Some.Matches<Vector3>(static n => n.Y > 0.99f));
        Assert.That(normals, Has.All.Matches<Vector3>(static n => n.Z is > -0.01f and < 0.01f), "seams of the wall stop nobody");
    }

    /// <summary>
    /// The cases are a seam between two blocks, the point where four meet, a tilted box, and a
    /// floor that ends 0.2 beyond the hero's middle. After 60 steps to settle, 5400 more make three
    /// minutes, in which even slow creeping would add up.
    /// </summary>
    [TestCase("seam")]
    [TestCase("corner")]
    [TestCase("slope")]
    [TestCase("edge")]
    public void A_hero_stands_still_for_minutes(string place)
    {
        if (place is "seam" or "corner")
            for (int x = 0; x < 2; x++)
                for (int z = 0; z < 2; z++) Solids.Box("block", new Vector3(x - 0.5f, -0.5f, z - 0.5f), Vector3.One);
        else if (place == "slope") Solids.Box("slope", default, new Vector3(20, 1, 20)).Transform.EulerAngles = new Vector3(20, 10, 20);
        else Solids.Box("floor", new Vector3(-4.8f, -0.5f, 0), new Vector3(10, 1, 10));
        Hero hero = Solids.Hero(new Vector3(0, place == "slope" ? 1 : 0, place == "seam" ? 0.2f : 0));
        _stage.Step(60);
        Vector3 rest = hero.Feet;
        _stage.Step(3 * 60 * 30);
        Assert.That(Vector3.Distance(hero.Feet, rest), Is.LessThan(0.005f));
        Assert.That(rest.Y, Is.GreaterThan(-0.02f));
    }

    /// <summary>
    /// The wall face is at x 2 and the hero starts at 2.1, so 0.3 of its radius is inside. It must
    /// come out to about 2.4 within a few steps, without keeping the speed of being pushed out.
    /// </summary>
    [Test]
    public void Deep_inside_a_wall_the_separation_says_so_and_the_hero_gets_out()
    {
        Solids.Box("wall", new Vector3(0, 1, 0), new Vector3(4, 4, 4));
        Hero hero = Solids.Hero(new Vector3(2.1f, 0, 0));
        Listener listener = hero.SceneObject.AddComponent<Listener>();
        _stage.Step();
        Assert.That(listener.Contacts.Min(static c => c.Separation), Is.LessThan(-0.2f));
        _stage.Step(5);
        Assert.That(hero.Feet.X, Is.GreaterThan(2.39f));
        Assert.That(MathF.Abs(hero.Body.Velocity.X), Is.LessThan(0.1f));
    }

    /// <summary>
    /// At 150 a body moves 5 per step, the whole way to a wall 0.1 thick, so checking the end
    /// positions alone could miss it. Both bodies must stop before the near face at x 4.95.
    /// </summary>
    [TestCase(20)]
    [TestCase(60)]
    [TestCase(150)]
    public void Nothing_fast_passes_a_thin_wall(float speed)
    {
        Solids.Box("wall", new Vector3(5, 0, 0), new Vector3(0.1f, 8, 8));
        RigidBody hero = Solids.Hero(new Vector3(0, -0.8f, 0)).Body;
        // Takes away the component that drives the body, so that the velocity set below is what
        // moves it.
        EngineObject.DestroyNow(hero.GetComponent<Hero>());
        RigidBody shot = Solids.Ball("shot", new Vector3(0, 0, 2), 0.1f, "MovableObj").SceneObject.AddComponent<RigidBody>();
        shot.UseGravity = false;
        hero.Velocity = shot.Velocity = new Vector3(speed, 0, 0);
        _stage.Step(30);
        Assert.That(hero.Transform.Position.X, Is.InRange(4.4f, 4.7f));
        Assert.That(shot.Transform.Position.X, Is.InRange(4.7f, 5));
    }

    /// <summary>
    /// The hall is closed, with inner faces at 15 to all sides, the floor at 0 and the ceiling at
    /// 10. A fixed seed repeats the same run, so the step named in a failure can be found again.
    /// </summary>
    [Test]
    public void Minutes_of_wild_dashes_take_nobody_out_of_a_cluttered_hall()
    {
        var random = new Random(5);
        for (int side = -1; side <= 1; side += 2)
        {
            Solids.Box("wall", new Vector3(15.5f * side, 5, 0), new Vector3(1, 12, 32));
            Solids.Box("wall", new Vector3(0, 5, 15.5f * side), new Vector3(32, 12, 1));
            Solids.Box("floor and ceiling", new Vector3(0, 5 + 5.5f * side, 0), new Vector3(32, 1, 32));
        }
        for (int i = 0; i < 40; i++)
            Solids.Box("rubble", new Vector3(random.Next(-14, 14), 0.5f, random.Next(-14, 14)), new Vector3(1, 2, 0.3f)).Transform.EulerAngles = new Vector3(random.Next(60), random.Next(360), 0);
        Hero[] heroes = [.. Enumerable.Range(0, 5).Select(i => Solids.Hero(new Vector3(i * 4 - 8, 3, 0)))];
        for (int i = 0; i < 3600; i++)
        {
            Hero hero = heroes[random.Next(heroes.Length)];
            // One draw in four is a dash at 45, or 1.5 per step, more than the thickness of walls
            // and rubble. The numbers are drawn in each step but used in every fifth; skipping the
            // unused draws would change the whole run.
            float speed = random.Next(4) == 0 ? 45 : 7, angle = random.NextSingle() * MathF.Tau;
            if (i % 5 == 0) hero.Drive = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * speed;
            _stage.Step();
            Assert.That(heroes,
                Has.All.Matches<Hero>(static h => MathF.Abs(h.Feet.X) < 15 && MathF.Abs(h.Feet.Z) < 15 && h.Feet.Y is > -0.3f and < 10),
                $"step {i}");
        }
    }

    /// <summary>
    /// Writing the position puts the body behind the wall at x 5 without a sweep that would stop it
    /// there. One step at speed 3 then adds 0.1.
    /// </summary>
    [Test]
    public void A_jump_onto_another_place_keeps_the_velocity_and_sweeps_nothing()
    {
        Solids.Box("wall", new Vector3(5, 0, 0), new Vector3(1, 8, 8));
        RigidBody shot = Solids.Ball("shot", default, 0.1f).SceneObject.AddComponent<RigidBody>();
        (shot.UseGravity, shot.Velocity) = (false, new Vector3(3, 0, 0));
        shot.Transform.Position = new Vector3(10, 0, 0);
        _stage.Step();
        Assert.That(shot.Transform.Position.X, Is.EqualTo(10.1f).Within(1e-4f));
    }

    /// <summary>
    /// The floor first reaches to x 4 and after scaling to x 2, so the ground under the hero at x 3
    /// is gone. The collider has to follow the new scale, and a resting hero has to notice it.
    /// </summary>
    [Test]
    public void A_floor_that_shrinks_drops_the_hero()
    {
        BoxCollider floor = Solids.Box("floor", new Vector3(0, -0.5f, 0), new Vector3(8, 1, 4));
        Hero hero = Solids.Hero(new Vector3(3, 0, 0));
        _stage.Step(30);
        Assert.That(hero.Feet.Y, Is.GreaterThan(-0.02f));
        floor.Transform.LocalScale = new Vector3(0.5f, 1, 1);
        _stage.Step(30);
        Assert.That(hero.Feet.Y, Is.LessThan(-2));
    }

    /// <summary>
    /// The ram is told its next place before each step and moves 0.1 at a time, from x -1 to 5. Its
    /// front is then at 5.5, which puts the hero at 5.5 + 0.4 = 5.9. The ram must reach 5 exactly,
    /// as a kinematic body gives no way to what it pushes.
    /// </summary>
    [Test]
    public void A_kinematic_body_pushes_the_hero_and_stays_its_way()
    {
        Floor();
        Hero hero = Solids.Hero(new Vector3(1, 0, 0));
        RigidBody ram = Solids.Box("ram", new Vector3(-1, 1, 0), new Vector3(1, 2, 4)).SceneObject.AddComponent<RigidBody>();
        ram.IsKinematic = true;
        for (int i = 1; i <= 60; i++)
        {
            ram.MovePosition(new Vector3(-1 + i * 0.1f, 1, 0));
            _stage.Step();
        }
        Assert.That(ram.Transform.Position.X, Is.EqualTo(5).Within(1e-3f));
        Assert.That(hero.Feet.X, Is.EqualTo(5.9f).Within(0.12f));
    }
}
