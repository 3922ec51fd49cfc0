using System.Reactive;
using System.Reactive.Linq;
using Main.Common;
using Main.Windows;

namespace Main;

/// <summary>When a link may take the player somewhere else.</summary>
public static class UrlSchemeUtility
{
    private static bool IsIdle => IsSafeView()
        && !HtmlWindow.IsAnyVisible
        && !WindowsManager.Instance.IsActiveWindow()
        && !OutOfWindowManagementWindows.IsOpenSomething()
        && !KyTutorialManager.Instance.IsPlaying
        && !CommonDialogManager.Instance.AnyActiveDialog()
        && !OutgameDialogManager.Instance.IsShow()
        && !KyConfigMenueWindow.IsOpen()
        && !MainContentViewManager.Instance.BlockInput.IsBlocking();

    public static bool IsSafeView()
    {
        MainContentView? current = MainContentViewManager.Instance.CurrentView;
        return current == null || !current.isKeptFromLinks;
    }

    /// <summary>One value, when nothing has been going on for two frames.</summary>
    public static IObservable<Unit> InvokeSafeAsObservable() => Streams.EveryFrame
        .Scan(0, static (frames, _) => IsIdle ? frames + 1 : 0)
        .Where(static frames => frames > 1)
        .Take(1)
        .Select(static _ => Unit.Default);
}
