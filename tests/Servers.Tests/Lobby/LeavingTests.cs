/*
 * Checks what becomes of a guest's host role, kept place, invitations, chat lines and gate when he
 * leaves, vanishes, goes to battle or is blocked. Wait lets time go by in small steps while chosen
 * guests beat, so whoever is not named falls silent. Results are read partly on the lobby channel
 * and partly through each guest's game client, because lists, invitations and blocks belong to the
 * game channel.
 */
using common;
using lobbymessage;
using message;
using Servers.Lobby;
using static common.LobbyPlayerStatus;
using static common.LobbyPlayerStatusReason;
using static common.MessageType;
using static lobbypacket.Result;

namespace Servers.Tests;

/// <summary>What was a player's in a lounge when he goes: the host's part, his invitation, his words, his gate.</summary>
public sealed class LeavingTests : LobbyFixture
{
    private const string Password = "1234";

    private static lobbymessage.ReqSendChat Line(long lounge, string text) => new() { roomId = lounge, chatMessage = text, messageType = MESTYPE_FREE };

    /// <summary>Meanwhile the games of those who are there say so.</summary>
    private void Wait(int seconds, params LobbyClient[] present)
    {
        // Time goes in steps of ten seconds with a beat after each, so no listed guest is silent
        // for longer. A number that is no multiple of ten is rounded up: 65 gives seven rounds, 70
        // seconds.
        for (int passed = 0; passed < seconds; passed += 10)
        {
            Pass(TimeSpan.FromSeconds(10));
            foreach (LobbyClient guest in present) guest.Beat();
        }
    }

    /// <summary>
    /// Looks at the first page of the list, and Single throws if the lounge is not on it.
    /// </summary>
    private int HostOf(LobbyClient guest, long lounge) =>
        guest.Player.Ask(new ReqGetChatRoomList()).chatRoomList.Single(room => room.roomId == lounge).hostUserId;

    [Test]
    public void Another_guest_soon_leads_when_the_host_vanishes_but_not_while_he_is_in_a_battle([Values] bool isInBattle)
    {
        LobbyClient host = Visitor("Mira"), guest = Visitor("Osk"), third = Visitor("Pip");
        long lounge = Create(host);
        guest.Enter(lounge);
        third.Enter(lounge);
        // Going to battle leaves both of his connections open; otherwise his lobby connection
        // drops while his game goes on.
        if (isInBattle) host.Ask(new ReqLeaveChatRoom { roomId = lounge, reason = LOBBY_PLAYER_STATUS_REASON_MOVE_BATTLE });
        else host.Dispose();
        // The host is not among those who beat, so in both cases the lobby hears nothing from him
        // for a minute.
        Wait(60, guest, third);
        Assert.That(HostOf(guest, lounge), Is.EqualTo(isInBattle ? host.UserId : guest.UserId));
        if (isInBattle)
        {
            // Now his game connection ends too, and that alone must be enough to pass the lead on
            // although he left for a battle.
            host.Player.Dispose();
            Wait(60, guest, third);
            Assert.That(HostOf(guest, lounge), Is.EqualTo(guest.UserId), "the game ended in the battle");
        }
        // A kick is refused to anyone but the host, so its success shows that the guest has the
        // rights and not just the title.
        guest.Ask(new ReqKickChatRoom { roomId = lounge, kickUserId = third.UserId });
    }

    [Test]
    public void Who_opens_a_lounge_leads_it_although_a_friend_is_there_first_unless_he_never_comes([Values] bool isComing)
    {
        LobbyClient opener = Visitor("Mira"), friend = Visitor("Osk");
        // Open and not Create, so that the friend can enter before the one who opened the lounge.
        long lounge = Open(opener);
        friend.Enter(lounge);
        if (isComing) opener.Enter(lounge);
        // An opener who stays away has a minute to come; after that the lead goes to the friend
        // who is there.
        Wait(60, isComing ? [opener, friend] : [friend]);
        Assert.That(HostOf(friend, lounge), Is.EqualTo(isComing ? opener.UserId : friend.UserId));
    }

    [Test]
    public void A_place_is_kept_through_the_slowest_battle_but_not_so_long_for_a_program_that_has_ended([Values] bool hasEnded)
    {
        LobbyClient host = Visitor("Mira"), guest = Visitor("Osk");
        long lounge = Create(host, Password);
        guest.Enter(lounge, Password);
        guest.Ask(new ReqLeaveChatRoom { roomId = lounge, reason = LOBBY_PLAYER_STATUS_REASON_MOVE_BATTLE });
        if (hasEnded) guest.Player.Dispose();
        // Twelve minutes, 72 rounds in which the host alone beats. A guest whose game still runs
        // must keep his place all that time.
        Wait(12 * 60, host);
        if (hasEnded)
        {
            // The same device finds the same account again, and Authenticate brings the id and
            // ticket that LogIn and the new lobby client use.
            TestClient again = Connect(guest.Player.Sno);
            again.Authenticate();
            guest = new LobbyClient(Servers.Sockets, Addresses, again.LogIn());
        }
        // Sent without a password on purpose: it succeeds as long as the place is kept, and
        // otherwise the lounge asks for the password like that of any stranger.
        var back = new ReqReserveChatRoom { roomId = lounge };
        if (hasEnded) AssertRefused(guest, back, ERROR_CHATROOM_INCORRECT_PASSWORD);
        else guest.Ask(back);
    }

