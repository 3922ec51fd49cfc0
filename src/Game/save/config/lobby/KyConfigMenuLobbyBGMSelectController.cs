/*
 * Closes the config menu at a tap and then publishes the event that asks for the choice of music.
 */
using Main.Events;

namespace Vandrix;

/// <summary>Leads to the choice of the lounge's music.</summary>
public sealed class KyConfigMenuLobbyBGMSelectController : Component
{
    public Button btnOpen = null!;

    protected override void CreationStep() => LoungeEntries.OnTap(this, btnOpen, static () =>
    {
        KyConfigMenueWindow.Close();
        MessageBroker.Default.Publish(MainContentViewEvents.ShowLobbyBGMSelect.Get());
    });
}
