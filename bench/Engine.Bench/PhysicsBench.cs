/*
 * Times fixed physics steps on two stages and then single kinds of query on the first. BuildStage
 * makes a hilly mesh with trigger areas and heroes, BuildBlocks a floor of separate boxes with
 * heroes; both begin by resetting the loop, so only one stage exists at a time. Frame drives the
 * simulation, in which each hero's Runner sets its velocity and counts contacts. Casts fires the
 * same places and directions at the hilly stage through Queries, which prints a rate. Fixed seeds
 * keep the stages and queries the same from run to run.
 */
using System.Diagnostics;
using System.Numerics;

namespace Engine.Bench;

/// <summary>A battle's load on a finely modelled stage of 60 x 60 units: fixed steps, then queries.</summary>
internal static class PhysicsBench
{
    private const int Heroes = 10, Triggers = 300, Cells = 158;

    public static void Run()
    {
        BuildStage();
        Measure.Step($"{Heroes} heroes, {Triggers} triggers, {Cells * Cells * 2} triangles", Frame);
        for (int i = 0; i < 20; i++) AddLoose(i);
        Measure.Step("the same with 10 balls and 10 crates", Frame);
        // The casts have to come before BuildBlocks, which clears the hills away: their starting
        // points are reckoned from the hills' height.
        Casts();

        BuildBlocks();
        Measure.Step($"{Heroes} heroes on 5641 blocks", Frame);
        Loop.Reset();
    }

    private static void Frame()
    {
        Loop.Step(1 / 30f);
        Loop.EndFrame();
    }

    private static void BuildStage()
    {
        Loop.Reset();
        var random = new Random(1);
        var corners = new MeshVertex[(Cells + 1) * (Cells + 1)];
        for (int i = 0; i < corners.Length; i++)
        {
            // The corners form a square grid of 159 by 159 from -30 to 30, with the remainder
            // giving x and the quotient giving z.
            float x = i % (Cells + 1) * 60f / Cells - 30, z = i / (Cells + 1) * 60f / Cells - 30;
            corners[i].Position = new Vector3(x, Ground(x, z), z);
        }
        int[] indices = [.. Enumerable.Range(0, Cells * Cells).SelectMany(static i =>
        {
            // The first corner of cell i, skipping the extra corner at the end of each row: cell
            // 160 is the third of the second row and starts at 159 + 2 = 161.
            int a = i / Cells * (Cells + 1) + i % Cells;
            return new[] { a, a + Cells + 1, a + 1, a + 1, a + Cells + 1, a + Cells + 2 };
        })];
        var mesh = new Mesh();
        mesh.Set(corners, indices);
        Add<MeshCollider>("Default", default).SharedMesh = mesh;
        for (int i = 0; i < Triggers; i++)
        {
            BoxCollider area = Add<BoxCollider>("BattleArea", new Vector3(random.NextSingle() * 60 - 30, 1, random.NextSingle() * 60 - 30));
            (area.IsTrigger, area.Size) = (true, new Vector3(1 + random.NextSingle() * 3, 2, 1 + random.NextSingle() * 3));
        }
        // The hills rise to 0.8 at most, so feet at 1.5 start above the ground everywhere.
        AddHeroes(1.5f);
    }

    private static void BuildBlocks()
    {
        Loop.Reset();
        var random = new Random(1);
        // 75 * 75 = 5625 floor boxes and the 16 obstacles below add up to the 5641 of the title.
        for (int i = 0; i < 75 * 75; i++) Add<BoxCollider>("Default", new Vector3(i % 75 - 37, -0.5f, i / 75 - 37));
        for (int i = 0; i < 16; i++) Add<BoxCollider>("Default", new Vector3(random.Next(-25, 25), 0.5f, random.Next(-25, 25)));
        AddHeroes(0.5f);
    }

    /// <summary>
    /// Shared by the mesh and by Queries, so both agree on where the surface is. The result stays
    /// within -0.8 and 0.8.
    /// </summary>
    private static float Ground(float x, float z) => MathF.Sin(x * 0.3f) * MathF.Cos(z * 0.25f) * 0.8f;

    private static void AddHeroes(float height)
    {
        for (int i = 0; i < Heroes; i++)
        {
            // Two rows of five: hero 0 stands at x -16, z -8 and hero 9 at x 16, z 8.
            var feet = new Vector3(i % 5 * 8 - 16, height, i / 5 * 16 - 8);
            // The body is the one solid collider. Its centre lies 0.8 up, half its height, so that
            // its lower end is at the feet; the other two are triggers.
            CapsuleCollider body = Add<CapsuleCollider>("BattleObj", feet), parting = Add<CapsuleCollider>("BattleArea", feet);
            SphereCollider search = Add<SphereCollider>("Attack", feet);
            (body.Radius, body.Height, body.Center) = (0.4f, 1.6f, new Vector3(0, 0.8f, 0));
            (parting.Radius, parting.Height, parting.IsTrigger) = (0.6f, 2, true);
            (search.Radius, search.IsTrigger) = (4, true);
            // As children of the body the two triggers travel with it, though only the body is
            // driven.
            parting.Transform.SetParent(body.Transform);
            search.Transform.SetParent(body.Transform);
            // The phase is an angle in radians, so the heroes run in different directions at any
            // one moment.
            body.SceneObject.AddComponent<Runner>().Phase = i;
        }
    }

