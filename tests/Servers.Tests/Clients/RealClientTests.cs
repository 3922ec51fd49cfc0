/*
 * Starts the server program on a fresh data folder for each test, signs a user up and in over real
 * sockets, and checks how the game's channels behave when tickets expire or the server dies. Ask
 * sends a request and lets the stage run until its answer is there, while AssertDialog and
 * TapRetry handle the dialog for failed requests. The transport, the user and the server's clock
 * are static state of the game, so End must put them back after each test.
 */
using Engine.Ui;
using Main.CacheData;
using message;
using Network;
using Network.Http;
using Network.WebSocket;
using Servers.Game;
using Servers.Storage;

namespace Servers.Tests;

/// <summary>The game's own channels, dialogs and texts against the servers' program, over real sockets.</summary>
public sealed class RealClientTests
{
    private const string Serial = "SERIAL0001";
    private TemporaryData _data = null!;
    private ISocketTransport _transportBefore = null!;
    /// <summary>
    /// Counts the connections, and can run an action before the next request goes out or in place
    /// of the next answer.
    /// </summary>
    private TappedSockets _sockets = null!;
    private ServerProgram _server = null!;
    private Stage _stage = null!;
    private int _userId;

    /// <summary>
    /// Looked up anew on each use, and null while no dialog is open. The object around the dialogs
    /// must exist already.
    /// </summary>
    private static NetworkDialogHelper? Dialog => SceneObject.Find("NetworkDialogs")!.GetComponentInChildren<NetworkDialogHelper>();

    [SetUp]
    public void SignUpAndLogIn()
    {
        (_data, _transportBefore) = (new TemporaryData(), WebSocket.Transport);
        // Must be in place before the first request, or the connection would bypass the tap and
        // not be counted.
        WebSocket.Transport = _sockets = new TappedSockets();
        _server = new ServerProgram(_data.Root);
        _stage = new Stage();
        // The game has to know the server's addresses before anything below is asked.
        _server.Addresses.Use();
        EngineObject.Copy(Resources.Load<SceneObject>("system/StaticSystem")!);
        KyGameStatus.Instance.userSno = Serial;

        string device = SystemInfo.DeviceUniqueIdentifier;
        // The data folder is new, so the serial cannot be known yet. This holds only before the
        // account is created.
        Assert.That(Ask(new ReqAuth { sno = Serial, protoVer = 2, deviceInfo = device }).isRegisterd, Is.False);
        _userId = Ask(new ReqCreateUser { sno = Serial, name = "Mira", iconNo = 1, deviceInfo = device }).userId;
        ObservableUserData.User = Ask(new ReqLogin { userId = _userId }).user;
    }

    [TearDown]
    public void End()
    {
        ObservableUserData.Clear();
        ServerDateTime.SetServerUnixTime(0);
        // Even if the stage fails to close, the server is stopped and the old transport returns.
        // The data folder goes last, since the server works in it.
        try { _stage.Dispose(); }
        finally
        {
            _server.Dispose();
            WebSocket.Transport = _transportBefore;
            _data.Dispose();
        }
    }

    private T Ask<T>(Protocol.IRequest<packet.Rpc, T> request) where T : Protocol.Record => Await(ObservableSocket.Request(request));

    /// <summary>
    /// Steps the stage until a value has come, then insists that it is the only one. The type's
    /// name tells in a failure what was being waited for.
    /// </summary>
    private T Await<T>(IObservable<T> stream)
    {
        var values = new List<T>();
        stream.Subscribe(values.Add);
        _stage.Until(() => values.Count > 0, $"{typeof(T).Name} comes");
        return values.Single();
    }

    private void AssertDialog(TEXT_ID_NETWORK text, string code)
    {
        _stage.Until(() => Dialog != null, "the dialog opens", 400);
        _stage.Step(10);
        // The check for emptiness matters: without it, a text missing from the table would equal
        // an empty label.
        Assert.That(Dialog!.ErrorMsgText.Text, Is.Not.Empty.And.EqualTo(KyMasterDataText.GetText(text)));
        Assert.That(Dialog.ErrorCodeText.Text, Does.EndWith(code));
        Assert.That(Dialog.GetComponentsInChildren<Button>(), Has.Length.EqualTo(2));
    }

    /// <summary>
    /// Touches the place where the label stands instead of calling the button, so the dialog must
    /// really be within reach. Waiting for it to close keeps a following AssertDialog from seeing
    /// the old one.
    /// </summary>
    private void TapRetry()
    {
        Vector3 place = Dialog!.retryText.Transform.Position;
        _stage.Tap(new Vector2(place.X, place.Y));
        _stage.Until(() => Dialog == null, "the dialog closes");
    }

    private void ExpireTickets()
    {
        // Opens the running server's own database file, so the tickets run out without the client
        // hearing of it.
        using var store = new Store(new GameServerSettings(_server.Addresses, _data.Root).DataFile);
        store.Database.Run($"UPDATE tickets SET expires = 0");
    }

