using Network;
using packet;
using Protocol;
using Servers.Content;
using Servers.Game.Matching;
using Servers.Http;
using Servers.Relay;
using Servers.Storage;
using Vandrix;

namespace Servers.Game;

/// <summary>The game server's two channels. It has no socket, thread or clock of its own, and does one thing at a time.</summary>
public sealed class GameServer : ISocketService, IHttpService, IDisposable
{
    public const string ChannelPath = "/Tazmir", HttpPath = "/vandrix";

    private readonly Lock _lock = new();
    private readonly PacketCodec _codec = new();
    private readonly RecentMessages _received = new();
    private readonly TimeProvider _time;
    private readonly string _name;
    private readonly Pushes _pushes = new();
    private readonly MatchMaker _matchMaker;
    private readonly Dispatcher _dispatcher;
    private bool _isDisposed;

    /// <summary>Reads and writes nothing before the first request.</summary>
    public GameServer(GameServerSettings settings, ContentServer content, IBattleRooms rooms, TimeProvider time)
    {
        (_time, _name) = (time, settings.Addresses.ToString());
        var tables = new Tables(content);
        _matchMaker = new MatchMaker(settings, rooms, _pushes, time);
        _dispatcher = new Dispatcher(new GameParts(settings, content, tables, _matchMaker), time);
    }

    /// <summary>Messages that were dropped: of another key, damaged, replayed, or neither request nor heartbeat.</summary>
    public int Unreadable { get; private set; }

    private int UnixTime => (int)_time.GetUtcNow().ToUnixTimeSeconds();

    public ISocketSession? Accept(string path, ISocketPeer client) => path == ChannelPath ? new Connection(this, client) : null;

    public HttpAnswer Answer(HttpCall call)
    {
        if (call is not { Method: "PUT", Path: HttpPath }) return HttpAnswer.NotFound;
        lock (_lock)
        {
            if (_isDisposed) return HttpAnswer.NotFound;
            if (_codec.Decode<httppacket.HttpPacket>(call.Body) is not { header: { requestId: > 0 } header, rpc: { } rpc })
            {
                Unreadable++;
                return HttpAnswer.BadRequest;
            }
            (Result result, Record? answer) = _dispatcher.Serve(new Sender(RequestChannel.Http, header.requestId, header.userId, header.ticket), rpc);
            var reply = new httppacket.HttpPacket
            {
                header = new httppacket.HttpHeader { result = ForHttp(result), requestId = header.requestId, unixTimeStamp = UnixTime, serverAddr = _name },
                rpc = answer is IMessage<httppacket.HttpRpc> carried ? httppacket.HttpRpc.Of(carried) : null,
            };
            return new HttpAnswer(200, _codec.Encode(reply).ToArray());
        }
    }

    /// <summary>Does what is due, such as matching. To be called several times a second.</summary>
    public void Tick()
    {
        lock (_lock)
        {
            if (_isDisposed) return;
            _matchMaker.Tick();
            SendPushes();
        }
    }

    public void Dispose()
    {
        lock (_lock)
        {
            _isDisposed = true;
            _dispatcher.Dispose();
            _codec.Dispose();
        }
    }

    private void Receive(ISocketPeer client, byte[] bytes)
    {
        lock (_lock)
        {
            if (_isDisposed) return;
            // A client that asks again encrypts again.
            switch (_codec.Decode<GamePacket>(bytes) is { } packet && _received.Add(bytes) ? packet : null)
            {
                case { session: { } session, rpc.reqHeartbeat: { } beat }:
                    Send(client, session.reqestId, Result.SUCCESS, new message.ResHeartbeat { seqNo = beat.seqNo });
                    break;
                case { session: { reqestId: > 0 } session, rpc: { } rpc }:
                    (Result result, Record? answer) = _dispatcher.Serve(new Sender(RequestChannel.Socket, session.reqestId, session.userId, session.ticket, client), rpc);
                    Send(client, session.reqestId, result, answer as IMessage<Rpc>);
                    SendPushes();
                    break;
                default:
                    Unreadable++;
                    break;
            }
        }
    }

    private void Lose(ISocketPeer client)
    {
        lock (_lock) _matchMaker.Lose(client);
    }

    private void SendPushes()
    {
        while (_pushes.Take() is var (client, push)) Send(client, 0, Result.SUCCESS, push);
    }

    private void Send(ISocketPeer client, int requestId, Result result, IMessage<Rpc>? body) => client.Send(_codec.Encode(new GamePacket
    {
        session = new Session { result = result, reqestId = requestId, unixTimeStamp = UnixTime, l4Address = _name, serverAddr = _name },
        rpc = body is null ? null : Rpc.Of(body),
    }).ToArray());

    /// <summary>The HTTP channel has fewer codes, under the same names.</summary>
    private static httppacket.Result ForHttp(Result result) => result switch
    {
        Result.ERROR_NOT_IMPLEMENTED => httppacket.Result.ERROR_NO_HANDLER,
        Result.ERROR_AUTH => httppacket.Result.ERROR_INVALID_TICKET,
        _ => Enum.TryParse(result.ToString(), out httppacket.Result same) ? same : httppacket.Result.ERROR_UNKOWN,
    };

    private sealed class Connection(GameServer server, ISocketPeer client) : ISocketSession
    {
        public void Receive(byte[] bytes) => server.Receive(client, bytes);
        public void Closed() => server.Lose(client);
    }
}
