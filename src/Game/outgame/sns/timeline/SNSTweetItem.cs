using Main.CacheData;
using Main.Community.UserGuild;
using Main.Sns.Highlight;
using structure;

namespace Main.Sns.Follow;

/// <summary>A row of a time line: a post, a reply, an invitation or a notice.</summary>
public sealed class SNSTweetItem : IItemHeight
{
    /// <summary>Of the post. A reply has that of the post it belongs to.</summary>
    public long tweetId;

    /// <summary>The author, or an invitation's host.</summary>
    public int userId;

    /// <summary>0 for the time line of follows.</summary>
    public int guildId;
    public int date;
    public string name = "";
    public int iconNo;
    public common.OfficialPlayer official;
    public string content = "";
    public List<int> hashTag = [];
    public bool replyButton;

    /// <summary>Called when following the author has begun or ended.</summary>
    public Action<SNSTweetItem>? OnFollowComplete;

    public BattleRoomItem? m_BattleRoom;
    public ChatRoomItem? m_ChatRoom;
    public GuildIconItem? guildIconItem;
    public ETimeLineType timeLineType;
    public EItemType itemType;
    public common.PublishCustomStageInfo? stageMakerStageInfo;

    public SNSTweetItem(TweetInfo tweet, ETimeLineType type, common.PublishCustomStageInfo? stage)
    {
        tweetId = tweet.id;
        SetAuthor(tweet);
        (name, content) = (tweet.Name(), tweet.Message());
        hashTag = tweet.hashTag;
        replyButton = tweet.reply.Count == 0;
        timeLineType = type;
        stageMakerStageInfo = stage;
        itemType = stage is null ? EItemType.Tweet : EItemType.InviteStageMaker;
    }

    public SNSTweetItem(TweetInfo tweet, TweetInfo.Reply reply, bool hasReplyButton, ETimeLineType type)
    {
        tweetId = tweet.id;
        SetAuthor(reply);
        (name, content) = (reply.Name(), reply.Message());
        hashTag = reply.hashTag;
        replyButton = hasReplyButton;
        timeLineType = type;
        itemType = EItemType.Reply;
    }

    public SNSTweetItem(BattleRoomItem room, ETimeLineType type, int aGuildId)
    {
        room.userName = WithoutInvalid(room.userName);
        userId = room.userId;
        official = room.official;
        guildId = aGuildId;
        m_BattleRoom = room;
        timeLineType = type;
        itemType = EItemType.InviteBattle;
    }

    public SNSTweetItem(ChatRoomItem room, ETimeLineType type, int aGuildId)
    {
        room.userName = WithoutInvalid(room.userName);
        userId = room.userId;
        official = room.official;
        guildId = aGuildId;
        m_ChatRoom = room;
        timeLineType = type;
        itemType = EItemType.InviteChat;
    }

    public SNSTweetItem(GuildTweetInfo tweet, ETimeLineType type, common.PublishCustomStageInfo? stage)
    {
        (guildId, tweetId) = (tweet.guildId, tweet.seq);
        SetAuthor(tweet);
        (name, content) = (tweet.Name(), tweet.Message());
        hashTag = [0];
        replyButton = tweet.reply.Count == 0;
        timeLineType = type;
        stageMakerStageInfo = stage;
        itemType = stage is null ? EItemType.Tweet : EItemType.InviteStageMaker;
    }

    public SNSTweetItem(GuildTweetInfo tweet, GuildTweetInfo.GuildTweetReply reply, bool hasReplyButton, ETimeLineType type)
    {
        (guildId, tweetId) = (tweet.guildId, tweet.seq);
        SetAuthor(reply);
        (name, content) = (reply.Name(), reply.Message());
        replyButton = hasReplyButton;
        timeLineType = type;
        itemType = EItemType.Reply;
    }

    public SNSTweetItem(GuildUserJoinInfo joined, int guildIconId, int guildRankGrade, ETimeLineType type)
    {
        joined.name = WithoutInvalid(joined.name);
        userId = joined.userId;
        content = string.Format(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_GUILD_TIMELINE_JOIN_MEMBER), joined.name);
        date = joined.last_join_date;
        guildIconItem = new GuildIconItem(guildIconId, false, guildRankGrade, null);
        timeLineType = type;
        itemType = EItemType.System;
    }

    public enum EItemType { Tweet, Reply, InviteBattle, System, InviteChat, InviteStageMaker }

    public bool IsFollow => ObservableUserData.IsFollow(userId);
    public bool IsMine => ObservableUserData.User.IsMyself(userId);
    public float Height { get; set; }

    /// <summary>What is read, and copied.</summary>
    internal string Words => m_ChatRoom?.userMessage ?? m_BattleRoom?.userMessage ?? content;

    private static string WithoutInvalid(string text) => Util.CorrectedInputField.RemoveInvalidCharacters(text, lineFeedAsInvalid: true);

    private void SetAuthor(IPost post)
    {
        userId = post.userId;
        date = post.date;
        iconNo = post.icon;
        official = post.official;
    }
}
