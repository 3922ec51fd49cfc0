using common;
using Main.Common;

namespace Vandrix;

/// <summary>Where the player who has taken a gate chooses what it leads to.</summary>
public sealed class KyLobbyGuiAdapterMenu : MainContentView
{
    /// <summary>The choice that was tapped last.</summary>
    public LobbyAdapterType LastSelectedAdapterType => throw new NotSupportedException();

    /// <param name="aOnCancelCallback">when the player leaves without a choice</param>
    public void Ready(int aAdapterId, Action? aOnCancelCallback) => throw new NotSupportedException();
    public void CreateCustomRoom() => throw new NotSupportedException();
    public void LeaveAdapter() { }
}
