/*
 * Watches the loading of a battle and leaves it when that takes too long or the battle is already
 * under way. StateCheckLoadTimeOut looks about once a second until m_isLoadingCompleted or
 * m_isExitBattle is set. ShowLoadError sets the latter, which also stops the start routine, then
 * resets the network and shows a dialog whose button leads back to the main scene.
 */
using System.Collections;
using System.Reactive.Linq;
using Main.Common;

namespace Vandrix;

/// <summary>A battle that cannot be loaded is left.</summary>
public abstract partial class KyBattleManagerBase
{
    /// <summary>
    /// In seconds, for when the table has no row for the wait.
    /// </summary>
    private const float DefaultLoadingWaitTime = 60;
    private const string LoadErrorDialog = "BATTLE_LOADING_ERROR";

    protected bool m_isCheckLoadTimeOut;

    /// <summary>In real time since the program began.</summary>
    protected float m_loadingStartTime;

    /// <summary>The relay has answered that the battle is under way already.</summary>
    protected bool m_isTryJoinAfterBattleStart;

    /// <summary>
    /// Custom stages have a wait of their own in param2. With a start at 100 and a wait of 60, this
    /// turns true at 160; setting m_loadingStartTime anew gives the full wait again.
    /// </summary>
    private bool IsLoadingWaitOver
    {
        get
        {
            KyMasterDataAllRecord? row = KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_LOADING_WAIT_TIME);
            float wait = (UsesCustomStage ? row?.param2 : row?.param1) ?? DefaultLoadingWaitTime;
            return Time.UnscaledNow - m_loadingStartTime >= wait;
        }
    }

    public IEnumerator StateCheckLoadTimeOut()
    {
        m_isCheckLoadTimeOut = true;
        var second = new WaitSeconds(1);
        while (!m_isLoadingCompleted)
        {
            if (m_isExitBattle) yield break;
            // Nothing is cut off while the stage itself is loading, even when the time is over;
            // the error then comes at a later look.
            if (!KyBattleController.IsLoadingStage() && (m_isTryJoinAfterBattleStart || IsLoadingWaitOver)) ShowLoadError();
            yield return second;
        }
        // Reached only when loading has completed; leaving through the exit flag keeps this true.
        m_isCheckLoadTimeOut = false;
    }

    /// <summary>Tells the player, whose only answer leads home. Start routines end when they see <see cref="m_isExitBattle"/>.</summary>
    public virtual void ShowLoadError()
    {
        // Lets only the first call through, so that a second cause cannot open another dialog.
        if (m_isExitBattle) return;
        m_isExitBattle = true;
        KyNetworkController.Reset();
        CommonDialogManager.Instance.ShowDialogAsObservable(LoadErrorDialog, FillLoadError, -1, null)
            .SelectMany(static dialog => dialog.OnReturnAsObservable())
            .Subscribe(static _ => LeaveAfterLoadError())
            .BindTo(this);
    }

    protected static void HideMiniGame()
    {
        if (KyMiniGameManager.IsValid) KyMiniGameManager.Instance.SetVisible(FadeType.BACKWARD_OUT, fromBanner: false);
    }

    private static void FillLoadError(CommonDialog dialog)
    {
        // Loading may have failed before the texts arrived, so the dialog has fixed wording to
        // fall back on.
        bool hasTexts = KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.NETWORK);
        dialog.TitleText = hasTexts ? KyMasterDataText.GetText(TEXT_ID_NETWORK.TX_ERROR_GAME_LOAD_TIMEOUT_TITLE) : "LOAD_TIMEOUT";
        dialog.BodyText = hasTexts ? KyMasterDataText.GetText(TEXT_ID_NETWORK.TX_ERROR_GAME_LOAD_TIMEOUT_BODY) : "LOADING TIMEOUT.";
        dialog.AddButton(hasTexts ? KyMasterDataText.GetText(TEXT_ID_NETWORK.TX_ERROR_GAME_LOAD_TIMEOUT_RETURN) : "Return", 0, true);
    }

    private static void LeaveAfterLoadError()
    {
        HideMiniGame();
        KySave.SaveSuspendBattleAndLost(false);
        KyBattleUtility.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isReturnLobby: true);
    }
}