    private static void AddLoose(int i)
    {
        // Four rows of five, 5 units apart and dropped from height 4: number 7 starts at x 0, z
        // -5. Even numbers become balls, odd ones crates.
        var at = new Vector3(i % 5 * 5 - 10, 4, i / 5 * 5 - 10);
        Collider collider = (i & 1) == 0 ? Add<SphereCollider>("MovableObj", at) : Add<BoxCollider>("MovableObj", at);
        collider.Friction = 0.5f;
        collider.SceneObject.AddComponent<RigidBody>();
    }

    private static void Casts()
    {
        var found = new Collider[16];
        var hits = new RayHit[16];
        // The ground mask leaves out the layers of heroes, triggers and loose things, so those
        // queries can only find the stage. The heroes' mask finds their bodies but not their
        // triggers.
        int ground = LayerMask.Of("Default", "StageCollider"), heroes = LayerMask.Of("BattleObj");
        Queries("ray down 3", (p, way) => Physics.RayCast(p, -Vector3.UnitY, out RayHit _, 3, ground));
        Queries("ray level 15", (p, way) => Physics.RayCast(p, way, out RayHit _, 15, ground));
        Queries("sphere of 0.32 down 3", (p, way) => Physics.SphereCast(p, 0.32f, -Vector3.UnitY, out RayHit _, 3, ground));
        Queries("sphere of 0.38 level 5", (p, way) => Physics.SphereCast(p, 0.38f, way, out RayHit _, 5, ground));
        Queries("capsule level 3", (p, way) => Physics.CapsuleCast(p, p + Vector3.UnitY, 0.4f, way, out RayHit _, 3, ground));
        Queries("wide capsule, all heroes", (p, way) => Physics.CapsuleCastAll(p, p + Vector3.UnitY, 2, way, hits, 8, heroes));
        Queries("sphere overlap 0.5", (p, way) => Physics.OverlapSphere(p, 0.5f, found, ground));
    }

    private static void Queries(string what, Action<Vector3, Vector3> query)
    {
        // The same seed for each call gives every kind of query the same 1000 places, so their
        // rates can be compared.
        var random = new Random(2);
        var places = new (Vector3 Place, Vector3 Way)[1000];
        for (int i = 0; i < places.Length; i++)
        {
            float x = random.NextSingle() * 50 - 25, z = random.NextSingle() * 50 - 25, angle = random.NextSingle() * MathF.Tau;
            // Places lie 1 above the surface, and the direction is level with length 1, as cosine
            // and sine of one angle.
            places[i] = (new Vector3(x, Ground(x, z) + 1, z), new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)));
        }
        // The quickest of 60 rounds counts, which leaves out rounds disturbed by other work. A
        // best round of 0.5 ms prints 1000 / 0.5 = 2000 queries a ms.
        double best = double.MaxValue;
        for (int round = 0; round < 60; round++)
        {
            long start = Stopwatch.GetTimestamp();
            foreach ((Vector3 place, Vector3 way) in places) query(place, way);
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        Console.WriteLine($"{what,-60} {places.Length / best,8:0} a ms");
    }

    /// <summary>
    /// Layer and position are set before the component is added, so the collider joins an object
    /// that is already in its place.
    /// </summary>
    private static T Add<T>(string layer, Vector3 at) where T : Component =>
        new SceneObject("bench") { Layer = LayerMask.NameToLayer(layer), Transform = { Position = at } }.AddComponent<T>();

    /// <summary>Runs in circles as heroes are driven: by velocity, with a gravity of its own.</summary>
    [Requires(typeof(RigidBody))]
    private sealed class Runner : Component
    {
        private RigidBody _body = null!;

        public float Phase { get; set; }
        public int Heard { get; private set; }

        protected override void CreationStep()
        {
            // The body is there to be found because the class requires it. Its own gravity is off
            // since FixedStep adds gravity by hand; with both it would count twice.
            _body = GetComponent<RigidBody>()!;
            (_body.UseGravity, _body.Frozen, _body.Mass) = (false, FrozenAxes.Rotation, 10);
        }

        protected override void TriggerStayStep(Collider other) => Heard++;

        protected override void CollisionStayStep(Collision collision)
        {
            // Counts contacts whose normal is less than 60 degrees from straight up, as under
            // feet, and not those with walls.
            foreach (ContactPoint point in collision.Contacts)
                if (point.Normal.Y > 0.5f) Heard++;
        }

        protected override void FixedStep()
        {
            float angle = Time.Now + Phase;
            // The level part is set anew each step, while the vertical part is carried over and
            // grows by one step of gravity, so falling still speeds up. At speed 6 and one radian
            // a second the circle has a radius of 6.
            _body.Velocity = new Vector3(MathF.Cos(angle) * 6, _body.Velocity.Y, MathF.Sin(angle) * 6) + Physics.Gravity * Time.FixedStep;
            Transform.EulerAngles = new Vector3(0, -angle * Maths.RadiansToDegrees, 0);
        }
    }
}
