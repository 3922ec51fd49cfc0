/*
 * Checks path finding over a baked navigation mesh by setting up small worlds of boxes and
 * triangle meshes and asking for ways between points. A test puts its solids under `_root`, calls
 * `Build` to bake the surface that sits on `_root`, then calls `Find`, which writes into the
 * shared `_path` and returns its status. Solids must stand before `Build`, while obstacles, links
 * and the link placer change the ways after a bake. Expected numbers follow from the box sizes and
 * a clearance of about 0.4 that the mesh keeps from walls.
 */
using Engine.Testing;

namespace Engine.Tests;

public sealed class NavMeshTests
{
    /// <summary>
    /// One path object serves all searches. Each calculation overwrites its status, corners and
    /// length, so assertions on it must come before the next `Find`.
    /// </summary>
    private readonly NavPath _path = new();
    private Stage _stage = null!;
    private SceneObject _root = null!;

    /// <summary>
    /// The stage is made before the root that lives in it. Each test gets a new pair, so no solids
    /// or links carry over from the test before.
    /// </summary>
    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        _root = new SceneObject("stage");
    }

    [TearDown]
    public void End() => _stage.Dispose();

    /// <summary>
    /// Hangs the collider below `_root`, the object whose surface is baked. `at` is the middle of
    /// the box, not its foot: a height of 2 at y 1 stands on the floor.
    /// </summary>
    private BoxCollider Box(Vector3 at, Vector3 size)
    {
        BoxCollider box = Solids.Box("box", at, size);
        box.Transform.SetParent(_root.Transform);
        return box;
    }

    /// <summary>40 x 40, its top at height 0.</summary>
    private void Floor() => Box(new Vector3(0, -0.5f, 0), new Vector3(40, 1, 40));

    /// <summary>
    /// Takes the surface already on `_root` if there is one. A test can therefore add a
    /// `NavSurface` with its own settings first, and a second call bakes the same surface anew.
    /// </summary>
    private NavSurface Build()
    {
        NavSurface surface = _root.GetOrAddComponent<NavSurface>();
        surface.Build();
        return surface;
    }

    /// <summary>
    /// The default mask of -1 has all bits set and so admits all areas. Corners and length are read
    /// from `_path` afterwards.
    /// </summary>
    private PathStatus Find(Vector3 from, Vector3 to, int mask = -1)
    {
        NavMesh.CalculatePath(from, to, mask, _path);
        return _path.Status;
    }

    private static readonly Vector3 s_left = new(-5, 0, 0), s_right = new(5, 0, 0);

    /// <summary>
    /// The ends lie 29 apart in x and 25 in z, so the straight way is sqrt(841 + 625) = 38.29. Two
    /// corners mean start and end with no bend at the seams of the mesh.
    /// </summary>
    [Test]
    public void A_free_way_is_straight()
    {
        Floor();
        Build();
        Assert.That(Find(new Vector3(-15, 0, -12), new Vector3(14, 0, 13)), Is.EqualTo(PathStatus.Complete));
        Assert.That(_path.Corners.Length, Is.EqualTo(2));
        Assert.That(_path.Length, Is.EqualTo(38.29f).Within(0.01f));
    }

    /// <summary>
    /// The wall spans z -20 to 10 and so touches one rim of the floor, which leaves the end at z 10
    /// as the sole way round.
    /// </summary>
    [Test]
    public void A_way_leads_round_a_wall_and_hardly_farther_than_needed()
    {
        Floor();
        Box(new Vector3(0, 1, -5), new Vector3(1, 2, 30));                  // it ends at z 10
        Build();
        Assert.That(Find(s_left, s_right), Is.EqualTo(PathStatus.Complete));
        // Two equal legs and a piece past the wall's end, all 0.4 clear of it. A leg runs 5 - 0.5
        // - 0.4 = 4.1 in x and 10 + 0.4 in z, about 11.18 long; the middle piece is twice 0.9.
        // Together that is 24.16.
        float shortest = 2 * MathF.Sqrt(4.1f * 4.1f + 10.4f * 10.4f) + 1.8f;
        Assert.That(_path.Length, Is.EqualTo(shortest).Within(3).Percent);
    }

    /// <summary>
    /// Same wall as in the test before, whose way is about 24.16 long. A limit of 20 gives no way
    /// at all, not a partial one; 25 is just enough.
    /// </summary>
    [TestCase(20, PathStatus.Invalid)]
    [TestCase(25, PathStatus.Complete)]
    public void No_way_is_looked_for_that_is_longer_than_told(float farthest, PathStatus status)
    {
        Floor();
        Box(new Vector3(0, 1, -5), new Vector3(1, 2, 30));
        Build();
        NavMesh.CalculatePath(s_left, s_right, -1, _path, farthest);        // 24 long
        Assert.That(_path.Status, Is.EqualTo(status));
    }

    /// <summary>
    /// The wall cuts the floor over its whole depth. Its near face is at x 4.5, so the closest
    /// reachable point to the goal is near (4.1, 0, 3), and the partial way must end there. A start
    /// 30 above the floor finds no mesh to stand on, which gives an invalid status and an empty
    /// corner array, not leftovers of the search before.
    /// </summary>
    [Test]
    public void What_cannot_be_reached_is_approached_and_what_is_off_the_mesh_gives_no_way()
    {
        Floor();
        Box(new Vector3(5, 1, 0), new Vector3(1, 2, 40));
        Build();
        Assert.That(Find(s_left, new Vector3(10, 0, 3)), Is.EqualTo(PathStatus.Partial));
        Assert.That(Vector3.Distance(_path.Corners[^1], new Vector3(4, 0, 3)), Is.LessThan(0.5f));
        Assert.That(Find(new Vector3(-5, 30, 0), s_left), Is.EqualTo(PathStatus.Invalid));
        Assert.That(_path.Corners.Length, Is.Zero);
    }

    /// <summary>
    /// The box face is at x 1, so the mesh begins near 1.4. A point at 1.2 is moved out to that
    /// rim. From the middle of the box the rim is farther than 0.9, and so is the top at height 2,
    /// so the second search finds nothing.
    /// </summary>
    [Test]
    public void The_mesh_keeps_the_radius_from_walls()
    {
        Floor();
        Box(new Vector3(0, 1, 0), new Vector3(2, 2, 2));
        Build();
        Assert.That(NavMesh.SamplePosition(new Vector3(1.2f, 0, 0), out Vector3 found, 1), Is.True);
        Assert.That(found.X, Is.InRange(1.3f, 1.6f));
        Assert.That(NavMesh.SamplePosition(default, out _, 0.9f), Is.False);
    }

    /// <summary>
    /// Each obstacle crosses the whole floor, so both ends lie on the mesh but in separate parts,
    /// and the status is partial. They are shapes a coarse grid could miss: a box 0.04 thick, a
    /// sheet without thickness, a ceiling that leaves 1.2 of height, and a row of balls at a
    /// spacing of 1.
    /// </summary>
    [TestCase("thin box")]
    [TestCase("sheet")]
    [TestCase("low ceiling")]
    [TestCase("boulders")]
    public void These_are_not_walked_through(string obstacle)
    {
        Floor();
        if (obstacle == "thin box") Box(new Vector3(0.03f, 1, 0), new Vector3(0.04f, 2, 40));
        else if (obstacle == "low ceiling") Box(new Vector3(0, 1.4f, 0), new Vector3(2, 0.4f, 40));
        else if (obstacle == "sheet")
            Solids.Mesh("sheet", [new(0, 0, -25), new(0, 0, 25), new(0, 2, 25), new(0, 2, -25)], [0, 1, 2, 0, 2, 3]).Transform.SetParent(_root.Transform);
        else
            for (int z = -20; z <= 20; z++) Solids.Ball("boulder", new Vector3(0, 0.5f, z), 1).Transform.SetParent(_root.Transform);
        Build();
        Assert.That(Find(s_left, s_right), Is.EqualTo(PathStatus.Partial));
    }

    /// <summary>
    /// The block reaches from x 6 to 14 with its top at 2, and the ramp climbs to its near side
    /// from x 0. The start is beside the block, about 10.2 from the goal in a straight line, so a
    /// length above 15 proves the way went round by the ramp and not up the side.
    /// </summary>
    [TestCase(false)]
    [TestCase(true)]
    public void A_ramp_is_walked_and_a_cliff_is_not(bool isMesh)
    {
        Floor();
        Box(new Vector3(10, 1, 0), new Vector3(8, 2, 8));
        // Both kinds give the same walking face from (0, 0) to (6, 2), an angle of atan(2 / 6) =
        // 18.435 degrees. The middle of the tilted box is set half a thickness below that face:
        // (3.158 - 0.158, 0.526 + 0.474) is (3, 1), the middle of the ramp.
        if (isMesh) Solids.Mesh("ramp", [new(0, 0, -1.5f), new(0, 0, 1.5f), new(6, 2, 1.5f), new(6, 2, -1.5f)], [0, 1, 2, 0, 2, 3]).Transform.SetParent(_root.Transform);
        else Box(new Vector3(3.158f, 0.526f, 0), new Vector3(7, 1, 3)).Transform.EulerAngles = new Vector3(0, 0, 18.435f);
        Build();
        Assert.That(Find(new Vector3(10, 0, 10), new Vector3(10, 2, 0)), Is.EqualTo(PathStatus.Complete));
        Assert.That(_path.Length, Is.GreaterThan(15));
    }

    /// <param name="foot">0 is the middle of a place of the grid</param>
    [TestCase(-0.15f)]
    [TestCase(-0.005f)]
    public void Solid_stairs_are_walked_wherever_their_thin_end_lies(float foot)
    {
        Floor();
        Box(new Vector3(8, 1, 0), new Vector3(8, 2, 8));
        // A wedge with a sloping face and a flat underside at height 0, so near `foot` the two
        // faces lie almost on each other and on the floor.
        Vector3[] corners = [new(foot, 0, -1.5f), new(foot, 0, 1.5f), new(4, 2, 1.5f), new(4, 2, -1.5f), new(4, 0, 1.5f), new(4, 0, -1.5f)];
        Solids.Mesh("stairs", corners, [0, 1, 2, 0, 2, 3, 0, 4, 1, 0, 5, 4]).Transform.SetParent(_root.Transform);
        // Added before `Build`, which then picks up this surface with its settings. The face rises
        // about 2 in 4, or 0.17 per cell of 0.333, which stays below the step height of 0.2; its
        // angle of roughly 26 degrees stays below 30.
        NavSurface surface = _root.AddComponent<NavSurface>();
        (surface.Cell, surface.StepHeight, surface.Slope) = (0.333f, 0.2f, 30);
        Build();
        Assert.That(Find(new Vector3(-10, 0, 0), new Vector3(8, 2, 0)), Is.EqualTo(PathStatus.Complete));
    }

    /// <summary>
    /// The bridge fills heights 2.8 to 3.2 over the whole depth, so the way across must pass
    /// beneath it. The sample within 1 of height 3 can reach the top at 3.2 but not the floor,
    /// which shows that both layers exist at the same x and z.
    /// </summary>
    [Test]
    public void Under_a_bridge_there_are_two_layers()
    {
        Floor();
        Box(new Vector3(0, 3, 0), new Vector3(4, 0.4f, 40));
        Build();
        Assert.That(Find(s_left, s_right), Is.EqualTo(PathStatus.Complete));
        Assert.That(NavMesh.SamplePosition(new Vector3(0, 3, 0), out Vector3 found, 1) && found.Y > 3, Is.True);
    }

    /// <summary>
    /// The pillars form a wall at x 0 with one gap from z 1.5 to 2.5. With 0.4 kept free on both
    /// sides just 0.2 of that gap remains, so losing a single cell to rounding would close it. A
    /// cell of 1/3 divides a block evenly.
    /// </summary>
    [Test]
    public void A_way_of_one_block_stays_open_on_blocks()
    {
        Box(new Vector3(-0.5f, 0.5f, -0.5f), new Vector3(16, 1, 16));
        for (int z = -8; z < 8; z++)
            if (z != 2) Box(new Vector3(0, 2, z), new Vector3(1, 2, 1));
        _root.AddComponent<NavSurface>().Cell = 1 / 3f;
        Build();
        Assert.That(Find(new Vector3(-4, 1, -4), new Vector3(4, 1, -4)), Is.EqualTo(PathStatus.Complete));
    }

    /// <summary>
    /// The wall is no solid of the baked tree; it cuts the finished mesh. The straight way is 10
    /// long, so more than 12 means a detour, both at once and after a new bake. Moved to z 12 it
    /// frees the line again and blocks its new place, without another `Build`. Destroying it gives
    /// that ground back.
    /// </summary>
    [Test]
    public void An_obstacle_cuts_the_mesh_follows_its_object_and_goes()
    {
        Floor();
        Build();
        NavObstacle wall = new SceneObject("wall") { Transform = { Position = new Vector3(0, 1, 0), EulerAngles = new Vector3(0, 20, 0) } }.AddComponent<NavObstacle>();
        wall.Size = new Vector3(1, 2, 10);
        Assert.That(Find(s_left, s_right), Is.EqualTo(PathStatus.Complete));
        Assert.That(_path.Length, Is.GreaterThan(12));
        Build();
        Find(s_left, s_right);
        Assert.That(_path.Length, Is.GreaterThan(12), "a new mesh is cut too");
        wall.Transform.Position = new Vector3(0, 1, 12);
        Find(s_left, s_right);
        Assert.That(_path.Corners.Length, Is.EqualTo(2));
        Assert.That(NavMesh.SamplePosition(new Vector3(0, 0, 12), out _, 0.5f), Is.False);
        EngineObject.DestroyNow(wall.SceneObject);
        Assert.That(NavMesh.SamplePosition(new Vector3(0, 0, 12), out _, 0.5f), Is.True);
    }

    /// <summary>
    /// Three strips meet at x -2 and 2, and the middle one carries the area. With the mask for all,
    /// "Fly" ground can be crossed but "Not Walkable" ground cannot.
    /// </summary>
    [TestCase("Fly", PathStatus.Complete)]
    [TestCase("Not Walkable", PathStatus.Partial)]
    public void Ground_with_an_area_is_for_those_who_may_walk_there(string area, PathStatus forAll)
    {
        Box(new Vector3(-11, -0.5f, 0), new Vector3(18, 1, 40));
        Box(new Vector3(0, -0.5f, 0), new Vector3(4, 1, 40)).SceneObject.AddComponent<NavArea>().Area = NavMesh.AreaFromName(area);
        Box(new Vector3(11, -0.5f, 0), new Vector3(18, 1, 40));
        Build();
        Assert.That(Find(s_left, s_right), Is.EqualTo(forAll));
        // Clears the one bit of this area and keeps the others. The middle strip then counts as
        // missing: no way crosses it, and a sample at its centre, 2 away from other ground, finds
        // nothing within 1.
        int others = ~(1 << NavMesh.AreaFromName(area));
        Assert.That(Find(s_left, s_right, others), Is.EqualTo(PathStatus.Partial));
        Assert.That(NavMesh.SamplePosition(default, out _, 1, others), Is.False);
    }

    /// <summary>
    /// The upper ground ends at x -1 with its top at 0, the lower begins at x 1 with its top at -3.
    /// The mesh is baked without links, and the returned placer adds them when `Generate` is
    /// called.
    /// </summary>
    private NavLinkPlacer BuildLedge()
    {
        Box(new Vector3(-10, -0.5f, 0), new Vector3(18, 1, 20));
        Box(new Vector3(10, -3.5f, 0), new Vector3(18, 1, 20));
        Build();
        return _root.AddComponent<NavLinkPlacer>();
    }

    /// <summary>
    /// A drop of 3 can be jumped down but not up, so the links work one way. The searches before
    /// `Generate` and after `Clear` show that nothing else joins the two levels.
    /// </summary>
    [Test]
    public void Placed_links_lead_down_a_high_ledge_but_not_up()
    {
        NavLinkPlacer placer = BuildLedge();
        Vector3 up = new(-5, 0, 0), down = new(5, -3, 0);
        Assert.That(Find(up, down), Is.EqualTo(PathStatus.Partial));
        placer.Generate();
        Assert.That(Find(up, down), Is.EqualTo(PathStatus.Complete));
        Assert.That(Find(down, up), Is.EqualTo(PathStatus.Partial));
        placer.Clear();
        Assert.That(Find(up, down), Is.EqualTo(PathStatus.Partial));
    }

    /// <summary>
    /// The fence stands in the gap at x 0, higher and longer than both levels, so no jump gets past
    /// it. `Barriers` must be set before `Generate`, which tests the jumps against those layers.
    /// </summary>
    [Test]
    public void Nobody_jumps_through_a_barrier()
    {
        NavLinkPlacer placer = BuildLedge();
        var fence = new SceneObject("fence") { Layer = LayerMask.NameToLayer("StageCollider") };
        fence.AddComponent<BoxCollider>().Size = new Vector3(0.4f, 40, 100);
        placer.Barriers = LayerMask.Of("StageCollider");
        placer.Generate();
        Assert.That(Find(new Vector3(-5, 0, 0), new Vector3(5, -3, 0)), Is.EqualTo(PathStatus.Partial));
    }

    [Test]
    public void A_link_joins_both_ways_only_for_those_of_its_area_and_looks_for_its_ends_when_told()
    {
        BuildLedge();
        Vector3 up = new(-5, 0, 0), down = new(5, -3, 0);
        var start = new SceneObject("start") { Transform = { Position = new Vector3(-2, 0, 5) } };
        var end = new SceneObject("end") { Transform = { Position = new Vector3(2, -3, 5) } };
        var holder = new SceneObject("link");
        // The holder stays inactive until ends and area are set, so the link comes alive with all
        // its values.
        holder.SetActive(false);
        NavLink link = holder.AddComponent<NavLink>();
        (link.Start, link.End, link.Area) = (start.Transform, end.Transform, NavMesh.AreaFromName("Fly"));
        holder.SetActive(true);
        Assert.That(Find(up, down), Is.EqualTo(PathStatus.Complete));
        Assert.That(Find(down, up), Is.EqualTo(PathStatus.Complete));
        Assert.That(Find(up, down, ~(1 << NavMesh.AreaFromName("Fly"))), Is.EqualTo(PathStatus.Partial));
        // Moving an end has no effect by itself: the next search still uses the old place. After
        // `UpdatePositions` the end hangs 9 above the upper ground, finds no mesh, and the link
        // joins nothing.
        end.Transform.Position = new Vector3(2, 9, 5);
        Assert.That(Find(up, down), Is.EqualTo(PathStatus.Complete));
        link.UpdatePositions();
        Assert.That(Find(up, down), Is.EqualTo(PathStatus.Partial));
    }

    /// <summary>
    /// The link leads from its holder at x -20, as no start is set, to x 40, and counts as 2. From
    /// -30 to 45 that is 10 + 2 + 5 = 17 instead of 75. Back again it is closed, so the full 75 are
    /// walked. From -30 to 0 it would cost 10 + 2 + 40 = 52, so the direct 30 wins.
    /// </summary>
    [Test]
    public void A_short_cut_is_taken_where_it_helps_and_counts_for_its_own_length()
    {
        Box(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 10));
        Build();
        var end = new SceneObject("end") { Transform = { Position = new Vector3(40, 0, 0) } };
        var holder = new SceneObject("link") { Transform = { Position = new Vector3(-20, 0, 0) } };
        holder.SetActive(false);
        NavLink link = holder.AddComponent<NavLink>();
        (link.End, link.Length, link.BothWays) = (end.Transform, 2, false);
        holder.SetActive(true);
        foreach ((float from, float to, float length) in new[] { (-30f, 45f, 17f), (45f, -30f, 75f), (-30f, 0f, 30f) })
        {
            NavMesh.CalculatePath(new Vector3(from, 0, 0), new Vector3(to, 0, 0), -1, _path);
            Assert.That(_path.Length, Is.EqualTo(length).Within(0.3f), $"from {from} to {to}");
        }
    }
}
