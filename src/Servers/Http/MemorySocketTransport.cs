using System.Net;
using Engine;
using Vandrix;

namespace Servers.Http;

/// <summary>Joins clients and services without a network: an answer is there before the send returns.</summary>
/// <param name="services">by the beginning of their addresses, as "ws://127.0.0.1:1443"; it is asked anew for each connection</param>
public sealed class MemorySocketTransport(IReadOnlyDictionary<string, ISocketService> services) : ISocketTransport
{
    private readonly List<Connection> _open = [];

    /// <summary>What clients send arrives, and what services send gets lost.</summary>
    public bool LosesAnswers { get; set; }

    public ISocketConnection Connect(string url, float waitSeconds, ISocketListener listener)
    {
        var connection = new Connection(this, listener);
        (string address, ISocketService? service) = services.FirstOrDefault(
            pair => url.StartsWith(pair.Key + "/", StringComparison.Ordinal));
        if (service?.Accept(HttpCall.PathOf(url[address.Length..]), connection) is { } session) connection.Open(session);
        else connection.End($"Cannot connect to {url}", isFailure: true);
        return connection;
    }

    /// <summary>Breaks all connections, as a network does that fails.</summary>
    public void Cut()
    {
        Connection[] all;
        lock (_open) all = [.. _open];
        foreach (Connection connection in all) connection.End("The connection was cut", isFailure: true);
    }

    private sealed class Connection(MemorySocketTransport transport, ISocketListener listener) : ISocketConnection, ISocketPeer
    {
        private readonly Queue<Action> _events = [];
        private bool _isTelling, _hasEnded;
        private ISocketSession? _session;

        public bool IsAlive => _session is not null;
        public ServerAddresses? ReachedAt => null;
        public IPAddress? Origin => null;

        public void Open(ISocketSession session)
        {
            _session = session;
            lock (transport._open) transport._open.Add(this);
            Tell(listener.Opened);
        }

        void ISocketConnection.Send(byte[] message, Action<bool> sent) => Tell(() =>
        {
            sent(IsAlive);
            _session?.Receive(message);
        });

        void ISocketPeer.Send(byte[] bytes) => Tell(() =>
        {
            if (IsAlive && !transport.LosesAnswers) listener.Received(bytes);
        });

        public void Dispose() => End("Closed by the client", isFailure: false);

        public void End(string reason, bool isFailure) => Tell(() =>
        {
            if (_hasEnded) return;
            _hasEnded = true;
            lock (transport._open) transport._open.Remove(this);
            _session?.Closed();
            _session = null;
            if (isFailure) listener.Failed(reason);
            listener.Closed(reason);
        });

        /// <summary>One thing at a time: what either side causes while it hears something waits until that is over.</summary>
        private void Tell(Action happening)
        {
            lock (_events)
            {
                _events.Enqueue(happening);
                if (_isTelling) return;
                _isTelling = true;
            }
            while (Next() is { } next) next();
        }

        private Action? Next()
        {
            lock (_events)
            {
                _isTelling = _events.TryDequeue(out Action? next);
                return next;
            }
        }
    }
}
