/*
 * Leads one scene object through the steps of linking. Each opening stores its callback, then Ask
 * or AskWhich sets m_state, switches the parts and shows the dialog. The buttons and the back key
 * read m_state to tell which callback is meant, and Answer empties the field as it calls, so a
 * second press reaches nobody. Tapping a card leads to the confirm window, from which the player
 * goes back to the cards or gives the final answer. A callback still waiting is replaced by the
 * next opening that uses its field.
 */
using static Vandrix.SystemTextMaster.SystemTextId;
using static Vandrix.TEXT_ID_MAIN;
using TextId = Vandrix.SystemTextMaster.SystemTextId;

namespace Vandrix;

/// <summary>Asks whether to link the account, tells what came of it, and lets the player choose between two accounts.</summary>
public sealed class KyIdpMappingGuiConfirmDialog : LinkingDialog<KyIdpMappingGuiConfirmDialog>
{
    /// <summary>The last two stand on the cards of the two accounts.</summary>
    public Button m_btnCancel = null!, m_btnOkFacebook = null!, m_btnRevert = null!, m_btnOverride = null!;
    public SceneObject m_commonButtons = null!, m_commonWindow = null!;
    public KyIdpMappingLinkData m_linkDataList = null!;
    public KyIdpMappingLinkConfirmDoalog m_linkConfirmWindow = null!;

    private Action<bool>? m_cbMappingConfirm;
    private Action? m_cbMappingSuccess, m_cbMappingFail;
    private Action<EOrvMappingAlreadyAction>? m_cbMappingAlready;

    /// <summary>What was opened last, also after it has closed.</summary>
    private EState m_state;

    /// <summary>
    /// MappingAlready shows the two cards, MappingAlreadyConfirm the second question after one of
    /// them was tapped.
    /// </summary>
    public enum EState { None, MappingConfirm, MappingSuccess, MappingFailed, MappingAlready, MappingAlreadyConfirm }

    /// <summary>
    /// The callback gets true for OK, false for cancel or the back key.
    /// </summary>
    public static bool OpenIdpMappingConfirm(Action<bool> aCallback) => Open(dialog =>
    {
        dialog.m_cbMappingConfirm = aCallback;
        dialog.Ask(EState.MappingConfirm, TX_HOME_SAVE_LINK_TEXT00, TX_HOME_SAVE_LINK_TEXT01, TX_HOME_ACCOUNT_LINK_TITLE);
    });

    public static bool OpenIdpMappingSuccess(Action aCallback) => Open(dialog =>
    {
        dialog.m_cbMappingSuccess = aCallback;
        dialog.Ask(EState.MappingSuccess, Complete, TX_HOME_SAVE_LINK_TEXT02, Okay);
    });

    public static bool OpenIdpMappingFail(Action aCallback) => Open(dialog =>
    {
        dialog.m_cbMappingFail = aCallback;
        dialog.Ask(EState.MappingFailed, Failed, TX_HOME_SAVE_LINK_NA_TEXT00, Okay);
    });

    /// <summary>
    /// Borrows the state and the callback field of success, since it too has a single OK to wait
    /// for; only the texts differ.
    /// </summary>
    public static bool OpenIdpMappingGooglePermission(Action aCallback) => Open(dialog =>
    {
        dialog.m_cbMappingSuccess = aCallback;
        dialog.Ask(EState.MappingSuccess, Check, TX_HOME_SAVE_LINK_NO_AUTHORITY00, Okay);
    });

    /// <param name="aRevert">the account that is linked already</param>
    public static bool OpenIdpMappingAlready(
        KyIdpMappingLinkInfo aOverwrite, KyIdpMappingLinkInfo? aRevert, Action<EOrvMappingAlreadyAction> aCallback) => Open(dialog =>
    {
        dialog.m_cbMappingAlready = aCallback;
        dialog.AskWhich(aOverwrite, aRevert);
    });

    /// <summary>
    /// Leaves without an answer: a waiting callback is not called.
    /// </summary>
    public static void Close()
    {
        if (IsValid) Instance.Leave();
    }

    /// <summary>Whether it can be opened, since it closes at once.</summary>
    public static bool IsClose() => IsValid;

    /// <returns>false when the dialog is not open, and the press is for somebody else</returns>
    public static bool PressBackKey()
    {
        if (!IsValid || !Instance.IsShown) return false;
        switch (Instance.m_state)
        {
            case EState.MappingConfirm or EState.MappingAlready: Instance.OnCancel(); break;
            case EState.MappingSuccess or EState.MappingFailed: Instance.OnOk(); break;
            // Goes back to the cards, not out of the dialog: the window's cancel callback runs
            // AskWhich.
            case EState.MappingAlreadyConfirm: Instance.m_linkConfirmWindow.Cancel(); break;
        }
        return true;
    }

