/*
 * Fills one row of the deck list and turns its two buttons into events. SetData keeps the item,
 * and a click reads the deck's index from it.
 */
using Main.Common;

namespace Main.Battle.Rank;

/// <summary>A deck to mark or to edit. Its events come when it stands in the screens' arguments.</summary>
public sealed class DeckListPanelComponent : CustomListViewItem<DeckListPanelItem>
{
    public TextLabel deckName = null!;
    public Button selectButton = null!, editDeckButton = null!;
    public DeckCardList pnlCardList = null!;
    public Image selected = null!;
    public DeckParamPanel deckParam = null!;
    public UiEvent OnSelectDeck = new(), OnEditDeck = new();

    public override void SetData(DeckListPanelItem item)
    {
        Item = item;
        int index = item.deckInfo.index;
        deckName.Text = $"DECK {index + 1}";
        pnlCardList.SetData(index);
        // A card id of 0 marks an empty place: a deck of 12, 7, 0, 3 cannot be selected, but its
        // edit button is left alone.
        selectButton.Interactable = item.interactable && !DeckListPanel.CardsOf(item.deckInfo).Contains(0);
        selected.SceneObject.SetActive(item.selected);
        deckParam.SetData(new DeckParamItem(item.heroId, index));
    }

    protected override void StartStep()
    {
        base.StartStep();
        selectButton.Click.Add(() => Choose(OnSelectDeck));
        editDeckButton.Click.Add(() => Choose(OnEditDeck));
    }

    private void Choose(UiEvent what)
    {
        // Must come before Raise, since the event carries no argument and listeners find the deck
        // here.
        MainViewArgs.Instance.DeckIndex = Item.deckInfo.index;
        what.Raise();
    }
}
