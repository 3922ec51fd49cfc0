/*
 * Holds a decoded datagram together with its message, size and sender's address, so that they pass
 * through the relay as one value.
 */
using System.Net;
using datagram;
using Protocol;

namespace Servers.Relay;

/// <summary>A datagram that has reached the relay.</summary>
/// <param name="size">in bytes</param>
internal readonly struct Arrival(GameData datagram, Record message, int size, IPEndPoint address)
{
    public GameData Datagram { get; } = datagram;
    public int Size { get; } = size;
    /// <summary>
    /// Needs a datagram with a header, which BattleRelay checks before it makes an arrival.
    /// </summary>
    public Header Header => Datagram.header!;
    public Record Message { get; } = message;
    public IPEndPoint Address { get; } = address;
    public int SenderId => Header.GetSender();
}
