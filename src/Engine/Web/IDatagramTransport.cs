using System.Net;
using System.Net.Sockets;

namespace Engine;

/// <summary>Opens sockets for datagrams, which may get lost, come twice or overtake each other.</summary>
public interface IDatagramTransport
{
    /// <param name="local">with port 0 for any that is free</param>
    /// <exception cref="SocketException">the machine has no such address, or the port is taken</exception>
    IDatagramSocket Open(IPEndPoint local, IDatagramReceiver receiver);
}

/// <summary>For any thread. Disposing closes it and ends its receiving.</summary>
public interface IDatagramSocket : IDisposable
{
    IPEndPoint Local { get; }

    /// <summary>Does not wait, and is done with the bytes when it returns.</summary>
    /// <returns><see cref="SocketError.OperationAborted"/> when the socket is closed</returns>
    SocketError Send(ReadOnlySpan<byte> datagram, IPEndPoint target);
}

/// <summary>Hears what reaches a socket: on any thread, for each socket one thing at a time, and never from within a send.</summary>
public interface IDatagramReceiver
{
    /// <param name="datagram">valid until this returns</param>
    void Receive(IDatagramSocket socket, ReadOnlySpan<byte> datagram, IPEndPoint sender);

    /// <returns>whether the socket is to go on receiving</returns>
    bool Fail(IDatagramSocket socket, SocketError problem);
}
