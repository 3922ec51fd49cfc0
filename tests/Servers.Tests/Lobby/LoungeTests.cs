/*
 * Checks who may enter a lounge, how long a silent or lost guest keeps his place, what rights the
 * host has and how the list is paged. Actions of one guest are mostly verified through the pushes
 * that another one gets. Gather empties those pushes beforehand, and Last empties them again after
 * reading, so each check sees what came after the one before.
 */
using common;
using lobbymessage;
using lobbypacket;
using message;
using static common.LobbyPlayerStatus;
using static common.LobbyPlayerStatusReason;
using static lobbypacket.Result;

namespace Servers.Tests;

/// <summary>Who gets into a lounge, who stays, and what its guests are told.</summary>
public sealed class LoungeTests : LobbyFixture
{
    [Test]
    public void Guests_see_each_other_come_and_go_and_the_count_of_changes_never_has_a_gap()
    {
        (long lounge, LobbyClient[] visitors) = Gather("Mira", "Osk");
        (LobbyClient mira, LobbyClient osk) = (visitors[0], visitors[1]);
        LobbyClient pip = Visitor("Pip");
        ResJoinChatRoom room = pip.Enter(lounge);
        Assert.That(room.memberList.Select(static member => member.name), Is.EqualTo(new[] { "Mira", "Osk", "Pip" }));
        // The first guest serves as UDP host, while a public lounge has no host of its own, shown
        // by 0.
        Assert.That((room.udpHostUserId, room.hostUserId), Is.EqualTo((mira.UserId, 0)));
        Assert.That(((PshJoinPlayar)mira.Pushes.Single().Push).addPlayer!.name, Is.EqualTo("Pip"));

        // Read before Last clears the pushes; it is the count that Pip's arrival bore, and his
        // leaving must bear the next.
        long before = mira.Pushes.Single().SyncCount;
        pip.Ask(new ReqLeaveChatRoom { roomId = lounge });
        Assert.That(mira.Pushes[^1].SyncCount, Is.EqualTo(before + 1));
        LobbyPlayerStatusInfo left = mira.Last<PshUpdatePlayerStatus>().playerStatusInfoList.Single();
        Assert.That((left.userId, left.status), Is.EqualTo((pip.UserId, LOBBY_PLAYER_STATUS_LEAVE)));
        // Mira stands at no gate, so this changes nothing, and the count in the answer must still
        // be that of Pip's leaving.
        mira.Ask(new ReqLeaveAdapter { roomId = lounge, adapterId = Gate });
        Assert.That(mira.LastSyncCount, Is.EqualTo(before + 1));
        AssertRefused(pip, new ReqJoinChatRoom { roomId = lounge }, ERROR_CHATROOM_NOT_RESERVED);
        AssertRefused(pip, new lobbymessage.ReqSendChat { roomId = lounge, messageType = MessageType.MESTYPE_STAMP },
            ERROR_CHATROOM_NOT_JOIN);
        // Pip's arrival and his leaving, and nothing for the refused requests or the empty step at
        // the gate.
        Assert.That(osk.Pushes, Has.Count.EqualTo(2));
    }

    [Test]
    public void A_lost_connection_keeps_the_place_for_a_while_and_silence_counts_as_one()
    {
        (long lounge, LobbyClient[] visitors) = Gather("Mira", "Osk");
        (LobbyClient mira, LobbyClient osk) = (visitors[0], visitors[1]);
        osk.Dispose();
        Assert.That(mira.Last<PshUpdatePlayerStatus>().playerStatusInfoList.Single().status, Is.EqualTo(LOBBY_PLAYER_STATUS_TEMP_LEAVE));
        osk.Connect();
        // The new connection alone does not put him back in the lounge; until he joins, his
        // requests are refused.
        AssertRefused(osk, new ReqLeaveAdapter { roomId = lounge, adapterId = Gate }, ERROR_CHATROOM_NOT_JOIN);
        // No reservation is needed, since his place was kept.
        osk.Ask(new ReqJoinChatRoom { roomId = lounge });
        Assert.That(mira.Last<PshJoinPlayar>().addPlayer!.userId, Is.EqualTo(osk.UserId));

        // Four times 30 seconds with beats from Mira alone, and one second more below: after 121
        // silent seconds Osk counts as lost although his connection is open.
        for (int beat = 0; beat < 4; beat++)
        {
            Pass(TimeSpan.FromSeconds(30));
            mira.Beat();
        }
        Pass(TimeSpan.FromSeconds(1));
        Assert.That(mira.Last<PshUpdatePlayerStatus>().playerStatusInfoList.Single().status, Is.EqualTo(LOBBY_PLAYER_STATUS_TEMP_LEAVE));
        Clock.Now += TimeSpan.FromMinutes(11);
        // Mira has to beat right after the jump and before Pass, so that the eleven minutes are
        // not taken for her own silence.
        mira.Beat();
        Pass(TimeSpan.FromSeconds(2));
        Assert.That(mira.Last<PshUpdatePlayerStatus>().playerStatusInfoList.Single().status, Is.EqualTo(LOBBY_PLAYER_STATUS_LEAVE));
        AssertRefused(osk, new ReqJoinChatRoom { roomId = lounge }, ERROR_CHATROOM_NOT_RESERVED);
    }

