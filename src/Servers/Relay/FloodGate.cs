namespace Servers.Relay;

/// <summary>Counts what one sender says. Whoever says more in a second is not heard until the next one.</summary>
internal sealed class FloodGate(int mostInSecond)
{
    private TimeSpan _second;
    private int _inSecond;

    /// <returns>whether one more datagram may pass</returns>
    public bool Lets(TimeSpan now)
    {
        if (now - _second >= TimeSpan.FromSeconds(1)) (_second, _inSecond) = (now, 0);
        return ++_inSecond <= mostInSecond;
    }
}
