/*
 * Checks where layout groups put their children and how large they make them. Layout builds a
 * group with plain boxes, a test changes settings and lets the stage step, and Places turns the
 * result into one string that is compared whole. Layouts are brought up to date by a step, by
 * UpdateLayout or when a preferred size is asked for, so a test needs one of these between a
 * change and its check. The expected numbers follow from sizes, margins and spaces, and for texts
 * from the glyphs of the test font.
 */
using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

public sealed class LayoutTests
{
    /// <summary>
    /// The boxes are added in the given order, which is also the order in which they are laid out.
    /// </summary>
    private static T Layout<T>(float width, float height, params (float Width, float Height)[] children) where T : LayoutGroup
    {
        var layout = Screens.Add<T>(null, width, height, "layout");
        foreach ((float w, float h) in children) Screens.Box(layout, w, h);
        return layout;
    }

    /// <summary>Left, top, width and height of the children, from the layout's upper left corner.</summary>
    private static string Places(LayoutGroup layout)
    {
        Rect outer = layout.RectTransform.Rect;
        // Inactive children are left out. Y grows upwards in the transforms, so the top is the
        // distance from the parent's upper edge down to the child's; numbers are rounded to one
        // decimal.
        return string.Join(" | ", layout.Transform.Children.Where(static c => c.SceneObject.ActiveSelf).Cast<RectTransform>().Select(c =>
        {
            Rect r = c.Rect;
            return $"{c.LocalPosition.X + r.X - outer.X:0.#} {outer.MaxY - c.LocalPosition.Y - r.MaxY:0.#} {r.Width:0.#} {r.Height:0.#}";
        }));
    }

    [Test]
    public void A_row_and_a_column_place_children_with_margins_spaces_and_alignment()
    {
        using var stage = new Stage();
        var row = Layout<RowLayout>(200, 100, (50, 20), (30, 40));
        (row.MarginLeft, row.MarginTop, row.Spacing) = (10, 5, new Vector2(4, 99));
        stage.Step();
        Assert.That(Places(row), Is.EqualTo("10 5 50 20 | 64 5 30 40"));
        // Centring happens inside the margins: 190 wide less 84 for the children leaves 106, and
        // half of that plus the margin of 10 gives 63.
        row.ChildAlign = TextAlign.MiddleCenter;
        stage.Step();
        Assert.That(Places(row), Is.EqualTo("63 42.5 50 20 | 117 32.5 30 40"));

        var column = Layout<ColumnLayout>(200, 100, (50, 20), (30, 40));
        (column.Spacing, column.ChildAlign, column.ChildrenWidth) = (new Vector2(99, 4), TextAlign.BottomRight, ChildSize.FitContainer);
        // Aligned to the bottom, the column begins at 100 - 20 - 4 - 40 = 36, and its children
        // take the full width of 200.
        stage.Step();
        Assert.That(Places(column), Is.EqualTo("0 36 200 20 | 0 60 200 40"));
    }

    /// <summary>
    /// Two children with their space take 110 of the 115, so a flexible flow breaks after two. With
    /// at most two rows, five children need three columns, even though these are wider than the
    /// flow.
    /// </summary>
    [TestCase(CompactRule.Flexible, 0, "0 0 50 10 | 60 0 50 10 | 0 15 50 10 | 60 15 50 10 | 0 30 50 10")]
    [TestCase(CompactRule.MaxColumnCount, 1, "0 0 50 10 | 0 15 50 10 | 0 30 50 10 | 0 45 50 10 | 0 60 50 10")]
    [TestCase(CompactRule.MaxRowCount, 2, "0 0 50 10 | 60 0 50 10 | 120 0 50 10 | 0 15 50 10 | 60 15 50 10")]
    public void A_flow_begins_rows_by_its_rule(CompactRule rule, int count, string places)
    {
        using var stage = new Stage();
        var flow = Layout<FlowLayout>(115, 100, (50, 10), (50, 10), (50, 10), (50, 10), (50, 10));
        (flow.CompactRule, flow.CompactCount, flow.Spacing) = (rule, count, new Vector2(10, 5));
        flow.UpdateLayout();
        Assert.That(Places(flow), Is.EqualTo(places));
    }

