/*
 * Covers the client's side of the relay protocol: how messages are addressed, numbered and counted
 * when sent, and which datagrams are dropped before they reach a handler. The fixture's Relay
 * stands in for the server; it records what the client sends in Sent and encodes and posts what
 * the client receives. Two tests go through the message types by reflection, so a new type is
 * checked without being listed. The others send chosen datagrams, step the stage and compare
 * handlers, counters and drop reasons.
 */
using System.Net;
using System.Net.Sockets;
using System.Reflection;
using System.Security.Cryptography;
using battle;
using datagram;
using Protocol;
using static Game.Tests.RelayStage;

namespace Game.Tests;

/// <summary>What the client sends, and what it lets through to the game.</summary>
public sealed class DatagramTests : RelayFixture
{
    /// <summary>
    /// Message ids decide both: ids above the first are left out of the tests by type, and ids from
    /// the second on are sent guaranteed.
    /// </summary>
    private const int LastHandled = 50104, FirstGuaranteed = 50101;

    /// <summary>
    /// A property of Data counts as a message if its type derives from Record; an instance of it is
    /// made just to read its id.
    /// </summary>
    private static Type[] Messages => [.. typeof(Data).GetProperties().Select(static property => property.PropertyType)
        .Where(static type => type.IsSubclassOf(typeof(Record)) && New(type).GetMessageId() <= LastHandled)];

    private static IMessage<Data> New(Type type) => (IMessage<Data>)Activator.CreateInstance(type)!;

    [Test]
    public void Each_message_has_a_sender_that_addresses_it_by_its_kind()
    {
        Relay.Join();
        // Guards the filter above, since with an empty list the loop would pass without checking
        // anything. The number has to follow when messages are added.
        Assert.That(Messages, Has.Length.EqualTo(55));
        foreach (Type type in Messages)
        {
            IMessage<Data> message = New(type);
            // The first three letters of the name give the kind. Only Res and Mlt senders take a
            // user as well: for Res it becomes the addressee, for Mlt the user on whose behalf the
            // message is sent.
            bool namesUser = type.Name[..3] is "Res" or "Mlt";
            MethodInfo sender = typeof(KyNetworkManager).GetMethod("Send" + type.Name, namesUser ? [type, typeof(int)] : [type])!;
            sender.Invoke(Client, namesUser ? [message, Third] : [message]);
            // Lets the datagram reach Sent at once, without any time passing.
            Relay.Network.Advance(0);
            (int to, int user) =
                type.Name[..3] switch { "Req" or "Ntf" => (Host, Me), "Res" => (Third, Me), "Psh" => (0, Me), _ => (0, Third) };
            Heard heard = Relay.Sent[^1];
            Assert.That((heard.Message.GetType(), heard.Header.toId, heard.Header.userId, heard.Header.senderId, heard.Header.isGuarantee),
                Is.EqualTo((type, to, user, Me, message.GetMessageId() >= FirstGuaranteed)));
        }
    }

    [Test]
    public void Each_message_raises_its_own_event_and_no_other()
    {
        List<(string Event, Type Message, int User)> raised = [];
        // The heartbeat gets no listener; further down it is expected to raise nothing. The
        // listener is closed over each type because the handlers are typed delegates.
        foreach (Type type in Messages.Where(static type => type != typeof(MltHeartbeat)))
            typeof(DatagramTests)
                .GetMethod(nameof(Listen), BindingFlags.NonPublic | BindingFlags.Instance)!.MakeGenericMethod(type)
                .Invoke(this, [raised]);
        foreach (Type type in Messages.Append(typeof(PshFindHost)))
        {
            raised.Clear();
            // Goes straight to the dispatch, past decryption and the checks on sender, room and
            // number.
            KyNetworkController.ReceivePacket(new GameData { header = new Header { senderId = Host, userId = Third }, data = Data.Of(New(type)) }, null);
            if (type == typeof(MltHeartbeat) || type == typeof(PshFindHost)) Assert.That(raised, Is.Empty);
            else Assert.That(raised, Is.EqualTo(new[] { (type.Name, type, type.Name[..3] is "Res" or "Psh" ? 0 : Third) }));
        }
    }

