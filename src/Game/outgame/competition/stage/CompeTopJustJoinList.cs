/*
 * Spreads joins that arrive in bursts: UpdateMember puts them in a waiting queue, and a tick each
 * second moves one to the queue that the list shows. Init empties both.
 */
using common;
using message;

namespace Main.Competition;

/// <summary>Names who has just joined a competition, one a second.</summary>
public sealed class CompeTopJustJoinList : Component
{
    private const int Rows = 5;

    public CompeJustJoinList m_justJoinList = null!;

    private readonly Queue<PshMemberListUpdate> m_queMemberInfoView = new(), m_queMemberInfoWait = new();

    public void Init()
    {
        m_queMemberInfoView.Clear();
        m_queMemberInfoWait.Clear();
        m_justJoinList.SetData(m_queMemberInfoView);
    }

    /// <summary>Only for who has not joined yet.</summary>
    public void UpdateView(CompeTopState aState) => SceneObject.SetActive(
        aState.RoomInfo is { competitionState: CompetitionState.STATE_RECRUIT, isJoined: false });

    public void UpdateMember(PshMemberListUpdate aMessage)
    {
        // Other events, such as changes that are no join, are dropped here.
        if (aMessage.eventType == PshMemberListUpdate.EventType.EVENT_TYPE_MEMBERIN) m_queMemberInfoWait.Enqueue(aMessage);
    }

    protected override void StartStep() => Streams.Every(1).Subscribe(_ => ShowNext()).BindTo(this);

    private void ShowNext()
    {
        if (!m_queMemberInfoWait.TryDequeue(out PshMemberListUpdate? next)) return;
        m_queMemberInfoView.Enqueue(next);
        // The sixth name pushes out the oldest, so the list holds at most Rows names.
        if (m_queMemberInfoView.Count > Rows) m_queMemberInfoView.Dequeue();
        m_justJoinList.SetData(m_queMemberInfoView);
    }
}
