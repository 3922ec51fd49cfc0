using Main.Common;

namespace Vandrix;

/// <summary>
/// The small modal dialogs of the menus. Each request shows its own one at once, over those that are open; what closes a dialog from
/// outside means the newest.
/// </summary>
public sealed partial class OutgameDialogManager : Singleton<OutgameDialogManager>
{
    private static readonly Color s_blocker = new(0, 0, 0, 0.1f);

    [TemplateField(Required = true)] public Canvas dialogViewCanvas = null!;
    [TemplateField(Required = true)] public Dialog InfomationDialog = null!, ConfirmDialog = null!, ConfirmDialog2 = null!;
    [TemplateField(Required = true)] public Dialog LongPressConfirmDialog = null!, ThreeChoicesDialog = null!, WaitingDialog = null!;

    /// <summary>The one that was shown last. Its own buttons may have closed it since.</summary>
    private Dialog? currentDialog;

    /// <summary>Which showing a dialog is in: hidden ones are used again.</summary>
    private readonly Dictionary<Dialog, int> m_showings = [];
    private int m_lastShowing;

    /// <param name="okName">null: the dialog's own label, and so for all names</param>
    public void ShowInfomationDialog(string title, string message, Action? okAction, string? okName) =>
        Show<InformationDialogHelper>(InfomationDialog, title, message, body => body.Ready(okAction, okName));

    public void ShowConfirmDialog(string title, string message, Action? okAction, string? okName, string? cancelName) =>
        ShowConfirmCancelDialog(title, message, okAction, okName, cancelName, null);

    public void ShowConfirmCancelDialog(
        string title, string message, Action? okAction, string? okName, string? cancelName, Action? cancelAction) =>
        Show<ConfirmDialogHelper>(ConfirmDialog, title, message, body => body.Ready(okAction, okName, cancelName, cancelAction));

    /// <summary>The layout with OK alone.</summary>
    public void ShowConfirmDialog2(string title, string message, Action? okAction, string? okName) =>
        Show<ConfirmDialogHelper>(ConfirmDialog2, title, message, body => body.Ready(okAction, okName, null, null));

    /// <param name="longPressSec">how long OK has to be held</param>
    public void ShowLongPressConfirmCancelDialog(
        string title, string message, Action? okAction, string? okName, string? cancelName, Action? cancelAction, float longPressSec) =>
        Show<LongPressConfirmDialogHelper>(
            LongPressConfirmDialog, title, message, body => body.Ready(okAction, okName, cancelName, cancelAction, longPressSec));

    public void ShowWaitingDialog(string title, string message, Action? abortAction, string? abortName) =>
        Show<WaitingDialogHelper>(WaitingDialog, title, message, body => body.Ready(abortAction, abortName));

    public void ShowThreeChoicesDialog(
        string title,
        string message,
        string button1Name,
        Action? button1Action,
        string button2Name,
        Action? button2Action,
        string button3Name,
        Action? button3Action) =>
        Show<ThreeChoicesDialogHelper>(
            ThreeChoicesDialog,
            title,
            message,
            body => body.Ready(button1Name, button1Action, button2Name, button2Action, button3Name, button3Action));

    public bool IsOpenedModalDialog() => currentDialog != null && currentDialog.SceneObject.ActiveSelf;
    public bool IsShow() => currentDialog != null && currentDialog.IsActiveAndEnabled;

    /// <summary>The back key: information is taken as read, waiting as called off, and a question stays without an answer.</summary>
    public void CloseModalDialog() => Close(isRead: true);

    /// <summary>Makes way for other news. Nothing comes of information that nobody has read.</summary>
    public void DropModalDialog() => Close(isRead: false);

    /// <summary>Calls off what a waiting dialog waits for. Other dialogs stay.</summary>
    public void CloseWaitingModalDialog()
    {
        if (IsWaiting()) CloseModalDialog();
    }

    /// <summary>The wait is over.</summary>
    public void HideWaitingDialog()
    {
        if (IsWaiting()) TakeCurrent()!.Hide();
    }

    private void Close(bool isRead)
    {
        Dialog? dialog = TakeCurrent();
        if (dialog == null) return;
        WaitingDialogHelper? waiting = dialog.GetComponent<WaitingDialogHelper>();
        if (waiting != null) waiting.Abort();
        InformationDialogHelper? information = dialog.GetComponent<InformationDialogHelper>();
        if (isRead && information != null) information.Abort();
        dialog.Hide();
    }

    private bool IsWaiting() => IsOpenedModalDialog() && currentDialog!.GetComponent<WaitingDialogHelper>() != null;

    /// <summary>The open dialog, which is the current one no more: what its actions show next is.</summary>
    private Dialog? TakeCurrent()
    {
        Dialog? dialog = IsOpenedModalDialog() ? currentDialog : null;
        currentDialog = null;
        return dialog;
    }

    private void Show<T>(Dialog template, string title, string message, Action<T> ready) where T : Component
    {
        if (!Dialog.HasTemplate(template.Name)) Dialog.AddTemplate(template.Name, template);
        Dialog dialog = Dialog.Take(template.Name);
        ready(dialog.GetComponent<T>()!);
        dialog.Show(title, message, null, null, true, null, s_blocker, dialogViewCanvas);
        if (dialog.DefaultButton != null) dialog.DefaultButton.SceneObject.SetActive(true);
        m_showings[dialog] = ++m_lastShowing;
        currentDialog = dialog;
    }
}
