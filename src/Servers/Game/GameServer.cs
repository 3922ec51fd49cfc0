using System.Net;
using Engine;
using packet;
using Protocol;
using Servers.Content;
using Servers.Game.Battles;
using Servers.Game.Competitions;
using Servers.Game.Matching;
using Servers.Game.Stages;
using Servers.Http;
using Servers.Lobby;
using Servers.Relay;
using Servers.Storage;
using Vandrix;

namespace Servers.Game;

/// <summary>
/// The game server's two channels, and the lobby's. It has no socket, thread or clock of its own, and does one thing at a time.
/// </summary>
public sealed class GameServer : ISocketService, IHttpService, IDisposable
{
    public const string ChannelPath = "/Tazmir", HttpPath = "/vandrix";

    private readonly Lock _lock = new();
    private readonly PacketCodec _pushCodec = new();
    private readonly TimeProvider _time;
    private readonly string _name, _dataFile;
    private readonly Connections _connections;
    private readonly OpenBattles _battles;
    private readonly Rooms _rooms;
    private readonly Lounges _lounges;
    private readonly CompetitionHall _halls;
    private readonly Guesses _guesses;
    private readonly Dispatcher _dispatcher;
    private readonly LobbyServer _lobby;
    private int _unreadable;
    private bool _isDisposed;

    /// <summary>Reads and writes nothing before the first request.</summary>
    public GameServer(GameServerSettings settings, ContentServer content, IBattleRooms rooms, TimeProvider time)
    {
        _time = time;
        _connections = new Connections(time);
        _name = settings.Addresses.ToString();
        _dataFile = settings.DataFile;
        var tables = new Tables(content);
        _battles = new OpenBattles(tables, rooms, time);
        var matches = new MatchMaker(settings, _battles, _connections, time);
        var competitions = new CompetitionQueue(settings, _battles, _connections, time);
        _rooms = new Rooms(settings, matches, competitions, time);
        _halls = new CompetitionHall(_connections, time);
        _connections.Leaving += _rooms.Evict;
        _connections.Leaving += _halls.Leave;
        _lounges = new Lounges(settings, time);
        _guesses = new Guesses(time);
        var parts = new GameParts(settings, content, tables, _connections, _rooms, _battles, _lounges, _halls, _guesses, new Allowances(time));
        _connections.Leaving += _lounges.NoteEnd;
        _dispatcher = new Dispatcher(parts, time);
        _lobby = new LobbyServer(_lock, _dispatcher, _lounges, time, _name);
    }

    /// <summary>To be told who is in which lounge. Before the first request.</summary>
    public LoungeRelay? LoungeRelay { set => _lounges.Relay = value; }

    /// <summary>Messages that were dropped: of another key, damaged, replayed, or neither request nor heartbeat.</summary>
    public int Unreadable => _unreadable;

    private int UnixTime => (int)_time.GetUtcNow().ToUnixTimeSeconds();

    public ISocketSession? Accept(string path, ISocketPeer client) => path == ChannelPath
        ? new Connection(this, client)
        : path.StartsWith(LobbyServer.ChannelPath, StringComparison.Ordinal) ? _lobby.Accept(client) : null;

    public HttpAnswer Answer(HttpCall call)
    {
        if (StageFiles.Parse(call) is { } file)
            return ReadFile(file, call.Origin) is { } content ? new HttpAnswer(200, content) : HttpAnswer.NotFound;
        if (call is not { Method: "PUT", Path: HttpPath }) return HttpAnswer.NotFound;
        using var codec = new PacketCodec();
        if (codec.Decode<httppacket.HttpPacket>(call.Body) is not { header: { requestId: > 0 } header, rpc: { } rpc }) return Drop();
        var sender = new Sender(
            RequestChannel.Http, header.requestId, header.userId, header.ticket, call.Body, origin: call.Origin, unpacked: Dispatcher.Unpack(rpc));
        lock (_lock)
        {
            if (_isDisposed) return HttpAnswer.NotFound;
            if (_dispatcher.Serve(sender, rpc) is not var (result, answer)) return Drop();
            var reply = new httppacket.HttpPacket
            {
                header = new() { result = ForHttp((Result)result), requestId = header.requestId, unixTimeStamp = UnixTime, serverAddr = _name },
                rpc = answer is IMessage<httppacket.HttpRpc> carried ? httppacket.HttpRpc.Of(carried) : null,
            };
            return new HttpAnswer(200, codec.Encode(reply).ToArray());
        }
    }

