using System.Net;
using System.Net.Sockets;
using lobbybattle;
using lobbydatagram;
using Protocol;
using Servers.Relay;

namespace Servers.Tests.Relay;

/// <summary>The game's real client in a lounge, and another guest whose words the test writes.</summary>
public sealed class LoungeRelayTests : IDatagramReceiver
{
    private const int Me = 100001, Other = 100002, Stranger = 100009;
    private const long Lounge = 77;

    private PacketCodec _codec = null!;
    private readonly List<LbyGame> _heard = [];
    private readonly List<string> _events = [];
    private readonly IDatagramTransport _before = Datagrams.Transport;
    private Stage _stage = null!;
    private MemoryNetwork _network = null!;
    private LoungeRelay _relay = null!;
    private IDatagramSocket _other = null!;
    private KyLobbyNetworkManager _client = null!;
    private (int Plain, int Guaranteed) _otherStart;
    private int _packets;

    [OneTimeSetUp]
    public void Listen()
    {
        KyLobbyNetworkController.UdpResJoinChatRoomCallback += (_, _) => _events.Add("joined");
        KyLobbyNetworkController.UdpNotJoinedCallback += (_, _) => _events.Add("not joined");
        KyLobbyNetworkController.UdpGameLostCallback += (_, _) => _events.Add("lost");
        KyLobbyNetworkController.UdpChangeHostCallback += (_, change) => _events.Add($"host {change.hostId}");
        KyLobbyNetworkController.UdpActionCallback += (user, action) => _events.Add($"{user} does {action.actionId}");
        KyLobbyNetworkController.UdpMltSyncHeroCallback += (user, _) => _events.Add($"{user} moves");
    }

    [SetUp]
    public void Begin()
    {
        (_stage, _network, _codec) = (new Stage(), new MemoryNetwork(), new PacketCodec());
        Datagrams.Transport = _network;
        KyGameStatus status = new SceneObject("Status").AddComponent<KyGameStatus>();
        _relay = new LoungeRelay(_network, new IPEndPoint(IPAddress.Loopback, status.ChatServerPort));
        _relay.Seat(Lounge, [Me, Other]);
        _other = _network.Open(new IPEndPoint(IPAddress.Any, 0), this);
        _client = new SceneObject("Client").AddComponent<KyLobbyNetworkManager>();
        Step();
    }

    [TearDown]
    public void End()
    {
        _stage.Dispose();
        _relay.Dispose();
        _codec.Dispose();
        Datagrams.Transport = _before;
        _heard.Clear();
        _events.Clear();
        (_packets, _otherStart) = (0, default);
    }

    [Test]
    public void Guests_hear_each_others_moves_and_each_action_once()
    {
        Join();
        JoinOther();
        KyLobbyNetworkController.SendActionLobbyMotion(0, 3, 1);
        Step();
        LbyGame action = _heard.Single(static heard => heard.data!.udpAction is not null);
        Assert.That((action.header!.userId, action.header.isGuarantee, action.data!.udpAction!.id!.id), Is.EqualTo((Me, true, 3)));

        Say(new UdpAction { actionId = 301 }, packetId: 4, isGuaranteed: true);
        Say(new UdpAction { actionId = 301 }, packetId: 4, isGuaranteed: true);
        Say(new UdpMltSyncHero(), packetId: 9);
        Say(new UdpMltSyncHero(), packetId: 8);
        Step();
        Assert.That(_events, Is.EqualTo(new[] { "joined", $"{Other} does 301", $"{Other} moves" }));
    }

    [Test]
    public void Nobody_speaks_for_another_or_into_a_lounge_he_is_not_in()
    {
        Join();
        JoinOther();
        Say(new UdpMltSyncHero(), packetId: 5, onBehalfOf: Me);
        Say(new UdpChangeHost { hostId = Other }, packetId: 6);
        Say(new UdpMltSyncHero(), packetId: 7, from: Stranger);
        Step();
        Assert.That((_events.Count, _relay.Refused), Is.EqualTo((1, 3)));
        Assert.That(_heard[^1].data!.udpNotJoined, Is.Not.Null);

        _relay.Seat(Lounge, [Other]);
        KyLobbyNetworkController.SendActionRespawn(0);
        Step();
        _relay.Seat(Lounge, []);
        KyLobbyNetworkController.SendActionRespawn(0);
        Step();
        _relay.Close(Lounge);
        KyLobbyNetworkController.SendActionRespawn(0);
        Step();
        Assert.That(_events.Skip(1), Is.EqualTo(new[] { "not joined", "not joined", "lost" }), "an empty lounge keeps places");
    }

