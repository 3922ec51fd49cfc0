/*
 * Handles joining a guild, asking to join, leaving, expelling, handing over and the member's own
 * settings. Each request first gets its guild or tie through GuildRights, which also settles
 * whether the caller may act as member or master. A tie between guild and account carries a state,
 * and requests that are withdrawn or rejected stay stored under a new state. Joining, ending a
 * membership and the choice of main guild go through Memberships, while other changes are put into
 * the store directly.
 */
using message;
using packet;
using Servers.Game.Guilds;
using Servers.Game.Requests;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Game.Guilds;

/// <summary>The ways into a guild, out of it, and what its members may do.</summary>
internal static class GuildMemberRequests
{
    private const int RequestsShown = 200;

    /// <summary>At once, or as a request to the master.</summary>
    public static ResJoinGuild Join(Call call, ReqJoinGuild request)
    {
        GuildEntry guild = GuildRights.Find(call, request.guildId);
        GuildRights.CheckAdmission(call, guild);
        // Only a FREE guild takes the player in at once. With any other type a tie in the state
        // Requested is stored, which Approve, Reject or Withdraw looks up later.
        if (guild.JoinType == Guild.JoinType.FREE) new Memberships(call).Join(guild, call.Player.Id);
        else call.Store.GuildTies.Put(new GuildTie(guild.Id, call.Player.Id, TieState.Requested, call.Now));
        return new ResJoinGuild { guild = GuildRecords.Whole(call, guild) };
    }

    public static ResCancelJoinGuild Withdraw(Call call, ReqCancelJoinGuild request)
    {
        GuildTie tie = GuildRights.RequestTie(call, GuildRights.Find(call, request.guildId), call.Player.Id);
        // The tie is kept with its new state, and Since now tells when it was withdrawn.
        call.Store.GuildTies.Put(tie with { State = TieState.Withdrawn, Since = call.Now });
        return new ResCancelJoinGuild();
    }

    /// <summary>Those who have waited longest. More come up as these are answered.</summary>
    public static ResGetGuildJoinRequest GetRequests(Call call, ReqGetGuildJoinRequest request)
    {
        GuildEntry guild = GuildRights.FindAsMaster(call, request.guildId);
        return new ResGetGuildJoinRequest().With(
            static answer => answer.requestUsers,
            call.Store.GuildTies.OfGuild(guild.Id, TieState.Requested, RequestsShown)
                .Select(tie => call.Accounts.Find(tie.Account)!.Profile()));
    }

    public static ResGuildJoinRequestApprove Approve(Call call, ReqGuildJoinRequestApprove request)
    {
        GuildEntry guild = GuildRights.FindAsMaster(call, request.guildId);
        GuildTie tie = GuildRights.RequestTie(call, guild, request.userId);
        // Time passes between a request and its approval, so the seat is checked now, before Join.
        GuildRights.CheckSeat(call, guild);
        new Memberships(call).Join(guild, tie.Account);
        return new ResGuildJoinRequestApprove();
    }

    public static ResGuildJoinRequestCancel Reject(Call call, ReqGuildJoinRequestCancel request)
    {
        GuildTie tie = GuildRights.RequestTie(call, GuildRights.FindAsMaster(call, request.guildId), request.userId);
        call.Store.GuildTies.Put(tie with { State = TieState.Rejected, Since = call.Now });
        return new ResGuildJoinRequestCancel();
    }

    /// <summary>A master hands the guild over first, or dissolves it.</summary>
    public static ResLeaveGuild Leave(Call call, ReqLeaveGuild request)
    {
        (GuildEntry guild, GuildTie tie) = GuildRights.FindAsMember(call, request.guildId);
        // Without this a guild could be left with a master who is no member.
        Refuse.Unless(guild.Master != call.Player.Id, Result.ERROR_GUILD_FAILED_LEAVE);
        var memberships = new Memberships(call);
        memberships.End(guild, tie, TieState.Left);
        // Asked after End, so the answer names the main guild as it stands without the one just
        // left.
        return new ResLeaveGuild { mainGuildId = memberships.MainOf(call.Player.Id) };
    }

    public static ResForceLeaveGuild Expel(Call call, ReqForceLeaveGuild request)
    {
        GuildEntry guild = GuildRights.FindAsMaster(call, request.guildId);
        GuildTie tie = GuildRights.MemberTie(call, guild, request.userId);
        // The caller is the master, so this stops masters from expelling themselves, which would
        // get round the refusal in Leave.
        Refuse.Unless(tie.Account != guild.Master, Result.ERROR_NOT_PERMISSION);
        new Memberships(call).End(guild, tie, TieState.Expelled);
        return new ResForceLeaveGuild();
    }

    public static ResGuildMasterMigration HandOver(Call call, ReqGuildMasterMigration request)
    {
        GuildEntry guild = GuildRights.FindAsMaster(call, request.guildId);
        GuildTie? heir = call.Store.GuildTies.Find(guild.Id, request.toGuildMasterId);
        // Finding a tie is not enough, since requested, withdrawn or rejected ones are stored as
        // well: the heir must have joined. Naming the present master is refused too.
        Refuse.Unless(heir is { State: TieState.Joined } && heir.Account != guild.Master, Result.ERROR_GUILD_FAILED_MIGRATION);
        // Only the guild's entry changes. The ties stay as they are, so the former master remains
        // a member and may now leave.
        call.Store.Guilds.Change(guild with { Master = heir.Account });
        return new ResGuildMasterMigration { mainGuildId = new Memberships(call).MainOf(call.Player.Id) };
    }

    public static ResSetMainGuild SetMain(Call call, ReqSetMainGuild request)
    {
        new Memberships(call).MakeMain(GuildRights.FindAsMember(call, request.guildId).Tie);
        return new ResSetMainGuild();
    }

    public static ResSetGuildUserMessage SetComment(Call call, ReqSetGuildUserMessage request)
    {
        GuildTie tie = GuildRights.FindAsMember(call, request.guildId).Tie;
        int limit = (int)call.Tables.Parameter(vdx_Param_All_ID.GUILD_INPUT_ITEM_LENGTH).param5;
        // The comment belongs to the tie, so a player can have a different one in each guild. The
        // text goes through PlayerText.Clean with the limit from the parameter table before it is
        // stored.
        call.Store.GuildTies.Put(tie with { Comment = PlayerText.Clean(call, request.guildUserMessage, limit) });
        return new ResSetGuildUserMessage();
    }
}
