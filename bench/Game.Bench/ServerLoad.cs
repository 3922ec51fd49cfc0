/*
 * Measures how fast the game server answers requests over web sockets while the relay carries
 * battle datagrams beside them. Run signs up the writers and lets them write once to warm up, then
 * starts Relay together with a timed round of writing of the same length. A writer sends its next
 * request only after the last one is answered, so the number of players bounds the requests under
 * way. Fighters count the positions that reach them, and Relay sets that count against the number
 * that were due.
 */
using System.Diagnostics;
using System.Net;
using System.Net.WebSockets;
using Engine;
using message;
using packet;
using Protocol;
using Servers;
using Servers.Game;
using Servers.Relay;
using Vandrix;

namespace Game.Bench;

/// <summary>Many players write at once over real sockets, while battles go through the relay beside them.</summary>
internal sealed class ServerLoad(LocalServers servers, int players, int seconds)
{
    private const int Rooms = 30, RoomSize = 6, DatagramsPerSecond = 30;
    private static readonly TimeSpan s_warmUp = TimeSpan.FromSeconds(2);

    /// <returns>the figures as pairs of name and value</returns>
    public async Task<string> Run()
    {
        Writer[] writers = await Task.WhenAll(Enumerable.Range(0, players).Select(number => Writer.SignUp(servers, number)));
        // The waits of this round are dropped, so that what happens only in the first requests
        // stays out of the figures.
        await Task.WhenAll(writers.Select(static writer => writer.Write(s_warmUp)));

        // Relay blocks its thread for the whole measurement; as a long-running task it does not
        // hold a pool thread that the writers' continuations need.
        Task<double> relaying = Task.Factory.StartNew(Relay, TaskCreationOptions.LongRunning);
        List<double>[] waits = await Task.WhenAll(writers.Select(writer => writer.Write(TimeSpan.FromSeconds(seconds))));
        double lost = await relaying;
        foreach (Writer writer in writers) writer.Dispose();

        // The percentile below is read by its index, so the waits of all writers have to be sorted
        // as one list. With 200 waits the index is 198, the second longest. The divisor is a whole
        // number, so seconds must be at least 1.
        double[] all = [.. waits.SelectMany(static some => some).Order()];
        return $"writes_per_second={all.Length / seconds} p99_ms={all[all.Length * 99 / 100]:0.0} relay_lost_percent={lost:0.00}";
    }

    private double Relay()
    {
        var fighters = new List<Fighter>();
        for (int room = 0; room < Rooms; room++)
        {
            // The same ids 1 to 6 serve in each room; the room's name tells the battles apart.
            int[] ids = [.. Enumerable.Range(1, RoomSize)];
            servers.Relay.Open($"room{room}", ids, BattleTerms.Open);
            fighters.AddRange(ids.Select(id => new Fighter(servers.Relay, $"room{room}", id)));
        }
        // Nobody sets this event, so a wait on it lasts its full time.
        using var clock = new ManualResetEventSlim();
        clock.Wait(200);                                // all have joined
        long start = Stopwatch.GetTimestamp();
        int rounds = seconds * DatagramsPerSecond;
        for (int round = 0; round < rounds; round++)
        {
            foreach (Fighter fighter in fighters) fighter.Say(new battle.MltPos());
            // Reckoned from the common start and not from the last round, so that small delays do
            // not add up. Round 0 ends at 33.3 ms: if sending took 5 ms, about 28 ms are left to
            // wait, and a late round is followed by the next at once.
            TimeSpan ahead = TimeSpan.FromSeconds((round + 1.0) / DatagramsPerSecond) - Stopwatch.GetElapsedTime(start);
            if (ahead > TimeSpan.Zero) clock.Wait(ahead);
        }
        clock.Wait(500);                                // the last ones have arrived
        fighters.ForEach(static fighter => fighter.Dispose());
        // Each position is due at the five others of its room. In 10 seconds that is 300 rounds *
        // 180 fighters * 5 = 270000; if 267300 are heard, 1.00 percent is lost.
        return 100 - 100.0 * fighters.Sum(static fighter => fighter.Heard) / (rounds * fighters.Count * (RoomSize - 1));
    }

    /// <summary>
    /// One player with a connection of its own. Buffer, codec and session are shared by its
    /// requests, so calls of Ask must not overlap; Write awaits each one.
    /// </summary>
    private sealed class Writer : IDisposable
    {
        private readonly ClientWebSocket _socket = new() { Options = { Proxy = null } };
        private readonly PacketCodec _codec = new();
        private readonly Session _session = new();
        private readonly byte[] _buffer = new byte[4096];

