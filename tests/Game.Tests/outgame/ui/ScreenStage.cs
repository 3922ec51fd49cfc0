using System.Reactive.Linq;
using Main.Common;
using Main.Windows;

namespace Game.Tests;

/// <summary>A scene with a screen stack and a window manager.</summary>
internal sealed class ScreenStage : IDisposable
{
    private readonly Stage _stage = new();

    public ScreenStage()
    {
        Canvas = new SceneObject("Canvas", typeof(Canvas), typeof(GraphicRaycaster));
        SceneObject managers = Add("Managers");
        managers.AddComponent<MainViewArgs>();
        Screens = managers.AddComponent<MainContentViewManager>();
        Screens.blockInput = Add("Blocker").AddComponent<BlockInput>();
        Windows = managers.AddComponent<WindowsManager>();
        Windows.blockInput = Add("Backdrop").AddComponent<BlockInput>();
        Screens.BeforeDisplayAsObservable().Subscribe(shown => Log.Add(shown ? "shown" : "refused"));
    }

    public SceneObject Canvas { get; }
    public MainContentViewManager Screens { get; }
    public WindowsManager Windows { get; }

    /// <summary>What has happened, in its order.</summary>
    public List<string> Log { get; } = [];

    public bool IsBlocked => Screens.BlockInput.IsBlocking();
    public bool HasBackdrop => Windows.blockInput.IsBlocking();
    public IReadOnlyList<string> Errors => _stage.Errors;

    public SceneObject Add(string name, Transform? parent = null)
    {
        var added = new SceneObject(name, typeof(RectTransform));
        added.Transform.SetParent(parent == null ? Canvas.Transform : parent, keepWorldPlacement: false);
        return added;
    }

    /// <summary>A hidden screen without fades.</summary>
    public TestScreen NewScreen(string name, Action<TestScreen>? prepare = null)
    {
        SceneObject made = Add(name);
        made.SetActive(false);
        made.AddComponent<CanvasGroup>();
        var screen = made.AddComponent<TestScreen>();
        screen.Log = Log;
        prepare?.Invoke(screen);
        made.SetActive(true);
        Step();
        return screen;
    }

    public void Step(int frames = 1) => _stage.Step(frames);

    /// <summary>Until all movements and the tap lock are over.</summary>
    public void Settle() => Step(12);

    /// <summary>The log so far, which begins anew.</summary>
    public string TakeLog()
    {
        string all = string.Join(", ", Log);
        Log.Clear();
        return all;
    }

    public string[] TakeErrors() => _stage.TakeErrors();

    public void Dispose()
    {
        Time.Scale = 1;
        Step(7);                                        // the tap lock is the process's, not the world's
        _stage.Dispose();
    }
}

/// <summary>A screen that tells what it is asked, and answers as it is told.</summary>
internal sealed class TestScreen : MainContentView
{
    [NotInTemplate] public List<string> Log = [];

    /// <summary>null: loading throws.</summary>
    [NotInTemplate] public IObservable<bool>? CanShow = Observable.Return(true);
    [NotInTemplate] public IObservable<bool> CanLeave = Observable.Return(true);
    [NotInTemplate] public bool ReadsArguments;

    public override bool UseMainArgs() => ReadsArguments;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        Log.Add($"{Name} loads for {(preview == null ? "nobody" : preview.Name)}");
        return CanShow ?? throw new InvalidOperationException("It cannot load.");
    }

    public override void BeforeDisplayOnBack(MainContentView? preview) => Log.Add($"{Name} refreshes after {preview!.Name}");

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        Log.Add($"{Name} is asked");
        return CanLeave;
    }

    public override void OnActive(bool active) => Log.Add($"{Name} {(active ? "on" : "off")}");
    public override void OnConnect(bool connect) => Log.Add($"{Name} hears {connect}");
}
