namespace Game.Tests;

public sealed class DecorationTests
{
    private TableStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new TableStage();

    [TearDown]
    public void End() => _stage.Dispose();

    [Test]
    public void Unknown_icons_have_no_picture()
    {
        KyMasterDataExItemIcon icons = TableStage.Ready<KyMasterDataExItemIcon, KyMasterDataExItemIconList, KyMasterDataExItemIconRecord>(
            new() { id = 3, file = "first" }, new() { id = 3, file = "second" });
        Assert.That((icons.Path(3), icons.Path(4)), Is.EqualTo(("Profile/Icon/first", "")));
    }

    [Test]
    public void Hidden_emblems_cannot_be_chosen_but_stay_known()
    {
        KyMasterDataExItemGuildIcon icons = TableStage.Ready<KyMasterDataExItemGuildIcon, KyMasterDataExItemGuildIconList,
            KyMasterDataExItemGuildIconRecord>(
            new() { id = 1 }, new() { id = 2, hide = 1 }, new() { id = 3, hide = -1 });
        Assert.That(KyMasterDataExItemGuildIcon.GetAvailableRecordList().Select(static row => row.id), Is.EqualTo(new[] { 1, 3 }));
        Assert.That(KyMasterDataExItemGuildIcon.GetRecordById(2)!.RankFilePath(5), Is.EqualTo("Guild/Icon/GuildIconRank005"));
        icons.Clear();
        icons.SetMasterDataObject(new KyMasterDataExItemGuildIconList { recordList = [new KyMasterDataExItemGuildIconRecord { id = 4 }] });
        Assert.That(KyMasterDataExItemGuildIcon.GetAvailableRecordList().Select(static row => row.id), Is.EqualTo(new[] { 4 }));
    }

    [Test]
    public void Players_choose_only_some_of_the_tags_that_posts_can_have()
    {
        KyMasterDataExItemTweetTag tags = TableStage.Ready<KyMasterDataExItemTweetTag, KyMasterDataExItemTweetTagList,
            KyMasterDataExItemTweetTagRecord>(
            new() { id = 1 }, new() { id = 2, selectable = 1 }, new() { id = 3, selectable = 2 });
        Assert.That((tags.GetFilterRecords().Count, string.Join(' ', tags.GetSelectableRecords().Select(static row => row.id))),
            Is.EqualTo((3, "2 3")));
    }
}
