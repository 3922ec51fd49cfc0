/*
 * Gives the login tests a stage on which scene changes, restarts and sleep can be played without
 * the game's full scenes. The fixture is itself the scene source and puts the system object and
 * the dialogs into the scenes it builds. Callbacks write into one list, which a test reads with a
 * wait for the next entry; log texts are collected in another. Setup and restart share the same
 * start: timer, home scene, then the SDK's core.
 */
namespace Game.Tests;

/// <summary>
/// The game's own system object and dialogs in an empty home scene, with the SDK's core created and a data folder of the test's own.
/// </summary>
public abstract class LoginFixture : ISceneSource
{
    private ContentStage _content = null!;

    private protected Stage Stage => _content.Stage;
    private protected List<string> Logged { get; } = [];

    /// <summary>What the callbacks have heard.</summary>
    private protected List<string> Told { get; } = [];

    [SetUp]
    public void Begin()
    {
        _content = new ContentStage();
        Told.Clear();
        Logged.Clear();
        Log.Written += Listen;
        // First place matters, because this source claims to have whatever scene is asked for and
        // must be found before the others.
        Scenes.Sources.Insert(0, this);
        Start(true);
    }

    [TearDown]
    public void End()
    {
        Scenes.Sources.Remove(this);
        Log.Written -= Listen;
        _content.Dispose();
    }

    private protected void Restart(bool hasCore = true)
    {
        // The lists and the log listener are kept, so what was told before a restart can still be
        // read.
        _content.Restart();
        Start(hasCore);
    }

    private protected void Open(string scene)
    {
        Scenes.Load(scene);
        Stage.Step(2);
    }

    private protected void Tell<T1, T2, T3>(T1 first, T2 second, T3 third) => Told.Add($"{first} {second} {third}");

    /// <summary>Waits for the one thing that is told next.</summary>
    private protected string Next()
    {
        Stage.Until(() => Told.Count > 0, "a callback comes");
        // Fails when two callbacks have come by then, so a doubled answer cannot slip through.
        string told = Told.Single();
        // Emptying the list lets a later check for silence count new entries alone.
        Told.Clear();
        return told;
    }

    private protected string LogIn()
    {
        KyLoginManager.Login(Tell);
        return Next();
    }

    private protected void SleepAndWake()
    {
        Application.SetPaused(true);
        Stage.Step();
        Application.SetPaused(false);
        Stage.Step();
    }

    private void Start(bool hasCore)
    {
        KyTimer.Init();
        Open(KySceneNameDefine.Main);
        // A test that makes the core fail passes false, since this check would stop it.
        if (hasCore) Assert.That(ORVCore.CreateInstance(launchingZone: null));
    }

    private void Listen(string text, string stack, LogKind kind) => Logged.Add(text);

    /// <summary>
    /// The empty scene has to stay bare; other names get the same two objects, so moving between
    /// home and battle changes little but the scene's name.
    /// </summary>
    IReadOnlyList<SceneObject>? ISceneSource.Build(string name) =>
        name == "EmptyScene" ? [] : [Resources.Read("< system/StaticSystem"), Resources.Read("< ui/system/OutgameDialogs")];
    bool ISceneSource.Has(string name) => true;
    int ISceneSource.BuildIndexOf(string name) => 0;
}
