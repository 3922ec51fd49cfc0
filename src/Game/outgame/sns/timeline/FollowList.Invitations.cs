using Main.CacheData;
using Main.Sns.Highlight;
using structure;

namespace Main.Sns.Follow;

// What stands above and between the posts.
public sealed partial class FollowList
{
    private void BeginWithInvitations(List<RoomInfo> arenaRooms, List<RoomInfo> customRooms, List<RoomInfo> chatRooms)
    {
        DataSource.Clear();
        _addInviteArena(arenaRooms);
        _addInviteCustom(customRooms);
        _addInviteChat(chatRooms);
    }

    private void _addInviteArena(List<RoomInfo> rooms)
    {
        foreach (RoomInfo room in rooms)
        {
            bool isCompetition = room.roomType == Invitations.CompetitionRoom;
            if (isCompetition && !Invitations.AreCompetitionsOpen) continue;
            BattleRoomItem invitation = ToBattleRoom(room, isCompetition ? ETweetType.InviteCompe : ETweetType.InviteArena);
            (invitation.arenaType, invitation.arenaId) = (room.roomType, room.arenaId);
            invitation.isNeedPassword = isCompetition && room.isNeedPassword;
            DataSource.Add(new SNSTweetItem(invitation, m_timeLineType, room.guildId));
        }
    }

    private void _addInviteCustom(List<RoomInfo> rooms)
    {
        foreach (RoomInfo room in rooms)
        {
            BattleRoomItem invitation = ToBattleRoom(room, ETweetType.InviteCustom);
            invitation.isStageMaker = room.isStageMaker;
            DataSource.Add(new SNSTweetItem(invitation, m_timeLineType, room.guildId));
        }
    }

    private void _addInviteChat(List<RoomInfo> rooms)
    {
        foreach (RoomInfo room in rooms)
            DataSource.Add(new SNSTweetItem(new ChatRoomItem
            {
                chatType = 1,
                date = room.time,
                roomId = room.roomIdLong,
                userId = room.userId,
                userName = room.userName,
                userIcon = room.userIcon,
                official = room.official,
                inviteType = ETweetType.InviteChatRoom,
                userMessage = room.userMessage,
                isNeedPassword = room.isNeedPassword,
                roomName = room.roomName,
                hostUserId = room.hostUserId,
                serverId = room.serverId,
            }, m_timeLineType, room.guildId));
    }

    private static BattleRoomItem ToBattleRoom(RoomInfo room, ETweetType type) => new()
    {
        date = room.time,
        roomId = room.roomId,
        userId = room.userId,
        userName = room.userName,
        userIcon = room.userIcon,
        official = room.official,
        inviteType = type,
        userMessage = room.userMessage,
    };

    /// <summary>Stages that were posted between two posts.</summary>
    /// <param name="added">the post above; none at the top</param>
    /// <param name="current">the post below; none at the end</param>
    private void _addInviteStageMaker(TweetInfo? added, TweetInfo? current, List<StageMakerTweetInfo> list)
    {
        foreach (StageMakerTweetInfo stage in list)
            if (IsBetween(added?.date, stage.tweetInfo!.date, current?.date))
                AddPost(new SNSTweetItem(stage.tweetInfo, m_timeLineType, stage.publishCustomStageInfos));
    }

    private void _addInviteGuildStageMaker(GuildTweetInfo? added, GuildTweetInfo? current, List<StageMakerGuildTweetInfo> list)
    {
        foreach (StageMakerGuildTweetInfo stage in list)
            if (IsBetween(added?.date, stage.guildTweetInfo!.date, current?.date))
                AddPost(new SNSTweetItem(stage.guildTweetInfo, m_timeLineType, stage.publishCustomStageInfos));
    }

    private static bool IsBetween(int? above, int date, int? below) =>
        (above is null || date <= above) && (below is null || date > below);

    /// <summary>A notice for everybody who joined at that time or later.</summary>
    private void AddJoined(int since, int guildIconId, int guildRankGrade)
    {
        foreach (GuildUserJoinInfo joined in m_userJoinInfo)
            if (joined.last_join_date >= since) DataSource.Add(new SNSTweetItem(joined, guildIconId, guildRankGrade, ETimeLineType.Guild));
        m_userJoinInfo.RemoveAll(joined => joined.last_join_date >= since);
    }
}
