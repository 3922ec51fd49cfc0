using System.Collections;
using static Vandrix.SystemTextMaster;

namespace Vandrix;

/// <summary>
/// Where the game signs the player in at the platform, renews that session and has the account linked. The game server comes after it.
/// </summary>
public sealed class KyLoginManager : Singleton<KyLoginManager>
{
    private Action<bool, int, ORVCore.ORVOAuthProviderType>? m_cbLogin;

    /// <summary>Counts the logins that were asked of the SDK: only the newest is answered.</summary>
    private int m_attempt;

    /// <summary>Needs the SDK's core. A session that is up is renewed instead, which only the home scene hears of.</summary>
    /// <param name="aCallback">gets success, the error's code and the provider; it replaces one that still waits</param>
    public static void Login(Action<bool, int, ORVCore.ORVOAuthProviderType>? aCallback)
    {
        Instance.m_cbLogin = aCallback;
        KyOrvData.LoadLoginType();      // repairs the saved type, or drops one that is lost: then this is a first login
        if (KyOrvManager.IsFirstTime()) KyOrvManager.ChangeOrvLoginTypeGuest();
        Instance.StartRoutine(Instance.LogIn());
    }

    /// <summary>
    /// Calls back when the session is good. After each failure the player is asked to try again; there is no other way out.
    /// </summary>
    /// <param name="aIsForceResume">also when no renewal has failed or is under way</param>
    public static void Resume(bool aIsForceResume, Action? aCallback)
    {
        if (!aIsForceResume && !KyOrvManager.IsOrvResumeAvailable()) KyOrvUtility.ExecAction(aCallback);
        else KyOrvManager.Resume(isSuccess =>
        {
            if (isSuccess) KyOrvUtility.ExecAction(aCallback);
            else OutgameDialogManager.Instance
                .ShowConfirmDialog2AsObservable(
                    GetText(SystemTextId.Check),
                    GetText(SystemTextId.TX_HOME_RESUME_FAILED),
                    GetText(SystemTextId.TX_HOME_SAVE_LINK_NO_LOGIN_BUTTON00))
                .Subscribe(_ => Resume(aIsForceResume, aCallback));
        });
    }

    /// <summary>
    /// At the sign-up, and only for a guest: others are never called back. Success is not told either; the session is renewed.
    /// </summary>
    /// <param name="aCallback">gets the result, whether the account is linked now, and the SDK's code</param>
    public static void MappingAccount(Action<EOrvMappingResult, bool, int>? aCallback)
    {
        if (KyOrvManager.IsGuestLogin()) Instance.StartRoutine(Instance.Map(EIdpMappingContext.FirstLogin, aCallback));
    }

    /// <summary>In the settings, and only for a guest: others are never called back.</summary>
    public static void MappingAccountAtSetting(Action<EOrvMappingResult, bool, int>? aCallback)
    {
        if (KyOrvManager.IsGuestLogin()) Instance.StartRoutine(Instance.Map(EIdpMappingContext.Option, aCallback));
    }

    /// <summary>
    /// After an account was taken over. Only failures are told; otherwise the home scene starts again, with that account.
    /// </summary>
    public static void MappingAccountAtTakeover(Action<EOrvMappingResult, bool, int>? aCallback) =>
        Instance.StartRoutine(Instance.Map(EIdpMappingContext.FirstLoginTakeover, aCallback));

    private IEnumerator LogIn()
    {
        yield return null;
        if (!KyOrvManager.IsOrvNotLogin() && !KyOrvManager.IsOrvMaintenance() && !KyOrvManager.IsNeedClientUpdate())
        {
            Resume(true, () => EndLogin(true, 0, KyOrvManager.LoadORVOAuthProviderType()));
            yield break;
        }
        int attempt = ++m_attempt;
        (bool IsSuccess, int Code, ORVCore.ORVOAuthProviderType Provider)? answer = null;
        KyOrvManager.Login((isSuccess, code, provider) => answer = (isSuccess, code, provider));
        while (answer is null && attempt == m_attempt) yield return null;
        if (answer is { } ended) EndLogin(ended.IsSuccess, ended.Code, ended.Provider);
    }

    private void EndLogin(bool isSuccess, int code, ORVCore.ORVOAuthProviderType provider)
    {
        (var callback, m_cbLogin) = (m_cbLogin, null);
        KyOrvUtility.ExecAction(callback, isSuccess, code, provider);
    }

    /// <summary>A linking that cannot start ends with <see cref="EOrvMappingResult.NONE"/>.</summary>
    private IEnumerator Map(EIdpMappingContext context, Action<EOrvMappingResult, bool, int>? callback)
    {
        yield return null;
        (EOrvMappingResult Result, int Code)? answer = null;
        bool isRunning = KyIdpMappingController.RequestMapping(context, (result, code) => answer = (result, code));
        while (isRunning && answer is null) yield return null;

        (EOrvMappingResult result, int code) = answer.GetValueOrDefault();
        switch (context, result)
        {
            case (EIdpMappingContext.FirstLogin, EOrvMappingResult.SUCCESS):
                StartRoutine(LogIn());
                break;
            case (EIdpMappingContext.FirstLoginTakeover, not EOrvMappingResult.ERROR):
                KyGameStatus.Instance.user = null;
                KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, false);
                break;
            case (_, EOrvMappingResult.SUCCESS or EOrvMappingResult.CANCELED or EOrvMappingResult.ERROR):
                KyOrvUtility.ExecAction(callback, result, result == EOrvMappingResult.SUCCESS, code);
                break;
            default:
                KyOrvUtility.ExecAction(callback, EOrvMappingResult.NONE, false, code);
                break;
        }
    }
}
