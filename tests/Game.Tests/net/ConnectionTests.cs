/*
 * Checks the game channel from the first connection to the packet log, by stepping game frames and
 * looking at what the scripted server got. Most limits are checked from both sides: a wait that
 * ends just before one, then a short wait across it. Server.Lines counts the sockets that were
 * opened and Server.Got the packets that arrived, which tells a new connection from a repeated
 * request. Code 91 stands for a failed connection and code 92 for an answer that did not come in
 * time.
 */
using System.Security.Cryptography;
using message;
using Network.WebSocket;
using packet;
using static Game.Tests.ChannelStage;
using Door = Game.Tests.ScriptedSockets.Door;

namespace Game.Tests;

/// <summary>The game channel's socket: how it opens, breaks and keeps silent, and what may come over it.</summary>
public sealed class ConnectionTests : ChannelFixture
{
    [Test]
    public void The_first_write_waits_a_second_and_the_answer_ten_whatever_game_time_does([Values(0f, 1f, 2f)] float speed)
    {
        KyGameTimer.System.timeScale = Time.Scale = speed;
        Queue();
        // The write falls between 0.95 and 1.1 seconds, and the socket is given up between 10.9
        // and 11.2, which is ten seconds after the write. Game speeds 0, 1 and 2 must give the
        // same times.
        Game.Wait(0.95f);
        Assert.That((Server.Got.Count, ObservableSocket.OnConnect.Value), Is.EqualTo((0, true)));
        Game.Wait(0.15f);
        Assert.That(Server.Got, Has.Count.EqualTo(1));
        Game.Wait(9.8f);
        Assert.That(Server.Last.IsAlive);
        Game.Wait(0.3f);
        Assert.That((Server.Last.IsAlive, ObservableSocket.Connecting.Value, Time.Scale), Is.EqualTo((false, false, speed)));
        Assert.That((Game.UntilShown(), Game.Dialog!.ErrorMsgText.Text), Is.EqualTo(("code 92, close, again", "too slow")));
        Game.Choose(Retry);
        Game.UntilSent();
        // Retry opens a second socket but repeats the request under its old id, 1.
        Assert.That((Server.Lines.Count, Server.Ids.Last()), Is.EqualTo((2, 1)));
    }

    /// <summary>
    /// Both cases make two attempts. A refusal is known at once, while silence has to be waited
    /// out: the 20 seconds between the cases are ten for each attempt.
    /// </summary>
    [TestCase("Refusing", 1.5f)]
    [TestCase("Silent", 21.5f)]
    public void A_server_that_cannot_be_reached_is_tried_twice(string entrance, float seconds)
    {
        Server.Entrance = Enum.Parse<Door>(entrance);
        Answer<ResUser> answer = Queue();
        Game.Wait(seconds - 0.6f);
        Assert.That(ObservableSocket.Connecting.Value);
        Game.Wait(0.6f);
        Assert.That((Game.Shown, Server.Lines.Count, ObservableSocket.Connecting.Value), Is.EqualTo(("code 91, close, again", 2, false)));
        Server.Entrance = Door.Open;
        Game.Choose(Retry);
        Game.UntilSent();
        Game.Reply(new ResUser());
        Assert.That(answer.Values, Has.Count.EqualTo(1));
    }

    [Test]
    public void A_socket_that_ends_before_the_first_write_is_a_failed_attempt([Values] bool isTold)
    {
        Queue();
        for (int attempt = 1; attempt <= 2; attempt++)
        {
            Game.Stage.Until(() => Server.Lines.Count == attempt, "it connects");
            // Half a second lies before the first write, which waits a second, so the server has
            // got nothing and the attempt counts as a failed connection.
            Game.Wait(0.5f);
            Server.Last.IsAlive = false;
            if (isTold) Server.Last.Client.Closed("gone");
        }
        Assert.That((Game.UntilShown(), Server.Lines.Count, Server.Got.Count), Is.EqualTo(("code 91, close, again", 2, 0)));
    }

