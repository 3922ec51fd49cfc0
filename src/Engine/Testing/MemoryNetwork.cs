using System.Net;
using System.Net.Sockets;

namespace Engine.Testing;

/// <summary>
/// A network for datagrams inside the process, as bad as a test wants it. Nothing arrives but in <see cref="Advance"/>. For one thread.
/// </summary>
/// <param name="seed">the same one loses the same datagrams</param>
public sealed class MemoryNetwork(int seed = 1) : IDatagramTransport
{
    private readonly Dictionary<int, Port> _ports = [];
    private readonly PriorityQueue<Datagram, (double Due, long Number)> _underway = new();
    private readonly Random _random = new(seed);
    private int _lastFreePort = 50000;
    private long _posted;

    /// <summary>The share of datagrams, 0 to 1, that never arrive.</summary>
    public double Loss { get; set; }

    /// <summary>The share that arrive twice.</summary>
    public double Doubling { get; set; }

    /// <summary>The share that take up to <see cref="Detour"/> longer, so that later ones overtake them.</summary>
    public double Reordering { get; set; }

    /// <summary>In seconds, from socket to socket.</summary>
    public double Delay { get; set; }
    public double Detour { get; set; } = 0.1;

    /// <summary>Sees every datagram that is sent; false drops it.</summary>
    public Func<Datagram, bool>? Filter { get; set; }

    public double Seconds { get; private set; }

    /// <summary>Sockets are told apart by their ports alone; one on any address has that of the loopback.</summary>
    public IDatagramSocket Open(IPEndPoint local, IDatagramReceiver receiver)
    {
        IPAddress address = local.Address.Equals(IPAddress.Any)
            ? IPAddress.Loopback
            : local.Address.Equals(IPAddress.IPv6Any) ? IPAddress.IPv6Loopback : local.Address;
        var port = new Port(this, new IPEndPoint(address, local.Port != 0 ? local.Port : ++_lastFreePort), receiver);
        return _ports.TryAdd(port.Local.Port, port) ? port : throw new SocketException((int)SocketError.AddressAlreadyInUse);
    }

    /// <summary>Lets time pass and delivers what is due, also the answers to it that take no time.</summary>
    public void Advance(double seconds)
    {
        double end = Seconds + seconds;
        while (_underway.TryPeek(out Datagram? datagram, out (double Due, long) at) && at.Due <= end)
        {
            _underway.Dequeue();
            Seconds = at.Due;
            if (_ports.TryGetValue(datagram.Target.Port, out Port? port)) port.Receiver.Receive(port, datagram.Bytes, datagram.Sender);
        }
        Seconds = end;
    }

    /// <summary>Sends a datagram under any sender's name.</summary>
    public void Post(Datagram datagram)
    {
        if (Filter?.Invoke(datagram) == false || _random.NextDouble() < Loss) return;
        for (int copies = _random.NextDouble() < Doubling ? 2 : 1; copies > 0; copies--)
            _underway.Enqueue(datagram,
                (Seconds + Delay + (_random.NextDouble() < Reordering ? _random.NextDouble() * Detour : 0), _posted++));
    }

    public sealed record Datagram(IPEndPoint Sender, IPEndPoint Target, byte[] Bytes);

    private sealed class Port(MemoryNetwork network, IPEndPoint local, IDatagramReceiver receiver) : IDatagramSocket
    {
        private bool _isClosed;

        public IPEndPoint Local => local;
        public IDatagramReceiver Receiver => receiver;

        public SocketError Send(ReadOnlySpan<byte> datagram, IPEndPoint target)
        {
            if (_isClosed) return SocketError.OperationAborted;
            network.Post(new Datagram(local, target, datagram.ToArray()));
            return SocketError.Success;
        }

        public void Dispose()
        {
            if (!_isClosed) network._ports.Remove(local.Port);
            _isClosed = true;
        }
    }
}
