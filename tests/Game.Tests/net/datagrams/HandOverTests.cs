/*
 * Exercises the passage of datagrams from the socket's thread to the game's, where handlers run
 * during a step of the stage. Deliver plays the socket's thread and feeds encoded datagrams to the
 * client's newest port, while the test's own thread steps the game. The handlers throw, close the
 * connection, block or send, and each test then checks what was handled, what was acknowledged and
 * how the sent datagrams were numbered.
 */
using System.Net;
using battle;
using static Game.Tests.RelayStage;

namespace Game.Tests;

/// <summary>What has come on the socket's thread reaches the game on its own, whatever the game does with it.</summary>
public sealed class HandOverTests : RelayFixture
{
    /// <summary>
    /// Only an upper limit: Join returns as soon as the thread ends, so the time is spent only when
    /// something hangs.
    /// </summary>
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(20);

    [Test]
    public void Handler_that_throws_costs_only_its_datagram()
    {
        Relay.Join();
        List<string> seen = [];
        Relay.On(nameof(KyNetworkController.MltChatCallback),
            (int _, MltChat chat) => seen.Add(chat.chat != "bad" ? chat.chat : throw new FormatException()));
        foreach (string text in new[] { "a", "bad", "b" }) Relay.Say(new MltChat { chat = text });
        // The handler's exception comes out of the step wrapped in another, and "b" is still
        // handed over by the steps that follow.
        Assert.That(() => Relay.Step(), Throws.InvalidOperationException.With.Message.Contains(nameof(FormatException)));
        Relay.Step(2);
        Assert.That(string.Concat(seen), Is.EqualTo("ab"));
    }

    [Test]
    public void Handler_that_closes_ends_the_frames_datagrams()
    {
        Relay.Join();
        List<MltChat> chats = Relay.Collect<MltChat>();
        // The chat behind this message arrives in the same frame, yet must not be handled once the
        // network is reset.
        Relay.On(nameof(KyNetworkController.PshGameEndCallback), (PshGameEnd _) => KyNetworkController.Reset());
        Relay.Say(new PshGameEnd(), Host, 1);
        Relay.Say(new MltChat(), Host, 2);
        Relay.Step(3);
        Assert.That((chats.Count, KyNetworkController.GetUserHeartbeatTimer(Host)), Is.EqualTo((0, float.MaxValue)));
    }

    [Test]
    public void Handler_that_takes_its_time_holds_up_neither_what_comes_nor_its_acknowledgement()
    {
        Relay.Join();
        List<MltAction> actions = Relay.Collect<MltAction>();
        bool hasArrived = false;
        Relay.On(nameof(KyNetworkController.MltChatCallback), (int _, MltChat _) =>
        {
            Thread socket = Deliver(Action(1));
            // The handler blocks the game's thread here. If receiving needed anything held during
            // a handler, the wait would run out and return false.
            hasArrived = socket.Join(s_patience);
            Client.SendMltChat(new MltChat(), 0);
        });
        Relay.Say(new MltChat());
        Relay.Step();
        Assert.That((hasArrived, actions.Count), Is.EqualTo((true, 0)));
        // Number 1 went to joining. The acknowledgement has 2, ahead of the handler's own chat, so
        // it left without waiting for the game to handle the action.
        Assert.That(Relay.Sent.Select(static heard => (heard.Message.GetType(), heard.Header.packetId)),
            Is.EqualTo(new[] { (typeof(NtfReceived), 2), (typeof(MltChat), 3) }));
        Relay.Step();
        Assert.That(actions, Has.Count.EqualTo(1));
    }

    [Test]
    public void Handlers_that_send_while_more_comes_use_each_number_once_and_miss_nothing()
    {
        const int Actions = 1500;
        Relay.Join();
        List<int> taken = [];
        Relay.On(nameof(KyNetworkController.MltActionCallback), (int _, MltAction action) =>
        {
            taken.Add(action.subId);
            Client.SendMltChat(new MltChat(), 0);
        });
        Thread socket = Deliver([.. Enumerable.Range(1, Actions).Select(Action)]);
        while (socket.IsAlive) Relay.Stage.Step();
        Relay.Step();
        Assert.That(taken, Is.EqualTo(Enumerable.Range(1, Actions)));
        // Acknowledgements and chats are numbered from two threads but share one count, so a gap,
        // a double or a swap would show here.
        Assert.That(Relay.Sent.Select(static heard => heard.Header.packetId), Is.EqualTo(Enumerable.Range(2, Relay.Sent.Count)));
        Assert.That((Relay.SentOf<MltChat>().Count, Relay.SentOf<NtfReceived>().Count), Is.EqualTo((Actions, Actions)));
    }

    [Test]
    public void Battle_that_ends_while_more_comes_leaves_nothing_to_the_next()
    {
        Relay.Join();
        int heard = 0;
        Relay.On(nameof(KyNetworkController.MltActionCallback), (int _, MltAction _) =>
        {
            heard++;
            KyNetworkController.Close();
        });
        Thread socket = Deliver([.. Enumerable.Range(1, 500).Select(Action)]);
        while (heard == 0) Relay.Stage.Step();
        // The next battle begins while the thread may still be feeding the old port, whose
        // leftovers must neither be handled nor counted for the host.
        Relay.Begin();
        Assert.That(socket.Join(s_patience));
        Relay.Step(2);
        Assert.That((heard, Client.GetUserGuaranteePacketCount(Host)), Is.EqualTo((1, 0)));
    }

    /// <summary>
    /// The id serves as packet number and as subId, so handlers can tell the order from the message
    /// alone.
    /// </summary>
    private byte[] Action(int id) => Relay.Encode(
        new datagram.Header { battleId = Battle, senderId = Host, userId = Host, packetId = id, isGuarantee = true },
        datagram.Data.Of(new MltAction { subId = id }));

    /// <summary>To the client's socket, as its own thread does.</summary>
    private Thread Deliver(params byte[][] datagrams)
    {
        // Picked before the thread starts, because a new battle adds another socket to the list.
        Port socket = Relay.Sockets[^1];
        IPEndPoint relay = Relay.Relay;
        var thread = new Thread(() => Array.ForEach(datagrams, bytes => socket.Receive(socket, bytes, relay)));
        thread.Start();
        return thread;
    }
}
