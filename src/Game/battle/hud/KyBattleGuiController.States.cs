/*
 * Runs the interface through a battle as a state machine. BuildStateTable registers the
 * transitions and an update for each working state; the updates poll KyBattleController and raise
 * the event that leads on. The usual path is Waiting, Running, WaitResult, FinishSequence,
 * Resulting, Ended, while single battles turn off to the challenge states after FinishSequence.
 * Delayed steps go through CallAfterTime, and FinishSequence also waits for the report that
 * EndBattle sends.
 */
using static Vandrix.KyBattleGuiFooter;

namespace Vandrix;

/// <summary>What the interface does in each phase of a battle.</summary>
public sealed partial class KyBattleGuiController
{
    /// <summary>
    /// Seconds spent in FinishSequence. UpdateWaitResult sets it to 0 just before entering that
    /// state, so a rematch counts afresh.
    /// </summary>
    private float m_finishSequenceTimer;

    private enum EBattleState
    {
        None, Waiting, Running, FinishSequence, Resulting, Ended, ChallengeResulting, ChallengeResultWait, ResultingSingle, WaitResult,
        Ignore, Exception,
    }

    private enum EBattleStateEvent
    {
        WaitStart, GameStart, GameEnd, FinishSequenceEnd, ResultEnd, FinishSequenceEndSingle, ChallengeResultWait, ChallengeResultEnd,
        Rematch, ReceivedGameEnd,
    }

    /// <summary>
    /// None and Ended have no task, so the interface rests there until WaitStart or Rematch is
    /// raised from elsewhere.
    /// </summary>
    private void BuildStateTable()
    {
        Row(EBattleState.None, EBattleStateEvent.WaitStart, EBattleState.Waiting);
        Row(EBattleState.Waiting, EBattleStateEvent.GameStart, EBattleState.Running);
        Row(EBattleState.Running, EBattleStateEvent.GameEnd, EBattleState.WaitResult);
        Row(EBattleState.WaitResult, EBattleStateEvent.ReceivedGameEnd, EBattleState.FinishSequence);
        // The way back, taken by PlayOn when the end of the game is withdrawn.
        Row(EBattleState.WaitResult, EBattleStateEvent.GameStart, EBattleState.Running);
        Row(EBattleState.FinishSequence, EBattleStateEvent.FinishSequenceEnd, EBattleState.Resulting);
        Row(EBattleState.FinishSequence, EBattleStateEvent.FinishSequenceEndSingle, EBattleState.ChallengeResulting);
        Row(EBattleState.Resulting, EBattleStateEvent.ResultEnd, EBattleState.Ended);
        Row(EBattleState.ChallengeResulting, EBattleStateEvent.ChallengeResultWait, EBattleState.ChallengeResultWait);
        Row(EBattleState.ChallengeResultWait, EBattleStateEvent.ChallengeResultEnd, EBattleState.ResultingSingle);
        // ChallengeResultWait has two exits: ResultEnd goes straight to Ended, ChallengeResultEnd
        // first passes through ResultingSingle, which opens the result.
        Row(EBattleState.ChallengeResultWait, EBattleStateEvent.ResultEnd, EBattleState.Ended);
        Row(EBattleState.ResultingSingle, EBattleStateEvent.ResultEnd, EBattleState.Ended);
        Row(EBattleState.Ended, EBattleStateEvent.Rematch, EBattleState.Waiting);

        Task(EBattleState.Waiting, UpdateWaiting, EnterWaiting);
        Task(EBattleState.Running, UpdateRunning);
        Task(EBattleState.WaitResult, UpdateWaitResult);
        Task(EBattleState.FinishSequence, UpdateFinishSequence);
        Task(EBattleState.Resulting, UpdateResulting);
        Task(EBattleState.ChallengeResulting, UpdateChallengeResulting);
        Task(EBattleState.ChallengeResultWait, UpdateChallengeResultWait);
        Task(EBattleState.ResultingSingle, UpdateResultingSingle);
        m_battleStateTask.SetInitialState(EBattleState.None);

        void Row(EBattleState from, EBattleStateEvent by, EBattleState to) => m_battleStateTask.RegistStateTransition(from, by, to);
        void Task(EBattleState state, Action<float> update, Action? enter = null) =>
            m_battleStateTask.RegistStateTask(state, enter, null, update, null);
    }

    /// <summary>
    /// False means that the transition came out as Exception; the updates here do not look at it.
    /// </summary>
    private bool Raise(EBattleStateEvent stateEvent) => m_battleStateTask.TransitionState(stateEvent) != EBattleState.Exception;

    /// <summary>
    /// The bare SlideOut is the footer's, brought in by the static using; the header's needs its
    /// type name.
    /// </summary>
    private static void SlideBandsOut()
    {
        KyBattleGuiHeader.SlideOut();
        SlideOut(true, SLIDE_OUT_TYPE.SLIDE_OUT_TYPE_SCENE);
        KyBattleGuiBattleWatch.Hide();
    }

    private static void EnterWaiting()
    {
        KyAudioVoice.Initialize();
        int quality = KyConfigParam.QualityLevel;
        KyConfigParam.QualityLevel = quality;           // tells all that has come into the scene since it was chosen
        SlideBandsOut();
    }

