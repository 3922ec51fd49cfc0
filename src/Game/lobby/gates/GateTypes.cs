/*
 * Sorts gate types into arena and battle gates, and maps a gate to the arena type that the server
 * requests use.
 */
using common;
using static common.LobbyAdapterType;

namespace Vandrix;

/// <summary>What the kinds of gates lead to.</summary>
internal static class GateTypes
{
    public static bool IsArena(this LobbyAdapterType gate) =>
        gate is LOBBY_ADAPTER_TYPE_BATTLE_ARENA or LOBBY_ADAPTER_TYPE_BATTLE_ENJOY or LOBBY_ADAPTER_TYPE_BATTLE_2ON2;

    public static bool IsBattle(this LobbyAdapterType gate) => gate.IsArena() || gate == LOBBY_ADAPTER_TYPE_BATTLE_CUSTOM;

    /// <summary>
    /// Only the ranked gate gives RANK; two-on-two, like the rest, gives ENJOY.
    /// </summary>
    public static structure.ArenaType ArenaType(this LobbyAdapterType gate) => gate == LOBBY_ADAPTER_TYPE_BATTLE_ARENA
        ? structure.ArenaType.ARENA_TYPE_RANK
        : structure.ArenaType.ARENA_TYPE_ENJOY;
}
