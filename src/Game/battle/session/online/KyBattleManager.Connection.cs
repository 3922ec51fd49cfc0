using System.Collections;
using System.Reactive.Linq;
using static Vandrix.TEXT_ID_NETWORK;

namespace Vandrix;

// The connection is watched. What ends it for good leads home through one dialog.
public sealed partial class KyBattleManager
{
    private const string RoomLostDialog = "BATTLE_NETWORK_ERROR_ROOM_LOST", TimeOutDialog = "BATTLE_NETWORK_ERROR_TIME_OUT_RETURN";
    private const string LeaveDialog = "BATTLE_LEAVE";
    private const int Stays = 0, Leaves = 1;
    private const float DefaultNetworkWait = 30, SteadyAfter = 1;

    private bool m_isGameLost, m_isNetworkTimeOut;

    /// <summary>Over all time-outs of the battle.</summary>
    private float m_WaitNetworkElapsedTime;

    private bool IsInTrouble => m_isNetworkTimeOut || m_isGameLost || m_isExitBattle;

    /// <summary>Ends when the relay has been heard again for a second, or the battle is over.</summary>
    public IEnumerator StateWaitNetwork(CommonDialog dialog)
    {
        float wait = KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_TIMEOUT_PARAM)?.param2 ?? DefaultNetworkWait;
        for (float good = 0; ;)
        {
            m_WaitNetworkElapsedTime += Time.UnscaledDelta;
            ShowWait(dialog, wait - m_WaitNetworkElapsedTime);
            good = KyNetworkController.IsHeartbeatOver() ? 0 : good + Time.UnscaledDelta;
            if (good > SteadyAfter) break;
            yield return null;
            if (KyBattleController.IsGameLost && !m_isGameLost && !IsGameEnded)
            {
                m_isGameLost = true;
                dialog.CloseAsObservable().Subscribe(_ => ShowRoomLost(isExcused: false)).BindTo(this);
                yield break;
            }
            if (m_isExitBattle || m_isReceivedGameEnd) break;
        }
        m_isNetworkTimeOut = false;
        KyNetworkController.ResetHeartbeatTimer();
        dialog.CloseAsObservable().Subscribe().BindTo(this);
    }

    public IEnumerator StateGameLost(CommonDialog dialog)
    {
        while (!m_isExitBattle) yield return null;
        dialog.CloseAsObservable().Subscribe().BindTo(this);
    }

    private static void ShowWait(CommonDialog dialog, float secondsLeft)
    {
        string format = KyMasterDataText.GetText(TX_ERROR_GAME_TIME_OUT_WAIT_BUTTON) is { Length: > 0 } text ? text : "({0})";
        dialog.SetButtonEnable(secondsLeft <= 0, secondsLeft > 0 ? string.Format(format, (int)secondsLeft) : "");
    }

    private static void Leave()
    {
        KyNetworkController.LeaveBattle();
        HideMiniGame();
        KyBattleUtility.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isReturnLobby: false);
    }

    private void WatchConnection()
    {
        if (!KyNetworkController.IsOnline() || m_isReceivedGameEnd) return;
        if (!KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.NETWORK) || !KyMasterDataAll.IsValid) return;
        if (!m_isCheckLoadTimeOut)
        {
            // A penalty waits for the connection and for the own hero, and its dialog has no way out.
            bool isHeartbeatWatched =
                !m_isCheckLongUpdateInterval || KyNetworkController.IsConnectionLost() || (m_player != null && !m_player.IsLocalPlayer);
            if (KyNetworkController.IsResendOver() && !m_isGameLost) GiveUpDelivery();
            else if (KyNetworkController.IsHeartbeatOver() && isHeartbeatWatched && !IsInTrouble) ShowTimeOut();
        }
        if (!KyBattleController.IsGameLost) return;
        if (IsGameEnded)
        {
            m_isReceivedGameEnd = true;         // nobody is left whom the host could tell, as after a long sleep
            return;
        }
        if (IsInTrouble) return;
        m_isGameLost = true;
        ShowRoomLost(isExcused: KyNetworkController.GetSuspendCount() < 1);
    }

    private void GiveUpDelivery()
    {
        KyNetworkController.SelfTimeOut(battle.PshPlayerTimeOut.TIMEOUT_REASON.RESEND_ERROR);
        m_isGameLost = true;
        SendHome(RoomLostDialog, TX_ERROR_GAME_RESEND_OVER_TITLE, TX_ERROR_GAME_RESEND_OVER_BODY, TX_ERROR_GAME_RESEND_OVER_BUTTON);
    }

    private void SendHome(string id, TEXT_ID_NETWORK title, TEXT_ID_NETWORK body, TEXT_ID_NETWORK button)
    {
        ShowDialog(id, title, body, dialog => dialog.AddButton(KyMasterDataText.GetText(button), 0, isDefaultBackButton: true))
            .SelectMany(static dialog => dialog.OnReturnAsObservable())
            .Subscribe(static _ => Leave())
            .BindTo(this);
        m_isExitBattle = true;
        KyNetworkController.Reset();
    }

    private void ShowTimeOut()
    {
        m_isNetworkTimeOut = true;
        ShowDialog(TimeOutDialog, TX_ERROR_GAME_TIME_OUT_TITLE, TX_ERROR_GAME_TIME_OUT_BODY, AddWaitingButton)
            .Do(dialog => StartRoutine(StateWaitNetwork(dialog)))
            .SelectMany(static dialog => dialog.OnReturnAsObservable())
            .Subscribe(_ =>
            {
                StopRoutine(nameof(StateWaitNetwork));
                m_isExitBattle = true;
                Leave();
            })
            .BindTo(this);

        static void AddWaitingButton(CommonDialog dialog)
        {
            dialog.AddButton(KyMasterDataText.GetText(TX_ERROR_GAME_TIME_OUT_RETURN), 0, isDefaultBackButton: false);
            dialog.SetButtonEnable(false, "");
        }
    }

    /// <param name="isExcused">the home will not report the battle as one that the player has left</param>
    private void ShowRoomLost(bool isExcused)
    {
        ShowDialog(RoomLostDialog, TX_ERROR_GAME_ROOM_LOST_TITLE, TX_ERROR_GAME_ROOM_LOST_BODY, static dialog =>
                dialog.AddButton(KyMasterDataText.GetText(TX_ERROR_GAME_ROOM_LOST_BUTTON), 0, isDefaultBackButton: true))
            .Do(dialog => StartRoutine(StateGameLost(dialog)))
            .SelectMany(static dialog => dialog.OnReturnAsObservable())
            .Subscribe(_ =>
            {
                StopRoutine(nameof(StateGameLost));
                if (isExcused) KySave.SaveSuspendBattleAndLost(false);
                Leave();
            })
            .BindTo(this);
        KyNetworkController.Reset();
    }

    /// <summary>The others go on without the player, for whom a ranked match is lost.</summary>
    private void AskToLeave() => ShowDialog(LeaveDialog, TX_LEAVE_GAME_TITLE, TX_LEAVE_GAME_BODY, static dialog =>
        {
            dialog.AddButton(KyMasterDataText.GetText(TX_LEAVE_GAME_STAY), Stays, isDefaultBackButton: true);
            dialog.AddButton(KyMasterDataText.GetText(TX_LEAVE_GAME_LEAVE), Leaves, isDefaultBackButton: false);
        })
        .Do(dialog => StartRoutine(StateAskToLeave(dialog)))
        .SelectMany(static dialog => dialog.OnReturnAsObservable())
        .Subscribe(answer =>
        {
            StopRoutine(nameof(StateAskToLeave));
            if (answer == Stays)
            {
                KyBattleGuiChatManager.SetIsActive(true);           // the menu's exit has put it away
                return;
            }
            m_isExitBattle = true;
            KyNetworkController.LeaveBattle();
            KyBattleUtility.ChangeSceneWithCloseTransitionWhite(KySceneNameDefine.Main, isReturnLobby: false);
        })
        .BindTo(this);

    /// <summary>There is nothing left to leave, or to lose, once the match is over.</summary>
    private IEnumerator StateAskToLeave(CommonDialog dialog)
    {
        while (!m_isReceivedGameEnd && !m_isExitBattle) yield return null;
        dialog.CloseAsObservable().Subscribe().BindTo(this);
    }

    private static IObservable<CommonDialog> ShowDialog(string id, TEXT_ID_NETWORK title, TEXT_ID_NETWORK body,
        Action<CommonDialog>? addButton = null) =>
        CommonDialogManager.Instance.ShowDialogAsObservable(id, dialog =>
        {
            dialog.TitleText = KyMasterDataText.GetText(title);
            dialog.BodyText = KyMasterDataText.GetText(body);
            addButton?.Invoke(dialog);
        }, -1, null);
}
