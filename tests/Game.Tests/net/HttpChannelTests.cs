/*
 * Checks the two HTTP channels by holding their PUT requests in the test web until a test answers
 * them. Each test starts logged in on the game channel, because the HTTP requests use its user and
 * ticket, and an expired ticket is renewed there. Reply seals an answer for the newest PUT and
 * steps a frame; Puts and Sent then show what went out next. Failures are read from the dialog's
 * text and from the error that the caller gets.
 */
using httpmessage;
using httppacket;
using Main.CacheData;
using Network.Http;
using stagemakermessage;
using static Game.Tests.ChannelStage;
using ObservableSocket = Network.WebSocket.ObservableSocket;

namespace Game.Tests;

/// <summary>The two channels of the stage maker.</summary>
public sealed class HttpChannelTests : ChannelFixture
{
    /// <summary>
    /// Collected anew at each use, so the last element is the newest request even just after a
    /// step.
    /// </summary>
    private WebRequest[] Puts => [.. Game.Web.Requests.Where(static request => request.Method == "PUT")];
    private IEnumerable<(int, string)> Sent => Puts.Select(static put => ScriptedSockets.Unseal<HttpPacket>(put.Body!).header!).Select(static header => (header.requestId, header.ticket));

    [SetUp]
    public void LogIn()
    {
        // Runs after the base class has made the stage, as NUnit calls a base class's SetUp first.
        // Held addresses get no answer until a test gives one.
        Game.Web.Holds = static address => address.EndsWith("/vandrix", StringComparison.Ordinal);
        Game.LogIn();
    }

    private static Answer<ResSaveEditCustomStage> Save() => new(ObservableHttp.Request(new ReqSaveEditCustomStage()));

    /// <summary>
    /// The address "h1" comes back in the dialog behind the code, as in "code 13.h1". The body is
    /// the same for all requests, also where an error result is what matters.
    /// </summary>
    private void Reply(int id, Result result = Result.SUCCESS) =>
        Reply(new HttpPacket { header = new HttpHeader { requestId = id, result = result, serverAddr = "h1" }, rpc = HttpRpc.Of(new ResSaveEditCustomStage()) });

    private void Reply(Protocol.Record packet)
    {
        Puts[^1].Answer(200, ScriptedSockets.Seal(packet));
        Game.Step();
    }

    [Test]
    public void Requests_go_out_one_at_a_time_with_the_session_of_the_game_channel()
    {
        Answer<ResSaveEditCustomStage> first = Save();
        var second = new Answer<ResPublishCustomStage>(ObservableHttp.Request(new ReqPublishCustomStage()));
        Game.Wait(2);
        // Two seconds on, Single still holds: the second request waits for the first one's answer.
        Assert.That(ScriptedSockets.Unseal<HttpPacket>(Puts.Single().Body!).header!.userId, Is.EqualTo(7));
        Reply(1);
        Assert.That((first.Values.Single() is not null, ObservableHttp.IsWaitResponse()), Is.EqualTo((true, true)));
        Reply(2, Result.ERROR_STAGE_PUBLISH_CAPACITY_OVER);
        Game.Wait(3);
        Assert.That(Sent, Is.EqualTo(new[] { (1, "first"), (2, "first") }));
        // This result goes to the caller as an exception, without a dialog, and leaves the channel
        // idle.
        Assert.That(((HttpResultException)second.Error!).Result, Is.EqualTo(Result.ERROR_STAGE_PUBLISH_CAPACITY_OVER));
        Assert.That((ObservableHttp.Connecting.Value, ObservableHttp.IsWaitResponse(), Game.Shown), Is.EqualTo((false, false, "")));
    }

