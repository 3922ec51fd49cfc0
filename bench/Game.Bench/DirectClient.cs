/*
 * Plays the client's side of a connection in memory. Sending a request encodes it and passes the
 * bytes to the server's session, which replies by calling the other Send on this same object; that
 * decodes the reply into _answer. Ask and Exchange read the field straight afterwards, so they
 * rely on the reply arriving within Receive.
 */
using System.Net;
using packet;
using Protocol;
using Servers.Game;
using Servers.Http;
using Vandrix;

namespace Game.Bench;

/// <summary>Talks to the game server without a socket between them.</summary>
internal sealed class DirectClient : ISocketPeer, IDisposable
{
    private readonly PacketCodec _codec = new();
    private readonly ISocketSession _server;
    private GamePacket? _answer;

    public DirectClient(GameServer server) => _server = server.Accept(GameServer.ChannelPath, this)!;

    public Session Session { get; } = new();
    public ServerAddresses? ReachedAt => null;
    public IPAddress? Origin => null;

    public Rpc Ask(IMessage<Rpc> request)
    {
        Send(request);
        return _answer?.rpc ?? throw new InvalidOperationException($"The server has answered {_answer?.session?.result}.");
    }

    /// <summary>Whatever the result is.</summary>
    public GamePacket Exchange(IMessage<Rpc> request)
    {
        Send(request);
        return _answer!;
    }

    public void Send(IMessage<Rpc> request)
    {
        Session.reqestId++;
        // ToArray gives the server its own copy, since the same codec decodes the reply while
        // Receive is still running.
        _server.Receive(_codec.Encode(new GamePacket { session = Session, rpc = Rpc.Of(request) }).ToArray());
    }

    public void Send(byte[] bytes) => _answer = _codec.Decode<GamePacket>(bytes);
    public void Dispose() => _codec.Dispose();
}
