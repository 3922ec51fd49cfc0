/*
 * Holds the rows of competitions and keeps them sorted. SetData and SortList put them in order of
 * priority and then of start, by the time noted in m_now. A timer refreshes the rows' clocks every
 * second but does not sort, so a competition keeps its place until the next sorting.
 */
using Main.Common;
using Network.WebSocket;
using static Main.Competition.CompeInfoList.ECompeListPriority;

namespace Main.Competition;

/// <summary>All competitions: the player's own first, then those that can be joined, then the rest.</summary>
public sealed class CompeInfoList : CustomListView<CompeInfoComponent, CompeInfoItem>
{
    /// <summary>At the last sorting.</summary>
    private DateTime m_now;

    /// <summary>
    /// The order of the values is the order on the screen, since the sorting compares them as
    /// numbers.
    /// </summary>
    public enum ECompeListPriority
    {
        P01_OwnerInSession, P02_JoinedInSession, P03_NotReceivedReward, P04_Recruit,
        P05_OwnerFinished, P06_JoinedFinished, P07_NotJoinedInSession, P08_NotJoinedFinish,
    }

    /// <param name="aIsClearAndSet">the items take the place of those that are shown</param>
    public void SetData(List<CompeInfoItem> itemList, bool aIsClearAndSet)
    {
        DataSource.BeginUpdate();
        if (aIsClearAndSet) DataSource.Clear();
        // The place of insertion does not matter, because the sorting follows at once.
        DataSource.InsertRange(0, itemList);
        SortList();
        DataSource.EndUpdate();
    }

    public void SortList()
    {
        // One time serves the whole sorting. If the clock were read at each comparison, an item
        // could change its priority halfway and the order would contradict itself.
        m_now = ServerDateTime.Now();
        DataSource.Sort((a, b) => (PriorityOf(a), a.StartDate).CompareTo((PriorityOf(b), b.StartDate)));
    }

    public void RemoveData(int aRoomId) => DataSource.RemoveAll(item => item.CompeRoomInfo.roomId == aRoomId);

    protected override void CreationStep()
    {
        base.CreationStep();
        Streams.Every(1).Subscribe(_ => ForEachComponent(static row => row.UpdateTimeLeft())).BindTo(this);
    }

    /// <summary>
    /// The first match wins, so the order of the checks counts. A joined player without the reward
    /// is P02 at 13:05 and P03 at 13:15 if the results come at 13:10.
    /// </summary>
    private ECompeListPriority PriorityOf(CompeInfoItem item)
    {
        bool isOwner = item.CompeRoomInfo.IsOwner(), isJoined = item.CompeRoomInfo.isJoined, isInSession = m_now < item.ResultDate;
        if (isOwner && !item.IsRewarded) return P01_OwnerInSession;
        if (isJoined && isInSession) return P02_JoinedInSession;
        if (isJoined && !item.IsRewarded) return P03_NotReceivedReward;
        if (!isJoined && m_now < item.StartDate) return P04_Recruit;
        if (isOwner) return P05_OwnerFinished;
        if (isJoined) return P06_JoinedFinished;
        return isInSession ? P07_NotJoinedInSession : P08_NotJoinedFinish;
    }
}
