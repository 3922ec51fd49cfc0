using lobbypacket;
using Protocol;
using Servers.Http;
using Vandrix;

namespace Servers.Lobby;

/// <summary>What the lobby server has to tell unasked. It leaves before the answer to the request that has caused it.</summary>
internal sealed class LobbyOutbox(string serverName, TimeProvider time) : IDisposable
{
    private readonly PacketCodec _codec = new();
    private readonly Queue<(ISocketPeer Client, byte[] Bytes)> _unsent = [];

    /// <summary>As things stand now. One who is not connected has missed it, and learns so from the count in the next answer.</summary>
    public void Tell(Guest guest, IMessage<LbyRpc> push)
    {
        guest.Updates++;
        if (guest.Client is not { } client) return;
        var session = new Session
        {
            unixTimeStamp = (int)time.GetUtcNow().ToUnixTimeSeconds(),
            serverAddr = serverName,
            syncCount = guest.Updates,
            updateSyncCount = 1,
        };
        _unsent.Enqueue((client, _codec.Encode(new LobbyPacket { session = session, rpc = LbyRpc.Of(push) }).ToArray()));
    }

    public void Send()
    {
        while (_unsent.TryDequeue(out (ISocketPeer Client, byte[] Bytes) next)) next.Client.Send(next.Bytes);
    }

    public void Dispose() => _codec.Dispose();
}
