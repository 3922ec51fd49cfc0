/*
 * Plays a whole battle and a whole lounge on a network in memory and compares everything the
 * clients send with a recorded list. Tap hooks into the network's filter and notes the second, the
 * ports and the decrypted bytes of each datagram bound for a server port. The tests then take the
 * client through joining, sending, acknowledging, losing the connection and closing, with waits
 * that decide which second a line carries. A change to the order of calls, to a wait or to the
 * encoding therefore shows up as a different line.
 */
using System.Net;
using battle;
using lobbybattle;
using Network.WebSocket;
using Protocol;
using static Game.Tests.RelayStage;

namespace Game.Tests;

/// <summary>What leaves the two clients, byte by byte: relays and games of other versions read it.</summary>
public sealed class WireTests
{
    /// <summary>Second, ports from and to, header and message without their encryption.</summary>
    private const string Battles = """
        0.1 50001-20000 0a211a08626174746c652d3120a18d06280140014801500158a18d0660a28d06f80101122f08f54eaaf704280a12080110a18d0628023007a00101b001a28d0622120801100a280230073801a00101b001a28d06
        1.1 50001-20000 0a211a08626174746c652d3120a18d06280240014801500158a18d0660a28d06f80101120808a5b902aaca1300
        1.1 50001-20000 0a211a08626174746c652d3120a18d06280340014801500158a18d0660a28d06f80101122f08f54eaaf704280a12080110a18d0628023007a00101b001a28d0622120801100a280230073801a00101b001a28d06
        1.2 50001-20000 0a211a08626174746c652d3120a18d06280440014804500158a18d0660a28d06f80101120b08a6b902b2ca13030a0161
        1.2 50001-20000 0a211a08626174746c652d31200a2801380140014804500158a18d0660a28d06f80101120a08b58703aabb18025803
        1.2 50001-20000 0a251a08626174746c652d3120a18d06280530a28d0640014804500158a18d0660a28d06f80101120708d94fcafd0400
        1.2 50001-20000 0a251a08626174746c652d3120a18d06280630a38d0640014804500158a18d0660a28d06f80101120b08dc4fe2fd040408a38d06
        1.2 50001-20000 0a251a08626174746c652d3120a18d06280730a28d0640014804500158a18d0660a28d06f80101120a0895eb01aad90e020804
        1.2 50001-20000 0a251a08626174746c652d3120a18d06280830a28d0640014804500158a18d0660a28d06f80101120a0895eb01aad90e020805
        1.2 50001-20000 0a211a08626174746c652d3120a18d06280940014804500158a18d0660a28d06f80101120a0895eb01aad90e020807
        2.2 50001-20000 0a211a08626174746c652d3120a18d06280a40014804500158a18d0660a28d06f80101120808a5b902aaca1300
        2.2 50001-20000 0a251a08626174746c652d31200a280130a38d06380140014804500158a18d0660a28d06f80101120a08b58703aabb18025803
        3.2 50001-20000 0a211a08626174746c652d3120a18d06280b40014804500158a18d0660a28d06f80101120808a5b902aaca1300
        3.2 50001-20000 0a251a08626174746c652d31200a280130a38d06380140014804500158a18d0660a28d06f80101120a08b58703aabb18025803
        3.4 50002-20000 0a211a08626174746c652d3120a18d06280c40014804500158a18d0660a38d06f80101123508f54eaaf7042e0a18080110a18d0628023007a00101b001a38d06d0010bd8010122120801100a280230073801a00101b001a28d06
        4.5 50002-20000 0a211a08626174746c652d3120a18d06280d40014804500158a18d0660a38d06f80101123508f54eaaf7042e0a18080110a18d0628023007a00101b001a38d06d0010cd8010122120801100a280230073801a00101b001a28d06
        4.5 50002-20000 0a211a08626174746c652d3120a18d06280e40014804500158a18d0660a38d06f80101120b08a6b902b2ca13030a0162
        4.5 50003-10011 0a022801120e08ff4efaf7040708011512119140
        4.8 50003-10011 0a022802120e08ff4efaf704070802159a999940
        4.9 50003-20000 0a1b1a08626174746c652d3120a18d06280358a18d0660a28d06f80101121008fb4edaf704090a0710a18d06a00101
        6.0 50003-20000 0a1b1a08626174746c652d3120a18d06280458a18d0660a28d06f80101120808ec9d01e2ee0900
        7.0 50003-20000 0a1b1a08626174746c652d3120a18d06280558a18d0660a28d06f80101120808ec9d01e2ee0900
        8.0 50003-20000 0a1b1a08626174746c652d3120a18d06280658a18d0660a28d06f80101120808ec9d01e2ee0900
        9.0 50003-20000 0a1b1a08626174746c652d3120a18d06280758a18d0660a28d06f80101120808ec9d01e2ee0900
        10.0 50003-20000 0a1f1a08626174746c652d3120a18d06280830a28d0658a18d0660a28d06f80101120708fd4eeaf70400
        10.0 50003-20000 0a1b1a08626174746c652d3120a18d06280958a18d0660a28d06f80101120808ec9d01e2ee0900
        11.0 50003-20000 0a1b1a08626174746c652d3120a18d06280a58a18d0660a28d06f80101120808ec9d01e2ee0900
        """;