    /// <summary>
    /// Builds the event's name from the type's. Res and Psh events pass the message alone, so 0 is
    /// noted as their user; the others pass the user first.
    /// </summary>
    private void Listen<T>(List<(string, Type, int)> raised) where T : Record
    {
        string name = typeof(T).Name;
        if (name[..3] is "Res" or "Psh") Relay.On(name + "Callback", (T message) => raised.Add((name, message.GetType(), 0)));
        else Relay.On(name + "Callback", (int user, T message) => raised.Add((name, message.GetType(), user)));
    }

    [Test]
    public void Each_kind_of_datagram_counts_from_1_and_a_refused_one_does_not_count()
    {
        // Sent before any battle, so that the first round also proves that Begin starts the counts
        // afresh.
        Client.SendMltChat(new MltChat(), 0);
        for (int battle = 0; battle < 2; battle++)
        {
            Relay.Sent.Clear();
            Relay.Begin();
            // The action sent while the room is lost is refused. If it used up a number, the
            // guaranteed one below would leave with 2.
            KyNetworkController.SetGameRoomLost(true);
            Client.SendMltAction(new MltAction(), 0);
            KyNetworkController.SetGameRoomLost(false);
            KyNetworkController.SetHeaderPlayerState(structure.HeaderPlayerState.IN_BATTLE);
            Client.SendMltAction(new MltAction(), 0);
            Client.SendMltChat(new MltChat(), 0);
            Relay.Step();
            // The first entry is the join request. Guaranteed datagrams have a count of their own,
            // so the action has 1 as well and the chat goes on with 2.
            Assert.That(Relay.Sent.Select(static heard => (heard.Header.isGuarantee, heard.Header.packetId, heard.Header.playerState.ToString())),
                Is.EqualTo(new[] { (false, 1, "LOADING"), (true, 1, "IN_BATTLE"), (false, 2, "IN_BATTLE") }));
            Header header = Relay.Sent[^1].Header;
            Assert.That((header.battleId, header.isCustomBattle, header.battleServerId, header.localHostId, header.userId),
                Is.EqualTo((Battle, true, 1, Host, Me)));
            KyNetworkController.Close();
            Assert.That((KyNetworkController.IsOnline(), KyNetworkController.GetRoomId(), Relay.Sockets[^1].IsClosed),
                Is.EqualTo((false, "", true)));
        }
    }

    [Test]
    public void Traffic_is_counted_in_encrypted_bytes()
    {
        Relay.Begin();
        Client.SendMltChat(new MltChat { chat = new string('x', 100) }, 0);
        byte[] answer = Relay.Encode(new Header { battleId = Battle }, Data.Of(new PshGameStart()));
        Relay.Post(answer);
        Relay.Step();
        // In order: datagrams and bytes sent, then datagrams and bytes received. The two sent are
        // the join request and the chat.
        Assert.That(Client.UdpInfo(), Is.EqualTo(new long[] { 2, Relay.Sent.Sum(static heard => heard.Length), 1, answer.Length }));
    }

