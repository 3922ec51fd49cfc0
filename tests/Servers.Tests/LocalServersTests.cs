using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;
using message;
using Servers.Content;
using Servers.Game;
using Servers.Http;
using stagemakerpacket;

namespace Servers.Tests;

/// <summary>The servers on real sockets, and the game's way to them.</summary>
public sealed class LocalServersTests
{
    private const string Upgrade =
        "Connection: Upgrade\r\nUpgrade: websocket\r\nSec-WebSocket-Key: dGhlIHNhbXBsZSBub25jZQ==\r\nSec-WebSocket-Version: ";

    private TemporaryData _data = null!;

    [SetUp]
    public void Begin() => _data = new TemporaryData();

    [TearDown]
    public void End() => _data.Dispose();

    private static TestClient Connect(LocalServers servers, string sno = "SERIAL0001") =>
        new(new SocketTransport(), servers.Addresses, sno);

    [TestCase(null)]
    [TestCase("127.0.0.2")]
    public void Six_players_are_matched_by_the_server_s_own_clock_and_let_into_the_relay(string? listen)
    {
        using var servers = new LocalServers(listen: listen is null ? null : IPAddress.Parse(listen));
        Assert.That(Directory.GetFileSystemEntries(_data.Root), Is.Empty);
        TestClient[] players =
            [.. Enumerable.Range(1, 6).Select(number => Connect(servers, $"SERIAL{number}").SignUp($"No{number}").LogIn())];
        foreach (TestClient player in players) player.Ask(new ReqJoinRankMatching { heroId = 1040 });
        foreach (TestClient player in players)
        {
            PshRankMatch push = player.AwaitPush();
            Assert.That(push.battleServer!.port, Is.EqualTo(servers.Addresses.Port));
            player.Ask(new ReqPrepareBattle { battleId = push.battleId });

            using var udp = new UdpClient(servers.Addresses.Host, push.battleServer.port) { Client = { ReceiveTimeout = (int)TestClient.Patience.TotalMilliseconds } };
            var join = new battle.ReqJoinGame { player = new structure.BattleRoomPlayer { userId = player.UserId } };
            var header = new datagram.Header
            {
                battleId = push.battleId,
                battleServerId = push.battleServer.serverId,
                senderId = player.UserId,
                packetId = 1,
            };
            udp.Send(TestClient.Encode(new datagram.GameData { header = header, data = datagram.Data.Of(join) }));
            IPEndPoint? relay = null;
            Assert.That(TestClient.Decode<datagram.GameData>(udp.Receive(ref relay)).data!.resJoinGame!.result,
                Is.EqualTo(battle.ResJoinGame.ResultType.SUCCESS));
        }
    }

    [Test]
    public void A_client_is_sent_to_the_other_servers_as_it_has_found_the_first()
    {
        using var servers = new LocalServers();
        ServerAddresses byName = servers.Addresses with { Host = "localhost" };
        using var client = new TestClient(new SocketTransport(), byName, "SERIAL0001");
        ResAuth answer = client.Authenticate();
        Assert.That((answer.webViewUrl, answer.assetBundleServerUrl), Is.EqualTo((byName.Web, byName.Content)));

        byte[] question = TestClient.Encode(new StageMakerPacket
        {
            header = new StageMakerHeader { requestId = 1 },
            rpc = StageMakerRpc.Of(new stagemakermessage.ReqGetServerInfo()),
        });
        using var web = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        using var request = new HttpRequestMessage(HttpMethod.Put, $"http://localhost:{byName.StageMakerPort}/vandrix") { Content = new ByteArrayContent(question) };
        using HttpResponseMessage reply = web.Send(request);
        using var body = new MemoryStream();
        reply.Content.ReadAsStream().CopyTo(body);
        Assert.That(TestClient.Decode<StageMakerPacket>(body.ToArray()).rpc!.resGetServerInfo!.assetBundleServerUrl,
            Is.EqualTo(byName.Content));
    }

    [Test]
    public void Long_messages_arrive_and_those_that_are_too_long_cost_no_connection()
    {
        using var servers = new LocalServers();
        using TestClient client = Connect(servers);
        client.Ask(new ReqSendErrorReport { errorReport = new() { text = new string('x', 500_000) } });
        client.Send(packet.Rpc.Of(new ReqSendErrorReport { errorReport = new() { text = new string('x', 3 << 20) } }));
        client.Send([]);
        client.Ask(new ReqGetServerStatus());
        Assert.That(servers.Game.Unreadable, Is.EqualTo(2));
    }

