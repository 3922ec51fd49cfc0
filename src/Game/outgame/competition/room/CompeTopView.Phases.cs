using System.Reactive;
using System.Reactive.Linq;
using common;
using Main.Util;
using message;
using Network.WebSocket;
using static common.CompetitionState;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Competition;

// From players joining over the battles and the count to the result.
public sealed partial class CompeTopView
{
    private const float LeastSecondsBetweenCounts = 5;

    /// <summary>The show of the result has ended.</summary>
    public void OnFinishResultEffect()
    {
        m_state.ResultEffec = ECompeTopResultEffect.Played;
        CompeMenuManager.Instance.ShowPrizeWinners(aIsStack: true, m_resCompeResult, m_state);
    }

    /// <summary>The server has taken the player out of the queue.</summary>
    public void OnServerCancelMatching()
    {
        m_matchingManager.OnServerCancelMatching();
        UpdateView();
        MainUtility.Tell(TX_COMPE_TITLE, TX_COMPE_TOP_MATCHING_FORCE_STOP);
    }

    /// <summary>The time of the present phase is up.</summary>
    private void _onFinishCountdown()
    {
        CompetitionState phase = Room.competitionState;
        if (phase == STATE_RECRUIT && !Room.isJoined)
        {
            m_countdown.StopCount();
            Remove(TX_COMPE_ERROR_STARTED_DONT_JOIN);
        }
        else if (phase == STATE_RECRUIT) StartBattles();
        else if (phase == STATE_BATTLE) EndBattles();
        else if (phase == STATE_AGGREGATE) AskForResult();
    }

    /// <summary>The organiser learns first whether enough players have come.</summary>
    private void StartBattles()
    {
        IObservable<Unit> mayStart = Room.IsOwner() ? _requestCompeInfoAsObservable(m_targetCompeId) : Observable.Return(Unit.Default);
        mayStart.Subscribe(_ =>
        {
            if (Room.competitionState is STATE_RECRUIT or STATE_BATTLE) Room.competitionState = STATE_BATTLE;
            UpdateView();
            m_tabMenu.ProgressCompe(Room.competitionState);
            if (Room.competitionState != STATE_BATTLE) return;
            m_startEffect.Play(() => m_matchingManager
                .Entry(KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_UI_WAIT_TIME).param1)
                .Subscribe(static _ => { }, static _ => { })
                .BindTo(this));
        }, error =>
        {
            if (!IsClosed(error) && error is not OperationCanceledException) Later(_onFinishCountdown);
        }).BindTo(this);
    }

    private void EndBattles() => m_matchingManager.Stop(aIsSkipRequest: true).Subscribe(_ =>
    {
        Room.competitionState = STATE_AGGREGATE;
        UpdateView();
        m_startEffect.Stop();
        m_finishEffect.Play();
        HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_COMP_END00);
        m_tabMenu.ProgressCompe(STATE_AGGREGATE);
    }, static _ => { }).BindTo(this);

    private void AskForResult()
    {
        m_countdown.StopCount();
        CompetitionRoom room = Room;
        ObservableSocket.Request(new ReqGetCompetitionResult { roomId = m_targetCompeId }).Subscribe(answer =>
        {
            if (answer.competitionState == STATE_FINISH)
            {
                m_resCompeResult = answer;
                room.competitionState = STATE_FINISH;
                UpdateView();
            }
            else if (CompeUtility.IsValidCompeState(answer.competitionState))
                CountOn(ServerDateTime.FromUnixTime(answer.roughlyAggregateTime).AddSeconds(SecondsAfterCount));
            else Remove(CancellationOf(answer.competitionState, answer.moneyCharge, answer.moneyFree));
        }, error =>
        {
            if (CompeUtility.Refund(room, error as ResultException)) return;
            if (CompeUtility.IsRoomDeletedError(error as ResultException)) ShowInformationAndRemoveAndBack(error, null);
            else OutgameDialogManager.Instance.ShowInfomationDialog(error, () => CountOn(default));
        }).BindTo(this);
    }

    private static float SecondsAfterCount => KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_UI_WAIT_TIME).param2;

    /// <summary>Asks for the result again at that time. The player has time to leave the room before, whatever the server says.</summary>
    private void CountOn(DateTime time)
    {
        DateTime soonest = ServerDateTime.Now().AddSeconds(MathF.Max(SecondsAfterCount, LeastSecondsBetweenCounts));
        m_countdown.Init(m_state, _onFinishCountdown, time > soonest ? time : soonest);
    }

    private void Later(Action action) => Streams.Timer(WaitTimes.param2).Subscribe(_ => action()).BindTo(this);

    private void Remove(TEXT_ID_MAIN text) => Remove(KyMasterDataText.GetText(text));
    private void Remove(string message) => ShowInformationAndRemoveAndBack(KyMasterDataText.GetText(TX_COMPE_TITLE), message, null);

    /// <param name="isFirstDisplay">the room has just opened</param>
    private void _checkAndPlayResultEffect(bool isFirstDisplay)
    {
        if (Room.competitionState != STATE_FINISH || m_resCompeResult is not { } result) return;
        if (m_state.ResultEffec != ECompeTopResultEffect.Init) return;
        (int blue, int red) = (result.blueTeamLandCount, result.redTeamLandCount);
        if (blue == 0 && red == 0)
        {
            m_resultEffect.SceneObject.SetActive(false);
            m_state.ResultEffec = ECompeTopResultEffect.Played;
            Remove(CancellationOf(STATE_COMPE_INVALID, result.moneyCharge, result.moneyFree));
        }
        else if (Room.userStatus == CompeUserStatus.STATUS_REWARD_RECEIVED)
        {
            m_state.ResultEffec = ECompeTopResultEffect.Played;
            m_resultEffect.SetPlayed(blue, red, result.winTeam, m_state.MyTeam);
        }
        else
        {
            Sns.SNSHomeView home = MainControl.Instance.SNSViewControl.Home;
            home.UpdateRewardBox(home.RewardNum + result.getRewardCount);
            m_state.ResultEffec = ECompeTopResultEffect.Playing;
            m_resultEffect.Play(blue, red, result.winTeam, m_state.MyTeam, isFirstDisplay);
        }
    }
}
