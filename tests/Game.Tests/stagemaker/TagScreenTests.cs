using Engine.Ui;

namespace Game.Tests;

/// <summary>The choice of tags, at home.</summary>
public sealed class TagScreenTests
{
    // Tags by their widths; the second of a width has one more.
    private const int One = 101, Two = 201, Three = 301, Six = 601;

    private Collector _player = null!;
    private List<int>? _chosen;

    private static KyStageMakerUiEditTagView Screen => Collector.Screen<KyStageMakerUiEditTagView>();

    /// <summary>The widths of the chosen tags, and the free units before and between them.</summary>
    private static string Places => string.Join(' ', Screen.m_selectedTagList.DataSource
        .Where(static place => !place.IsHide).Select(static place => place.TagRecord is { } tag ? $"{tag.Cost}" : "-")).TrimEnd(' ', '-');

    [SetUp]
    public void GoHome() => (_player, _chosen) = (new Collector(), null);

    [TearDown]
    public void Leave() => _player.Dispose();

    private void Open(KyStageMakerUiEditTagView.Mode mode, params List<int> tags)
    {
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.STAGEMAKER);
        KyStageMakerViewManager.Instance.ShowEditStageTag(true, mode, tags, chosen => _chosen = chosen);
        _player.Walk("until EditTags/Submit\nwait 30");
    }

    [Test]
    public void New_tags_fill_the_first_gap_that_is_wide_enough_and_those_that_change_places_must_fit_again()
    {
        Open(KyStageMakerUiEditTagView.Mode.Edit, Three, Six, Two);
        Assert.That(Places, Is.EqualTo("3 - - - 6"), "the last one found no room");
        Screen.AddSelectedTag(Two);
        Screen.AddSelectedTag(One);
        Screen.AddSelectedTag(One + 1);
        Assert.That((Places, Screen.m_txtCost.Text), Is.EqualTo(("3 2 1 6", "（12 / 12）")));

        Screen.SwapSelectedTag(1, 3);
        Assert.That(Places, Is.EqualTo("3 2 1 6"), "3 - - - 6 would leave no room for the others");
        Screen.SwapSelectedTag(0, 3);
        Assert.That(Places, Is.EqualTo("6 2 1 3"));
        Screen.SwapSelectedTag(3, 0);
        Screen.RemoveSelectedTagByTagId(Two);
        Assert.That((Places, Screen.m_txtCost.Text), Is.EqualTo(("3 1 - - 6", "（10 / 12）")));
        _player.Walk("tap EditTags/Submit\nwait 20");
        Assert.That(_chosen, Is.EqualTo(new[] { Three, One, Six }));
    }

    [Test]
    public void Tags_are_chosen_moved_and_given_up_by_touch_and_a_drag_is_no_tap()
    {
        Open(KyStageMakerUiEditTagView.Mode.Search);
        string first = $"#{TextOf(One)}", second = $"#{TextOf(Two)}";
        _player.Walk($"tap Groups/{first}\ntap Groups/{second}\nwait 10");
        Assert.That(Places, Is.EqualTo("1 2"));
        _player.Walk("touch 40 184\nmove 60 184\nmove 100 184\nmove 150 184\nlift\nwait 10");
        Assert.That(Places, Is.EqualTo("2 1"));
        _player.Walk("touch 40 184\nmove 60 184\nmove 100 300\nmove 150 700\nlift\nwait 10");
        Assert.That(Places, Is.EqualTo("2 1"), "it was dropped beside the places");
        _player.Walk($"tap Places/{second}\nwait 10\ntap Groups/{first}\nwait 10");
        Assert.That(Places, Is.Empty);
        Assert.That(ShownObjects.OutOfKeysReach(), Is.Empty);
        _player.Walk("tap ButtonClose\nwait 30");
        Assert.That(_chosen, Is.Null);
    }

    private static string TextOf(int tag) => KyMasterDataStageMakerTag.Instance.GetRecordById(tag)!.Text![1..];
}
