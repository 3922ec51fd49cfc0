/*
 * Serves the time lines of guilds and the invitations of rooms to them. The request methods pass
 * through GuildRights.FindAsMember, so a player who has not joined is refused; AddNews walks the
 * player's own ties instead. Posts and replies lie in one store and differ by Answers, which is 0
 * for a post and the id of the answered post for a reply. RecordOf turns a post with its replies
 * into what the client reads. Invitations are gathered from rooms and competitions at the time of
 * reading.
 */
using message;
using packet;
using Servers.Game.Guilds;
using Servers.Game.Matching;
using Servers.Game.Requests;
using Servers.Game.Social;
using Servers.Game.Stages;
using Servers.Lobby;
using Servers.Storage;
using structure;
using Vandrix;
using Room = Servers.Game.Matching.Room;

namespace Servers.Game.Guilds;

/// <summary>The time lines of guilds. Only members write and read there.</summary>
internal static class GuildPostRequests
{
    /// <summary>To one post.</summary>
    private const int MostReplies = 50;

    public static ResGuildTweet Post(Call call, ReqGuildTweet request)
    {
        GuildEntry guild = GuildRights.FindAsMember(call, request.guildId).Guild;
        string text = PostRequests.Checked(call, request.message);
        GuildPosts posts = call.Store.GuildPosts;
        GuildPost? answered = null;
        if (request.tweetId != 0)
        {
            // A reply must go to a post of the same guild that is no reply itself, so threads stay
            // one level deep. A tweetId from another guild gets the same code as one that does not
            // exist.
            answered = Refuse.UnlessThere(posts.Find(request.tweetId), Result.ERROR_TIMELINE_CANT_REPLY);
            Refuse.Unless(answered.Guild == guild.Id && answered.Answers == 0, Result.ERROR_TIMELINE_CANT_REPLY);
            // Counted before the new reply is added: with 49 replies the 50th is taken, with 50
            // the request is refused.
            Refuse.Unless(posts.CountReplies(answered) < MostReplies, Result.ERROR_TIMELINE_CANT_REPLY_ANYMORE);
        }
        GuildPost post = posts.Add(guild.Id, answered?.Id ?? 0, call.Player.Id, call.Now, text);
        call.Store.Guilds.NoteActivity(guild.Id, call.Now);
        // For a reply the client gets the answered post with just the new reply under it, not the
        // whole thread.
        return new ResGuildTweet { tweetInfo = answered is null ? RecordOf(call, post) : RecordOf(call, answered, [post]) };
    }

    /// <summary>
    /// A page begins with its oldest post: by that one the client asks for the next page. The first also has who joined, and where the
    /// guild is invited.
    /// </summary>
    public static ResGetGuildTweet GetPage(Call call, ReqGetGuildTweet request)
    {
        GuildEntry guild = GuildRights.FindAsMember(call, request.guildId).Guild;
        int size = (int)call.Tables.Parameter(vdx_Param_All_ID.HOME_TIMELINE_PARAM).param1;
        GuildPosts posts = call.Store.GuildPosts;
        // An offsetId of 0 asks for the first page.
        List<GuildPost> page = posts.Page(guild.Id, call.Player.Id, request.offsetId, size);
        var answer = new ResGetGuildTweet();
        // Has to come before the reversal, which works in place: Between gets the page in the
        // order in which the store gave it.
        answer.stageMakerGuildTweetInfo.AddRange(StagePostRequests.Between(call, request, page, size));
        page.Reverse();
        answer.tweetInfo.AddRange(page.Select(post => RecordOf(call, post, posts.RepliesTo(post, MostReplies))));
        // Later pages end here, so arrivals and invitations are not sent again with them.
        if (request.offsetId != 0) return answer;
        answer.userJoinInfo.AddRange(Arrivals(call, guild));
        answer.arenaRoom.AddRange(InvitationsTo<ArenaRoom>(call, guild.Id));
        answer.arenaRoom.AddRange(Competitions.Invitations.ToGuild(call, guild.Id));
        answer.customRoom.AddRange(InvitationsTo<CustomRoom>(call, guild.Id));
        answer.chatRoom.AddRange(LoungeListRequests.InvitationsOnTimeLine(call, guild.Id));
        return answer;
    }

    public static ResInviteArenaRoomGuild InviteToArenaRoom(Call call, ReqInviteArenaRoomGuild request)
    {
        // A competition is not looked up among the server's rooms; its invitations have their own
        // keeper, and roomId is passed on to that.
        if (request.arenaType == ArenaType.ARENA_TYPE_COMPETITION)
        {
            int guild = GuildRights.FindAsMember(call, request.guildId).Guild.Id;
            Competitions.Invitations.Invite(call, request.roomId, guild, PostRequests.Checked(call, request.message));
        }
        else Invite(call, call.Server.Rooms.Find<ArenaRoom>(request.roomId), request.guildId, request.message);
        return new ResInviteArenaRoomGuild();
    }

