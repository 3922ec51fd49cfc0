using System.Collections;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>After a replay: the same once more, or the next one, which also comes by itself.</summary>
public sealed partial class KyBattleGuiResultInfo
{
    private float m_elapsedTimeAutoReplay;
    private Routine? m_autoReplay;

    /// <summary>One of the two has been chosen.</summary>
    private bool m_execAutoReplay;

    public void OnButtonAutoReplay()
    {
        if (CanLeave()) PlayNextReplay();
    }

    public void OnButtonReplayAgain()
    {
        if (!CanLeave() || ChooseOnce() is not { } replay) return;
        replay.SetReplayDataList(KyNetworkController.ReplayData);
        KyGameStatus.ResetHomeCustomRule();
        _close(aIsTweenSkip: false);
        LeaveFor(KySceneNameDefine.Game);
    }

    private static void FillReplayError(CommonDialog dialog)
    {
        dialog.TitleText = KyMasterDataText.GetText(TEXT_ID_NETWORK.TX_ERROR_INVALID_REPLAY_DATA_TITLE);
        dialog.BodyText = KyMasterDataText.GetText(TEXT_ID_NETWORK.TX_ERROR_INVALID_REPLAY_DATA_BODY);
        dialog.AddButton(KyMasterDataText.GetText(TEXT_ID_NETWORK.TX_ERROR_INVALID_REPLAY_DATA_RETURN), 0, false);
    }

    private void OpenReplayControls()
    {
        m_goReplayWindow.SetActive(true);
        if (m_imgAutoReplayDelay == null || !m_imgAutoReplayDelay.SceneObject.ActiveSelf) return;
        if (m_imgAutoReplayDelay.Transform.Parent!.SceneObject.ActiveSelf)
            m_autoReplay = StartRoutine(_crtnWaitAutoReplayDelay(m_imgAutoReplayDelay));
    }

    private IEnumerator _crtnWaitAutoReplayDelay(Image gauge)
    {
        for (m_elapsedTimeAutoReplay = 0; m_elapsedTimeAutoReplay < m_autoReplayDelay;)
        {
            if (_checkOverflowFollow()) m_elapsedTimeAutoReplay += KyGameTimer.Game.unscaledDeltaTime;
            gauge.FillAmount = MathF.Min(m_elapsedTimeAutoReplay / m_autoReplayDelay, 1);
            yield return null;
        }
        PlayNextReplay();
    }

    /// <returns>the replay that has just been played; none from the second call on</returns>
    private KyGameStatus.ReplayGame? ChooseOnce()
    {
        if (m_execAutoReplay) return null;
        m_execAutoReplay = true;
        return KyGameStatus.Instance.replayGame;
    }

    private void PlayNextReplay()
    {
        if (ChooseOnce() is not { } played) return;
        KyGameStatus status = KyGameStatus.Instance;
        string scene = status.UpdateNextBattleInfo(played.replayInfo.battleId) ? KySceneNameDefine.Game : KySceneNameDefine.Main;
        KyGameStatus.ResetHomeCustomRule();
        _close(aIsTweenSkip: false);

        structure.BattleReplayInfo next = status.replayGame!.replayInfo;
        if (!next.isStageMaker)
        {
            status.stageMakerStageData.Clear();
            LeaveFor(scene);
            return;
        }
        KyStageMakerUtility.LoadStageInfoAndStageDataAsync(next.stageId, true, false).Subscribe(stage =>
        {
            status.stageMakerStageData.SetData(stage.Data, stage.Info, KyStageMakerDefine.ReturnPlace.Main);
            LeaveFor(scene);
        }, _ => ShowReplayError()).BindTo(this);
    }

    private void LeaveFor(string scene) => StartRoutine(_waitAndChangeScene(scene, isShowTips: !KyBattleController.IsARReplay()));

    private void ShowReplayError() => CommonDialogManager.Instance.ShowDialogAsObservable("BATTLE_REPLAY_ERROR", FillReplayError, -1, null)
        .SelectMany(static dialog => dialog.OnReturnAsObservable())
        .Subscribe(static _ => KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isShowTips: false))
        .BindTo(this);
}
