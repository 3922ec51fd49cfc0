using System.Collections;
using System.Reactive.Linq;
using static Vandrix.KyGameStatus;
using static Vandrix.TEXT_ID_NETWORK;

namespace Vandrix;

/// <summary>A running battle is joined as one of its audience.</summary>
public partial class KyBattleManagerReplay
{
    private const string NetworkErrorDialog = "BATTLE_NETWORK_ERROR";

    /// <summary>Seconds for which the connection must be good again.</summary>
    private const float SteadyAfter = 1;

    /// <summary>Whether the dialog of a lost room has been shown, and whether that of a time-out is up.</summary>
    private bool m_isGameLost, m_isNetworkTimeOut;

    /// <summary>The relay says that the host is away, or says nothing at all.</summary>
    private bool IsConnectionBad => m_isRoomAliveTimeOut || KyNetworkController.IsHeartbeatOver();

    public void StartBattleAudience(BattleRoom aRoom) => StartRoutine(BehindLoadingMark(StateBattleAudience(aRoom)));

    public IEnumerator StateBattleAudience(BattleRoom aRoom)
    {
        m_BattleId = aRoom.battleId;
        m_playMode = structure.PlayMode.PLAY_MODE_VERSUS;
        m_RoomHostId = aRoom.hostId;
        if (aRoom.team1.Concat(aRoom.team2).FirstOrDefault() is not { user: not null } focus
            || aRoom.audiences.Find(profile => profile.userId == UserId) is not { } own)
        {
            ShowLoadError();
            yield break;
        }

        var lineup = new Lineup(aRoom.team1, aRoom.team2, focus);
        m_loadingStartTime = Time.UnscaledNow;
        StartRoutine(StateCheckLoadTimeOut());
        yield return JoinAudience(aRoom, own);
        if (m_isExitBattle) yield break;
        foreach (structure.Player player in lineup.All) KyNetworkController.RegistRealPlayer(player);
        yield return WaitForSystems();
        InitMasterDataParam();
        yield return AskForRule();
        if (m_isExitBattle) yield break;
        ApplyCustomRule();
        yield return StateSetupStage(m_gameRule!, lineup.Heroes);
        if (m_isExitBattle) yield break;
        KyMatchingProgress.SetVisible(false);
        yield return OpenBattle(lineup);
    }

    /// <summary>Closes the time-out's dialog when the connection has recovered, or the battle is over.</summary>
    public IEnumerator StateWaitNetwork(CommonDialog dialog)
    {
        for (float good = 0; good <= SteadyAfter && !m_isGameLost && !m_isReceivedGameEnd;)
        {
            yield return null;
            good = IsConnectionBad ? 0 : good + Time.UnscaledDelta;
        }
        KyNetworkController.ResetHeartbeatTimer();
        dialog.CloseAsObservable().Subscribe(_ =>
        {
            m_isNetworkTimeOut = false;
            if (m_isGameLost) ShowRoomLost();
        }).BindTo(this);
    }

    /// <summary>The answer to the dialog leads a spectator back into the lounge, if that is where she came from, or else home.</summary>
    protected void SendHome(IObservable<CommonDialog> dialog) => dialog
        .SelectMany(static shown => shown.OnReturnAsObservable())
        .Subscribe(static _ =>
        {
            HideMiniGame();
            bool isSpectate = KyBattleManagerSwitcher.IsSpectateBattle;
            KyBattleUtility.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isReturnLobby: isSpectate);
        })
        .BindTo(this);

    private static IObservable<CommonDialog> ShowDialog(
        string id, TEXT_ID_NETWORK title, TEXT_ID_NETWORK body, TEXT_ID_NETWORK button, bool isBackButton) =>
        CommonDialogManager.Instance.ShowDialogAsObservable(id, dialog =>
        {
            dialog.TitleText = KyMasterDataText.GetText(title);
            dialog.BodyText = KyMasterDataText.GetText(body);
            dialog.AddButton(KyMasterDataText.GetText(button), 0, isBackButton);
        }, -1, null);

    private IEnumerator JoinAudience(BattleRoom room, structure.Profile own)
    {
        bool isAnswered = false;
        yield return KyNetworkController.BeginAudience(own, m_BattleId, m_RoomHostId, room.serverId, room.port, room.battleType,
            _ => isAnswered = true);
        while (!isAnswered && !m_isExitBattle) yield return null;
    }

    private void WatchConnection()
    {
        if (m_isGameLost) return;
        m_isGameLost = KyBattleController.IsGameLost;
        if (m_isNetworkTimeOut) return;                 // its routine sees to a lost room
        if (m_isGameLost) ShowRoomLost();
        else if (m_isLoadingCompleted && IsConnectionBad) ShowTimeOut();
    }

    private void ShowTimeOut()
    {
        m_isNetworkTimeOut = true;
        SendHome(ShowDialog(NetworkErrorDialog, TX_ERROR_GAME_TIME_OUT_TITLE, TX_ERROR_GAME_TIME_OUT_BODY, TX_ERROR_GAME_TIME_OUT_RETURN,
            isBackButton: false).Do(dialog => StartRoutine(StateWaitNetwork(dialog))));
    }

    private void ShowRoomLost()
    {
        m_isExitBattle = true;
        SendHome(ShowDialog(NetworkErrorDialog, TX_ERROR_GAME_ROOM_LOST_TITLE, TX_WATCH_OVER_BODY, TX_WATCH_OVER_RETURN, isBackButton: true));
    }
}
