namespace Main.Account.DeckEdit;

/// <summary>A row of the card list: up to four cards, or a heading.</summary>
public sealed class CardRowItem : IItemHeight
{
    /// <summary>The heading is that of a rank, and not of an event.</summary>
    public bool rankSeparater;
    public int separaterRankValue;
    public MASTER_CARD_ID separatorEventId;

    /// <summary>The row is a heading.</summary>
    public bool separaterIsActive;
    public List<CardListCellItem> items = [];
    public bool cardEditWindowIsActive;
    public CardEdit m_CardEditParam;

    public float Height { get; set; }

    public string Heading => field ??= rankSeparater ? RankHeading() : EventHeading();

    public bool Holds(int cardId) => items.Exists(cell => cell.cardId == cardId);

    private string RankHeading() => KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_SEPERATOR_RANK_S)
        + KyMasterDataCard.Instance.GetLabelByGetRank(separaterRankValue)
        + KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_SEPERATOR_RANK_E);

    private string EventHeading() => separatorEventId switch
    {
        MASTER_CARD_ID.EVENT_ONLY => KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_SEPERATOR_RANK_EVENT),
        MASTER_CARD_ID.EVENT_COLLABO => KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_SEPERATOR_RANK_COLLABO),
        MASTER_CARD_ID.EVENT_SEASON => KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_SEPERATOR_RANK_SEASON),
        _ => "",
    };

    /// <summary>The card that the row's window shows, and its place in the row.</summary>
    public record struct CardEdit(int m_CardId, int m_CardIndex);
}

/// <summary>A card of the list.</summary>
public sealed class CardListCellItem
{
    public int deckIndex, cardId;

    /// <summary>Its slot in the deck, from 1; 0 for none.</summary>
    public int deckPos;
    public bool isSelected;

    /// <summary>Gets the card and its place in the row.</summary>
    public Action<int, int>? OnClickCard;
}
