/*
 * Carries a client's web requests, sockets and datagrams to servers in memory. To builds the
 * servers' ends as three delegates, and a Wires made from them turns those back into the transport
 * interfaces that the client expects. Calls from the client go through Connection and Port to the
 * delegates. What the servers send comes back through Listener and Receiver into the callbacks
 * handed over on connecting or opening.
 */
global using PlainWires = (
    System.Func<string, string, byte[], (int Code, byte[] Body)> Web,
    System.Func<string, System.Action<byte[]>, System.Action<string>, (System.Action<byte[]> Send, System.IDisposable End)?> Socket,
    System.Func<System.Action<byte[], System.Net.IPEndPoint>,
        (System.Net.IPEndPoint Local, System.Action<byte[], System.Net.IPEndPoint> Send, System.IDisposable End)> Datagrams);
using System.Net;
using System.Net.Sockets;
using WebRequest = Engine.WebRequest;

namespace Servers.Tests.Clients;

/// <summary>
/// Leads the transports of a <see cref="Client"/> to the servers outside. Each side has its own interfaces, so delegates run
/// between them.
/// </summary>
internal sealed class Wires(PlainWires outside) : IWebTransport, ISocketTransport, IDatagramTransport
{
    /// <summary>What sending datagrams has left to the garbage collector. A real socket leaves nothing.</summary>
    public static long Garbage { get; private set; }

    /// <summary>How long each web request takes, in seconds.</summary>
    public static float WebDelay { get; set; }

    /// <summary>The servers' side.</summary>
    public static PlainWires To(MemoryServers servers, MemoryNetwork network) => (
        (method, url, body) => servers.Web.Answer(method, url, body) is { } answer ? (answer.Code, answer.Body) : (502, []),
        (url, received, closed) => servers.Sockets.Connect(url, 0, new Listener(received, closed)) is { IsAlive: true } connection
            ? (message => connection.Send(message, static _ => { }), connection) : null,
        received =>
        {
            // Callers get the address from the opened socket, because the one asked for here names
            // neither a host nor a port.
            IDatagramSocket socket = network.Open(new IPEndPoint(IPAddress.Any, 0), new Receiver(received));
            return (socket.Local, (bytes, target) => socket.Send(bytes, target), socket);
        }
    );

    /// <summary>
    /// The servers work out the answer at once in either case, and WebDelay holds back only its
    /// delivery. With a delay of 0 the request is answered before Send returns. A missing body goes
    /// out as an empty one.
    /// </summary>
    public void Send(WebRequest request)
    {
        (int code, byte[] body) = outside.Web(request.Method, request.Url, request.Body ?? []);
        if (WebDelay == 0) request.Answer(code, body);
        else Engine.Reactive.Streams.Timer(WebDelay).Subscribe(_ => request.Answer(code, body));
    }

    /// <summary>
    /// The wait plays no part, since the connection is either up or dead when the constructor
    /// returns.
    /// </summary>
    public ISocketConnection Connect(string url, float waitSeconds, ISocketListener listener) => new Connection(outside, url, listener);

    public IDatagramSocket Open(IPEndPoint local, IDatagramReceiver receiver) => new Port(outside, receiver);

    private sealed class Connection : ISocketConnection
    {
        /// <summary>
        /// Null means dead, whether the servers refused the connection or closed it later.
        /// </summary>
        private (Action<byte[]> Send, IDisposable End)? _far;

        public Connection(PlainWires outside, string url, ISocketListener listener)
        {
            // The field is cleared before the listener hears of the end, so a listener that looks
            // at IsAlive then finds it false.
            _far = outside.Socket(url, listener.Received, reason =>
            {
                _far = null;
                listener.Closed(reason);
            });
            // Opened is raised inside the constructor, before the caller of Connect holds the
            // connection. After a refusal nothing is raised, and IsAlive tells it.
            if (IsAlive) listener.Opened();
        }

        public bool IsAlive => _far is not null;

        public void Send(byte[] message, Action<bool> sent)
        {
            // Reported first, so that the sender knows of its success before any reply that the
            // far side gives within the call.
            sent(IsAlive);
            _far?.Send(message);
        }

        public void Dispose() => _far?.End.Dispose();
    }

    private sealed class Port : IDatagramSocket
    {
        private readonly (IPEndPoint Local, Action<byte[], IPEndPoint> Send, IDisposable End) _far;

        public Port(PlainWires outside, IDatagramReceiver receiver) =>
            _far = outside.Datagrams((bytes, sender) => receiver.Receive(this, bytes, sender));

        public IPEndPoint Local => _far.Local;

        public SocketError Send(ReadOnlySpan<byte> datagram, IPEndPoint target)
        {
            // The counter of allocated bytes only grows, so the difference is what the copy and
            // the far side's sending took on this thread.
            long before = GC.GetAllocatedBytesForCurrentThread();
            _far.Send(datagram.ToArray(), target);
            Garbage += GC.GetAllocatedBytesForCurrentThread() - before;
            return SocketError.Success;
        }

        public void Dispose() => _far.End.Dispose();
    }

    private sealed class Listener(Action<byte[]> received, Action<string> closed) : ISocketListener
    {
        public void Opened() { }
        public void Received(byte[] message) => received(message);
        public void Failed(string reason) { }
        public void Closed(string reason) => closed(reason);
    }

    private sealed class Receiver(Action<byte[], IPEndPoint> received) : IDatagramReceiver
    {
        /// <summary>
        /// The span is good only during the call, so the bytes are copied before they travel on.
        /// </summary>
        public void Receive(IDatagramSocket socket, ReadOnlySpan<byte> datagram, IPEndPoint sender) => received(datagram.ToArray(), sender);
        public bool Fail(IDatagramSocket socket, SocketError problem) => true;
    }
}
