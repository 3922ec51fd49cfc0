using Main.Common;
using message;

namespace Vandrix;

/// <summary>The team that gathers at a gate for a rank match or a casual arena.</summary>
public sealed class KyLobbyGuiArenaRoomView : MainContentView
{
    public void Ready(PshArenaRoom aArenaRoomInfo, Action? aOnMatchingStart) => throw new NotSupportedException();
    public void UpdateRoomInfo(PshArenaRoom aArenaRoomInfo) => throw new NotSupportedException();

    /// <summary>Leaves the screen, if it is shown.</summary>
    public void ForceClose() => throw new NotSupportedException();
}
