using System.Reactive;
using common;

namespace Vandrix;

// The own player's way to a gate and away from it.
public sealed partial class KyLobbyPlayerStatusManager
{
    public void EnterAdapter(
        KyLobbyAdapter aAdapter, KyBattlePlayer aBattlePlayer, LobbyAdapterStatus aLobbyAdapterStatus, bool aIsForceRequest) =>
        throw new NotSupportedException();

    public void LeaveAdapter(int aAdapterId, bool aIsLeaveChatRoom, Action? aCallback) => throw new NotSupportedException();

    public void LeaveAdapterDisplayDialog(int aAdapterId, bool aIsLeaveChatRoom, string? aTitle, string? aMsg) =>
        throw new NotSupportedException();

    public void FixAdapter(
        int aAdapterId, LobbyAdapterType aAdapterType, long aCreateRoomId, long aServerId, int aCapacity,
        LobbyAdapterJoinType aAdapterJoinType, string aCreateRoomName) => throw new NotSupportedException();

    public IObservable<Unit> LeaveMatchingRoomAsObservable(bool aIsLeaveChatRoom) => throw new NotSupportedException();
}
