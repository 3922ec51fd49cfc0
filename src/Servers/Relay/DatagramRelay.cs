using System.Net;
using System.Net.Sockets;
using Engine;
using Vandrix;

namespace Servers.Relay;

/// <summary>A socket that passes datagrams on between clients. Whatever it does, it does under one lock.</summary>
public abstract class DatagramRelay : IDatagramReceiver, IDisposable
{
    /// <exception cref="SocketException">the port is taken</exception>
    private protected DatagramRelay(IDatagramTransport transport, IPEndPoint local)
    {
        lock (Lock) Socket = transport.Open(local, this);      // the first datagram may come before we are done
    }

    public int Port => Socket.Local.Port;

    /// <summary>Datagrams that were no messages under the network key.</summary>
    public int Unreadable { get; private set; }

    /// <summary>Datagrams that their sender had no right to, that came too late to count, and those of a flood.</summary>
    public int Refused { get; private set; }

    private protected Lock Lock { get; } = new();
    private protected bool IsDisposed { get; private set; }
    private protected PacketCodec Codec { get; } = new();
    private protected IDatagramSocket Socket { get; }

    public void Dispose()
    {
        lock (Lock)
        {
            IsDisposed = true;
            Socket.Dispose();
            Codec.Dispose();
        }
        GC.SuppressFinalize(this);
    }

    void IDatagramReceiver.Receive(IDatagramSocket socket, ReadOnlySpan<byte> datagram, IPEndPoint sender)
    {
        lock (Lock)
        {
            if (IsDisposed) return;
            if (Take(datagram, sender) is not { } isTaken) Unreadable++;
            else if (!isTaken) Refused++;
        }
    }

    /// <summary>Windows tells a socket that somebody it has sent to is gone. The others are still there.</summary>
    bool IDatagramReceiver.Fail(IDatagramSocket socket, SocketError problem) => true;

    /// <returns>whether the sender may say that; null for what is no message</returns>
    private protected abstract bool? Take(ReadOnlySpan<byte> datagram, IPEndPoint sender);
}
