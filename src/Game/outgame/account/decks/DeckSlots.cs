using structure;

namespace Main.Account;

/// <summary>A deck's four cards by their slots, which count from 0.</summary>
public static class DeckSlots
{
    public static List<int> SlotCards(this DeckInfo deck) => [deck.card1, deck.card2, deck.card3, deck.card4];

    /// <summary>-1 for a card that is not in the deck.</summary>
    public static int SlotOf(this DeckInfo deck, int cardId) =>
        ((ReadOnlySpan<int>)[deck.card1, deck.card2, deck.card3, deck.card4]).IndexOf(cardId);

    /// <summary>A slot that does not exist changes nothing.</summary>
    public static void SetSlot(this DeckInfo deck, int slot, int cardId)
    {
        switch (slot)
        {
            case 0: deck.card1 = cardId; break;
            case 1: deck.card2 = cardId; break;
            case 2: deck.card3 = cardId; break;
            case 3: deck.card4 = cardId; break;
        }
    }
}