    [Test]
    public async Task Silent_connections_keep_nobody_out()
    {
        using var servers = new LocalServers();
        using var patience = new CancellationTokenSource(TestClient.Patience);
        using var isDropped = new ManualResetEventSlim();
        using var busy = new HttpServer();
        using var replays = new ReplayServer(Application.DataFolder);
        busy.Start(replays, new BusyService(isDropped));
        using ClientWebSocket spoken = new() { Options = { Proxy = null } }, silent = new() { Options = { Proxy = null } };
        await spoken.ConnectAsync(new Uri($"ws://127.0.0.1:{busy.Port}/"), patience.Token);
        await spoken.SendAsync(new byte[1], WebSocketMessageType.Binary, true, patience.Token);
        await silent.ConnectAsync(new Uri($"ws://{servers.Addresses}{GameServer.ChannelPath}"), patience.Token);
        using TestClient player = Connect(servers);
        player.SignUp("Mira");

        List<Socket> crowd = [];
        try
        {
            for (int i = 0; i < 1100; i++)
            {
                var one = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
                crowd.Add(one);
                one.Bind(new IPEndPoint(IPAddress.Parse("127.0.0.9"), 0));
                try { await one.ConnectAsync(IPAddress.Loopback, servers.Addresses.Port, patience.Token); }
                catch (SocketException) { }                 // one too many
            }
            using TestClient friend = Connect(servers, "SERIAL0002");
            Assert.That(friend.SignUp("Osk").User().name, Is.EqualTo("Osk"));
        }
        finally { crowd.ForEach(static one => one.Dispose()); }

        Assert.That(async () => await silent.ReceiveAsync(new byte[16], patience.Token), Throws.TypeOf<WebSocketException>(),
            "it has never said a word");
        isDropped.Set();
        Assert.That((await spoken.ReceiveAsync(new byte[16], patience.Token)).Count, Is.EqualTo(1),
            "it spoke in time, and the answer came late");
        Assert.That(player.User().name, Is.EqualTo("Mira"), "who has may be silent for a while");
    }

    [Test]
    public void Who_never_reads_or_never_ends_fills_no_memory()
    {
        const int Crowd = 100, FileSize = 4 << 20, BodySize = 2_000_000, MostOfAll = 120 << 20;
        File.WriteAllBytes(Path.Combine(_data.Root, "large"), new byte[FileSize]);
        using var servers = new LocalServers(bundleFolder: _data.Root);
        long before = GC.GetTotalMemory(forceFullCollection: true);
        List<TcpClient> crowd = [];
        NetworkStream Begin(string head, int body)
        {
            var client = new TcpClient(new IPEndPoint(IPAddress.Parse("127.0.0.9"), 0)) { ReceiveTimeout = (int)TestClient.Patience.TotalMilliseconds };
            crowd.Add(client);
            client.Connect(servers.Addresses.Host, servers.Addresses.Port);
            client.GetStream().Write(Encoding.ASCII.GetBytes($"{head} HTTP/1.1\r\nHost: here\r\nContent-Length: {body}\r\n\r\n"));
            return client.GetStream();
        }

        try
        {
            for (int i = 0; i < Crowd; i++) Begin("GET /tw_assetbundles/any/large", 0).ReadByte();
            for (int i = 0; i < Crowd; i++)
            {
                try { Begin("PUT /vandrix", BodySize).Write(new byte[BodySize - 1]); }
                catch (IOException) { }                     // already sent away
            }
            bool isAnySentAway = SpinWait.SpinUntil(
                () => crowd.Skip(Crowd).Any(static one => one.Client.Poll(0, SelectMode.SelectRead)), TestClient.Patience);
            Assert.That(isAnySentAway);
            Assert.That(GC.GetTotalMemory(forceFullCollection: true) - before, Is.LessThan(MostOfAll));
            using TestClient friend = Connect(servers);
            friend.Ask(new ReqGetServerStatus());
        }
        finally { crowd.ForEach(static one => one.Dispose()); }
    }

