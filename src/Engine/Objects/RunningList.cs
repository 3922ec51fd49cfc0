namespace Engine;

/// <summary>
/// Running components that the engine itself moves once a frame, in the order in which they began. The list may change while it is walked.
/// </summary>
internal sealed class RunningList<T> where T : Component
{
    private readonly List<T?> _items = [];
    private bool _hasGaps;

    public void Add(T component) => _items.Add(component);

    public void Remove(T component)
    {
        int index = _items.IndexOf(component);
        if (index < 0) return;
        _items[index] = null;
        _hasGaps = true;
    }

    /// <summary>Who comes in during the walk waits for the next one; who fails is reported, and the others go on.</summary>
    public void Run(Action<T> call)
    {
        if (_hasGaps) _items.RemoveAll(static item => item is null);
        _hasGaps = false;
        for (int i = 0, count = _items.Count; i < count; i++)
        {
            if (_items[i] is not { } component) continue;
            try { call(component); }
            catch (Exception e) { Log.Uncaught(e, component); }
        }
    }
}
