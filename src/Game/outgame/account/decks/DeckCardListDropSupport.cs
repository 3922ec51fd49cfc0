namespace Main.Account.DeckEdit;

/// <summary>Swaps a card of the deck with the one that is dropped on it.</summary>
public sealed class DeckCardListDropSupport : Component, IDropSupport<DeckCard>
{
    public EditDeckView2 editDeckView = null!;

    private DeckCard Own => GetComponent<DeckCard>()!;

    public bool CanReceiveDrop(DeckCard data, PointerEvent e) => data.Index != Own.Index;

    public void Drop(DeckCard data, PointerEvent e)
    {
        Util.HomeUtilBase.PlaySeStatic(Util.SoundSeMain.SE_UI_CARD_CHANGE00);
        editDeckView.ChangeDeckCardPosition(data.Item, Own.Index, Own.Item, data.Index);
    }

    public void DropCanceled(DeckCard data, PointerEvent e) { }
}
