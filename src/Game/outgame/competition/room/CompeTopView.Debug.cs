using common;
using Main.CacheData;
using message;
using Network.WebSocket;

namespace Main.Competition;

// For the developers' menu.
public sealed partial class CompeTopView
{
    private const int Anybody = 0;

    public void DebugSetActiveTop(bool aEnable)
    {
        m_tabMenu.SceneObject.SetActive(aEnable);
        m_goFooterButtonRoot.SetActive(aEnable);
        if (Room.competitionState != CompetitionState.STATE_FINISH) m_countdown.SceneObject.SetActive(aEnable);
        if (Room.competitionState == CompetitionState.STATE_RECRUIT) m_entryCircle.SceneObject.SetActive(aEnable);
    }

    public void DebugPlayStartEffect() => m_startEffect.Play(static () => { });

    public void DebugPlayResultEffect()
    {
        Room.competitionState = CompetitionState.STATE_FINISH;
        m_resCompeResult = new ResGetCompetitionResult();
        m_state.ResultEffec = ECompeTopResultEffect.Played;
        m_countdown.SceneObject.SetActive(false);
        m_entryCircle.SceneObject.SetActive(false);
    }

    public void DebugPlayViewedResultEffect() => DebugPlayResultEffect();
    public void DebugJoinCompe(int aTeam) => m_mainButton.DebugJoinCompe(aTeam);
    public void DebugEntryAudienceRandom() => Watch(Anybody);
    public bool DebugIsEntryState() => m_matchingManager.IsEntryState();

    public void DebugEntryAudienceAnyone()
    {
        CompeMemberProfile? other = m_state.Member?.Find(static member => !ObservableUserData.User.IsMyself(member.userId));
        if (other is not null) Watch(other.userId);
        else OutgameDialogManager.Instance.ShowInfomationDialog("エラー", "自分以外の参加者がいません", okAction: null, okName: null);
    }

    public void DebugLeaveAudience() => ObservableSocket
        .Request(new ReqLeaveEntryCompeBattleAsAudience { compeRoomId = m_targetCompeId })
        .Subscribe(static _ => { }, static _ => { }).BindTo(this);

    public void DebugShowOfficialDetail()
    {
        Room.isOfficial = true;
        CompeMenuManager.Instance.ShowDetail(aIsStack: true, m_state);
    }

    private void Watch(int userId) => ObservableSocket
        .Request(new ReqEntryCompeBattleAsAudience { compeRoomId = m_targetCompeId, targetUserId = userId })
        .Subscribe(static _ => { }, static _ => { }).BindTo(this);
}
