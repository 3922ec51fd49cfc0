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
    public void Close() => Check();

    public void Check() => CheckThen(Hide);

    public abstract bool OnClickAndroidBackKey();

    protected override void CreationStep()
    {
        OutOfWindowManagementWindows.RegisterWindowRoot(SceneObject, this);
        SceneObject.SetActive(false);
    }

    protected abstract void Hide();

    protected void CheckThen(Action next) => ObservableSocket.Request(GameChannel.MakeReqAuth()).Subscribe(answer =>
    {
        MainControl.TakeServers(answer);
        if (answer.isRegisterd)
        {
            next();
            return;
        }
        KyOrvManager.ChangeOrvLoginTypeGuest();
        StartAnew();
    }, static _ => { }).BindTo(this);

    /// <summary>With the account that this device has now.</summary>
    protected static void StartAnew()
    {
        ObservableUserData.Clear();
        KyGameStatus.Instance.user = null;
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isShowTips: false);
    }

    /// <summary>An invitation leads to another screen.</summary>
    protected void CloseOnInvitation()
    {
        MessageBroker.Default.Receive<Events.DetectionInviteBattle>().Subscribe(_ => Check()).BindTo(this);
        MessageBroker.Default.Receive<Events.DetectionInviteStageMaker>().Subscribe(_ => Check()).BindTo(this);
    }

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
}
