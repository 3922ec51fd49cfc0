/*
 * Shows the deck editor's row of deck buttons. A tap on a deck that isn't selected asks the editor
 * to switch to it; a picked icon can be shown on one button without rebuilding the row.
 */
using Main.CacheData;
using Main.Util;

namespace Main.Account.DeckEdit;

/// <summary>The deck editor's row of decks.</summary>
public sealed class DeckButtonList : DeckBar<DeckButton, DeckButtonItem>
{
    public void SetData(int currentDeckIdx)
    {
        DataSource = ObservableUserData.Deck.List().ConvertAll(deck =>
            new DeckButtonItem { deckIndex = deck.index, iconNo = deck.iconNo, isSelected = deck.index == currentDeckIdx });
        UpdateItems();
    }

    public void SetDeckIcon(int deckIdx, int iconNo)
    {
        // The components stand in the order of the cached decks, so deckIdx is a place in that
        // list.
        components[deckIdx].Item.iconNo = iconNo;
        components[deckIdx].UpdateData();
    }
}

public sealed class DeckButtonItem
{
    public int deckIndex, iconNo;
    public bool isSelected;
}

/// <summary>A deck of that row.</summary>
public sealed class DeckButton : DeckBarButton<DeckButtonItem>
{
    public EditDeckView2 editDeckView2 = null!;

    public override void SetData(DeckButtonItem item)
    {
        Item = item;
        // The selected deck also bears the main mark, because saving makes the edited deck the
        // main one.
        ShowDeck(item.deckIndex, item.iconNo, item.isSelected, isMain: item.isSelected);
    }

    protected override void StartStep() => btnSelect.OnClickUnique(_ =>
    {
        if (Item.isSelected) return;
        HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_TAP00);
        tweener.PlayFromStart();
        editDeckView2.UpdateDeckIndex(Item.deckIndex);
    }).BindTo(this);
}
