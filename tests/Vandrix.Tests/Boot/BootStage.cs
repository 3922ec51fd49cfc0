using Engine.Testing;
using Engine.Ui;
using Servers;

namespace Vandrix.Tests;

/// <summary>
/// The game as a player gets it, without a window: the boot scene with the built content from the local servers, and a new data folder.
/// </summary>
public abstract class BootStage
{
    private readonly EmptyScenes _scenes = new();
    private TemporaryData? _data;
    private LocalServers? _servers;

    protected Stage Stage { get; private set; } = null!;
    protected static KyBootSceneManager Manager => KyBootSceneManager.Instance;
    protected static KyGameStatus Status => KyGameStatus.Instance;
    protected static string? Focused => Focus.Current == null ? null : Focus.Current.Name;

    [SetUp]
    public void MakeFolder()
    {
        _data = new TemporaryData();
        _scenes.Names.Clear();
        Scenes.Sources.Insert(0, _scenes);
    }

    [TearDown]
    public void RemoveFolder()
    {
        try { Quit(); }
        finally
        {
            Scenes.Sources.Remove(_scenes);
            _data?.Dispose();
        }
    }

    /// <summary>By the last parts of its path; of several, the one that is shown.</summary>
    protected static T Find<T>(string path) where T : Component
    {
        List<T> all = SceneObject.FindAll<T>();
        return all.Single(found => PathOf(found.Transform).EndsWith("/" + path, StringComparison.Ordinal));

        static string PathOf(Transform? t) => t == null ? "" : $"{PathOf(t.Parent)}/{t.Name}";
    }

    protected static List<string> ShownTexts()
    {
        List<TextLabel> labels = SceneObject.FindAll<TextLabel>();
        return labels.ConvertAll(static label => label.Text);
    }

    /// <summary>Empty scenes of these names exist from the next start on, also in place of real ones.</summary>
    protected void AddScenes(params string[] names) => _scenes.Names.UnionWith(names);

    /// <summary>Ends a game that runs. Only the data folder is left of it.</summary>
    protected void Start(bool withServers = true)
    {
        Quit();
        Stage = new Stage(540, 960);
        _servers = new LocalServers();
        Scenes.Load(KySceneNameDefine.Boot);
        Stage.Step(2);
        if (!withServers) return;
        UseServers();
        Await(KySceneNameDefine.Boot);
    }

    protected void UseServers() => _servers!.Addresses.Use();

    protected void Await(string scene) =>
        Stage.Until(() => Scenes.Active.Name == scene && KySceneManager.Instance.IsOpened(), $"{scene} is open");

    /// <summary>Until windows have come or gone.</summary>
    protected void Settle() => Stage.Step(12);

    protected void Tap(string path) => Tap(Find<Selectable>(path));

    protected void Tap(Component widget)
    {
        Stage.Tap(ScreenPoint.AreaOf((RectTransform)widget.Transform).Center);
        Settle();
    }

    protected void Press(params Key[] keys)
    {
        foreach (Key key in keys)
        {
            Stage.Press(key);
            Settle();
        }
    }

    protected void Write(InputField field, string text)
    {
        field.Text = "";
        Tap(field);
        Input.Feed(new InputEvent(InputKind.Text, Text: text));
        Press(Key.Enter);
    }

    private void Quit()
    {
        if (_servers is null) return;
        Application.TellQuit();
        string[] errors = [.. Stage.Errors];
        Stage.Dispose();
        _servers.Dispose();
        _servers = null;
        Assert.That(errors, Is.Empty);
    }

    private sealed class EmptyScenes : ISceneSource
    {
        public HashSet<string> Names { get; } = [];

        public bool Has(string name) => Names.Contains(name);
        public IReadOnlyList<SceneObject>? Build(string name) => Has(name) ? [] : null;
        public int BuildIndexOf(string name) => -1;
    }
}
