/*
 * Sets up the network channels in one process, with a scripted server in place of the socket and
 * taps in place of a player. The constructor swaps the static transport, publishes the dialog
 * texts and builds the manager objects; Dispose puts the static state back, so a stage has to be
 * disposed before the next one is made. A test sends a request, steps the frames until the server
 * has it, and then answers through Reply or Tell. UntilShown, Tap and Choose work the dialog that
 * a failure opens.
 */
using Main.CacheData;
using message;
using Network;
using Network.WebSocket;
using packet;
using Protocol;

namespace Game.Tests;

/// <summary>The channels with their real dialogs, a scripted game server, and a player who taps.</summary>
internal sealed class ChannelStage : IDisposable, ISceneSource
{
    public const string Retry = "again", Close = "close";

    private const string Managers = """
        StaticSystem | KyStaticSystem
          Timer | KyGameTimer
          Status | KyGameStatus
          Texts | KyMasterDataText
          < system/Network
          SceneManager | KySceneManager transition=Transition/Cover m_transitionCanvas=Transition
            Transition off | Canvas SortingOrder=15 | GraphicRaycaster
              Cover StretchAll | RawImage
                + EMTransition m_playOnAwake=false
                    onTransitionComplete += /SceneManager:KySceneManager.OnTransitionComplete
        """;

    /// <summary>
    /// The button texts are the constants that Tap looks for, and "code {0}" takes the error code,
    /// so a time-out with both buttons reads "code 92, close, again" in Shown.
    /// </summary>
    private static readonly (string Name, string Text)[] s_texts =
    [
        ("TX_NETWORK_DIALOG_TITLE", "network"), ("TX_NETWORK_DIALOG_LABEL01", "code {0}"), ("TX_NETWORK_DIALOG_RETRY", Retry), ("TX_NETWORK_DIALOG_CLOSE", Close),
        ("ERROR_BAN_USER_ID_TEXT", "banned"), ("ERROR_TIMEOUT", "too slow"), ("ERROR_BAD_PARAMERTER", "not so"),
    ];

    private readonly ContentStage _content = new();
    /// <summary>
    /// Field initializers run before the constructor's body, so this still holds the transport from
    /// before the swap, which Dispose needs.
    /// </summary>
    private readonly ISocketTransport _before = WebSocket.Transport;

    public ChannelStage()
    {
        WebSocket.Transport = Server;
        // In front of the other sources, so that this stage can answer for the scenes that the
        // channels load when a session ends.
        Scenes.Sources.Insert(0, this);
        // The records are keyed by the hash of the text's name, not by the name itself, and they
        // have to be published before the content is prepared.
        var texts = new KyMasterDataTextList { recordList = [.. s_texts.Select(static row => new KyMasterDataTextRecord { key = row.Name.GetHashCodeCompatible(), text = row.Text })] };
        _content.Publish(new PackedBundle("texts",
            [($"{ContentPack.Root}MasterData/vdx_Text_Network_cn_t.records", RecordFormat.Encode(texts))]));
        _content.Prepare();
        KyTimer.Init();
        EngineObject.Copy(Resources.Read(Managers));
        Step();
    }

    public Stage Stage => _content.Stage;
    public TestWeb Web => _content.Web;
    public ScriptedSockets Server { get; } = new();
    public List<string> LoadedScenes { get; } = [];

    /// <summary>The one that is open.</summary>
    public NetworkDialogHelper? Dialog =>
        SceneObject.Find("NetworkDialogs")!.GetComponentsInChildren<NetworkDialogHelper>().SingleOrDefault();

    /// <summary>The dialog's code and buttons; "" without a dialog.</summary>
    public string Shown => Dialog == null ? ""
        : string.Join(", ", Dialog.GetComponentsInChildren<Button>().Select(static button => button.GetComponentInChildren<TextLabel>()!.Text).Prepend(Dialog.ErrorCodeText.Text));

    public void Step(int frames = 1) => Stage.Step(frames);
    /// <summary>
    /// Time passes only in whole frames, so a test leaves some room around a limit instead of
    /// waiting for it exactly.
    /// </summary>
    public void Wait(float seconds) => Step((int)MathF.Round(seconds / Stage.Frame));

