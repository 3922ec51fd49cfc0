using Main.CacheData;
using Main.Common;

namespace Main.Account.DeckEdit;

/// <summary>The four cards of the deck that is edited.</summary>
public sealed class DeckCardList : FixedListPanel<DeckCard, int>
{
    public void SetData(int deckIndex)
    {
        DataSource = ObservableUserData.Deck.List()[deckIndex].SlotCards();
        UpdateItems();
    }

    public void ChangeCard(int cardIndex, int cardId)
    {
        DataSource[cardIndex] = cardId;
        UpdateItems();
    }
}
