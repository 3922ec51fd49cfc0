using Main;
using Main.CacheData;
using Main.World;
using Network.WebSocket;

namespace Game.Tests;

/// <summary>The real config menu with the game's own managers and texts, on a machine of its own, and a player who taps.</summary>
internal sealed class ConfigStage : IDisposable
{
    private const int MovementFrames = 8;
    private readonly ISocketTransport _socketsBefore = WebSocket.Transport;
    private readonly KyLanguageDefine.LanguageId _languageBefore = KyLanguageDefine.languageId;

    /// <param name="prepare">runs before the menu comes to life</param>
    public ConfigStage(Action<ConfigStage>? prepare = null)
    {
        KyLanguageDefine.languageId = KyLanguageDefine.LanguageId.US;
        WebSocket.Transport = Server;
        foreach (string file in Directory.GetFiles(BuiltBundles))
            Content.Web.Files[ContentStage.Platform + Path.GetFileName(file)] = File.ReadAllBytes(file);
        Start(prepare);
    }

    public ContentStage Content { get; } = new();
    public ScriptedSockets Server { get; } = new();
    public Stage Stage => Content.Stage;
    public static KyConfigMenueWindow Window => KyConfigMenueWindow.Instance;

    /// <summary>The text of the dialog that is open; "" without one.</summary>
    public static string Message => Dialog == null ? "" : Dialog.BodyText;

    private static CommonDialog? Dialog => CommonDialogManager.Instance.GetComponentsInChildren<CommonDialog>().SingleOrDefault();

    private static string BuiltBundles =>
        Resources.Folders.Select(static folder => Path.Combine(folder, "..", "bundles")).First(Directory.Exists);

    /// <summary>What makes a scene the home scene.</summary>
    public static void AddHome()
    {
        var home = new SceneObject("Home");
        var main = home.AddComponent<MainControl>();
        main.Enabled = false;                           // nobody is to be logged in
        main.heroManager = home.AddComponent<HeroManager>();
    }

    public static KyBattleController AddBattle(KyGameStatus.EBattleMode mode)
    {
        KyGameStatus.Instance.battleMode = mode;
        return new SceneObject("Battle").AddComponent<KyBattleController>();
    }

    /// <summary>A row or a section of the menu by its name, and then along the rest of the path.</summary>
    public static Transform Find(string path)
    {
        string[] parts = path.Split('/', 2);
        Transform row = Window.GetComponentsInChildren<Transform>(includeInactive: true).First(t => t.Name == parts[0]);
        return parts.Length == 1 ? row : row.Find(parts[1])!;
    }

    public static bool IsShown(string row) => Find(row).SceneObject.ActiveInHierarchy;

    public static string ValueOf(string row) => Find(row).GetComponentsInChildren<TextLabel>(includeInactive: true).Last().Text;

    public static bool LooksOn(string row) =>
        Find(row + "/Switch/Picture").GetComponent<Image>()!.Sprite == Resources.Load<Sprite>("sprites/switch_on");

    public static Vector2 MiddleOf(Component widget) => ScreenPoint.AreaOf((RectTransform)widget.Transform).Center;

    public void Open()
    {
        KyConfigMenueWindow.Open();
        Stage.Step(MovementFrames);
    }

    public void Close() => Tap("Close");

    /// <summary>On the first button of a row, or on the one that the path names.</summary>
    public void Tap(string path, int times = 1)
    {
        for (int i = 0; i < times; i++) TapOn(Find(path).GetComponentInChildren<Button>()!);
    }

    /// <summary>On the dialog's button with this text, as soon as a finger can press it.</summary>
    public void Answer(string text)
    {
        TextLabel button = Dialog!.GetComponentsInChildren<TextLabel>().Single(label => label.Text == text);
        Stage.Until(() => ShownObjects.ObstacleOf(button.SceneObject) is null, "the question has been seen");
        TapOn(button);
    }

    public void UntilTextsAreThere() => Stage.Until(static () =>
        KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.COMMON)
            && KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.MAIN)
            && KyMasterDataAll.Instance.IsReady(), "the texts are there");

    /// <summary>The program ends and begins again on the same machine.</summary>
    public void Restart(Action<ConfigStage>? prepare = null)
    {
        Content.Restart();
        Start(prepare);
    }

    /// <summary>Nothing can be saved from now on.</summary>
    public static void BreakTheSave()
    {
        string folder = Path.Combine(Application.DataFolder, "save");
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        File.WriteAllText(folder, "a file in the folder's place");
    }

    public void Dispose()
    {
        (WebSocket.Transport, KyLanguageDefine.languageId) = (_socketsBefore, _languageBefore);
        ObservableUserData.Clear();
        ObservableUserData.PushOption.Clear();
        ServerDateTime.SetServerUnixTime(0);
        Content.Dispose();
    }

    private void Start(Action<ConfigStage>? prepare)
    {
        KyLocalNotification.Load();
        Place("system/StaticSystem");
        Place("ui/system/CommonDialogs");
        prepare?.Invoke(this);
        Place("ui/config/ConfigMenu");
        Stage.Step();
        if (!Content.Web.Holds(ContentStage.Platform)) UntilTextsAreThere();
    }

    private static void Place(string template) => EngineObject.Copy(Resources.Load<SceneObject>(template)!);

    private void TapOn(Component widget)
    {
        Stage.Tap(MiddleOf(widget));
        Stage.Step(MovementFrames);
    }
}
