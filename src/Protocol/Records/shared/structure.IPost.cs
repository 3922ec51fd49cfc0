namespace structure;

/// <summary>What somebody has written onto a time line, and who it was.</summary>
public interface IPost
{
    int userId { get; set; }
    string name { get; set; }
    int icon { get; set; }
    common.OfficialPlayer official { get; set; }

    /// <summary>In Unix seconds.</summary>
    int date { get; set; }
    string message { get; set; }
}

public sealed partial class TweetInfo : IPost
{
    public sealed partial class Reply : IPost;
}

public sealed partial class GuildTweetInfo : IPost
{
    public sealed partial class GuildTweetReply : IPost;
}
