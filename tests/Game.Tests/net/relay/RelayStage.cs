using System.Net;
using System.Net.Sockets;
using battle;
using datagram;
using Protocol;

namespace Game.Tests;

/// <summary>A relay client whose relay is the test: it hears all that the client sends, and says only what it is told to.</summary>
internal sealed class RelayStage : IDisposable, IDatagramTransport, IDatagramReceiver
{
    public const string Battle = "battle-1";
    public const int Me = 100001, Host = 100002, Third = 100003, Fourth = 100004, BattlePort = 20000;

    private readonly IDatagramTransport _before = Datagrams.Transport;
    private readonly PacketCodec _codec = new();
    private readonly List<Action> _unsubscribe = [];

    public RelayStage()
    {
        Datagrams.Transport = this;
        Status = new SceneObject("Status").AddComponent<KyGameStatus>();
        foreach (int port in new[] { BattlePort, Status.GameServerPort, Status.BattleServerPort })
            Network.Open(new IPEndPoint(IPAddress.Loopback, port), this);
        Client = new SceneObject("Relay").AddComponent<KyNetworkManager>();
        Step();
    }

    public Stage Stage { get; } = new();
    public MemoryNetwork Network { get; } = new();
    public KyGameStatus Status { get; }
    public KyNetworkManager Client { get; }

    /// <summary>The client's, in the order of opening.</summary>
    public List<Port> Sockets { get; } = [];

    /// <summary>What has reached the relay.</summary>
    public List<Heard> Sent { get; } = [];

    /// <summary>What the relay does on hearing a datagram.</summary>
    public Action<Heard>? Script { get; set; }

    public List<ResJoinGame.ResultType> JoinAnswers { get; } = [];

    /// <summary>What the client's sockets answer in place of sending.</summary>
    public SocketError SendError { get; set; }

    /// <summary>Where the client expects the relay.</summary>
    public IPEndPoint Relay { get; set; } = new(IPAddress.Loopback, BattlePort);

    public static structure.Player Player(int userId) =>
        new() { user = new structure.User { userId = userId, battlePoint = 7 }, playerIndex = 1, groupId = 2 };

    /// <summary>Runs a routine as the battle does: on a component of its own.</summary>
    public void Run(System.Collections.IEnumerator routine) => Status.StartRoutine(routine);

    /// <summary>Up to the first request to join.</summary>
    public void Begin(int host = Host, List<structure.Player>? bots = null)
    {
        Run(KyNetworkController.BeginBattle(Player(Me), Battle, host, 1, BattlePort, common.BattleType.BATTLE_TYPE_CUSTOM, bots,
            answer => JoinAnswers.Add(answer.result)));
        Step();
    }

    /// <summary>Up to a battle with these other humans, of which nothing has been heard yet.</summary>
    public void Join(int host = Host, params int[] others)
    {
        Begin(host);
        Answer(ResJoinGame.ResultType.SUCCESS);
        foreach (int other in others) KyNetworkController.RegistRealPlayer(Player(other));
        Sent.Clear();
    }

    public void Watch(Action<ResJoinGameAudience> answered)
    {
        Run(KyNetworkController.BeginAudience(new structure.Profile { userId = Me }, Battle, Host, 1, BattlePort,
            common.BattleType.BATTLE_TYPE_RANKING, answered));
        Step();
    }

    /// <summary>Answers a join, and lets a frame pass.</summary>
    public void Answer(ResJoinGame.ResultType result)
    {
        Say(new ResJoinGame { result = result });
        Step();
    }

    /// <param name="from">0: the relay itself</param>
    public void Say(IMessage<Data> message, int from = 0, int id = 0, int to = 0, bool guaranteed = false,
        int onBehalfOf = 0) => Post(Encode(
        new Header { battleId = Client.RoomId, senderId = from, userId = onBehalfOf != 0 ? onBehalfOf : from, packetId = id, toId = to, isGuarantee = guaranteed },
        Data.Of(message)));

    public byte[] Encode(Header? header, Data? data) => _codec.Encode(new GameData { header = header, data = data }).ToArray();

    /// <summary>To the client's newest socket.</summary>
    public void Post(byte[] bytes, IPEndPoint? sender = null) =>
        Network.Post(new MemoryNetwork.Datagram(sender ?? Relay, Sockets[^1].Local, bytes));

    /// <summary>Frames in which datagrams take no more time than the network is told.</summary>
    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            Network.Advance(Stage.Frame);
            Stage.Step();
            Network.Advance(0);
        }
    }

    public void Wait(float seconds) => Step((int)MathF.Round(seconds / Stage.Frame));

    public List<Heard> SentOf<T>() => Sent.FindAll(static heard => heard.Message is T);

    /// <summary>Listens to an event of the controller until the test ends.</summary>
    public void On(string name, Delegate listener)
    {
        System.Reflection.EventInfo info = typeof(KyNetworkController).GetEvent(name)!;
        info.AddEventHandler(null, listener);
        _unsubscribe.Add(() => info.RemoveEventHandler(null, listener));
    }

    /// <summary>The multicasts of one kind that reach the game from now on.</summary>
    public List<T> Collect<T>()
    {
        List<T> all = [];
        On(typeof(T).Name + "Callback", (int _, T message) => all.Add(message));
        return all;
    }

    public void Dispose()
    {
        foreach (Action undo in _unsubscribe) undo();
        KyNetworkController.Close();
        Datagrams.Transport = _before;
        _codec.Dispose();
        Stage.Dispose();
    }

    IDatagramSocket IDatagramTransport.Open(IPEndPoint local, IDatagramReceiver receiver)
    {
        Sockets.Add(new Port(this, local, receiver));
        return Sockets[^1];
    }

    public sealed record Heard(Header Header, Record Message, int FromPort, int ToPort, int Length);

    /// <summary>A socket of the client that can be made to fail.</summary>
    public sealed class Port : IDatagramSocket, IDatagramReceiver
    {
        private readonly RelayStage _stage;
        private readonly IDatagramSocket _inner;
        private readonly IDatagramReceiver _owner;

        public Port(RelayStage stage, IPEndPoint local, IDatagramReceiver owner) =>
            (_stage, _owner, _inner) = (stage, owner, stage.Network.Open(local, this));

        public IPEndPoint Local => _inner.Local;
        public bool IsClosed { get; private set; }

        public SocketError Send(ReadOnlySpan<byte> datagram, IPEndPoint target) =>
            _stage.SendError != SocketError.Success ? _stage.SendError : _inner.Send(datagram, target);
        public void Receive(IDatagramSocket socket, ReadOnlySpan<byte> datagram, IPEndPoint sender) =>
            _owner.Receive(this, datagram, sender);
        public bool Fail(IDatagramSocket socket, SocketError problem) => _owner.Fail(this, problem);
        public bool Fail(SocketError problem) => Fail(this, problem);

        public void Dispose()
        {
            IsClosed = true;
            _inner.Dispose();
        }
    }

    void IDatagramReceiver.Receive(IDatagramSocket socket, ReadOnlySpan<byte> datagram, IPEndPoint sender)
    {
        GameData packet = _codec.Decode<GameData>(datagram)!;
        Sent.Add(new Heard(packet.header!, packet.data!.Get(packet.data.protocolId)!, sender.Port, socket.Local.Port, datagram.Length));
        Script?.Invoke(Sent[^1]);
    }

    bool IDatagramReceiver.Fail(IDatagramSocket socket, SocketError problem) => true;
}
