/*
 * Follows players through a gate of a lounge: the first to step on the inner place becomes its
 * host, ties it to a next lounge or a battle room with a fix request, and completes it to send
 * everyone on. StepTo shows what the player who steps is answered, StateOf what a player is told
 * by push. Between them the tests cover leaving, a lost connection, a full gate, a time limit and
 * a gate that is used again.
 */
using common;
using lobbymessage;
using static common.LobbyAdapterStatus;
using static common.LobbyAdapterType;
using static common.LobbyPlayerStatusReason;
using static lobbypacket.Result;

namespace Servers.Tests;

/// <summary>How players gather at a gate and go on together.</summary>
public sealed class GateTests : LobbyFixture
{
    /// <summary>
    /// Reads the latest status push and, through Last, clears every push that toldTo holds, so a
    /// second call needs a new push. Single throws unless that push names the player exactly once.
    /// </summary>
    private static LobbyPlayerStatusInfo StateOf(LobbyClient of, LobbyClient toldTo) =>
        toldTo.Last<PshUpdatePlayerStatus>().playerStatusInfoList.Single(state => state.userId == of.UserId);

    private static ReqFixAdapter Fix(long lounge, int capacity = 4) => new()
    {
        roomId = lounge,
        adapterId = Gate,
        adapterType = LOBBY_ADAPTER_TYPE_LOBBY_CUSTOM,
        capacity = capacity,
        createRoomName = "Next door",
        adapterJoinType = LobbyAdapterJoinType.LOBBY_ADAPTER_JOIN_TYPE_LOUNGE,
    };

    [Test]
    public void The_first_on_the_inner_place_chooses_and_all_who_come_go_on_with_the_new_lounges_password()
    {
        (long lounge, LobbyClient[] all) = Gather("Mira", "Osk", "Pip", "Wenny");
        (LobbyClient host, LobbyClient early, LobbyClient late, LobbyClient bystander) = (all[0], all[1], all[2], all[3]);
        Assert.That(StepTo(host, lounge, LOBBY_ADAPTER_STATUS_RESERVE).adapterStatus, Is.EqualTo(LOBBY_ADAPTER_STATUS_RESERVE));
        // Both ask for the inner place, but it is taken, so the second is put among the entrants.
        Assert.That(StepTo(early, lounge, LOBBY_ADAPTER_STATUS_RESERVE).adapterStatus, Is.EqualTo(LOBBY_ADAPTER_STATUS_ENTRANT));
        AssertRefused(early, Fix(lounge), ERROR_CHATROOM_PERMISSION);

        host.Ask(Fix(lounge));
        // This one stood at the gate before it was fixed and learns of the change by push; the
        // late one gets JOIN in the answer to his own step.
        Assert.That(StateOf(early, toldTo: early).adapterStatus, Is.EqualTo(LOBBY_ADAPTER_STATUS_JOIN), "who stands there is taken along");
        LobbyPlayerStatusInfo joined = StepTo(late, lounge, LOBBY_ADAPTER_STATUS_ENTRANT);
        Assert.That((joined.adapterStatus, joined.createRoomName), Is.EqualTo((LOBBY_ADAPTER_STATUS_JOIN, "Next door")));

        host.Ask(new ReqCompleteAdapter { roomId = lounge, adapterId = Gate, createRoomId = 77, serverId = 1, password = "1234" });
        LobbyPlayerStatusInfo moves = StateOf(late, toldTo: late);
        Assert.That((moves.adapterStatus, moves.createRoomId, moves.password), Is.EqualTo((LOBBY_ADAPTER_STATUS_COMPLETE, 77L, "1234")));
        // The bystander is told that the other moves on, but the password of the new lounge must
        // not reach him.
        Assert.That(StateOf(late, toldTo: bystander).password, Is.Empty);
        // Completion frees the gate, so the next to step on the inner place becomes host again.
        Assert.That(StepTo(bystander, lounge, LOBBY_ADAPTER_STATUS_RESERVE).adapterStatus, Is.EqualTo(LOBBY_ADAPTER_STATUS_RESERVE),
            "the gate is free");
    }

    [TestCase(true)]
    [TestCase(false)]
    public void Without_its_host_a_gate_is_free_and_the_others_are_told_to_come_anew(bool isLost)
    {
        (long lounge, LobbyClient[] all) = Gather("Mira", "Osk");
        StepTo(all[0], lounge, LOBBY_ADAPTER_STATUS_RESERVE);
        all[0].Ask(Fix(lounge));
        StepTo(all[1], lounge, LOBBY_ADAPTER_STATUS_ENTRANT);
        // Losing the connection and leaving by request must have the same effect on the gate.
        if (isLost) all[0].Dispose();
        else all[0].Ask(new ReqLeaveAdapter { roomId = lounge, adapterId = Gate });

        // The latest push need not name this guest, so all that he got are searched for the last
        // state of his own.
        LobbyPlayerStatusInfo left = all[1].Pushes.Select(static entry => entry.Push).OfType<PshUpdatePlayerStatus>()
            .SelectMany(static push => push.playerStatusInfoList)
            .Last(state => state.userId == all[1].UserId);
        Assert.That((left.adapterStatus, left.statusReason),
            Is.EqualTo((LOBBY_ADAPTER_STATUS_NONE, LOBBY_PLAYER_STATUS_REASON_ADAPTER_HOST_LEAVE)));
        Assert.That(StepTo(all[1], lounge, LOBBY_ADAPTER_STATUS_RESERVE).isAdapterHost);
    }