    /// <summary>
    /// The whole host decides, not its beginning: "127.0.0.1.game.test" is a name like any other
    /// and gets TLS, as does an address in the local network. An IPv6 host is put in brackets, so
    /// that the port can follow.
    /// </summary>
    [TestCase("127.0.0.1", "http://127.0.0.1:8089/vandrix")]
    [TestCase("localhost", "http://localhost:8089/vandrix")]
    [TestCase("::1", "http://[::1]:8089/vandrix")]
    [TestCase("192.168.0.2", "https://192.168.0.2:8089/vandrix")]
    [TestCase("127.0.0.1.game.test", "https://127.0.0.1.game.test:8089/vandrix")]
    public void Only_servers_on_this_machine_are_asked_without_TLS(string host, string url)
    {
        KyGameStatus.SetServerAddress(host);
        Save();
        Assert.That(Puts.Single().Url, Is.EqualTo(url));
    }

    [Test]
    public void The_game_s_own_servers_on_a_friend_s_machine_have_no_certificate()
    {
        new ServerAddresses("anna.test", 1443).Use();
        Save();
        // Addresses set through ServerAddresses bring their own port and plain HTTP, though the
        // host is not this machine.
        Assert.That(Puts.Single().Url, Is.EqualTo("http://anna.test:1443/vandrix"));
    }

    [Test]
    public void A_failed_transfer_or_an_unreadable_answer_is_repeated_once([Values] bool isUnreadable)
    {
        Answer<ResSaveEditCustomStage> answer = Save();
        for (int attempt = 1; attempt <= 2; attempt++)
        {
            Assert.That(Puts, Has.Length.EqualTo(attempt));
            // Status 503 is a failed transfer; 200 with 40 zero bytes arrives but can't be read,
            // so only that case raises DroppedCount, by one for each attempt.
            Puts[^1].Answer(isUnreadable ? 200 : 503, new byte[40]);
            // Covers the pause before the repetition, so the next round finds one more PUT.
            Game.Wait(1.1f);
        }
        Assert.That((Game.UntilShown(), ObservableHttp.Connecting.Value, ObservableHttp.DroppedCount), Is.EqualTo(("code 91, close, again", false, isUnreadable ? 2 : 0)));
        Game.Choose(Retry);
        // The third PUT, after Retry, still has id 1.
        Reply(1);
        Assert.That((answer.Values.Count, Puts.Length), Is.EqualTo((1, 3)));
    }

    [Test]
    public void An_expired_ticket_is_renewed_over_the_game_channel_for_all_that_wait()
    {
        Answer<ResSaveEditCustomStage> answer = Save();
        Save();
        Reply(1, Result.ERROR_EXPIRED_TICKET);
        Assert.That(Server.Got[^1].rpc!.reqAuth!.sno, Is.EqualTo("SNO7"));
        Game.Reply(new message.ResAuth { isRegisterd = true, userId = 7, ticket = "second" });
        Reply(1);
        // Request 1 is sent again under its own id with the new ticket. Request 2 had not gone out
        // yet, so it leaves just once, with the new ticket from the start.
        Assert.That(Sent, Is.EqualTo(new[] { (1, "first"), (1, "second"), (2, "second") }));
        Assert.That((answer.Values.Count, Game.Shown), Is.EqualTo((1, "")));
    }

    /// <summary>
    /// The first case gets a new ticket that is refused as well, the others get none. The dialog
    /// then tells the HTTP channel's own code 7 with its server's address, except under
    /// maintenance, where the game channel's code 19 is shown, without an address.
    /// </summary>
    [TestCase(packet.Result.SUCCESS, true, "code 7.h1, again")]
    [TestCase(packet.Result.SUCCESS, false, "code 7.h1, again")]
    [TestCase(packet.Result.ERROR_BAN_LOGIN_ACCOUNT, false, "code 7.h1, again")]
    [TestCase(packet.Result.ERROR_UNDER_MAINTENANCE, false, "code 19, close")]
    public void A_renewal_that_does_not_help_is_not_repeated(packet.Result result, bool isRegistered, string shown)
    {
        Answer<ResSaveEditCustomStage> answer = Save();
        Reply(1, Result.ERROR_EXPIRED_TICKET);
        Game.Reply(result, new message.ResAuth { isRegisterd = isRegistered, ticket = "second" });
        if (isRegistered) Reply(1, Result.ERROR_EXPIRED_TICKET);
        // The game server has got two packets, the login and a single renewal; the request is
        // repeated only if the renewal brought a ticket.
        Assert.That((Game.UntilShown(), answer.Error!.Message, Server.Got.Count, Puts.Length), Is.EqualTo((shown, "Auth Error!!!", 2, isRegistered ? 2 : 1)));
    }