    [TestCase("sent away")]
    [TestCase("left")]
    [TestCase("too long away")]
    [TestCase("new password")]
    public void An_invitation_ends_with_its_writers_place_and_with_the_old_password(string what)
    {
        LobbyClient host = Visitor("Mira"), guest = Visitor("Osk"), friend = Visitor("Pip");
        // The invitation names nobody; it reaches this friend because he follows its writer.
        friend.Player.Ask(new ReqFollow { userId = guest.UserId });
        long lounge = Create(host, Password);
        guest.Enter(lounge, Password);
        guest.Player.Ask(new ReqInviteChatRoom { roomId = lounge, message = "Come" });
        // Makes sure that the invitation did arrive, without which the empty list at the end would
        // prove nothing.
        Assert.That(friend.Player.Ask(new ReqCheckJoinedChatRoom()).invitedInfoList, Has.Count.EqualTo(1));
        switch (what)
        {
            case "sent away": host.Ask(new ReqKickChatRoom { roomId = lounge, kickUserId = guest.UserId }); break;
            case "left": guest.Ask(new ReqLeaveChatRoom { roomId = lounge }); break;
            case "too long away":
                guest.Dispose();
                // One round of ten seconds beyond the time in which a lost guest may return, so
                // his place is surely gone.
                Wait(Lounges.SecondsToReturn + 10, host);
                break;
            default: host.Ask(new ReqChangePasswordChatRoom { roomId = lounge, newPassword = "0000" }); break;
        }
        Assert.That(friend.Player.Ask(new ReqCheckJoinedChatRoom()).invitedInfoList, Is.Empty);
        // He gives no password, so this also shows that the ended invitation no longer opens the
        // door.
        AssertRefused(friend, new ReqReserveChatRoom { roomId = lounge }, ERROR_CHATROOM_INCORRECT_PASSWORD);
    }

    [Test]
    public void Who_is_blocked_is_not_read_by_one_who_comes_in_again()
    {
        (long lounge, LobbyClient[] all) = Gather("Mira", "Osk", "Pip");
        all[0].Ask(Line(lounge, "You fool"));
        all[2].Ask(Line(lounge, "Good evening"));
        // The block is made on the game channel, yet it must filter the recent lines that the
        // lobby hands out when he enters again.
        all[1].Player.Ask(new message.ReqBlock { userId = all[0].UserId });
        all[1].Ask(new ReqLeaveChatRoom { roomId = lounge });
        Assert.That(all[1].Enter(lounge).recentChatList.Select(static line => line.chatMessage), Is.EqualTo(new[] { "Good evening" }));
    }

    [Test]
    public void Whom_the_host_blocks_goes_and_others_part_at_their_gate()
    {
        LobbyClient host = Visitor("Mira"), guest = Visitor("Osk"), third = Visitor("Pip");
        long lounge = Create(host);
        guest.Enter(lounge);
        third.Enter(lounge);
        // The guest comes first and so owns the gate, which decides below which of the two has to
        // part.
        StepTo(guest, lounge, LobbyAdapterStatus.LOBBY_ADAPTER_STATUS_RESERVE);
        StepTo(third, lounge, LobbyAdapterStatus.LOBBY_ADAPTER_STATUS_ENTRANT);
        third.Player.Ask(new message.ReqBlock { userId = guest.UserId });
        // It is the one who blocks that loses his stand here, since the gate is the blocked
        // player's. Single also shows that the push speaks of nobody else.
        LobbyPlayerStatusInfo parted = third.Last<PshUpdatePlayerStatus>().playerStatusInfoList.Single();
        Assert.That((parted.userId, parted.statusReason), Is.EqualTo((third.UserId, LOBBY_PLAYER_STATUS_REASON_BLOCK)), "the gate is the other's");

        // A block by the lounge's host works like a kick: the guest is out at once and may not
        // reserve again, even though this lounge has no password.
        host.Player.Ask(new message.ReqBlock { userId = guest.UserId });
        Assert.That(guest.Last<PshUpdatePlayerStatus>().playerStatusInfoList.Single().status, Is.EqualTo(LOBBY_PLAYER_STATUS_KICKED));
        AssertRefused(guest, Line(lounge, "Still here"), ERROR_CHATROOM_NOT_JOIN);
        AssertRefused(guest, new ReqReserveChatRoom { roomId = lounge }, ERROR_CHATROOM_PERMISSION);
    }
}
