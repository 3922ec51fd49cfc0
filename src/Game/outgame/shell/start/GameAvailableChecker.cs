using System.Collections;
using Main.Common;
using static Vandrix.ORVServiceProperties.ORVLaunchingState;
using static Vandrix.SystemTextMaster.SystemTextId;

namespace Main;

/// <summary>Finds out whether the online game can be played now. If not, it offers the stage maker, which needs no server.</summary>
public sealed class GameAvailableChecker : Singleton<GameAvailableChecker>
{
    /// <summary>Only before the login: whoever is logged in builds with the server.</summary>
    public static bool CanOfferStageMaker => IsValid && KyGameStatus.IsValid && KyGameStatus.Instance.user is null;

    private static OutgameDialogManager Dialogs => OutgameDialogManager.Instance;
    private static string StageMaker => Text(TX_HOME_STAGEMAKER_PLAY);

    /// <summary>False: the player wants it checked again. No value: the scene is changing to the stage maker.</summary>
    public IObservable<bool> CheckAvailable() => Streams.FromRoutine<bool>((observer, _) => CheckService(observer));

    /// <summary>Tells why the game can't be played now. The stream gives false when the player wants to try again, as above.</summary>
    public IObservable<bool> OfferStageMaker(string reason) => Streams.FromRoutine<bool>((observer, _) => Tell(reason, observer));

    public void OpenStageMaker()
    {
        MainContentViewManager.Instance.SetBlocking(true);
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.StageMaker, isShowTips: false);
    }

    private static string Text(SystemTextMaster.SystemTextId id) => SystemTextMaster.GetText(id);

    private IEnumerator CheckService(IObserver<bool> observer)
    {
        if (Application.Network == Reachability.None)
        {
            yield return Tell(Text(TX_HOME_SAVE_LINK_NO_LOGIN_CONNECTION_FAIL), observer);
            yield break;
        }
        ORVResult? result = null;
        KyOrvServicePropertiesLoader.LoadServiceProperties(answer => result = answer);
        while (result is null) yield return null;

        ORVServiceProperties service = KyOrvManager.GetORVState();
        string? Address(string key) => service.GetLaunchingInfo().GetValueOrDefault(key) as string;
        switch (result.IsSuccess() ? service.GetLaunchingState() : (ORVServiceProperties.ORVLaunchingState?)null)
        {
            case ORV_LAUNCHINGSTATE_OK:
                observer.OnNext(true);
                break;
            case ORV_LAUNCHINGSTATE_GAME_INSPECTION or ORV_LAUNCHINGSTATE_PLATFORM_INSPECTION when Address("maintenanceInfoUrl") is { } details:
                yield return TellMaintenance(details, observer);
                break;
            case ORV_LAUNCHINGSTATE_CLIENT_VERSION_FAIL when Address("downloadUrl") is { } download:
                yield return TellUpdate(download, observer);
                break;
            default:
                yield return Tell($"{Text(TX_HOME_SAVE_LINK_GUEST_NO_LOGIN00)}\n[code:{result.GetCode()}]", observer);
                break;
        }
    }

    private IEnumerator Tell(string reason, IObserver<bool> observer) =>
        Ask(build => Dialogs.ShowConfirmCancelDialog(Text(Check), reason, null, Text(Retry), StageMaker, build), observer);

    private IEnumerator TellMaintenance(string address, IObserver<bool> observer) => Ask(
        build => Dialogs.ShowThreeChoicesDialog(
            Text(Check),
            Text(TX_HOME_STAGEMAKER_MAINTENANCE),
            StageMaker,
            build,
            Text(Retry),
            null,
            Text(TX_COMMON_DETAIL),
            () => KyOrvUtility.LaunchWebView(address, "Maintenance")),
        observer);

    private IEnumerator TellUpdate(string address, IObserver<bool> observer) => Ask(
        build => Dialogs.ShowConfirmCancelDialog(
            Text(Check),
            Text(TX_HOME_STAGEMAKER_UPDATE_REQUIRED),
            () => Application.Machine.OpenAddress(address),
            Text(TX_HOME_STAGEMAKER_UPDATE_NOW),
            StageMaker,
            build),
        observer);

    /// <summary>Every answer but the stage maker, the back key too, leads to another check.</summary>
    /// <param name="show">gets what the stage maker's button does</param>
    private IEnumerator Ask(Action<Action> show, IObserver<bool> observer)
    {
        bool wantsToBuild = false;
        show(() => wantsToBuild = true);
        while (Dialogs.IsOpenedModalDialog()) yield return null;
        if (wantsToBuild) OpenStageMaker();
        else observer.OnNext(false);
    }
}
