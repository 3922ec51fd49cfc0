/*
 * Checks the game channel's request queue: ids are given on queueing, one request is in flight at
 * a time, and the next waits for its answer. The result code decides what follows: the caller gets
 * the error, a dialog holds the queue, the ticket is renewed, or the session ends. Tests queue
 * requests, reply through Game and read Server.Ids, where a repeated number means a repeated
 * request and a gap an id that was used without a visible send. Error texts and dialog codes tell
 * the ways of failing apart.
 */
using Main.CacheData;
using message;
using Network.WebSocket;
using packet;
using Protocol;
using static Game.Tests.ChannelStage;

namespace Game.Tests;

/// <summary>The game channel's queue, and what it makes of the server's result codes.</summary>
public sealed class RequestQueueTests : ChannelFixture
{
    /// <summary>
    /// Carries the ticket "second" for the same player 7, so that packets sent after a renewal
    /// differ from those with the "first" of the login.
    /// </summary>
    private static readonly ResAuth s_renewed = new() { isRegisterd = true, userId = 7, ticket = "second" };

    [Test]
    public void Requests_go_out_one_at_a_time_and_each_caller_gets_its_own_answer()
    {
        Answer<ResUser> first = Queue();
        ObservableSocket.Request(new ReqGetServerStatus());             // nobody listens
        var third = new Answer<ResGetTutorial>(ObservableSocket.Request(new ReqGetTutorial()));
        // Three seconds without an answer and still just one packet: the others wait for it. The
        // second goes out in its turn although it has no subscriber.
        Game.Wait(3);
        Assert.That(Server.Ids, Is.EqualTo(new[] { 1 }));
        // A body of another type ends the request without an error, and its caller gets null as
        // the value.
        Game.Reply(new ResLogin());
        Game.Reply();
        Assert.That(ObservableSocket.Connecting.Value);
        // The last answer frees the channel. Its session also sets the two addresses: l4Address
        // becomes ServerAddress and serverAddr becomes HostName. One connection served all three
        // requests.
        Game.Tell(new Session { reqestId = 3, l4Address = "door", serverAddr = "s1" }, new ResGetTutorial { tutorialId = { 1000 } });

        Assert.That(Server.Got.Select(static p => (p.session!.reqestId, p.rpc!.protocolId, p.session.useORV)),
            Is.EqualTo(new[] { (1, 107, false), (2, 153, false), (3, 125, false) }));
        Assert.That((first.Values.Single(), first.IsOver, first.Error), Is.EqualTo(((ResUser?)null, true, (Exception?)null)),
            "another message is no answer");
        Assert.That(third.Values.Single().tutorialId, Is.EqualTo(new[] { 1000 }));
        Assert.That((ObservableSocket.Connecting.Value, ObservableSocket.ServerAddress, ObservableSocket.HostName(), Server.Lines.Count),
            Is.EqualTo((false, "door", "s1", 1)));
    }

    /// <summary>
    /// The first answer lacks isRegisterd, so its ticket is not taken and the sign-up still goes
    /// out with user 0. The sign-up's ticket counts at once: the login request itself carries it,
    /// and the packet after that has the login's own.
    /// </summary>
    [Test]
    public void The_session_comes_from_an_authentication_of_a_known_player_or_from_the_sign_up()
    {
        Game.Send(new ReqAuth());
        Game.Reply(new ResAuth { userId = 5, ticket = "unregistered" });
        Game.Send(new ReqCreateUser());
        Game.Reply(new ResCreateUser { userId = 6, ticket = "new" });
        Game.LogIn();
        Game.Send();
        Assert.That(Server.Got.Select(static p => (p.session!.userId, p.session.ticket)),
            Is.EqualTo(new[] { (0, ""), (0, ""), (6, "new"), (7, "first") }));
    }

    [Test]
    public void A_caller_that_throws_or_clears_the_queue_does_not_stop_the_channel()
    {
        ObservableSocket.Request(new ReqUser()).Subscribe(static _ => throw new InvalidOperationException("screen"));
        Answer<ResUser>? last = null;
        // Clearing inside the callback must not drop the request queued right after it. Ids 1, 2
        // and 3 show that neither the exception of the first caller nor the clearing stopped the
        // channel.
        ObservableSocket.Request(new ReqUser()).Subscribe(_ =>
        {
            ObservableSocket.ClearRequest();
            last = Queue();
        });
        Game.UntilSent();
        Assert.That(() => Game.Reply(), Throws.InvalidOperationException.With.Message.Contains("screen"));
        Game.Reply();
        Game.Reply(new ResUser());
        Assert.That(Server.Ids, Is.EqualTo(new[] { 1, 2, 3 }));
        Assert.That(last!.Values.Single(), Is.Not.Null);
    }

    /// <summary>
    /// The value 9999 cannot be written, so the request fails for its caller before anything is
    /// sent. Its id 1 is used up, and the next request goes out as 2.
    /// </summary>
    [Test]
    public void A_request_that_cannot_be_encoded_fails_alone()
    {
        var broken = new Answer<ResGetBattleRankingList>(ObservableSocket.Request(new ReqGetBattleRankingList { rankParamType = (common.RankingParamType)9999 }));
        Game.Send();
        Assert.That(broken.Error, Is.InstanceOf<WireException>());
        Assert.That(Server.Ids, Is.EqualTo(new[] { 2 }));
    }

