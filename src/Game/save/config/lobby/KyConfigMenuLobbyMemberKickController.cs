/*
 * Opens the shared member list in Kick mode, where the choice of a member takes place.
 */
namespace Vandrix;

/// <summary>Sends somebody away.</summary>
public sealed class KyConfigMenuLobbyMemberKickController : Component
{
    public Button btnOpen = null!;

    protected override void CreationStep() =>
        LoungeEntries.OnTap(this, btnOpen, static () => LoungeEntries.ShowMembers(Lobby.MemberListView.ViewMode.Kick));
}
