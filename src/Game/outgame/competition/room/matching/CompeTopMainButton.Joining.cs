using common;
using Main.Battle;
using Main.CacheData;
using message;
using Network.WebSocket;
using static packet.Result;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Competition;

// While the competition takes players. Nothing changes before the server has agreed.
public sealed partial class CompeTopMainButton
{
    /// <summary>Puts the player into a team of the developer's choice.</summary>
    public void DebugJoinCompe(int aTeam) => ObservableSocket.Channel
        .Request<DbgResJoinCompetitionRoom>(new packet.Rpc
        {
            dbgReqJoinCompetitionRoom = new DbgReqJoinCompetitionRoom { roomId = Room.roomId, team = (CompetitionTeam)aTeam },
        })
        .Subscribe(answer =>
        {
            var joined = new ResJoinCompetition { room = answer.room, team = answer.team };
            joined.memberList.AddRange(answer.memberList);
            joined.recentChatList.AddRange(m_state.Chat ?? []);
            HasJoined(joined);
        }, BattleMenuUtility.Explain).BindTo(this);

    private static void LeaveClosedRoom(Exception error) => View.ShowInformationAndRemoveAndBack(error, null);

    private void Join()
    {
        List<BattleRegulation> rules = Room.regulationList?.regulations ?? [];
        if (!MainUtility.HasAvailableHero(rules)) Tell(TX_COMPE_TOP_JOIN_DONT_HAVE_HERO);
        else if (!MainUtility.HasAvailableCard(rules)) Tell(TX_COMPE_TOP_JOIN_DONT_HAVE_CARD);
        else
            ObservableSocket.Request(new ReqJoinCompetition { roomId = Room.roomId, password = Room.password })
                .HoldTaps()
                .Subscribe(HasJoined, error =>
                {
                    if (CompeTopView.IsClosed(error)) LeaveClosedRoom(error);
                    else BattleMenuUtility.Explain(error);
                }).BindTo(this);
    }

    private void HasJoined(ResJoinCompetition answer)
    {
        CompetitionRoom room = Room;
        OutgameDialogManager.Instance.ShowInfomationDialog(
            GetText(TX_COMPE_TITLE), string.Format(GetText(TX_COMPE_TOP_JOIN_SUCCESS), BattlesToPlay(room)), okAction: null, okName: null);
        m_state.Chat = answer.recentChatList;
        m_state.Member = answer.memberList;
        m_tabMenu.JoinCompe(m_state);
        m_entryCircle.Init(m_state);
        room.isJoined = true;
        View.UpdateView();
        ObservableUserData.UpdateJoinCompe(room);
        CompeMenuManager.Instance.ListView.ChangeJoinState(room.roomId, true);
    }

    /// <summary>Whoever plays fewer wins no prize.</summary>
    private static int BattlesToPlay(CompetitionRoom room)
    {
        KyMasterDataAllRecord least = KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_REQUIRED_MIN_BATTLE);
        return (int)(room.competitionTermMinutes < (int)least.param1 ? least.param2 : least.param3);
    }

    private void AskToCancelJoin() => OutgameDialogManager.Instance.ShowConfirmDialog(
        GetText(TX_COMPE_TITLE), GetText(TX_COMPE_TOP_CONFIRM_CANCEL_JOIN), CancelJoin, okName: null, cancelName: null);

    private void CancelJoin() => ObservableSocket.Request(new ReqJoinCancelCompetition { roomId = Room.roomId })
        .HoldTaps()
        .Subscribe(_ => HasCancelled(), static error =>
        {
            if (CompeUtility.IsRoomDeletedError(error as ResultException)) LeaveClosedRoom(error);
            else BattleMenuUtility.Explain(error);
        }).BindTo(this);

    private void HasCancelled()
    {
        CompetitionRoom room = Room;
        int userId = ObservableUserData.User!.userId;
        Tell(TX_COMPE_TOP_CANCEL_JOIN_SUCCESS);
        room.isJoined = false;
        m_state.RemoveMember(userId);
        View.UpdateView();
        m_pushManager.UpdateMember(new PshMemberListUpdate
        {
            eventType = PshMemberListUpdate.EventType.EVENT_TYPE_MEMBEROUT,
            memberInfo = new CompeMemberProfile { userId = userId },
            blueMemberSize = SizeOf(CompetitionTeam.TEAM_BLUE),
            redMemberSize = SizeOf(CompetitionTeam.TEAM_RED),
        });
        ObservableUserData.RemoveJoinCompe(room.roomId);
        CompeMenuManager.Instance.ListView.ChangeJoinState(room.roomId, false);
    }

    private int SizeOf(CompetitionTeam team) => m_state.Member!.Count(member => member.team == team);

    private void AskToDissolve() => OutgameDialogManager.Instance.ShowConfirmDialog(
        GetText(TX_COMPE_TITLE), GetText(TX_COMPE_TOP_CONFIRM_DISSOLVE), DissolveRoom,
        GetText(TX_COMPE_TOP_BUTTON_DISSOLVE), GetText(TX_HOME_COMMON_CANCEL));

    private void DissolveRoom()
    {
        CompetitionRoom room = Room;
        ObservableSocket.Request(new ReqDissolveCompetition { roomId = room.roomId }).HoldTaps().Subscribe(answer =>
        {
            CompeUtility.TakeBalance(answer.moneyCharge, answer.moneyFree);
            TEXT_ID_MAIN text = CompeUtility.IsPaidBack(room) ? TX_COMPE_TOP_DISSOLVE_SUCCESS : TX_COMPE_TOP_DISSOLVE_SUCCESS_NO_REFUND;
            View.ShowInformationAndRemoveAndBack(GetText(TX_COMPE_TITLE), GetText(text), null);
        }, error =>
        {
            if (!CompeUtility.Refund(room, error as ResultException)) BattleMenuUtility.Explain(error);
        }).BindTo(this);
    }
}
