/*
 * Checks that scrolling lists show the right item in the right place while a few row objects serve
 * many items. A test builds a list with Lists.Make, fills its DataSource, steps the stage so that
 * the list can start and lay itself out, then scrolls and compares rows, indices and content
 * position with sums worked out by hand. Those sums rest on the view length of 400 and on the
 * margins 7 and 9 that Make sets. Reading before the needed steps would show a list that is not
 * yet laid out.
 */
using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

public sealed class ListTests
{
    [Test]
    public void A_batch_of_changes_rebuilds_the_list_once()
    {
        using var stage = new Stage();
        PlainList list = Lists.Make<PlainList, ColumnLayout>(400, 50);
        list.DataSource.AddRange(Lists.Entries(3));
        stage.Step();
        // The list is started by hand on top of the step before; three bindings for three entries
        // show that nothing is bound twice.
        list.StartUp();
        Assert.That((list.Bindings, list.DefaultItem.SceneObject.ActiveSelf), Is.EqualTo((3, false)),
            "started once, with what was there before");
        (list.Bindings, list.Rebuilds) = (0, 0);
        list.DataSource.BeginUpdate();
        list.DataSource.Clear();
        list.DataSource.Add(new Entry("a"));
        list.DataSource.AddRange(Lists.Entries(1));
        Assert.That(list.Rebuilds, Is.Zero);
        // Clear, Add and AddRange leave two entries. The rebuild held back since BeginUpdate
        // happens here, once, and binds both.
        list.DataSource.EndUpdate();
        Assert.That((list.Rebuilds, list.Bindings, list.Components.Count), Is.EqualTo((1, 2, 2)));
        list.DataSource = new ObservableList<Entry>(Lists.Entries(5));
        Assert.That((list.Rebuilds, list.Components.Count), Is.EqualTo((2, 5)));
        list.UpdateItems();
        // UpdateItems binds the five rows again without a rebuild: 2 + 5 + 5 = 12 bindings, still
        // 2 rebuilds.
        Assert.That((list.Rebuilds, list.Bindings), Is.EqualTo((2, 12)));
        list.SortFunction = static items => items.OrderByDescending(static e => e.Text);
        Assert.That(list.Components.Select(static r => r.Item!.Text), Is.EqualTo(new[] { "4", "3", "2", "1", "0" }));
        list.Clear();
        Assert.That(list.Components, Is.Empty);
    }

    [Test]
    public void Rows_are_moved_from_one_end_to_the_other()
    {
        using var stage = new Stage();
        PlainList list = Lists.Make<PlainList, ColumnLayout>(400, 50);
        list.DataSource.AddRange(Lists.Entries(1000));
        stage.Step(2);
        Row[] before = [.. list.Components];
        // Eight rows of 50 fill the 400, and a ninth covers the case where the first and the last
        // are both cut.
        Assert.That(before, Has.Length.EqualTo(9));
        list.Bindings = 0;
        list.SetScrollValue(49, true);
        Assert.That(list.Bindings, Is.Zero, "the first row is still seen");
        // Row 0 reaches from 7, the top margin, to 57. At 57 it has just left the view, so this
        // one object is bound anew as row 9 and goes to the end of Components.
        list.SetScrollValue(57, true);
        Assert.That((list.Bindings, before[0].Index, before[0].Releases), Is.EqualTo((1, 9, 2)));
        Assert.That(list.Components[^1], Is.SameAs(before[0]));
        list.SetScrollValue(0, true);
        Assert.That(list.Components, Is.EqualTo(before));
        list.SetScrollValue(25_000, true);
        // The way back to 0 cost a second binding, and the long jump binds all nine rows. The
        // first index follows from (25000 - 7) / 50 = 499.86, so row 499 is the upper one, partly
        // cut.
        Assert.That((list.Bindings, list.Components[0].Index), Is.EqualTo((2 + 9, 499)));
        list.DataSource.RemoveRange(10, 990);
        stage.Step();
        // Ten rows are left: 7 + 9 + 500 is a content of 516, which can be scrolled by 116 at most
        // in a view of 400.
        Assert.That(list.ScrollView!.Content!.AnchoredPosition.Y, Is.EqualTo(7 + 9 + 500 - 400),
            "a list that has become short is not left behind its end");
    }

