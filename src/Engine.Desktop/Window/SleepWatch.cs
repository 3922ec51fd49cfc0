namespace Engine.Desktop;

/// <summary>
/// Tells the game that the machine has slept. Desktops do not announce it, but no frame lasts as long as a sleep: when
/// it is over, the game hears of a pause and, a frame later, of its end.
/// </summary>
internal sealed class SleepWatch
{
    private static readonly TimeSpan s_shortest = TimeSpan.FromSeconds(20);
    private TimeSpan? _last;
    private TimeSpan? _slept;

    /// <param name="now">by <see cref="MachineClock"/>: the clock on the wall may be set during play</param>
    public void Look(TimeSpan now)
    {
        if (now - _last > s_shortest)
        {
            if (_slept is null) Application.SetPaused(true);
            _slept = (_slept ?? TimeSpan.Zero) + (now - _last);
        }
        else if (_slept is { } slept)
        {
            Application.SetPaused(false, slept.TotalSeconds);
            _slept = null;
        }
        _last = now;
    }
}