    [Test]
    public void Bad_datagrams_are_counted_and_cost_nothing()
    {
        Relay.Join();
        List<MltAction> actions = Relay.Collect<MltAction>();
        Header Heading(string battle = Battle, int id = 1) =>
            new() { battleId = battle, senderId = Host, packetId = id, isGuarantee = true };
        Data action = Data.Of(new MltAction());
        byte[] good = Relay.Encode(Heading(), action), plain = YbAes.DecryptWithIV(good)!;

        // The right port at a wrong address, then the right address with a wrong port: both count
        // as foreign.
        Relay.Post(good, new IPEndPoint(IPAddress.Parse("127.0.0.2"), BattlePort));
        Relay.Post(good, new IPEndPoint(IPAddress.Loopback, BattlePort + 1));
        Relay.Post(Relay.Encode(Heading("battle-2"), action));
        Relay.Post(Relay.Encode(Heading(""), action));
        // Too short, cut off, not encrypted, under another key, encrypted but incomplete, and
        // without header or data. The lengths 15 and 16 lie at the edge of one AES block.
        byte[][] unreadable =
        [
            [], good[..15], good[..16], good[..^1], plain, AesIVIncludedCrpytography.Encrypt("another key 1234"u8.ToArray(), new byte[16], plain),
            YbAes.EncryptWithIV(plain[..^1])!, Relay.Encode(null, action), Relay.Encode(Heading(), null),
        ];
        foreach (byte[] bytes in unreadable) Relay.Post(bytes);
        // Three that can be read but hold absurd values: a position that is not a number, the
        // highest possible packet number and a list of 500 entries.
        Relay.Post(Relay.Encode(Heading(), Data.Of(new MltAction { to = new structure.Position { y = float.NaN } })));
        Relay.Post(Relay.Encode(Heading(id: int.MaxValue), action));
        var endless = new MltDamage();
        endless.paramList.AddRange(new float[500]);
        Relay.Post(Relay.Encode(Heading(), Data.Of(new MltDead { damage = endless })));
        Relay.Step();
        // Although marked as guaranteed, none of them is acknowledged, and only the unreadable
        // ones log an error.
        Assert.That((actions.Count, Relay.Sent.Count, Relay.Stage.TakeErrors().Length), Is.EqualTo((0, 0, unreadable.Length)));

        // Number 1 is still accepted, so the rejected datagrams, one with int.MaxValue among them,
        // have not moved the host's count. The second copy is the one repeat.
        Relay.Post(good);
        Relay.Post(good);
        Relay.Step();
        Assert.That((actions.Count, KyNetworkController.IsConnectionLost()), Is.EqualTo((1, false)));
        // Names each reason, so a new one makes the test fail until it is added. Of 18 datagrams
        // posted 17 are dropped.
        Assert.That(Enum.GetValues<DropReason>().ToDictionary(static reason => reason, Client.GetDropCount), Is.EquivalentTo(new Dictionary<DropReason, long>
        {
            [DropReason.ForeignSender] = 2,
            [DropReason.OtherRoom] = 2,
            [DropReason.Unreadable] = unreadable.Length,
            [DropReason.OtherAddressee] = 0,
            [DropReason.Repeated] = 1,
            [DropReason.Absurd] = 3,
            [DropReason.Flood] = 0,
        }));
    }

    [Test]
    public void Normal_datagram_must_be_newer_than_the_last_of_its_kind_and_sender()
    {
        Relay.Join();
        (List<MltChat> chats, List<MltPos> places) = (Relay.Collect<MltChat>(), Relay.Collect<MltPos>());
        void Chat(string text, int from, int id, int onBehalfOf = 0) =>
            Relay.Say(new MltChat { chat = text }, from, id, onBehalfOf: onBehalfOf);
        // After the host's 7 its 6, 7 and 5 are dropped, even when sent for a bot or when only the
        // user names the host. Another sender has its own count, while number 0 and the relay's
        // own messages are not compared.
        Chat("first", Host, 7);
        Chat("overtaken", Host, 6);
        Chat("doubled", Host, 7);
        Chat("for a bot, overtaken", Host, 5, onBehalfOf: 10);
        Chat("known by its user alone, overtaken", 0, 5, onBehalfOf: Host);
        Chat("other sender", Third, 2);
        Chat("no id", Host, 0);
        Chat("relay", 0, 3);
        Chat("relay", 0, 3);
        // Number 4 is below the chat's 7 but passes, because each kind of message is counted
        // separately.
        Relay.Say(new MltPos(), Host, 4);
        Relay.Step();
        Assert.That(string.Join(", ", chats.Select(static chat => chat.chat)), Is.EqualTo("first, other sender, no id, relay, relay"));
        Assert.That((places.Count, Client.GetUserPacketCount(Host)), Is.EqualTo((1, 7)));
    }