    [Test]
    public void One_socket_carries_the_login_pushes_heartbeats_and_the_clock()
    {
        Assert.That((ObservableUserData.User!.name, ObservableSocket.HostName()), Is.EqualTo(("Mira", $"{_server.Addresses}")));
        // End sets the clock to zero, so any other value has come from the server since.
        Assert.That(ServerDateTime.ServerUnixTime, Is.Not.Zero);

        var pushes = new List<PshRankMatch.EventType>();
        new SceneObject("Screen")
            .AddComponent<ObservableSocketTrigger>()
            .OnRankMatchAsObservable()
            .Subscribe(push => pushes.Add(push.type));
        Ask(new ReqJoinRankMatching { heroId = 1040, deckNo = 1 });
        Ask(new ReqLogin { userId = _userId });         // ends the wait, unless a battle has been found by now
        Assert.That(ObservableSocket.SendHeartbeat(42));
        Ask(new ReqGetServerStatus());                  // its answer comes after all that
        // Which of the two comes depends on whether the matching was quicker than the second
        // login.
        Assert.That(pushes.Single(), Is.AnyOf(PshRankMatch.EventType.EVENT_CANCEL, PshRankMatch.EventType.EVENT_COMPLETE_MATCHING));
        // The heartbeat has come back with its number, nothing was dropped, and everything since
        // the sign-up has used one connection.
        Assert.That((ObservableSocket.RcvHeartbeat.Value, ObservableSocket.DroppedCount, _sockets.Connections), Is.EqualTo((42, 0, 1)));
    }

    [Test]
    public void An_expired_ticket_is_renewed_without_the_caller_noticing()
    {
        string before = ObservableSocket.Ticket;
        ExpireTickets();
        Assert.That(Ask(new ReqUser { userId = _userId }).user!.name, Is.EqualTo("Mira"));
        // The request succeeded although its ticket had expired, and the changed ticket shows that
        // a renewal came in between.
        Assert.That(ObservableSocket.Ticket, Is.Not.Empty.And.Not.EqualTo(before));
    }

    [Test]
    public void The_HTTP_channels_reach_their_servers_and_renew_the_ticket_too()
    {
        Assert.That(Await(ObservableStageMakerHttp.Request(new stagemakermessage.ReqGetServerInfo())).assetBundleServerUrl,
            Is.EqualTo(_server.Addresses.Content));

        string before = ObservableSocket.Ticket;
        ExpireTickets();
        // Nobody subscribes, since the outcome is read from the dialog.
        ObservableHttp.Request(new httpmessage.ReqSaveEditCustomStage());
        AssertDialog(TEXT_ID_NETWORK.ERROR_BAD_PARAMERTER, $"13.{_server.Addresses}");  // the ticket was good, but there is nothing to save
        Assert.That(ObservableSocket.Ticket, Is.Not.Empty.And.Not.EqualTo(before));
    }

    [Test]
    public void A_server_that_is_killed_in_the_middle_of_a_request_leads_to_the_dialog_and_after_a_restart_the_session_goes_on([Values] bool hasServed)
    {
        // The tables must be loaded first, or the kill could strike their download instead of the
        // request.
        _stage.Until(() => KyMasterDataHero.GetById(1010) is not null, "the tables have come");
        // In the first case the server has handled the request and only the answer is lost. In the
        // second it dies before the request reaches it.
        if (hasServed) _sockets.InsteadOfNextAnswer = _server.Kill;
        else _sockets.BeforeNextRequest = _server.Kill;
        var answers = new List<ResSetTutorial>();
        ObservableSocket.Request(new ReqSetTutorial { tutorialId = { 3110 } }).Subscribe(answers.Add);
        AssertDialog(TEXT_ID_NETWORK.ERROR_TIMEOUT, "92");
        TapRetry();
        // The first failure was an answer that never came. Now there is no server to connect to,
        // so the retry ends with another text and code.
        AssertDialog(TEXT_ID_NETWORK.ERROR_CONNECTTING, "91");

        _server.Dispose();
        // The same folder keeps the account and the same port keeps the client's addresses valid,
        // so the client need not be told anything.
        _server = new ServerProgram(_data.Root, _server.Addresses.Port);
        TapRetry();
        // Exactly once, even where the killed server had already stored the number and the retry
        // sent it again.
        Assert.That(Ask(new ReqGetTutorial()).tutorialId, Has.Exactly(1).EqualTo(3110));
        // The first caller still gets its answer, and just one, after two failures and two
        // retries.
        Assert.That(answers.Single().tutorialId, Has.Exactly(1).EqualTo(3110));
        Assert.That((Dialog == null, ObservableSocket.Connecting.Value), Is.EqualTo((true, false)));
        Assert.That(_stage.Errors, Is.Empty);
    }
}
