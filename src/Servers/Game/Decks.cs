using structure;

namespace Servers.Game;

/// <summary>Decks as lists of cards: the records have a field for each.</summary>
internal static class Decks
{
    public const int Size = 4, IconCount = 30;

    public static int[] CardsOf(DeckInfo deck) => [deck.card1, deck.card2, deck.card3, deck.card4];

    public static DeckInfo Of(int index, int[] cards) =>
        new() { index = index, card1 = cards[0], card2 = cards[1], card3 = cards[2], card4 = cards[3] };

    public static BattleDeckInfo ForBattle(CardInfo[] cards) =>
        new() { card1 = cards[0], card2 = cards[1], card3 = cards[2], card4 = cards[3] };
}
