using System.Reactive;
using System.Reactive.Linq;
using Main.Windows;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.SignUp;

// For the player who has had an account before, or wants this one linked.
public sealed partial class SignUpControl
{
    public Button btnTakeover = null!, btnDataRescue = null!;

    private bool isMappingDialog;

    public void OpenMapping() => Link(KyLoginManager.MappingAccount);

    public void OpenMappingAtTakeover()
    {
        signUp00.SetActive(false);
        Link(KyLoginManager.MappingAccountAtTakeover);
    }

    /// <summary>One value when a player who waits for lost data has said twice that they give it up.</summary>
    public IObservable<Unit> WarnToCancelAccountSalvageAsObservable() => Warn(TX_MAIN_SIGNUP_ROOT_UI_DATARESCUE_NEWGAME_WARNING_01)
        .SelectMany(static _ => Warn(TX_MAIN_SIGNUP_ROOT_UI_DATARESCUE_NEWGAME_WARNING_02))
        .SelectMany(static _ => OutgameDialogManager.Instance.ShowInfomationDialogAsObservable(
            Text(TX_HOME_COMMON_CONFIRM), Text(TX_MAIN_SIGNUP_ROOT_UI_DATARESCUE_NEWGAME_REBOOT), null, Text(TX_HOME_COMMON_CONFIRM)))
        .Take(1);

    /// <summary>Begins again as a new guest of the platform.</summary>
    public void ChangeSnoWithReboot()
    {
        if (!KyGameStatus.Instance.UseOrv) return;
        MainControl.Instance.ORVLogout(static () =>
        {
            KyGameStatus.Instance.ResetUserData();
            KySceneManager.Instance.ChangeSceneWithCloseTransitionWhite(KySceneNameDefine.Main, isShowTips: false);
        });
    }

    private static IObservable<bool> Warn(TEXT_ID_MAIN message) => OutgameDialogManager.Instance.ShowConfirmCancelDialogAsObservable(
        Text(TX_HOME_COMMON_WARN),
        Text(message),
        Text(TX_MAIN_SIGNUP_ROOT_UI_DATARESCUE_NEWGAME_APPROVAL),
        Text(TX_HOME_COMMON_RETURN),
        handleBackButtonOnBlocking: false).Where(static isConfirmed => isConfirmed);

    private static void OpenDataRescue() => WindowsManager.Instance.Show<DataRescueAgreementDialog>();

    private void OpenTakeover() =>
        WindowsManager.Instance.Show<KyConfigMenuTransferNotice, TransferContext>(
            new TransferContext(IsFromSignUp: true, OpenMappingAtTakeover));

    private void Agree()
    {
        if (!KyGameStatus.Instance.IsSalvageAccount)
        {
            GoToCreateAccountView();
            return;
        }
        WarnToCancelAccountSalvageAsObservable().Subscribe(_ =>
        {
            ChangeSnoWithReboot();
            KyGameStatus.Instance.ToCreateAccountViewDirectly = true;
        }).BindTo(this);
    }

    private void Link(Action<Action<EOrvMappingResult, bool, int>> ask)
    {
        isMappingDialog = KyOrvManager.IsGuestLogin();
        ask((result, isSuccess, _) =>
        {
            isMappingDialog = false;
            if (!isSuccess && result == EOrvMappingResult.ERROR) KyIdpMappingGuiConfirmDialog.OpenIdpMappingFail(() => Link(ask));
        });
    }
}
