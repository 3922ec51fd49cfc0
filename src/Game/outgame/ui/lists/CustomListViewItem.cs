using System.Reactive.Disposables;

namespace Main.Common;

/// <summary>A row of a list that makes rows only for what is seen.</summary>
public abstract class CustomListViewItem<T> : ListViewItem, IDisposable
{
    /// <summary>What the row does for its present item: loads, subscriptions.</summary>
    protected readonly CompositeDisposable disposables = [];

    /// <summary>The one that is shown.</summary>
    public T Item { get; set; } = default!;

    /// <summary>The row's own layout, if it has one.</summary>
    public LayoutGroup? RowLayout
    {
        get
        {
            if (field == null) field = GetComponent<LayoutGroup>();
            return field;
        }
    }

    public abstract void SetData(T item);

    /// <summary>Ends what was done for the item. The row can be filled again.</summary>
    public void Dispose()
    {
        disposables.Clear();
        GC.SuppressFinalize(this);
    }

    protected override void Release() => Dispose();

    protected override void DestructionStep() => Dispose();
}