    [Test]
    public void A_socket_that_has_ended_while_idle_is_replaced_by_the_next_request([Values] bool isTold)
    {
        Game.LogIn();
        if (isTold) Server.Last.Break();
        else Server.Last.IsAlive = false;
        Game.Wait(5);
        // An end that nobody tells goes unnoticed while idle, so OnConnect stays true; in neither
        // case is a new socket opened before there is something to send.
        Assert.That((ObservableSocket.OnConnect.Value, Server.Lines.Count), Is.EqualTo((!isTold, 1)));
        Game.Send();
        // The new socket carries on with the old ticket; there is no second login.
        Assert.That((Server.Lines.Count, Server.Got[^1].session!.ticket, Game.Shown), Is.EqualTo((2, "first", "")));
    }

    [TestCase(true)]
    [TestCase(false)]
    [TestCase(null)]
    public void A_request_whose_socket_breaks_or_whose_send_fails_ends_by_its_time_out(bool? sendReport)
    {
        Server.SendReport = sendReport;
        Game.Send(new ReqLogin());
        // Only the send that was reported as good needs a break to fail. None of the cases
        // shortens the wait: nothing is shown at 9.5 seconds, and the request is not sent again by
        // itself.
        if (sendReport == true) Server.Last.Break();
        Game.Wait(9.5f);
        Assert.That((Game.Shown, Server.Got.Count), Is.EqualTo(("", 1)));
        Assert.That(Game.UntilShown(), Is.EqualTo("code 92, again"));
    }

    [Test]
    public void What_an_earlier_socket_tells_is_ignored()
    {
        Answer<ResGetTutorial> answer = Game.Send();
        ScriptedSockets.Line old = Server.Last;
        Game.Choose(Retry);
        Game.UntilSent();
        // Id 1 is also the id of the repeated request that is waiting now, so nothing but the
        // socket it came from marks this answer as outdated.
        old.Client.Received(ScriptedSockets.Seal(new GamePacket { session = new Session { reqestId = 1 } }));
        old.Break();
        Game.Step();
        Assert.That((answer.IsOver, Server.Last.IsAlive), Is.EqualTo((false, true)));
        Game.Reply(new ResGetTutorial());
        Assert.That(answer.Values.Single(), Is.Not.Null);
    }

    [Test]
    public void Silent_requests_fail_without_a_dialog_and_the_queue_moves_on()
    {
        Server.Entrance = Door.Refusing;
        var unsent = new Answer<ResGetManifestCrc>(ObservableSocket.Request(new ReqGetManifestCrc()));
        // Long enough for both refused attempts, which are over after 1.5 seconds.
        Game.Wait(2);
        Server.Entrance = Door.Open;
        Answer<ResSendTimeoutLog> unanswered = Game.Send(new ReqSendTimeoutLog());
        Queue();
        // Ten seconds until request 2 times out and one more before the first write on the new
        // socket, so request 3 has gone out by 11 seconds and is still waiting.
        Game.Wait(11.5f);
        Assert.That((unsent.Error!.Message, ((ResultException)unanswered.Error!).Result()),
            Is.EqualTo(("Connecting Error!!!", Result.ERROR_TIMEOUT)));
        Assert.That((Server.Ids.Last(), Game.Shown, ObservableSocket.Connecting.Value), Is.EqualTo((3, "", true)));
    }