    /// <summary>
    /// Id 1 is the waiting request. The unknown id 5 gives code 94 even though its result is a
    /// success, and id 0 shows the code without the server's address. Codes 8 and 19 also end the
    /// session: the user is cleared and "Main" is loaded.
    /// </summary>
    [TestCase(1, 13, "code 13.h1, close, again", "Timeout Error!!!", false)]
    [TestCase(5, 0, "code 94, close", "Bad Request Error!!!", false)]
    [TestCase(0, 4, "code 4, close", "Unknown Error!!!", false)]
    [TestCase(1, 8, "code 8.h1, close", "Auth Error!!!", true)]
    [TestCase(1, 19, "code 19.h1, close", "Auth Error!!!", true)]
    public void After_Close_all_callers_have_failed_and_the_channel_is_idle(int id, int code, string shown, string error, bool endsSession)
    {
        Answer<ResSaveEditCustomStage>[] callers = [Save(), Save()];
        Reply(id, (Result)code);
        Assert.That(Game.UntilShown(), Is.EqualTo(shown));
        Game.Choose(Close);
        // Gives the second request time to go out if it were still queued; instead it fails with
        // the first one's error, though it was never sent.
        Game.Wait(3);
        Assert.That(callers.Select(static caller => caller.Error?.Message), Is.All.EqualTo(error));
        Assert.That((ObservableHttp.Connecting.Value, ObservableUserData.User is null, Game.LoadedScenes.Contains("Main")), Is.EqualTo((false, endsSession, endsSession)));
        Save();
        Assert.That(Sent.Last().Item1, Is.EqualTo(3), "ids are not given back");
    }

    [Test]
    public void The_back_key_closes_its_dialog_and_nothing_below()
    {
        Answer<ResSaveEditCustomStage> answer = Save();
        Reply(1, Result.ERROR_BAD_PARAMERTER);
        Game.UntilShown();
        Assert.That(ObservableSocket.IsOpenedModalDialog());
        ObservableSocket.CloseModalDialog();
        Game.Wait(1);
        // The caller gets the same error as after the Close button on such a dialog.
        Assert.That((ObservableSocket.IsOpenedModalDialog(), Game.Shown, answer.Error?.Message), Is.EqualTo((false, "", "Timeout Error!!!")));
    }

    [Test]
    public void The_stage_makers_server_has_no_special_codes_and_its_dialog_answers_its_own_channel()
    {
        static stagemakerpacket.StageMakerPacket Answer(int code) =>
            new() { header = new() { requestId = 1, result = (stagemakerpacket.Result)code }, rpc = new() { resGetServerInfo = new() { assetBundleServerUrl = "there" } } };
        KyGameStatus.SetStageMakerHost("stages.test");
        var answer = new Answer<ResGetServerInfo>(ObservableStageMakerHttp.Request(new ReqGetServerInfo()));
        // On the other channel code 7 means an expired ticket and starts a renewal. Here it only
        // opens the dialog, so the game server still has nothing but the login at the end.
        Reply(Answer(7));
        Assert.That((Game.UntilShown(), ObservableHttpUI.Instance.loading.ActiveSelf), Is.EqualTo(("code 7, close, again", false)));
        // Retry has to reach the channel that opened the dialog: the second PUT goes to the stage
        // maker's host.
        Game.Choose(Retry);
        Reply(Answer(0));
        Assert.That((answer.Values.Single().assetBundleServerUrl, Puts[1].Url, Server.Got.Count), Is.EqualTo(("there", "https://stages.test:8111/vandrix", 1)));
    }
}
