/*
 * Builds the lists that the list tests scroll and lets those tests look inside them. Make puts a
 * row template into the content of a scroll view and hands both to a new list component. Entries
 * added to the list's data come back through SetData, where the row keeps its Entry so that a test
 * can compare the two. PlainList also counts bindings and rebuilds, while PlaceOf tells where a
 * row has really ended up.
 */
using Engine.Ui;

namespace Engine.Tests.Ui;

/// <summary>Rows, items and lists for tests.</summary>
internal sealed class Entry(string text, float height = 0) : IItemHeight
{
    public string Text => text;
    /// <summary>
    /// Written as well as read: a list that measures its rows stores the result here, so an entry
    /// created with 0 can later say 30.
    /// </summary>
    public float Height { get; set; } = height;
}

internal sealed class Row : ListViewItem
{
    public int Releases;
    public Entry? Item;
    protected internal override void Release() => Releases++;
}

internal sealed class PlainList : ListView<Row, Entry>
{
    public int Bindings, Rebuilds;
    public new List<Row> Components => base.Components;
    protected override void CalculateMaxVisibleItems() { Rebuilds++; base.CalculateMaxVisibleItems(); }
    protected override void SetData(Row component, Entry item) => (component.Item, Bindings) = (item, Bindings + 1);
    /// <summary>
    /// Make adds the list first and assigns DefaultItem afterwards. The null check keeps a creation
    /// step that comes in between from starting a list without a row to copy.
    /// </summary>
    protected internal override void CreationStep() { if (DefaultItem != null) StartUp(); }
}

internal sealed class HeightList : ListViewHeight<Row, Entry>
{
    public new List<Row> Components => base.Components;

    protected override void SetData(Row component, Entry item)
    {
        component.Item = item;
        TextLabel? label = component.GetComponent<TextLabel>();
        if (label != null) label.Text = item.Text;
    }
}

internal sealed class Tiles : TileView<Row, Entry>
{
    public new List<Row> Components => base.Components;
    protected override void SetData(Row component, Entry item) => component.Item = item;
}

internal static class Lists
{
    /// <summary>In a scroll view of 400 x 400 in the middle of the screen.</summary>
    public static T Make<T, TLayout>(float rowWidth, float rowHeight, float spacing = 0, float header = 0) where T : Component where TLayout : LayoutGroup
    {
        ScrollView view = Screens.Add<ScrollView>(Screens.OpenCanvas(), 400, 400, "list");
        view.SceneObject.AddComponent<Image>();
        // Anchors and pivot go to the upper left corner, so AnchoredPosition.Y is the scrolled
        // distance itself; sideways, X is that distance with a minus sign.
        view.Content = Screens.Box(view, 400, 0, "content");
        (view.Content.AnchorMin, view.Content.AnchorMax, view.Content.Pivot, view.Content.AnchoredPosition) =
            (new Vector2(0, 1), new Vector2(0, 1), new Vector2(0, 1), Vector2.Zero);
        TLayout layout = view.Content.SceneObject.AddComponent<TLayout>();
        (layout.Spacing, layout.MarginTop, layout.MarginBottom) = (new Vector2(spacing), 7, 9);
        if (header > 0) Screens.Box(view.Content, 400, header, "header");
        // Sibling order is layout order: the row has to be created between header and footer for
        // the items to appear between them.
        Row row = Screens.Add<Row>(view.Content, rowWidth, rowHeight, "row");
        if (header > 0) Screens.Box(view.Content, 400, header, "footer");
        var list = view.SceneObject.AddComponent<T>();
        // T is known here as no more than a Component, so the two members are found by name.
        foreach (TemplateMember member in TemplateMember.Of(typeof(T)))
            if (member.Name == "DefaultItem") member.Set(list, row);
            else if (member.Name == "ScrollView") member.Set(list, view);
        return list;
    }

    public static Entry[] Entries(int count, Func<int, float>? height = null) =>
        [.. Enumerable.Range(0, count).Select(i => new Entry($"{i}", height?.Invoke(i) ?? 0))];

    /// <summary>How far the row's upper end lies below the view's.</summary>
    public static float PlaceOf(Row row, ScrollView view)
    {
        var rect = (RectTransform)row.Transform;
        // Y grows upwards, hence the subtraction below: 0 is flush with the view's top, 30 lies
        // below it, and a negative result means the row begins above the view.
        Vector3 top = view.Transform.InverseTransformPoint(rect.TransformPoint(new Vector3(rect.Rect.X, rect.Rect.MaxY, 0)));
        return ((RectTransform)view.Transform).Rect.MaxY - top.Y;
    }
}
