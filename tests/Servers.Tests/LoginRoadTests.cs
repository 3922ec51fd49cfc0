using message;
using Network.WebSocket;
using Protocol;

namespace Servers.Tests;

/// <summary>The whole way in, with the game's own managers and channel: the platform's login, then the game server's.</summary>
public sealed class LoginRoadTests : ServerFixture
{
    [Test]
    public void Guest_signs_up_and_finds_the_same_account_after_a_restart()
    {
        int userId = 0;
        Play("home", stage =>
        {
            Assert.That(Authenticate(stage).isRegisterd, Is.False);
            userId = Ask(stage, new ReqCreateUser
            {
                sno = KyGameStatus.Instance.userSno!,
                name = "Mira",
                iconNo = 1,
                onetiemPass = "BlankTicket",
                region = 1,
                deviceInfo = SystemInfo.DeviceUniqueIdentifier,
            }).userId;
            Assert.That(LogIn(stage, userId).name, Is.EqualTo("Mira"));
        });
        Servers.Start();
        Play("home", stage =>
        {
            ResAuth auth = Authenticate(stage);
            Assert.That((auth.isRegisterd, auth.userId, LogIn(stage, userId).name), Is.EqualTo((true, userId, "Mira")));
        });
        Play("elsewhere", stage => Assert.That(Authenticate(stage).isRegisterd, Is.False, "another data folder is another guest"));
    }

    /// <summary>One run of the program.</summary>
    private void Play(string dataFolder, Action<Stage> run)
    {
        var before = (Application.DataFolder, WebSocket.Transport, WebRequest.Transport);
        (Application.DataFolder, WebSocket.Transport, WebRequest.Transport) =
            (Path.Combine(Settings.DataFolder, dataFolder), Servers.Sockets, Servers.Web);
        try
        {
            using var stage = new Stage();
            Addresses.Use();
            EngineObject.Copy(Resources.Load<SceneObject>("system/StaticSystem")!);
            run(stage);
            Assert.That(stage.Errors, Is.Empty);
        }
        finally { (Application.DataFolder, WebSocket.Transport, WebRequest.Transport) = before; }
    }

    private static ResAuth Authenticate(Stage stage)
    {
        bool? isSignedIn = null;
        Assert.That(ORVCore.CreateInstance(launchingZone: null));
        KyLoginManager.Login((isSuccess, _, _) => isSignedIn = isSuccess);
        stage.Until(() => isSignedIn is not null, "the platform answers");
        Assert.That((isSignedIn, KyOrvManager.GetTicket() != ""), Is.EqualTo((true, true)));

        string sno = $"{KyOrvManager.GetMemberNo()}";
        (KyGameStatus.Instance.UseOrv, KyGameStatus.Instance.userSno) = (true, sno);
        return Ask(stage, new ReqAuth { sno = sno, onetiemPass = KyOrvManager.GetTicket(), protoVer = 2, region = 1, deviceInfo = SystemInfo.DeviceUniqueIdentifier });
    }

    private static structure.User LogIn(Stage stage, int userId) =>
        Ask(stage, new ReqLogin { userId = userId, saveConnectAccountType = KyOrvData.GetSaveConnectAccountType() }).user!;

    private static TAnswer Ask<TAnswer>(Stage stage, IRequest<packet.Rpc, TAnswer> request) where TAnswer : Record
    {
        TAnswer? answer = null;
        using IDisposable asked = ObservableSocket.Request(request).Subscribe(given => answer = given);
        stage.Until(() => answer is not null, $"{request.GetType().Name} is answered");
        return answer!;
    }
}
