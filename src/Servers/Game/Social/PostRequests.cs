using message;
using packet;
using Servers.Game.Matching;
using Servers.Game.Requests;
using Servers.Game.Stages;
using Servers.Lobby;
using Servers.Storage;
using structure;
using Vandrix;
using Room = Servers.Game.Matching.Room;

namespace Servers.Game.Social;

/// <summary>The time line of those whom a player follows.</summary>
internal static class PostRequests
{
    /// <summary>To one post.</summary>
    private const int MostReplies = 50;

    private const int MostTags = 20, LatestPosts = 5;

    /// <summary>Replies are for the author and those who follow the author.</summary>
    public static ResTweet Post(Call call, ReqTweet request)
    {
        string text = Checked(call, request.message);
        int own = call.Player.Id;
        Posts posts = call.Store.Posts;
        if (request.tweetId == 0)
            return new ResTweet { tweetInfo = RecordOf(call, posts.Add(own, 0, call.Now, text, Tags(call, request.hashTag)), []) };

        Post answered = Refuse.UnlessThere(posts.Find(request.tweetId), Result.ERROR_TIMELINE_CANT_REPLY);
        Refuse.Unless(answered.Answers == 0 && Concerns(call, answered.Author), Result.ERROR_TIMELINE_CANT_REPLY);
        Refuse.Unless(posts.CountReplies(answered.Id) < MostReplies, Result.ERROR_TIMELINE_CANT_REPLY_ANYMORE);
        return new ResTweet { tweetInfo = RecordOf(call, answered, [posts.Add(own, answered.Id, call.Now, text, [])]) };
    }

    public static ResGetTweet GetPage(Call call, ReqGetTweet request)
    {
        PostAuthors authors = request.filterOption switch
        {
            ReqGetTweet.FilterOption.Myself => PostAuthors.Self,
            ReqGetTweet.FilterOption.FavoriteFollow => PostAuthors.Favorites,
            _ => request.isOnlyMyTweet ? PostAuthors.Self : PostAuthors.FollowedAndSelf,
        };
        int size = (int)call.Tables.Parameter(vdx_Param_All_ID.HOME_TIMELINE_PARAM).param1;
        List<Post> page = call.Store.Posts.Page(call.Player.Id, authors, request.hashTag, request.offsetId, size);
        var answer = new ResGetTweet { lastSeqId = page.LastOrDefault()?.Id ?? 0, lastRegDt = page.LastOrDefault()?.Date ?? 0 };
        answer.tweetInfo.AddRange(page.Select(post => RecordOf(call, post)));
        answer.stageMakerTweetInfo.AddRange(StagePostRequests.Between(call, request, authors, page, size));
        bool isWhole = request is { offsetId: 0, hashTag: 0 } && authors == PostAuthors.FollowedAndSelf;
        if (!isWhole) return answer;
        answer.arenaRoom.AddRange(InvitationsTo<ArenaRoom>(call));
        answer.arenaRoom.AddRange(Competitions.Invitations.OnTimeLine(call));
        answer.customRoom.AddRange(InvitationsTo<CustomRoom>(call));
        answer.chatRoom.AddRange(LoungeListRequests.InvitationsOnTimeLine(call, guildId: 0));
        return answer;
    }

    public static ResInviteArenaRoom InviteToArenaRoom(Call call, ReqInviteArenaRoom request)
    {
        if (request.arenaType == ArenaType.ARENA_TYPE_COMPETITION)
            Competitions.Invitations.Invite(call, request.roomId, guild: 0, Checked(call, request.message));
        else
            Invite(call, call.Server.Rooms.Find<ArenaRoom>(request.roomId), request.message);
        return new ResInviteArenaRoom();
    }

    public static ResInviteCustomRoom InviteToCustomRoom(Call call, ReqInviteCustomRoom request)
    {
        Invite(call, call.Server.Rooms.Find<CustomRoom>(request.roomId), request.message);
        return new ResInviteCustomRoom();
    }

    /// <summary>What the home screen needs to tell whether there is something new.</summary>
    public static void AddNews(Call call, ResGetHighlight answer)
    {
        answer.tweetInfo.AddRange(call.Store.Posts.Page(call.Player.Id, PostAuthors.FollowedAndSelf, 0, 0, LatestPosts)
            .Select(post => RecordOf(call, post)));
        answer.arenaRoom.AddRange(InvitationsTo<ArenaRoom>(call));
        answer.arenaRoom.AddRange(Competitions.Invitations.OnTimeLine(call));
        answer.customRoom.AddRange(InvitationsTo<CustomRoom>(call));
    }

    /// <summary>What a player writes for others to read, as it may be stored.</summary>
    internal static string Checked(Call call, string text)
    {
        Refuse.Unless(call.Server.Allowances.Posts.TryTake(call.Player.Id), Result.ERROR_TWEET_RESTRICTION);
        string clean = PlayerText.Clean(
            call, text, (int)call.Tables.Parameter(vdx_Param_All_ID.TIMELINE_TEXT_LIMIT).param1, mayHaveLines: true);
        Refuse.Unless(clean.Length > 0);
        return clean;
    }

    /// <summary>As everybody reads it, under the name that the author has now.</summary>
    internal static T Write<T>(this T record, Call call, int author, int date, string message) where T : IPost
    {
        Profile writer = call.Accounts.ProfileOf(author);
        record.userId = writer.userId;
        record.name = writer.name;
        record.icon = writer.iconNo;
        record.official = writer.official;
        record.date = date;
        record.message = message;
        return record;
    }

    /// <summary>Whether an invitation to followers is for this player: the own ones are shown, too.</summary>
    internal static bool Concerns(Call call, int writer) => writer == call.Player.Id
        || (call.Store.Follows.Has(call.Player.Id, writer) && !call.Store.Blocks.AreApart(call.Player.Id, writer));

    /// <summary>The client sends a single 0 for none.</summary>
    private static List<int> Tags(Call call, List<int> wish)
    {
        List<int> tags = [.. wish.Where(static tag => tag != 0).Distinct()];
        Refuse.Unless(tags.Count <= MostTags && tags.TrueForAll(tag => call.Tables.PostTags.Find(tag) is { IsSelectable: true }));
        return tags;
    }

    private static void Invite(Call call, Room room, string text)
    {
        Refuse.Unless(room.UserIds.Contains(call.Player.Id), Result.ERROR_MATCHING_ROOM_NOT_PERMITTED);
        RoomInfo invitation = room.InvitationOf(call.Player.Profile(), Checked(call, text), call.Now, guildId: 0);
        call.WhenStored.Add(() => room.Invite(invitation));
    }

    private static IEnumerable<RoomInfo> InvitationsTo<T>(Call call) where T : Room =>
        call.Server.Rooms.InvitationsTo<T>(guildId: 0).Where(invitation => Concerns(call, invitation.userId));

    private static TweetInfo RecordOf(Call call, Post post) => RecordOf(
        call,
        post,
        call.Store.Posts.RepliesTo(post.Id, MostReplies).Where(reply => !call.Store.Blocks.AreApart(call.Player.Id, reply.Author)));

    private static TweetInfo RecordOf(Call call, Post post, IEnumerable<Post> replies)
    {
        TweetInfo record = new TweetInfo { id = post.Id }.Write(call, post.Author, post.Date, post.Message);
        record.hashTag.AddRange(post.Tags);
        record.reply.AddRange(replies.Select(reply => ReplyOf(call, reply)));
        return record;
    }

    private static TweetInfo.Reply ReplyOf(Call call, Post reply) =>
        new TweetInfo.Reply { id = reply.Id }.Write(call, reply.Author, reply.Date, reply.Message);
}