    [Test]
    public void Another_guest_becomes_the_host_when_the_first_one_falls_silent()
    {
        JoinOther();
        Join(host: Other);
        Step(200);
        Assert.That((_relay.HostOf(Lounge), KyLobbyNetworkController.IsHostUser()), Is.EqualTo((Me, false)));
        Assert.That(_events, Does.Contain($"host {Me}"));
    }

    [Test]
    public void A_lost_socket_is_replaced_and_counting_goes_on()
    {
        Join();
        KyLobbyNetworkController.SetConnectionLost();
        Step(2);
        KyLobbyNetworkController.SendActionRespawn(0);
        Step();
        Assert.That(_events, Is.EqualTo(new[] { "joined" }), "the relay knows only the socket that has joined");
        Step(90);
        KyLobbyNetworkController.SendUdpReqJoinChatRoom(0);
        Step();
        Assert.That(_events, Is.EqualTo(new[] { "joined", "not joined", "joined" }), "it says so once the old socket has long been silent");
        Assert.That(_relay.CountersOf(Lounge, Me).Guaranteed, Is.Zero);
    }

    [Test]
    public void A_guests_place_cannot_be_taken_in_his_name()
    {
        JoinOther();
        void Steal()
        {
            Say(new UdpReqJoinChatRoom(), from: Me);
            Say(new UdpReqJoinChatRoom { packetId = _relay.CountersOf(Lounge, Me).Plain }, from: Me);        // as all others know it
            Say(new UdpAction { actionId = 301 }, from: Me);
        }

        Steal();
        Join();
        Steal();
        Assert.That(_heard, Has.All.Matches<LbyGame>(static heard => heard.data!.udpResJoinChatRoom is null));
        KyLobbyNetworkController.SendActionLobbyMotion(0, 3, 1);
        Say(new UdpMltSyncHero(), packetId: 5);
        Step();
        Assert.That(_events, Is.EqualTo(new[] { "joined", $"{Other} moves" }));
        Assert.That(_heard.Single(static heard => heard.data!.udpAction is not null).header!.userId, Is.EqualTo(Me));
    }

    void IDatagramReceiver.Receive(IDatagramSocket socket, ReadOnlySpan<byte> datagram, IPEndPoint sender) =>
        _heard.Add(_codec.Decode<LbyGame>(datagram)!);
    bool IDatagramReceiver.Fail(IDatagramSocket socket, SocketError problem) => true;

    private void Join(int host = Me)
    {
        (int plain, int guaranteed) = _relay.OwnCountersOf(Lounge, Me);
        KyLobbyNetworkController.InitSendPacketCount(plain, guaranteed);
        _client.StartRoutine(KyLobbyNetworkController.Begin($"{Lounge}", host, Me, 1));
        Step(3);
        KyLobbyNetworkController.SendUdpReqJoinChatRoom(Me);
        Step(2);
    }

    private void JoinOther()
    {
        _otherStart = _relay.OwnCountersOf(Lounge, Other);
        Say(new UdpReqJoinChatRoom { packetId = _otherStart.Plain, guaranteePacketId = _otherStart.Guaranteed });
        _heard.Clear();
    }

    private void Say(IMessage<LbyData> message, int packetId = 0, bool isGuaranteed = false, int from = Other, int onBehalfOf = 0)
    {
        var header = new Header { roomId = $"{Lounge}", senderId = from, localHostId = Me };
        int start = isGuaranteed ? _otherStart.Guaranteed : _otherStart.Plain;
        header.Stamp(start + (packetId != 0 ? packetId : ++_packets), isGuaranteed, 0, onBehalfOf, Me);
        _other.Send(_codec.Encode(new LbyGame { header = header, data = LbyData.Of(message) }), new IPEndPoint(IPAddress.Loopback, _relay.Port));
        _network.Advance(0);
    }

    private void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            _network.Advance(Stage.Frame);
            _stage.Step();
            _relay.Tick(TimeSpan.FromSeconds(_network.Seconds));
            _network.Advance(0);
        }
    }
}
