namespace Engine.Desktop;

/// <summary>
/// Tells the game that the machine has slept. Desktops do not announce it, but no frame lasts as long as a sleep: when
/// it is over, the game hears of a pause and, a frame later, of its end.
/// </summary>
internal sealed class SleepWatch
{
    private static readonly TimeSpan s_shortest = TimeSpan.FromSeconds(Loop.ShortestSleep);
    private TimeSpan? _last;

    /// <summary>Seconds of the sleep that no frame has counted; none while the machine is awake.</summary>
    private double? _slept;

    /// <param name="now">by <see cref="MachineClock"/>: the clock on the wall may be set during play</param>
    /// <param name="frameSeconds">the length of this frame, which on some systems holds the whole sleep</param>
    public void Look(TimeSpan now, float frameSeconds)
    {
        if (now - _last is { } since && since > s_shortest)
        {
            if (_slept is null) Application.SetPaused(true);
            _slept = (_slept ?? 0) + Math.Max(0, since.TotalSeconds - frameSeconds);
        }
        else if (_slept is { } slept)
        {
            Application.SetPaused(false, slept);
            _slept = null;
        }
        _last = now;
    }
}