    public static ResInviteCustomRoomGuild InviteToCustomRoom(Call call, ReqInviteCustomRoomGuild request)
    {
        Invite(call, call.Server.Rooms.Find<CustomRoom>(request.roomId), request.guildId, request.message);
        return new ResInviteCustomRoomGuild();
    }

    /// <summary>What the home screen needs to tell whether there is something new: each guild's last word, and open invitations.</summary>
    public static void AddNews(Call call, ResGetHighlight answer)
    {
        foreach (GuildTie tie in call.Store.GuildTies.OfPlayer(call.Player.Id))
        {
            // The ties of a player include requests that still wait, and those give no right to
            // read the guild's posts.
            if (tie.State != TieState.Joined) continue;
            GuildPosts posts = call.Store.GuildPosts;
            // The latest word may be a reply. It is then sent inside the post that it answers,
            // with no other replies, so that post has to be in the store still.
            if (posts.LatestOf(tie.Guild, call.Player.Id) is { } latest)
                answer.guildTweetInfo.Add(latest.Answers == 0
                    ? RecordOf(call, latest)
                    : RecordOf(call, posts.Find(latest.Answers)!, [latest]));
            // Posts are told from all joined guilds, invitations only from the main one. GetPage
            // shows them for whichever joined guild is asked for.
            if (!tie.IsMain) continue;
            answer.arenaRoom.AddRange(InvitationsTo<ArenaRoom>(call, tie.Guild));
            answer.arenaRoom.AddRange(Competitions.Invitations.ToGuild(call, tie.Guild));
            answer.customRoom.AddRange(InvitationsTo<CustomRoom>(call, tie.Guild));
        }
    }

    /// <summary>
    /// Filtered at each reading, not when the invitation is made: it vanishes from the answer once
    /// its writer has left the guild or a block stands between writer and reader.
    /// </summary>
    private static IEnumerable<RoomInfo> InvitationsTo<T>(Call call, int guild) where T : Room =>
        call.Server.Rooms.InvitationsTo<T>(guild).Where(invitation => new Memberships(call).Invites(guild, invitation.userId));

    /// <summary>
    /// The player must be a member of the guild and be in the room. The text is checked while the
    /// invitation is built, so a refusal for any of these comes before the room is touched.
    /// </summary>
    private static void Invite(Call call, Room room, int guildId, string text)
    {
        GuildEntry guild = GuildRights.FindAsMember(call, guildId).Guild;
        Refuse.Unless(room.UserIds.Contains(call.Player.Id), Result.ERROR_MATCHING_ROOM_NOT_PERMITTED);
        RoomInfo invitation = room.InvitationOf(call.Player.Profile(), PostRequests.Checked(call, text), call.Now, guild.Id);
        // The room lives in memory, so it is changed by an action put off in WhenStored and not at
        // once.
        call.WhenStored.Add(() => room.Invite(invitation));
    }

    /// <summary>The client puts them among the posts by their time. The founder has no notice.</summary>
    private static IEnumerable<GuildUserJoinInfo> Arrivals(Call call, GuildEntry guild) =>
        call.Store.GuildTies.OfGuild(guild.Id, TieState.Joined)
            .Where(tie => tie.Since > guild.Founded)
            .Select(tie => new GuildUserJoinInfo
            {
                userId = tie.Account,
                name = call.Accounts.Find(tie.Account)!.User.name,
                last_join_date = tie.Since,
            });

    /// <summary>
    /// Without replies the record's reply list stays empty; the caller decides which replies are
    /// shown.
    /// </summary>
    private static GuildTweetInfo RecordOf(Call call, GuildPost post, IEnumerable<GuildPost>? replies = null)
    {
        GuildTweetInfo record =
            new GuildTweetInfo { guildId = post.Guild, seq = post.Id }.Write(call, post.Author, post.Date, post.Message);
        record.reply.AddRange((replies ?? []).Select(reply => ReplyOf(call, reply)));
        return record;
    }

    /// <summary>
    /// A reply carries two numbers: tweetSeq is the id of the post it answers, replySeq its own.
    /// </summary>
    private static GuildTweetInfo.GuildTweetReply ReplyOf(Call call, GuildPost reply) =>
        new GuildTweetInfo.GuildTweetReply { guildId = reply.Guild, tweetSeq = reply.Answers, replySeq = reply.Id }
            .Write(call, reply.Author, reply.Date, reply.Message);
}
