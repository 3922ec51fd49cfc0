using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Security.Cryptography;
using message;
using packet;
using Protocol;
using Servers.Game;
using Servers.Game.Requests;
using Servers.Http;
using Servers.StageMaker;
using Servers.Storage;
using structure;

namespace Servers.Tests;

/// <summary>What holds for all requests.</summary>
public sealed class ChannelTests : ServerFixture
{
    private static IEnumerable<Record> Requests() => typeof(Rpc)
        .GetProperties()
        .Where(static field => field.Name.StartsWith("req", StringComparison.Ordinal))
        .Select(static field => (Record)Activator.CreateInstance(field.PropertyType)!).Where(static request => request is not ReqHeartbeat);

    [Test]
    public void Every_request_gets_its_own_answer_or_a_refusal_and_needs_a_ticket()
    {
        Type[] beforeLogin =
        [
            typeof(ReqAuth), typeof(ReqCreateUser), typeof(ReqTransferAccountFirst), typeof(ReqTransferAccountFromSalvage),
            typeof(ReqCreateUserForSalvage), typeof(ReqGetSimpleUserFromSno), typeof(ReqGetServerStatus), typeof(ReqGetManifestCrc),
            typeof(ReqSendErrorReport), typeof(ReqSendTimeoutLog), typeof(ReqRecordResourceStatus),
        ];
        TestClient player = Player(), forger = Connect();
        (forger.UserId, forger.Ticket) = (player.UserId, "guessed");
        Assert.That(Requests().Count(), Is.GreaterThan(100));
        foreach (Record request in Requests())
        {
            string name = request.GetType().Name;
            Assert.That(forger.Exchange((IMessage<Rpc>)request).session!.result == Result.ERROR_INVALID_TICKET,
                Is.EqualTo(!beforeLogin.Contains(request.GetType())), name);
            GamePacket answer = player.Exchange((IMessage<Rpc>)request);
            Result result = answer.session!.result;
            Assert.That(result == Result.ERROR_NOT_IMPLEMENTED, Is.EqualTo(AllRequests.Find(request) is null), name);
            Assert.That(result, Is.Not.AnyOf(Result.ERROR_EXCEPTION, Result.ERROR_EXCEPTION_DB), name);
            Assert.That(answer.rpc?.GetMessages().Single().id, Is.EqualTo(result == Result.SUCCESS ? request.GetMessageId() + 1 : null), name);
        }
    }

    /// <summary>Whoever makes a request sends it. Those of battles go to the relay.</summary>
    [Test]
    public void Every_request_that_the_game_sends_is_served()
    {
        Type[] elsewhere = [typeof(ReqHeartbeat), typeof(lobbymessage.ReqHeartbeat), typeof(ReqGetBattleScore)];    // no screen asks for the last
        using var file = new PEReader(File.OpenRead(typeof(Vandrix.KyGameStatus).Assembly.Location));
        MetadataReader metadata = file.GetMetadataReader();
        Type[] sent = [.. metadata.MemberReferences.Select(metadata.GetMemberReference)
            .Where(member => metadata.GetString(member.Name) == ".ctor" && member.Parent.Kind == HandleKind.TypeReference)
            .Select(member => metadata.GetTypeReference((TypeReferenceHandle)member.Parent))
            .Select(type => typeof(Rpc).Assembly.GetType($"{metadata.GetString(type.Namespace)}.{metadata.GetString(type.Name)}"))
            .OfType<Type>()
            .Where(static type => type.Namespace != nameof(battle)
                && type.GetInterfaces().Any(static role => role.Name.StartsWith("IRequest", StringComparison.Ordinal)))];
        Assert.That(sent, Has.Length.GreaterThan(150));
        Assert.That(sent.Where(static type => AllRequests.Find((Record)Activator.CreateInstance(type)!) is null),
            Is.EquivalentTo(elsewhere));
    }

    [Test]
    public void A_packet_carries_one_request()
    {
        TestClient client = Player();
        client.Send(new Rpc());
        Assert.That(client.Take().session!.result, Is.EqualTo(Result.ERROR_NO_HANDLER));
        client.Send(new Rpc { reqGetCardList = new ReqGetCardList(), reqGetDeckList = new ReqGetDeckList() });
        Assert.That(client.Take().session!.result, Is.EqualTo(Result.ERROR_BAD_PARAMERTER));
    }

    [Test]
    public void A_heartbeat_comes_back_without_a_ticket()
    {
        TestClient client = Connect();
        GamePacket answer = client.Exchange(new ReqHeartbeat { seqNo = 7 }, requestId: 0);
        Assert.That((answer.rpc!.resHeartbeat!.seqNo, answer.session!.unixTimeStamp), Is.EqualTo((7, Clock.Now.ToUnixTimeSeconds())));
    }

