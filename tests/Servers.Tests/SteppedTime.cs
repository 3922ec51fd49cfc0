namespace Servers.Tests;

/// <summary>The servers' clock, which a test sets.</summary>
public sealed class SteppedTime : TimeProvider
{
    /// <summary>As on a machine, this goes on when the clock is put back.</summary>
    private TimeSpan _passed = TimeSpan.FromDays(1);

    public DateTimeOffset Now
    {
        get;
        set
        {
            if (value > field) _passed += value - field;
            field = value;
        }
    } = new(2027, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => Now;
    public override long GetTimestamp() => _passed.Ticks;
}
