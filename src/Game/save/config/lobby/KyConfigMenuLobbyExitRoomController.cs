/*
 * Hands taps on its button to the menu's OnExit; configMenu must be set before CreationStep runs.
 */
namespace Vandrix;

/// <summary>Leads out of the lounge.</summary>
public sealed class KyConfigMenuLobbyExitRoomController : Component
{
    public KyConfigMenueWindow configMenu = null!;
    public Button btnExit = null!;

    protected override void CreationStep() => LoungeEntries.OnTap(this, btnExit, configMenu.OnExit);
}