    /// <summary>
    /// The second function mixes low rows of 20 with rows from 60 to 239: item 1 gets 60 + 37 = 97,
    /// item 7 gets 20. Neighbours differ, so an offset guessed from an average height would be
    /// noticed.
    /// </summary>
    private static readonly Func<int, float>[] s_heights = [static _ => 50, static i => i % 7 == 0 ? 20 : 60 + i * 37 % 180];

    [Test]
    public void Every_item_in_view_has_its_row_in_its_place([Values(0, 1)] int heights, [Values(0, 13)] float spacing,
        [Values(0, 250)] float header)
    {
        using var stage = new Stage();
        HeightList list = Lists.Make<HeightList, ColumnLayout>(400, 50, spacing, header);
        // The heights are given by the entries here, so the expected places can be summed up from
        // them without waiting for a measurement.
        list.MeasureHeights = false;
        Entry[] entries = Lists.Entries(120, s_heights[heights]);
        list.DataSource.AddRange(entries);
        stage.Step(2);
        // A header pushes the first item down by its own height and one gap. 120 items have 119
        // gaps between them; the bottom margin and the footer come after end and are added in the
        // height check below.
        float start = 7 + (header > 0 ? header + spacing : 0), end = start + entries.Sum(static e => e.Height) + spacing * 119;
        var random = new Random(heights * 2 + (spacing > 0 ? 1 : 0));
        for (int n = 0; n < 60; n++)
        {
            // Each third round jumps anywhere, which replaces the rows at large; the rounds
            // between move by less than a view, so that rows are handed from one end to the other.
            // The fixed seed makes a failure repeatable.
            float scroll = n % 3 == 0
                ? random.NextSingle() * (end - 400)
                : Math.Clamp(list.ScrollView!.Content!.AnchoredPosition.Y + random.Next(-150, 150), 0, end - 400);
            list.SetScrollValue(scroll, false);
            stage.Step();
            float y = start - scroll;
            // y is where item i should begin, measured from the view's top. The step adds the
            // height of the item just handled before i moves on, and it also runs after the
            // continue for items out of view.
            for (int i = 0; i < entries.Length; y += entries[i++].Height + spacing)
            {
                if (y >= 400 || y + entries[i].Height <= 0) continue;
                Row? row = list.Components.Find(r => r.Index == i);
                Assert.That(row == null ? null : row.Item, Is.SameAs(entries[i]), $"item {i} at {scroll}");
                Assert.That(Lists.PlaceOf(row!, list.ScrollView!), Is.EqualTo(y).Within(0.05f), $"item {i} at {scroll}");
            }
            Assert.That(list.ScrollView!.Content!.Rect.Height, Is.EqualTo(end + 9 + (header > 0 ? header + spacing : 0)).Within(0.05f));
        }
        // Placement alone would also hold with a row for each of the 120 items; this bound shows
        // that rows are reused.
        Assert.That(list.Components, Has.Count.LessThan(26));
    }

    [Test]
    public void An_item_is_scrolled_to_by_the_shortest_way()
    {
        using var stage = new Stage();
        PlainList list = Lists.Make<PlainList, ColumnLayout>(400, 50, 10);
        list.DataSource.AddRange(Lists.Entries(100));
        stage.Step(2);
        float Go(int index)
        {
            list.ScrollTo(index);
            stage.Step();
            return list.ScrollView!.Content!.AnchoredPosition.Y;
        }

        Assert.That(Go(2), Is.Zero);
        // With 50 of row and 10 of gap an item takes 60. Item 2 was in view already, so nothing
        // moved; item 20 comes from below and stops with its lower end on the view's: 1257 - 400 =
        // 857.
        Assert.That(Go(20), Is.EqualTo(7 + 20 * 60 + 50 - 400));
        // At 857, row 14 (847 to 897) is cut and row 15 is the first whole one. Row 20 ends
        // exactly at 1257 and counts as whole, so true asks for whole rows and false for partly
        // seen ones too.
        Assert.That((list.GetFirstVisibleIndex(true), list.GetFirstVisibleIndex(false), list.GetLastVisibleIndex(true), list.GetLastVisibleIndex(false)), Is.EqualTo((15, 14, 20, 20)));
        // Coming from above, the item stops as soon as its upper end meets the view's, at 607.
        Assert.That(Go(10), Is.EqualTo(7 + 10 * 60));
        Assert.That(Go(99), Is.EqualTo(7 + 99 * 60 + 50 - 400));
        list.DataSource.Add(new Entry("new"));
        Assert.That(Go(100), Is.EqualTo(7 + 100 * 60 + 50 - 400), "an item of this very frame");
    }

