/*
 * Builds the rows of the card list from the master table and the player's filter. Filter picks the
 * cards that are open, pass the filter and may be displayed, then sorts them. AddGroups puts
 * headings between groups when no sort order is chosen, and otherwise AddRows lays the cards out
 * in one run. Both end in AddRow, which measures a row and appends it to DataSource. Nothing is
 * cleared here, so the caller empties DataSource first. The two counts are left in fields for the
 * rest of the class.
 */
using System.Text.Json.Serialization;
using Main.CacheData;
using Network.WebSocket;

namespace Main.Account.DeckEdit;

// Which cards are listed, in what order, and under which headings.
public sealed partial class CardList
{
    private const int CardsInRow = 4;

    public enum SortType { NONE, LEVEL, RARITY, ATTACK, GUARD, LIFE, COUNT, ACQUISITION }

    /// <summary>Adds the rows of the cards that the player's filter lets through.</summary>
    public IEnumerable<KyMasterDataCardRecord> Filter(int deckIndex)
    {
        FilterInfo filter = ObservableUserData.CardFilter;
        long now = ServerDateTime.Now().Ticks;
        List<KyMasterDataCardRecord> passed = KyMasterDataCard.Instance.GetAllRecords()
            .FindAll(card => card.open_time <= now && filter.Passes(card) && IsDisplay(card));
        // Sorted may return a lazy query, and the cards are walked several times below, so the
        // order is fixed in an array once.
        KyMasterDataCardRecord[] cards = [.. Sorted(passed, filter.SortType)];

        // Headings belong to the plain order only; grouping by rank or event would tear a chosen
        // sort order apart.
        if (filter.SortType == SortType.NONE) AddGroups(cards, deckIndex);
        else AddRows(cards, deckIndex);
        ownCardCount = cards.Count(static card => CopiesOf(card) > 0);
        displayCardCount = cards.Length;
        return cards;
    }

    /// <summary>
    /// Owner-only cards need at least one copy, and a display type that is not named here hides the
    /// card.
    /// </summary>
    public static bool IsDisplay(KyMasterDataCardRecord card) => (MASTER_CARD_ID)card.display_type switch
    {
        MASTER_CARD_ID.EVENT_DISPLAY_EVERYONE => true,
        MASTER_CARD_ID.EVENT_DISPLAY_OWNER_ONLY => CopiesOf(card) > 0,
        _ => false,
    };

    public static KyMasterDataCard.CardParam GetParam(KyMasterDataCardRecord card) => CardValues.Of(card);

    private static int CopiesOf(KyMasterDataCardRecord card) => ObservableUserData.Card.Get(card.id)?.count ?? 0;

    /// <summary>
    /// A card without an entry is level 0 here, whereas GetParam values it as a single new copy.
    /// </summary>
    private static int LevelOf(KyMasterDataCardRecord card) =>
        ObservableUserData.Card.Get(card.id) is { } held ? KyMasterDataCardExp.Instance.GetLevelByExp(card.id, held.exp) : 0;

    private static IEnumerable<KyMasterDataCardRecord> Sorted(List<KyMasterDataCardRecord> cards, SortType order)
    {
        Func<KyMasterDataCardRecord, double>? key = order switch
        {
            SortType.NONE => static _ => 0,
            SortType.LEVEL => static card => LevelOf(card),
            SortType.RARITY => static card => card.star_max,
            SortType.ATTACK => static card => GetParam(card).Attack,
            SortType.GUARD => static card => GetParam(card).Defence,
            SortType.LIFE => static card => GetParam(card).Life,
            SortType.COUNT => static card => CopiesOf(card),
            SortType.ACQUISITION => static card => ObservableUserData.Card.Get(card.id)?.acquisitionDate ?? 0,
            _ => null,
        };
        // Equal keys fall back to display_order, lowest first. With NONE every key is 0, so
        // display_order alone decides; an unknown order leaves the cards as they came.
        return key is null ? cards : cards.OrderByDescending(key).ThenBy(static card => card.display_order);
    }

    /// <summary>
    /// Sets the order of the event headings; a kind that is not named goes last.
    /// </summary>
    private static int PlaceOf(MASTER_CARD_ID kind) => kind switch
    {
        MASTER_CARD_ID.EVENT_COLLABO => 1,
        MASTER_CARD_ID.EVENT_SEASON => 2,
        MASTER_CARD_ID.EVENT_ONLY => 3,
        _ => 99,
    };

