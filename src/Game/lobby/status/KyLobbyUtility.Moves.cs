using System.Reactive;
using common;
using lobbymessage;

namespace Vandrix;

// The moves between lounges.
public static partial class KyLobbyUtility
{
    /// <param name="joinedServerId">with <paramref name="joinedRoomId"/> the lounge that the player is in; 0 for none</param>
    public static IObservable<Unit> MovePublicLounge(int joinedServerId, long joinedRoomId) => throw new NotSupportedException();

    public static IObservable<Unit> LeaveChatRoomIfNeeded(int joinedServerId, long joinedRoomId, int nextServerId, long nextRoomId) =>
        throw new NotSupportedException();

    /// <summary>The players at the own gate go on together into their new lounge.</summary>
    public static IObservable<Unit> MoveCustomLounge(long aCreateRoomId, int aServerId, string aPassword) =>
        throw new NotSupportedException();

    public static IObservable<Unit> ReEntryLobby(ChatType aChatRoomType, long aCreateRoomId, int aServerId, string aPassword) =>
        throw new NotSupportedException();

    public static IObservable<Unit> ReEntrySameLobby() => throw new NotSupportedException();

    public static IObservable<ResJoinChatRoom> ReserveAndJoinChatRoom(
        long aCreateRoomId, int aServerId, string aPassword, bool aIsSkipReserve) => throw new NotSupportedException();

    /// <summary>Those who stand with the player at the gate vanish in a whirl. One value when it is over.</summary>
    public static IObservable<long> PlayEffectTransferAllJoinMember(LobbyPlayer aTargetLobbyPlayer) => throw new NotSupportedException();
}
