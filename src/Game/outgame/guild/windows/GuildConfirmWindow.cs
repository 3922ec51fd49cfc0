using Main.Common;
using Main.Community.UserGuild;
using Network.WebSocket;
using Protocol;

namespace Main.Windows;

/// <summary>Asks before something is done to a guild that cannot be undone. The button has to be held, and sends once an opening.</summary>
public abstract class GuildConfirmWindow<T> : BaseWindow<T>
{
    public Button m_btnOk = null!, m_btnCancel = null!;
    public EventHelperLongPressConfirm m_longPress = null!;

    /// <summary>The gauge, shown while the button is held.</summary>
    public SceneObject m_goCountDown = null!;

    protected override void StartStep()
    {
        base.StartStep();
        m_longPress.onStartPress.Add(() => m_goCountDown.SetActive(true));
        m_longPress.onStopPress.Add(() => m_goCountDown.SetActive(false));
        m_longPress.onFinish.Add(() =>
        {
            m_goCountDown.SetActive(false);
            m_btnOk.Interactable = false;
            Confirm();
        });
        m_btnCancel.OnClickUnique(_ => Close()).BindTo(this);
    }

    protected override void BeforeOpen(T item)
    {
        m_btnOk.Interactable = true;
        m_goCountDown.SetActive(false);
    }

    protected abstract void Confirm();

    /// <param name="failed">called when the player has read why</param>
    protected static void Send<TAnswer>(IRequest<packet.Rpc, TAnswer> request, Action<TAnswer> succeeded, Action<Exception> failed)
        where TAnswer : Record =>
        ObservableSocket.Request(request).HoldTaps().Subscribe(
            succeeded, error => OutgameDialogManager.Instance.ShowInfomationDialog(error, () => failed(error)));

    /// <summary>Says that it is done, and leaves the screen when that has been read.</summary>
    protected void CloseWith(TEXT_ID_MAIN title, TEXT_ID_MAIN message)
    {
        MainUtility.Tell(title, message, MainContentViewManager.Instance.OnClickBackButton, TEXT_ID_MAIN.TX_MAIN_COMMON_WINDOW_CLOSE);
        Close();
    }
}
