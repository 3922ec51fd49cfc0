using Main.CacheData;
using message;
using structure;

namespace Main.Sns.Follow;

// The marks of the tabs. They follow from the home's latest news, which each loaded page brings up to date.
public sealed partial class TimeLineView
{
    /// <param name="hasInvitations">they come with the newest page of all posts only, and stand until the next one</param>
    public void UpdateFollowTab(ResGetTweet aResGetTweet, bool hasInvitations)
    {
        if (ObservableUserData.Highlight is { } news)
        {
            if (hasInvitations)
            {
                ReplaceRooms(news.arenaRoom, 0, aResGetTweet.arenaRoom);
                ReplaceRooms(news.customRoom, 0, aResGetTweet.customRoom);
            }
            ObservableUserData.Replace(news.tweetInfo, aResGetTweet.tweetInfo);
        }
        RefreshTab(0);
    }

    /// <inheritdoc cref="UpdateFollowTab"/>
    public void UpdateGuildTab(int aGuildId, ResGetGuildTweet aResGetGuildTweet, bool hasInvitations)
    {
        if (ObservableUserData.Highlight is { } news)
        {
            if (hasInvitations && IsMainGuild(aGuildId))
            {
                ReplaceRooms(news.arenaRoom, aGuildId, aResGetGuildTweet.arenaRoom);
                ReplaceRooms(news.customRoom, aGuildId, aResGetGuildTweet.customRoom);
            }
            news.guildTweetInfo.RemoveAll(tweet => tweet.guildId == aGuildId);
            news.guildTweetInfo.AddRange(aResGetGuildTweet.tweetInfo);
        }
        RefreshTab(aGuildId);
    }

    public void RemoveFollowInvite(ETweetType aTweetType, int aRoomId) => RemoveBattle(aTweetType, aRoomId, 0);
    public void RemoveFollowInvite(ETweetType aTweetType, long aRoomId) => RemoveLounge(aTweetType, aRoomId, 0);

    public void RemoveGuildInvite(ETweetType aTweetType, int aRoomId, int aGuildId)
    {
        if (IsMainGuild(aGuildId)) RemoveBattle(aTweetType, aRoomId, aGuildId);
    }

    public void RemoveGuildInvite(ETweetType aTweetType, long aRoomId, int aGuildId)
    {
        if (IsMainGuild(aGuildId)) RemoveLounge(aTweetType, aRoomId, aGuildId);
    }

    /// <summary>Its room has gone: from the list that it stands in, and from the news.</summary>
    internal void RemoveInvitation(ETweetType type, int roomId, int guildId)
    {
        if (guildId == 0) m_privatePanel.RemoveInviteItem(type, roomId);
        else m_guildPanel.RemoveInviteItem(type, roomId, guildId);
    }

    private static bool IsMainGuild(int guildId) =>
        ObservableUserData.User!.guildList.Exists(guild => guild.guildId == guildId && guild.isMainGuild);

    private static void ReplaceRooms(List<RoomInfo> rooms, int guildId, List<RoomInfo> latest)
    {
        rooms.RemoveAll(room => room.guildId == guildId);
        rooms.AddRange(latest);
    }

    private void RemoveBattle(ETweetType type, int roomId, int guildId)
    {
        List<RoomInfo>? rooms = type switch
        {
            ETweetType.InviteArena or ETweetType.InviteCompe => ObservableUserData.Highlight?.arenaRoom,
            ETweetType.InviteCustom => ObservableUserData.Highlight?.customRoom,
            _ => null,
        };
        if (rooms is null) return;
        rooms.RemoveAll(room => room.guildId == guildId && room.roomId == roomId);
        RefreshTab(guildId);
    }

    private void RemoveLounge(ETweetType type, long roomId, int guildId)
    {
        if (type != ETweetType.InviteChatRoom || ObservableUserData.Highlight is null) return;
        if (ObservableUserData.JoinedChatRoom is not { } lounges) return;
        lounges.joinedChatRoomList.RemoveAll(room => room.invitedFlg && room.roomId == roomId);
        RefreshTab(guildId);
    }

    private void BuildTabs()
    {
        List<Guild> joined = ObservableUserData.User!.guildList.FindAll(static guild => guild.joinStatus == Guild.JoinStatus.JOINED);
        int places = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.GUILD_JOIN_LIMIT).param1;
        List<TimeLineTabItem> tabs = [new() { tabIndex = 0 }];
        SetFollowTab(tabs[0]);
        for (int place = 0; place < places; place++)
        {
            var tab = new TimeLineTabItem { tabIndex = place + 1, type = TimeLineTabItem.ETimeLineTabType.Guild };
            tab.isLocked = place >= joined.Count;
            if (!tab.isLocked) SetGuildTab(tab, joined[place]);
            tabs.Add(tab);
        }
        m_tabList.DataSource = tabs;
        m_tabList.UpdateItems();
    }

    /// <param name="guildId">0 for the tab of follows</param>
    private void RefreshTab(int guildId)
    {
        if (m_tabList.DataSource.Find(tab => (tab.guild?.guildId ?? 0) == guildId && !tab.isLocked) is not { } tab) return;
        if (tab.guild is { } guild) SetGuildTab(tab, guild);
        else SetFollowTab(tab);
        m_tabList.UpdateItems();
    }

    private void SetFollowTab(TimeLineTabItem tab)
    {
        tab.type = TimeLineTabItem.ETimeLineTabType.Private;
        tab.name = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_SNSVIEW_ROOT_FOLLOW);
        tab.isSelected = m_isFollowTimeLine;
        tab.isInvite = IsInvited(0);
        tab.isInviteLounge = IsInvitedToLounge(0);
        int lastVisit = KySave.LoadHomeValue(ESaveId.HomeLastCheckDateTimeLine, int.MinValue);
        tab.isNew = !tab.isInvite && ObservableUserData.Highlight is { } news
            && news.tweetInfo.Exists(tweet => tweet.date > lastVisit || tweet.reply.Exists(reply => reply.date > lastVisit));
    }

    private void SetGuildTab(TimeLineTabItem tab, Guild guild)
    {
        tab.guild = guild;
        tab.name = guild.ShortName();
        tab.isSelected = guild.guildId == m_targetGuildId;
        tab.isInvite = IsInvited(guild.guildId);
        tab.isInviteLounge = IsInvitedToLounge(guild.guildId);
        int lastVisit = KySave.LoadHomeLastCheckDateGuildTimeLine(guild.guildId);
        tab.isNew = !tab.isInvite && ObservableUserData.Highlight is { } news && news.guildTweetInfo.Exists(tweet =>
            tweet.guildId == guild.guildId && (tweet.date > lastVisit || tweet.reply.Exists(reply => reply.date > lastVisit)));
    }

    private static bool IsInvited(int guildId) => ObservableUserData.Highlight is { } news
        && (news.customRoom.Exists(room => room.guildId == guildId)
            || news.arenaRoom.Exists(room => room.guildId == guildId
                && (room.roomType != Invitations.CompetitionRoom || Invitations.AreCompetitionsOpen)));

    private static bool IsInvitedToLounge(int guildId) =>
        ObservableUserData.JoinedChatRoom?.invitedInfoList.Exists(invited => invited.inviteGuildId == guildId) ?? false;
}
