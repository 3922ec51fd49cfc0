/*
 * Shows a deck's cards in the order given; null stands for an empty place and keeps its position.
 */
using Main.Common;
using structure;

namespace Main.Battle.Common;

/// <summary>The cards of a deck, side by side.</summary>
public sealed class DeckCardList : FixedListPanel<DeckCard, CardInfo?>
{
    public void SetData(List<CardInfo?> cards)
    {
        DataSource = cards;
        UpdateItems();
    }

    public void SetData(CardInfo? card1, CardInfo? card2, CardInfo? card3, CardInfo? card4) => SetData([card1, card2, card3, card4]);
}
