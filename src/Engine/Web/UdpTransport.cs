/*
 * Opens bound UDP sockets and hands what arrives on them to a receiver. Open sets up and binds the
 * socket, then wraps it in a Udp, whose constructor starts a background thread that runs Listen.
 * That thread polls, reads and calls the receiver, so Receive and Fail run there, while Send works
 * on its caller's thread. Dispose closes the socket, which also ends the thread.
 */
using System.Net;
using System.Net.Sockets;

namespace Engine;

/// <summary>Real UDP sockets. Each listens on a thread of its own, which no work on the pool holds up.</summary>
public sealed class UdpTransport : IDatagramTransport
{
    private const int ReceiveBuffer = 4 << 20;

    public IDatagramSocket Open(IPEndPoint local, IDatagramReceiver receiver)
    {
        var socket = new Socket(local.AddressFamily, SocketType.Dgram, ProtocolType.Udp);
        try
        {
            if (local.AddressFamily == AddressFamily.InterNetwork) (socket.DontFragment, socket.EnableBroadcast) = (false, true);
            socket.Blocking = false;        // a full buffer costs the datagram, not the frame
            socket.ReceiveBufferSize = ReceiveBuffer;
            socket.Bind(local);
            return new Udp(socket, receiver);
        }
        catch (SocketException)
        {
            // Nobody else holds the socket yet, so a failed setup, such as a port in use, must
            // free it here.
            socket.Dispose();
            throw;
        }
    }

    private sealed class Udp : IDatagramSocket
    {
        /// <summary>
        /// The UDP length field ends at 65535, so the buffer cuts no ordinary datagram short.
        /// </summary>
        private const int Largest = 65536;
        private static readonly TimeSpan s_lookForEnd = TimeSpan.FromMilliseconds(100);
        private readonly Socket _socket;
        private readonly IDatagramReceiver _receiver;

        // PERF: the last peer in both its forms, so that talking to one server makes no garbage.
        private Peer? _target;
        private volatile bool _isClosed;

        /// <summary>
        /// Local is read after Bind, so a requested port 0 shows as the port the system chose. The
        /// thread starts last because Listen needs these members; the receiver may be called before
        /// Open returns.
        /// </summary>
        public Udp(Socket socket, IDatagramReceiver receiver)
        {
            (_socket, _receiver, Local) = (socket, receiver, (IPEndPoint)socket.LocalEndPoint!);
            new Thread(Listen) { Name = "Datagrams", IsBackground = true }.Start();
        }

        public IPEndPoint Local { get; }

        /// <summary>
        /// Socket errors come back as values: a full send buffer gives WouldBlock, a closed socket
        /// OperationAborted.
        /// </summary>
        public SocketError Send(ReadOnlySpan<byte> datagram, IPEndPoint target)
        {
            // One read into a local keeps point and address matched if another thread replaces the
            // field.
            Peer? peer = _target;
            if (peer is null || !peer.Point.Equals(target)) _target = peer = new Peer(target, target.Serialize());
            try
            {
                _socket.SendTo(datagram, SocketFlags.None, peer.Address);
                return SocketError.Success;
            }
            catch (SocketException e) { return e.SocketErrorCode; }
            catch (ObjectDisposedException) { return SocketError.OperationAborted; }
        }

        public void Dispose()
        {
            // Set before closing, so that an error raised by the closing ends Listen instead of
            // reaching Fail.
            _isClosed = true;
            _socket.Dispose();
        }

        private void Listen()
        {
            var buffer = new byte[Largest];
            var from = new SocketAddress(Local.AddressFamily);
            int room = from.Size;
            Peer? sender = null;
            while (true)
            {
                int length;
                try
                {
                    // ReceiveFrom sets Size to the length of the address it wrote, so the full
                    // room is restored each time.
                    from.Size = room;
                    if (!_socket.Poll(s_lookForEnd, SelectMode.SelectRead)) continue;
                    length = _socket.ReceiveFrom(buffer, SocketFlags.None, from);
                }
                catch (ObjectDisposedException) { return; }
                catch (SocketException e) when (e.SocketErrorCode == SocketError.WouldBlock) { continue; }
                catch (SocketException e)
                {
                    // The receiver decides: true from Fail keeps the thread listening, false ends
                    // it.
                    if (_isClosed || !_receiver.Fail(this, e.SocketErrorCode)) return;
                    continue;
                }
                if (_isClosed) return;
                // The next datagram overwrites from, so the peer keeps a newly serialized copy.
                // Holding from itself would make every sender look like the last.
                if (sender is null || !sender.Address.Equals(from))
                {
                    var point = (IPEndPoint)Local.Create(from);
                    sender = new Peer(point, point.Serialize());
                }
                // The span lies over the reused buffer, so a receiver must copy what it wants to
                // keep.
                try { _receiver.Receive(this, buffer.AsSpan(0, length), sender.Point); }
                catch (Exception e) { Log.Uncaught(e); }        // one datagram must not leave the socket deaf
            }
        }

        private sealed record Peer(IPEndPoint Point, SocketAddress Address);
    }
}
