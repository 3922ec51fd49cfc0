namespace Engine.Reactive;

/// <summary>
/// Listeners in the order of their coming. The list may change while they are called, also by calls inside calls: who
/// comes waits for the next call, who leaves is skipped at once.
/// </summary>
internal sealed class Listeners<T> where T : class
{
    private readonly List<T?> _items = [];
    private int _calls;
    private bool _hasGaps;

    public bool IsEmpty => !_items.Exists(static item => item is not null);

    public void Add(T listener) => _items.Add(listener);

    public void Remove(T listener)
    {
        int at = _items.IndexOf(listener);
        if (at < 0) return;
        if (_calls == 0) _items.RemoveAt(at);
        else (_items[at], _hasGaps) = (null, true);
    }

    public void Clear()
    {
        if (_calls == 0) _items.Clear();
        else for (int i = 0; i < _items.Count; i++) (_items[i], _hasGaps) = (null, true);
    }

    public void AddAll(Listeners<T> others)
    {
        foreach (T? other in others._items)
            if (other is not null) _items.Add(other);
    }

    /// <summary>Calls each; what one of them throws is reported and keeps nothing from the others.</summary>
    public void Call<TValue>(Action<T, TValue> call, TValue value)
    {
        int count = _items.Count;
        if (count == 0) return;
        _calls++;
        for (int i = 0; i < count; i++)
        {
            if (_items[i] is not { } listener) continue;
            try { call(listener, value); }
            catch (Exception e) { Log.Uncaught(e); }
        }
        if (--_calls > 0 || !_hasGaps) return;
        _hasGaps = false;
        _items.RemoveAll(static item => item is null);
    }
}
