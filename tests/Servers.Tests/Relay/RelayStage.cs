using System.Net;
using System.Net.Sockets;
using battle;
using datagram;
using Protocol;
using Servers.Relay;
using structure;

namespace Servers.Tests.Relay;

/// <summary>A relay with one open room, and clients that say just what a test tells them to.</summary>
internal sealed class RelayStage : IDisposable
{
    public const string BattleId = "battle";
    public const int Anna = 100001, Ben = 100002, Cleo = 100003, Bot = 10;
    private readonly PacketCodec _codec = new();
    private readonly List<Caller> _callers = [];

    public RelayStage(BattleTerms? terms = null)
    {
        Relay = new BattleRelay(Network, Address);
        Relay.Open(BattleId, [Anna, Ben, Cleo], terms ?? Terms);
    }

    /// <summary>A game of three minutes.</summary>
    public static BattleTerms Terms { get; } = new(TimeSpan.FromMinutes(3), TimeToReturn: TimeSpan.FromSeconds(40))
    {
        Teams = new Dictionary<int, int> { [Anna] = 1, [Cleo] = 1, [Ben] = 2, [Bot] = 2 },
    };

    public static IPEndPoint Address { get; } = new(IPAddress.Loopback, 10012);
    public MemoryNetwork Network { get; } = new();
    public BattleRelay Relay { get; }

    /// <param name="keyOf">whose key he has; his own unless it is set</param>
    public Caller Call(int userId, int? keyOf = null, string battleId = BattleId)
    {
        _callers.Add(new Caller(this, userId, battleId, Relay.KeyOf(battleId, keyOf ?? userId)));
        return _callers[^1];
    }

    /// <summary>All three have joined and the battle runs; they have heard nothing yet.</summary>
    public (Caller Anna, Caller Ben, Caller Cleo) Start()
    {
        Caller[] all = [Call(Anna), Call(Ben), Call(Cleo)];
        foreach (Caller caller in all) caller.Join();
        foreach (Caller caller in all) caller.Header.playerState = HeaderPlayerState.IN_BATTLE;
        all[0].BeginGame();
        Wait(0.1);
        foreach (Caller caller in all) caller.Heard.Clear();
        return (all[0], all[1], all[2]);
    }

    /// <summary>The host tells who holds each land.</summary>
    public static void TellLands(Caller host, params int[] teams)
    {
        var sync = new MltSyncLand();
        for (int land = 0; land < teams.Length; land++) sync.land.Add(new LandInfo { landId = land + 1, groupId = teams[land] });
        host.Say(sync);
    }

    /// <summary>One team takes all lands, and the host tells of it.</summary>
    public void Win(Caller host, int winner)
    {
        Wait(10);
        TellLands(host, winner, winner);
        host.Say(new PshGameEnd { winner = winner });
    }

    public void Wait(double seconds)
    {
        for (int tenth = 0; tenth < Math.Round(seconds * 10); tenth++)
        {
            foreach (Caller caller in _callers.Where(static caller => caller.IsBeating)) caller.Say(new MltHeartbeat());
            Network.Advance(0.1);
            Relay.Tick(TimeSpan.FromSeconds(Network.Seconds));
            Network.Advance(0);
        }
    }

    public void Dispose()
    {
        Relay.Dispose();
        _codec.Dispose();
    }

    internal sealed class Caller : IDatagramReceiver
    {
        private readonly RelayStage _stage;
        private IDatagramSocket _socket;
        private int _count, _guaranteedCount;

        public Caller(RelayStage stage, int userId, string battleId, int key)
        {
            (_stage, _socket) = (stage, stage.Network.Open(new IPEndPoint(IPAddress.Any, 0), this));
            Header = new Header { battleId = battleId, battleServerId = key, senderId = userId, playerState = HeaderPlayerState.LOADING };
        }

        public Header Header { get; }
        public int HostId { get; set; } = Anna;
        public bool IsBeating { get; set; }

        /// <summary>All but heartbeats.</summary>
        public List<GameData> Heard { get; } = [];
        public int HeartbeatsHeard { get; private set; }
        public byte[] LastSent { get; private set; } = [];

        /// <summary>As the host.</summary>
        public void BeginGame()
        {
            Header.playerState = HeaderPlayerState.IN_BATTLE;
            Say(new PshGameStart());
        }

        /// <summary>By the menu.</summary>
        public void Leave()
        {
            IsBeating = false;
            Say(new PshPlayerTimeOut { userId = Header.senderId, reason = (int)PshPlayerTimeOut.TIMEOUT_REASON.LEFT });
        }

        public ResJoinGame.ResultType? Join(bool isReturnFromSuspend = false)
        {
            var request = new ReqJoinGame { player = new BattleRoomPlayer { userId = Header.senderId, packetId = _count }, isReturnFromSuspend = isReturnFromSuspend };
            request.botPlayer.Add(new BattleRoomPlayer { userId = Bot, isAI = true });
            Say(request);
            ResJoinGame.ResultType? result = Take<ResJoinGame>().SingleOrDefault()?.result;
            IsBeating |= result == ResJoinGame.ResultType.SUCCESS;
            return result;
        }

        public void ChangeSocket()
        {
            _socket.Dispose();
            _socket = _stage.Network.Open(new IPEndPoint(IPAddress.Any, 0), this);
        }

        public void Say(IMessage<Data> message, int to = 0, int onBehalfOf = 0, bool isGuaranteed = false)
        {
            Header.Stamp(isGuaranteed ? ++_guaranteedCount : ++_count, isGuaranteed, to, onBehalfOf, HostId);
            Send(_stage._codec.Encode(new GameData { header = Header, data = Data.Of(message) }).ToArray());
        }

        public void Send(byte[] bytes)
        {
            _socket.Send(LastSent = bytes, Address);
            _stage.Network.Advance(0);
        }

        /// <summary>Those of one kind that came since they were last taken.</summary>
        public T[] Take<T>() where T : Record
        {
            T[] taken = [.. Heard.Select(static packet => packet.data!.GetMessage()).OfType<T>()];
            Heard.RemoveAll(static packet => packet.data!.GetMessage() is T);
            return taken;
        }

        void IDatagramReceiver.Receive(IDatagramSocket socket, ReadOnlySpan<byte> datagram, IPEndPoint sender)
        {
            GameData packet = _stage._codec.Decode<GameData>(datagram)!;
            if (packet.data!.mltHeartbeat is null) Heard.Add(packet);
            else HeartbeatsHeard++;
        }

        bool IDatagramReceiver.Fail(IDatagramSocket socket, SocketError problem) => true;
    }
}