    [Test]
    public void Broken_foreign_and_replayed_messages_are_dropped_and_counted_and_cost_no_connection()
    {
        Game.Send();
        byte[] first = ScriptedSockets.Seal(new GamePacket { session = new Session { reqestId = 1, unixTimeStamp = 1000 } });
        Game.Tell(first);
        Answer<ResGetTutorial> answer = Game.Send();
        ServerDateTime.SetServerUnixTime(2000);
        var good = new GamePacket { session = new Session { reqestId = 2, unixTimeStamp = 3000 } };
        byte[] altered = [.. first];
        altered[3] ^= 3;                                // through the IV, the request id 1 becomes 2
        Assert.That(ScriptedSockets.Unseal<GamePacket>(altered).session!.reqestId, Is.EqualTo(2));
        // In order: empty, too short, zeros, cut by one byte, sealed bytes that are no packet, a
        // packet without a session, another key, the first answer again, and that answer with its
        // id altered. The last one has the awaited id 2, but its time 1000 lies behind the clock's
        // 2000.
        byte[][] bad =
        [
            [], [1, 2, 3], new byte[48], ScriptedSockets.Seal(good)[..^1], YbAes.EncryptWithIV([0x0A, 0x7F])!, ScriptedSockets.Seal(new GamePacket { rpc = new Rpc() }),
            YbAes.EncryptWithIV(ObservableSocket.Serialize(good), "anotherKey012345"u8.ToArray(), PaddingMode.PKCS7)!, first, altered,
        ];
        Array.ForEach(bad, Game.Tell);
        Assert.That((ObservableSocket.DroppedCount, answer.IsOver, ServerDateTime.ServerUnixTime), Is.EqualTo((bad.Length, false, 2000)));
        // The same session sent properly is accepted over the same socket and moves the clock to
        // 3000, so the dropped messages have spoiled nothing.
        Game.Tell(good.session);
        Game.Wait(3);
        Assert.That((answer.Values.Count, ServerDateTime.ServerUnixTime, Server.Lines.Count, Game.Shown), Is.EqualTo((1, 3000, 1, "")));
    }

    [Test]
    public void Heartbeats_pass_the_queue_every_minute_and_never_open_a_socket()
    {
        // More than a minute without a socket: a heartbeat that is due then is left out, and
        // sending one by hand gives false.
        Game.Wait(70);
        Assert.That((ObservableSocket.SendHeartbeat(1), Server.Lines.Count), Is.EqualTo((false, 0)));
        Game.LogIn();
        Game.Wait(110);
        // Skips the login. Heartbeats have request id 0 and no ticket, so they take no id from the
        // queue.
        Assert.That(Server.Got.Skip(1).Select(static p => (p.session!.reqestId, p.session.userId, p.session.ticket, p.rpc!.protocolId, p.rpc.reqHeartbeat!.seqNo)),
            Is.EqualTo(new[] { (0, 7, "", 0, 0), (0, 7, "", 0, 0) }));
        Assert.That(ObservableSocket.PacketInfo()[0], Is.EqualTo(1));
    }

    [Test]
    public void Pushes_and_answers_to_heartbeats_set_the_clock_but_do_not_stop_the_time_out()
    {
        Game.Send();
        Game.Wait(8);
        // Even with the id of the waiting request, a heartbeat's answer does not count as its
        // answer.
        Game.Tell(new Session { reqestId = 1, unixTimeStamp = 500 }, new ResHeartbeat { seqNo = 4 });
        Assert.That((ObservableSocket.RcvHeartbeat.Value, ServerDateTime.ServerUnixTime), Is.EqualTo((4, 500)));
        Game.Tell(new Session { result = Result.ERROR_INVALID_TICKET }, new PshAnnounce());
        Game.Wait(2.5f);
        // Reached 10.5 seconds after the request. The code is that of the time-out, not of the
        // error result that came with the push.
        Assert.That(Game.Shown, Is.EqualTo("code 92, close, again"));
    }

    [Test]
    public void The_packet_log_tells_when_the_last_ten_came_and_nothing_else()
    {
        Game.LogIn();
        Assert.That(ObservableSocket.CopyClipBoard().ToString(), Is.Empty);
        for (int second = 1; second <= 11; second++)
            Game.Tell(new Session { unixTimeStamp = second, ticket = "secret" }, new PshAnnounce());
        Game.Tell(new Session { unixTimeStamp = 50 }, new ResHeartbeat());
        Game.Tell(new Session { unixTimeStamp = 51 }, new ResGetReplayData());
        // Of the seconds 1 to 11 the last ten remain, newest first, from 09:00:11 down to
        // 09:00:02, as the log writes times nine hours ahead of UTC. The messages of seconds 50
        // and 51 are missing, and so is the ticket.
        Assert.That(ObservableSocket.CopyClipBoard().ToString(),
            Is.EqualTo(string.Concat(Enumerable.Range(2, 10).Reverse().Select(static s => $"1970-01-01 09:00:{s:00}\n"))));
        // The login's answer, eleven pushes and the two messages after them: those that the log
        // leaves out are counted here.
        Assert.That(ObservableSocket.PacketInfo()[2], Is.EqualTo(14));
    }
}
