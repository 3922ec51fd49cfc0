using System.Net;
using datagram;
using Engine;
using Protocol;
using Vandrix;

namespace Servers.Relay;

/// <summary>The relay's way out: what it passes on, and what it says itself.</summary>
internal sealed class RelayOutlet(IDatagramSocket socket, PacketCodec codec)
{
    private int _lastPacketId;

    /// <returns>a datagram for others: as it came, but without the key to its sender's seat</returns>
    public byte[] Seal(GameData datagram)
    {
        datagram.header!.battleServerId = 0;
        return codec.Encode(datagram).ToArray();
    }

    public void Pass(ReadOnlySpan<byte> datagram, IPEndPoint target) => socket.Send(datagram, target);

    /// <param name="onBehalfOf">0: the relay itself</param>
    public void Say(IMessage<Data> message, string battleId, int toId, IPEndPoint target, int onBehalfOf = 0)
    {
        var header = new Header { battleId = battleId, packetId = ++_lastPacketId, toId = toId, userId = onBehalfOf };
        socket.Send(codec.Encode(new GameData { header = header, data = Data.Of(message) }), target);
    }
}
