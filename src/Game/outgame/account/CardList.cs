namespace Main.Account.DeckEdit;

/// <summary>The list of the player's cards.</summary>
public sealed class CardList : Component
{
    /// <summary>Which cards it shows, and in what order.</summary>
    public sealed class FilterInfo;
}