    /// <summary>
    /// The list is split at line feeds, and a raw string takes its line ends from the source, so
    /// the source has to keep plain line feeds. The same holds for the battle's list.
    /// </summary>
    private const string Lounges = """
        0.2 50001-10013 0a151202373718a18d06202958a18d0660a28d06f80102120c08d09e0182f5090408281007
        0.2 50001-10013 0a171202373718a18d062008300158a18d0660a28d06f80102121108b58703aabb18090a040801100350914e
        0.2 50001-10013 0a151202373718a18d06202a58a18d0660a28d06f80102120808a7b902baca1300
        0.2 50001-10013 0a151202373718a18d06202b58a18d0660a28d06f80102120a08a6b902b2ca13020804
        0.2 50001-10013 0a151202373718a18d06202c58a18d0660a28d06f80102120a08a6b902b2ca13020804
        0.2 50001-10013 0a151202373718a38d06202d58a18d0660a28d06f80102120a08a6b902b2ca13020805
        0.2 50001-10013 0a151202373718a18d06202e58a18d0660a28d06f80102120a08a6b902b2ca13020801
        1.2 50001-10013 0a151202373718a18d06202f58a18d0660a28d06f80102120808a5b902aaca1300
        2.2 50001-10013 0a151202373718a18d06203058a18d0660a28d06f80102120808a5b902aaca1300
        2.4 50001-10013 0a171202373718a38d062009300158a18d0660a18d06f80102120b08b58703aabb180350ad02
        3.4 50001-10013 0a151202373718a18d06203158a18d0660a18d06f80102120808a5b902aaca1300
        3.4 50001-10013 0a1b1202373718a38d06200928a38d06300158a18d0660a18d06f80102120b08b58703aabb180350ad02
        4.6 50002-10013 0a151202373718a18d06203258a18d0660a18d06f80102120808a5b902aaca1300
        5.4 50002-10013 0a1b1202373718a38d06200928a38d06300158a18d0660a18d06f80102120b08b58703aabb180350ad02
        """;

    /// <summary>
    /// NUnit by default runs the tests of a class on one instance, so the list outlives a test and
    /// Forget has to empty it.
    /// </summary>
    private readonly List<string> _sent = [];

    [Test]
    public void A_battles_datagrams_stay_as_they_are()
    {
        using var relay = new RelayStage();
        Tap(relay.Network);
        KyNetworkManager client = relay.Client;
        relay.Begin(bots: [Player(10)]);
        // The answer is held back for more than a second so that the join request leaves twice:
        // the lines at 0.1 and 1.1 differ in a single byte, their number.
        relay.Wait(1.1f);
        relay.Answer(ResJoinGame.ResultType.SUCCESS);
        KyNetworkController.RegistRealPlayer(Player(Third));
        KyNetworkController.SetHeaderPlayerState(structure.HeaderPlayerState.IN_BATTLE);
        client.SendMltChat(new MltChat { chat = "a" }, 0);
        // Guaranteed and not acknowledged by anyone here, so the same message leaves again at 2.2
        // and at 3.2.
        client.SendMltAction(new MltAction { subId = 3 }, 10);
        client.SendReqGameRule(new ReqGameRule());
        client.SendResPlayerReturn(new ResPlayerReturn { userId = Third }, Third);
        // Of these four guaranteed datagrams three are acknowledged; number 6 is addressed to
        // another player. With the four messages sent above, that makes the seven lines at 1.2.
        relay.Say(new MltAction(), Host, 4, guaranteed: true, onBehalfOf: 11);
        relay.Say(new MltAction(), Host, 5, to: Me, guaranteed: true);
        relay.Say(new MltAction(), Host, 6, to: Third, guaranteed: true);
        relay.Say(new PshGameReady(), 0, 7, guaranteed: true);
        relay.Wait(2.2f);

        KyNetworkController.ChangeHostUser(Third);
        // The client joins again through a new socket, hence port 50002 from 3.4 on.
        KyNetworkController.SetConnectionLost();
        relay.Wait(1.1f);
        // Leaves no line: the new join has not been answered yet, and only the chat after the
        // answer goes out.
        client.SendMltChat(new MltChat { chat = "unheard" }, 0);
        relay.Answer(ResJoinGame.ResultType.SUCCESS);
        client.SendMltChat(new MltChat { chat = "b" }, 0);
        KyNetworkController.Close();

        // Puts a fixed stamp in place of the machine's time. The clock is static, so it is set
        // back to 0 before the comparison.
        ServerDateTime.SetServerUnixTime(1_700_000_000);
        KyNetworkController.BeginPing(static _ => { }, useCache: false);
        // Long enough for both datagrams of the ping, which go to port 10011 at 4.5 and 4.8.
        relay.Wait(0.4f);
        relay.Watch(static _ => { });
        relay.Say(new ResJoinGameAudience());
        // Watching begins at 4.9, so this wait ends at 11.1 and takes in the datagrams that leave
        // each second from 6.0 to 11.0.
        relay.Wait(6.2f);
        ServerDateTime.SetServerUnixTime(0);
        Assert.That(_sent, Is.EqualTo(Battles.Split('\n')));
    }

