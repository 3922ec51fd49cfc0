using System.Net;
using System.Net.Sockets;

namespace Engine;

/// <summary>Where the game gets its datagram sockets.</summary>
public static class Datagrams
{
    /// <summary>The way to the relays. Tests join them in memory.</summary>
    public static IDatagramTransport Transport { get; set; } = new UdpTransport();

    /// <summary>A socket on any address of the family, with a port that is free.</summary>
    public static IDatagramSocket Open(AddressFamily family, IDatagramReceiver receiver) =>
        Transport.Open(new IPEndPoint(family == AddressFamily.InterNetworkV6 ? IPAddress.IPv6Any : IPAddress.Any, 0), receiver);
}
