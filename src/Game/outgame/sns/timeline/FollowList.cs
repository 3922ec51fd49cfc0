using Main.CacheData;
using Main.Common;
using Main.Sns.Highlight;
using structure;

namespace Main.Sns.Follow;

/// <summary>The rows of a time line: the invitations on top, then the posts with their replies.</summary>
public sealed partial class FollowList : CustomListViewHeight<SNSTweetComponent, SNSTweetItem>
{
    public ETimeLineType m_timeLineType;

    /// <summary>Those who joined the guild, and have no notice yet.</summary>
    private List<GuildUserJoinInfo> m_userJoinInfo = [];

    /// <param name="aIsFirstRequest">the rows are replaced; otherwise the page comes below them</param>
    public void LoadPanelData(
        List<TweetInfo> tweetList,
        List<RoomInfo> arenaRooms,
        List<RoomInfo> customRooms,
        List<RoomInfo> chatRooms,
        List<StageMakerTweetInfo> stageMakerTweetList,
        bool aIsFirstRequest)
    {
        DataSource.BeginUpdate();
        if (aIsFirstRequest) BeginWithInvitations(arenaRooms, customRooms, chatRooms);
        TweetInfo? added = null;
        foreach (TweetInfo tweet in tweetList)
        {
            _addInviteStageMaker(added, tweet, stageMakerTweetList);
            AddPost(new SNSTweetItem(tweet, m_timeLineType, null));
            foreach ((int index, TweetInfo.Reply reply) in tweet.reply.Index())
                AddPost(new SNSTweetItem(tweet, reply, index == tweet.reply.Count - 1, m_timeLineType));
            added = tweet;
        }
        _addInviteStageMaker(added, null, stageMakerTweetList);
        DataSource.EndUpdate();
    }

    /// <param name="userJoinInfo">counts in the first page only</param>
    /// <param name="guildIconId">shown on the notices of who joined, as is the grade</param>
    /// <param name="aIsLastRequest">there are no older posts</param>
    public void LoadPanelData(
        List<GuildTweetInfo> tweetList,
        List<RoomInfo> arenaRooms,
        List<RoomInfo> customRooms,
        List<RoomInfo> chatRooms,
        List<StageMakerGuildTweetInfo> stageMakerTweetList,
        List<GuildUserJoinInfo> userJoinInfo,
        int guildIconId,
        int guildRankGrade,
        bool aIsFirstRequest,
        bool aIsLastRequest)
    {
        DataSource.BeginUpdate();
        if (aIsFirstRequest)
        {
            BeginWithInvitations(arenaRooms, customRooms, chatRooms);
            m_userJoinInfo = [.. userJoinInfo];
        }
        List<StageMakerGuildTweetInfo> stages =
            [.. stageMakerTweetList.OrderByDescending(static stage => stage.guildTweetInfo!.date)];
        GuildTweetInfo? added = null;
        foreach (GuildTweetInfo tweet in tweetList.OrderByDescending(static tweet => tweet.date).ThenByDescending(static tweet => tweet.seq))
        {
            AddJoined(tweet.date, guildIconId, guildRankGrade);
            _addInviteGuildStageMaker(added, tweet, stages);
            AddPost(new SNSTweetItem(tweet, m_timeLineType, null));
            foreach ((int index, GuildTweetInfo.GuildTweetReply reply) in tweet.reply.OrderBy(static reply => reply.date).Index())
                AddPost(new SNSTweetItem(tweet, reply, index == tweet.reply.Count - 1, m_timeLineType));
            added = tweet;
        }
        _addInviteGuildStageMaker(added, null, stages);
        if (aIsLastRequest) AddJoined(int.MinValue, guildIconId, guildRankGrade);
        DataSource.EndUpdate();
    }

    /// <param name="isReply">the new one is the post's first reply</param>
    public void AddNewTweet(TweetInfo tweet, bool isReply)
    {
        if (!isReply) AddOnTop(new SNSTweetItem(tweet, m_timeLineType, null));
        else AddToThread(new SNSTweetItem(tweet, tweet.reply[0], true, m_timeLineType));
    }

    public void AddNewTweet(GuildTweetInfo tweet, bool isReply)
    {
        if (!isReply) AddOnTop(new SNSTweetItem(tweet, m_timeLineType, null));
        else AddToThread(new SNSTweetItem(tweet, tweet.reply[0], true, m_timeLineType));
    }

    public void RemoveInviteItem(ETweetType aTweetType, int aRoomId) =>
        RemoveInvitations(item => item.m_BattleRoom is { } room && room.inviteType == aTweetType && room.roomId == aRoomId);

    public void RemoveInviteItem(ETweetType aTweetType, long aRoomId) =>
        RemoveInvitations(item => item.m_ChatRoom is { } room && room.inviteType == aTweetType && room.roomId == aRoomId);

    /// <summary>Several rows may be by the same author.</summary>
    public void OnFollowComplete(SNSTweetItem item)
    {
        foreach (SNSTweetComponent row in Components) row.UpdateFollowView();
    }

    public override void ScrollUpdate()
    {
        if (Components.Count > 0) base.ScrollUpdate();
    }

    protected override void SetData(SNSTweetComponent component, SNSTweetItem item)
    {
        component.Dispose();
        component.SetData(item);
    }

    private void AddPost(SNSTweetItem item)
    {
        item.OnFollowComplete = OnFollowComplete;
        DataSource.Add(item);
    }

    private void AddOnTop(SNSTweetItem item)
    {
        item.OnFollowComplete = OnFollowComplete;
        DataSource.Insert(0, item);
        ScrollTo(0);
    }

    /// <summary>Below the last row of the post's thread, which passes its button on.</summary>
    private void AddToThread(SNSTweetItem reply)
    {
        int last = -1;
        for (int i = DataSource.Count - 1; i >= 0 && last < 0; i--)
            if (DataSource[i].tweetId == reply.tweetId) last = i;
        if (last < 0) return;
        reply.OnFollowComplete = OnFollowComplete;
        DataSource.BeginUpdate();
        DataSource[last].replyButton = false;
        DataSource[last].Height = 0;
        DataSource.Insert(last + 1, reply);
        DataSource.EndUpdate();
        ScrollTo(last + 1);
    }

    private void RemoveInvitations(Predicate<SNSTweetItem> isMeant)
    {
        DataSource.BeginUpdate();
        for (int i = DataSource.Count - 1; i >= 0; i--)
            if (isMeant(DataSource[i])) DataSource.RemoveAt(i);
        DataSource.EndUpdate();
    }
}
