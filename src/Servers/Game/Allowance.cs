namespace Servers.Game;

/// <summary>
/// Lets everybody do something a number of times at once, and after that only now and then. In memory only. For any thread.
/// </summary>
/// <param name="atOnce">for who has long done nothing of the kind</param>
/// <param name="wait">until there is one more</param>
internal sealed class Allowance<TWho>(int atOnce, TimeSpan wait, TimeProvider time) where TWho : notnull
{
    private const int FewestToForget = 1000;

    private readonly Lock _lock = new();

    /// <summary>When nothing will be left of what each has done.</summary>
    private readonly Dictionary<TWho, TimeSpan> _free = [];
    private int _mostKept = FewestToForget;

    private TimeSpan Now => time.GetElapsedTime(0);

    public bool Has(TWho who)
    {
        lock (_lock) return FreeAgain(who) + wait <= Now + (atOnce * wait);
    }

    public void Take(TWho who)
    {
        lock (_lock)
        {
            _free[who] = FreeAgain(who) + wait;
            if (_free.Count > _mostKept) ForgetOld();
        }
    }

    public bool TryTake(TWho who)
    {
        lock (_lock)
        {
            if (!Has(who)) return false;
            Take(who);
            return true;
        }
    }

    private TimeSpan FreeAgain(TWho who) => _free.TryGetValue(who, out TimeSpan free) && free > Now ? free : Now;

    private void ForgetOld()
    {
        foreach ((TWho who, TimeSpan free) in _free)
            if (free <= Now) _free.Remove(who);
        _mostKept = Math.Max(FewestToForget, 2 * _free.Count);
    }
}
