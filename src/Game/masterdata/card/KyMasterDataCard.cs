/*
 * Holds the card table and works out from its rows the picture paths, texts and battle values of a
 * card. Lookups by id go from the table to the list's index, and the picture getters put a dummy
 * path in place of an unknown card. For battle values, GetParamById fills one entry per level
 * through GetParamAt, which blends each min and max of the row by a single growth ratio. The card
 * backs are the exception among the pictures: they depend on attribute and stars, not on a card,
 * and can be null.
 */
namespace Vandrix;

/// <summary>The cards.</summary>
public sealed class KyMasterDataCard : MasterTable<KyMasterDataCard, KyMasterDataCardList>
{
    /// <summary>Stands in for a card that this client does not know.</summary>
    public const int FAIL_SAFE_CARD_ID = (int)MASTER_CARD_ID.CARD_1_R_0001;

    /// <summary>
    /// The same numbers as star_max in the rows, which also choose the experience column in
    /// KyMasterDataCardExpRecord.Exp, so they cannot be renumbered here alone.
    /// </summary>
    public const int RARITY_N = 1, RARITY_R = 2, RARITY_SR = 3, RARITY_UR = 4;

    /// <summary>Pictures of cards that this client does not know.</summary>
    public const string DummyFilePath = "CardUI/Deck00/ui_game_deck_card9999", DummySkillCardFilePath = DummyFilePath;
    public const string DummySkillCardHighResoFilePath = "Card/1024/ui_game_skill_card9999_1024";

    public KyMasterDataCardRecord? GetRecordById(int aId) => Rows.GetRecordById(aId);
    /// <summary>
    /// Goes by position in the table, not by id; outside the list it gives null.
    /// </summary>
    public KyMasterDataCardRecord? GetRecordByIndex(int aIndex) => Rows.GetRecordByIndex(aIndex);
    /// <summary>
    /// This is the table's own list, so sorting or changing it changes it for all readers.
    /// GetCardIdList, in contrast, builds a new list each time.
    /// </summary>
    public List<KyMasterDataCardRecord> GetAllRecords() => Rows.recordList;
    public List<int> GetCardIdList() => Rows.recordList.ConvertAll(static card => card.id);

    /// <summary>
    /// INVALID_ID gets the dummy picture without a search, and an id with no row ends at the same
    /// picture.
    /// </summary>
    public string GetFileById(int aId) => aId == KyGameDefine.INVALID_ID ? DummyFilePath : GetRecordById(aId)?.DeckImage() ?? DummyFilePath;
    /// <summary>
    /// An unknown card gets the deck dummy here too, since both constants hold one path; only the
    /// high-resolution getter has a dummy of its own.
    /// </summary>
    public string GetSkillCardFileById(int aId) =>
        GetRecordById(aId) is { } card ? $"Card/ui_game_skill_{card.file}" : DummySkillCardFilePath;
    public string GetSkillCardHighResoFileById(int aId) =>
        GetRecordById(aId) is { } card ? $"Card/1024/ui_game_skill_{card.file}_1024" : DummySkillCardHighResoFilePath;

    /// <param name="type">the attribute, see <see cref="KyMasterDataCardRecord.attr_type"/></param>
    public string? GetSkillCardBackFileById(int type, int star) =>
        BackOf(type, star) is { } back ? $"Card/ui_game_skill_card_{back}" : null;

    /// <inheritdoc cref="GetSkillCardBackFileById"/>
    public string? GetSkillCardBackHighResoFileById(int type, int star) =>
        BackOf(type, star) is { } back ? $"Card/1024/ui_game_skill_card_{back}_1024" : null;

    /// <summary>What the card gives on each level, as [level, 0].</summary>
    public CardParam[,] GetParamById(int aId)
    {
        // One entry more than there are levels, so that the level itself is the index. With a
        // highest level of 10 the array has 11 entries: 1 to 10 are filled and 0 stays all zeros.
        var levels = new CardParam[KyMasterDataAll.Instance.GetCardLevelMax() + 1, 1];
        // An unknown card still gives an array of full size, with zeros throughout, so callers can
        // index it by level without a null check.
        if (GetRecordById(aId) is not { } card) return levels;
        for (int level = 1; level < levels.GetLength(0); level++) levels[level, 0] = GetParamAt(card, level);
        return levels;
    }

