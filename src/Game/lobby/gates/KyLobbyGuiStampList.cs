/*
 * Fills the tiles with one item per stamp record and passes each change of the sending pause on to
 * them.
 */
using Lobby;
using Main.Common;

namespace Vandrix;

/// <summary>The stamps of the lounge.</summary>
public sealed class KyLobbyGuiStampList : CustomTileView<KyLobbyGuiStampComponent, KyLobbyGuiStampItem>
{
    public void SetData() => DataSource = new ObservableList<KyLobbyGuiStampItem>(
        KyMasterDataLoungeStamp.Instance.GetAllRecord().Select(static row => new KyLobbyGuiStampItem(row)));

    protected override void CreationStep()
    {
        base.CreationStep();
        MessageBroker.Default.Receive<KyLobbyEvents.UpdateStampAndFixPhraseSendRestrict>().Subscribe(news =>
        {
            // The flag is kept in the items because KyLobbyGuiStampComponent.SetData reads it
            // there.
            foreach (KyLobbyGuiStampItem item in DataSource) item.IsRestrict = news.IsRestrict;
            UpdateItems();
        }).BindTo(this);
    }
}
