using System.Reactive.Linq;
using message;
using Network.WebSocket;

namespace Servers.Tests.Clients;

/// <summary>Inside a <see cref="Client"/>: a player without scenes, who goes the way from the login into a battle's room.</summary>
internal static class BareClient
{
    /// <summary>Logged in, with all content at hand.</summary>
    public static bool IsHome { get; private set; }

    /// <summary>None until a match is found.</summary>
    public static MatchPlayer? Match { get; private set; }

    /// <summary>Starts a client for each name and logs it in. The same name finds the same data folder.</summary>
    public static Client[] StartBare(this Party party, params string[] names)
    {
        Client[] clients = [.. names.Select(party.Add)];
        foreach (Client client in clients)
        {
            client.IsSpoilt = true;                         // by what its match player listens to
            client.Do(client.Name, static name => LogIn(name));
        }
        party.UntilAll(clients, static () => IsHome && KyMasterDataAll.Instance.IsReady(), "all are logged in and have their content");
        return clients;
    }

    /// <summary>The first one becomes the host.</summary>
    public static void MatchBare(this Party party, params Client[] clients)
    {
        foreach (Client client in clients)
        {
            client.Do(static () => SeekMatch());
            party.Step(3);
        }
        party.UntilAll(clients, static () => Match is { IsPlaying: true }, "all have joined the battle");
        foreach (Client client in clients) client.Do(static () => Match!.IsStarted = true);
        party.Step(3);
    }

    /// <summary>Signs up if need be. Content comes from where the game server says.</summary>
    private static void LogIn(string name)
    {
        EngineObject.Copy(Resources.Load<SceneObject>("system/StaticSystem")!);
        Party.Addresses.Use();
        Seat.Playing = static () => Match?.Play();
        KyGameStatus status = KyGameStatus.Instance;
        YbAssetBundleLoaderEx loader = YbAssetBundleLoaderEx.Instance;
        status.userSno = "SERIAL" + name;
        ObservableSocket.Request(new ReqAuth { sno = status.userSno, protoVer = 2, region = 1 })
            .Do(auth => (loader.ServerBaseUrl, loader.IsApplicationReady) = (auth.assetBundleServerUrl, true))
            .SelectMany(auth => auth.isRegisterd ? Observable.Return(auth.userId) : SignUp(status.userSno, name))
            .SelectMany(static userId => ObservableSocket.Request(new ReqLogin { userId = userId }))
            .Do(login => (status.user, status.userId) = (login.user, login.user!.userId))
            .SelectMany(_ =>
                loader.DownloadAllChangedAssetsAsObservableInternal(null, YbAssetBundleLoaderEx.TargetAssetType.PreDownloadAssetOnly))
            .Subscribe(static _ => IsHome = true, static e => Log.Uncaught(e));
    }

    private static IObservable<int> SignUp(string sno, string name) =>
        ObservableSocket.Request(new ReqCreateUser { sno = sno, name = name, iconNo = 1, region = 1 })
            .Select(static created => created.userId);

    private static void SeekMatch()
    {
        structure.User user = KyGameStatus.Instance.user!;
        new SceneObject("Matching").AddComponent<ObservableSocketTrigger>().OnRankMatchAsObservable()
            .SelectMany(static push => ObservableSocket.Request(new ReqPrepareBattle { battleId = push.battleId }).Select(_ => push))
            .Subscribe(static push => Match = new MatchPlayer(push, Seat.UserId), static e => Log.Uncaught(e));
        ObservableSocket.Request(new ReqJoinRankMatching { heroId = user.mainHeroId, deckNo = user.mainDeckNo })
            .Subscribe(static _ => { }, static e => Log.Uncaught(e));
    }
}