    /// <summary>Does what is due, such as matching. To be called several times a second.</summary>
    public void Tick()
    {
        lock (_lock)
        {
            if (_isDisposed) return;
            foreach (string battleId in _battles.TakeEnded()) NoteEnd(battleId);        // before the results to which they belong
            _dispatcher.RunDueJobs();
            _rooms.Tick();
            _lounges.Tick();
            _halls.Tick();
            SendPushes();
        }
    }

    /// <summary>Lets go of the file with the accounts, until the next request.</summary>
    public void CloseFile()
    {
        lock (_lock) _dispatcher.Close();
    }

    public void Dispose()
    {
        lock (_lock)
        {
            _isDisposed = true;
            _dispatcher.Dispose();
            _pushCodec.Dispose();
            _lounges.Dispose();
        }
    }

    /// <summary>Does what no request does, between two of them: tests and benchmarks set their scenes by it.</summary>
    internal void Run(Action<Call> work)
    {
        lock (_lock) _dispatcher.Run(work);
    }

    private void NoteEnd(string battleId)
    {
        try { _dispatcher.Run(call => Settlement.NoteEnd(call, battleId)); }
        catch (Exception e) { Log.Exception(e); }           // the first report writes it down, too; matching goes on
    }

    /// <summary>Not even the files of stages that are not public are found by trying one number after the other.</summary>
    private byte[]? ReadFile(StageFiles file, IPAddress? origin)
    {
        if (!_guesses.MayTry(0, origin)) return null;
        byte[]? content = file.Read(_dataFile, out bool isStage);
        if (!isStage) _guesses.NoteWrong(0, origin);
        return content;
    }

    /// <summary>Reading a message and answering a heartbeat wait for nobody.</summary>
    /// <returns>whether it was a message</returns>
    private bool Receive(ISocketPeer client, byte[] bytes)
    {
        using var codec = new PacketCodec();            // no connection keeps the room that its longest message has taken
        GamePacket? packet = codec.Decode<GamePacket>(bytes);
        if (packet is { session: not null, rpc.reqHeartbeat: { } beat })
        {
            client.Send(Encode(codec, packet.session.reqestId, Result.SUCCESS, new message.ResHeartbeat { seqNo = beat.seqNo }));
            return true;
        }
        if (packet is not { session: { reqestId: > 0 } session, rpc: { } rpc })
        {
            Drop();
            if (packet is not null || codec.Decode<PacketHead<Session>>(bytes) is not { Session.reqestId: > 0 and var request }) return false;
            client.Send(Encode(codec, request, Result.ERROR_SERIALIZE, null));
            return true;
        }
        var sender = new Sender(RequestChannel.Socket, session.reqestId, session.userId, session.ticket, bytes, client);
        lock (_lock)
        {
            if (_isDisposed) return true;
            if (_dispatcher.Serve(sender, rpc) is var (result, answer))
                client.Send(Encode(codec, session.reqestId, (Result)result, answer as IMessage<Rpc>));
            else Drop();
            SendPushes();
        }
        return true;
    }

    private HttpAnswer Drop()
    {
        Interlocked.Increment(ref _unreadable);
        return HttpAnswer.BadRequest;
    }

    private void Lose(ISocketPeer client)
    {
        lock (_lock) _connections.Lose(client);
    }

    private void SendPushes()
    {
        while (_connections.TakePush() is var (client, push)) client.Send(Encode(_pushCodec, 0, Result.SUCCESS, push));
    }

    private byte[] Encode(PacketCodec codec, int requestId, Result result, IMessage<Rpc>? body)
    {
        var session = new Session
        {
            result = result,
            reqestId = requestId,
            unixTimeStamp = UnixTime,
            l4Address = _name,
            serverAddr = _name,
        };
        return codec.Encode(new GamePacket { session = session, rpc = body is null ? null : Rpc.Of(body) }).ToArray();
    }

    /// <summary>The HTTP channel has fewer codes, under the same names.</summary>
    private static httppacket.Result ForHttp(Result result) => result switch
    {
        Result.ERROR_NOT_IMPLEMENTED => httppacket.Result.ERROR_NO_HANDLER,
        Result.ERROR_AUTH => httppacket.Result.ERROR_INVALID_TICKET,
        _ => Enum.TryParse(result.ToString(), out httppacket.Result same) ? same : httppacket.Result.ERROR_UNKOWN,
    };

    private sealed class Connection(GameServer server, ISocketPeer client) : ISocketSession
    {
        public bool Receive(byte[] bytes) => server.Receive(client, bytes);

        public void Closed() => server.Lose(client);
    }
}
