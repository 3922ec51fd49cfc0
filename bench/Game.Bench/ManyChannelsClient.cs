/*
 * Lets one player talk to a game server inside the same process, over the game, web and lobby
 * channels. Ask chooses the channel by the message interface that the request implements and
 * returns the result as text. Game requests go through DirectClient, while Put and Tell build
 * their own packets with that client's user, ticket and request counter. The lobby answers through
 * Send, which leaves its packet in _answer for Tell.
 */
using System.Net;
using httppacket;
using lobbypacket;
using packet;
using Protocol;
using Servers.Game;
using Servers.Http;
using Servers.Lobby;
using Vandrix;

namespace Game.Bench;

/// <summary>Sends each request by the channel that has it, without a socket in between.</summary>
internal sealed class ManyChannelsClient : ISocketPeer, IDisposable
{
    private readonly GameServer _server;
    private readonly DirectClient _game;
    private readonly PacketCodec _codec = new();
    private readonly ISocketSession _lobby;
    private LobbyPacket? _answer;

    public ManyChannelsClient(GameServer server, packet.Session player)
    {
        (_server, _game) = (server, new DirectClient(server));
        (_game.Session.userId, _game.Session.ticket) = (player.userId, player.ticket);
        _lobby = server.Accept($"{LobbyServer.ChannelPath}{LobbyServer.ServerId}", this)!;
    }

    public int UserId => _game.Session.userId;
    public ServerAddresses? ReachedAt => null;
    public IPAddress? Origin => null;

    /// <summary>
    /// For callers that need the whole reply and not just its result.
    /// </summary>
    public Rpc Get(IMessage<Rpc> request) => _game.Ask(request);

    /// <returns>the server's result</returns>
    public string Ask(Record request) => request switch
    {
        IMessage<Rpc> game => _game.Exchange(game).session!.result.ToString(),
        IMessage<HttpRpc> web => Put(web),
        _ => Tell((IMessage<LbyRpc>)request),
    };

    public void Send(byte[] bytes)
    {
        LobbyPacket packet = _codec.Decode<LobbyPacket>(bytes)!;
        // Tell numbers its requests, so a packet with the number 0 is no answer to one and is
        // dropped.
        if (packet.session!.reqestId != 0) _answer = packet;
    }

    public void Dispose()
    {
        _game.Dispose();
        _codec.Dispose();
    }

    private string Put(IMessage<HttpRpc> request)
    {
        // The counter is the one that Tell raises too, so a number is not used twice between the
        // two.
        var header = new HttpHeader { userId = UserId, ticket = _game.Session.ticket, requestId = ++_game.Session.reqestId };
        byte[] body = _codec.Encode(new HttpPacket { header = header, rpc = HttpRpc.Of(request) }).ToArray();
        return _codec.Decode<HttpPacket>(_server.Answer(new HttpCall("PUT", GameServer.HttpPath, body)).Body)!.header!.result.ToString();
    }

    private string Tell(IMessage<LbyRpc> request)
    {
        var session = new lobbypacket.Session { userId = UserId, ticket = _game.Session.ticket, reqestId = ++_game.Session.reqestId };
        // Cleared first, or a request that gets no reply would return the result of the one
        // before.
        _answer = null;
        _lobby.Receive(_codec.Encode(new LobbyPacket { session = session, rpc = LbyRpc.Of(request) }).ToArray());
        // The answer must have come through Send before Receive returned; nothing waits for a
        // later one.
        return _answer?.session!.result.ToString() ?? "no answer";
    }
}
