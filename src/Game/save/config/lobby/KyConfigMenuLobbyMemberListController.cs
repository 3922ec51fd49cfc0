/*
 * Opens the same member list as the kick and host entries, but in Follow mode.
 */
namespace Vandrix;

/// <summary>Shows who is in the lounge.</summary>
public sealed class KyConfigMenuLobbyMemberListController : Component
{
    public Button btnOpen = null!;

    protected override void CreationStep() =>
        LoungeEntries.OnTap(this, btnOpen, static () => LoungeEntries.ShowMembers(Lobby.MemberListView.ViewMode.Follow));
}
