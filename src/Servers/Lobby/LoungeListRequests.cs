/*
 * Answers the game channel's questions about lounges and opens new ones. Answers that list lounges
 * for a player build each entry with Describe, which takes the set of lounges he is invited to,
 * worked out once per request. InvitationsFor is the single rule for who may follow an invitation.
 * LoungeRequests.Reserve uses it too, so changing its filters changes both which lounges look
 * unlocked and who gets in without a password. The class holds no state of its own and reads
 * everything through the call.
 */
using common;
using message;
using packet;
using Servers.Game;
using Servers.Game.Guilds;
using Servers.Game.Requests;
using Servers.Storage;
using Vandrix;

namespace Servers.Lobby;

/// <summary>What the game channel tells of lounges: lists, invitations, banners, and the making of new ones.</summary>
internal static class LoungeListRequests
{
    /// <summary>
    /// Lounge numbers count up from 1, so the end mark can never be taken for a lounge's number.
    /// </summary>
    private const int RoomsOnPage = 20, LastPage = -1;

    /// <summary>
    /// The latest first, after those that concern the player. The cursor is the number of the last lounge shown, so that nothing is shown
    /// twice or left out while lounges open and close.
    /// </summary>
    public static ResGetChatRoomList GetPage(Call call, ReqGetChatRoomList request)
    {
        // These filters come before the player's own and invited lounges are picked out, so they
        // hold for those too: with isFollowHostOnly, even the lounge he sits in is missing if he
        // does not follow its host.
        Lounge[] open = [.. call.Server.Lounges.All.Where(lounge => !lounge.IsPublic
            && !call.Store.Blocks.AreApart(lounge.HostId, call.Player.Id)
            && (!request.isFollowHostOnly || call.Store.Follows.Has(call.Player.Id, lounge.HostId)))];
        // Gathered into a set once, because it is asked for each open lounge below and again in
        // Describe.
        HashSet<long> invited = InvitedTo(call);
        bool Concerns(Lounge lounge) => invited.Contains(lounge.Id) || lounge.Find(call.Player.Id) is not null;
        bool isFirstPage = request.requestSeq <= 0;
        // With lounges 1 to 45 and none that concerns the player, the first page shows 45 to 26
        // and hands out 26. The second takes those below 26, shows 25 to 6 and hands out 6. The
        // third shows 5 to 1 and ends the list.
        Lounge[] others = [.. open
            .Where(lounge => !Concerns(lounge) && (isFirstPage || lounge.Number < request.requestSeq))
            .OrderByDescending(static lounge => lounge.Number)];
        Lounge[] page = [.. others.Take(RoomsOnPage)];
        // Lounges that concern the player come on top of the twenty, so the first answer can be
        // longer than a page. Later pages leave them out, or they would be shown twice.
        IEnumerable<Lounge> shown = isFirstPage ? open.Where(Concerns).Concat(page) : page;
        // With exactly twenty left the list ends here, which spares the client an empty last page.
        // More than twenty means that the page is filled, so its last element exists.
        var answer = new ResGetChatRoomList { nextRequestSeq = others.Length > RoomsOnPage ? page[^1].Number : LastPage };
        answer.chatRoomList.AddRange(shown.Select(lounge => Describe(call, lounge, invited)));
        return answer;
    }

    public static ResCheckJoinedChatRoom GetOwn(Call call, ReqCheckJoinedChatRoom request)
    {
        var answer = new ResCheckJoinedChatRoom();
        Lounges lounges = call.Server.Lounges;
        HashSet<long> invited = InvitedTo(call);
        if (lounges.Of(call.Player.Id) is { } joined) answer.joinedChatRoomList.Add(Describe(call, joined, invited));
        // A lounge is listed once, but each invitation to it is kept. If a writer has called both
        // his followers and guild 7 to one lounge, the answer holds one room and two invitations,
        // with guild ids 0 and 7.
        foreach (LoungeInvitation invitation in InvitationsFor(call))
        {
            Lounge lounge = lounges.Find(invitation.LoungeId)!;
            if (answer.joinedChatRoomList.TrueForAll(room => room.roomId != lounge.Id))
                answer.joinedChatRoomList.Add(Describe(call, lounge, invited));
            answer.invitedInfoList.Add(new ResCheckJoinedChatRoom.InviteInfo { roomId = lounge.Id, inviteGuildId = invitation.GuildId });
        }
        return answer;
    }