    /// <summary>
    /// The code for a missing room goes to the caller of an ordinary request. ERROR_BAD_PARAMERTER
    /// would open a dialog there, but an error report is silent, so its caller gets that too. The
    /// queue moves on to request 2 either way.
    /// </summary>
    [TestCase(false, Result.ERROR_MATCHING_ROOM_NOT_FOUND)]
    [TestCase(true, Result.ERROR_BAD_PARAMERTER)]
    public void Codes_of_the_rules_and_those_of_silent_requests_go_to_the_caller(bool isSilent, Result result)
    {
        var answer = new Answer<Record>(isSilent
            ? ObservableSocket.Request(new ReqSendErrorReport())
            : ObservableSocket.Request(new ReqUser()));
        Queue();
        Game.UntilSent();
        Game.Reply(result);
        Game.Wait(3);
        Assert.That((((ResultException)answer.Error!).Result(), Server.Ids.Last(), Game.Shown), Is.EqualTo((result, 2, "")));
    }

    [Test]
    public void Other_codes_hold_the_queue_until_Retry_sends_the_same_request_again()
    {
        Answer<ResGetTutorial> answer = Game.Send();
        Game.Tell(new Session { reqestId = 1, result = Result.ERROR_BAD_PARAMERTER, serverAddr = "s1" });
        Queue();
        Assert.That((Game.UntilShown(), Game.Dialog!.ErrorMsgText.Text), Is.EqualTo(("code 13.s1, close, again", "not so")));
        // Nothing is sent during these 20 seconds, as the dialog holds the queue. Retry then
        // repeats id 1, and 2 follows after the answer, which gives 1, 1, 2.
        Game.Wait(20);
        Game.Choose(Retry);
        Game.Reply(new ResGetTutorial());
        Assert.That(Server.Ids, Is.EqualTo(new[] { 1, 1, 2 }));
        Assert.That((answer.Values.Count, answer.Error), Is.EqualTo((1, (Exception?)null)));
    }

    /// <summary>
    /// Ids 1 to 3 are given out but just 1 is sent. Close fails all three callers and takes back 2
    /// and 3, so the next request is 2 again and the server sees no gap.
    /// </summary>
    [Test]
    public void Close_fails_every_waiting_caller_and_gives_back_the_ids_that_were_never_sent()
    {
        Answer<ResUser>[] callers = [Queue(), Queue(), Queue()];
        Game.UntilSent();
        Game.Reply(Result.ERROR_EXCEPTION);
        Game.Choose(Close);
        Assert.That(callers.Select(static caller => caller.Error?.Message), Is.All.EqualTo("Timeout Error!!!"));
        Assert.That(ObservableSocket.Connecting.Value, Is.False);
        Game.Send();
        Assert.That(Server.Ids, Is.EqualTo(new[] { 1, 2 }));
    }

    /// <summary>
    /// With request 1 in flight, an answer to 5 gives code 94 and the caller a bad request error.
    /// In the other case ClearRequest has already failed the caller with the timeout error, and the
    /// late answer to 1 gives code 93.
    /// </summary>
    [TestCase(true, "code 94, close")]
    [TestCase(false, "code 93, close")]
    public void An_answer_to_another_request_clears_the_queue(bool isInFlight, string shown)
    {
        Answer<ResGetTutorial> answer = Game.Send();
        if (!isInFlight) ObservableSocket.ClearRequest();
        Game.Tell(new Session { reqestId = isInFlight ? 5 : 1 });
        Assert.That((Game.UntilShown(), answer.Error!.Message),
            Is.EqualTo((shown, isInFlight ? "Bad Request Error!!!" : "Timeout Error!!!")));
    }

    /// <summary>
    /// The login took id 1, and 2 and 3 are queued when the ticket expires. The renewal gets 4 but
    /// goes out before them, without a ticket; then 2 is repeated and 3 follows, both with the new
    /// one.
    /// </summary>
    [Test]
    public void An_expired_ticket_is_renewed_without_the_caller_noticing()
    {
        Game.LogIn();
        Answer<ResGetTutorial> answer = Game.Send();
        Queue();
        Game.Reply(Result.ERROR_EXPIRED_TICKET);
        // Read before the reply, because the repeated request then becomes the last packet.
        Rpc renewal = Server.Got[^1].rpc!;
        Game.Reply(s_renewed);
        Game.Reply(new ResGetTutorial());

        Assert.That(Server.Got.Skip(1).Select(static p => (p.session!.reqestId, p.session.ticket)),
            Is.EqualTo(new[] { (2, "first"), (4, ""), (2, "second"), (3, "second") }));
        Assert.That((renewal.protocolId, renewal.reqAuth!.sno, renewal.reqAuth.region, renewal.reqAuth.protoVer),
            Is.EqualTo((0, "SNO7", 1, 2)));
        Assert.That((string.Join('.', renewal.reqAuth.version), renewal.reqAuth.deviceInfo),
            Is.EqualTo((Application.Version, SystemInfo.DeviceUniqueIdentifier)));
        Assert.That((answer.Values.Count, answer.Error, Game.Shown), Is.EqualTo((1, (Exception?)null, "")));
    }

