namespace Main.Account.DeckEdit;

/// <summary>The player's decks and cards.</summary>
public sealed class EditDeckView2 : Common.MainContentView
{
    public bool reDrawCardList;
}
