/*
 * Times the building of a navigation mesh, the placing of its links and the search for ways, on
 * two stages. Hills makes a wavy triangle mesh with boxes on it, Blocks a flat floor of slabs with
 * random boxes; both hand their root to Build, which does the timing. Every build starts with
 * Loop.Reset, so the stage of the third build is the one that Ways then searches. The random
 * numbers have fixed seeds, which makes runs comparable.
 */
using System.Diagnostics;
using System.Numerics;

namespace Engine.Bench;

/// <summary>Building the navigation mesh of a modelled stage and of a large player-made one, and finding ways on them.</summary>
internal static class NavigationBench
{
    private const int Cells = 158;
    private static readonly NavPath s_path = new();

    public static void Run()
    {
        for (int i = 0; i < 3; i++) Hills(isTold: i == 2);      // the first ones wait for the compiler
        // Reach is half the side of the square from which places are drawn: 28 stays inside the
        // hills' edge at 30, and 120 below stays inside the blocks' edge at 128.
        Ways("60 x 60 hills", 28, 0);
        for (int i = 0; i < 3; i++) Blocks(isTold: i == 2);
        Ways("256 x 256 blocks", 120, 0.5f);
        Loop.Reset();
    }

    private static void Hills(bool isTold)
    {
        Loop.Reset();
        var corners = new MeshVertex[(Cells + 1) * (Cells + 1)];
        for (int i = 0; i < corners.Length; i++)
        {
            // Corners lie row by row, 159 to a row. Corner 0 is at x = -30 and corner 158 at x =
            // 30; corner 159 starts the next row in z. The 60f comes before the division, so the
            // spacing isn't cut to whole numbers.
            float x = i % (Cells + 1) * 60f / Cells - 30, z = i / (Cells + 1) * 60f / Cells - 30;
            corners[i].Position = new Vector3(x, MathF.Sin(x * 0.3f) * MathF.Cos(z * 0.25f) * 0.8f, z);
        }
        int[] indices = [.. Enumerable.Range(0, Cells * Cells).SelectMany(static i =>
        {
            // A row has one corner more than it has cells, so the cell number can't serve as the
            // corner number: cell 158, the first of the second row, starts at corner 159. Each
            // cell gives two triangles, 49,928 in all.
            int a = i / Cells * (Cells + 1) + i % Cells;
            return new[] { a, a + Cells + 1, a + 1, a + 1, a + Cells + 1, a + Cells + 2 };
        })];
        var mesh = new Mesh();
        mesh.Set(corners, indices);
        var root = new SceneObject("stage");
        root.AddComponent<MeshCollider>().SharedMesh = mesh;
        for (int i = 0; i < 60; i++) Box(root, new Vector3(i * 17 % 50 - 25, 1, i * 31 % 50 - 25), new Vector3(2, 3, 1));
        Build(root, 0.2f, $"building 60 x 60, {indices.Length / 3} triangles", isTold);
    }

    private static void Blocks(bool isTold)
    {
        Loop.Reset();
        var random = new Random(1);
        var root = new SceneObject("stage");
        // Eight by eight slabs of 32 units cover -128 to 128, and their tops lie at height 0. With
        // the 5577 boxes below that makes the 5641 of the title.
        for (int i = 0; i < 64; i++) Box(root, new Vector3(i % 8 * 32 - 112, -0.5f, i / 8 * 32 - 112), new Vector3(32, 1, 32));
        for (int i = 0; i < 5577; i++)
        {
            // The upper bound is exclusive, so heights are 1, 2 or 3; a centre at half the height
            // stands the box on the floor.
            float height = random.Next(1, 4);
            Box(
                root,
                new Vector3(random.Next(-127, 127) + 0.5f, height / 2, random.Next(-127, 127) + 0.5f),
                new Vector3(1, height, random.Next(1, 4)));
        }
        Build(root, 1 / 3f, "building 256 x 256, 5641 boxes", isTold);
    }

    private static void Build(SceneObject root, float cell, string what, bool isTold)
    {
        NavSurface surface = root.AddComponent<NavSurface>();
        surface.Cell = cell;
        Physics.RayCast(default, Vector3.UnitY, out _);         // colliders are placed by the first query
        long start = Stopwatch.GetTimestamp();
        surface.Build();
        if (isTold) Console.WriteLine($"{what,-60} {Stopwatch.GetElapsedTime(start).TotalMilliseconds,8:0} ms");
        NavLinkPlacer placer = root.AddComponent<NavLinkPlacer>();
        start = Stopwatch.GetTimestamp();
        placer.Generate();
        if (isTold) Console.WriteLine($"{"  placing its links",-60} {Stopwatch.GetElapsedTime(start).TotalMilliseconds,8:0} ms");
    }

    private static void Ways(string where, float reach, float height)
    {
        var random = new Random(3);
        Measure.Step($"  a way across {where}", () => NavMesh.CalculatePath(Spot(reach, default), Spot(reach, default), -1, s_path));
        Measure.Step("  a way of up to 12 units", () =>
        {
            // Starting 12 further in keeps the goal within reach: 28 - 12 = 16, and 16 + 12 = 28,
            // before the start is moved onto the mesh. Without mesh within 3 units no way is
            // searched.
            Vector3 from = Spot(reach - 12, default);
            if (NavMesh.SamplePosition(from, out from, 3)) NavMesh.CalculatePath(from, Spot(12, from), -1, s_path);
        });

        Vector3 Spot(float size, Vector3 around) =>
            around + new Vector3((random.NextSingle() * 2 - 1) * size, height, (random.NextSingle() * 2 - 1) * size);
    }

    private static void Box(SceneObject root, Vector3 at, Vector3 size)
    {
        var box = new SceneObject("box") { Transform = { Position = at } };
        box.Transform.SetParent(root.Transform);
        box.AddComponent<BoxCollider>().Size = size;
    }
}
