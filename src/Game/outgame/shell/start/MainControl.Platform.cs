/*
 * Logs the player in at the platform and hands the member number to the game server's login.
 * LogInAtPlatform begins, and the platform's answer comes to OnOrvLogin. From there a success goes
 * on to LoginRequest, and a failure leads to a silent retry, a check of the service or a dialog.
 * These come back to realLogin, unless the player leaves for the stage maker.
 */
using System.Collections;
using static Vandrix.SystemTextMaster.SystemTextId;
using TextId = Vandrix.SystemTextMaster.SystemTextId;

namespace Main;

// The first half of the way in: who the player is, as the platform tells.
public sealed partial class MainControl
{
    /// <summary>An error of the platform that usually passes at the second try.</summary>
    private const int PassingError = unchecked((int)0x8100D001);

    /// <summary>
    /// Allows one silent retry until a login succeeds. The first PassingError finds 0, makes it 1
    /// and logs in again; the second finds 1 and is told to the player. Only a success sets it back
    /// to 0, not a retry by the player.
    /// </summary>
    private int m_orvRetryCount;

    public void orvLogin() => KyLoginManager.Login(OnOrvLogin);

    public void realLogin()
    {
        KyIdpMappingController.Clear();
        orvLogin();
    }

    public void ORVLogout(Action? onLogoutFinished)
    {
        // The two calls below do not wait for onLogoutFinished, so the callback must not count on
        // the old login type.
        KyOrvManager.Logout(onLogoutFinished);
        KyOrvManager.ClearLoginState();
        KyOrvManager.ChangeOrvLoginTypeGuest();
    }

    private static string Text(TextId id) => SystemTextMaster.GetText(id);

    /// <summary>
    /// Null means that the code has no text of its own, and TellLoginError then decides by the type
    /// of login. For example, 4098 gives the timeout text.
    /// </summary>
    private static TextId? ReasonOf(int errorCode) => errorCode switch
    {
        4097 => TX_HOME_SAVE_LINK_NO_LOGIN_CONNECTION_FAIL,
        4098 => TX_HOME_SAVE_LINK_NO_LOGIN_TIMEOUT,
        16389 => TX_HOME_SAVE_LINK_NO_LOGIN00,
        65537 => TX_HOME_SAVE_LINK_NO_LOGIN_AUTH_ERROR,
        _ => null,
    };

    private void LogInAtPlatform()
    {
        KyGameStatus.Instance.UseOrv = true;
        if (KySave.LoadIsShowGameCenterLogin() && KyOrvData.LoadLoginType() == EOrvLoginType.Google)
        {
            // Cleared before the question is asked, so it is not repeated at the next start. Yes
            // keeps the account and logs in, no goes on as a new guest.
            KySave.SaveIsShowGameCenterLogin(false);
            AskAboutAccount(TX_HOME_SAVE_LINK_NO_LOGIN02, realLogin, reset);
        }
        else realLogin();
    }

    private void OnOrvLogin(bool aIsSuccess, int errorCode, ORVCore.ORVOAuthProviderType type)
    {
        // The answer can come after the scene has been left; the engine then compares the
        // destroyed object as equal to null.
        if (this == null) return;
        if (aIsSuccess) m_orvRetryCount = 0;
        // Maintenance stops even a login that succeeded, while a needed update is looked at only
        // after a failure.
        if (KyOrvManager.IsOrvMaintenance() || (!aIsSuccess && KyOrvManager.IsNeedClientUpdate()))
            LogInAfter(GameAvailableChecker.Instance.CheckAvailable());
        else if (aIsSuccess) LoginRequest($"{KyOrvManager.GetMemberNo()}");
        else if (errorCode == PassingError && m_orvRetryCount++ == 0) realLogin();
        else TellLoginError(errorCode, type);
    }

    private void TellLoginError(int errorCode, ORVCore.ORVOAuthProviderType type)
    {
        string code = $"\n(code:{errorCode})";
        // The order matters: a folder that can't be written to is told before the code's own
        // reason. Only the last branch offers a reset, and no guest gets there.
        if (!SafeFile.CanWriteIn(Application.DataFolder)) Tell(CantStoreAssetBundle);
        else if (ReasonOf(errorCode) is { } reason) Tell(reason);
        else if (type == ORVCore.ORVOAuthProviderType.GUEST) Tell(TX_HOME_SAVE_LINK_GUEST_NO_LOGIN00);
        else Ask(Text(TX_HOME_SAVE_LINK_NO_LOGIN00) + code, Retry, realLogin, OfferReset);

        void Tell(TextId text) => LogInAfter(GameAvailableChecker.Instance.OfferStageMaker(Text(text) + code));
    }

    /// <summary>Unless the player goes to build instead.</summary>
    private void LogInAfter(IObservable<bool> check) => check.Subscribe(_ => realLogin()).BindTo(this);

    /// <summary>
    /// The account is given up only after two times yes. A no to either question logs in again with
    /// the saved one.
    /// </summary>
    private void OfferReset() =>
        AskAboutAccount(TX_HOME_SAVE_LINK_NO_LOGIN01, () => AskAboutAccount(TX_HOME_OVERRIDE_WARNING, reset, realLogin), realLogin);

    /// <summary>The next login is that of a new guest.</summary>
    private void reset()
    {
        KyOrvData.ResetOrvLoginType();
        KyGameStatus.Instance.user = null;
        realLogin();
    }

    private void AskAboutAccount(TextId message, Action yes, Action no) => Ask(Text(message), TX_HOME_SAVE_LINK_NO_LOGIN_BUTTON00, yes, no);

    private void Ask(string message, TextId yesName, Action yes, Action no) => StartRoutine(Asking(message, yesName, yes, no));

    /// <summary>The back key is no answer, since "no" can give up the saved login: it starts the login again.</summary>
    private IEnumerator Asking(string message, TextId yesName, Action yes, Action no)
    {
        // The buttons only note the next step, which runs when the dialog has closed. Run at once,
        // OfferReset would open its own dialog while this routine still waits for all modal
        // dialogs to close.
        Action next = realLogin;
        OutgameDialogManager dialogs = OutgameDialogManager.Instance;
        dialogs.ShowConfirmCancelDialog(
            Text(Check), message, () => next = yes, Text(yesName), Text(TX_HOME_SAVE_LINK_NO_LOGIN_BUTTON01), () => next = no);
        while (dialogs.IsOpenedModalDialog()) yield return null;
        next();
    }
}
