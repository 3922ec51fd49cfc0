namespace Main.Common;

/// <summary>A row that knows its height.</summary>
public abstract class CustomListViewItemHeight<T> : ListViewItem
{
    public T Item { get; set; } = default!;
    public virtual float Height { get; set; }

    public abstract void SetData(T item);
}
