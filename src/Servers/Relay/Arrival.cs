using System.Net;
using datagram;
using Protocol;

namespace Servers.Relay;

/// <summary>A datagram that has reached the relay.</summary>
internal readonly struct Arrival(GameData datagram, Record message, IPEndPoint address)
{
    public GameData Datagram { get; } = datagram;
    public Header Header => Datagram.header!;
    public Record Message { get; } = message;
    public IPEndPoint Address { get; } = address;
    public int SenderId => Header.GetSender();
}
