/*
 * Shows a button for each cached deck in the card-changing window, with marks for the main deck
 * and the shown one. The window calls SetData at each redraw, and a tap hands the deck's number
 * back to it, which leads to the next redraw.
 */
using Main.Account;
using Main.CacheData;

namespace Main.Windows;

/// <summary>The row of decks in the window that puts a card into them.</summary>
public sealed class ChangeDeckCard_DeckButtonList : DeckBar<ChangeDeckCard_DeckButton, DeckButtonItem>
{
    public void SetData(int mainDeckIdx, int currentDeckIdx)
    {
        DataSource = ObservableUserData.Deck.List().ConvertAll(deck => new DeckButtonItem
        {
            deckIndex = deck.index,
            iconNo = deck.iconNo,
            isMainDeck = deck.index == mainDeckIdx,
            isSelected = deck.index == currentDeckIdx,
        });
        UpdateItems();
    }
}

public sealed class DeckButtonItem
{
    public int deckIndex, iconNo;
    public bool isMainDeck, isSelected;
}

/// <summary>A deck of that row.</summary>
public sealed class ChangeDeckCard_DeckButton : DeckBarButton<DeckButtonItem>
{
    public ChangeDeckCard changeDeckCard = null!;

    public override void SetData(DeckButtonItem item)
    {
        Item = item;
        ShowDeck(item.deckIndex, item.iconNo, item.isSelected, item.isMainDeck);
        // Must follow ShowDeck, which sets Interactable by the lock: &= can only narrow that, so a
        // locked deck stays closed to taps.
        btnSelect.Interactable &= !item.isSelected;
    }

    protected override void StartStep() => btnSelect.Click.Add(() =>
    {
        tweener.PlayFromStart();
        changeDeckCard.UpdateDeckIndex(Item.deckIndex);
    });
}
