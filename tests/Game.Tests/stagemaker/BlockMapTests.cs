using static Game.Tests.StageTables;

namespace Game.Tests;

public sealed class BlockMapTests
{
    private TableStage _stage = null!;
    private KyBlockMap _map = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        Load();
        _map = new KyBlockMap();
    }

    [TearDown]
    public void End() => _stage.Dispose();

    [TestCase(-128, -128, -128, 0)]
    [TestCase(-127, -128, -127, 257)]
    [TestCase(-128, -127, -128, 65536)]
    [TestCase(127, 127, 127, 0xFFFFFF)]
    public void A_cell_has_one_key(int x, int y, int z, int key)
    {
        Assert.That(KyBlockMap.CalcPosKey(new GridPos(x, y, z)), Is.EqualTo(key));
        Assert.That(KyBlockMap.PosKeyToGridPos(key), Is.EqualTo(new GridPos(x, y, z)));
    }

    // The cells from and to.
    [TestCase(0, 0, 1, 0, 1)]
    [TestCase(1, 0, 1, -1, 0)]
    [TestCase(2, -1, 0, -1, 0)]
    [TestCase(3, -1, 0, 0, 1)]
    public void A_piece_of_even_width_turns_about_its_cell(int dir, int left, int right, int near, int far)
    {
        _map.PutBlock(Plate, 1, default, dir);
        GridPos[] cells = [.. _map.GetBlockMapWithPosKey().Values.Select(static block => block.gpos)];
        Assert.That(cells, Is.EquivalentTo((GridPos[])[new(left, 0, near), new(right, 0, near), new(left, 0, far), new(right, 0, far)]));
    }

    [Test]
    public void Taken_cells_stay_with_their_piece_and_the_inside_of_a_large_one_is_free()
    {
        Assert.That(_map.PutBlock(Cube, 1, default, 0)!.extendItems.Count(static part => part is not null), Is.EqualTo(25));
        Assert.That(_map.PutBlock(Ground, 2, new GridPos(1, 2, 1), 0), Is.Null);
        Assert.That(_map.PutBlock(Unregistered, 2, new GridPos(9, 0, 0), 0), Is.Null);
        Assert.That(_map.ItemTypeCounts[0], Is.EqualTo(1));
        Assert.That(_map.PutBlock(Ground, 2, new GridPos(0, 1, 0), 0), Is.Not.Null);
        _map.RemoveBlock(1);
        Assert.That(_map.GetBlockMapWithPosKey(), Has.Count.EqualTo(1));
    }

    [Test]
    public void Ground_joins_all_ground_and_walls_join_their_like()
    {
        KyBlockMapItem ground = _map.PutBlock(Ground, 1, default, 0)!, wall = _map.PutBlock(Wall, 2, new GridPos(0, 5, 0), 0)!;
        _map.PutBlock(Marble, 3, new GridPos(1, 0, 0), 0);
        _map.PutBlock(Fence, 4, new GridPos(1, 5, 0), 0);
        _map.PutBlock(Wall, 5, new GridPos(0, 5, 1), 0);
        // Its nearest cell to the ground is not the one that it was put into.
        _map.PutBlock(Plate, 6, new GridPos(-2, 0, 0), 0);
        _map.updateConnectionState(true);
        Assert.That(ground.connectBit, Is.EqualTo(BlockConnectionStateBit.RIGHT));
        Assert.That(_map.CalcBlockConnectionStateBitXZ(ground), Is.EqualTo(BlockConnectionStateBit.LEFT_RIGHT));
        Assert.That(wall.connectBit, Is.EqualTo(BlockConnectionStateBit.FRONT));
    }

    [Test]
    public void Whoever_stands_around_a_removed_piece_looks_again()
    {
        var told = new List<string>();
        void Put(int id, int x, int y)
        {
            KyBlockMapItem block = _map.PutBlock(Ground, id, new GridPos(x, y, 0), 0)!;
            block.changeConnectStateHandler = item => told.Add($"{item.stageItemUniqueId} changed");
            block.changeNearBlockHandler = item => told.Add($"{item.stageItemUniqueId} near");
        }
        Put(1, 0, 0);
        Put(2, 1, 0);
        Put(3, 2, 1);
        Put(4, 3, 0);
        _map.updateConnectionState(true);
        told.Clear();
        _map.RemoveBlock(2);
        _map.updateConnectionState(true);
        Assert.That(told, Is.EquivalentTo(new[] { "1 changed", "1 near", "3 near" }));
    }

    [Test]
    public void A_column_is_as_high_as_its_lowest_piece()
    {
        _map.PutBlock(Ground, 1, new GridPos(0, 4, 0), 0);
        _map.PutBlock(Ground, 2, new GridPos(0, 2, 0), 0);
        _map.PutBlock(Ground, 3, new GridPos(1, 2, 0), 0);
        _map.PutBlock(Flowers, 4, new GridPos(1, 3, 0), 0);
        int[,]? heights = null;
        _map.calcHightMap(ref heights);
        Assert.That((heights[128, 128], heights[128, 129], heights[128, 130]), Is.EqualTo((130, 0, 256)));
    }
}
