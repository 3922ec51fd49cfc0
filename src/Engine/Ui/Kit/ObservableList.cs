/*
 * Wraps a List and raises Changed after modifications, at once or, inside an update, when the
 * outermost EndUpdate is reached. Single-item calls arrive through the Collection overrides, while
 * the range methods work on the inner List directly and so tell once per call. Both ways end in
 * Tell, which decides by _updates whether to raise the event or to remember it in _isChanged.
 */
using System.Collections.ObjectModel;

namespace Engine.Ui;

/// <summary>
/// A list that tells when it has changed: once for everything between <see cref="BeginUpdate"/> and <see cref="EndUpdate"/>.
/// </summary>
public class ObservableList<T> : Collection<T>
{
    private int _updates;
    private bool _isChanged;

    public ObservableList() : base(new List<T>()) { }
    public ObservableList(IEnumerable<T> items) : base([.. items]) { }

    public event Action? Changed;

    /// <summary>
    /// The cast holds because both constructors hand a List to the base.
    /// </summary>
    private List<T> List => (List<T>)Items;

    public void BeginUpdate() => _updates++;

    public void EndUpdate()
    {
        if (_updates == 0) throw new InvalidOperationException("EndUpdate without BeginUpdate.");
        // With Begin, Begin, Add, End, End the event comes at the second End; without a change in
        // between it does not come.
        if (--_updates == 0 && _isChanged) Tell();
    }

    public void AddRange(IEnumerable<T> items) => InsertRange(Count, items);

    /// <summary>The items may come out of this list.</summary>
    public void InsertRange(int index, IEnumerable<T> items)
    {
        // Copied first, so a query over this list is read to its end before the list changes.
        T[] added = [.. items];
        List.InsertRange(index, added);
        if (added.Length > 0) Tell();
    }

    public void RemoveRange(int index, int count)
    {
        List.RemoveRange(index, count);
        if (count > 0) Tell();
    }

    public int RemoveAll(Predicate<T> match)
    {
        int removed = List.RemoveAll(match);
        if (removed > 0) Tell();
        return removed;
    }

    /// <summary>Equal ones keep their order.</summary>
    public void Sort(Comparison<T> order)
    {
        // Order is stable, which List.Sort is not.
        T[] sorted = [.. List.Order(Comparer<T>.Create(order))];
        Arrange(sorted);
        Tell();
    }

    public T? Find(Predicate<T> match) => List.Find(match);
    public int FindIndex(Predicate<T> match) => List.FindIndex(match);
    public bool Exists(Predicate<T> match) => List.Exists(match);

    /// <summary>Replaces all items and tells nobody.</summary>
    internal void Arrange(IEnumerable<T> items)
    {
        // The copy must come before Clear, or a sequence that reads from this list would come out
        // empty.
        T[] all = [.. items];
        List.Clear();
        List.AddRange(all);
    }

    protected override void InsertItem(int index, T item)
    {
        base.InsertItem(index, item);
        Tell();
    }

    protected override void SetItem(int index, T item)
    {
        base.SetItem(index, item);
        Tell();
    }

    protected override void RemoveItem(int index)
    {
        base.RemoveItem(index);
        Tell();
    }

    protected override void ClearItems()
    {
        bool isEmpty = Count == 0;
        base.ClearItems();
        if (!isEmpty) Tell();
    }

    private void Tell()
    {
        // Outside an update this also clears the mark that EndUpdate has just acted on.
        _isChanged = _updates > 0;
        if (!_isChanged) Changed?.Invoke();
    }
}
