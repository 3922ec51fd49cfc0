namespace Engine;

/// <summary>Where scenes come from: the program's own files, or bundles that are open.</summary>
public interface ISceneSource
{
    /// <summary>The scene's root objects as templates, made anew at each call; null when the source does not have it.</summary>
    IReadOnlyList<SceneObject>? Build(string name);

    /// <summary>Whether <see cref="Build"/> would give something.</summary>
    bool Has(string name);

    /// <summary>See <see cref="Scene.BuildIndex"/>.</summary>
    int BuildIndexOf(string name);
}

/// <summary>The loaded scenes. A change asked for during a frame happens at its end.</summary>
public static class Scenes
{
    /// <summary>In bytes: when less was made since the last time, giving memory back isn't worth the time that it takes.</summary>
    private const long WorthwhileBytes = 96 << 20;

    private static readonly List<Scene> s_all = [];
    private static readonly List<Action> s_changes = [];
    private static Scene s_active = null!;
    private static long s_madeBefore;

    static Scenes() => Clear();

    /// <summary>The scene with which the program has begun.</summary>
    public static string First { get; set; } = "Boot";

    public static Scene Active
    {
        get => s_active;
        set
        {
            Scene before = s_active;
            if (before == value) return;
            s_active = value;
            ActiveChanged?.Invoke(before, value);
        }
    }

    /// <summary>The scene before and the scene after.</summary>
    public static event Action<Scene, Scene>? ActiveChanged;

    /// <summary>The scene's objects have come to life.</summary>
    public static event Action<Scene>? Loaded;

    /// <summary>Raised before memory is given back: who keeps loaded assets lets go of what nobody uses.</summary>
    public static event Action? UnusedAssetsDropped;

    public static IList<ISceneSource> Sources { get; } = [new ContentScenes()];

    /// <summary>Loaded scenes in the order of their loading; the kept objects come first.</summary>
    public static IReadOnlyList<Scene> All => s_all;

    /// <summary>Holds the objects that survive changes of scene.</summary>
    internal static Scene Kept { get; private set; } = null!;

    /// <summary>Whether there is a scene of the name to be loaded.</summary>
    public static bool Exists(string name) => Sources.Any(source => source.Has(name));

    /// <summary>Ends all other scenes, then loads this one and makes it the active one.</summary>
    public static AsyncStep Load(string name) => Ask(step => Open(name, step, alone: true));

    /// <summary>Adds the scene's objects; the active scene stays what it is.</summary>
    public static AsyncStep LoadAdditive(string name) => Ask(step => Open(name, step, alone: false));

    public static AsyncStep Unload(string name) => Ask(step =>
    {
        Scene? scene = s_all.Find(s => s.Name == name && s != Kept);
        if (scene is null) Log.Error($"The scene \"{name}\" is not loaded.");
        else
        {
            End(scene);
            if (s_active == scene) Active = s_all.Count > 1 ? s_all[^1] : Create("");
        }
        step.Finish();
    });

    /// <summary>Can be asked for at every step: it does nothing while there is little to gain, unless it is forced.</summary>
    public static AsyncStep UnloadUnusedAssets(bool isForced = false) => Ask(step =>
    {
        if (isForced || GC.GetTotalAllocatedBytes() - s_madeBefore > WorthwhileBytes)
        {
            UnusedAssetsDropped?.Invoke();
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: isForced);      // beside the next frames
            s_madeBefore = GC.GetTotalAllocatedBytes();
        }
        step.Finish();
    });

    /// <summary>Between two frames.</summary>
    internal static void ApplyChanges()
    {
        while (s_changes.Count > 0)
        {
            Action change = s_changes[0];
            s_changes.RemoveAt(0);
            change();
        }
    }

    /// <summary>Back to one empty scene.</summary>
    internal static void Clear()
    {
        s_changes.Clear();
        foreach (Scene scene in s_all) scene.Destroy();
        s_all.Clear();
        Kept = Create("Kept");
        s_active = Create("");
    }

    private static AsyncStep Ask(Action<AsyncStep> change)
    {
        var step = new AsyncStep();
        s_changes.Add(() => change(step));
        return step;
    }

    private static void Open(string name, AsyncStep step, bool alone)
    {
        IReadOnlyList<SceneObject>? roots = null;
        int buildIndex = -1;
        foreach (ISceneSource source in Sources)
        {
            roots = source.Build(name);
            if (roots is null) continue;
            buildIndex = source.BuildIndexOf(name);
            break;
        }
        if (roots is null)
        {
            Log.Error($"There is no scene \"{name}\".");
            step.Finish();
            return;
        }
        if (alone)
        {
            for (int i = s_all.Count - 1; i >= 0; i--) if (s_all[i] != Kept) End(s_all[i]);
            SceneLook.Reset();                          // the fog of a battle does not follow the player home
        }
        Scene scene = Create(name, buildIndex);
        foreach (SceneObject root in roots) root.Enter(scene);
        if (alone) Active = scene;
        Life.Begin([.. roots]);
        Loaded?.Invoke(scene);
        step.Finish();
    }

    private static Scene Create(string name, int buildIndex = -1)
    {
        var scene = new Scene(name, buildIndex);
        s_all.Add(scene);
        return scene;
    }

    private static void End(Scene scene)
    {
        scene.Destroy();
        s_all.Remove(scene);
    }
}
