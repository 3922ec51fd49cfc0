/*
 * Stores invitations and lists them, with one guild number telling the two audiences apart: 0 for
 * the writer's followers, otherwise the guild's id. Invite writes an invitation, and OnTimeLine
 * and ToGuild read the open ones back. Each keeps those that the reader may see by its own rule
 * and turns them into RoomInfo through RecordOf.
 */
using packet;
using Servers.Game.Guilds;
using Servers.Game.Requests;
using Servers.Game.Social;
using Servers.Storage;
using structure;

namespace Servers.Game.Competitions;

/// <summary>Invitations to competitions, on the time lines of followers and guilds.</summary>
internal static class Invitations
{
    /// <summary>
    /// Handed to the store as the limit, so the filters on the writer work on at most this many.
    /// </summary>
    private const int Shown = 50;

    /// <param name="guild">0: to the player's followers</param>
    public static void Invite(Call call, int competition, int guild, string text)
    {
        CompetitionEntry entry = CompetitionRecords.FindOpen(call, competition);
        Refuse.Unless(call.Now < entry.Start, Result.ERROR_COMPE_ALREADY_START);
        // A member row is enough, whatever its team, so an organiser who only watches can invite
        // as well.
        Refuse.Unless(
            call.Store.CompetitionMembers.Find(entry.Id, call.Player.Id) is not null, Result.ERROR_MATCHING_ROOM_NOT_PERMITTED);
        call.Store.CompetitionInvitations.Put(new CompetitionInvitation(entry.Id, call.Player.Id, guild, call.Now, text));
    }

    /// <summary>By those whom the player follows, and the own ones.</summary>
    public static IEnumerable<RoomInfo> OnTimeLine(Call call) => call.Store.CompetitionInvitations.Open(guild: 0, call.Now, Shown)
        .Where(invitation => PostRequests.Concerns(call, invitation.Account))
        .Select(invitation => RecordOf(call, invitation));

    public static IEnumerable<RoomInfo> ToGuild(Call call, int guild) =>
        call.Store.CompetitionInvitations.Open(guild, call.Now, Shown)
            .Where(invitation => new Memberships(call).Invites(guild, invitation.Account))
            .Select(invitation => RecordOf(call, invitation));

    private static RoomInfo RecordOf(Call call, CompetitionInvitation invitation)
    {
        Profile writer = call.Accounts.ProfileOf(invitation.Account);
        // Relies on the competition being in the store for as long as an open invitation names it.
        CompetitionEntry entry = call.Store.Competitions.Find(invitation.Competition)!;
        // The user fields describe who wrote the invitation, while hostUserId is the organiser;
        // they differ when an ordinary member invites. The time is that of the invitation, not the
        // start of the competition.
        return new RoomInfo
        {
            userId = writer.userId,
            userName = writer.name,
            userIcon = writer.iconNo,
            official = writer.official,
            userMessage = invitation.Message,
            roomId = entry.Id,
            roomType = (int)ArenaType.ARENA_TYPE_COMPETITION,
            time = invitation.Date,
            guildId = invitation.Guild,
            hostUserId = entry.Creator,
            roomName = entry.Terms.name,
            isNeedPassword = entry.Terms.isNeedPassword,
        };
    }
}
