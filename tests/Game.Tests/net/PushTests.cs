/*
 * Checks how messages that the server pushes reach ObservableSocketTrigger components, one per
 * screen. Listen writes a name to _heard for each value and adds "ends" when a stream completes,
 * so one list shows order, recipients and lifetime.
 */
using message;
using Network.WebSocket;
using packet;

namespace Game.Tests;

/// <summary>How pushes reach the screens.</summary>
public sealed class PushTests : ChannelFixture
{
    private readonly List<string> _heard = [];

    [SetUp]
    public void Connect()
    {
        _heard.Clear();
        Game.LogIn();
    }

    private static ObservableSocketTrigger Screen() => new SceneObject("Screen").AddComponent<ObservableSocketTrigger>();

    private void Listen<T>(IObservable<T> stream, string name) => stream.Subscribe(_ => _heard.Add(name), () => _heard.Add(name + " ends"));

    /// <summary>
    /// Chat was subscribed first and also set first in the packet, yet members are heard before it:
    /// the order goes by kind. Announcements have no listener and no match is pushed, so neither
    /// appears. Destroying the first screen ends both its streams, and the second push reaches the
    /// other screen alone.
    /// </summary>
    [Test]
    public void Every_screen_hears_the_kinds_that_it_asked_for_in_their_order_until_it_goes()
    {
        ObservableSocketTrigger first = Screen(), second = Screen();
        Listen(first.OnSendChatAsObservable(), "chat");
        Listen(first.OnMemberListUpdateAsObservable(), "members");
        Listen(second.OnSendChatAsObservable(), "second chat");
        Listen(second.OnRankMatchAsObservable(), "match");
        var push = new GamePacket { session = new Session(), rpc = new Rpc { pshSendChat = new(), pshMemberListUpdate = new(), pshAnnounce = new() } };
        Game.Tell(ScriptedSockets.Seal(push));
        Game.Tell(new Session());
        EngineObject.Destroy(first.SceneObject);
        Game.Step();
        Game.Tell(ScriptedSockets.Seal(push));
        Assert.That(_heard, Is.EqualTo(new[] { "members", "chat", "second chat", "members ends", "chat ends", "second chat" }));
    }

    /// <summary>
    /// The exception leaves Tell, but the other listener has heard the push. The stored value is
    /// null afterwards, so a screen that subscribes later does not get the old push.
    /// </summary>
    [Test]
    public void A_push_is_not_kept_for_later_screens_though_a_listener_throws()
    {
        Screen().OnAnnounceAsObservable().Subscribe(static _ => throw new InvalidOperationException("screen"));
        Listen(Screen().OnAnnounceAsObservable(), "other");
        Assert.That(() => Game.Tell(new Session(), new PshAnnounce()), Throws.InvalidOperationException);
        Listen(Screen().OnAnnounceAsObservable(), "later");
        Assert.That(_heard, Is.EqualTo(new[] { "other" }));
        Assert.That(ObservableSocket.Push().Value, Is.Null);
    }
}