    [Test]
    public void A_lounge_of_ones_own_has_a_password_and_a_host_whose_rights_nobody_else_has()
    {
        LobbyClient host = Visitor("Mira"), guest = Visitor("Osk"), third = Visitor("Pip");
        long lounge = Create(host, "1234");
        AssertRefused(guest, new ReqReserveChatRoom { roomId = lounge, password = "4321" }, ERROR_CHATROOM_INCORRECT_PASSWORD);
        guest.Enter(lounge, "1234");
        // The guest names the host's id in the request, but rights must follow from who sends it
        // and not from what it claims.
        AssertRefused(guest, new ReqKickChatRoom { roomId = lounge, hostUserId = host.UserId, kickUserId = host.UserId },
            ERROR_CHATROOM_PERMISSION);
        AssertRefused(guest, new ReqChangePasswordChatRoom { roomId = lounge, hostUserId = host.UserId }, ERROR_CHATROOM_PERMISSION);
        AssertRefused(guest, new ReqBGMSelectChatRoom { roomId = lounge, newBgmId = 90 }, ERROR_CHATROOM_PERMISSION);
        AssertRefused(host, new ReqChangePasswordChatRoom { roomId = lounge, newPassword = "12" }, ERROR_BAD_PARAMERTER);

        host.Ask(new ReqChangePasswordChatRoom { roomId = lounge, newPassword = "0000" });
        Assert.That(guest.Last<PshUpdateRoomStatus>().password, Is.EqualTo("0000"));
        host.Ask(new ReqKickChatRoom { roomId = lounge, kickUserId = guest.UserId });
        Assert.That(guest.Last<PshUpdatePlayerStatus>().playerStatusInfoList.Single().status, Is.EqualTo(LOBBY_PLAYER_STATUS_KICKED));
        // The password is the right one, so the refusal comes from the kick.
        AssertRefused(guest, new ReqReserveChatRoom { roomId = lounge, password = "0000" }, ERROR_CHATROOM_PERMISSION);

        third.Enter(lounge, "0000");
        // The kicked guest is no longer in the lounge and so can't be given the lead.
        AssertRefused(host, new ReqTransferHostChatRoom { roomId = lounge, nextHostUserId = guest.UserId },
            ERROR_CHATROOM_TRANSFER_TARGET_NONE);
        host.Ask(new ReqLeaveChatRoom { roomId = lounge, reason = LOBBY_PLAYER_STATUS_REASON_NONE });
        Assert.That(third.Last<PshUpdateRoomStatus>().hostUserId, Is.EqualTo(third.UserId), "the host's part falls to who is left");
    }

    [Test]
    public void The_list_shows_players_lounges_in_pages_and_a_kept_place()
    {
        LobbyClient[] hosts = [.. Enumerable.Range(1, 22).Select(index => Visitor($"No{index}"))];
        foreach (LobbyClient host in hosts) Create(host);
        // He goes to battle, so his place is kept and his lounge should lead the list that he
        // sees.
        hosts[0].Ask(new ReqLeaveChatRoom { roomId = RoomOf(hosts[0]).roomId, reason = LOBBY_PLAYER_STATUS_REASON_MOVE_BATTLE });
        Assert.That(RoomOf(hosts[0]).returnJoinLimitDate, Is.GreaterThan(Clock.Now.ToUnixTimeSeconds()));

        ResGetChatRoomList first = hosts[0].Player.Ask(new ReqGetChatRoomList());
        // Of 22 lounges the first page holds his own and twenty of the other 21, which leaves one
        // for the second page.
        Assert.That((first.chatRoomList.Count, first.chatRoomList[0].joinedFlg), Is.EqualTo((21, true)), "the player's own comes first");

        // Meanwhile one of the lounges that were shown closes, and another one opens.
        hosts[21].Ask(new ReqLeaveChatRoom { roomId = first.chatRoomList[1].roomId, reason = LOBBY_PLAYER_STATUS_REASON_NONE });
        Pass(TimeSpan.FromSeconds(70));
        Create(hosts[21]);
        // Continues from the mark that the first page gave. One lounge remains and -1 says that
        // the list is at its end, so neither the closed lounge nor the new one shifts what
        // follows.
        ResGetChatRoomList second = hosts[0].Player.Ask(new ReqGetChatRoomList { requestSeq = first.nextRequestSeq });
        Assert.That((second.chatRoomList.Count, second.nextRequestSeq), Is.EqualTo((1, -1L)));
        Assert.That(first.chatRoomList.Concat(second.chatRoomList).Select(static room => room.roomId), Is.Unique);
        // He follows nobody, so with this filter even his own kept lounge is left out.
        Assert.That(hosts[0].Player.Ask(new ReqGetChatRoomList { isFollowHostOnly = true }).chatRoomList, Is.Empty);
    }

    /// <summary>
    /// Single requires that the visitor belongs to exactly one lounge, counting a place that is
    /// kept for him.
    /// </summary>
    private static ChatRoomInfo RoomOf(LobbyClient visitor) => visitor.Player.Ask(new ReqCheckJoinedChatRoom()).joinedChatRoomList.Single();
}