    /// <summary>
    /// Raising GameStart leaves Waiting, which is what keeps the voice and the slides from being
    /// repeated by the next update.
    /// </summary>
    private void UpdateWaiting(float dt)
    {
        if (!KyBattleController.IsGameStarted) return;
        KyAudioManager.PlaySystemVoice("vo_sys_battle_game_start00", 0, 0);
        KyBattleGuiHeader.SlideIn();
        SlideIn(SLIDE_OUT_TYPE.SLIDE_OUT_TYPE_SCENE);
        if (KyBattleController.IsReplayOrSpectate() && !KyBattleController.IsARReplay()) KyBattleGuiBattleWatch.Show(true);
        KyBattleController.RevertDirectionalLightDefault();
        Raise(EBattleStateEvent.GameStart);
        InGameProfiler.Instance.Begin();
    }

    private void UpdateRunning(float dt)
    {
        if (!KyBattleController.IsGameEnded) return;
        KyBattleController.DisableStickInputArea();
        SlideBandsOut();
        KyBattleGuiAdvice.Close();
        KyBattleGuiKillPlayerInfoManager.EndBattle();
        KyBattleGuiLevelUpManager.EndBattle();
        InGameProfiler.Instance.End();
        Raise(EBattleStateEvent.GameEnd);
    }

    /// <summary>
    /// Until the end is received there are two cases: the game still counts as ended and this
    /// waits, or it no longer does and play goes on.
    /// </summary>
    private void UpdateWaitResult(float dt)
    {
        if (!KyBattleController.IsReceivedGameEnd)
        {
            if (!KyBattleController.IsGameEnded) PlayOn();
            return;
        }
        KyBattleGuiGameCallManager.CallFinish();
        // The report leaves only after DelayWhiteOut, when FinishSequence has already begun; that
        // state therefore has to wait for it.
        this.CallAfterTime(m_gameFinishTimeLine.DelayWhiteOut, EndBattle);
        m_finishSequenceTimer = 0;
        Raise(EBattleStateEvent.ReceivedGameEnd);
    }

    /// <summary>The end was taken back, since nobody else has heard of it.</summary>
    private void PlayOn()
    {
        // Undoes what UpdateRunning did to the stick area and the bands, before Running is entered
        // again.
        KyBattleController.EnableStickInputArea();
        KyBattleGuiHeader.SlideIn();
        SlideIn(SLIDE_OUT_TYPE.SLIDE_OUT_TYPE_SCENE);
        Raise(EBattleStateEvent.GameStart);
    }

    private void EndBattle()
    {
        SendFinishRequest();
        KyBattleGuiPlayerNameManager.EndBattle();
        KyBattleGuiStageLandNameManager.EndBattle();
        KyBattleFxHeroDeathVoxel.EndBattle();
    }

    private void UpdateFinishSequence(float dt)
    {
        m_finishSequenceTimer += dt;
        // Both conditions must hold. With a delay of 3 seconds, an answer after 1 second opens win
        // or lose at 3, and an answer after 5 opens it at 5.
        if (m_resultRequestState != EResultRequestState.Complete || m_finishSequenceTimer < m_gameFinishTimeLine.DelayWinLoseOpen) return;
        KyBattleController.IncreaseResultStep();
        KyBattleGuiGameCallManager.CallWinLose();
        Raise(KyBattleController.IsSingle() ? EBattleStateEvent.FinishSequenceEndSingle : EBattleStateEvent.FinishSequenceEnd);
    }

    private void UpdateResulting(float dt)
    {
        if (!KyBattleController.IsGameResultCutEnded) return;
        // Whoever watches a replay or spectates gets no reward calls, only the result.
        if (!KyBattleController.IsReplayOrSpectate()) this.CallAfterTime(m_gameFinishTimeLine.DelayOpenReward, CallRewards);
        OpenResultAfter(m_gameFinishTimeLine.DelayOpenResultGetReward);
    }

    private void CallRewards()
    {
        if (KyBattleController.IsMulti() && m_battleResult is null) return;     // refused: the home tells what it brings
        // Among battles without a time reward, a win gets CallRewardNoSlot only if it is no
        // custom, compe or tutorial battle; such a win gets CallRewardLose, just as a defeat does.
        // Card energy is called in addition to whichever of the three ran.
        bool paysForWin = !KyBattleController.IsCustomBattle && !KyBattleController.IsCompeBattle && !KyBattleController.IsTutorial();
        if (m_battleResult is { newTimeReward.Count: > 0 }) KyBattleGuiGameCallManager.CallReward();
        else if (KyBattleController.IsPlayerWon() && paysForWin) KyBattleGuiGameCallManager.CallRewardNoSlot();
        else KyBattleGuiGameCallManager.CallRewardLose();
        if (m_battleResult is { rewardCardEnergy: > 0 }) KyBattleGuiGameCallManager.CallCardEnergyReward();
    }

    private void UpdateChallengeResulting(float dt)
    {
        if (!KyBattleController.IsGameResultCutEnded) return;
        // The opening is only scheduled here; raising the event at once keeps the next update from
        // scheduling it again.
        this.CallAfterTime(m_gameFinishTimeLine.DelayOpenSingleChallenge, NotifyOpenChallengeResult);
        Raise(EBattleStateEvent.ChallengeResultWait);
    }

    private void UpdateChallengeResultWait(float dt)
    {
        if (m_isCloseChallengeResult) Raise(EBattleStateEvent.ResultEnd);
    }

    private void UpdateResultingSingle(float dt) => OpenResultAfter(m_gameFinishTimeLine.DelayOpenSingleResult);

    /// <summary>
    /// Shared by Resulting and ResultingSingle, which differ only in the delay. The state is Ended
    /// at once, while the result opens later.
    /// </summary>
    private void OpenResultAfter(float seconds)
    {
        this.CallAfterTime(seconds, static () => KyBattleGuiResultInfo.OpenResult());
        Raise(EBattleStateEvent.ResultEnd);
    }
}
