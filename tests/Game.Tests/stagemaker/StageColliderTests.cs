using static Game.Tests.StageTables;

namespace Game.Tests;

/// <summary>Few boxes in place of thousands of blocks: they cover the same space.</summary>
public sealed class StageColliderTests
{
    private TableStage _stage = null!;
    private KyBlockMap _map = null!;
    private long _id;

    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        Load();
        _map = new KyBlockMap();
        _id = 0;
    }

    [TearDown]
    public void End() => _stage.Dispose();

    private void Put(int piece, IEnumerable<(int X, int Y, int Z)> cells)
    {
        foreach ((int x, int y, int z) in cells) _map.PutBlock(piece, ++_id, new GridPos(x, y, z), 0);
    }

    private static IEnumerable<(int, int, int)> Floor(int width, int depth) =>
        from x in Enumerable.Range(0, width) from z in Enumerable.Range(0, depth) select (x, 0, z);

    private static IEnumerable<GridPos> CellsOf(Vector3 center, Vector3 size)
    {
        Vector3 low = center - size / 2 + new Vector3(0.5f, 0, 0.5f);
        return from x in Enumerable.Range(0, (int)size.X)
               from z in Enumerable.Range(0, (int)size.Z)
               select new GridPos((int)MathF.Round(low.X) + x, (int)MathF.Round(low.Y), (int)MathF.Round(low.Z) + z);
    }

    [TestCase(10, 10, 1)]
    [TestCase(32, 3, 1)]
    [TestCase(40, 40, 4)]
    public void A_floor_is_a_few_boxes(int width, int depth, int boxes)
    {
        Put(Ground, Floor(width, depth));
        List<KyStageMakerGroundCollisionItem> made = KyStageMakerCombineMesh._combineGroundCollider(_map.Clone());
        Assert.That(made, Has.Count.EqualTo(boxes));
        Assert.That(made.SelectMany(static box => CellsOf(box.center, box.size)),
            Is.EquivalentTo(_map.GetBlockMap().Values.Select(static block => block.gpos)));
    }

    [Test]
    public void Any_floor_is_covered_once()
    {
        var random = new Random(7);
        Put(Ground, Floor(20, 20).Where(_ => random.Next(4) > 0).Select(cell => (cell.Item1, random.Next(2), cell.Item3)));
        List<KyStageMakerGroundCollisionItem> made = KyStageMakerCombineMesh._combineGroundCollider(_map.Clone());
        Assert.That(made.SelectMany(static box => CellsOf(box.center, box.size)),
            Is.EquivalentTo(_map.GetBlockMap().Values.Select(static block => block.gpos)));
        Assert.That(made, Has.Count.LessThan(_map.GetBlockMap().Count));
    }

    [Test]
    public void Nobody_gets_over_an_outer_wall_but_what_flies_does()
    {
        Put(Wall, [(0, 0, 0)]);
        Put(Ground, [(0, 4, 0)]);
        int[,]? heights = null;
        _map.calcHightMap(ref heights);
        Assert.That(KyStageMakerCombineMesh._combineWallCollider(_map.Clone(), heights), Is.EqualTo(new[]
        {
            new KyStageMakerWallCollisionItem(new Vector3(0, 2, 0), new Vector3(1, 4, 1), true),
            new KyStageMakerWallCollisionItem(new Vector3(0, 0.5f, 0), Vector3.One, false),
        }));
    }

    [Test]
    public void A_wall_among_higher_ones_is_an_inner_one()
    {
        Put(Ground, Floor(3, 3).Select(static cell => (cell.Item1 - 1, 0, cell.Item3 - 1)));
        Put(Wall, [(0, 1, 0)]);
        int[,]? heights = null;
        _map.calcHightMap(ref heights);
        Assert.That(KyStageMakerCombineMesh._combineWallCollider(_map.Clone(), heights).Select(static wall => wall.isOuterWall),
            Is.EqualTo(new[] { false }));
    }

    [Test]
    public void The_stage_is_closed_on_all_sides()
    {
        Put(Ground, [(0, 0, 0)]);
        int[,]? heights = null;
        _map.calcHightMap(ref heights);
        List<KyStageMakerOutsideCollisionItem> made = KyStageMakerCombineMesh._combineOutsideCollider(heights);
        Assert.That(made.Select(static box => box.center),
            Is.EquivalentTo((Vector3[])[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ]));
        Assert.That(made, Has.All.Matches<KyStageMakerOutsideCollisionItem>(static box => box.size == new Vector3(1, 256, 1)));
    }

    [Test]
    public void Pieces_without_a_body_at_this_time_of_day_are_left_out_of_the_merged_stage()
    {
        Put(Ground, [(0, 0, 0)]);
        Put(Wall, [(0, 1, 0)]);
        new SceneObject("Shapes").AddComponent<KyStageMakerStageItemMeshFactory>();
        Transform merged = new SceneObject("Merged").Transform;
        KyStageMakerCombineMesh.combineMesh(_map.Clone(), merged);
        Assert.That(merged.ChildCount, Is.Zero);
    }
}