    [Test]
    public async Task A_socket_is_opened_on_its_path_only_and_closed_in_order()
    {
        using var servers = new LocalServers();
        using var patience = new CancellationTokenSource(TestClient.Patience);
        using ClientWebSocket astray = new() { Options = { Proxy = null } }, right = new() { Options = { Proxy = null } };
        Assert.That(() => astray.ConnectAsync(new Uri($"ws://{servers.Addresses}/elsewhere"), patience.Token),
            Throws.TypeOf<WebSocketException>());
        await right.ConnectAsync(new Uri($"ws://{servers.Addresses}{GameServer.ChannelPath}"), patience.Token);
        await right.CloseAsync(WebSocketCloseStatus.NormalClosure, null, patience.Token);
        Assert.That(right.CloseStatus, Is.EqualTo(WebSocketCloseStatus.NormalClosure));
    }

    [TestCase("HEAD /tw_assetbundles/android/manifest_crc.txt HTTP/1.1", "", "200")]
    [TestCase("GET /tw_assetbundles/android/a%00b HTTP/1.1", "", "400")]
    [TestCase("PUT /vandrix HTTP/1.1", "Content-Length: 16000000\r\n", "413")]
    [TestCase("POST /Tazmir HTTP/1.1", Upgrade + "13\r\n", "400")]
    [TestCase("GET /Tazmir HTTP/1.1", Upgrade + "8\r\n", "400")]
    [TestCase("GET /Tazmir HTTP/1.1", Upgrade + "13\r\nOrigin: http://page.test\r\n", "403")]
    public void A_request_gets_its_status_without_a_body_and_the_connection_ends_as_asked(string line, string headers, string status)
    {
        using var servers = new LocalServers();
        using var client =
            new TcpClient(servers.Addresses.Host, servers.Addresses.Port) { ReceiveTimeout = (int)TestClient.Patience.TotalMilliseconds };
        using var reader = new StreamReader(client.GetStream());
        client.GetStream().Write(Encoding.ASCII.GetBytes($"{line}\r\nHost: here\r\n{headers}Connection: close\r\n\r\n"));
        string answer = "";
        while (!answer.EndsWith("\n\n", StringComparison.Ordinal)) answer += reader.ReadLine() + "\n";
        Assert.That(answer, Does.StartWith($"HTTP/1.1 {status} "));
        if (!headers.Contains("Upgrade")) Assert.That(reader.ReadToEnd(), Is.Empty);
    }

    [Test]
    public void Servers_that_end_break_their_connections_off_and_can_begin_again_on_the_same_port()
    {
        var first = new LocalServers();
        TestClient client = Connect(first).SignUp("Mira");
        Assert.That(() => new LocalServers(port: first.Addresses.Port), Throws.TypeOf<SocketException>());
        first.Dispose();
        Assert.That(client.Take, Throws.TypeOf<IOException>());

        using var second = new LocalServers(port: first.Addresses.Port);
        client.Connect();
        Assert.That(client.User().name, Is.EqualTo("Mira"));
    }

    [TestCase(true, TestName = "Servers chosen before the first scene are known to the game")]
    [TestCase(false, TestName = "Servers chosen later are known to the game")]
    public void The_game_learns_the_addresses(bool isBeforeScene)
    {
        using (var stage = new Stage())
        {
            var addresses = new ServerAddresses("game.test", 4000);
            if (isBeforeScene) addresses.Use();
            var status = new SceneObject("Status").AddComponent<KyGameStatus>();
            if (!isBeforeScene) addresses.Use();
            Assert.That(new[] { status.HostName, status.StageMakerHost }, Is.All.EqualTo("game.test"));
            Assert.That(new[] { status.WebSocketPort, status.HttpPort, status.GameServerPort, status.BattleServerPort, status.StageMakerPort - 1 }, Is.All.EqualTo(4000));
            Assert.That(YbAssetBundleLoaderEx.Instance.ServerBaseUrl, Is.EqualTo("http://game.test:4000/tw_assetbundles"));
        }
        using var next = new Stage();
        Assert.That(new SceneObject("Status").AddComponent<KyGameStatus>().HostName, Is.EqualTo(SharedSettings.Current.GameHost));
    }

    /// <summary>Sends each message back, but not before it is free.</summary>
    private sealed class BusyService(ManualResetEventSlim isFree) : ISocketService
    {
        public ISocketSession Accept(string path, ISocketPeer client) => new Session(isFree, client);

        private sealed class Session(ManualResetEventSlim isFree, ISocketPeer client) : ISocketSession
        {
            public bool Receive(byte[] bytes)
            {
                isFree.Wait(TestClient.Patience);
                client.Send(bytes);
                return true;
            }

            public void Closed() { }
        }
    }
}