    public void OnCancel()
    {
        if (m_state is not (EState.MappingConfirm or EState.MappingAlready)) return;
        Leave();
        // Leave does not touch m_state, so it still tells which question was cancelled.
        if (m_state == EState.MappingConfirm) Answer(ref m_cbMappingConfirm, false);
        else Answer(ref m_cbMappingAlready, EOrvMappingAlreadyAction.CANCEL);
    }

    public void OnOk()
    {
        // On the cards and in the confirm window OK means nothing; a choice made there comes
        // through Choose.
        if (m_state is not (EState.MappingConfirm or EState.MappingSuccess or EState.MappingFailed)) return;
        Leave();
        if (m_state == EState.MappingConfirm) Answer(ref m_cbMappingConfirm, true);
        else if (m_state == EState.MappingSuccess) Answer(ref m_cbMappingSuccess);
        else Answer(ref m_cbMappingFail);
    }

    public void OnOverride() => Choose(EOrvMappingAlreadyAction.OVERRIDE);
    public void OnRevert() => Choose(EOrvMappingAlreadyAction.REVERT);

    protected override void StartStep()
    {
        m_btnOkFacebook.SceneObject.SetActive(false);
        m_btnOk.SceneObject.SetActive(true);
    }

    private static bool Open(Action<KyIdpMappingGuiConfirmDialog> fill)
    {
        // Without an instance fill does not run, so the callback is not stored and never comes.
        if (!IsValid) return false;
        fill(Instance);
        return true;
    }

    private void Choose(EOrvMappingAlreadyAction action)
    {
        Answer(ref m_cbMappingAlready, action);
        Leave();
    }

    private void Ask(EState state, TextId title, TextId detail, TextId ok)
    {
        m_state = state;
        m_txtOk.Text = Text(ok);
        ShowParts(hasCancel: state == EState.MappingConfirm, hasCards: false, isConfirming: false);
        Show(Text(title), Text(detail));
    }

    /// <summary>
    /// Also runs when the confirm window is cancelled. It leaves m_cbMappingAlready alone, so the
    /// caller waits on until an account is confirmed or the cards are cancelled.
    /// </summary>
    private void AskWhich(KyIdpMappingLinkInfo overwrite, KyIdpMappingLinkInfo? revert)
    {
        m_state = EState.MappingAlready;
        ShowParts(hasCancel: true, hasCards: true, isConfirming: false);
        m_linkDataList.SetData(overwrite, revert, () => Confirm(isOverwrite: true), () => Confirm(isOverwrite: false));
        Show(KyMasterDataText.GetText(TX_HOME_SAVE_LINK_SELECT_MSG), KyMasterDataText.GetText(TX_HOME_SAVE_LINK_SELECT_WARNING));

        // Tapping this device's card, for example, gives isOverwrite true: the window shows the
        // linked account, if there is one, as lost, and its button runs OnOverride, which answers
        // OVERRIDE.
        void Confirm(bool isOverwrite)
        {
            m_state = EState.MappingAlreadyConfirm;
            ShowParts(hasCancel: false, hasCards: false, isConfirming: true);
            m_linkConfirmWindow.SetData(
                isOverwrite, overwrite, revert, isOverwrite ? OnOverride : OnRevert, () => AskWhich(overwrite, revert));
            // Enter instead of Show: title and detail stay as they were, and as the dialog is
            // already shown, WayIn is not raised again.
            Enter();
        }
    }

    /// <summary>
    /// MappingConfirm gets OK and cancel, the other states of Ask get OK alone, the cards get
    /// cancel and their own two buttons, and confirming leaves only the confirm window. Each call
    /// sets all these parts, so nothing remains of the step before.
    /// </summary>
    private void ShowParts(bool hasCancel, bool hasCards, bool isConfirming)
    {
        m_btnOkFacebook.SceneObject.SetActive(false);
        m_btnCancel.SceneObject.SetActive(hasCancel);
        m_btnOk.SceneObject.SetActive(!hasCards && !isConfirming);
        m_btnRevert.SceneObject.SetActive(hasCards);
        m_btnOverride.SceneObject.SetActive(hasCards);
        m_commonButtons.SetActive(!hasCards && !isConfirming);
        m_commonWindow.SetActive(!isConfirming);
        m_linkDataList.SceneObject.SetActive(hasCards);
        m_linkConfirmWindow.SceneObject.SetActive(isConfirming);
    }
}
