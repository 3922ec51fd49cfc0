using common;
using lobbymessage;
using lobbypacket;
using message;
using Network.WebSocket;
using Protocol;

namespace Game.Tests;

/// <summary>What the lounge takes of the servers' news, and when.</summary>
public sealed class LoungePushTests : ChannelFixture
{
    private KyLobbyPushManager _news = null!;
    private KyLobbyMain _lounge = null!;

    [SetUp]
    public void Open()
    {
        Game.LogIn();
        ObservableLobbySocket.Request(new ReqJoinChatRoom()).Subscribe(static _ => { }, static _ => { });
        SceneObject scene = EngineObject.Copy(Resources.Read("""
            Lounge | ObservableLobbySocketTrigger | ObservableSocketTrigger
              + KyLobbyPushManager m_socketTriggerChat=. m_socketTriggerGame=.
              + KyLobbyMain m_pushManager=.
            """));
        (_news, _lounge) = (scene.GetComponent<KyLobbyPushManager>()!, scene.GetComponent<KyLobbyMain>()!);
        Game.Stage.Until(() => Server.LobbyGot.Count > 0, "the lobby's channel opens");
    }

    [Test]
    public void Nobody_waits_for_a_hero_twice_or_after_leaving()
    {
        Push(new PshJoinPlayar { addPlayer = new LobbyPlayer { userId = 1, heroId = 1010 } });
        Push(new PshJoinPlayar { addPlayer = new LobbyPlayer { userId = 2 } });
        Push(new PshJoinPlayar { addPlayer = new LobbyPlayer { userId = 1, heroId = 1020 } });
        var left = new PshUpdatePlayerStatus();
        left.playerStatusInfoList.Add(new LobbyPlayerStatusInfo { userId = 2, status = LobbyPlayerStatus.LOBBY_PLAYER_STATUS_LEAVE });
        Push(left);
        Assert.That(_news.AddPlayerList.Select(static player => (player.userId, player.heroId)), Is.EqualTo(new[] { (1, 1020) }));
        Assert.That(_news.UpdatePlayerStatusQueue, Has.Count.EqualTo(1));
    }

    [TestCase(true, 0, TestName = "Who leaves the lounge hears nothing more")]
    [TestCase(false, 1, TestName = "A battle that is announced while the lounge is joined anew counts")]
    public void Pause(bool isLeaving, int battles)
    {
        _lounge.IsReadyLobbySystem = isLeaving;
        _news.Pause();
        Push(new PshJoinPlayar { addPlayer = new LobbyPlayer { userId = 1 } });
        Tell(isLobby: false, new packet.GamePacket { session = new packet.Session(), rpc = packet.Rpc.Of(new PshCustomRoom()) });
        _news.Resume();
        Assert.That((_news.AddPlayerList.Count, _news.UpdateCustomRoomQueue.Count), Is.EqualTo((0, battles)));
    }

    private void Push(IMessage<LbyRpc> push) =>
        Tell(isLobby: true, new LobbyPacket { session = new Session(), rpc = LbyRpc.Of(push) });

    private void Tell(bool isLobby, Record packet)
    {
        Server.Lines.Last(line => line.Url.Contains("/proxy/", StringComparison.Ordinal) == isLobby).Client.Received(ScriptedSockets.Seal(packet));
        Game.Step();
    }
}