    /// <summary>
    /// The text needs 20 and the element asks for 70. MaxPreferred gives both the larger of these,
    /// and FitContainer divides the 200 between them.
    /// </summary>
    [TestCase(ChildSize.DoNothing, "0 0 50 10 | 50 0 70 10")]
    [TestCase(ChildSize.Preferred, "0 0 20 10 | 20 0 70 10")]
    [TestCase(ChildSize.MaxPreferred, "0 0 70 10 | 70 0 70 10")]
    [TestCase(ChildSize.FitContainer, "0 0 100 10 | 100 0 100 10")]
    public void Children_are_sized_by_the_layouts_mode(ChildSize mode, string places)
    {
        using var stage = new Stage();
        var flow = Layout<FlowLayout>(200, 100, (50, 10), (50, 10));
        TextLabel label = Screens.Label(null, "天");
        label.Transform.SetParent(flow.Transform);
        label.Transform.SetAsFirstSibling();
        (label.RectTransform.SizeDelta, label.WrapHorizontal) = (new Vector2(50, 10), false);
        // Label and two boxes are there by now; removing the last box at once leaves the label and
        // one box to compare.
        EngineObject.DestroyNow(flow.Transform.GetChild(2).SceneObject);
        flow.Transform.GetChild(1).SceneObject.AddComponent<LayoutElement>().PreferredWidth = 70;
        flow.ChildrenWidth = mode;
        stage.Step();
        Assert.That(Places(flow), Is.EqualTo(places));
    }

    [Test]
    public void Room_that_is_left_goes_to_flexible_children_and_comes_back_from_them()
    {
        using var stage = new Stage();
        var row = Layout<RowLayout>(200, 100, (50, 10), (10, 10), (10, 10));
        LayoutElement a = row.Transform.GetChild(1).SceneObject.AddComponent<LayoutElement>(),
            b = row.Transform.GetChild(2).SceneObject.AddComponent<LayoutElement>();
        (a.FlexibleWidth, b.FlexibleWidth, b.MinWidth) = (1, 3, 40);
        stage.Step();
        Assert.That(Places(row), Is.EqualTo("0 0 50 10 | 50 0 27.5 10 | 77.5 0 122.5 10"));
        // At 100 only 10 are left to share, giving 2.5 and 47.5. The widths handed out before must
        // not count as needed room.
        row.RectTransform.SizeDelta = new Vector2(100, 100);
        stage.Step();
        Assert.That(Places(row), Is.EqualTo("0 0 50 10 | 50 0 2.5 10 | 52.5 0 47.5 10"));
    }

    /// <summary>
    /// A character takes 20 by 30 here. Six would need 120, so the limit of 80 breaks them into two
    /// lines, 60 high.
    /// </summary>
    [TestCase("天", "0 0 20 30")]
    [TestCase("天地玄黃宇宙", "0 0 80 60")]
    public void A_text_is_as_wide_as_it_needs_up_to_a_limit(string text, string place)
    {
        using var stage = new Stage();
        var bubble = Layout<ColumnLayout>(500, 500);
        (bubble.ChildrenWidth, bubble.ChildrenHeight) = (ChildSize.Preferred, ChildSize.Preferred);
        TextLabel label = Screens.Label(bubble, text, 0, 0);
        label.SceneObject.AddComponent<LayoutElement>().MaxWidth = 80;
        stage.Step();
        Assert.That(Places(bubble), Is.EqualTo(place));
    }

    [Test]
    public void A_list_grows_with_its_rows_texts_and_nested_layouts()
    {
        using var stage = new Stage();
        var list = Layout<ColumnLayout>(100, 0, (100, 10));
        list.SceneObject.AddComponent<ContentSizeFitter>().FitHeight = true;
        var inner = Screens.Add<ColumnLayout>(list, 100, 0);
        inner.SceneObject.AddComponent<ContentSizeFitter>().FitHeight = true;
        inner.ChildrenHeight = ChildSize.Preferred;
        TextLabel label = Screens.Label(inner, "天地玄黃", 40, 0);
        // Four characters in a width of 40 make two lines of 30, and with the box of 10 the list
        // is 70 high. Six make three lines and 100.
        stage.Step();
        Assert.That(Places(list), Is.EqualTo("0 0 100 10 | 0 10 100 60"));
        Assert.That(list.RectTransform.Rect.Height, Is.EqualTo(70));
        label.Text = "天地玄黃宇宙";
        stage.Step();
        Assert.That(list.RectTransform.Rect.Height, Is.EqualTo(100));
        inner.SceneObject.SetActive(false);
        stage.Step();
        Assert.That(list.RectTransform.Rect.Height, Is.EqualTo(10));
        // No step follows on purpose: asking for the preferred height has to take in the change by
        // itself.
        inner.SceneObject.SetActive(true);
        Assert.That(list.PreferredHeight, Is.EqualTo(100), "asked for, it is right before the frame's end");
    }

