using common;
using message;

namespace Vandrix;

/// <summary>Shows over the lounge which room stands behind the gate at which the player is.</summary>
public sealed class KyLobbyGuiAdapterInfoManager : Singleton<KyLobbyGuiAdapterInfoManager>
{
    public void ShowBattleArena(PshArenaRoom info, int aAdapterId, LobbyAdapterType aAdapterType, bool aIsHost) =>
        throw new NotSupportedException();

    public void ShowBattleCustom(PshCustomRoom info, int aAdapterId, bool aIsHost) => throw new NotSupportedException();
    public void ShowCustomLounge(int aAdapterId, string aRoomName, bool aIsHost) => throw new NotSupportedException();
    public void UpdateBattleArena(PshArenaRoom info) => throw new NotSupportedException();
    public void UpdateBattleCustom(PshCustomRoom info) => throw new NotSupportedException();
    public void Hide() => throw new NotSupportedException();
}
