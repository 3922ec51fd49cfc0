/*
 * Static requests reach the single instance, where m_state keeps a linking and a Facebook logout
 * from running side by side. The logout is a routine: it asks the player, blocks the home, calls
 * the SDK's Logout with this object as listener, and looks at m_logoutState each frame until
 * OnLogout has set it. Then it shows the outcome, calls back, and on success makes the login a
 * guest's and returns to the Main scene. Clear ends the routines and lifts the block.
 */
using System.Collections;
using Main.CacheData;
using Main.Common;
using Network.WebSocket;

namespace Vandrix;

/// <summary>
/// Links the guest's account to Google, from the first question to the last dialog, and signs out of Facebook. One of these at a time.
/// </summary>
public partial class KyIdpMappingController : Singleton<KyIdpMappingController>, ORVCore.ORVLogoutCB
{
    /// <summary>
    /// m_state covers linking and logout alike, and only Running refuses a new request;
    /// m_logoutState follows nothing but the SDK's answer.
    /// </summary>
    private EState m_state, m_logoutState;
    private ORVResult? m_logoutResult;
    private Routine? m_crtnMapping, m_crtnFacebookLogout;

    /// <summary>The home's input is blocked and its loading mark shown, on this controller's account.</summary>
    private bool m_isBlocking;

    public enum EState { None, Running, Complete, AlreadyMapped }

    /// <param name="aCallback">gets the result and the SDK's code</param>
    /// <returns>false when no linking starts, and so the callback never comes</returns>
    public static bool RequestMapping(EIdpMappingContext aContext, Action<EOrvMappingResult, int> aCallback) =>
        IsValid && Instance.StartMapping(aContext, aCallback);

    public static void RequestFacebookLogout(Action<EOrvMappingResult> aCallback)
    {
        // Without an instance, or while something runs, the request is dropped in silence and its
        // callback never comes.
        if (!IsValid || Instance.m_state == EState.Running) return;
        Instance.m_state = EState.Running;
        Instance.m_crtnFacebookLogout = Instance.StartRoutine(Instance.LogOutOfFacebook(aCallback));
    }

    /// <summary>Forgets a linking that was begun. Its callback never comes.</summary>
    public static void Clear()
    {
        if (IsValid) Instance.Stop();
    }

    /// <summary>
    /// Only stores the answer; LogOutOfFacebook picks it up at its next look.
    /// </summary>
    public virtual void OnLogout(ORVResult result) => (m_logoutResult, m_logoutState) = (result, EState.Complete);

    protected virtual bool StartMapping(EIdpMappingContext context, Action<EOrvMappingResult, int> callback)
    {
        if (m_state == EState.Running) return false;
        m_state = EState.Running;
        Map(context, callback, isOverride: false);
        return true;
    }

    private static void ChangeToHome()
    {
        KyGameStatus.Instance.user = null;
        ObservableUserData.Clear();
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isShowTips: false);
    }

    private void Stop()
    {
        m_state = EState.None;
        StopRoutine(m_crtnMapping);
        StopRoutine(m_crtnFacebookLogout);
        // Lifts only a block that this controller has set, since SetBlocking ignores a value it
        // already holds.
        SetBlocking(false);
        KyIdpMappingGuiConfirmDialog.Close();
    }

    private void SetBlocking(bool isBlocking)
    {
        if (m_isBlocking == isBlocking) return;
        m_isBlocking = isBlocking;
        MainContentViewManager.Instance.SetBlocking(isBlocking);
        ObservableSocketUI.Instance.Loading(isBlocking);
    }

    private IEnumerator LogOutOfFacebook(Action<EOrvMappingResult> callback)
    {
        bool? answer = null;
        KyIdpFacebookLogoutConfirmDialog.OpenIdpFacebookLogoutConfirm(isConfirmed => answer = isConfirmed);
        while (answer is null) yield return null;
        if (answer is false)
        {
            // Set before the callback, so that the callback may itself make a new request.
            m_state = EState.Complete;
            callback(EOrvMappingResult.CANCELED);
            yield break;
        }
        SetBlocking(true);
        (m_logoutResult, m_logoutState) = (null, EState.Running);
        // The fields are reset before this call, so an answer that comes within Logout is not
        // overwritten.
        ORVCore.GetInstance()!.Logout(this);
        while (m_logoutState == EState.Running || !KyIdpMappingGuiConfirmDialog.IsClose()) yield return null;
        SetBlocking(false);

        bool isSuccess = m_logoutResult!.IsSuccess();
        bool isRead = false;
        if (isSuccess) KyIdpFacebookLogoutConfirmDialog.OpenIdpFacebookLogoutSuccess(() => isRead = true);
        else KyIdpFacebookLogoutConfirmDialog.OpenIdpFacebookLogoutFail(() => isRead = true);
        while (!isRead) yield return null;
        m_logoutResult = null;
        m_logoutState = EState.None;
        m_state = EState.Complete;
        callback(isSuccess ? EOrvMappingResult.SUCCESS : EOrvMappingResult.ERROR);
        // A failed logout leaves the login type and the scene as they are.
        if (!isSuccess) yield break;
        KyOrvManager.ChangeOrvLoginTypeGuest();
        ChangeToHome();
    }
}
