using Main.Common;

namespace Main.Account.DeckEdit;

/// <summary>The cards of one row, side by side.</summary>
public sealed class CardListRow : FixedListPanel<CardListCell, CardListCellItem>
{
    public void SetData(List<CardListCellItem> items)
    {
        customItems.Clear();
        customItems.AddRange(items);
        UpdateItems();
    }

    /// <param name="cardId">0 for none</param>
    public void UpdateSelection(int cardId)
    {
        foreach (CardListCellItem item in customItems) item.isSelected = item.cardId == cardId;
        UpdateItems();
    }
}
