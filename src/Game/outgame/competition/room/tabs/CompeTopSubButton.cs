using common;
using Main.CacheData;
using Main.Sns;
using Main.Windows;
using message;
using Network.WebSocket;
using static Main.Competition.CompeTopSubButton.EActionButtonType;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Competition;

/// <summary>The room's second button: it invites others, then leads to battles to watch, and at last to the winners.</summary>
public sealed class CompeTopSubButton : Component
{
    public Button m_btnAction = null!;
    public TextLabel m_txtBtnAction = null!;

    private CompeTopState m_state = null!;
    private IDisposable? m_actionBtnDisposable;
    private ResGetCompetitionResult? m_resCompeResult;

    public enum EActionButtonType { Share, InactiveShare, Watch, InactiveWatch, PrizeWinner }

    public void Init(CompeTopState aState) => m_state = aState;

    public void UpdateView(CompeTopState aState, ResGetCompetitionResult? aResCompeResult)
    {
        m_state = aState;
        m_resCompeResult = aResCompeResult;
        EActionButtonType? action = aState.RoomInfo switch
        {
            { competitionState: CompetitionState.STATE_RECRUIT, isJoined: true } => Share,
            { competitionState: CompetitionState.STATE_RECRUIT } => InactiveShare,
            { competitionState: CompetitionState.STATE_BATTLE } => Watch,
            { competitionState: CompetitionState.STATE_AGGREGATE } => InactiveWatch,
            { competitionState: CompetitionState.STATE_FINISH } => PrizeWinner,
            _ => null,
        };
        if (action is { } type) SetUp(type);
    }

    protected override void DestructionStep() => m_actionBtnDisposable?.Dispose();

    private void SetUp(EActionButtonType type)
    {
        (TEXT_ID_MAIN caption, Action? act) = type switch
        {
            Share => (TX_COMPE_TOP_BUTTON_INVITE, Invite),
            InactiveShare => (TX_COMPE_TOP_BUTTON_INVITE, null),
            Watch => (TX_COMPE_TOP_BUTTON_WATCH, ChooseWhomToWatch),
            InactiveWatch => (TX_COMPE_TOP_BUTTON_WATCH, null),
            _ => (TX_COMPE_TOP_BUTTON_PRIZE_WINNER, (Action?)ShowWinners),
        };
        m_actionBtnDisposable?.Dispose();
        m_txtBtnAction.Text = KyMasterDataText.GetText(caption);
        m_btnAction.Interactable = act is not null;
        m_actionBtnDisposable = act is null ? null : m_btnAction.OnClickUnique(_ => act());
    }

    private void Invite()
    {
        CompetitionRoom room = m_state.RoomInfo!;
        WindowsManager.Instance.Show<InviteBattleRoom, InviteBattleRoom.Item>(new InviteBattleRoom.Item
        {
            TweetType = ETweetType.InviteCompe,
            RoomId = $"{room.roomId}",
            Message = KyMasterDataText.GetText(TX_COMPE_TOP_INVITE_DEFAULT),
            CompeId = room.searchId,
        });
    }

    private void ChooseWhomToWatch()
    {
        CompetitionRoom room = m_state.RoomInfo!;
        ObservableUserData.GetCompeAudienceInfo(room.roomId, useCache: true).Subscribe(
            answer => WindowsManager.Instance
                .Show<CompeWatchSelectPlayer, (CompeTopState, ResGetCompeBattleAudience)>((m_state, answer)),
            error => CompeUtility.Refund(room, error as ResultException)).BindTo(this);
    }

    private void ShowWinners() => CompeMenuManager.Instance.ShowPrizeWinners(aIsStack: true, m_resCompeResult, m_state);
}