    [Test]
    public void Heights_nobody_knows_are_measured_and_rows_may_grow()
    {
        using var stage = new Stage();
        HeightList list = Lists.Make<HeightList, ColumnLayout>(200, 30);
        TextLabel label = list.DefaultItem.SceneObject.AddComponent<TextLabel>();
        (label.Font, label.FontSize) = (Screens.Font, 20);
        list.DefaultItem.SceneObject.AddComponent<ContentSizeFitter>().FitHeight = true;
        Entry[] entries = [.. Lists.Entries(30), new Entry("one\ntwo\nthree")];
        // These entries carry height 0, so the list has to find the heights from the rows, whose
        // fitter follows the label: 30 for one line at this font size, 90 for three.
        list.DataSource.AddRange(entries);
        stage.Step(3);
        Assert.That((entries[0].Height, entries[30].Height), Is.EqualTo((30f, 90f)));
        // 30 rows of 30 and one of 90 make 990, that is 31 * 30 + 60.
        Assert.That(list.ScrollView!.Content!.Rect.Height, Is.EqualTo(7 + 9 + 31 * 30 + 60).Within(0.01f));
        // The text is changed on the row itself, not through the data, as an unfolding row would
        // do. The second line must reach the entry as a height of 60 and lengthen the content by
        // 30.
        list.Components[1].GetComponent<TextLabel>()!.Text = "opened\nby a tap";
        stage.Step(2);
        Assert.That(entries[1].Height, Is.EqualTo(60));
        // Rows 0 and 1 end at 97, so both are out of view at 500, and the content keeps its length
        // only if the height stays with the entry.
        list.SetScrollValue(500, true);
        stage.Step(2);
        Assert.That(list.ScrollView.Content.Rect.Height, Is.EqualTo(7 + 9 + 31 * 30 + 90).Within(0.01f),
            "remembered while the row shows something else");
    }

    [Test]
    public void A_hidden_list_is_filled_and_scrolled_before_it_is_shown()
    {
        using var stage = new Stage();
        HeightList list = Lists.Make<HeightList, ColumnLayout>(200, 30);
        TextLabel label = list.DefaultItem.SceneObject.AddComponent<TextLabel>();
        (label.Font, label.FontSize) = (Screens.Font, 20);
        list.DefaultItem.SceneObject.AddComponent<ContentSizeFitter>().FitHeight = true;
        stage.Step();
        list.SceneObject.SetActive(false);
        list.DataSource.AddRange(Lists.Entries(100));
        list.DataSource.Insert(0, new Entry("two\nlines"));
        // The list is inactive here, so this target has to be kept until the list is shown and can
        // work out its rows.
        list.ScrollTo(60);
        list.SceneObject.SetActive(true);
        stage.Step(3);
        Assert.That(list.DataSource[0].Height, Is.EqualTo(60));
        Row? row = list.Components.Find(static r => r.Index == 60);
        // Brought in from below, a row of 30 would begin at 370. The range leaves room for heights
        // that become known only after the scrolling.
        Assert.That(row != null && Lists.PlaceOf(row, list.ScrollView!) is > 300 and < 410);
    }