    [Test]
    public void What_is_unreadable_is_dropped_and_counted_and_costs_no_connection()
    {
        TestClient client = Player();
        var good = new GamePacket { session = new Session { reqestId = 9 }, rpc = Rpc.Of(new ReqGetServerStatus()) };
        byte[][] bad =
        [
            [], [1, 2, 3], TestClient.Encode(good)[..^1], VdxSerializer.Encode(good),
            YbAes.EncryptWithIV(VdxSerializer.Encode(good), "anotherKey123456"u8.ToArray(), PaddingMode.PKCS7)!,
            YbAes.EncryptWithIV([0x0A, 0x7F, 1])!,
            TestClient.Encode(new GamePacket { rpc = good.rpc }),
            TestClient.Encode(new GamePacket { session = good.session }),
            TestClient.Encode(new GamePacket { session = new Session(), rpc = good.rpc }),
        ];
        Array.ForEach(bad, client.Send);
        Assert.That((Servers.Game.Unreadable, client.WaitingAnswers), Is.EqualTo((bad.Length, 0)));
        client.Ask(new ReqGetCardList());
    }

    /// <summary>A game of another version may send one, and would wait in vain.</summary>
    [Test]
    public void A_value_that_the_server_does_not_know_is_answered()
    {
        TestClient client = Player();
        var session = new Session { reqestId = 9, userId = client.UserId, ticket = client.Ticket };
        var request = new ReqLogin { saveConnectAccountType = common.SaveConnectAccountType.SAVE_CONNECT_ACCOUNT_TYPE_FACEBOOK };
        byte[] packet = VdxSerializer.Encode(new GamePacket { session = session, rpc = Rpc.Of(request) });
        packet[^1] = 77;
        client.Send(YbAes.EncryptWithIV(packet)!);
        Session answer = client.Take().session!;
        Assert.That((answer.reqestId, answer.result), Is.EqualTo((9, Result.ERROR_SERIALIZE)));
    }

    [Test]
    public void A_request_whose_answer_got_lost_is_not_done_twice()
    {
        TestClient client = Player();
        Grant(client, account => (account.User.moneyCharge, account.Renamed) = (250, Clock.Now.ToUnixTimeSeconds()));
        var rename = new ReqUpdateProfile { user = new User { name = "Paid" }, useMoney = true };
        Servers.Sockets.LosesAnswers = true;
        client.Send(Rpc.Of(rename));
        int id = client.LastRequestId;

        Servers.Sockets.LosesAnswers = false;
        Grant(client, static account => account.User.name = "Changed");       // so that a second time would show
        Servers.Start();
        client.Connect();
        Pass(Settings.TicketLife);
        client.Authenticate();
        ResUpdateProfile answer = client.Ask(rename, id);
        Assert.That((answer.user!.name, answer.moneyCharge), Is.EqualTo(("Paid", 150)));
        Assert.That((client.User().name, client.User().moneyCharge), Is.EqualTo(("Changed", 150)));

        // The next run of the game counts from 1 again: there the same number is a new request.
        client.LogIn();
        Assert.That(client.Ask(rename, id).moneyCharge, Is.EqualTo(50));
        using var file = new Database(Settings.DataFile);
        Assert.That(file.Number($"SELECT sum(amount) FROM ledger WHERE goods = 'PaidMoney'"), Is.EqualTo(-200));
    }

    [Test]
    public void A_request_never_runs_again_whatever_has_come_between()
    {
        TestClient client = Player();
        var first = new ReqSetDeckList { mainDeckNo = 1 };
        var session = new Session { userId = client.UserId, ticket = client.Ticket, reqestId = ++client.LastRequestId };
        byte[] recorded = TestClient.Encode(new GamePacket { session = session, rpc = Rpc.Of(first) });
        client.Send(recorded);
        client.Take();
        for (int i = 0; i < 5000; i++) client.Ask(new ReqSetDeckList { mainDeckNo = 2 + i % 2 });
        client.Ask(first, session.reqestId);
        Assert.That(client.User().mainDeckNo, Is.EqualTo(3), "asked again");

        Servers.Start();
        client.Connect();
        client.LogIn().Send(recorded);
        Assert.That((Servers.Game.Unreadable, client.WaitingAnswers, client.User().mainDeckNo), Is.EqualTo((1, 0, 3)),
            "played from a recording");
    }

