namespace Engine.Ui;

/// <summary>One row of a list view. Rows are used again and again for other items.</summary>
[Requires(typeof(RectTransform))]
public abstract class ListViewItem : Component
{
    /// <summary>
    /// The object's name of the row that lists only use to find out heights. It is never seen, so it need not load pictures.
    /// </summary>
    public const string DefaultItemCopyName = "DefaultItemCopy";

    /// <summary>The place of its item in the list; -1 while it has none.</summary>
    public int Index { get; internal set; } = -1;

    /// <summary>The frame in which it got its item: until that has been laid out it has the last one's size.</summary>
    internal int BoundFrame { get; set; }

    /// <summary>The row is about to lose its item: the place to drop what waits for that item's pictures.</summary>
    protected internal virtual void Release() { }
}