    /// <summary>Ordinary cards by the rank that opens them, then the cards of events.</summary>
    private void AddGroups(KyMasterDataCardRecord[] cards, int deckIndex)
    {
        // GroupBy keeps groups in the order in which their first card appears, not by number:
        // ranks 0, 2, 0, 1 give the groups 0, 2, 1. Rank 0 gets no heading.
        foreach (var group in cards.Where(static card => card.is_event == 0).GroupBy(static card => card.get_rank))
        {
            if (group.Key != 0) AddRow(new CardRowItem { rankSeparater = true, separaterIsActive = true, separaterRankValue = group.Key });
            AddRows(group, deckIndex, rank: group.Key);
        }

        // Without this record, or with param1 below 1, all event cards share the one EVENT_ONLY
        // heading.
        bool isByKind = KyMasterDataAll.GetById(vdx_Param_All_ID.HOME_CARDLIST_EVENT_SEPARATOR_AVAILABLE) is { param1: >= 1 };
        var events = cards.Where(static card => card.is_event != 0)
            .GroupBy(card => isByKind ? (MASTER_CARD_ID)card.is_event : MASTER_CARD_ID.EVENT_ONLY)
            .OrderBy(static group => PlaceOf(group.Key));
        foreach (var group in events)
        {
            AddRow(new CardRowItem { separaterIsActive = true, separatorEventId = group.Key });
            AddRows(group, deckIndex, kind: group.Key);
        }
    }

    private void AddRows(IEnumerable<KyMasterDataCardRecord> cards, int deckIndex, int rank = 0, MASTER_CARD_ID kind = default)
    {
        structure.DeckInfo? deck = ObservableUserData.Deck.Get(deckIndex);
        // The last row may be short: ten cards make rows of 4, 4 and 2.
        foreach (KyMasterDataCardRecord[] chunk in cards.Chunk(CardsInRow))
        {
            var row = new CardRowItem { separaterRankValue = rank, separatorEventId = kind };
            // The + binds before the ??, so slot 2 becomes place 3, while a missing deck stays
            // null through the sum and ends as 0.
            foreach (KyMasterDataCardRecord card in chunk)
                row.items.Add(new CardListCellItem { deckIndex = deckIndex, cardId = card.id, deckPos = deck?.SlotOf(card.id) + 1 ?? 0 });
            AddRow(row);
        }
    }

    private void AddRow(CardRowItem row)
    {
        row.Height = DefaultItem.GetHeight(row);
        DataSource.Add(row);
    }

    /// <summary>Which cards the list shows, and in what order. An empty list of values lets all pass. It is saved as JSON.</summary>
    public sealed class FilterInfo
    {
        public FilterInfo() { }

        /// <summary>
        /// The lists are copied, so changing the copy's choices leaves the source as it was.
        /// </summary>
        public FilterInfo(FilterInfo source)
        {
            Attr = [.. source.Attr];
            Rare = [.. source.Rare];
            SkillType = [.. source.SkillType];
            SortType = source.SortType;
        }

        /// <summary>
        /// A null in the JSON becomes an empty list, which Passes and IsEnable rely on.
        /// </summary>
        public List<int> Attr { get; init => field = value ?? []; } = [];
        public List<int> Rare { get; init => field = value ?? []; } = [];
        public List<int> SkillType { get; init => field = value ?? []; } = [];
        public SortType SortType { get; set; }

        [JsonIgnore] public bool IsEnable => SortType != SortType.NONE || Attr.Count + Rare.Count + SkillType.Count > 0;

        /// <summary>
        /// A card must satisfy all three lists, but any one value within a list is enough: Rare 4
        /// and 5 with the others empty passes each card of 4 or 5 stars. A card without a skill
        /// record counts as skill type 0.
        /// </summary>
        public bool Passes(KyMasterDataCardRecord card) => Has(Attr, card.attr_type)
            && Has(Rare, card.star_max)
            && Has(SkillType, KyMasterDataCardSkill.Instance.GetRecordById(card.skill_id)?.skill_sort_type ?? 0);

        private static bool Has(List<int> chosen, int value) => chosen.Count == 0 || chosen.Contains(value);
    }
}
