using System.Globalization;
using Lobby;
using Main.Common;

namespace Vandrix;

/// <summary>The phrases of the lounge.</summary>
public sealed class KyLobbyGuiFixPhraseList : CustomListView<KyLobbyGuiFixPhraseComponent, KyLobbyGuiFixPhraseItem>
{
    public void SetData() => DataSource = new ObservableList<KyLobbyGuiFixPhraseItem>(
        KyMasterDataLoungeFixPhrase.Instance.GetAllRecord().Select(static row => new KyLobbyGuiFixPhraseItem
        {
            FixPhrase = KyMasterDataText.GetText(TEXT_GROUP_INDEX.MAIN, row.fix_phrase),
            FixPhraseId = row.fix_phrase.ToString(CultureInfo.InvariantCulture),
        }));

    protected override void CreationStep()
    {
        base.CreationStep();
        MessageBroker.Default.Receive<KyLobbyEvents.UpdateStampAndFixPhraseSendRestrict>().Subscribe(news =>
        {
            foreach (KyLobbyGuiFixPhraseItem item in DataSource) item.IsRestrict = news.IsRestrict;
            UpdateItems();
        }).BindTo(this);
    }
}
