namespace Game.Tests;

/// <summary>How the tags of a stage fill their two lines.</summary>
public sealed class StageTagTests
{
    private TableStage _stage = null!;

    /// <summary>Tags whose ids are their widths, and a second one of each width ten times as high.</summary>
    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        KyMasterDataStageMakerTag tags = TableStage.Ready<KyMasterDataStageMakerTag, KyMasterDataStageMakerTagList,
            KyMasterDataStageMakerTagRecord>(
            [.. new[] { 1, 2, 3, 6, 10, 20, 30, 60 }.Select(static id => new KyMasterDataStageMakerTagRecord { id = id, cost = id < 10 ? id : id / 10 })]);
        tags.Initialize();
    }

    [TearDown]
    public void End() => _stage.Dispose();

    [TestCase("#Maze", 1)]
    [TestCase("#Mazes", 2)]
    [TestCase("#迷宮", 1)]
    [TestCase("#A B", 1)]
    [TestCase("#A B C", 2)]
    [TestCase("#aaaaaaaaaaaa", 2)]
    [TestCase("#aaaaaaaaaaaaa", 3)]
    [TestCase("#aaaaaaaaaaaaaaaaaaaa", 3)]
    [TestCase("#aaaaaaaaaaaaaaaaaaaaa", 6)]
    [TestCase("#ｱｱ", 1)]
    [TestCase("", 1)]
    public void Blanks_and_wide_characters_count_twice(string text, int cost) =>
        Assert.That(KyStageMakerTagUtility.GetCost(text), Is.EqualTo(cost));

    [TestCase("", 0)]
    [TestCase("99", 0)]
    [TestCase("1 6", 2)]
    [TestCase("3 30 6", 2)]
    [TestCase("6 60 1", 3)]
    public void Lists_make_room_for_the_lines_that_the_tags_fill(string tags, int lines) =>
        Assert.That(KyStageMakerTagUtility.GetLineCount(Ids(tags)), Is.EqualTo(lines));

    // A dash is an empty place, which takes one unit.
    [TestCase("3 6 2", "3 - - - 6", false)]
    [TestCase("6 3 2 1", "6 3 2 1", true)]
    [TestCase("- 3 - 2 - 6", "3 2 - 6", true)]
    [TestCase("3 99 6", "3 - - - 6", false)]
    [TestCase("3 2 1 6 10", "3 2 1 6", false)]
    [TestCase("2 3 20 30", "2 3 - 20 30", true)]
    public void Tags_keep_their_order_and_are_never_parted(string given, string laid, bool isWhole)
    {
        List<int> tags = Ids(given);
        Assert.That(KyStageMakerUiEditTagView.leftJustified(tags), Is.EqualTo(isWhole));
        Assert.That(tags, Has.Count.EqualTo(12));
        Assert.That(string.Join(' ', tags).Replace(" 0", " -").TrimEnd(' ', '-'), Is.EqualTo(laid));
    }

    private static List<int> Ids(string tags) =>
        [.. tags.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static id => id == "-" ? 0 : int.Parse(id))];
}
