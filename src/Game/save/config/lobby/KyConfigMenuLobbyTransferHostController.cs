/*
 * Opens the shared member list in TransferHost mode; the handover itself is not done here.
 */
namespace Vandrix;

/// <summary>Makes somebody else the host.</summary>
public sealed class KyConfigMenuLobbyTransferHostController : Component
{
    public Button btnOpen = null!;

    protected override void CreationStep() =>
        LoungeEntries.OnTap(this, btnOpen, static () => LoungeEntries.ShowMembers(Lobby.MemberListView.ViewMode.TransferHost));
}
