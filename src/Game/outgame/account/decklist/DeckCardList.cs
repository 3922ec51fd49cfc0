/*
 * Shows the cards of one deck inside a deck list: the slots' card ids are read from the cached
 * deck, and each one is drawn by a card component with its frame.
 */
using Main.CacheData;
using Main.Common;

namespace Main.Account.DeckList;

/// <summary>The four cards of a listed deck.</summary>
public sealed class DeckCardList : FixedListPanel<DeckCard, int>
{
    public void SetData(int deckIndex)
    {
        DataSource = ObservableUserData.Deck.List()[deckIndex].SlotCards();
        UpdateItems();
    }

    public void UpdateItem(int cardIndex, int cardId)
    {
        // Changes only this panel's ids, since SlotCards builds a new list on each call.
        DataSource[cardIndex] = cardId;
        UpdateItems();
    }
}

/// <summary>One of them.</summary>
public sealed class DeckCard : GrowingCard
{
    public Boot.CardFrame m_frame = null!;

    protected override void Show(KyMasterDataCardRecord card)
    {
        base.Show(card);
        m_frame.Show(card);
    }
}
