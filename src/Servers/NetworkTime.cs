using Engine.Testing;

namespace Servers;

/// <summary>Measures waits by a network that is stepped by hand.</summary>
/// <param name="start">of a calendar that is stepped as well; none: the real one</param>
internal sealed class NetworkTime(MemoryNetwork network, DateTimeOffset? start) : TimeProvider
{
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => start?.AddSeconds(network.Seconds) ?? base.GetUtcNow();

    public override long GetTimestamp() => TimeSpan.FromSeconds(network.Seconds).Ticks;
}
