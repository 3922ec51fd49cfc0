using Engine.Testing;

namespace Servers;

/// <summary>Measures waits by a network that is stepped by hand. The calendar stays the real one.</summary>
internal sealed class NetworkTime(MemoryNetwork network) : TimeProvider
{
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => TimeSpan.FromSeconds(network.Seconds).Ticks;
}
