using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.Common;
using static Vandrix.ORVServiceProperties.ORVLaunchingState;
using static Vandrix.SystemTextMaster.SystemTextId;

namespace Main;

/// <summary>Finds out whether the online game can be played now. If not, it offers the stage maker, which needs no server.</summary>
public sealed class GameAvailableChecker : Singleton<GameAvailableChecker>
{
    /// <summary>False: the player wants it checked again. No value: the scene is changing to the stage maker.</summary>
    public IObservable<bool> CheckAvailable() => Observable.Create<bool>(observer =>
    {
        var check = new Checking(observer);
        if (Application.Network == Reachability.None) check.Tell(Text(TX_HOME_SAVE_LINK_NO_LOGIN_CONNECTION_FAIL));
        else KyOrvServicePropertiesLoader.LoadServiceProperties(check.OnLoaded);
        return Disposable.Empty;
    });

    private static string Text(SystemTextMaster.SystemTextId id) => SystemTextMaster.GetText(id);

    private sealed class Checking(IObserver<bool> observer)
    {
        private static OutgameDialogManager Dialogs => OutgameDialogManager.Instance;
        private static string StageMaker => Text(TX_HOME_STAGEMAKER_PLAY);

        public void Tell(string reason) =>
            Dialogs.ShowConfirmCancelDialog(Text(Check), reason, Again, Text(Retry), StageMaker, OpenStageMaker);

        public void OnLoaded(ORVResult result)
        {
            ORVServiceProperties service = KyOrvManager.GetORVState();
            string? Address(string key) => service.GetLaunchingInfo().GetValueOrDefault(key) as string;
            switch (result.IsSuccess() ? service.GetLaunchingState() : (ORVServiceProperties.ORVLaunchingState?)null)
            {
                case ORV_LAUNCHINGSTATE_OK:
                    Answer(true);
                    break;
                case ORV_LAUNCHINGSTATE_GAME_INSPECTION or ORV_LAUNCHINGSTATE_PLATFORM_INSPECTION when Address("maintenanceInfoUrl") is { } details:
                    TellMaintenance(details);
                    break;
                case ORV_LAUNCHINGSTATE_CLIENT_VERSION_FAIL when Address("downloadUrl") is { } download:
                    TellUpdate(download);
                    break;
                default:
                    Tell($"{Text(TX_HOME_SAVE_LINK_GUEST_NO_LOGIN00)}\n[code:{result.GetCode()}]");
                    break;
            }
        }

        private void TellMaintenance(string address)
        {
            void ShowDetails()
            {
                KyOrvUtility.LaunchWebView(address, "Maintenance");
                Again();
            }

            Dialogs.ShowThreeChoicesDialog(
                Text(Check),
                Text(TX_HOME_STAGEMAKER_MAINTENANCE),
                StageMaker,
                OpenStageMaker,
                Text(Retry),
                Again,
                Text(TX_COMMON_DETAIL),
                ShowDetails);
        }

        private void TellUpdate(string address)
        {
            void Update()
            {
                Application.Machine.OpenAddress(address);
                Again();
            }

            Dialogs.ShowConfirmCancelDialog(
                Text(Check),
                Text(TX_HOME_STAGEMAKER_UPDATE_REQUIRED),
                Update,
                Text(TX_HOME_STAGEMAKER_UPDATE_NOW),
                StageMaker,
                OpenStageMaker);
        }

        private void Again() => Answer(false);

        private void Answer(bool isAvailable)
        {
            observer.OnNext(isAvailable);
            observer.OnCompleted();
        }

        private void OpenStageMaker()
        {
            MainContentViewManager.Instance.SetBlocking(true);
            KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.StageMaker, isShowTips: false);
            observer.OnCompleted();
        }
    }
}
