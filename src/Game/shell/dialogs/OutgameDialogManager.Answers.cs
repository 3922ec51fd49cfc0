using System.Collections;
using System.Reactive;
using Main.CacheData;
using Network.Http;
using Network.WebSocket;

namespace Vandrix;

/// <summary>Dialogs whose answers come as streams, and those that tell of errors.</summary>
public sealed partial class OutgameDialogManager
{
    /// <summary>Shows it now. The stream gives a value when it was read, and does not end.</summary>
    public IObservable<Unit> ShowInfomationDialogAsObservable(string title, string message, Action? okAction, string? okName)
    {
        var read = new Signal<Unit>();
        ShowInfomationDialog(title, message, () =>
        {
            okAction?.Invoke();
            read.OnNext(Unit.Default);
        }, okName);
        return read;
    }

    /// <summary>
    /// Asks at each subscription. The stream gives the answer; a question that is closed without one means no, and one that goes with
    /// its scene ends without a value.
    /// </summary>
    /// <param name="handleBackButtonOnBlocking">the back key closes it, also while nobody else looks at that key</param>
    public IObservable<bool> ShowConfirmCancelDialogAsObservable(
        string title, string message, string? okName, string? cancelName, bool handleBackButtonOnBlocking) =>
        Streams.FromRoutine<bool>((observer, _) => Ask(
            answer => ShowConfirmCancelDialog(title, message, () => answer(true), okName, cancelName, () => answer(false)),
            handleBackButtonOnBlocking,
            observer));

    /// <summary>As above, with one button: false when it is closed in another way.</summary>
    public IObservable<bool> ShowConfirmDialog2AsObservable(string title, string message, string? okName) =>
        Streams.FromRoutine<bool>(
            (observer, _) => Ask(answer => ShowConfirmDialog2(title, message, () => answer(true), okName), false, observer));

    /// <summary>Tells why a server refused a request. Without such a reason nothing is shown.</summary>
    /// <param name="onTapCallback">called when the player has read it, or else in the next frame</param>
    public void ShowInfomationDialog(Exception? e, Action? onTapCallback)
    {
        int key = TextKeyOf(e);
        if (key != 0)
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.NETWORK)
                .Subscribe(_ => Tell(KyMasterDataText.GetText(TEXT_GROUP_INDEX.NETWORK, key)),
                    _ => Tell(SystemTextMaster.GetText(SystemTextMaster.SystemTextId.TX_NETWORK_URGENT_ERROR_MESSAGE_COMMON)));
        else if (onTapCallback is not null) KyRoutineCommon.CallWaitForOneFrame(onTapCallback);

        void Tell(string text) =>
            ShowInfomationDialog(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_INFO), text, onTapCallback, null);
    }

    /// <summary>Why a server refused a request, once the texts of the network are there; "" for any other error.</summary>
    internal static string ReasonOf(Exception e) =>
        TextKeyOf(e) is var key and not 0 ? KyMasterDataText.GetText(TEXT_GROUP_INDEX.NETWORK, key) : "";

    /// <summary>The texts are called after the results.</summary>
    private static int TextKeyOf(Exception? e) => (e switch
    {
        ResultException game => $"{game.Result()}",
        LobbyResultException lobby => $"{lobby.Result()}",
        HttpResultException http => $"{http.Result}",
        _ => "",
    }).GetHashCodeCompatible();

    private IEnumerator Ask(Action<Action<bool>> show, bool handlesBackKey, IObserver<bool> observer)
    {
        bool? answer = null;
        show(given => answer = given);
        Dialog question = currentDialog!;
        int showing = m_showings[question];
        while (answer is null)
        {
            if (question == null) yield break;
            // Only the newest dialog: one press closes one thing.
            if (handlesBackKey && question == currentDialog && Bindings.Take(Command.Back)) CloseModalDialog();
            if (!question.SceneObject.ActiveSelf || m_showings[question] != showing) answer = false;
            else yield return null;
        }
        observer.OnNext(answer.Value);
    }
}