    [Test]
    public void Only_the_changed_list_is_arranged()
    {
        using var stage = new Stage();
        var screen = Layout<ColumnLayout>(100, 100);
        var panel = Screens.Box(screen, 100, 50);
        var lists = new List<ColumnLayout>();
        for (int i = 0; i < 3; i++)
        {
            var list = Screens.Add<ColumnLayout>(i == 0 ? screen : panel, 100, 50);
            Screens.Add<LayoutElement>(list, 10, 10);
            Screens.Box(list, 10, 10);
            lists.Add(list);
        }
        stage.Step();
        // Where a layout has done nothing, children stay where somebody put them.
        foreach (ColumnLayout list in lists) ((RectTransform)list.Transform.GetChild(1)).AnchoredPosition = new Vector2(77, 0);
        // Only this list gets a reason to be arranged. It puts its second child back, to 5 as the
        // centre of a box 10 wide, while the others keep the 77.
        lists[1].Transform.GetChild(0).SceneObject.GetComponent<LayoutElement>()!.PreferredHeight = 30;
        stage.Step();
        Assert.That(lists.ConvertAll(static l => ((RectTransform)l.Transform.GetChild(1)).AnchoredPosition.X),
            Is.EqualTo(new[] { 77f, 5f, 77f }));
    }

    [Test]
    public void A_templates_copy_has_its_layout_texts_and_pictures()
    {
        using var stage = new Stage(1080, 1920);
        SceneObject template = Resources.Read("""
            List StretchAll in 40,136,40,216 | RectMask | CanvasGroup Alpha=0.5
              Content HorStretchTop | FlowLayout Spacing=(10,20) MarginTop=6 ChildrenHeight=Preferred | ContentSizeFitter FitHeight=true
                Cell 200x200 | Image Color=#FF000080 | LayoutElement PreferredWidth=300 PreferredHeight=90
                  Name StretchAll | TextLabel "天地" FontSize=36 Align=MiddleCenter OutlineWidth=0.13 OutlineColor=#00FF00
                Wide 700x10 | Image Type=Filled FillMethod=Horizontal FillAmount=0.5 | LayoutElement PreferredHeight=30
            """);
        Canvas canvas = Screens.Canvas();
        canvas.SceneObject.AddComponent<CanvasScaler>();
        for (int i = 0; i < 2; i++)
        {
            SceneObject copy = EngineObject.Copy(template, canvas.Transform);
            stage.Step();
            var content = (RectTransform)copy.Transform.GetChild(0);
            // The margins of 40 leave 1000 of 1080. Cell, space and Wide would need 300 + 10 +
            // 700, ten too many, so Wide begins a second row at 6 + 90 + 20 = 116.
            Assert.That(content.Rect.Size, Is.EqualTo(new Vector2(1000, 6 + 90 + 20 + 30)));
            Assert.That(Places(content.SceneObject.GetComponent<LayoutGroup>()!), Is.EqualTo("0 6 300 90 | 0 116 700 30"));
            ReadOnlySpan<UiVertex> corners = CanvasPainter.Paint()[0].Vertices;
            // One copy gives 6 vertices for the cell's picture, 24 for two characters with outline
            // and fill, and 6 for the wide picture.
            Assert.That(corners.Length, Is.EqualTo((6 + 24 + 6) * (i + 1)));
            // Colors are packed with alpha in the highest byte and red in the lowest. The group's
            // alpha of 0.5 halves 0x80 to 0x40 and full alpha to 0x80; the green outline comes
            // before the white fill.
            Assert.That((corners[0].Color, corners[6].Color, corners[18].Color), Is.EqualTo((0x400000FFu, 0x8000FF00u, 0x80FFFFFFu)));
            // Half of the 700 is filled.
            Assert.That(Screens.Bounds(corners[30..36]).Width, Is.EqualTo(350));
        }
    }

    [Test]
    public void A_free_child_keeps_its_place_and_takes_no_room()
    {
        using var stage = new Stage();
        var row = Layout<RowLayout>(200, 100, (50, 20), (30, 40), (60, 10));
        var free = (RectTransform)row.Transform.GetChild(1);
        free.AnchoredPosition = new Vector2(90, 0);
        LayoutElement element = free.SceneObject.AddComponent<LayoutElement>();
        element.IsFree = true;
        stage.Step();
        // The free child is 30 wide and centred 90 right of the middle, so its left edge is at 100
        // + 90 - 15 = 175. The third child moves up to 50 as if it were not there.
        Assert.That(Places(row), Is.EqualTo("0 0 50 20 | 175 30 30 40 | 50 0 60 10"));
        element.IsFree = false;
        stage.Step();
        Assert.That(Places(row), Is.EqualTo("0 0 50 20 | 50 0 30 40 | 80 0 60 10"));
    }
}