    /// <summary>
    /// The renewal is refused, succeeds without curing the repeated request, or finds an
    /// unregistered player. Each way it is tried once, and both callers fail with the same error.
    /// The callers have ids 1 and 2 and the renewal 3, so the next request is 4.
    /// </summary>
    [TestCase(Result.ERROR_AUTH, false, "Auth Error!!!", "code 6, again")]
    [TestCase(Result.ERROR_EXPIRED_TICKET, false, "Auth Error!!!", "code 7, again")]
    [TestCase(Result.SUCCESS, true, "Auth Error!!!", "code 7, again")]
    [TestCase(Result.SUCCESS, false, "Unregistered Error!!!", "code 0, close")]
    [TestCase(Result.ERROR_FORCE_UPDATE, false, "Auth Error!!!", "code 50, close")]
    public void A_renewal_that_does_not_help_is_not_repeated(Result result, bool isRegistered, string error, string shown)
    {
        Answer<ResUser>[] callers = [Queue(), Queue()];
        Game.UntilSent();
        Game.Reply(Result.ERROR_EXPIRED_TICKET);
        Game.Reply(result, isRegistered ? s_renewed : new ResAuth());
        // This answers request 1, repeated with the new ticket. A second expiry ends in a dialog
        // instead of another renewal, which could go on without end.
        if (isRegistered) Game.Reply(Result.ERROR_EXPIRED_TICKET);
        Assert.That(Game.UntilShown(), Is.EqualTo(shown));
        Assert.That(callers.Select(static caller => caller.Error?.Message), Is.All.EqualTo(error));
        Assert.That(Server.Got.Count(static p => p.rpc!.reqAuth is not null), Is.EqualTo(1));

        Answer<ResGetTutorial> next = Game.Send();
        Game.Reply(new ResGetTutorial());
        Assert.That((Server.Ids.Last(), next.Values.Count), Is.EqualTo((4, 1)), "the renewal's id is used up, and its state is over");
    }

    [Test]
    public void The_end_of_the_session_forgets_the_player_and_only_its_own_Close_leads_home([Values(8, 18, 19, 24, 26, 50)] int code)
    {
        Game.LogIn();
        Answer<ResGetTutorial> answer = Game.Send();
        Game.Reply((Result)code);
        Assert.That(Game.UntilShown(), Is.EqualTo(code == 26 ? "banned, close" : $"code {code}, close"));
        Assert.That(new object?[] { ObservableUserData.User, KyGameStatus.Instance.user }, Is.All.Null);
        Assert.That(answer.Error, Is.InstanceOf<Network.ChannelException>());
        // This Close belongs to the ended session and loads "Main". The failure and Close that
        // follow are ordinary and must load nothing, so the list still has one scene.
        Game.Choose(Close);
        Game.Send();
        Game.Reply(Result.ERROR_EXCEPTION);
        Game.Wait(3);
        Game.Choose(Close);
        Game.Wait(3);
        Assert.That(Game.LoadedScenes, Is.EqualTo(new[] { "Main" }));
    }

    /// <summary>
    /// A plain host name in the answer moves the next connection there. An empty name, one with a
    /// path, or an answer without a body leaves the address as it was and shows code 15. Retry
    /// sends the request with id 1 again in every case.
    /// </summary>
    [TestCase("review.test", "code 92, again", "ws://review.test:1443/Tazmir")]
    [TestCase("", "code 15, again", "ws://127.0.0.1:1443/Tazmir")]
    [TestCase("review.test/other?", "code 15, again", "ws://127.0.0.1:1443/Tazmir")]
    [TestCase(null, "code 15, again", "ws://127.0.0.1:1443/Tazmir")]
    public void A_client_that_is_too_new_goes_to_the_review_host_if_one_is_named(string? host, string shown, string url)
    {
        Game.Send(new ReqAuth());
        Game.Reply(Result.ERROR_VERSION_GREATER, host is null ? null : new ResAuth { reviewHost = host });
        Assert.That(Game.UntilShown(), Is.EqualTo(shown));
        Game.Tap(Retry);
        Game.UntilSent();
        Assert.That((Server.Last.Url, Server.Ids.Last()), Is.EqualTo((url, 1)));
    }

    /// <summary>
    /// Quitting closes the connection but neither answers nor fails the caller. An unanswered
    /// request otherwise ends in a dialog, so the test waits 15 seconds and checks that none has
    /// come.
    /// </summary>
    [Test]
    public void When_the_program_ends_the_socket_closes_and_callers_hear_nothing()
    {
        Answer<ResGetTutorial> answer = Game.Send();
        Application.TellQuit();
        Game.Wait(15);
        Assert.That((answer.IsOver, Server.Last.IsAlive, Game.Shown), Is.EqualTo((false, false, "")));
    }
}
