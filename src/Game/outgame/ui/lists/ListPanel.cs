namespace Main.Common;

/// <summary>Shows a short list with a row for each item. Set the items, then call for their rows.</summary>
public abstract class ListPanel<TComponent, TItem> : Component where TComponent : PanelRow<TItem>
{
    /// <summary>The row that others are copied from. It stays inactive.</summary>
    public TComponent? DefaultItem;
    public ScrollView? scrollRect;

    /// <summary>The rows' parent; none: the own object.</summary>
    public Transform? Container;
    public List<TComponent> components = [];
    protected readonly List<TItem> customItems = [];

    public ScrollView? ScrollRect => scrollRect;

    /// <summary>Takes over the items, not the list.</summary>
    public List<TItem> DataSource
    {
        get => customItems;
        set
        {
            TItem[] items = [.. value];                 // it may be the panel's own list
            customItems.Clear();
            customItems.AddRange(items);
        }
    }

    private protected Transform RowsParent => Container == null ? Transform : Container;

    /// <summary>Brings the rows in line with the items.</summary>
    public abstract void UpdateItems();

    protected override void CreationStep()
    {
        if (DefaultItem != null) DefaultItem.SceneObject.SetActive(false);
    }

    protected override void DestructionStep()
    {
        foreach (TComponent row in components)
            if (row != null) Destroy(row.SceneObject);
    }

    /// <summary>For panels that fill their rows themselves.</summary>
    protected virtual void SetData(TComponent component, TItem item) { }
}
