using Main.CacheData;
using Main.Common;

namespace Main.Account.Phrase;

/// <summary>The phrases of one kind. It remembers how far each kind has been scrolled.</summary>
public sealed class PhraseList : CustomListView<PhraseComponent, PhraseItem>
{
    private readonly Dictionary<int, float> m_positions = [];
    private int m_type;

    public void SetData(int type)
    {
        ScrollView!.StopMovement();
        if (m_type != 0) m_positions[m_type] = ScrollView.VerticalNormalizedPosition;
        m_type = type;
        DataSource.Refill(Items(type));
        ScrollView.VerticalNormalizedPosition = m_positions.GetValueOrDefault(type, 1);
    }

    /// <summary>Phrases that the player has received are there beside those that everybody has.</summary>
    private static IEnumerable<PhraseItem> Items(int type)
    {
        PhraseSlotView slots = AccountControl.Instance.PhraseSlotView;
        HashSet<int> owned = [.. ObservableUserData.Phrase.List(), .. ObservableUserData.PhraseList.List()];
        return KyMasterDataExItemMessage.Instance.GetRecordList()
            .Where(phrase => phrase.type == type && (owned.Contains(phrase.id) || phrase.hide != 1))
            .Select(phrase => new PhraseItem
            {
                record = phrase,
                isLocked = phrase.init == 0 && !owned.Contains(phrase.id),
                isUsing = slots.IsUsing(phrase.id),
            });
    }
}
