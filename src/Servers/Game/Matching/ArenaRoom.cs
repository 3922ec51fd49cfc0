/*
 * Keeps a team together until its host sends it to the matchmaker, and tells those in the room
 * what happens. The base Room handles coming and going and asks PushOf for the message; this class
 * adds the arena to messages and invitations.
 */
using message;
using packet;
using Protocol;
using structure;
using static message.PshArenaRoom.EventType;

namespace Servers.Game.Matching;

/// <summary>One team on its way into an arena's queue.</summary>
internal sealed class ArenaRoom(Connections connections, int number, int hostId, int maxAudience, Arena arena)
    : Room(connections, number, hostId, maxAudience)
{
    public Arena Arena => arena;

    protected override int Seats => arena.TeamSize;

    public override RoomInfo InvitationOf(Profile writer, string text, int now, int guildId)
    {
        // The base fills in what rooms have in common; the arena is added so that the invitation
        // names the match.
        RoomInfo invitation = base.InvitationOf(writer, text, now, guildId);
        (invitation.roomType, invitation.arenaId) = ((int)arena.Type, arena.Id);
        return invitation;
    }

    public void SendInto(MatchMaker queue)
    {
        // Copies are handed over, so later changes to the room's lists do not alter what has
        // joined the queue.
        queue.Join(arena, [.. Players], [.. Audience]);
        Tell(Describe(EVENT_JOIN_MATCHING, HostId));
    }

    /// <summary>
    /// An event not named here is told as a deletion for maintenance.
    /// </summary>
    protected override IMessage<Rpc> PushOf(Event what, int aboutUserId) => Describe(what switch
    {
        Event.Join => EVENT_JOIN,
        Event.Leave => EVENT_LEAVE,
        Event.JoinAudience => EVENT_JOIN_AUDIENCE,
        Event.LeaveAudience => EVENT_LEAVE_AUDIENCE,
        Event.Delete => EVENT_DELETE,
        _ => EVENT_DELETE_FOR_MAINTENANCE,
    }, aboutUserId);

    private PshArenaRoom Describe(PshArenaRoom.EventType what, int aboutUserId)
    {
        var push = new PshArenaRoom
        {
            type = what,
            roomId = Number,
            userId = aboutUserId,
            arenaType = arena.Type,
            arenaId = arena.Id,
            hostId = HostId,
            maxAudienceNum = MaxAudience,
        };
        push.team1.AddRange(Players);
        push.audiences.AddRange(Audience);
        return push;
    }
}
