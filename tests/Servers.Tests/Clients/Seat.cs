/*
 * Holds one client's world in static state, so Open has to run before Step or Close, which both
 * use the stage it creates. LogIn and SeekMatch only start chains of requests; what comes of them
 * appears later as IsHome and Match. Step then drives the match, once there is one, together with
 * the stage.
 */
using System.Reactive.Linq;
using message;
using Network.WebSocket;

namespace Servers.Tests.Clients;

/// <summary>The inside of a <see cref="Client"/>: its world, and a player who goes the way from the login into a battle.</summary>
internal static class Seat
{
    private static Stage s_stage = null!;

    public static int UserId => KyGameStatus.Instance.userId;

    /// <summary>Logged in, with all content at hand.</summary>
    public static bool IsHome { get; private set; }

    /// <summary>None until a match is found.</summary>
    public static MatchPlayer? Match { get; private set; }

    public static void Open(string dataFolder, PlainWires outside)
    {
        // One Wires object carries web requests, web sockets and datagrams alike, and is in place
        // before the stage exists.
        var wires = new Wires(outside);
        (Application.DataFolder, WebRequest.Transport, WebSocket.Transport, Datagrams.Transport) = (dataFolder, wires, wires, wires);
        s_stage = new Stage();
        EngineObject.Copy(Resources.Load<SceneObject>("system/StaticSystem")!);
        Party.Addresses.Use();
    }

    public static void Step()
    {
        Match?.Play();
        s_stage.Step();
        // A failure that the stage has gathered ends the step here instead of passing unnoticed.
        Assert.That(s_stage.Errors, Is.Empty);
    }

    /// <summary>Signs up if need be. Content comes from where the game server says.</summary>
    public static void LogIn(string name)
    {
        KyGameStatus status = KyGameStatus.Instance;
        YbAssetBundleLoaderEx loader = YbAssetBundleLoaderEx.Instance;
        // The serial depends on the name alone, so a name that has signed up before finds its
        // account again: "Mira" is "SERIALMira".
        status.userSno = "SERIAL" + name;
        // The order matters: the answer to ReqAuth gives the address for content before any is
        // loaded, and either a known user id or the need for ReqCreateUser. IsHome turns true only
        // once the download has answered; an error anywhere in the chain goes to the log and
        // leaves it false.
        ObservableSocket.Request(new ReqAuth { sno = status.userSno, protoVer = 2, region = 1 })
            .Do(auth => (loader.ServerBaseUrl, loader.IsApplicationReady) = (auth.assetBundleServerUrl, true))
            .SelectMany(auth => auth.isRegisterd
                ? Observable.Return(auth.userId)
                : ObservableSocket.Request(new ReqCreateUser { sno = status.userSno, name = name, iconNo = 1, region = 1 }).Select(static created => created.userId))
            .SelectMany(static userId => ObservableSocket.Request(new ReqLogin { userId = userId }))
            .Do(login => (status.user, status.userId) = (login.user, login.user!.userId))
            .SelectMany(_ => loader.DownloadAllChangedAssetsAsObservableInternal(null, YbAssetBundleLoaderEx.TargetAssetType.PreDownloadAssetOnly))
            .Subscribe(static _ => IsHome = true, static e => Log.Uncaught(e));
    }

    public static void SeekMatch()
    {
        // Needs a finished login, since hero and deck are taken from the user that LogIn stored.
        structure.User user = KyGameStatus.Instance.user!;
        // Listening begins before the request to join, so a match found at once is not missed.
        // Match is set only after ReqPrepareBattle is answered, and the push is carried past that
        // answer because MatchPlayer needs it.
        new SceneObject("Matching").AddComponent<ObservableSocketTrigger>().OnRankMatchAsObservable()
            .SelectMany(static push => ObservableSocket.Request(new ReqPrepareBattle { battleId = push.battleId }).Select(_ => push))
            .Subscribe(static push => Match = new MatchPlayer(push, UserId), static e => Log.Uncaught(e));
        ObservableSocket.Request(new ReqJoinRankMatching { heroId = user.mainHeroId, deckNo = user.mainDeckNo }).Subscribe(static _ => { }, static e => Log.Uncaught(e));
    }

    public static void Close() => s_stage.Dispose();
}
