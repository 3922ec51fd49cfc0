namespace Vandrix;

/// <summary>The cards.</summary>
public sealed class KyMasterDataCard : MasterTable<KyMasterDataCard, KyMasterDataCardList>
{
    /// <summary>Stands in for a card that this client does not know.</summary>
    public const int FAIL_SAFE_CARD_ID = 100001;

    /// <summary>What the card gives on each level, as [level, 0].</summary>
    public CardParam[,] GetParamById(int aId) => throw new NotSupportedException();

    public KyMasterDataCardRecord? GetRecordById(int aId) => Rows.Find(aId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Card";

    /// <summary>A card's values on one level.</summary>
    public struct CardParam
    {
        public float Life { get; set; }
        public float Defence { get; set; }
        public float Attack { get; set; }
    }
}

public sealed class KyMasterDataCardList : MasterList<KyMasterDataCardRecord>
{
    private readonly RowIndex<int, KyMasterDataCardRecord> m_byId = new(static row => row.id);

    public KyMasterDataCardRecord? Find(int id) => m_byId.Find(recordList, id);
}

public sealed class KyMasterDataCardRecord : MasterRecord
{
    [Id] public int id;
    [TextOf(TEXT_GROUP_INDEX.CARD)] public int text_name;

    /// <summary>The short name that the card's pictures are called by.</summary>
    public string file = "";

    public int skill_id;
    public int star_max;
    public float timer_skill_max;

    public string DeckImage() => "CardUI/Deck00/ui_game_deck_" + file;
    public string ImageRarity() => $"CardUI/Star/ui_game_deck_star{star_max:00}";
    public string ImageRaritySmall() => ImageRarity() + "_small";
    public string Name() => KyMasterDataText.GetText(TEXT_GROUP_INDEX.CARD, text_name);
}
