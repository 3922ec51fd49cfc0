using System.Reactive;
using System.Reactive.Linq;
using common;
using Main.CacheData;
using message;
using Network.WebSocket;
using static packet.Result;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Competition;

// What the room asks the server, and what it makes of an answer that leaves no room. Such streams fail once the player has read why.
public sealed partial class CompeTopView
{
    private bool m_isReconnecting;

    /// <summary>Seconds before the room is asked for again: after a pause of the program, and after an error.</summary>
    private static KyMasterDataAllRecord WaitTimes => KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_REQUEST_WAIT_TIME);

    /// <summary>Nobody can come into the room any more.</summary>
    internal static bool IsClosed(Exception error) => (error as ResultException)?.Result()
        is ERROR_COMPE_ALREADY_START or ERROR_COMPE_ALREADY_END or ERROR_COMPE_ALREADY_DISSOLVE or ERROR_COMPE_EXPIRED_VIEWING;

    private IObservable<Unit> _requestCompeInfoAsObservable(int roomId) => Observable.Defer(() => ObservableSocket
            .Request(new ReqGetCompetitionInfo
            {
                roomId = roomId,
                isNeedGuildInfo = !ObservableUserData.CompeGuildInfoSet.ContainsKey(roomId),
            }))
        .Catch((Exception error) => IsClosed(error)
            ? Refuse<ResGetCompetitionInfo>(error, read => ShowInformationAndRemoveAndBack(error, read))
            : Refuse<ResGetCompetitionInfo>(error, read => OutgameDialogManager.Instance.ShowInfomationDialog(error, read)))
        .SelectMany(Take);

    /// <summary>One value when the room can be shown.</summary>
    private IObservable<Unit> Take(ResGetCompetitionInfo answer)
    {
        m_state.Init(answer, m_userStatus);
        m_guildIcon.Init(m_state);
        CompetitionState phase = Room.competitionState;
        if (phase != CompetitionState.STATE_RECRUIT && !Room.isJoined)
        {
            m_countdown.ClearCount();
            return Remove(
                "ERROR_COMPE_ALREADY_START",
                KyMasterDataText.GetText(TEXT_ID_NETWORK.ERROR_COMPE_ALREADY_START));
        }
        if (phase == CompetitionState.STATE_FINISH)
        {
            bool hasTakenPlace = Room.isOfficial || !Room.IsOwner() || HasEnoughMembers(answer.memberList);
            if (hasTakenPlace) return _requestCompeResultAsObservable(Room.roomId);
            m_countdown.ClearCount();
            return Remove(
                "COMPE_ERROR_MEMBER_SHORTAGE",
                Refunded(answer.moneyCharge, answer.moneyFree, TX_COMPE_ERROR_MEMBER_SHORTAGE, TX_COMPE_ERROR_MEMBER_SHORTAGE_NO_REFUND));
        }
        if (CompeUtility.IsValidCompeState(phase)) return Observable.Return(Unit.Default);
        return Remove($"{phase}", CancellationOf(phase, answer.moneyCharge, answer.moneyFree));
    }

    private IObservable<Unit> _requestCompeResultAsObservable(int roomId) => Observable.Defer(() =>
    {
        if (m_resCompeResult is not null) return Observable.Return(Unit.Default);
        CompetitionRoom room = Room;
        return ObservableSocket.Request(new ReqGetCompetitionResult { roomId = roomId })
            .Do(answer => m_resCompeResult = answer)
            .AsUnit()
            .Catch((Exception error) =>
            {
                if (CompeUtility.Refund(room, error as ResultException)) return Observable.Empty<Unit>();
                return CompeUtility.IsRoomDeletedError(error as ResultException)
                    ? Refuse<Unit>(error, read => ShowInformationAndRemoveAndBack(error, read))
                    : Refuse<Unit>(error, read => OutgameDialogManager.Instance.ShowInfomationDialog(error, read));
            });
    });

    /// <summary>Fails with the error when the player has read what is told him.</summary>
    private static IObservable<T> Refuse<T>(Exception error, Action<Action> tell)
    {
        var read = new OneShot<Unit>();
        tell(() => read.Fire(Unit.Default));
        return read.SelectMany(_ => Observable.Throw<T>(error));
    }

    private IObservable<Unit> Remove(string reason, string message) => Refuse<Unit>(
        new OperationCanceledException(reason),
        read => ShowInformationAndRemoveAndBack(KyMasterDataText.GetText(TX_COMPE_TITLE), message, read));

    private static bool HasEnoughMembers(List<CompeMemberProfile> members)
    {
        int least = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_PARAM1).param2;
        return members.Count(static member => member.team == CompetitionTeam.TEAM_BLUE) >= least
            && members.Count(static member => member.team == CompetitionTeam.TEAM_RED) >= least;
    }

    /// <summary>Promises gems only to whom they go back.</summary>
    private string Refunded(int moneyCharge, int moneyFree, TEXT_ID_MAIN refunded, TEXT_ID_MAIN notRefunded)
    {
        if (Room.IsOwner()) CompeUtility.TakeBalance(moneyCharge, moneyFree);
        return KyMasterDataText.GetText(CompeUtility.IsPaidBack(Room) ? refunded : notRefunded);
    }

    private string CancellationOf(CompetitionState phase, int moneyCharge, int moneyFree) => phase switch
    {
        CompetitionState.STATE_CANCEL_FOR_MAINTENANCE =>
            Refunded(moneyCharge, moneyFree, TX_COMPE_ERROR_CANCEL_FOR_MAINTENANCE_REFUND, TX_COMPE_ERROR_CANCEL_FOR_MAINTENANCE),
        CompetitionState.STATE_CANCEL => Refunded(moneyCharge, moneyFree, TX_COMPE_TOP_DISSOLVE, TX_COMPE_TOP_DISSOLVE_NO_REFUND),
        _ => Refunded(moneyCharge, moneyFree, TX_COMPE_TOP_RESULT_INVALID_OWNER, TX_COMPE_TOP_RESULT_INVALID),
    };

    /// <summary>
    /// Asks for the room anew and enters the player's queue again. One attempt runs at a time; it is repeated until it succeeds, with time
    /// to leave the room in between.
    /// </summary>
    /// <param name="finished">called after the first attempt, also when the room is left before its end</param>
    private void _reconnect(float wait, Action? finished = null)
    {
        if (m_isReconnecting || !m_state.IsValid())
        {
            finished?.Invoke();
            return;
        }
        m_disposableResume.Disposable = Streams.Timer(wait).SelectMany(_ =>
        {
            m_isReconnecting = true;
            return _requestCompeInfoAsObservable(m_targetCompeId).SelectMany(_ => m_matchingManager.Reconnect());
        }).AtEnd(() =>
        {
            m_isReconnecting = false;
            finished?.Invoke();
        }).Subscribe(_ =>
        {
            m_tabMenu.UpdateTabContents(m_state);
            UpdateView();
        }, error =>
        {
            if (!IsClosed(error) && error is not OperationCanceledException) _reconnect(WaitTimes.param2);
        });
    }
}