    /// <summary>Those with the most company first. There is always one with room left.</summary>
    public static ResGetAvailablePublicRoom GetPublic(Call call, ReqGetAvailablePublicRoom request)
    {
        Lounges lounges = call.Server.Lounges;
        // IsFull counts kept places, so a lounge for ten with eight present and two away is left
        // out.
        List<Lounge> open = [.. lounges.All.Where(static lounge => lounge.IsPublic && !lounge.IsFull)];
        if (open.Count == 0) open.Add(lounges.Open(PublicPlan(call)));
        var answer = new ResGetAvailablePublicRoom();
        HashSet<long> invited = InvitedTo(call);
        answer.chatRoomList.AddRange(
            open.OrderByDescending(static lounge => lounge.Guests.Count).Select(lounge => Describe(call, lounge, invited)));
        return answer;
    }

    public static ResCreateChatRoom Create(Call call, ReqCreateChatRoom request)
    {
        // Every check stands before Open, so a refused request leaves no lounge behind.
        Refuse.Unless(!call.Operations.Maintenance, Result.ERROR_MAINTENANCE);
        KyMasterDataLoungeStageRecord stage = Refuse.UnlessThere(call.Tables.LoungeStages.Find(request.bgId));
        // Stages of public lounges exist in the same table and must not be chosen for a player's
        // own; PublicPlan picks from those.
        Refuse.Unless(stage.target_lounge_type == (int)MASTER_LOUNGE_ID.LOUNGE_CUSTOM);
        Refuse.Unless(call.Tables.LoungeAttributes.Find(request.attrId) is { IsFilterOnly: false });
        Refuse.Unless(LoungeRequests.IsLoungeMusic(call, request.bgmId) && LoungeRequests.IsPassword(request.password));
        int longestName = (int)call.Tables.Parameter(vdx_Param_All_ID.LOBBY_INPUT_ITEM_LENGTH).param1;
        string name = PlayerText.Clean(call, request.roomName, longestName);
        // Tested after cleaning, because the cleaned name is the one that the lounge keeps and
        // shows.
        Refuse.Unless(name.Length > 0);
        var plan = new LoungePlan(
            ChatType.CHAT_TYPE_PRIVATE, name, request.password, request.attrId, request.bgId, request.bgmId, Capacity(call));
        Lounge lounge = call.Server.Lounges.Open(plan, call.Player.Id);
        return new ResCreateChatRoom { roomId = lounge.Id, serverInfo = Server };
    }

    public static ResInviteChatRoom InviteFollowers(Call call, ReqInviteChatRoom request)
    {
        Invite(call, request.roomId, request.message, guildId: 0);
        return new ResInviteChatRoom();
    }

    public static ResInviteChatRoomGuild InviteGuild(Call call, ReqInviteChatRoomGuild request)
    {
        // The result is not needed. The call stands here for its check, before anything is written
        // to the lounge.
        GuildRights.FindAsMember(call, request.guildId);
        Invite(call, request.roomId, request.message, request.guildId);
        return new ResInviteChatRoomGuild();
    }

    public static ResGetLoungeBanner GetBanners(Call call, ReqGetLoungeBanner request)
    {
        string rows = News.Write(call.Tables.LoungeBanners.recordList);
        int stamp = News.StampOf(rows);
        // The client sends the stamp that it last got. If it equals the stamp of the present rows,
        // only the stamp goes back.
        return new ResGetLoungeBanner { lastUpdate = stamp, loungeBannerJson = stamp == request.lastUpdateDate ? "" : rows };
    }

    /// <summary>The invitations to lounges that the player can still follow, the latest first.</summary>
    public static IEnumerable<LoungeInvitation> InvitationsFor(Call call)
    {
        // Only full membership counts, not the other states that a tie can have. The set is built
        // at once, while the query below runs anew each time it is enumerated.
        HashSet<int> guilds = [.. call.Store.GuildTies.OfPlayer(call.Player.Id)
            .Where(static tie => tie.State == TieState.Joined)
            .Select(static tie => tie.Guild)];
        // An invitation to followers needs the reader to follow its writer. One to a guild needs
        // both to be members at the time of asking, so it stops working when the writer leaves the
        // guild, though the lounge still holds it.
        return call.Server.Lounges.All
            .SelectMany(static lounge => lounge.Invitations)
            .Where(invitation => !call.Store.Blocks.AreApart(invitation.WriterId, call.Player.Id))
            .Where(invitation => invitation.GuildId == 0
                ? call.Store.Follows.Has(call.Player.Id, invitation.WriterId)
                : guilds.Contains(invitation.GuildId) && new Memberships(call).Has(invitation.GuildId, invitation.WriterId))
            .OrderByDescending(static invitation => invitation.Date);
    }

