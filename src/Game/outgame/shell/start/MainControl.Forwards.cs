/*
 * Passes older calls on MainControl to the manager that does the work, and logs a warning that
 * names this manager. Each method hands its manager to Instead, which logs and gives the same
 * object back, so the call then runs with its arguments unchanged.
 */
using Main.Common;
using Main.Windows;

namespace Main;

// Older ways to the screens, windows and dialogs. Each says whom to ask instead, and does so.
public sealed partial class MainControl
{
    public static void ShowWindowMode(bool windowmode, bool hideBottom, bool hideCurrentView) =>
        Instead(WindowsManager.Instance).ShowWindowMode(windowmode, hideBottom, hideCurrentView);

    public static void HideWaitingDialog() => Instead(OutgameDialogManager.Instance).HideWaitingDialog();

    public void OnClickBackButton() => Instead(MainContentViewManager).OnClickBackButton();
    public void ForwardView(MainContentView nextView, bool stack) => Instead(MainContentViewManager).ForwardView(nextView, stack);
    public void BackwardView(int skip) => Instead(MainContentViewManager).BackwardView(skip);
    public void BackwardView() => Instead(MainContentViewManager).BackwardView();
    public void ShowContentView(MainContentView nextView) => Instead(MainContentViewManager).ShowContentView(nextView);
    public void ShowContentViewNoStack(MainContentView nextView) => Instead(MainContentViewManager).ShowContentViewNoStack(nextView);
    public void SetBlocking(bool b) => Instead(MainContentViewManager).SetBlocking(b);
    public void SetBlockByTween(float blocktime) => Instead(MainContentViewManager).SetBlockByTween(blocktime);

    /// <summary>
    /// T comes from the declared type of the argument, so ShowWindowMode logs the name
    /// WindowsManager without passing any text. The warning is written before the forwarded call
    /// runs, and again at each call.
    /// </summary>
    private static T Instead<T>(T manager)
    {
        Log.Warning($"この関数は廃止予定です. {typeof(T).Name}を利用してください");
        return manager;
    }
}