        /// <summary>Not over the socket: from one address only some tens may sign up.</summary>
        public static async Task<Writer> SignUp(LocalServers servers, int number)
        {
            var writer = new Writer();
            using (var client = new DirectClient(servers.Game))
            {
                // A fresh Guid keeps the sign-ups of all writers distinct. The id and ticket from
                // the answer go into the session that is sent with each later request.
                ResCreateUser user = client.Ask(new ReqCreateUser { sno = $"{Guid.NewGuid():N}", name = $"No{number}", iconNo = 1 }).resCreateUser!;
                (writer._session.userId, writer._session.ticket) = (user.userId, user.ticket);
            }
            await writer._socket.ConnectAsync(new Uri($"ws://{servers.Addresses}{GameServer.ChannelPath}"), CancellationToken.None);
            return writer;
        }

        /// <returns>the milliseconds that each request has taken</returns>
        public async Task<List<double>> Write(TimeSpan length)
        {
            var waits = new List<double>();
            // The time is checked only before a request, so the last one may end after the length
            // is over, and its wait still counts.
            for (long start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start) < length;)
            {
                long asked = Stopwatch.GetTimestamp();
                // Ask raises the request's number by one, so the deck number alternates between 0
                // and 1 and each request asks for a change.
                await Ask(new ReqSetDeckList { mainDeckNo = _session.reqestId % 2 });
                waits.Add(Stopwatch.GetElapsedTime(asked).TotalMilliseconds);
            }
            return waits;
        }

        public void Dispose()
        {
            _socket.Dispose();
            _codec.Dispose();
        }

        private async Task<Rpc> Ask(IMessage<Rpc> request)
        {
            _session.reqestId++;
            byte[] bytes = _codec.Encode(new GamePacket { session = _session, rpc = Rpc.Of(request) }).ToArray();
            await _socket.SendAsync(bytes, WebSocketMessageType.Binary, true, CancellationToken.None);
            WebSocketReceiveResult received = await _socket.ReceiveAsync(_buffer, CancellationToken.None);
            GamePacket? answer = _codec.Decode<GamePacket>(_buffer.AsSpan(0, received.Count));
            // An answer without a reply in it throws, which ends the whole run through the awaited
            // tasks instead of counting as a fast request.
            return answer?.rpc ?? throw new InvalidOperationException($"The server has answered {answer?.session?.result}.");
        }
    }

    private sealed class Fighter : IDatagramReceiver, IDisposable
    {
        /// <summary>
        /// Sending and receiving each have a codec, since a datagram may arrive while another is
        /// being encoded.
        /// </summary>
        private readonly PacketCodec _writing = new(), _reading = new();
        private readonly IDatagramSocket _socket;
        private readonly IPEndPoint _relay;
        private readonly datagram.Header _header;

        public Fighter(BattleRelay relay, string battleId, int userId)
        {
            _relay = new IPEndPoint(IPAddress.Loopback, relay.Port);
            _header = new datagram.Header
            {
                battleId = battleId,
                battleServerId = relay.KeyOf(battleId, userId),
                senderId = userId,
                userId = userId,
                localHostId = 1,
            };
            // Port 0 lets the system choose a free port, so that all the fighters can live on one
            // machine.
            _socket = new UdpTransport().Open(new IPEndPoint(IPAddress.Loopback, 0), this);
            Say(new battle.ReqJoinGame { player = new structure.BattleRoomPlayer { userId = userId } });
        }

        /// <summary>The others' positions.</summary>
        public int Heard { get; private set; }

        public void Say(IMessage<datagram.Data> message)
        {
            // The header is reused for each datagram and only this number changes; the join sent
            // by the constructor takes the first one.
            _header.packetId++;
            _socket.Send(_writing.Encode(new datagram.GameData { header = _header, data = datagram.Data.Of(message) }), _relay);
        }

        public void Receive(IDatagramSocket socket, ReadOnlySpan<byte> datagram, IPEndPoint sender)
        {
            if (_reading.Decode<datagram.GameData>(datagram)?.data?.mltPos is not null) Heard++;
        }

        public bool Fail(IDatagramSocket socket, System.Net.Sockets.SocketError problem) => true;

        public void Dispose()
        {
            _socket.Dispose();
            _writing.Dispose();
        }
    }
}
