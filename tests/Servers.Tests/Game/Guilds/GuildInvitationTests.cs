/*
 * Follows one invitation to a custom room from the host's request to what a guild member reads in
 * the guild's posts and on the home screen. The single test is a sequence in which each step
 * builds on the guild, room and memberships left by the one before, so its order matters. It goes
 * from refused senders to a repeated invitation, then to a block, a sender who leaves the guild,
 * and the host leaving the room. A chat lounge, opened directly in the game state, ends it.
 */
using message;
using packet;
using Servers.Lobby;
using structure;

namespace Servers.Tests.Guilds;

public sealed class GuildInvitationTests : RoomFixture
{
    [Test]
    public void An_invitation_reaches_the_guild_until_the_room_closes()
    {
        TestClient host = Player("Mira"), friend = Player("Noor"), stranger = Player("Odo");
        int guild = host.Ask(new ReqCreateGuild
        {
            guild = new Guild { name = "Harbour Choir", shortName = "HC", iconId = 1, joinType = Guild.JoinType.FREE },
        }).guild!.guildId;
        // The guild is FREE, so this request makes the friend a member at once; the stranger stays
        // outside for the first refusal.
        friend.Ask(new ReqJoinGuild { guildId = guild });
        int room = host.Ask(CustomRoom()).roomId;
        var invitation = new ReqInviteCustomRoomGuild { guildId = guild, roomId = room, message = "Come and play" };
        // Each refusal has its own cause: the stranger is not in the guild, the friend is in it
        // but has no seat in the room, and the id of a custom room is unknown to the arena
        // request.
        AssertRefused(stranger, invitation, Result.ERROR_GUILD_NOT_JOIN);
        AssertRefused(friend, invitation, Result.ERROR_MATCHING_ROOM_NOT_PERMITTED);
        AssertRefused(
            host, new ReqInviteArenaRoomGuild { guildId = guild, roomId = room, message = "Come" }, Result.ERROR_MATCHING_ROOM_NOT_FOUND);
        host.Ask(invitation);
        invitation.message = "Hurry up";
        host.Ask(invitation);

        // Single() together with "Hurry up" shows that the host's second invitation replaces his
        // first instead of standing beside it.
        RoomInfo seen = friend.Ask(new ReqGetGuildTweet { guildId = guild }).customRoom.Single();
        Assert.That(
            (seen.userName, seen.userMessage, seen.roomId, seen.guildId), Is.EqualTo(("Mira", "Hurry up", room, guild)));
        Assert.That(friend.Ask(new ReqGetHighlight()).customRoom, Has.Count.EqualTo(1));
        friend.Ask(new ReqBlock { userId = host.UserId });
        Assert.That(friend.Ask(new ReqGetHighlight()).customRoom, Is.Empty);
        friend.Ask(new ReqRemoveBlock { userId = host.UserId });
        friend.Ask(SeatIn(room));
        invitation.message = "Me too";
        friend.Ask(invitation);
        friend.Ask(new ReqLeaveGuild { guildId = guild });
        Assert.That(host.Ask(new ReqGetGuildTweet { guildId = guild }).customRoom.Single().userName, Is.EqualTo("Mira"),
            "who has left the guild invites it no more");
        // The friend must be a member again to read the posts, so the empty list comes from the
        // host's leaving the room and not from a refusal.
        friend.Ask(new ReqJoinGuild { guildId = guild });
        host.Ask(new ReqLeaveCustomRoom());
        Assert.That(friend.Ask(new ReqGetGuildTweet { guildId = guild }).customRoom, Is.Empty);

        // The lounge and its invitation are put straight into the server's state, so this part
        // covers how they are listed, not who may send them.
        Servers.Game.Run(call =>
        {
            var plan = new LoungePlan(common.ChatType.CHAT_TYPE_PRIVATE, "Tea room", "", 1, 1, 1, 8);
            Lounge lounge = call.Server.Lounges.Open(plan);
            lounge.Invitations.Add(new LoungeInvitation(lounge.Id, host.UserId, guild, "Tea?", call.Now));
        });
        RoomInfo lounge = friend.Ask(new ReqGetGuildTweet { guildId = guild }).chatRoom.Single();
        Assert.That((lounge.userName, lounge.userMessage, lounge.roomName), Is.EqualTo(("Mira", "Tea?", "Tea room")));
    }
}
