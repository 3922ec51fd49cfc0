using common;
using static common.LobbyAdapterStatus;
using static common.LobbyPlayerStatusReason;

namespace Servers.Lobby;

internal sealed partial class Lounge
{
    /// <summary>How long a gate may be held before the host has chosen, and how long before its members move on.</summary>
    private const int ChoiceSeconds = 180, GatheringSeconds = 900;

    private readonly Dictionary<int, Gate> _gates = [];

    /// <summary>The gate at which the player stands. Those who have gone on from one together stand nowhere.</summary>
    public Gate? GateOf(Guest guest) =>
        _gates.TryGetValue(guest.State.adapterId, out Gate? gate) && gate.Entrants.Contains(guest) ? gate : null;

    /// <param name="wantsHost">the player stands on the inner place</param>
    /// <param name="refusal">why the player cannot join the gate as it is; none if he can</param>
    public void Enter(Guest guest, int gateId, bool wantsHost, Func<Gate, LobbyPlayerStatusReason> refusal)
    {
        if (GateOf(guest)?.Id != gateId) LeaveGate(guest);
        if (!_gates.TryGetValue(gateId, out Gate? gate)) _gates[gateId] = gate = new Gate(gateId);
        if (gate.Host == guest && gate.IsFixed) return;

        if (gate.IsFixed) JoinFixed(guest, gate, refusal(gate));
        else
        {
            if (!gate.Entrants.Contains(guest)) gate.Entrants.Add(guest);
            if (wantsHost && gate.Host is null) (gate.Host, gate.Deadline) = (guest, Now + ChoiceSeconds);
            else if (!wantsHost && gate.Host == guest) FreeInnerPlace(gate);
            Stand(guest, gate, gate.Host == guest ? LOBBY_ADAPTER_STATUS_RESERVE : LOBBY_ADAPTER_STATUS_ENTRANT);
        }
        Announce(guest.State, but: guest);
    }

    /// <summary>The host has chosen. Those who already stand there join.</summary>
    public void Fix(Guest host, Gate gate, LobbyAdapterJoinType side, Func<Guest, LobbyPlayerStatusReason> refusal)
    {
        gate.Deadline = Now + GatheringSeconds;
        Stand(host, gate, LOBBY_ADAPTER_STATUS_JOIN);
        host.State.adapterJoinType = side;
        foreach (Guest guest in gate.Entrants.ToArray())
            if (guest != host) JoinFixed(guest, gate, refusal(guest));
        Announce(gate.Entrants.Select(static guest => guest.State));
    }

    /// <summary>Without its host a gate is free again, and all who stand there are told to come anew.</summary>
    public void LeaveGate(Guest guest, LobbyPlayerStatusReason reason = LOBBY_PLAYER_STATUS_REASON_NONE)
    {
        if (guest.State.adapterStatus == LOBBY_ADAPTER_STATUS_NONE) return;
        Gate? gate = GateOf(guest);
        StandNowhere(guest, reason);
        List<Guest> moved = [guest];
        gate?.Entrants.Remove(guest);
        if (gate is not null && gate.Host == guest)
        {
            _gates.Remove(gate.Id);
            foreach (Guest left in gate.Entrants) StandNowhere(left, LOBBY_PLAYER_STATUS_REASON_ADAPTER_HOST_LEAVE);
            moved.AddRange(gate.Entrants);
        }
        else if (gate is { Entrants.Count: 0 }) _gates.Remove(gate.Id);
        foreach (Guest told in Present) Tell(told, StatesOf(moved, but: told == guest ? guest : null));
    }

    /// <summary>Nobody goes on together with one whom he blocks. The gate's host stays, and else the one who blocks.</summary>
    public void PartAtGate(Guest blocker, Guest blocked)
    {
        if (GateOf(blocker) is not { } gate || GateOf(blocked) != gate) return;
        (Guest gone, LobbyPlayerStatusReason reason) = gate.Host == blocked
            ? (blocker, LOBBY_PLAYER_STATUS_REASON_BLOCK)
            : (blocked, LOBBY_PLAYER_STATUS_REASON_BLOCKED);
        LeaveGate(gone, reason);
        Tell(gone, StatesOf([gone], but: null));        // no answer tells him
    }

