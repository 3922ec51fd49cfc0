/*
 * Builds the config menu's dialogs on top of CommonDialogManager. Ask, Report and both forms of
 * Tell end in the private Show, which sets the texts and the sign and lets its caller add the
 * buttons. Only Ask acts on the answer; the others just inform.
 */
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>The questions and notices of the config menu's entries.</summary>
internal static class ConfigDialogs
{
    /// <summary>
    /// These numbers are given to the buttons and come back as the dialog's answer, so Ask can
    /// compare them.
    /// </summary>
    private const int Yes = 0, No = 1;
    private const string Question = "sprites/sign_question";
    private const string Done = "sprites/sign_check-circle";
    private const string Failed = "sprites/sign_x-circle";
    private const string Notice = "sprites/sign_info";

    /// <summary>The back key says no.</summary>
    /// <param name="asker">nothing happens once it has gone</param>
    public static void Ask(
        Component asker, string id, TEXT_ID_MAIN title, TEXT_ID_MAIN body, TEXT_ID_MAIN yes, TEXT_ID_MAIN no, Action onYes) =>
        Show(id, Question, KyMasterDataText.GetText(title), KyMasterDataText.GetText(body), dialog =>
        {
            // The back key answers No, which the filter below drops, so onYes runs only after a
            // tap on the yes button.
            dialog.AddButton(KyMasterDataText.GetText(no), No, isDefaultBackButton: true);
            dialog.AddButton(KyMasterDataText.GetText(yes), Yes, isDefaultBackButton: false);
        })
            .SelectMany(static dialog => dialog.OnReturnAsObservable())
            .Where(static answer => answer == Yes)
            .Subscribe(_ => onYes())
            .BindTo(asker);

    /// <summary>How something that the player agreed to has ended.</summary>
    public static void Report(string id, bool isDone, TEXT_ID_MAIN title, TEXT_ID_MAIN body) =>
        Tell(
            id,
            isDone ? Done : Failed,
            KyMasterDataText.GetText(title),
            KyMasterDataText.GetText(body),
            KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_OK));

    /// <summary>
    /// Puts the info sign on a notice whose texts the caller has already looked up.
    /// </summary>
    public static void Tell(string id, string title, string body, string button) => Tell(id, Notice, title, body, button);

    /// <summary>
    /// The single button is also the back button, so either way closes the notice, and the answer
    /// is not looked at.
    /// </summary>
    private static void Tell(string id, string sign, string title, string body, string button) =>
        Show(id, sign, title, body, dialog => dialog.AddButton(button, Yes, isDefaultBackButton: true)).Subscribe();

    private static IObservable<CommonDialog> Show(string id, string sign, string title, string body, Action<CommonDialog> addButtons) =>
        CommonDialogManager.Instance.ShowDialogAsObservable(id, dialog =>
        {
            (dialog.TitleText, dialog.BodyText) = (title, body);
            // The sign is a resource path, loaded anew for each dialog.
            dialog.SetSign(Resources.Load<Sprite>(sign));
            addButtons(dialog);
        }, -1, null);
}
