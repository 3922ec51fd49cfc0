/*
 * Turns typed requests into encrypted packets and pairs each with its answer. Send wraps a request
 * in a session with the stored UserId, Ticket and a request number, and Take then waits on
 * _answers, which the listener callbacks fill. Packets numbered 0 are mostly pushes and are sorted
 * into two collections of their own. Authenticate or SignUp stores the id and ticket that later
 * requests carry, so one of them goes before LogIn and User.
 */
using System.Collections.Concurrent;
using message;
using packet;
using Protocol;
using Servers.Game;

namespace Servers.Tests;

/// <summary>
/// Speaks the game channel's protocol, in memory or over a real connection. The benchmarks use it as well, so it knows nothing of NUnit.
/// </summary>
public sealed class TestClient : ISocketListener, IDisposable
{
    /// <summary>Only a server that hangs makes a test wait so long.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    private readonly ISocketTransport _transport;
    private readonly ServerAddresses _addresses;
    private readonly BlockingCollection<PshRankMatch> _pushes = [];
    private readonly ConcurrentQueue<Record> _roomPushes = [];
    /// <summary>
    /// Replaced at each Connect, because a collection that Closed has completed accepts nothing
    /// more.
    /// </summary>
    private BlockingCollection<GamePacket?> _answers = [];      // none stands for the opening
    private ISocketConnection _connection = null!;

    public TestClient(ISocketTransport transport, ServerAddresses addresses, string sno)
    {
        (_transport, _addresses, Sno, Device) = (transport, addresses, sno, "device of " + sno);
        Connect();
    }

    public string Sno { get; }
    public string Device { get; set; }
    public int UserId { get; set; }
    public string Ticket { get; set; } = "";
    /// <summary>
    /// Raised before a request is sent, so the first one bears 1 and stays apart from the 0 that
    /// marks a push.
    /// </summary>
    public int LastRequestId { get; set; }

    /// <summary>Those that nobody has taken.</summary>
    public int WaitingAnswers => _answers.Count;

    /// <summary>The connection before must have ended.</summary>
    public void Connect()
    {
        // Must come before the transport connects, since Opened may add its null at once and would
        // throw on the old, completed collection.
        _answers = [];
        _connection = _transport.Connect($"ws://{_addresses}{GameServer.ChannelPath}", (float)Patience.TotalSeconds, this);
        // Waits for the null that Opened adds and removes it, so that the first Take after a
        // request does not get it in place of an answer.
        _ = Take();
    }

    public static byte[] Encode(Record packet) => YbAes.EncryptWithIV(VdxSerializer.Encode(packet))!;

    public static T Decode<T>(byte[] bytes) where T : Record, new() => VdxSerializer.Decode<T>(YbAes.DecryptWithIV(bytes));

    public void Send(byte[] bytes) => _connection.Send(bytes, static _ => { });

    /// <summary>
    /// With LastRequestId at 4, a call without a number sends 5. Passing 5 afterwards repeats that
    /// number and leaves the counter at 5, which is how a test plays a resent request.
    /// </summary>
    public void Send(Rpc body, int? requestId = null) =>
        Send(Encode(new GamePacket { session = new Session { userId = UserId, ticket = Ticket, reqestId = requestId ?? ++LastRequestId }, rpc = body }));

    /// <exception cref="IOException">the connection has ended</exception>
    public GamePacket Take() =>
        _answers.TryTake(out GamePacket? answer, Patience)
            ? answer!
            : throw (_answers.IsCompleted ? new IOException("closed") : new TimeoutException());

    public GamePacket Exchange(IMessage<Rpc> request, int? requestId = null)
    {
        Send(Rpc.Of(request), requestId);
        GamePacket answer = Take();
        // Send has raised LastRequestId by now, so it is the number just used. A different number
        // in the answer means that an earlier answer was left in the queue.
        int number = answer.session!.reqestId, awaited = requestId ?? LastRequestId;
        return number == awaited ? answer : throw new InvalidOperationException($"Request {awaited} got the answer to {number}.");
    }

    /// <summary>
    /// Any result but SUCCESS throws, so a test that expects a refusal has to use Exchange and read
    /// the result itself.
    /// </summary>
    public TAnswer Ask<TAnswer>(IRequest<Rpc, TAnswer> request, int? requestId = null) where TAnswer : Record
    {
        GamePacket answer = Exchange(request, requestId);
        Result result = answer.session!.result;
        if (result != Result.SUCCESS) throw new InvalidOperationException($"{request.GetType().Name} was answered by {result}.");
        // The protocol numbers an answer one above its request, and the cast relies on TAnswer
        // being that message.
        return (TAnswer)answer.rpc!.Get(request.GetMessageId() + 1)!;
    }

    public ResAuth Authenticate()
    {
        ResAuth answer = Ask(new ReqAuth { sno = Sno, deviceInfo = Device, region = 1, protoVer = 2 });
        // A device without an account keeps its former UserId and Ticket, so tests can still
        // compare the id it had before.
        if (answer.isRegisterd) (UserId, Ticket) = (answer.userId, answer.ticket);
        return answer;
    }

    public ReqCreateUser SignUpRequest(string name) =>
        new() { sno = Sno, name = name, iconNo = 1, deviceInfo = Device, onetiemPass = "BlankTicket", region = 1 };

    public TestClient SignUp(string name)
    {
        ResCreateUser answer = Ask(SignUpRequest(name));
        (UserId, Ticket) = (answer.userId, answer.ticket);
        return this;
    }

    public TestClient LogIn()
    {
        Ask(new ReqLogin { userId = UserId });
        return this;
    }

    public structure.User User() => Ask(new ReqUser { userId = UserId }).user!;

    /// <summary>
    /// Waits up to Patience for a push, whereas TakePushes takes what is there and returns at once,
    /// perhaps with an empty list.
    /// </summary>
    public PshRankMatch AwaitPush() => _pushes.TryTake(out PshRankMatch? push, Patience) ? push : throw new TimeoutException();

    public List<PshRankMatch> TakePushes()
    {
        List<PshRankMatch> taken = [];
        while (_pushes.TryTake(out PshRankMatch? push)) taken.Add(push);
        return taken;
    }

    /// <summary>All that rooms and competitions have pushed, in their order.</summary>
    public List<Record> TakeRoomPushes()
    {
        List<Record> taken = [];
        while (_roomPushes.TryDequeue(out Record? push)) taken.Add(push);
        return taken;
    }

    public void Dispose() => _connection.Dispose();

    void ISocketListener.Opened() => _answers.Add(null);

    void ISocketListener.Received(byte[] message)
    {
        GamePacket packet = Decode<GamePacket>(message);
        // Order matters: a rank match push is picked out first, then other unnumbered messages
        // count as room pushes, of which the first message in the packet is kept. An unnumbered
        // heartbeat answer falls through to _answers, because somebody is waiting for it.
        if (packet is { session.reqestId: 0, rpc.pshRankMatch: { } push }) _pushes.Add(push);
        else if (packet is { session.reqestId: 0, rpc: { resHeartbeat: null } told }) _roomPushes.Enqueue(told.GetMessages()[0].message);
        else _answers.Add(packet);
    }

    void ISocketListener.Failed(string reason) { }
    /// <summary>
    /// Answers already queued can still be taken; after them Take throws IOException at once
    /// instead of waiting out its Patience.
    /// </summary>
    void ISocketListener.Closed(string reason) => _answers.CompleteAdding();
}
