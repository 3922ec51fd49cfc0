/*
 * Tries numbers, passwords, sign-ups and messages until the server makes the caller wait, and
 * checks that the limit falls within a range. The ranges leave room to tune the limits, while the
 * caps on the loops end a test whose limit never comes. Further steps show whom a limit binds, be
 * it an account or an address, that others are still served, and in several cases that waiting
 * lifts it. Stranger speaks for a device without an account, straight to the game server and from
 * an address of the test's choice.
 */
using System.Net;
using lobbymessage;
using message;
using packet;
using Protocol;
using Servers.Game;
using Servers.Http;
using structure;
using LobbyResult = lobbypacket.Result;

namespace Servers.Tests;

/// <summary>Numbers and passwords of a few digits keep out whoever does not know them.</summary>
public sealed class GuessTests : LobbyFixture
{
    private const int Tries = 30;

    /// <summary>Until one has to wait.</summary>
    private static int TriesUntil(Enum waiting, Func<int, Enum> tryOne) =>
        Enumerable.Range(0, Tries).TakeWhile(number => !Equals(tryOne(number), waiting)).Count();

    [Test]
    public void Who_tries_passwords_waits_on_all_his_connections_and_others_do_not()
    {
        LobbyClient host = Visitor("Mira"), guest = Visitor("Osk"), other = Visitor("Pip");
        long lounge = Create(host, "1234");
        // Four digits with leading zeros: the tries run from "0000" to at most "0029" and so never
        // hit the right "1234".
        Enum Try(LobbyClient visitor, int password) =>
            visitor.Exchange(new ReqReserveChatRoom { roomId = lounge, password = $"{password:D4}" }).session!.result;

        Assert.That(TriesUntil(LobbyResult.ERROR_CHATROOM_TOO_SEND_CHAT, number => Try(guest, number)), Is.InRange(5, 20));
        // A new connection does not help: the guest is refused even with the right password, while
        // another visitor gets in with it.
        guest.Dispose();
        guest.Connect();
        Assert.That((Try(guest, 1234), Try(other, 1234)),
            Is.EqualTo(((Enum)LobbyResult.ERROR_CHATROOM_TOO_SEND_CHAT, (Enum)LobbyResult.SUCCESS)));
        Pass(TimeSpan.FromSeconds(30));
        Assert.That(Try(guest, 1234), Is.EqualTo(LobbyResult.SUCCESS));
    }

    [Test]
    public void Rooms_and_hidden_stages_are_not_found_by_counting()
    {
        TestClient guest = Player("Osk"), builder = Player("Mira");
        int[] numbers = [.. Enumerable.Range(0, 20).Select(_ => PublishedStage(builder))];
        // Ids rise, but with gaps, some of them over 100, so one known id does not lead to the
        // next.
        Assert.That(numbers.Zip(numbers.Skip(1), static (one, next) => next - one), Is.All.Positive.And.Some.GreaterThan(100));

        // Asks for ids just past the last stage, where none has been added.
        Assert.That(TriesUntil(Result.ERROR_LIMITOVER, number => guest.Exchange(new ReqSearchPublishCustomStage { customStageId = numbers[^1] + 1 + number }).session!.result),
            Is.InRange(5, 20));
        // The tries are counted together: whoever has used them up on stages is refused at both
        // kinds of rooms too, without having tried one.
        AssertRefused(guest, new ReqJoinCustomRoom { heroId = StarterHero, roomId = 1 }, Result.ERROR_LIMITOVER);
        AssertRefused(guest, new ReqJoinArenaRoom { heroId = StarterHero, roomId = 1 }, Result.ERROR_LIMITOVER);
    }

    [Test]
    public void Nobody_writes_or_opens_lounges_without_end()
    {
        TestClient mira = Player();
        int written = 0;
        while (written < 1000 && mira.Exchange(new ReqTweet { message = "Ahoy" }).session!.result == Result.SUCCESS) written++;
        Assert.That(written, Is.InRange(50, 200));
        AssertRefused(mira, new ReqTweet { message = "Ahoy" }, Result.ERROR_TWEET_RESTRICTION);
        Pass(TimeSpan.FromMinutes(1));
        mira.Ask(new ReqTweet { message = "Ahoy" });

        for (int i = 0; i < 10; i++)
            mira.Ask(new message.ReqCreateChatRoom { attrId = ChatAttribute, bgId = CustomStage, bgmId = 90, roomName = $"Tea {i}", joinMax = 30 });
        // Ten lounges were opened by one player and the list shows the last alone, so a new one
        // takes the place of the one before.
        Assert.That(mira.Ask(new ReqGetChatRoomList()).chatRoomList.Select(static room => room.roomName), Is.EqualTo(new[] { "Tea 9" }));
    }

