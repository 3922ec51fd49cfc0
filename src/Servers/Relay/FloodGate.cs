namespace Servers.Relay;

/// <summary>Counts what one sender says. Whoever says more in a second is not heard until the next one.</summary>
/// <param name="mostInSecond">in datagrams, which may have a kilobyte each on average</param>
internal sealed class FloodGate(int mostInSecond)
{
    private TimeSpan _second;
    private int _datagrams, _bytes;

    /// <param name="size">of one more datagram, in bytes</param>
    /// <returns>whether it may pass</returns>
    public bool Lets(int size, TimeSpan now)
    {
        if (now - _second >= TimeSpan.FromSeconds(1)) (_second, _datagrams, _bytes) = (now, 0, 0);
        _datagrams++;
        _bytes += size;
        return _datagrams <= mostInSecond && _bytes <= mostInSecond << 10;
    }
}
