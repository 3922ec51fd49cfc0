using message;
using Servers.Game.Guilds;
using Servers.Game.Social;
using Servers.Storage;
using structure;
using static Servers.Game.Handler;

namespace Servers.Game.Stages;

/// <summary>Players show their published stages on the time lines.</summary>
internal static class StagePostRequests
{
    /// <summary>Under this tag the time line shows the stages that were posted for everybody.</summary>
    private const int StagesTag = 9;

    public static Handler[] All { get; } =
    [
        ForPlayers<ReqTweetStageMaker, ResTweetStageMaker>(Post),
        ForPlayers<ReqGuildTweetStageMaker, ResGuildTweetStageMaker>(PostToGuild),
    ];

    /// <summary>Those that stand between the posts of a page.</summary>
    /// <param name="page">the latest first</param>
    /// <param name="size">of a page: a shorter one is the last</param>
    public static IEnumerable<StageMakerTweetInfo> Between(
        Call call, ReqGetTweet request, PostAuthors authors, List<Post> page, int size)
    {
        PostSpan span = SpanOf(call.Store.Posts.Find(request.offsetId)?.Date, page.Count < size ? null : page[^1].Date);
        List<StagePost> posts = request.hashTag switch
        {
            0 => call.Store.StagePosts.ToFollowers(call.Player.Id, authors, span),
            StagesTag => call.Store.StagePosts.ToAll(call.Player.Id, span),
            _ => [],
        };
        return posts.Select(post => new StageMakerTweetInfo
        {
            publishCustomStageInfos = StageRequests.RecordOf(post.Stage),
            tweetInfo = new TweetInfo().Write(call, post.Author, post.Date, post.Message),
        });
    }

    /// <inheritdoc cref="Between(Call, ReqGetTweet, PostAuthors, List{Post}, int)"/>
    public static IEnumerable<StageMakerGuildTweetInfo> Between(Call call, ReqGetGuildTweet request, List<GuildPost> page, int size)
    {
        PostSpan span = SpanOf(call.Store.GuildPosts.Find(request.offsetId)?.Date, page.Count < size ? null : page[^1].Date);
        return call.Store.StagePosts.ToGuild(request.guildId, span).Select(post => new StageMakerGuildTweetInfo
        {
            publishCustomStageInfos = StageRequests.RecordOf(post.Stage),
            guildTweetInfo = new GuildTweetInfo { guildId = request.guildId }.Write(call, post.Author, post.Date, post.Message),
        });
    }

    private static ResTweetStageMaker Post(Call call, ReqTweetStageMaker request)
    {
        PublishedStage stage = StageRequests.Own(call, request.customStageId);
        bool isForAll = stage.IsPublic && request.hashTag.Contains(StagesTag);
        string text = PostRequests.Checked(call, request.message);
        call.Store.StagePosts.Add(call.Player.Id, 0, stage.Id, call.Now, text, isForAll);
        return new ResTweetStageMaker();
    }

    private static ResGuildTweetStageMaker PostToGuild(Call call, ReqGuildTweetStageMaker request)
    {
        int guild = GuildRights.FindAsMember(call, request.guildId).Guild.Id;
        PublishedStage stage = StageRequests.Own(call, request.customStageId);
        string text = PostRequests.Checked(call, request.message);
        call.Store.StagePosts.Add(call.Player.Id, guild, stage.Id, call.Now, text, isForAll: false);
        call.Store.Guilds.NoteActivity(guild, call.Now);
        return new ResGuildTweetStageMaker();
    }

    /// <param name="above">the date of the post above the page; none for the first one</param>
    /// <param name="last">that of the page's last post; none when there is no further page</param>
    private static PostSpan SpanOf(int? above, int? last) => new(last ?? int.MinValue, above ?? int.MaxValue);
}
