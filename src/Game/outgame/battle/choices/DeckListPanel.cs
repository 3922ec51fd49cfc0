using Main.CacheData;
using Main.Common;
using structure;

namespace Main.Battle.Rank;

/// <summary>All of the player's decks, of which one is marked and each can be edited.</summary>
public sealed class DeckListPanel : CustomListView<DeckListPanelComponent, DeckListPanelItem>
{
    /// <summary>At first the deck that the player lends to friends is marked.</summary>
    public void SetData() => DataSource = new(ObservableUserData.Deck.List().Select(static deck =>
        new DeckListPanelItem(MainViewArgs.Instance.HeroId, deck) { selected = deck.index == ObservableUserData.User!.friendDeckNo }));

    public void SelectDeck()
    {
        foreach (DeckListPanelItem item in DataSource) item.selected = item.deckInfo.index == MainViewArgs.Instance.DeckIndex;
        UpdateItems();
    }

    public void UpdateData(DeckInfo deckInfo)
    {
        foreach (DeckListPanelItem item in DataSource.Where(item => item.deckInfo.index == deckInfo.index))
            CopyCards(deckInfo, item.deckInfo);
        UpdateItems();
    }

    internal static void CopyCards(DeckInfo from, DeckInfo to) =>
        (to.card1, to.card2, to.card3, to.card4) = (from.card1, from.card2, from.card3, from.card4);

    internal static List<int> CardsOf(DeckInfo deck) => [deck.card1, deck.card2, deck.card3, deck.card4];
}

/// <summary>A deck, and the hero that it is shown for.</summary>
public sealed class DeckListPanelItem(int heroId, DeckInfo deckInfo)
{
    public readonly int heroId = heroId;
    public readonly DeckInfo deckInfo = deckInfo;
    public bool selected, interactable = true;
}
