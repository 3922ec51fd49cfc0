using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using common;
using message;
using Network.WebSocket;
using static message.PshCompeBattle.EventType;
using static message.PshMemberListUpdate.EventType;

namespace Main.Competition;

/// <summary>Hands what the server tells of the open room to the room's parts, and leads into the battles that it announces.</summary>
[Requires(typeof(ObservableSocketTrigger))]
public sealed partial class CompeTopPushManager : Component
{
    public CompeTopTabMenu m_tabMenu = null!;
    public CompeTopEntryCircle m_entryCircle = null!;
    public CompeTopJustJoinList m_justJoinList = null!;
    public CompeTopTopPlayer m_topPlayer = null!;
    public CompeTopGuild m_guildIcon = null!;

    private readonly CompositeDisposable m_socketDisposeList = [];
    private CompeTopState? m_state;

    private static CompeTopView View => CompeMenuManager.Instance.TopView;

    /// <summary>Listens from now on, for one room at a time.</summary>
    public void Init(CompeTopState aState)
    {
        m_state = aState;
        _dispose();
        ObservableSocketTrigger pushes = GetComponent<ObservableSocketTrigger>()!;
        Listen(pushes.OnSendChatAsObservable(), push => m_tabMenu.UpdateChat(push.chatMessageList));
        Listen(pushes.OnMemberListUpdateAsObservable(), UpdateMember);
        Listen(pushes.OnCompeBattleLogUpdateAsObservable(), push => m_tabMenu.UpdateBattleLog(push.battleLog));
        Listen(pushes.OnCompeCommentUpdateAsObservable(), UpdateComment);
        Listen(pushes.OnCompeBattleAsObservable(), UpdateBattle);
        Listen(pushes.OnTopPlayerAsObservable(), ShowTopPlayer);
        Listen(pushes.OnCompeBattleStartAsObservable(), UpdateGuilds);
    }

    /// <summary>Leaves the room. One value, whatever the server says: the player listens no more.</summary>
    public IObservable<Unit> ReqPushStopAsObservable() => ObservableSocket.Request(new ReqLeaveCompetitionRoom())
        .AsUnit()
        .Catch(static (Exception _) => Observable.Return(Unit.Default))
        .Do(_ => _dispose());

    public void UpdateMember(PshMemberListUpdate aMessage)
    {
        if (m_state is not { } state || aMessage.memberInfo is not { } member) return;
        if (aMessage.eventType == EVENT_TYPE_MEMBEROUT) state.RemoveMember(member.userId);
        else if (aMessage.eventType == EVENT_TYPE_MEMBERIN) state.AddMember(member);
        m_justJoinList.UpdateMember(aMessage);
        m_tabMenu.UpdateMember(aMessage);
        m_entryCircle.UpdateMember(aMessage.blueMemberSize, aMessage.redMemberSize);
    }

    protected override void DestructionStep() => _dispose();

    private void Listen<T>(IObservable<T> pushes, Action<T> take) => m_socketDisposeList.Add(pushes.Subscribe(push =>
    {
        if (m_state is { RoomInfo: not null }) take(push);
    }));

    private void _dispose() => m_socketDisposeList.Clear();

    private void UpdateComment(PshCompeCommentUpdate push)
    {
        m_state!.RoomInfo!.comment = push.comment;
        m_tabMenu.UpdateComment();
    }

    private void UpdateBattle(PshCompeBattle push)
    {
        if (push.type is EVENT_DELETE or EVENT_ERROR) View.OnServerCancelMatching();
        else if (push.type == EVENT_COMPLETE_MATCHING) PrepareBattle(m_state!, push);
    }

    private void ShowTopPlayer(PshTopPlayer push)
    {
        if (push.playerScoreInfo is not { } score) return;
        if (m_state!.RoomInfo!.competitionState is not (CompetitionState.STATE_BATTLE or CompetitionState.STATE_AGGREGATE)) return;
        if (m_state.Member?.Find(member => member.userId == score.userId) is { } leader)
            m_topPlayer.Play(leader.name, leader.mainHeroId, score.score);
    }

    private void UpdateGuilds(PshCompeBattleStart push)
    {
        m_state!.SetGuildInfo(push.blueGuildInfo, push.redGuildInfo);
        m_guildIcon.Init(m_state);
        m_guildIcon.UpdateView(m_state);        // the battles may have begun before this came
    }
}