    /// <summary>They open accounts, without a login.</summary>
    [Test]
    public void Devices_numbers_are_not_found_by_trying()
    {
        // Unknown numbers are answered with SUCCESS as well, so the loop below counts answers and
        // not hits.
        TestClient mira = Player();
        Result Try(Stranger stranger, string sno) => stranger.Ask(new message.ReqAuth { sno = sno, protoVer = 2 });
        Stranger thief = Arrive("10.0.0.9"), friend = Arrive("10.0.0.8");
        int tried = 0;
        while (tried < 1000 && Try(thief, $"{tried}") == Result.SUCCESS) tried++;
        Assert.That(tried, Is.InRange(20, 100));
        Assert.That((Try(thief, mira.Sno), Try(Arrive("10.0.0.9"), mira.Sno), Try(friend, mira.Sno)),
            Is.EqualTo((Result.ERROR_LIMITOVER, Result.ERROR_LIMITOVER, Result.SUCCESS)));
        Pass(TimeSpan.FromSeconds(10));
        Assert.That(Try(thief, mira.Sno), Is.EqualTo(Result.SUCCESS));
    }

    [Test]
    public void A_family_signs_up_in_one_evening_and_nobody_without_end()
    {
        Stranger crowd = Arrive("10.0.0.9");
        // The clock moves 5 seconds before each sign-up, 1000 seconds in all, so some of the
        // allowance may return on the way.
        Result[] answers = [.. Enumerable.Range(0, 200).Select(number =>
        {
            Pass(TimeSpan.FromSeconds(5));
            return crowd.Ask(new ReqCreateUser { sno = $"SERIAL{number}", name = $"No{number}", iconNo = 1 });
        })];
        // The first 20 must pass and the last 100 must fail. Where between them the limit falls is
        // left open.
        Assert.That(answers[..20], Is.All.EqualTo(Result.SUCCESS));
        Assert.That(answers[100..], Is.All.EqualTo(Result.ERROR_LIMITOVER));
        Assert.That(Arrive("10.0.0.8").Ask(new ReqCreateUser { sno = "OTHER", name = "Mira", iconNo = 1 }), Is.EqualTo(Result.SUCCESS));
    }

    [Test]
    public void Nobody_opens_battle_after_battle()
    {
        TestClient mira = Player();
        int opened = 0;
        while (opened < 1000 && Open() == Result.SUCCESS) opened++;
        Assert.That(opened, Is.InRange(30, 100));
        Pass(TimeSpan.FromMinutes(2));
        Assert.That(Open(), Is.EqualTo(Result.SUCCESS));

        // One battle is a room opened and finished. The answer to the finish is what ends the loop
        // above.
        Result Open()
        {
            int room = mira.Ask(new ReqCreateCustomRoom { heroId = StarterHero, stageId = 1 }).roomId;
            return mira.Exchange(new ReqFinishCustomRoom { roomId = room }).session!.result;
        }
    }

    [Test]
    public void Nobody_has_the_server_write_without_end()
    {
        Stranger stranger = Arrive("10.0.0.9");
        int written = 0;
        while (written < 5000 && stranger.Ask(new ReqSendErrorReport()) == Result.SUCCESS) written++;
        Assert.That(written, Is.InRange(500, 2000));
        // Another address is still served, so one sender cannot use up the reports of the others.
        Assert.That(Arrive("10.0.0.8").Ask(new ReqSendErrorReport()), Is.EqualTo(Result.SUCCESS));
    }

    /// <summary>
    /// Each call opens a session of its own, so two calls with one address stand for two
    /// connections from the same place.
    /// </summary>
    private Stranger Arrive(string address) => new(Servers.Game, IPAddress.Parse(address));

    /// <summary>
    /// Writes straight to the store, so the builder's twenty stages pass no limit on requests. They
    /// are not public, which makes them the hidden ones that must not be found.
    /// </summary>
    private int PublishedStage(TestClient builder)
    {
        int id = 0;
        Servers.Game.Run(call => id = call.Store.Stages.Add(builder.UserId, new common.StageMakerStageInfo { stageName = "Pier" },
            isPublic: false, [], null));
        return id;
    }

    /// <summary>Comes over the network, and has no account.</summary>
    private sealed class Stranger : ISocketPeer
    {
        private readonly ISocketSession _session;
        private byte[] _answer = [];
        private int _lastRequest;

        public Stranger(GameServer server, IPAddress origin) => (Origin, _session) = (origin, server.Accept(GameServer.ChannelPath, this)!);

        public ServerAddresses? ReachedAt => null;
        public IPAddress? Origin { get; }

        /// <summary>
        /// Keeps the last answer alone, which Ask then decodes.
        /// </summary>
        public void Send(byte[] bytes) => _answer = bytes;

        public Result Ask(IMessage<Rpc> request)
        {
            // Counts the request id up, so that no request passes for a repeat of the one before.
            // The server must answer through Send before Receive returns, or Ask would read an
            // older answer.
            _session.Receive(TestClient.Encode(new GamePacket { session = new Session { reqestId = ++_lastRequest }, rpc = Rpc.Of(request) }));
            return TestClient.Decode<GamePacket>(_answer).session!.result;
        }
    }
}
