using common;

namespace Lobby;

/// <summary>A member in the list.</summary>
public sealed class MemberListItem(LobbyPlayer target, MemberListView.Argument argument) : IItemHeight
{
    public LobbyPlayer Target => target;
    public MemberListView.Argument Argument => argument;
    public float Height { get; set; }
}
