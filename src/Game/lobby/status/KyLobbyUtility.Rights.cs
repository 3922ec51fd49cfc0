using common;
using message;
using structure;

namespace Vandrix;

// Whether the player may join the battle behind a gate, and on which side.
public static partial class KyLobbyUtility
{
    public static int GetArenaId(ArenaType aArenaType, bool aIs2on2) => throw new NotSupportedException();

    /// <summary>A player who may not is told why.</summary>
    public static void CanJoinBattle(ArenaType aArenaType, int aArenaId, bool aIs2on2, Action<bool>? aCallback) =>
        throw new NotSupportedException();

    /// <inheritdoc cref="CanJoinBattle"/>
    public static void CanJoinBattleAsAudience(ArenaType aArenaType, int aArenaId, bool aIs2on2, Action<bool>? aCallback) =>
        throw new NotSupportedException();

    /// <inheritdoc cref="CanJoinBattle"/>
    public static bool CanJoinCustomBattle() => throw new NotSupportedException();

    public static LobbyAdapterJoinType GetLobbyAdapterJoinType(PshArenaRoom aArenaRoomInfo, int aUserId) =>
        throw new NotSupportedException();

    public static LobbyAdapterJoinType GetLobbyAdapterJoinType(PshCustomRoom aCustomRoomInfo, int aUserId) =>
        throw new NotSupportedException();
}
