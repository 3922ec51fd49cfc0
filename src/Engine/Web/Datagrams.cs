using System.Net;
using System.Net.Sockets;

namespace Engine;

/// <summary>Where the game gets its datagram sockets.</summary>
public static class Datagrams
{
    /// <summary>The way to the relays. Tests join them in memory.</summary>
    public static IDatagramTransport Transport { get; set; } = new UdpTransport();

    /// <summary>
    /// A socket with a port that is free. For a server on this machine it cannot be reached from others, so that no firewall asks the player.
    /// </summary>
    public static IDatagramSocket Open(IPAddress server, IDatagramReceiver receiver)
    {
        bool isNew = server.AddressFamily == AddressFamily.InterNetworkV6;
        IPAddress own = IPAddress.IsLoopback(server)
            ? (isNew ? IPAddress.IPv6Loopback : IPAddress.Loopback)
            : isNew ? IPAddress.IPv6Any : IPAddress.Any;
        return Transport.Open(new IPEndPoint(own, 0), receiver);
    }
}