    /// <summary>The gate's members go on together, and the gate is free.</summary>
    /// <param name="password">of the lounge to which it leads; empty for a battle</param>
    public void Complete(Gate gate, long roomId, long serverId, string password)
    {
        _gates.Remove(gate.Id);
        foreach (Guest guest in gate.Entrants)
        {
            guest.State.adapterStatus = LOBBY_ADAPTER_STATUS_COMPLETE;
            (guest.State.createRoomId, guest.State.serverId, guest.State.password) = (roomId, serverId, password);
        }

        // Only those who go on learn the new lounge's password. Its host is on the way already.
        bool isLounge = gate.Type == LobbyAdapterType.LOBBY_ADAPTER_TYPE_LOBBY_CUSTOM;
        foreach (Guest told in Present)
        {
            lobbymessage.PshUpdatePlayerStatus push = StatesOf(gate.Entrants, but: isLounge && told == gate.Host ? told : null);
            if (!gate.Entrants.Contains(told))
                foreach (LobbyPlayerStatusInfo state in push.playerStatusInfoList) state.password = "";
            Tell(told, push);
        }
    }

    public void TakeSide(Guest guest, LobbyAdapterJoinType side)
    {
        guest.State.adapterJoinType = side;
        Announce(guest.State, but: guest);
    }

    public void Rename(Gate gate, string name)
    {
        gate.RoomName = name;
        foreach (Guest guest in gate.Entrants) guest.State.createRoomName = name;
        Announce(gate.Entrants.Select(static guest => guest.State), but: gate.Host);
    }

    /// <summary>Whoever else stands at the gate comes anew, and one of them may get the place.</summary>
    private void FreeInnerPlace(Gate gate)
    {
        Guest before = gate.Host!;
        gate.Host = null;
        List<Guest> others = gate.Entrants.FindAll(guest => guest != before);
        foreach (Guest other in others)
        {
            gate.Entrants.Remove(other);
            StandNowhere(other, LOBBY_PLAYER_STATUS_REASON_ADAPTER_HOST_LEAVE);
        }
        Announce(others.Select(static other => other.State));
    }

    private void JoinFixed(Guest guest, Gate gate, LobbyPlayerStatusReason refusal)
    {
        if (refusal != LOBBY_PLAYER_STATUS_REASON_NONE)
        {
            gate.Entrants.Remove(guest);
            StandNowhere(guest, refusal);
            return;
        }
        if (!gate.Entrants.Contains(guest)) gate.Entrants.Add(guest);
        Stand(guest, gate, LOBBY_ADAPTER_STATUS_JOIN);
        if (gate.Type == LobbyAdapterType.LOBBY_ADAPTER_TYPE_LOBBY_CUSTOM)
            guest.State.adapterJoinType = LobbyAdapterJoinType.LOBBY_ADAPTER_JOIN_TYPE_LOUNGE;
    }

    private static void Stand(Guest guest, Gate gate, LobbyAdapterStatus status)
    {
        LobbyPlayerStatusInfo state = guest.State;
        (state.adapterStatus, state.adapterId, state.adapterType) = (status, gate.Id, gate.Type);
        (state.isAdapterHost, state.adapterEntrantIndex) = (gate.Host == guest, gate.Entrants.IndexOf(guest));
        (state.createRoomId, state.capacity, state.createRoomName) = (gate.RoomId, gate.Capacity, gate.RoomName);
        state.statusReason = LOBBY_PLAYER_STATUS_REASON_NONE;
    }

    private static void StandNowhere(Guest guest, LobbyPlayerStatusReason reason)
    {
        guest.Player.statusInfo = StateOf(guest.UserId, guest.State.status);
        guest.State.statusReason = reason;
    }

    private void Tell(Guest guest, lobbymessage.PshUpdatePlayerStatus push)
    {
        if (push.playerStatusInfoList.Count > 0) outbox.Tell(guest, push);
    }

    private static lobbymessage.PshUpdatePlayerStatus StatesOf(IEnumerable<Guest> guests, Guest? but)
    {
        var push = new lobbymessage.PshUpdatePlayerStatus();
        push.playerStatusInfoList.AddRange(
            guests.Where(guest => guest != but).Select(static guest => Protocol.VdxSerializer.Copy(guest.State)));
        return push;
    }

    /// <summary>Whoever holds a gate and does nothing with it has to enter the lounge anew.</summary>
    private void ClearIdleGates(int keptSeconds)
    {
        foreach (Gate gate in _gates.Values.ToArray())
        {
            if (gate.Host is not { } host || Now < gate.Deadline) continue;
            LeaveGate(host);
            host.KeptUntil = Now + keptSeconds;
            Announce(Change(host, LobbyPlayerStatus.LOBBY_PLAYER_STATUS_TEMP_LEAVE, LOBBY_PLAYER_STATUS_REASON_ADAPTER_TIME_LIMIT));
        }
    }
}
