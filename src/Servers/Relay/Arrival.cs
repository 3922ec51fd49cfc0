using System.Net;
using datagram;
using Protocol;

namespace Servers.Relay;

/// <summary>A datagram that has reached the relay: read, and as it came, which is how it is passed on.</summary>
internal readonly ref struct Arrival(Header header, Record message, ReadOnlySpan<byte> bytes, IPEndPoint address)
{
    public Header Header { get; } = header;
    public Record Message { get; } = message;
    public ReadOnlySpan<byte> Bytes { get; } = bytes;
    public IPEndPoint Address { get; } = address;
    public int SenderId => Header.GetSender();
}
