using System.Reactive.Linq;
using Main.Common;
using Main.Events;

namespace Main.Windows;

/// <summary>
/// All windows of a scene. Callers ask for one by its class; it opens when no other window is open, in the order of the
/// requests.
/// </summary>
public sealed partial class WindowsManager : Singleton<WindowsManager>
{
    /// <summary>The backdrop: below the windows, above everything else.</summary>
    public BlockInput blockInput = null!;
    private readonly Dictionary<string, Component> windowMap = [];
    private readonly Queue<Action> m_requests = [];
    private IOpenClose? current;

    private bool IsFree => !IsActiveWindow();

    /// <summary>No window is on its way in or out, and none waits for its turn.</summary>
    public bool IsAtRest => m_requests.Count == 0 && !MainContentViewManager.Instance.BlockInput.IsBlocking();

    /// <summary>Whether a window is open: at once, and at each change.</summary>
    public static IObservable<bool> WindowIsActiveAsObservable() =>
        Streams.EveryFrame.Where(static _ => IsValid).Select(static _ => Instance.IsActiveWindow()).DistinctUntilChanged();

    /// <summary>Windows call it at their start, with their own class.</summary>
    public void Add<T>(T window) where T : Component, IOpenClose => windowMap[typeof(T).Name] = window;

    public T? Get<T>() where T : Component => windowMap.GetValueOrDefault(typeof(T).Name) as T;

    public bool IsActiveWindow() => current is not null and not EngineObject { IsDestroyed: true } && current.IsOpen();

    /// <summary>Shuts the open window, whatever it waits for.</summary>
    public void CloseWindow()
    {
        if (IsActiveWindow()) current!.Close();
    }

    /// <summary>Hands the back key to the open window.</summary>
    public void PressBackKey()
    {
        if (IsActiveWindow()) current!.OnBackKey();
    }

    public void AddCurrent(IOpenClose element) => current = element;
    public void ClearCurrent() => current = null;

    /// <summary>Shows or takes away what belongs to an open window: the backdrop, and the place of footer and screen.</summary>
    public void ShowWindowMode(bool windowmode, bool hideBottom, bool hideCurrentView)
    {
        blockInput.SetBlock(windowmode);
        MainContentViewManager screens = MainContentViewManager.Instance;
        if (screens.CurrentView == null) return;
        if (hideBottom && !screens.CurrentView.hideBackButton)
            MessageBroker.Default.Publish(MainFooterMenuEvents.RequestSetVisibleButtonsPanel.Get(!windowmode, screens.ViewStack.Count));
        if (hideCurrentView) screens.CurrentView.Hide(windowmode);
    }

    protected override void FrameStep()
    {
        if (m_requests.Count > 0 && IsFree) m_requests.Dequeue()();
    }

    /// <summary>Prepares and opens the window when its turn comes, which is now if nobody else has a window open or waits.</summary>
    private void Request<W>(Action<W> prepare, Action? opened = null) where W : Component, IOpenClose
    {
        W? window = Get<W>();
        if (window == null) throw new InvalidOperationException($"No window {typeof(W).Name} is registered.");
        m_requests.Enqueue(() =>
        {
            if (window == null) return;
            prepare(window);
            current = window;
            window.Open();
            opened?.Invoke();
        });
        if (m_requests.Count == 1 && IsFree) m_requests.Dequeue()();
    }
}
