using Main.Common;
using message;

namespace Vandrix;

/// <summary>Where a player plans a lounge of his own.</summary>
public sealed class KyLobbyGuiCreateLounge : MainContentView
{
    public void Ready(bool aIsEditMode, Action<ReqCreateChatRoom>? aOnFinishedCallback) => throw new NotSupportedException();
    public ReqCreateChatRoom? GetCreateCustomLoungeInfo() => throw new NotSupportedException();

    /// <summary>Leaves the screen, if it is shown.</summary>
    public void ForceClose() => throw new NotSupportedException();
}