    [TestCase(CompactRule.Flexible)]
    [TestCase(CompactRule.MaxColumnCount)]
    public void Tiles_are_recycled_row_by_row(CompactRule rule)
    {
        using var stage = new Stage();
        Tiles list = Lists.Make<Tiles, FlowLayout>(90, 80, 10);
        var layout = (FlowLayout)list.ScrollView!.Content!.GetComponent<LayoutGroup>()!;
        (layout.CompactRule, layout.CompactCount) = (rule, 4);
        Entry[] entries = Lists.Entries(102);
        list.DataSource.AddRange(entries);
        stage.Step(2);
        // Four tiles of 90 with gaps of 10 take 390 of the 400, so 102 tiles need 26 rows, the
        // last with two tiles. A row takes 80 + 10, and the last has no gap after it.
        Assert.That(list.ScrollView.Content.Rect.Height, Is.EqualTo(7 + 9 + 26 * 90 - 10));
        // The values cover small moves, jumps both ways and 5000, which lies beyond the end; the
        // expected places are therefore computed from the offset read back, not from the value
        // asked for.
        foreach (float scroll in (float[])[0, 30, 100, 1000, 1100, 5000, 1900, 0])
        {
            list.SetScrollValue(scroll, false);
            stage.Step();
            float offset = list.ScrollView.Content.AnchoredPosition.Y;
            for (int i = 0; i < entries.Length; i++)
            {
                // i / 4 is a whole-number division and gives the row: tile 6 is in row 1 and
                // begins at 97.
                float y = 7 + i / 4 * 90 - offset;
                if (y >= 400 || y + 80 <= 0) continue;
                Row? row = list.Components.Find(r => r.Index == i);
                Assert.That(row == null ? null : row.Item, Is.SameAs(entries[i]), $"item {i} at {offset}");
                Assert.That(Lists.PlaceOf(row!, list.ScrollView), Is.EqualTo(y).Within(0.05f));
                // The position is that of the tile's middle; taking off half the width of 90 gives
                // its left edge, and columns lie 100 apart.
                Assert.That(((RectTransform)row!.Transform).AnchoredPosition.X - 45, Is.EqualTo(i % 4 * 100).Within(0.05f));
            }
        }
        list.ScrollTo(101);
        Assert.That(list.GetLastVisibleIndex(true), Is.EqualTo(101));
    }

    [Test]
    public void A_list_can_go_sideways()
    {
        using var stage = new Stage();
        PlainList list = Lists.Make<PlainList, RowLayout>(100, 50);
        (list.ScrollView!.Horizontal, list.ScrollView.Vertical) = (true, false);
        list.DataSource.AddRange(Lists.Entries(50));
        stage.Step(2);
        list.ScrollTo(20);
        stage.Step();
        // Item 20 ends at 2100, and the content has to move left until that meets the view's right
        // edge at 400, so X is -1700. The first row seen is then 17, and 400 / 100 + 1 rows are in
        // use.
        Assert.That(list.ScrollView.Content!.AnchoredPosition.X, Is.EqualTo(400 - 21 * 100));
        Assert.That((list.Components.Count, list.Components[0].Index), Is.EqualTo((5, 17)));
        Assert.That(((RectTransform)list.Components[0].Transform).AnchoredPosition.X, Is.EqualTo(17 * 100 + 50));
    }

    [Test]
    public void A_thousand_rows_scroll_without_garbage()
    {
        using var stage = new Stage();
        HeightList list = Lists.Make<HeightList, ColumnLayout>(400, 50, 4);
        TextLabel label = list.DefaultItem.SceneObject.AddComponent<TextLabel>();
        label.Font = Screens.Font;
        list.DataSource.AddRange(Lists.Entries(1000, static i => 40 + i % 5 * 10));
        stage.Step(2);
        void Frames(int count)
        {
            for (int i = 0; i < count; i++)
            {
                // The velocity is set anew in each frame, so that slowing down cannot bring the
                // list to rest during the measurement.
                list.ScrollView!.Velocity = new Vector2(0, 900);
                Loop.Step(Stage.Frame);
                Loop.EndFrame();
            }
        }

        // A first run lets one-time allocations happen before the counter is read.
        Frames(200);
        int first = list.GetFirstVisibleIndex(false);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(300);
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);
        // A list that stood still would allocate nothing either; this shows that more than a
        // hundred rows really went by.
        Assert.That(list.GetFirstVisibleIndex(false), Is.GreaterThan(first + 100));
    }
}
