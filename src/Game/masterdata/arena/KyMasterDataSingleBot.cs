/*
 * Describes computer-played players and finds them by bot_id. The table passes a lookup to its
 * list, whose index is keyed on that id; a row holds hero, costume, AI and a deck of four cards
 * spread over flat fields. The extension methods turn those fields into an array of cards and the
 * name id into a shown text.
 */
namespace Vandrix;

/// <summary>The players that the computer plays.</summary>
public sealed class KyMasterDataSingleBot : MasterTable<KyMasterDataSingleBot, KyMasterDataSingleBotList>
{
    public KyMasterDataSingleBotRecord? GetRecordById(int aId) => Rows.GetRecordById(aId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Single_Bot";
}

public sealed class KyMasterDataSingleBotList : MasterList<KyMasterDataSingleBotRecord>
{
    private readonly RowIndex<int, KyMasterDataSingleBotRecord> m_byId = new(static row => row.bot_id);

    public KyMasterDataSingleBotRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
}

public sealed class KyMasterDataSingleBotRecord : MasterRecord
{
    [Id] public int bot_id;

    /// <summary>The name that players see, and a plain one for tests of battles.</summary>
    [TextOf(TEXT_GROUP_INDEX.SINGLE)] public int name_id;
    public string name = "";

    [RowOf(typeof(KyMasterDataHeroRecord))] public int hero_id;

    /// <summary>The hero's costume.</summary>
    public int variation_no;

    /// <summary>What the bot thinks with, and how well.</summary>
    public string ai_file = "";
    public int ai_lv;

    // The deck, in its order.
    [RowOf(typeof(KyMasterDataCardRecord))] public int card1_id;
    public int card1_lv = 1;
    [RowOf(typeof(KyMasterDataCardRecord))] public int card2_id;
    public int card2_lv = 1;
    [RowOf(typeof(KyMasterDataCardRecord))] public int card3_id;
    public int card3_lv = 1;
    [RowOf(typeof(KyMasterDataCardRecord))] public int card4_id;
    public int card4_lv = 1;
}

public static class KyMasterDataSingleBotRecord_Extensions
{
    /// <summary>
    /// Makes a new array of four on each call, with slot n at index n - 1. Unset slots are not left
    /// out: one with the defaults comes back as (0, 1).
    /// </summary>
    public static (int Id, int Level)[] Cards(this KyMasterDataSingleBotRecord bot) =>
        [(bot.card1_id, bot.card1_lv), (bot.card2_id, bot.card2_lv), (bot.card3_id, bot.card3_lv), (bot.card4_id, bot.card4_lv)];

    /// <summary>
    /// Call it with parentheses: bot.name is the plain field, while bot.name() gets here because a
    /// string cannot be invoked. A name_id of 0 skips the text lookup.
    /// </summary>
    public static string name(this KyMasterDataSingleBotRecord record) =>
        record.name_id == 0 ? "" : KyTextSetter.GetText(TEXT_GROUP_INDEX.SINGLE, record.name_id);
}