    /// <summary>Makes a request and waits until the server has it.</summary>
    public Answer<T> Send<T>(IRequest<Rpc, T> request) where T : Record
    {
        var answer = new Answer<T>(ObservableSocket.Request(request));
        UntilSent();
        return answer;
    }

    public Answer<ResGetTutorial> Send() => Send(new ReqGetTutorial());
    /// <summary>
    /// Returns without stepping a frame, unlike Send, so that a test can watch what happens before
    /// the first write.
    /// </summary>
    public static Answer<ResUser> Queue() => new(ObservableSocket.Request(new ReqUser()));

    public void UntilSent()
    {
        // Counts from the moment of the call: a request that the server already has does not end
        // the wait, so call this before stepping the frame that sends.
        int count = Server.Got.Count;
        Stage.Until(() => Server.Got.Count > count, "the server gets a request");
    }

    /// <summary>Answers what the server got last.</summary>
    public void Reply(Result result = Result.SUCCESS, IMessage<Rpc>? body = null) =>
        Tell(new Session { reqestId = Server.Ids.Last(), result = result }, body);

    public void Reply(IMessage<Rpc> body) => Reply(Result.SUCCESS, body);

    /// <summary>
    /// Without a body the packet has a session but no rpc at all, which is enough to bring a bare
    /// result or a server time.
    /// </summary>
    public void Tell(Session session, IMessage<Rpc>? body = null) =>
        Tell(ScriptedSockets.Seal(new GamePacket { session = session, rpc = body is null ? null : Rpc.Of(body) }));

    public void Tell(byte[] message)
    {
        // Goes to the newest socket's client as raw bytes, so broken messages can be told too; the
        // step lets the channel handle them before the test looks.
        Server.Last.Client.Received(message);
        Step();
    }

    /// <summary>As player 7 with the ticket "first", by request 1.</summary>
    public void LogIn()
    {
        Send(new ReqAuth());
        // The answer alone is not relied on for the player: the number that a later ticket renewal
        // sends and the current user are set by hand below.
        Reply(new ResAuth { isRegisterd = true, userId = 7, ticket = "first" });
        (KyGameStatus.Instance.userSno, ObservableUserData.User) = ("SNO7", new structure.User { userId = 7 });
    }

    public string UntilShown()
    {
        // Reads the dialog a little after it has opened, not in the frame in which it appears.
        Stage.Until(() => Dialog != null, "the dialog opens", 1000);
        Wait(0.3f);
        return Shown;
    }

    public void Tap(string text)
    {
        // Needs an open dialog with exactly one label of this text; Single throws if there is none
        // or more than one.
        Vector3 place = Dialog!.GetComponentsInChildren<TextLabel>().Single(label => label.Text == text).Transform.Position;
        Stage.Tap(new Vector2(place.X, place.Y));
    }

    /// <summary>Taps the button as soon as it is there, and waits until the dialog has gone.</summary>
    public void Choose(string text)
    {
        UntilShown();
        Tap(text);
        Stage.Until(() => Dialog == null, "the dialog closes", 30);
    }

    /// <summary>
    /// These are static and outlive the stage: a clock, a user or a stopped time left behind would
    /// reach into the next test.
    /// </summary>
    public void Dispose()
    {
        WebSocket.Transport = _before;
        Scenes.Sources.Remove(this);
        ObservableUserData.Clear();
        ServerDateTime.SetServerUnixTime(0);
        KyTimer.ResumeTime();
        KyTimer.Init();
        _content.Dispose();
    }

    IReadOnlyList<SceneObject>? ISceneSource.Build(string name)
    {
        // Scenes are only noted, by name and in order, and come out without objects; "EmptyScene"
        // is left out of the list.
        if (name != "EmptyScene") LoadedScenes.Add(name);
        return [];
    }

    bool ISceneSource.Has(string name) => true;
    int ISceneSource.BuildIndexOf(string name) => 0;
}
