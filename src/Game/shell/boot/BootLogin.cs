using System.Reactive;
using System.Reactive.Linq;
using System.Security.Cryptography;
using Main.CacheData;
using message;
using Network.WebSocket;

namespace Boot;

/// <summary>
/// Who plays the battles that begin in the boot scene: the player who has come from the home, or else one of its own. A challenge
/// reports its result, so that one gets an account too.
/// </summary>
public static class BootLogin
{
    private const string SerialKey = "boot_serial";
    private const int TrialUserId = 1;

    private static int? s_own;

    /// <summary>The player was made here and has no home: every way home leads to the boot scene.</summary>
    public static bool HasOwnPlayer => s_own is not null && ObservableUserData.User?.userId == s_own;

    public static bool IsPlayerFromHome => ObservableUserData.User is not null && !HasOwnPlayer;

    private static string PlayerName => KyMasterDataText.GetText(TEXT_ID_MAIN.TX_BOOT_PLAYER_NAME);

    /// <summary>Drawn once for this machine.</summary>
    private static string Serial
    {
        get
        {
            if (!Preferences.Has(SerialKey)) Preferences.SetInt(SerialKey, RandomNumberGenerator.GetInt32(int.MaxValue));
            return $"BOOT{Preferences.GetInt(SerialKey):X8}";
        }
    }

    /// <summary>A trial needs no account.</summary>
    public static void MakeUpPlayer()
    {
        if (!IsPlayerFromHome) Become(new structure.User { userId = TrialUserId, name = PlayerName });
    }

    /// <summary>The home is to log in a player of its own.</summary>
    public static void Leave()
    {
        s_own = null;
        ObservableUserData.Clear();
    }

    /// <summary>Signs up first if need be. The channel itself tells the player of a failure.</summary>
    public static IObservable<Unit> SignIn() => IsPlayerFromHome ? Observable.Return(Unit.Default) : SignInOwn();

    private static IObservable<Unit> SignInOwn() => ObservableMasterData.Load<KyMasterDataExItemIcon>()
        .SelectMany(static _ => Authenticate())
        .Do(static auth => KyGameStatus.Instance.WebViewUrl = auth.webViewUrl)
        .SelectMany(static auth => auth.isRegisterd ? Observable.Return(auth.userId) : SignUp())
        .SelectMany(static userId => ObservableSocket.Request(new ReqLogin { userId = userId }))
        .Do(static login => Become(login.user!))
        .Select(static _ => Unit.Default);

    private static IObservable<ResAuth> Authenticate()
    {
        KyGameStatus.Instance.userSno = Serial;
        return ObservableSocket.Request(GameChannel.MakeReqAuth());
    }

    private static IObservable<int> SignUp()
    {
        ReqAuth auth = GameChannel.MakeReqAuth();
        var request = new ReqCreateUser
        {
            sno = auth.sno,
            name = PlayerName,
            iconNo = FirstIcon(),
            deviceInfo = auth.deviceInfo,
            region = auth.region,
        };
        return ObservableSocket.Request(request).Select(static created => created.userId);
    }

    private static int FirstIcon() => KyMasterDataExItemIcon.Instance.GetRecordList().First(static icon => icon.init != 0).id;

    private static void Become(structure.User user)
    {
        s_own = user.userId;
        ObservableUserData.User = user;
        ObservableUserData.Replace(ObservableUserData.PhraseList.List(), user.phrase);
        KyGameStatus.Instance.userId = user.userId;
        KyGameStatus.Instance.userName = user.name;
    }
}
