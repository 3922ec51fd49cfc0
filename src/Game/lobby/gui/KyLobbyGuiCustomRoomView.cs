using Main.Common;
using message;

namespace Vandrix;

/// <summary>The two teams that gather at a gate for a custom battle.</summary>
public sealed class KyLobbyGuiCustomRoomView : MainContentView
{
    public void Ready(PshCustomRoom aCustomRoomInfo, Action? aOnBattleStart) => throw new NotSupportedException();
    public void UpdateRoomInfo(PshCustomRoom aCustomRoomInfo) => throw new NotSupportedException();

    /// <summary>Leaves the screen, if it is shown.</summary>
    public void ForceClose() => throw new NotSupportedException();
}
