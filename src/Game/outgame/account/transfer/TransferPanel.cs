using System.Reactive.Linq;
using Main.CacheData;
using message;
using Network.WebSocket;
using packet;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>
/// What the panels of a transfer share. Before one closes, it finds out whether the account is still this device's: its code may
/// have been used elsewhere meanwhile.
/// </summary>
public abstract class TransferPanel : Component, IOnClickAndroidBackKey
{
    private bool m_isBusy;

    public void Close() => Check();

    public void Check() => Begin(Authenticate, Leave, static _ => { });

    public abstract bool OnClickAndroidBackKey();

    protected override void CreationStep()
    {
        OutOfWindowManagementWindows.RegisterWindowRoot(SceneObject, this);
        SceneObject.SetActive(false);
    }

    protected abstract void Hide();

    /// <summary>For what the player asks of the panel. Until it has ended, a further tap or the back key begins nothing.</summary>
    protected void Begin<T>(Func<IObservable<T>> work, Action<T> next, Action<Exception> fail)
    {
        if (m_isBusy) return;
        m_isBusy = true;
        work().AtEnd(() => m_isBusy = false).Subscribe(next, fail).BindTo(this);
    }

    /// <summary>With the account that this device has now.</summary>
    protected static void StartAnew()
    {
        ObservableUserData.Clear();
        KyGameStatus.Instance.user = null;
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isShowTips: false);
    }

    /// <summary>An invitation leads to another screen, whatever the panel is doing.</summary>
    protected void CloseOnInvitation() => Observable
        .Merge(
            MessageBroker.Default.Receive<Events.DetectionInviteBattle>().AsUnit(),
            MessageBroker.Default.Receive<Events.DetectionInviteStageMaker>().AsUnit())
        .Subscribe(_ => Authenticate().Subscribe(Leave, static _ => { }).BindTo(this))
        .BindTo(this);

    /// <summary>The channel tells of every other error.</summary>
    protected static void Tell(Exception error, Func<Result, TEXT_ID_MAIN?> messageOf)
    {
        if (error is not ResultException refusal) return;
        string message = messageOf(refusal.Result()) is { } id ? GetText(id) : "";
        OutgameDialogManager.Instance.ShowInfomationDialog(GetText(TX_HOME_COMMON_ERROR), message, null, null);
    }

    /// <summary>Nothing when the device cannot be located; the player has been told then.</summary>
    protected static IObservable<LocationUtility.LocationInfo> Locate() => LocationUtility
        .GetLocationAsObservable(LocationUtility.LocationUseReason.DataTransfer)
        .Where(static place => place.Result == LocationUtility.ELocationState.Success);

    protected static bool ShowsUserName() => KyMasterDataAll.GetRequired(vdx_Param_All_ID.TRANSFER_CONFIG).param1 <= 1;

    private static IObservable<ResAuth> Authenticate() => ObservableSocket.Request(GameChannel.MakeReqAuth());

    private void Leave(ResAuth answer)
    {
        MainControl.TakeServers(answer);
        if (answer.isRegisterd)
        {
            Hide();
            return;
        }
        KyOrvManager.ChangeOrvLoginTypeGuest();
        StartAnew();
    }
}