    [Test]
    public void What_is_over_the_limits_is_refused_however_deep_it_lies()
    {
        TestClient client = Player();
        var heroes = new ReqSetHeroList { mainHeroId = StarterHero };
        heroes.variationlist.AddRange(Enumerable.Repeat(new ReqSetHeroList.Variation { heroId = StarterHero }, 200));
        client.Ask(heroes);
        heroes.variationlist.Add(heroes.variationlist[0]);
        AssertRefused(client, heroes, Result.ERROR_BAD_PARAMERTER);
        AssertRefused(client, new ReqUpdateProfile { user = new User { shardKey = new string('x', 1001) } }, Result.ERROR_BAD_PARAMERTER);
    }

    [Test]
    public void Others_see_no_money_or_codes()
    {
        TestClient rich = Player("Rich"), curious = Player();
        Grant(rich, static account => (account.User.moneyCharge, account.User.moneyFree, account.User.inquiryCode) = (5, 6, "secret"));
        User seen = curious.Ask(new ReqUser { userId = rich.UserId }).user!;
        Assert.That((seen.name, seen.moneyCharge, seen.moneyFree, seen.inquiryCode, seen.sno), Is.EqualTo(("Rich", 0, 0, "", "")));
    }

    [Test]
    public void Reports_are_kept_once_and_also_before_a_login()
    {
        TestClient stranger = Connect(), player = Player();
        stranger.Ask(new ReqRecordResourceStatus { httpResponseCode = 404 });
        var error = new ReqSendErrorReport { errorReport = new ErrorReport { text = "it broke" } };
        player.Ask(error);
        player.Ask(error, player.LastRequestId);
        player.Ask(new ReqSendPacketArrivalTimeReport { reportList = { new PacketArrivalTimeReport { arrivalTimeMin = float.NaN } } });
        using var file = new Database(Settings.DataFile);
        List<string> rows = file.Rows($"SELECT ifnull(account, 'nobody') || ' ' || kind || ' ' || json FROM reports ORDER BY id",
            static row => row.GetString(0));
        Assert.That(rows, Has.Count.EqualTo(3));
        Assert.That(rows[0], Does.StartWith("nobody ReqRecordResourceStatus").And.Contain("404"));
        Assert.That(rows[1], Does.StartWith("100001 ReqSendErrorReport").And.Contain("it broke"));
    }

    [Test]
    public void The_HTTP_channel_checks_the_same_tickets()
    {
        TestClient player = Player();
        Assert.That(Put(player.Ticket), Is.EqualTo(httppacket.Result.ERROR_BAD_PARAMERTER));
        Assert.That(Put("guessed"), Is.EqualTo(httppacket.Result.ERROR_INVALID_TICKET));
        Pass(Settings.TicketLife);
        Assert.That(Put(player.Ticket), Is.EqualTo(httppacket.Result.ERROR_EXPIRED_TICKET));
        Assert.That((Servers.Game.Answer(new HttpCall("PUT", GameServer.HttpPath, new byte[48])).Code, Servers.Game.Unreadable),
            Is.EqualTo((400, 1)));

        httppacket.Result Put(string ticket)
        {
            byte[] body = TestClient.Encode(new httppacket.HttpPacket
            {
                header = new httppacket.HttpHeader { userId = player.UserId, ticket = ticket, requestId = 5 },
                rpc = httppacket.HttpRpc.Of(new httpmessage.ReqSaveEditCustomStage()),
            });
            var answer = TestClient.Decode<httppacket.HttpPacket>(Servers.Game.Answer(new HttpCall("PUT", GameServer.HttpPath, body)).Body);
            Assert.That((answer.header!.requestId, answer.rpc), Is.EqualTo((5, (httppacket.HttpRpc?)null)));
            return answer.header.result;
        }
    }

    [Test]
    public void The_stage_maker_s_server_names_the_content()
    {
        var server = new StageMakerServer(Addresses);
        stagemakerpacket.StageMakerPacket answer =
            Put(stagemakerpacket.StageMakerRpc.Of(new stagemakermessage.ReqGetServerInfo { region = 1 }));
        Assert.That((answer.header!.requestId, answer.rpc!.resGetServerInfo!.assetBundleServerUrl), Is.EqualTo((3, Addresses.Content)));
        Assert.That(Put(new stagemakerpacket.StageMakerRpc()).header!.result, Is.EqualTo(stagemakerpacket.Result.ERROR_NO_HANDLER));
        Assert.That((server.Answer(new HttpCall("PUT", GameServer.HttpPath, [])).Code, server.Unreadable), Is.EqualTo((400, 1)));

        stagemakerpacket.StageMakerPacket Put(stagemakerpacket.StageMakerRpc rpc) => TestClient.Decode<stagemakerpacket.StageMakerPacket>(server.Answer(
            new HttpCall("PUT", GameServer.HttpPath,
                TestClient.Encode(new stagemakerpacket.StageMakerPacket { header = new() { requestId = 3 }, rpc = rpc }))).Body);
    }
}