    /// <summary>What the card gives on one level.</summary>
    public static CardParam GetParamAt(KyMasterDataCardRecord card, int level)
    {
        // One ratio from the card's growth type and the level drives every min-max pair below, so
        // a card's values all grow along the same curve.
        float ratio = KyGameUtility.GetLevelGrowthRatio(card.level_growth, level);
        // Not everything comes from the card: TimerEquip is read from one shared row, or is 0 if
        // that is missing, and the attack speed, range and push are 1 on every level.
        return new CardParam
        {
            TimerEquip = KyMasterDataAll.GetById(vdx_Param_All_ID.HR_CARD_PARAM)?.param1 ?? 0,
            TimerSkil = KyGameUtility.CalcGrowthParamFloat(card.timer_skill_min, card.timer_skill_max, ratio),
            Life = KyGameUtility.CalcGrowthParamFloat(card.life_min, card.life_max, ratio),
            Defence = KyGameUtility.CalcGrowthParamFloat(card.def_min, card.def_max, ratio),
            Attack = KyGameUtility.CalcGrowthParamFloat(card.at_min, card.at_max, ratio),
            AttackSpeed = 1,
            AttackRange = 1,
            AttackPush = 1,
            MoveSpeed = KyGameUtility.CalcGrowthParamFloat(card.mv_speed_min, card.mv_speed_max, ratio),
            Attribute = KyGameUtility.CalcGrowthParamFloat(card.at_attr_min, card.at_attr_max, ratio),
        };
    }

    /// <summary>The rank from which a card can be had.</summary>
    public string GetLabelByGetRank(int getRank) => (MASTER_VDX_DEFINE_ALL)getRank switch
    {
        MASTER_VDX_DEFINE_ALL.RANK_E => KyTextSetter.GetE(),
        MASTER_VDX_DEFINE_ALL.RANK_D => KyTextSetter.GetD(),
        MASTER_VDX_DEFINE_ALL.RANK_C => KyTextSetter.GetC(),
        MASTER_VDX_DEFINE_ALL.RANK_B => KyTextSetter.GetB(),
        MASTER_VDX_DEFINE_ALL.RANK_A => KyTextSetter.GetA(),
        MASTER_VDX_DEFINE_ALL.RANK_S1 => KyTextSetter.GetS1(),
        MASTER_VDX_DEFINE_ALL.RANK_S2 => KyTextSetter.GetS2(),
        MASTER_VDX_DEFINE_ALL.RANK_S3 => KyTextSetter.GetS3(),
        MASTER_VDX_DEFINE_ALL.RANK_S4 => KyTextSetter.GetS4(),
        MASTER_VDX_DEFINE_ALL.RANK_S5 => KyTextSetter.GetS5(),
        MASTER_VDX_DEFINE_ALL.RANK_S6 => KyTextSetter.GetS6(),
        _ => KyTextSetter.GetF(),
    };

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Card";

    /// <summary>
    /// Gives the part of the file name that the normal and high-resolution backs share, or null for
    /// an attribute other than the three below; both callers pass that null on.
    /// </summary>
    private static string? BackOf(int type, int star)
    {
        string? colour = (MASTER_CARD_ID)type switch
        {
            MASTER_CARD_ID.TYPE_FIRE => "red",
            MASTER_CARD_ID.TYPE_WATER => "blue",
            MASTER_CARD_ID.TYPE_NATURE => "green",
            _ => null,
        };
        // Picture numbers start at 0 and stars at 1, hence the minus one: fire with 3 stars gives
        // "red02", and so "Card/ui_game_skill_card_red02".
        return colour is null ? null : colour + KyMasterDataCardRecord.InTwoDigits(star - 1);
    }

    /// <summary>A card's values on one level.</summary>
    public struct CardParam
    {
        /// <summary>
        /// The argument is ignored; every value starts at zero.
        /// </summary>
        public CardParam(bool dummy) => this = default;

        /// <summary>Seconds until a card can be used after it was changed, and after it was used.</summary>
        public float TimerEquip { get; set; }
        public float TimerSkil { get; set; }
        public float Life { get; set; }
        public float Defence { get; set; }
        public float Attack { get; set; }
        public float AttackSpeed { get; set; }
        public float AttackRange { get; set; }
        public float AttackPush { get; set; }
        public float MoveSpeed { get; set; }
        public float Attribute { get; set; }

        /// <summary>
        /// Hundredths as a whole number, cut off and not rounded: 2.345 becomes 234. The other Pct
        /// properties work the same way.
        /// </summary>
        public readonly int TimerSkilPct => (int)(TimerSkil * 100);
        public readonly int LifePct => (int)(Life * 100);
        public readonly int DefencePct => (int)(Defence * 100);
        public readonly int AttackPct => (int)(Attack * 100);
        public readonly int AttackSpeedPct => (int)(AttackSpeed * 100);
        public readonly int AttackRangePct => (int)(AttackRange * 100);
        public readonly int AttackPushPct => (int)(AttackPush * 100);
        public readonly int MoveSpeedPct => (int)(MoveSpeed * 100);
        public readonly int AttributePct => (int)(Attribute * 100);
    }
}

