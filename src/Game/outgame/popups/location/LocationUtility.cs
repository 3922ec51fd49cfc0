/*
 * Gets the device's position through one observable, which asks for the Android permission if it
 * is missing, shows a waiting window, and reads the location service until it answers or the time
 * runs out. A refusal, a cancel or a failed reading comes as a LocationInfo with its
 * ELocationState, while a failure to load master data reaches the subscriber as an error. Messages
 * are part of the stream: Tell passes its value on only once the dialog is answered, so callers
 * need no message of their own for a failed search.
 */
using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Windows;
using Zt.Orv.Local;

namespace Main;

/// <summary>Finds out where the device is, and tells the player when it cannot.</summary>
public static class LocationUtility
{
    public const string LOCATION_PERMISSION = "android.permission.ACCESS_FINE_LOCATION";

    public enum LocationUseReason { DataTransfer = 0, GpsReward = 1 }

    /// <summary>Zero: the service gave 0 for both coordinates. ErrorDeviceSetting: it is switched off, or not allowed.</summary>
    public enum ELocationState { Success = 0, Cancel = 1, Failed = 2, Zero = 3, ErrorDeviceSetting = 4 }

    private static bool IsAllowed => RuntimePermissionHelper.HasPermission(LOCATION_PERMISSION);

    /// <summary>Gives one value for each subscription.</summary>
    public static IObservable<LocationInfo> GetLocationAsObservable(LocationUseReason useReason) =>
        Observable.Defer(() => IsAllowed ? Observable.Return(Unit.Default) : AskPermission(useReason))
            .SelectMany(static _ => IsAllowed ? MeasureInWindow() : TellRefusal());

    /// <summary>Nothing when there is no place to show.</summary>
    public static void ShowOnMap(LocationInfo place)
    {
        if (place.Result != ELocationState.Success) return;
        string map = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_TAKEOVER_NOTICE_MAP_APP_ANDROID);
        if (KyCommonPlugin.OpenMapApplication(map, place.Latitude, place.Longitude)) return;
        OutgameDialogManager.Instance.ShowInfomationDialog(
            KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_ERROR),
            KyMasterDataText.GetText(TEXT_ID_MAIN.TX_TAKEOVER_NOTICE_ERROR_CONFIRM_LOCATION),
            null,
            null);
    }

    /// <summary>
    /// Explains the reason first and asks the system only after that dialog is answered. The value
    /// carries no verdict: it comes a frame after the request, and GetLocationAsObservable then
    /// checks the permission again.
    /// </summary>
    private static IObservable<Unit> AskPermission(LocationUseReason useReason)
    {
        TEXT_ID_MAIN why = useReason == LocationUseReason.GpsReward
            ? TEXT_ID_MAIN.TX_MAIN_LOCATION_CONFIRM_REQUEST_PERMISSION_GPS_REWARD
            : TEXT_ID_MAIN.TX_MAIN_LOCATION_CONFIRM_REQUEST_PERMISSION;
        return Tell(why, Unit.Default)
            .Do(static _ => RuntimePermissionHelper.RequestPermission([LOCATION_PERMISSION]))
            .SelectMany(static _ => Streams.NextFrame());
    }

    /// <summary>
    /// On Android the rationale flag is true after a plain refusal and false once the system will
    /// no longer ask, so the two cases get different texts. It has to be read after the request, as
    /// it is here.
    /// </summary>
    private static IObservable<LocationInfo> TellRefusal() => Tell(
        RuntimePermissionHelper.ShouldShowRequestPermissionRationale(LOCATION_PERMISSION)
            ? TEXT_ID_MAIN.TX_MAIN_LOCATION_ERROR_DEVICE
            : TEXT_ID_MAIN.TX_MAIN_LOCATION_ERROR_DEVICE_01,
        new LocationInfo(ELocationState.ErrorDeviceSetting));

    private static IObservable<LocationInfo> MeasureInWindow() => WindowsManager.Instance.ShowAsObservable<KyConfigMenuTransferWait>()
        .SelectMany(static _ =>
        {
            KyConfigMenuTransferWait window = WindowsManager.Instance.Get<KyConfigMenuTransferWait>()!;
            IObservable<Unit> cancels = Observable.Merge(
                window.OnCloseAsObservable(),
                MessageBroker.Default.Receive<Events.DetectionInviteBattle>().AsUnit(),
                MessageBroker.Default.Receive<Events.DetectionInviteStageMaker>().AsUnit());
            // The first value wins: a closed window or one of the two invitation events gives
            // Cancel, a finished Measure gives its own result. Take(1) drops the other side, so
            // the close made by Finally can't add a Cancel after a Success. Finally also runs on
            // an error or when the subscriber leaves, so the window doesn't stay behind.
            return cancels.Select(static _ => new LocationInfo(ELocationState.Cancel))
                .Merge(Measure())
                .Take(1)
                .Finally(window.CloseIfThere);
        });

    /// <summary>
    /// Loads first, because WaitForService takes its limit from KyMasterDataAll and the messages
    /// need their texts.
    /// </summary>
    private static IObservable<LocationInfo> Measure() => Streams
        .WhenAll(
            ObservableMasterData.Load<KyMasterDataAll>(),
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.NETWORK))
        .SelectMany(static _ =>
            LocalLocation.IsEnabled ? WaitForService() : Observable.Return(new LocationInfo(ELocationState.ErrorDeviceSetting)))
        .SelectMany(static info => info.Result switch
        {
            ELocationState.Success => Observable.Return(info),
            ELocationState.Zero => Tell(TEXT_ID_MAIN.TX_MAIN_LOCATION_ERROR_ZERO, info),
            ELocationState.ErrorDeviceSetting => Tell(TEXT_ID_MAIN.TX_MAIN_LOCATION_ERROR_DEVICE, info),
            _ => Tell(TEXT_ID_MAIN.TX_MAIN_LOCATION_ERROR_FAILED, info),
        });

    /// <summary>
    /// Zero needs both coordinates to be exactly 0; latitude 0 with longitude 30 is a Success.
    /// </summary>
    private static IObservable<LocationInfo> WaitForService()
    {
        // The last tick that is looked at. With 10, a place read at tick 10 still counts, and only
        // a null there gives Failed.
        int lastTick = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.LOCATION_MAX_WAIT).param1;
        return Streams.Every(1)
            .Select(tick => (Place: LocalLocation.Read(), IsLast: tick >= lastTick))
            .FirstAsync(static look => look.Place is not null || look.IsLast)
            .Select(static look => look.Place switch
            {
                null => new LocationInfo(ELocationState.Failed),
                (0, 0) => new LocationInfo(ELocationState.Zero),
                var (latitude, longitude) => new LocationInfo(ELocationState.Success, latitude, longitude),
            });
    }

    /// <summary>Gives the value when the player has read the message.</summary>
    private static IObservable<T> Tell<T>(TEXT_ID_MAIN message, T value) => Observable.Create<T>(observer =>
    {
        string title = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_LOCATION_TITLE);
        OutgameDialogManager.Instance.ShowInfomationDialog(title, KyMasterDataText.GetText(message), () =>
        {
            observer.OnNext(value);
            observer.OnCompleted();
        }, null);
        return Disposable.Empty;
    });

    /// <summary>How the search has ended, and the place in degrees.</summary>
    public readonly record struct LocationInfo(ELocationState Result, double Latitude = 0, double Longitude = 0);
}
