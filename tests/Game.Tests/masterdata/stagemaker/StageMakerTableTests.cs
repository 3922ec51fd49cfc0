namespace Game.Tests;

public sealed class StageMakerTableTests
{
    private TableStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new TableStage();

    [TearDown]
    public void End() => _stage.Dispose();

    private static KyMasterDataStageMakerItem Items(params KyMasterDataStageMakerItemRecord[] rows) =>
        TableStage.Ready<KyMasterDataStageMakerItem, KyMasterDataStageMakerItemList, KyMasterDataStageMakerItemRecord>(rows);

    // Offered under heading 1 are 12, 10, 11; under heading 2 there is 20 alone; 13 is hidden.
    [TestCase(10, 11, 12)]
    [TestCase(11, 12, 10)]
    [TestCase(12, 10, 11)]
    [TestCase(20, 20, 20)]
    [TestCase(13, null, null)]
    [TestCase(99, null, null)]
    public void Pieces_of_one_heading_form_a_ring(int id, int? next, int? previous)
    {
        KyMasterDataStageMakerItem items = Items(
            new() { id = 10, display_category = 1, display_order = 5 }, new() { id = 20, display_category = 2 }, new() { id = 11, display_category = 1, display_order = 5 },
            new() { id = 12, display_category = 1, display_order = 3 }, new() { id = 13, display_category = 1, display_order = 4, is_display = 0 });
        Assert.That((items.GetNextRecordOfCategoryById(id)?.id, items.GetPrevRecordOfCategoryById(id)?.id), Is.EqualTo((next, previous)));
    }

    [Test]
    public void Pieces_have_a_mesh_for_each_time_of_day()
    {
        KyMasterDataStageMakerItemRecord item =
            Items(new KyMasterDataStageMakerItemRecord { mesh_morning = "m", mesh_daytime = "d", mesh_evening = "e" }).GetRecordList()[0];
        Assert.That(new[] { 0, 1, 2, 3, 4, -1 }.Select(item.GetMeshTemplatePath), Is.EqualTo(new[]
        {
            "StageMaker/StageItemMesh/m", "StageMaker/StageItemMesh/d", "StageMaker/StageItemMesh/e", "", "StageMaker/StageItemMesh/d", "StageMaker/StageItemMesh/d",
        }));
    }

    [TestCase(0, 194)]
    [TestCase(1, 144)]
    [TestCase(2, 8)]
    [TestCase(3, 128)]
    [TestCase(4, 1)]
    [TestCase(5, 194)]
    public void The_kind_of_a_piece_says_where_it_may_stand(int rule, int conditions)
    {
        KyMasterDataStageMakerItem items = Items(new KyMasterDataStageMakerItemRecord { id = 8, stage_item_type = 3 });
        Assert.That(items.GetStageItemTypeRecord(8), Is.Null);
        TableStage.Ready<KyMasterDataStageMakerItemType, KyMasterDataStageMakerItemTypeList, KyMasterDataStageMakerItemTypeRecord>(
            new KyMasterDataStageMakerItemTypeRecord { stage_item_type = 3, put_conditions = rule });
        Assert.That((int)items.GetStageItemTypeRecord(8)!.GetPutConditions(), Is.EqualTo(conditions));
    }

    [Test]
    public void Tags_have_texts_once_they_are_initialized_also_after_a_reload()
    {
        KyMasterDataStageMakerTag tags = new SceneObject("Tags").AddComponent<KyMasterDataStageMakerTag>();
        tags.Initialize();
        for (int cost = 2; cost < 4; cost++)
        {
            tags.Clear();
            tags.SetMasterDataObject(new KyMasterDataStageMakerTagList { recordList = [new KyMasterDataStageMakerTagRecord { id = 1, cost = cost }] });
            Assert.That(tags.GetRecordById(1)!.Text, Is.Null);
            tags.Initialize();
            Assert.That(tags.GetRecordById(1)!.Text, Does.StartWith("#"));
            Assert.That(tags.GetRecordById(1)!.Cost, Is.EqualTo(cost));
        }
    }
}
