/*
 * Sends lobby requests for a TestClient's account and hands back their answers, borrowing its
 * encoding and its id. Nothing here waits: Exchange and Beat take the answer from the queue
 * directly after sending, so the transport has to deliver it before Send returns, or Dequeue
 * throws. What the server sends unasked gathers in Pushes until a test reads or clears it.
 */
using lobbymessage;
using lobbypacket;
using Protocol;
using Servers.Lobby;

namespace Servers.Tests;

/// <summary>Speaks the lobby channel's protocol for a player who has logged in on the game channel.</summary>
public sealed class LobbyClient : ISocketListener, IDisposable
{
    private readonly ISocketTransport _transport;
    private readonly ServerAddresses _addresses;
    private readonly TestClient _player;
    private readonly Queue<LobbyPacket> _answers = [];
    private ISocketConnection _connection = null!;
    private int _requests;

    public LobbyClient(ISocketTransport transport, ServerAddresses addresses, TestClient player)
    {
        (_transport, _addresses, _player) = (transport, addresses, player);
        Connect();
    }

    public int UserId => _player.UserId;
    public TestClient Player => _player;
    public string Ticket { get; set; } = "";

    /// <summary>What the server has sent unasked, with the counts that it bore.</summary>
    public List<(Record Push, long SyncCount)> Pushes { get; } = [];
    public long LastSyncCount { get; private set; }

    /// <summary>
    /// Pushes, ticket and request count outlive the connection, so a guest can come back after
    /// Dispose and claim his place.
    /// </summary>
    public void Connect() => _connection = _transport.Connect($"ws://{_addresses}{LobbyServer.ChannelPath}1", 1, this);

    public LobbyPacket Exchange(IMessage<LbyRpc> request)
    {
        // The player's ticket is read anew for each request unless a test has set one here.
        // Numbers start at 1, as 0 marks pushes and beats.
        var session = new Session { userId = UserId, ticket = Ticket.Length > 0 ? Ticket : _player.Ticket, reqestId = ++_requests };
        _connection.Send(TestClient.Encode(new LobbyPacket { session = session, rpc = LbyRpc.Of(request) }), static _ => { });
        return _answers.Dequeue();
    }

    public TAnswer Ask<TAnswer>(IRequest<LbyRpc, TAnswer> request) where TAnswer : Record
    {
        LobbyPacket answer = Exchange(request);
        Assert.That(answer.session!.result, Is.EqualTo(Result.SUCCESS), request.GetType().Name);
        // Taken from successful answers alone; the count of a push is kept beside it in Pushes.
        LastSyncCount = answer.session.syncCount;
        return (TAnswer)answer.rpc!.Get(request.GetMessageId() + 1)!;
    }

    /// <summary>
    /// A beat bears no ticket and the number 0, so its answer is known by its content and not by
    /// its number.
    /// </summary>
    public void Beat()
    {
        var beat = new LobbyPacket { session = new Session { userId = UserId }, rpc = LbyRpc.Of(new ReqHeartbeat()) };
        _connection.Send(TestClient.Encode(beat), static _ => { });
        Assert.That(_answers.Dequeue().rpc!.resHeartbeat, Is.Not.Null);
    }

    /// <summary>
    /// A place must be reserved before it can be joined, and the password is checked at the
    /// reservation.
    /// </summary>
    public ResJoinChatRoom Enter(long loungeId, string password = "")
    {
        Ask(new ReqReserveChatRoom { roomId = loungeId, password = password });
        return Ask(new ReqJoinChatRoom { roomId = loungeId });
    }

    /// <summary>The latest of its kind; all pushes before it are forgotten.</summary>
    public T Last<T>() where T : Record
    {
        // Throws if there is none of this kind, and then the pushes are still there, since they
        // are cleared afterwards.
        T last = Pushes.Select(static entry => entry.Push).OfType<T>().Last();
        Pushes.Clear();
        return last;
    }

    public void Dispose() => _connection.Dispose();

    void ISocketListener.Opened() { }

    void ISocketListener.Received(byte[] message)
    {
        LobbyPacket packet = TestClient.Decode<LobbyPacket>(message);
        // Anything numbered, and any heartbeat answer, belongs to a caller who waits; the rest are
        // pushes, each expected to hold exactly one message.
        if (packet.session!.reqestId != 0 || packet.rpc?.resHeartbeat is not null) _answers.Enqueue(packet);
        else Pushes.Add((packet.rpc!.GetMessages().Single().message, packet.session.syncCount));
    }

    void ISocketListener.Failed(string reason) { }
    void ISocketListener.Closed(string reason) { }
}
