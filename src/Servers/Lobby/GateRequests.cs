/*
 * Turns players' requests about a lounge's gates into changes of that lounge. Each handler finds
 * the lounge and the guest through Place, checks the request, and only then lets the lounge act,
 * so a refusal by these checks leaves the gate as it was. A gate goes through a fixed order: a
 * guest enters, the host fixes what it leads to, and the host completes it.
 */
using common;
using lobbymessage;
using Protocol;
using Servers.Game;
using Servers.Game.Requests;
using Vandrix;
using static common.LobbyAdapterType;
using static common.LobbyPlayerStatusReason;
using static lobbypacket.Result;
using static Servers.Game.Handler;
using static Servers.Lobby.LoungeRequests;

namespace Servers.Lobby;

/// <summary>What players do at a lounge's gates.</summary>
internal static class GateRequests
{
    /// <summary>
    /// The handler methods are private, so a request is served only if its row here ties it to its
    /// answer type and method.
    /// </summary>
    public static readonly Handler[] All =
    [
        ForPlayers<ReqEnterAdapter, ResEnterAdapter>(Enter),
        ForPlayers<ReqFixAdapter, ResFixAdapter>(Fix),
        ForPlayers<ReqLeaveAdapter, ResLeaveAdapter>(Leave),
        ForPlayers<ReqCompleteAdapter, ResCompleteAdapter>(Complete),
        ForPlayers<ReqChangeAdapterJoinType, ResChangeAdapterJoinType>(TakeSide),
        ForPlayers<ReqChangeAdapterInfo, ResChangeAdapterInfo>(Rename),
    ];

    private static ResEnterAdapter Enter(Call call, ReqEnterAdapter request)
    {
        (Lounge lounge, Guest guest) = Place(call, request.roomId);
        RefuseUnless(request.adapterId > 0, ERROR_BAD_PARAMERTER);
        bool wantsHost = request.lobbyAdapterStatus == LobbyAdapterStatus.LOBBY_ADAPTER_STATUS_RESERVE && !request.isJoinCompetition;
        // The gate is known here only by its number, so the check goes along as a callback that is
        // given the gate itself.
        lounge.Enter(guest, request.adapterId, wantsHost, gate => RefusalOf(call, gate, guest));
        return new ResEnterAdapter { statusInfoList = { VdxSerializer.Copy(guest.State) } };
    }

    private static ResFixAdapter Fix(Call call, ReqFixAdapter request)
    {
        (Lounge lounge, Guest guest) = Place(call, request.roomId);
        Gate gate = OwnGate(lounge, guest, request.adapterId);
        // Fixing works once: any known type makes IsFixed true, and the unknown type would leave
        // the gate open.
        RefuseUnless(!gate.IsFixed && request.adapterType != LOBBY_ADAPTER_TYPE_UNKNOWN, ERROR_BAD_PARAMERTER);
        RefuseUnless(request.capacity is >= 1 and <= 100, ERROR_BAD_PARAMERTER);
        bool leadsToBattle = request.adapterType != LOBBY_ADAPTER_TYPE_LOBBY_CUSTOM;
        // A battle's room must exist already and have this guest as its host, or he could lead
        // others into a room that is not his. A custom lounge is still to be made, so there is
        // nothing to check.
        RefuseUnless(!leadsToBattle || call.Server.Rooms.IsHost(request.createRoomId, guest.UserId), ERROR_CHATROOM_PERMISSION);
        (gate.Type, gate.RoomId, gate.Capacity) = (request.adapterType, request.createRoomId, request.capacity);
        gate.RoomName = CleanName(call, request.createRoomName);
        // This must follow the assignments above, because RefusalOf reads the capacity: at 0, even
        // an empty gate gives 0 >= 0 and refuses everyone.
        lounge.Fix(guest, gate, request.adapterJoinType, other => RefusalOf(call, gate, other));
        return new ResFixAdapter { statusInfoList = { VdxSerializer.Copy(guest.State) } };
    }

    private static ResLeaveAdapter Leave(Call call, ReqLeaveAdapter request)
    {
        (Lounge lounge, Guest guest) = Place(call, request.roomId);
        lounge.LeaveGate(guest);
        return new ResLeaveAdapter { statusInfoList = { VdxSerializer.Copy(guest.State) } };
    }

    private static ResCompleteAdapter Complete(Call call, ReqCompleteAdapter request)
    {
        (Lounge lounge, Guest guest) = Place(call, request.roomId);
        Gate gate = OwnGate(lounge, guest, request.adapterId);
        RefuseUnless(gate.IsFixed, ERROR_BAD_PARAMERTER);
        lounge.Complete(gate, request.createRoomId, request.serverId, request.password);
        return new ResCompleteAdapter();
    }

    private static ResChangeAdapterJoinType TakeSide(Call call, ReqChangeAdapterJoinType request)
    {
        (Lounge lounge, Guest guest) = Place(call, request.roomId);
        // Any guest at the gate may do this, not just its host. For one at no gate the comparison
        // is with null, which equals no number, so he is refused.
        RefuseUnless(lounge.GateOf(guest)?.Id == request.adapterId, ERROR_BAD_PARAMERTER);
        lounge.TakeSide(guest, request.adapterJoinType);
        return new ResChangeAdapterJoinType();
    }

    private static ResChangeAdapterInfo Rename(Call call, ReqChangeAdapterInfo request)
    {
        (Lounge lounge, Guest guest) = Place(call, request.roomId);
        lounge.Rename(OwnGate(lounge, guest, request.adapterId), CleanName(call, request.createRoomName));
        return new ResChangeAdapterInfo();
    }

    private static Gate OwnGate(Lounge lounge, Guest guest, int gateId)
    {
        Gate? gate = lounge.GateOf(guest);
        // The number is compared too, so a request that names another gate than the one he now
        // hosts is refused.
        RefuseUnless(gate is not null && gate.Id == gateId && gate.Host == guest, ERROR_CHATROOM_PERMISSION);
        return gate!;
    }

    /// <summary>Why a player cannot come along; none if he can. Whether the battle itself admits him, its room decides.</summary>
    private static LobbyPlayerStatusReason RefusalOf(Call call, Gate gate, Guest guest)
    {
        // Only entrants who have joined count: with a capacity of 4, three joined and one waiting
        // still leave a place.
        if (gate.MemberCount >= gate.Capacity) return LOBBY_PLAYER_STATUS_REASON_CAPACITY_OVER;
        if (gate.Entrants.Exists(member => call.Store.Blocks.Has(guest.UserId, member.UserId))) return LOBBY_PLAYER_STATUS_REASON_BLOCK;
        if (gate.Entrants.Exists(member => call.Store.Blocks.Has(member.UserId, guest.UserId))) return LOBBY_PLAYER_STATUS_REASON_BLOCKED;
        return LOBBY_PLAYER_STATUS_REASON_NONE;
    }

    private static string CleanName(Call call, string name) =>
        PlayerText.Clean(call, name, (int)call.Tables.Parameter(vdx_Param_All_ID.LOBBY_INPUT_ITEM_LENGTH).param1);
}
