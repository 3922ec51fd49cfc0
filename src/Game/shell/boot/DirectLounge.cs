using System.Collections;
using System.Reactive.Linq;
using common;
using message;
using Network.WebSocket;

namespace Boot;

/// <summary>A visit to a public lounge that begins without the home: for the command line, tests and benchmarks.</summary>
public sealed record DirectLounge
{
    public const string Scene = "Lobby";
    private const string StaticSystem = "system/StaticSystem";

    /// <summary>Brings the managers that outlive scenes, signs a player in, and opens the lounge in which there is a place.</summary>
    public static void Start()
    {
        if (!KyGameStatus.IsValid) EngineObject.Copy(Resources.Load<SceneObject>(StaticSystem)!);
        BootContent content = new SceneObject(nameof(DirectLounge)).AddComponent<BootContent>();
        content.StartRoutine(Prepare(content));
    }

    private static IEnumerator Prepare(BootContent content)
    {
        YbAssetBundleLoaderEx.Instance.IsApplicationReady = true;
        while (!content.IsReady() || !KyMasterDataAll.Instance.IsReady()) yield return null;
        BootLogin.SignIn().SelectMany(static _ => ObservableSocket.Request(new ReqGetAvailablePublicRoom()))
            .SelectMany(static offer => Streams.FromRoutine<ChatRoomInfo>(
                (observer, _) => KyLobbyUtility.requestReservePublicLounge(observer, offer, 0, 0)))
            .Subscribe(Enter, static error => Log.Uncaught(error)).BindTo(content);
    }

    private static void Enter(ChatRoomInfo room)
    {
        KyGameStatus.Instance.lobbyRoom = new KyGameStatus.LobbyRoom
        {
            roomId = room.roomId,
            roomType = room.roomType,
            roomName = room.roomName,
            hostUserId = room.hostUserId,
            password = "",
        };
        KySceneManager.Instance.LoadScene(Scene);
    }
}
