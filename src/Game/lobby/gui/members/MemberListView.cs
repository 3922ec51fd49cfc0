using Main.Common;

namespace Lobby;

/// <summary>The lounge's members: to see their cards, to send one away, or to make one the host.</summary>
public sealed class MemberListView : MainContentView
{
    public enum ViewMode { Follow, Kick, TransferHost }

    /// <summary>What the list is opened for.</summary>
    public sealed class Argument(ViewMode mode)
    {
        public ViewMode Mode { get; } = mode;
    }
}
