using Main.Common;

namespace Game.Tests;

/// <summary>Lists with a row for each item, and lists with rows for what is seen.</summary>
public sealed class ListPanelTests
{
    private Stage _stage = null!;
    private Canvas _canvas = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        _canvas = new SceneObject("Canvas", typeof(Canvas)).GetComponent<Canvas>()!;
    }

    [TearDown]
    public void End() => _stage.Dispose();

    private T Add<T>(Transform? parent = null, float width = 400, float height = 100) where T : Component
    {
        var made = new SceneObject(typeof(T).Name, typeof(RectTransform));
        made.Transform.SetParent(parent == null ? _canvas.Transform : parent, keepWorldPlacement: false);
        ((RectTransform)made.Transform).SizeDelta = new Vector2(width, height);
        return made.AddComponent<T>();
    }

    private static string Shown<T>(IEnumerable<T> rows) where T : PanelRow<int> =>
        string.Concat(rows.Select(static r => r.SceneObject.ActiveSelf ? $"{r.Item}" : "-"));

    [Test]
    public void Fixed_panel_keeps_its_rows_and_drops_what_they_did_for_earlier_items()
    {
        var panel = Add<KeptRows>();
        panel.DefaultItem = Add<Row>(panel.Transform);
        panel.DataSource = [1, 2, 3, 4, 5];
        panel.UpdateItems();
        Row first = panel.Components[0];
        panel.DataSource = panel.DataSource;            // its own list, given back
        panel.DataSource.RemoveRange(2, 3);
        panel.UpdateItems();
        Assert.That((Shown(panel.Components), first.Released), Is.EqualTo(("12---", 1)));
        panel.DataSource = [6, 7, 8, 9, 1, 2];
        panel.UpdateItems();
        Assert.That((Shown(panel.Components), panel.Components.Count, ReferenceEquals(panel.Components[0], first)),
            Is.EqualTo(("678912", 6, true)));
    }

    [Test]
    public void Normal_panel_has_as_many_rows_as_items()
    {
        var panel = Add<ExactRows>();
        panel.DefaultItem = Add<Row>(panel.Transform);
        foreach (int[] items in new int[][] { [1, 2, 3], [4], [] })
        {
            panel.DataSource = [.. items];
            panel.UpdateItems();
            _stage.Step();
            Assert.That((Shown(panel.components), panel.Transform.ChildCount), Is.EqualTo((string.Concat(items), items.Length + 1)));
        }
    }

    [Test]
    public void Placed_rows_find_their_items()
    {
        var panel = Add<PlacedRows>();
        foreach (int relation in new[] { 7, 8, 9 })
        {
            var row = Add<PlacedRow>(panel.Transform);
            row.Relation = relation;
            panel.components.Add(row);
        }
        panel.DataSource = [new(9, "a"), new(7, "b"), new(9, "c"), new(1, "d")];
        panel.UpdateItems();
        Assert.That(string.Concat(panel.components.Select(static r => r.SceneObject.ActiveSelf ? r.Item.Name : "-")), Is.EqualTo("b-a"));
    }

    private Pages Open(int items, int perPage = 0, int limit = 0)
    {
        var view = Add<ScrollView>(null, 400, 1000);
        view.Content = (RectTransform)Add<ColumnLayout>(view.Transform, 400, 0).Transform;
        view.Content.AnchorMin = view.Content.AnchorMax = view.Content.Pivot = new Vector2(0.5f, 1);
        var row = Add<ListRow>(view.Content, 400, 100);
        var made = new SceneObject("List", typeof(RectTransform));
        made.SetActive(false);
        var list = made.AddComponent<Pages>();
        (list.ScrollView, list.DefaultItem, list.PageItemlimit, list.listItemLimit) = (view, row, perPage, limit);
        list.DataSource.AddRange(Enumerable.Range(0, items));
        made.Transform.SetParent(_canvas.Transform, keepWorldPlacement: false);
        made.SetActive(true);
        _stage.Step(2);
        return list;
    }

    [TestCase(3, null)]
    [TestCase(20, 1100f)]
    public void Scrolling_to_an_item_goes_no_further_than_needed(int index, float? expected)
    {
        Pages list = Open(100);
        int ended = 0;
        list.onFinished.Add(() => ended++);
        list.ScrollToAnim(index, true);
        _stage.Step(12);
        Assert.That((list.ScrollView!.Content!.AnchoredPosition.Y, ended), Is.EqualTo((expected ?? 0, expected is null ? 0 : 1)));
        list.ScrollToAnim(index, false);
        Assert.That(ended, Is.LessThan(2), "it is seen already");
    }

    [Test]
    public void Next_page_is_wanted_when_the_last_item_is_seen()
    {
        Pages list = Open(40, 20, 100);
        var log = new List<string>();
        list.OnPageChanged.Subscribe(page => log.Add($"see {page}"));
        list.OnPageAdd.Subscribe(page => log.Add($"want {page}"));
        log.Clear();
        list.ScrollToAnim(25, false);
        _stage.Step(2);
        list.ScrollToAnim(39, false);
        _stage.Step(2);
        Assert.That(log, Is.EqualTo(new[] { "see 1", "want 2" }));
        list.DataSource.AddRange(Enumerable.Range(40, 60));
        list.ScrollToAnim(99, false);
        _stage.Step(2);
        Assert.That((log[^1], list.OnPageAdd.Value), Is.EqualTo(("see 4", 2)).Or.EqualTo(("want 2", 2)),
            "the list is as long as it may be");
        log.Clear();
        list.Clear();
        Assert.That((log.Count, list.OnPageAdd.Value), Is.EqualTo((0, 0)));
    }

    [TestCase(3, true, "012")]
    [TestCase(3, false, "234")]
    [TestCase(5, true, "01234")]
    public void Long_lists_are_cut(int limit, bool keepsFirst, string left)
    {
        var list = new ObservableList<int>([0, 1, 2, 3, 4]);
        UiUtility.ClampListItem(list, limit, keepsFirst);
        Assert.That(string.Concat(list), Is.EqualTo(left));
    }

    private sealed class Row : FixedListPanelComponent<int>
    {
        public int Released { get; private set; }

        public override void SetData(int item)
        {
            Item = item;
            AddDisposable(System.Reactive.Disposables.Disposable.Create(() => Released++));
        }
    }

    private sealed class KeptRows : FixedListPanel<Row, int>;
    private sealed class ExactRows : NomalListPanel<Row, int>;

    private sealed record Related(int Relation, string Name) : IItemRelation;

    private sealed class PlacedRow : PreInstantiatePanelComponent<Related>
    {
        public override void SetData(Related item) => Item = item;
    }

    private sealed class PlacedRows : PreInstantiatePanel<PlacedRow, Related>;

    private sealed class ListRow : CustomListViewItem<int>
    {
        public override void SetData(int item) => Item = item;
    }

    private sealed class Pages : CustomListPageView<ListRow, int>;
}
