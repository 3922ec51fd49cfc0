using common;

namespace Main.Competition;

// What the other screens know of a competition before the list is loaded again.
public sealed partial class CompeListView
{
    /// <summary>The player has just created it.</summary>
    public void AddAndUpdate(CompetitionRoom aCompeRoom)
    {
        var item = new CompeInfoItem(aCompeRoom);
        m_compeInfoList.SetData([item], aIsClearAndSet: false);
        MarkEmpty();
        m_compeListForCreationCheck.RemoveAll(known => known.CompeRoomInfo.roomId == aCompeRoom.roomId);
        m_compeListForCreationCheck.Add(item);
    }

    /// <summary>It does not exist any more.</summary>
    public void RemoveAndUpdate(int aCompeRoomId)
    {
        m_compeInfoList.RemoveData(aCompeRoomId);
        m_compeListForCreationCheck.RemoveAll(known => known.CompeRoomInfo.roomId == aCompeRoomId);
        MarkEmpty();
    }

    /// <summary>The player has seen its result.</summary>
    public void FinishAndUpdate(int aCompeRoomId)
    {
        if (Find(aCompeRoomId) is not { } room) return;
        room.userStatus = CompeUserStatus.STATUS_REWARD_RECEIVED;
        m_compeInfoList.SortList();
    }

    /// <summary>The player has joined it or left it.</summary>
    public void ChangeJoinState(int aCompeRoomId, bool aIsJoin)
    {
        if (Find(aCompeRoomId) is not { } room || room.isJoined == aIsJoin) return;
        room.isJoined = aIsJoin;
        m_compeInfoList.SortList();
    }

    public void UpdateJoinedMemberNum(int aCompeRoomId, int aJoinedMemberNum)
    {
        if (Find(aCompeRoomId) is not { } room) return;
        room.joinedUserNum = aJoinedMemberNum;
        m_compeInfoList.UpdateItems();
    }

    private CompetitionRoom? Find(int roomId) =>
        m_compeInfoList.DataSource.Find(item => item.CompeRoomInfo.roomId == roomId)?.CompeRoomInfo;
}
