/*
 * Sends the code from a comeback link to the server and shows the outcome in a dialog. Invoke
 * handles a call that is already waiting and lets its caller go on whether the server accepts or
 * refuses. StartObserve handles calls that are published later; after a success it waits for a
 * safe moment, tells the player and reloads the main scene.
 */
using System.Reactive.Disposables;
using Main.Windows;
using Network.WebSocket;
using packet;
using static Vandrix.TEXT_ID_MAIN;

namespace Main;

/// <summary>Tells the server who has called the player back, and the player what came of it.</summary>
public static class InviteComebackCampaignController
{
    private static InviteComebackCampaign Call => MainControl.Instance.UrlSchemeController.InviteComebackCampaign;

    public static IObservable<message.ResUrlSchemeStart> Request(string characterCode) =>
        ObservableSocket.Request(new message.ReqUrlSchemeStart { characterCode = characterCode });

    /// <summary>For a link that came before the home screen.</summary>
    public static IDisposable Invoke(Component owner, Action onCompleted)
    {
        if (!Call.CanRequest)
        {
            onCompleted();
            return Disposable.Empty;
        }
        return Request(Call.CharacterCode).Subscribe(_ => onCompleted(), error =>
        {
            // The caller goes on first, whatever the error. Explain then judges the screen as
            // onCompleted has left it, and stays silent if a dialog is open by then.
            onCompleted();
            Explain(error);
        }).BindTo(owner);
    }

    /// <summary>For links that come later: the home begins anew, with what they have brought.</summary>
    public static IDisposable StartObserve(Component owner) => MessageBroker.Default.Receive<Events.DetectionInviteComebackCampaign>()
        .Subscribe(call => Request(call.CharacterCode).Subscribe(_ => RestartWhenFree(owner), Explain).BindTo(owner));

    private static void Tell(TEXT_ID_MAIN message, Action? next) => OutgameDialogManager.Instance.ShowInfomationDialog(
        KyMasterDataText.GetText(TX_MAIN_INVITE_COMEBACK_CAMPAIGN_TITLE), KyMasterDataText.GetText(message), next, null);

    private static void RestartWhenFree(Component owner)
    {
        // Cleared before the restart, or the next Invoke would send the same call again.
        Call.Complete();
        UrlSchemeUtility.InvokeSafeAsObservable().Subscribe(static _ => Tell(
            TX_MAIN_INVITE_COMEBACK_CAMPAIGN_DETECTION,
            static () => KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isShowTips: false))).BindTo(owner);
    }

    private static void Explain(Exception error)
    {
        // A refused call is dropped too, even if the next line keeps the reason from being shown.
        Call.Complete();
        // Unlike the news of a success, an error does not wait for a better moment.
        if (OutgameDialogManager.Instance.IsOpenedModalDialog() || HtmlWindow.IsAnyVisible || !UrlSchemeUtility.IsSafeView()) return;
        // An error that is no ResultException gives null here and ends like an unlisted result,
        // without a dialog.
        TEXT_ID_MAIN? reason = (error as ResultException)?.Result() switch
        {
            Result.ERROR_INVITE_COMEBACK_INVLID_CODE or Result.ERROR_INVITE_COMEBACK_MY_CODE =>
                TX_MAIN_INVITE_COMEBACK_CAMPAIGN_ERROR_INVALID_CODE,
            Result.ERROR_INVITE_COMEBACK_NOT_COVERD => TX_MAIN_INVITE_COMEBACK_CAMPAIGN_ERROR_NOT_COVERED,
            Result.ERROR_INVITE_COMEBACK_ALREADY_DISTRIBUTED => TX_MAIN_INVITE_COMEBACK_CAMPAIGN_ERROR_ALREADY_DISTRIBUTED,
            _ => null,
        };
        if (reason is { } known) Tell(known, null);
    }
}
