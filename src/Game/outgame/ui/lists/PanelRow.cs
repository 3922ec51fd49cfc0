using System.Reactive.Disposables;

namespace Main.Common;

/// <summary>A row of a panel that has one for each item.</summary>
public abstract class PanelRow<T> : Component, IDisposable
{
    /// <summary>What the row does for its present item: loads, subscriptions.</summary>
    protected readonly CompositeDisposable disposables = [];

    /// <summary>The one that is shown.</summary>
    public T Item { get; set; } = default!;

    public abstract void SetData(T item);

    /// <summary>Shows the same item anew.</summary>
    public void UpdateData() => SetData(Item);

    public void AddDisposable(IDisposable disposable) => disposables.Add(disposable);

    /// <summary>Ends what was done for the item. The row can be filled again.</summary>
    public void Dispose()
    {
        disposables.Clear();
        GC.SuppressFinalize(this);
    }

    protected override void DestructionStep() => Dispose();
}
