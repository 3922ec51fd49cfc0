/*
 * Shows one dialog in three roles: the question whether to sign out, and the notices of success
 * and failure. Each opener keeps its callback in a field and calls Ask, which records the role in
 * m_state and sets texts and buttons. When a button is pressed, that state decides which callback
 * runs.
 */
using static Vandrix.SystemTextMaster.SystemTextId;

namespace Vandrix;

/// <summary>Asks whether to sign out of Facebook, and tells what came of it.</summary>
public sealed class KyIdpFacebookLogoutConfirmDialog : LinkingDialog<KyIdpFacebookLogoutConfirmDialog>
{
    public Button m_btnCancel = null!, m_btnOkFacebook = null!;

    private Action<bool>? m_cbLogoutConfirm;
    private Action? m_cbMappingSuccess, m_cbMappingFail;
    private EState m_state;

    public enum EState { None, LogoutConfirm, LogoutSuccess, LogoutFailed }

    /// <summary>
    /// False means that nothing was shown and the callback was not kept, so the caller must go on
    /// without an answer.
    /// </summary>
    public static bool OpenIdpFacebookLogoutConfirm(Action<bool> aCallback)
    {
        if (!IsValid) return false;
        Instance.m_cbLogoutConfirm = aCallback;
        return Instance.Ask(EState.LogoutConfirm, TX_HOME_FACEBOOK_LOGOUT_TEXT00, TX_HOME_FACEBOOK_LOGOUT_TEXT01);
    }

    public static bool OpenIdpFacebookLogoutSuccess(Action aCallback)
    {
        if (!IsValid) return false;
        Instance.m_cbMappingSuccess = aCallback;
        return Instance.Ask(EState.LogoutSuccess, Complete, TX_HOME_FACEBOOK_LOGOUT_TEXT02);
    }

    public static bool OpenIdpFacebookLogoutFail(Action aCallback)
    {
        if (!IsValid) return false;
        Instance.m_cbMappingFail = aCallback;
        return Instance.Ask(EState.LogoutFailed, Failed, TX_HOME_FACEBOOK_LOGOUT_TEXT03);
    }

    public static void Close()
    {
        if (IsValid) Instance.Leave();
    }

    public static bool IsClose() => IsValid;

    public void OnCancel()
    {
        // A notice has nothing to cancel: it stays open until OK is pressed.
        if (m_state != EState.LogoutConfirm) return;
        Leave();
        Answer(ref m_cbLogoutConfirm, false);
    }

    public void OnOk()
    {
        // The role is read after leaving, so m_state must survive Leave or no callback would run.
        Leave();
        if (m_state == EState.LogoutConfirm) Answer(ref m_cbLogoutConfirm, true);
        else if (m_state == EState.LogoutSuccess) m_cbMappingSuccess?.Invoke();
        else if (m_state == EState.LogoutFailed) m_cbMappingFail?.Invoke();
    }

    protected override void StartStep() => ShowButtons(isQuestion: true);

    private bool Ask(EState state, SystemTextMaster.SystemTextId title, SystemTextMaster.SystemTextId detail)
    {
        m_state = state;
        ShowButtons(state == EState.LogoutConfirm);
        if (state != EState.LogoutConfirm) m_txtOk.Text = Text(Okay);
        Show(Text(title), Text(detail));
        return true;
    }

    /// <summary>
    /// One of the two OK buttons is active at a time: m_btnOkFacebook together with Cancel for the
    /// question, m_btnOk alone for a notice.
    /// </summary>
    private void ShowButtons(bool isQuestion)
    {
        m_btnCancel.SceneObject.SetActive(isQuestion);
        m_btnOkFacebook.SceneObject.SetActive(isQuestion);
        m_btnOk.SceneObject.SetActive(!isQuestion);
    }
}
