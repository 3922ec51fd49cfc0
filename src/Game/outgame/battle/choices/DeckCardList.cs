using Main.CacheData;
using Main.Common;

namespace Main.Battle.Rank;

/// <summary>The cards of one of the player's decks.</summary>
public sealed class DeckCardList : FixedListPanel<DeckCard, int>
{
    public void SetData(int deckIndex)
    {
        DataSource = DeckListPanel.CardsOf(ObservableUserData.Deck.List()[deckIndex]);
        UpdateItems();
    }
}
