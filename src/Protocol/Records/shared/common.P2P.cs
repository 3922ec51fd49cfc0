using System.Buffers.Binary;
using System.Net;

namespace common;

public sealed partial class P2P
{
    public static P2P Of(IPEndPoint endPoint) => new() { ip = Pack(endPoint.Address), port = endPoint.Port };

    public IPEndPoint ToEndPoint() => new(Unpack(ip), port);

    /// <summary>An IPv4 address as a number, its first octet in the lowest byte.</summary>
    internal static long Pack(IPAddress address)
    {
        Span<byte> octets = stackalloc byte[4];
        return (address.IsIPv4MappedToIPv6 ? address.MapToIPv4() : address).TryWriteBytes(octets, out _)
            ? BinaryPrimitives.ReadUInt32LittleEndian(octets)
            : throw new ArgumentException($"{address} is no IPv4 address.", nameof(address));
    }

    internal static IPAddress Unpack(long ip) => new((uint)ip);
}
