namespace Main.Common;

/// <summary>A list of any length, with rows only for what is seen. It is ready as soon as it exists.</summary>
public abstract class CustomListView<TComponent, TItem> : ListView<TComponent, TItem> where TComponent : CustomListViewItem<TItem>
{
    private const float ScrollSeconds = 0.25f, SmallestWay = 0.1f;

    /// <summary>An animated scroll has ended.</summary>
    public UiEvent onFinished = new();

    /// <summary>The items at the last <see cref="CopyItems"/>.</summary>
    protected readonly List<TItem> copyItems = [];
    private bool isStartedCustomListView;

    public override void StartUp()
    {
        if (isStartedCustomListView) return;
        isStartedCustomListView = true;
        base.StartUp();
    }

    /// <summary>Shows an item that is not seen whole: at the edge behind which it was.</summary>
    public void ScrollToAnim(int index, bool animation)
    {
        if (!CanOptimize()) return;
        int first = GetFirstVisibleIndex(true), last = GetLastVisibleIndex(true);
        if (index >= first && index <= last) return;
        float position = index < first ? GetItemPosition(index) : GetItemPositionBottom(index);
        SetScrollValueAnim(IsHorizontal() ? -position : position, true, animation);
    }

    /// <param name="value">the content's place on the list's axis</param>
    public void SetScrollValueAnim(float value, bool callScrollUpdate, bool animation)
    {
        if (ScrollView == null || ScrollView.Content == null) return;
        RectTransform content = ScrollView.Content;
        Vector2 now = content.AnchoredPosition, to = IsHorizontal() ? now with { X = value } : now with { Y = value };
        if (Vector2.Distance(now, to) <= SmallestWay) return;
        ScrollView.StopMovement();
        if (animation) AnchoredPositionTween.Begin(content.SceneObject, now, to, ScrollSeconds).Finished.Add(onFinished.Raise);
        else content.AnchoredPosition = to;
        if (callScrollUpdate) ScrollUpdate();
    }

    public void CopyItems()
    {
        copyItems.Clear();
        copyItems.AddRange(DataSource);
    }

    protected override void CreationStep() => StartUp();

    protected override void SetData(TComponent component, TItem item) => component.SetData(item);

    // Rows look the same whether they are chosen or not.
    protected sealed override void HighlightColoring(TComponent component) { }
    protected sealed override void SelectColoring(TComponent component) { }
    protected sealed override void DefaultColoring(TComponent component) { }
}
