namespace Engine;

/// <summary>
/// The running components that override one step, by order attribute and then by age. It may change while it is walked:
/// who comes in waits for the next pass, who stops is skipped at once.
/// </summary>
/// <param name="waitsForStart">false: also for components whose start step is still to come</param>
internal sealed class StepList(Steps step, bool waitsForStart = true)
{
    private static readonly Comparison<Component> s_order = static (a, b) =>
        a.Table.Order != b.Table.Order ? a.Table.Order.CompareTo(b.Table.Order) : a.InstanceId.CompareTo(b.InstanceId);

    private readonly List<Component> _items = [], _new = [];
    private bool _hasGaps;

    public void Add(Component c)
    {
        if ((c.Listed & step) != 0) return;             // stopped and started again since the last pass
        c.Listed |= step;
        _new.Add(c);
    }

    public void Remove() => _hasGaps = true;

    /// <summary>Calls each; a component that fails is reported, and the others go on.</summary>
    public void Run(Action<Component> call)
    {
        Settle();
        for (int i = 0; i < _items.Count; i++)
        {
            Component c = _items[i];
            if (!c.IsRunning || (waitsForStart && !c.HasStarted)) continue;
            try { call(c); }
            catch (Exception e) { Log.Uncaught(e, c); }
        }
    }

    public void Clear()
    {
        _items.Clear();
        _new.Clear();
    }

    private void Settle()
    {
        if (_hasGaps)
        {
            _hasGaps = false;
            Sweep(_items);
            Sweep(_new);
        }
        if (_new.Count == 0) return;
        bool isSorted = true;
        _new.Sort(s_order);
        if (_items.Count > 0) isSorted = s_order(_items[^1], _new[0]) < 0;
        _items.AddRange(_new);
        _new.Clear();
        if (!isSorted) _items.Sort(s_order);
    }

    private void Sweep(List<Component> list)
    {
        int kept = 0;
        for (int i = 0; i < list.Count; i++)
        {
            Component c = list[i];
            if (c.IsRunning) list[kept++] = c;
            else c.Listed &= ~step;
        }
        list.RemoveRange(kept, list.Count - kept);
    }
}