    [Test]
    public void Lost_room_silences_the_client()
    {
        Relay.Join(Host, Host);
        // Left unacknowledged on purpose: without the lost room it would be sent again during the
        // waits below.
        Client.SendMltAction(new MltAction(), 0);
        Relay.Say(new PshGameLost());
        Relay.Step();
        Relay.Sent.Clear();
        Relay.Say(new MltAction(), Host, 1, guaranteed: true);
        Relay.Wait(2);
        KyNetworkController.SetConnectionLost();
        Relay.Wait(2);
        Assert.That((KyNetworkController.IsGameRoomLost(), Relay.Sent.Count), Is.EqualTo((true, 0)));
    }

    [Test]
    public void Arrival_probe_is_stamped_when_it_arrives()
    {
        new SceneObject("Arrival").AddComponent<PacketArrivalTimeReportManager>();
        Relay.Join();
        Relay.On(nameof(KyNetworkController.MltCheckArrivalTimeCallback), new Action<int,
            MltCheckArrivalTime>(PacketArrivalTimeReportManager.ResponsePacket));
        Relay.Say(new MltCheckArrivalTime { requestSendTime = 5 }, Third, 1);
        Relay.Step();
        Heard heard = Relay.Sent.Single();
        var answer = (NtfReceiveArrivalTime)heard.Message;
        // The answer goes to the player who asked, not to the host as other Ntf messages do.
        Assert.That((heard.Header.toId, answer.requestSendTime), Is.EqualTo((Third, 5f)));
        Assert.That(answer.requestReceiveTime, Is.Positive.And.LessThanOrEqualTo(answer.responseSendTime));
    }

    [Test]
    public void Computer_players_take_the_free_places_in_turn()
    {
        static IPEndPoint Bot(int number) => new(IPAddress.Loopback, number);
        structure.Player human = Player(Third);
        // Takes a place in the middle, so the three bots get 2, 4 and 5 and have to skip it.
        human.playerIndex = 3;
        Client.AddUser(human, new IPEndPoint(IPAddress.Parse("10.0.0.1"), 1));
        structure.Player[] bots =
            [.. Enumerable.Range(0, 3).Select(static n => KyNetworkController.RegistUser(Bot(n), 1010, 2, true).player_info)];
        Assert.That(bots.Select(static bot => (bot.playerIndex, bot.user!.userId, bot.groupId, bot.groupIndex, bot.user.name)),
            Is.EqualTo(new[] { (2, 3, 2, 1, "VDX"), (4, 4, 2, 2, "Ostrane"), (5, 5, 1, 3, "ケルモア") }));
        Assert.That((bots[1].p2p!.ip, bots[1].p2p!.port, bots[1].heroInfo!.heroId, bots[1].heroInfo!.costumeNo),
            Is.EqualTo((0x0100007FL, 1, 1010, 2)));
        // A known address gets its existing player back, and the other hero asked for is ignored.
        Assert.That(KyNetworkController.RegistUser(Bot(1), 1020, 0, true).player_info, Is.SameAs(bots[1]));
        Assert.That(KyNetworkController.RealPlayerIds, Is.EqualTo(new[] { Third }));
    }

    [Test]
    public void Running_battle_leaves_no_garbage_of_its_own()
    {
        Relay.Join(Me, Third);
        KyNetworkController.EnableCountUserHeartbeat();
        // Stays unacknowledged, so the frame measured last has a guaranteed datagram to look
        // after.
        Client.SendMltAction(new MltAction(), 0);
        Relay.SendError = SocketError.NoBufferSpaceAvailable;        // the network in memory copies what it carries
        var hero = new MltSyncHero();
        long GarbageOf(Action work)
        {
            // The first run pays for compilation and anything set up once; only the second is
            // measured, on this thread alone.
            work();
            long before = GC.GetAllocatedBytesForCurrentThread();
            work();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        using var cipher = new MessageCipher(RandomNumberGenerator.GetBytes(16));
        // Sending may allocate just what the cipher itself does, so that cost is measured
        // separately and compared.
        Assert.That(GarbageOf(() => Client.SendMltSyncHero(hero, 0)), Is.EqualTo(GarbageOf(() => cipher.Encrypt("sync"u8))));
        Assert.That(GarbageOf(() => ((Component)Client).FrameStep()), Is.Zero);
    }
}
