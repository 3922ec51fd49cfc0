using System.Numerics;
using System.Reactive.Linq;
using common;
using lobbymessage;
using Network.WebSocket;

namespace Servers.Tests.Clients;

/// <summary>Inside a <see cref="Client"/>: the game in a lounge.</summary>
internal static class LoungeGame
{
    public static bool IsThere => KyLobbyMain.IsValid && KyLobbyMain.Instance.IsReadyLobbySystem;
    public static KyBattleManagerLobby Manager => (KyBattleManagerLobby)KyBattleManagerSwitcher.battleManager!;
    public static KyLobbyHeroControl Own => KyLobbyMain.Instance.OwnerHero!;

    /// <summary>As the home's button does.</summary>
    public static void Enter() => KyLobbyUtility.MovePublicLounge(0, 0).Subscribe(static _ => { }, static error => Log.Uncaught(error));

    /// <summary>The player leaves and comes back, with the hero that he has by now.</summary>
    public static void EnterAgain() => ObservableLobbySocket.Request(new ReqLeaveChatRoom { roomId = KyGameStatus.Instance.lobbyRoom!.roomId })
        .SelectMany(static _ => KyLobbyUtility.ReEntrySameLobby())
        .Subscribe(static _ => { }, static error => Log.Uncaught(error));

    /// <summary>0 for a player who has none here, or none that can be seen.</summary>
    public static int HeroOf(int userId) =>
        Manager.GetPlayerHero(userId) is KyLobbyHeroControl { IsInitialized: true } hero ? hero.HeroId : 0;

    /// <summary>How many can be seen.</summary>
    public static int StandIns() => Manager.AllPlayerList.Count(static hero => hero is KyLobbyHeroControl { IsSimpleDisplay: true }
        && hero.Transform.Find("DummyHeroObject(Clone)") is var shown && shown != null && shown.SceneObject.ActiveInHierarchy);

    public static bool IsActing(int userId) => !Manager.GetPlayerHero(userId)!.Hero.IsIdle();

    public static bool HasHeard(string line) =>
        KyLobbyGuiController.Instance.ChatLog.m_chatList.DataSource.Exists(item => item.Msg.chatMessage == line);

    /// <summary>Whose heroes stand here, the own one included.</summary>
    public static int[] Members() => [.. Manager.AllPlayerList.Select(static hero => hero.UserId).Order()];

    public static KyLobbyMovableObjectSoccerBall Ball =>
        KyLobbyMovableObjectManager.GetMovableObjects().OfType<KyLobbyMovableObjectSoccerBall>().First();

    /// <summary>
    /// Who is here, who stands at which gate, whom the relay has for its host, and how the football stands: the same text for all.
    /// </summary>
    public static string Outlook()
    {
        IEnumerable<string> guests = Manager.AllPlayerList.OrderBy(static hero => hero.UserId).Select(static hero =>
        {
            LobbyPlayerStatusInfo? state = ((KyLobbyPlayer)hero.BattlePlayer).LobbyPlayerLink!.statusInfo;
            return $"{hero.UserId}@{(state is { adapterStatus: not LobbyAdapterStatus.LOBBY_ADAPTER_STATUS_NONE } ? state.adapterId : 0)}";
        });
        int host = Manager.AllPlayerList.Select(static hero => hero.UserId).FirstOrDefault(KyLobbyNetworkController.IsHostUser);
        return $"{string.Join(' ', guests)} host={host} score={Ball.BlueScore}:{Ball.RedScore}";
    }

    /// <summary>On the host: the ball lies in the red team's goal.</summary>
    public static void Score()
    {
        List<KyLobbySoccerGoal> goals = SceneObject.FindAll<KyLobbySoccerGoal>();
        SceneObject net = goals.Find(static goal => goal.GroupId == EGroupId.Red)!.GetComponentsInChildren<Collider>()
            .First(static part => part.SceneObject.Tag == KyLobbySoccerGoal.GoalTag).SceneObject;
        Ball.Transform.Position = net.GetComponent<Collider>()!.Bounds.Center;
    }

    /// <summary>Before each frame: steers the own hero, as the stick does; zero lets it go.</summary>
    public static void Steer(float x, float z) =>
        KyBattleController.OnInputStick(new Vector3(x, 0, z), false, x == 0 && z == 0 ? -1 : (int)(MathF.Atan2(x, z) * 64 / MathF.PI + 64));

    /// <summary>Once a frame, in place of the player's hand.</summary>
    public static void RunInCircles()
    {
        float angle = Time.FrameCount * 0.04f;
        KyBattleController.OnInputStick(new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)), false, Time.FrameCount / 10 % 128);
    }

    public static Dictionary<int, Vector3> Places() =>
        Manager.AllPlayerList.ToDictionary(static hero => hero.UserId, static hero => hero.Transform.Position);
}
