using System.Net;

namespace Servers.Http;

/// <summary>
/// Counts what is in memory for the clients of each address: messages that are still coming, and answers that have not been read yet. So
/// nobody fills it by sending without end, or by never reading. For any thread.
/// </summary>
internal sealed class HeldMemory
{
    /// <summary>The largest message of a game has a megabyte.</summary>
    private const long MostOfOne = 64 << 20;

    private readonly Lock _lock = new();
    private readonly Dictionary<IPAddress, long> _held = [];

    private void Change(IPAddress address, long bytes)
    {
        long held = _held.GetValueOrDefault(address) + bytes;
        if (held == 0) _held.Remove(address);
        else _held[address] = held;
    }

    /// <summary>What is there for one connection. At its end all of it goes.</summary>
    public sealed class Share(HeldMemory memory, IPAddress address) : IDisposable
    {
        private long _bytes;
        private bool _hasEnded;

        /// <returns>false when that is too much: then the connection is to end</returns>
        public bool TryAdd(int bytes)
        {
            lock (memory._lock)
            {
                if (_hasEnded || memory._held.GetValueOrDefault(address) + bytes > MostOfOne) return false;
                memory.Change(address, bytes);
                _bytes += bytes;
                return true;
            }
        }

        public void Remove(int bytes)
        {
            lock (memory._lock)
            {
                if (_hasEnded) return;
                memory.Change(address, -bytes);
                _bytes -= bytes;
            }
        }

        public void Dispose()
        {
            lock (memory._lock)
            {
                if (_hasEnded) return;
                _hasEnded = true;
                memory.Change(address, -_bytes);
            }
        }
    }
}
