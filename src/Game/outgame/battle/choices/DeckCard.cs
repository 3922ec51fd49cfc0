namespace Main.Battle.Rank;

/// <summary>A card of the deck that goes into battle.</summary>
public sealed class DeckCard : Account.GrowingCard;
