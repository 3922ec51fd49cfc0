using lobbypacket;
using Protocol;
using Servers.Game;
using Servers.Http;
using Servers.Storage;
using Vandrix;

namespace Servers.Lobby;

/// <summary>
/// The lobby's channel. It is served by the game server, under its lock and with its accounts, so that lounges and battle rooms never
/// contradict each other.
/// </summary>
internal sealed class LobbyServer(Lock gate, Dispatcher dispatcher, Lounges lounges, TimeProvider time, string name)
{
    /// <summary>Followed by the lobby server's number, of which there is one.</summary>
    public const string ChannelPath = "/vandrix/proxy/";
    public const int ServerId = 1;

    /// <summary>Requests that one program may send in a second. A game comes nowhere near.</summary>
    private const int MostInSecond = 100;

    private int _unreadable;

    /// <summary>Messages that were dropped: of another key, damaged, replayed, of a flood, or neither request nor heartbeat.</summary>
    public int Unreadable => _unreadable;

    private long Seconds => lounges.Milliseconds / 1000;

    public ISocketSession Accept(ISocketPeer client) => new Connection(this, client);

    /// <returns>whether it was a message</returns>
    private bool Receive(ISocketPeer client, byte[] bytes)
    {
        using var codec = new PacketCodec();
        LobbyPacket? packet = codec.Decode<LobbyPacket>(bytes);
        if (packet is not { session: { } session, rpc: { } rpc })
        {
            Interlocked.Increment(ref _unreadable);
            if (packet is not null || codec.Decode<PacketHead<Session>>(bytes) is not { Session: { reqestId: > 0 } request }) return false;
            lock (gate) client.Send(Encode(codec, request, Result.ERROR_SERIALIZE, null));
            return true;
        }
        lock (gate)
        {
            if (rpc.reqHeartbeat is not null)
            {
                lounges.Hear(client);
                client.Send(Encode(codec, session, Result.SUCCESS, new lobbymessage.ResHeartbeat()));
                return true;
            }
            var sender = new Sender(RequestChannel.Lobby, session.reqestId, session.userId, session.ticket, bytes, client);
            if (session.reqestId < 1 || dispatcher.Serve(sender, rpc) is not var (result, answer))
            {
                Interlocked.Increment(ref _unreadable);
                return true;
            }
            lounges.Outbox.Send();
            client.Send(Encode(codec, session, ForLobby(result), answer as IMessage<LbyRpc>));
        }
        return true;
    }

    private void Lose(ISocketPeer client)
    {
        lock (gate) lounges.Lose(client);
    }

    /// <summary>With the number of changes that the player has been told, by which the game notices missing ones.</summary>
    private byte[] Encode(PacketCodec codec, Session request, Result result, IMessage<LbyRpc>? body)
    {
        var session = new Session
        {
            result = result,
            reqestId = request.reqestId,
            unixTimeStamp = (int)time.GetUtcNow().ToUnixTimeSeconds(),
            l4Address = name,
            serverAddr = name,
            syncCount = result == Result.SUCCESS ? lounges.Of(request.userId)?.Find(request.userId)?.Updates ?? 0 : 0,
        };
        return codec.Encode(new LobbyPacket { session = session, rpc = body is null ? null : LbyRpc.Of(body) }).ToArray();
    }

    /// <summary>
    /// The game channel's codes stand here under the same names, where there are any. Without a good ticket one logs in anew.
    /// </summary>
    private static Result ForLobby(Enum result) => result switch
    {
        Result own => own,
        packet.Result.ERROR_MAINTENANCE => Result.ERROR_UNDER_MAINTENANCE,
        packet.Result.ERROR_INVALID_TICKET or packet.Result.ERROR_EXPIRED_TICKET or packet.Result.ERROR_AUTH => Result.ERROR_DATA_MISMATCH,
        _ => Enum.TryParse(result.ToString(), out Result same) ? same : Result.ERROR_UNKOWN,
    };

    private sealed class Connection(LobbyServer server, ISocketPeer client) : ISocketSession
    {
        private long _second;
        private int _heard;

        /// <summary>A flood ends here, before it can hold anybody up.</summary>
        public bool Receive(byte[] bytes)
        {
            long second = server.Seconds;
            if (second != _second) (_second, _heard) = (second, 0);
            if (++_heard <= MostInSecond) return server.Receive(client, bytes);
            Interlocked.Increment(ref server._unreadable);
            return false;
        }

        public void Closed() => server.Lose(client);
    }
}