    /// <summary>The lounges to which they lead.</summary>
    private static HashSet<long> InvitedTo(Call call) => [.. InvitationsFor(call).Select(static invitation => invitation.LoungeId)];

    /// <summary>The same, as a time line shows them. Whoever reads one needs no password.</summary>
    /// <param name="guildId">0: the time line of follows</param>
    public static IEnumerable<structure.RoomInfo> InvitationsOnTimeLine(Call call, int guildId) =>
        InvitationsFor(call).Where(invitation => invitation.GuildId == guildId).Select(invitation =>
        {
            // Name and icon are the writer's present ones, while text and time are those of the
            // invitation.
            structure.User writer = call.Accounts.Find(invitation.WriterId)!.User;
            Lounge lounge = call.Server.Lounges.Find(invitation.LoungeId)!;
            return new structure.RoomInfo
            {
                userId = writer.userId,
                userName = writer.name,
                userIcon = writer.iconNo,
                official = writer.official,
                userMessage = invitation.Text,
                time = invitation.Date,
                guildId = guildId,
                roomIdLong = lounge.Id,
                roomName = lounge.Plan.Name,
                hostUserId = lounge.HostId,
                serverId = LobbyServer.ServerId,
            };
        });

    /// <summary>The lounge as this player sees it.</summary>
    private static ChatRoomInfo Describe(Call call, Lounge lounge, HashSet<long> invited)
    {
        Guest? own = lounge.Find(call.Player.Id);
        LoungePlan plan = lounge.Plan;
        // The password flag is false for an invited player, in step with Reserve, which does not
        // ask him for one. The count includes kept places, so it can reach the maximum with fewer
        // present. A return limit is given only while the player's own place is kept and he is not
        // there.
        return new ChatRoomInfo
        {
            roomId = lounge.Id,
            roomType = plan.Type,
            attrId = plan.AttrId,
            passwordFlg = lounge.Password.Length > 0 && !invited.Contains(lounge.Id),
            bgId = plan.StageId,
            joinMax = plan.Capacity,
            joinCount = lounge.Guests.Count,
            roomName = plan.Name,
            invitedFlg = invited.Contains(lounge.Id),
            joinedFlg = own is not null,
            returnJoinLimitDate = own is { IsPresent: false } ? own.KeptUntil : 0,
            status = own?.State.status ?? default,
            hostUserId = lounge.HostId,
            hostUserName = lounge.HostId == 0 ? "" : call.Accounts.Find(lounge.HostId)?.User.name ?? "",
            serverInfo = Server,
        };
    }

    private static ServerInfo Server => new() { type = ServerInfo.Type.CHAT_SERVER, serverId = LobbyServer.ServerId };

    private static void Invite(Call call, long loungeId, string text, int guildId)
    {
        Lounge lounge = Refuse.UnlessThere(call.Server.Lounges.Find(loungeId));
        // A kept place is not enough: the writer has to be in the lounge himself.
        Refuse.Unless(lounge.Find(call.Player.Id) is { IsPresent: true }, Result.ERROR_NOT_PERMISSION);
        int longest = (int)call.Tables.Parameter(vdx_Param_All_ID.LOBBY_INPUT_ITEM_LENGTH).param2;
        // A second call to the followers replaces the first, but leaves the same writer's call to
        // a guild standing, since the guild id tells them apart.
        lounge.Invite(new LoungeInvitation(lounge.Id, call.Player.Id, guildId, PlayerText.Clean(call, text, longest), call.Now));
    }

    /// <summary>
    /// The plan takes this value when a lounge opens and does not change, so another value in the
    /// table affects only lounges opened later.
    /// </summary>
    private static int Capacity(Call call) => (int)call.Tables.Parameter(vdx_Param_All_ID.LOBBY_MEMBER_CAPACITY).param1;

    private static LoungePlan PublicPlan(Call call)
    {
        // First throws if no row fits, so the tables need at least one public stage, and one piece
        // of music allowed in lounges.
        KyMasterDataLoungeStageRecord stage = call.Tables.LoungeStages.recordList
            .First(static row => row.target_lounge_type == (int)MASTER_LOUNGE_ID.LOUNGE_PUBLIC);
        int music = call.Tables.Music.recordList.First(static row => row.use_lounge).id;
        return new LoungePlan(ChatType.CHAT_TYPE_PUBLIC, "", "", 0, stage.id, music, Capacity(call));
    }
}
