using static Vandrix.ORVCore;
using static Vandrix.ORVServiceProperties;

namespace Vandrix;

/// <summary>
/// The game's view of the login at the platform: how far it is, and who waits for it. One callback of each kind waits; a new
/// request replaces it.
/// </summary>
public sealed partial class KyOrvManager : Singleton<KyOrvManager>, ORVLoginCB, ORVReMappingAndMemberNoCB, ORVLogoutCB
{
    public enum EOrvLoginState { Init, LoginRunning, LoginSucceeded, LoginFailed, ResumeRunning, ResumeSucceeded, ResumeFailed }

    private Action? onLogoutFinished;
    private Action<bool, int, ORVOAuthProviderType>? m_cbLogin;
    private Action<bool>? m_cbResume;
    private ORVOAuthProviderType m_loginType;
    private EOrvLoginState m_orvLoginState;
    private Action<EOrvMappingResult, int, long>? m_cbMapping;

    private static bool HasNetwork => Application.Network != Reachability.None;

    /// <summary>For the game server, never for a log. Empty while nobody is signed in.</summary>
    public static string GetTicket() => IsLoggedIn ? Ticket ?? "" : "";

    /// <summary>0 while nobody is signed in.</summary>
    public static long GetMemberNo() => IsValid && IsLoggedIn ? MemberNo : 0;

    public static bool IsFirstTime() => !KyOrvData.IsExistsOrvLoginType();
    public static bool IsGuestLogin() => KyOrvData.IsGuestLogin();
    public static void ChangeOrvLoginTypeGuest() => KyOrvData.SaveLoginType(EOrvLoginType.Guest);
    public static ORVOAuthProviderType LoadORVOAuthProviderType() =>
        KyOrvData.LoadLoginType() == EOrvLoginType.Google ? ORVOAuthProviderType.GOOGLE : ORVOAuthProviderType.GUEST;

    /// <summary>Needs the SDK's core.</summary>
    public static ORVServiceProperties GetORVState() => GetInstance()!.GetServiceProperties();
    public static bool IsOrvMaintenance() => IsLaunchingState(ORVLaunchingState.ORV_LAUNCHINGSTATE_GAME_INSPECTION);
    public static bool IsNeedClientUpdate() => IsLaunchingState(ORVLaunchingState.ORV_LAUNCHINGSTATE_CLIENT_VERSION_FAIL);

    public static bool IsOrvNotLogin() =>
        Instance.m_orvLoginState is EOrvLoginState.Init or EOrvLoginState.LoginRunning or EOrvLoginState.LoginFailed;

    /// <summary>The last renewal has failed, or is not over.</summary>
    public static bool IsOrvResumeAvailable() => Instance.m_orvLoginState is EOrvLoginState.ResumeFailed or EOrvLoginState.ResumeRunning;
    public static void ClearLoginState() => Instance.m_orvLoginState = EOrvLoginState.Init;

    /// <summary>Signs in with the saved type. Never answers within the call.</summary>
    /// <param name="aCallback">
    /// gets success, the error's code and the provider that was tried; the code is 0 when the SDK could not be asked
    /// </param>
    public static void Login(Action<bool, int, ORVOAuthProviderType>? aCallback)
    {
        switch (KyOrvData.LoadLoginType())
        {
            case EOrvLoginType.Guest: Instance.StartLogin(ORVOAuthProviderType.GUEST, aCallback); break;
            case EOrvLoginType.Google: Instance.StartLogin(ORVOAuthProviderType.GOOGLE, aCallback); break;
            default:
                KyRoutineCommon.CallWaitForOneFrame(() => KyOrvUtility.ExecAction(aCallback, false, 0, ORVOAuthProviderType.GUEST));
                break;
        }
    }

    /// <summary>Renews the session. Only the home scene is told how that went.</summary>
    /// <param name="aCallback">null: whoever waits for a renewal already gets this one's result</param>
    public static void Resume(Action<bool>? aCallback)
    {
        KyOrvManager manager = Instance;
        manager.m_cbResume = aCallback ?? manager.m_cbResume;
        if (HasNetwork && GetInstance() is { } core)
        {
            manager.m_orvLoginState = EOrvLoginState.ResumeRunning;
            core.Login(useManualLogin: false, manager);
        }
        else manager.EndResume(false);
    }

    public static void Logout(Action? onLogoutFinished)
    {
        Instance.onLogoutFinished = onLogoutFinished;
        if (GetInstance() is { } core) core.Logout(Instance);
        else KyRoutineCommon.CallWaitForOneFrame(() => KyOrvUtility.ExecAction(onLogoutFinished));
    }

    /// <summary>The SDK's answer to a login and to a renewal.</summary>
    public void OnLogin(ORVResult result, bool isPlayable)
    {
        if (!result.IsSuccess()) LogFailure(m_orvLoginState, result);
        if (m_orvLoginState == EOrvLoginState.ResumeRunning) EndResume(result.IsSuccess());
        else if (m_orvLoginState == EOrvLoginState.LoginRunning)
        {
            m_orvLoginState = result.IsSuccess() ? EOrvLoginState.LoginSucceeded : EOrvLoginState.LoginFailed;
            if (result.IsSuccess()) Preferences.SetString("LoginType", $"{GetInstance()!.GetLoginType()}");
            EndLogin(result.IsSuccess(), result.GetCode(), m_loginType);
        }
    }

    public void OnLogout(ORVResult result)
    {
        Log.Info(result.ToString());
        KyOrvUtility.ExecAction(onLogoutFinished);
    }

    protected override void PauseStep(bool isPaused)
    {
        if (!isPaused && GetInstance() is not null && !IsOrvNotLogin()) Resume(null);
    }

    private static bool IsLaunchingState(ORVLaunchingState state) =>
        GetInstance() is not null && GetORVState().GetLaunchingState() == state;

    private static void LogFailure(object during, ORVResult result) =>
        Log.Warning(
            ORVExampleUtil.GetDisplayCallbackResult("Platform failure", during, false)
                + ORVExampleUtil.GetDisplayORVResult(result).TrimEnd());

    private void StartLogin(ORVOAuthProviderType provider, Action<bool, int, ORVOAuthProviderType>? callback)
    {
        m_cbLogin = callback;
        if (GetInstance() is not { } core) KyRoutineCommon.CallWaitForOneFrame(() => EndLogin(false, 0, provider));
        else if (!HasNetwork)
        {
            m_orvLoginState = EOrvLoginState.LoginFailed;
            KyRoutineCommon.CallWaitForOneFrame(() => EndLogin(false, ORVResult.ORVResultCode.ORV_RESULT_CODE_CONNECTION_FAIL, provider));
        }
        else
        {
            (m_loginType, m_orvLoginState) = (provider, EOrvLoginState.LoginRunning);
            core.Login(provider, this);
        }
    }

    private void EndLogin(bool isSuccess, int code, ORVOAuthProviderType provider)
    {
        (var callback, m_cbLogin) = (m_cbLogin, null);
        KyOrvUtility.ExecAction(callback, isSuccess, code, provider);
    }

    private void EndResume(bool isSuccess)
    {
        m_orvLoginState = isSuccess ? EOrvLoginState.ResumeSucceeded : EOrvLoginState.ResumeFailed;
        (var callback, m_cbResume) = (m_cbResume, null);
        if (Scenes.Active.Name == KySceneNameDefine.Main) KyOrvUtility.ExecAction(callback, isSuccess);
    }
}