public sealed class KyMasterDataCardList : MasterList<KyMasterDataCardRecord>
{
    /// <summary>
    /// Keyed on id, so a row's place in the table does not matter to GetRecordById.
    /// </summary>
    private readonly RowIndex<int, KyMasterDataCardRecord> m_byId = new(static row => row.id);

    public KyMasterDataCardRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
    public KyMasterDataCardRecord? GetRecordByIndex(int aIndex) => aIndex >= 0 && aIndex < recordList.Count ? recordList[aIndex] : null;
}

/// <summary>A card. Its values grow from min to max with its level.</summary>
public sealed class KyMasterDataCardRecord : MasterRecord
{
    [Id, Needed(KyMasterDataCard.FAIL_SAFE_CARD_ID)] public int id;

    /// <summary>
    /// Besides the star picture, this decides how much experience the card needs:
    /// KyMasterDataCardExp reads exp03 for a 3.
    /// </summary>
    [Names("1 N, 2 R, 3 SR, 4 UR")] public int star_max;

    /// <summary>Read by nobody.</summary>
    public int star_limit, exp_reward;

    [Names(typeof(MASTER_CARD_ID), "EVENT_")] public int is_event;

    /// <summary>Whose card lists show the card.</summary>
    [Names(typeof(MASTER_CARD_ID), "EVENT_DISPLAY_")] public int display_type = (int)MASTER_CARD_ID.EVENT_DISPLAY_EVERYONE;

    /// <summary>The battle rank from which the card can be had. Higher ones have no label.</summary>
    [Names("0 F, 1 E, 2 D, 3 C, 4 B, 5 A, 6 S1, 7 S2, 8 S3, 9 S4, 10 S5, 11 S6")] public int get_rank;

    [Names(typeof(MASTER_CARD_ID), "BAN_")] public int ban;
    public int display_order;

    /// <summary>The short name that the card's pictures are called by.</summary>
    [Asset("CardUI/Deck00/ui_game_deck_{file}", "Card/ui_game_skill_{file}", "Card/1024/ui_game_skill_{file}_1024")]
    public string file = "";

    [TextOf(TEXT_GROUP_INDEX.CARD)] public int text_name, text_info;

    /// <summary>From when the card is shown; 0 for always.</summary>
    [Date] public long open_time;

    [Names(typeof(MASTER_CARD_ID), "TYPE_")] public int attr_type;

    /// <summary>Read by nobody.</summary>
    public float level_ratio;

    /// <summary>
    /// Selects the growth curve for the min-max pairs that GetParamAt reads. The skill has a
    /// separate one in skill_growth, which GetParamAt does not use.
    /// </summary>
    [RowOf(typeof(KyMasterDataHeroLevelRecord))] public int level_growth;

    /// <summary>Read by nobody.</summary>
    public float star_ratio;

    /// <summary>Read by nobody.</summary>
    public int star_growth;

    [RowOf(typeof(KyMasterDataCardSkillRecord))] public int skill_id;
    [RowOf(typeof(KyMasterDataHeroLevelRecord))] public int skill_growth;

    /// <summary>Seconds until the card can be used again.</summary>
    public float timer_skill_min, timer_skill_max;
    /// <summary>
    /// Each pair holds the two ends that GetParamAt blends between; a value that should not grow
    /// needs the same number in both.
    /// </summary>
    public float life_min, life_max, def_min, def_max, at_min, at_max;
    public float mv_speed_min, mv_speed_max, at_attr_min, at_attr_max;

    public int EventType => is_event;

    /// <summary>
    /// The number is padded to two digits, so 4 stars end in "star04"; the small picture only adds
    /// a suffix to that path.
    /// </summary>
    public static string ImageRarity(int star) => "CardUI/Star/ui_game_deck_star" + InTwoDigits(star);
    public static string ImageRaritySmall(int star) => ImageRarity(star) + "_small";

    public string Name() => KyMasterDataText.GetText(TEXT_GROUP_INDEX.CARD, text_name);
    public string Info() => KyMasterDataText.GetText(TEXT_GROUP_INDEX.CARD, text_info);
    public string DeckImage() => "CardUI/Deck00/ui_game_deck_" + file;
    public string ImageRarity() => ImageRarity(star_max);
    public string ImageRaritySmall() => ImageRaritySmall(star_max);

    /// <summary>Pictures are numbered so.</summary>
    internal static string InTwoDigits(int number) => $"{number % 100:00}";
}