    [Test]
    public void A_full_gate_takes_nobody_and_an_idle_host_has_to_enter_anew()
    {
        (long lounge, LobbyClient[] all) = Gather("Mira", "Osk", "Pip");
        StepTo(all[0], lounge, LOBBY_ADAPTER_STATUS_RESERVE);
        // The host counts towards the capacity: he and Osk make two, so Pip is one too many.
        all[0].Ask(Fix(lounge, capacity: 2));
        StepTo(all[1], lounge, LOBBY_ADAPTER_STATUS_ENTRANT);
        // The request itself succeeds; the refusal lies in the status NONE and its reason.
        LobbyPlayerStatusInfo refused = StepTo(all[2], lounge, LOBBY_ADAPTER_STATUS_ENTRANT);
        Assert.That((refused.adapterStatus, refused.statusReason),
            Is.EqualTo((LOBBY_ADAPTER_STATUS_NONE, LOBBY_PLAYER_STATUS_REASON_CAPACITY_OVER)));

        // 31 turns of 30 seconds make 930 seconds, fifteen and a half minutes. All beat in each
        // turn, so the host's temporary leave can't come from silence, and the reason must be the
        // gate's time limit.
        for (int beat = 0; beat < 31; beat++)
        {
            Pass(TimeSpan.FromSeconds(30));
            foreach (LobbyClient one in all) one.Beat();
        }
        LobbyPlayerStatusInfo late = StateOf(all[0], toldTo: all[0]);
        Assert.That((late.status, late.statusReason),
            Is.EqualTo((LobbyPlayerStatus.LOBBY_PLAYER_STATUS_TEMP_LEAVE, LOBBY_PLAYER_STATUS_REASON_ADAPTER_TIME_LIMIT)));
    }

    [Test]
    public void Only_the_host_of_a_room_can_tie_a_gate_to_it_and_a_finished_gate_holds_nobody()
    {
        (long lounge, LobbyClient[] all) = Gather("Mira", "Osk", "Pip");
        (LobbyClient host, LobbyClient guest, LobbyClient next) = (all[0], all[1], all[2]);
        // The rooms are opened on the game channel, while the gate belongs to the lobby channel,
        // so the check below needs both to agree on who hosts a room.
        int room = OpenRoom(host), othersRoom = OpenRoom(next);
        StepTo(host, lounge, LOBBY_ADAPTER_STATUS_RESERVE);
        // The refused request must leave the gate unfixed and still his, as the next line fixes it
        // with his own room.
        AssertRefused(host, FixBattle(lounge, othersRoom), ERROR_CHATROOM_PERMISSION);
        host.Ask(FixBattle(lounge, room));
        Assert.That(StepTo(guest, lounge, LOBBY_ADAPTER_STATUS_ENTRANT).createRoomId, Is.EqualTo(room));

        host.Ask(new ReqCompleteAdapter { roomId = lounge, adapterId = Gate, createRoomId = room });
        // Host and guest are still waiting for their match, yet the finished gate already accepts
        // a new host.
        Assert.That(StepTo(next, lounge, LOBBY_ADAPTER_STATUS_RESERVE).isAdapterHost, "the gate is free while they wait for a match");
        guest.Ask(new ReqLeaveAdapter { roomId = lounge, adapterId = Gate });
        // A guest can still leave the group that was completed, and the others in the lounge hear
        // of it.
        Assert.That(StateOf(guest, toldTo: next).adapterStatus, Is.EqualTo(LOBBY_ADAPTER_STATUS_NONE), "the match was called off");
        host.Ask(new ReqLeaveChatRoom { roomId = lounge, reason = LOBBY_PLAYER_STATUS_REASON_MOVE_BATTLE });
        // The first host's departure for battle must not free the gate that the next player has
        // taken in the meantime, so the guest becomes no host.
        Assert.That(StepTo(guest, lounge, LOBBY_ADAPTER_STATUS_RESERVE).isAdapterHost, Is.False, "the next one still has it");
    }

    private static int OpenRoom(LobbyClient host) =>
        host.Player.Ask(new message.ReqCreateCustomRoom { heroId = StarterHero, stageId = 1 }).roomId;

    /// <summary>
    /// Starts from the lounge request and changes its kind and target room; the lounge, gate,
    /// capacity and name stay as Fix set them.
    /// </summary>
    private static ReqFixAdapter FixBattle(long lounge, int room)
    {
        ReqFixAdapter request = Fix(lounge);
        (request.adapterType, request.createRoomId) = (LOBBY_ADAPTER_TYPE_BATTLE_CUSTOM, room);
        return request;
    }
}