    [Test]
    public void A_lounges_datagrams_stay_as_they_are()
    {
        // The transport is static; the finally block puts this one back even if the comparison
        // fails.
        IDatagramTransport before = Datagrams.Transport;
        using var stage = new Stage();
        using var codec = new PacketCodec();
        var network = new MemoryNetwork();
        IPEndPoint? own = null;
        Datagrams.Transport = network;
        try
        {
            KyGameStatus status = new SceneObject("Status").AddComponent<KyGameStatus>();
            KyLobbyNetworkManager client = new SceneObject("Client").AddComponent<KyLobbyNetworkManager>();
            // Remembers the client's current address, which changes when a lost connection brings
            // a new socket.
            Tap(network, datagram => own = datagram.Sender);
            void Wait(float seconds)
            {
                // Rounding keeps a float error in the division from dropping a frame, which would
                // shift the recorded seconds.
                for (int i = 0; i < MathF.Round(seconds / Stage.Frame); i++)
                {
                    network.Advance(Stage.Frame);
                    stage.Step();
                    // Moves on what the step has just sent, without letting time pass.
                    network.Advance(0);
                }
            }
            void Say(IMessage<lobbydatagram.LbyData> message, int from, int id, int to = 0, bool guaranteed = false)
            {
                var header = new lobbydatagram.Header { roomId = "77", senderId = from, userId = from, packetId = id, toId = to, isGuarantee = guaranteed };
                byte[] bytes = codec.Encode(new lobbydatagram.LbyGame { header = header, data = lobbydatagram.LbyData.Of(message) }).ToArray();
                // The address is null until the client has sent something, so Say may only follow
                // a wait in which a datagram has left.
                network.Post(new MemoryNetwork.Datagram(new IPEndPoint(IPAddress.Loopback, status.ChatServerPort), own!, bytes));
            }

            Wait(0.1f);
            // The numbers in the expected list go on from these two values, so this comes before
            // the first datagram.
            KyLobbyNetworkController.InitSendPacketCount(40, 7);
            client.StartRoutine(KyLobbyNetworkController.Begin("77", Host, Me, 2));
            Wait(0.1f);
            KyLobbyNetworkController.SendUdpReqJoinChatRoom(Me);
            KyLobbyNetworkController.SendActionLobbyMotion(0, 3, 1);
            KyLobbyNetworkController.SendUdpMltSyncHero(new UdpMltSyncHero(), 0);
            // Unlike the battle, the lounge acknowledges all four, the repeated number 4 and the
            // one for another player included. Together with the three messages sent above they
            // make the seven lines at 0.2.
            Say(new UdpAction(), Host, 4, guaranteed: true);
            Say(new UdpAction(), Host, 4, guaranteed: true);
            Say(new UdpAction(), Host, 5, to: Third, guaranteed: true);
            Say(new UdpResJoinChatRoom(), 0, 1, guaranteed: true);
            Wait(2.2f);

            KyLobbyNetworkController.RealPlayerIds.Add(Third);
            // From here the client is itself the host, and the respawn below goes to the other
            // player. Unacknowledged, it leaves at 2.4 and again at 3.4.
            KyLobbyNetworkController.ChangeHostUser(Me);
            KyLobbyNetworkController.SendActionRespawn(Third);
            Wait(1.1f);
            KyLobbyNetworkController.Pause();
            // Sent while paused, this leaves no line; the list is silent from 3.4 until the client
            // resumes at 4.6.
            KyLobbyNetworkController.SendActionRespawn(0);
            Wait(1.1f);
            KyLobbyNetworkController.Resume();
            KyLobbyNetworkController.SetConnectionLost();
            // The respawn for the other player was still waiting for its acknowledgement and
            // leaves once more at 5.4, now from the new socket's port.
            Wait(1.1f);
            KyLobbyNetworkController.Close();
            Assert.That(_sent, Is.EqualTo(Lounges.Split('\n')));
        }
        finally { Datagrams.Transport = before; }
    }

    [SetUp]
    public void Forget() => _sent.Clear();

    /// <summary>Notes when each datagram leaves, between which ports, and what it holds.</summary>
    private void Tap(MemoryNetwork network, Action<MemoryNetwork.Datagram>? alsoTell = null) => network.Filter = datagram =>
    {
        // Datagrams to the clients' own ports, 50001 and up, are let through without a note, so
        // only the clients' sending is recorded.
        if (datagram.Target.Port is < 10011 or > BattlePort) return true;
        _sent.Add($"{network.Seconds:F1} {datagram.Sender.Port}-{datagram.Target.Port} {Convert.ToHexStringLower(YbAes.DecryptWithIV(datagram.Bytes)!)}");
        // Reached only for noted datagrams, so the listener is told of a client's address and not
        // of a server's.
        alsoTell?.Invoke(datagram);
        return true;
    };
}
