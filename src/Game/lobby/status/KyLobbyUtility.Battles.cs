using common;
using message;

namespace Vandrix;

// The starts of the battles behind the gates.
public static partial class KyLobbyUtility
{
    public static void StartArenaBattleMatching(PshArenaRoom aArenaRoomInfo, int aAdapterId, LobbyAdapterType aAdapterType) =>
        throw new NotSupportedException();

    public static void StartCustomBattle(int aRoomId) => throw new NotSupportedException();
}
