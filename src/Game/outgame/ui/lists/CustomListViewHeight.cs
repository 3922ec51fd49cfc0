namespace Main.Common;

/// <summary>A list whose rows have heights of their own, which their items remember.</summary>
public abstract class CustomListViewHeight<TComponent, TItem>
    : ListViewHeight<TComponent, TItem> where TComponent : ListViewItem where TItem : IItemHeight
{
    private bool blockSizeChanged;

    public bool IsStartedCustomListViewHeight { get; set; }

    public override void StartUp()
    {
        if (IsStartedCustomListViewHeight) return;
        IsStartedCustomListViewHeight = true;
        if (Container == null && ScrollView != null && ScrollView.Content != null) Container = ScrollView.Content;
        if (Container != null) TakePlacedRows();
        base.StartUp();
    }

    protected override void SetData(TComponent component, TItem item)
    {
        if (component is CustomListViewItem<TItem> row) row.SetData(item);
        else if (component is CustomListViewItemHeight<TItem> high) high.SetData(item);
    }

    protected override void SetNewItems(ObservableList<TItem> items)
    {
        blockSizeChanged = true;
        base.SetNewItems(items);
        blockSizeChanged = false;
    }

    protected override void SizeChanged(int index, Vector2 size)
    {
        if (!blockSizeChanged) base.SizeChanged(index, size);
    }

    // Rows look the same whether they are chosen or not.
    protected sealed override void HighlightColoring(TComponent component) { }
    protected sealed override void SelectColoring(TComponent component) { }
    protected sealed override void DefaultColoring(TComponent component) { }

    /// <summary>A template can have rows ready, so that they need not be made when the list is shown first.</summary>
    private void TakePlacedRows()
    {
        foreach (Transform child in Container.Children)
        {
            var row = child.GetComponent<TComponent>();
            if (row == null || row == DefaultItem || row.Name == ListViewItem.DefaultItemCopyName || !row.Name.Contains(DefaultItem.Name))
                continue;
            row.SceneObject.SetActive(false);
            CachedComponents.Add(row);
        }
    }
}
