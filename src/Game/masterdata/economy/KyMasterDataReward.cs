using System.Reactive;

namespace Vandrix;

/// <summary>What players can get. Missions, bonuses, presents, shops and the server call rewards by their ids here.</summary>
public sealed class KyMasterDataReward : MasterTable<KyMasterDataReward, KyMasterDataRewardList>
{
    public static KyMasterDataRewardRecord? GetRecordById(int aId) => Rows.GetRecordById(aId) ?? MedalOf(aId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Reward";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);

    /// <summary>Every hero has a medal among the rewards, with or without a row.</summary>
    private static KyMasterDataRewardRecord? MedalOf(int rewardId) =>
        KyMasterDataHero.GetById(rewardId - KyMasterDataUtility.GetHeroGachaMedalRewardId(0)) is { } hero
            ? new() { id = rewardId, type = (int)MASTER_REWARD_ID.TYPE_HERO_MEDAL, hero_id = hero.id, value = 1 }
            : null;
}

public sealed class KyMasterDataRewardList : MasterList<KyMasterDataRewardRecord>
{
    private readonly RowIndex<int, KyMasterDataRewardRecord> m_byId = new(static row => row.id);

    public KyMasterDataRewardRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
}

/// <summary>Something that players get. The type decides which of the other fields count.</summary>
public sealed class KyMasterDataRewardRecord : MasterRecord
{
    [Id, Needed(KyMasterDataUtility.REWARD_ID_DUPLICATION_HERO_VARIATION)] public int id;
    [TextOf(TEXT_GROUP_INDEX.REWARD)] public int name_id;

    /// <summary>For a debugger.</summary>
    public string name = "";

    [TextOf(TEXT_GROUP_INDEX.REWARD)] public int info_id;

    /// <summary>For a debugger.</summary>
    public string info = "";

    [Names(typeof(MASTER_REWARD_ID), "TYPE_"), Asset("Icon/ui_reward_type_{type:0000}")] public int type;
    [RowOf(typeof(KyMasterDataCardRecord))] public int card_id;
    [RowOf(typeof(KyMasterDataHeroRecord))] public int hero_id;

    /// <summary>The number of the hero's costume.</summary>
    public int hero_variation_id;

    /// <summary>The grade of a time reward, and its chip.</summary>
    [Names(typeof(MASTER_REWARD_ID), "DATA_")] public int tmr_id;

    [RowOf(typeof(KyMasterDataTicketRecord))] public int ticket_id;

    /// <summary>How much or how many; of a profile icon its id.</summary>
    public int value;

    /// <summary>What stands for "#name" in the name.</summary>
    public string replace_text = "";

    public MASTER_REWARD_ID Type => (MASTER_REWARD_ID)type;
    public MASTER_REWARD_ID TimeRewardType => (MASTER_REWARD_ID)tmr_id;

    public string Name() => name_id == 0 && Type == MASTER_REWARD_ID.TYPE_HERO_MEDAL
        ? KyMasterDataUtility.GetUserMedalName(hero_id)
        : KyTextSetter.GetText(TEXT_GROUP_INDEX.REWARD, name_id)
            .Replace("#value", $"{value:N0}", StringComparison.Ordinal)
            .Replace("#name", replace_text, StringComparison.Ordinal);

    /// <summary>The path of its picture. What the tables do not know has the picture of its type.</summary>
    public string Icon() => Type switch
    {
        MASTER_REWARD_ID.TYPE_CARD => KyMasterDataCard.Instance.GetFileById(card_id),
        MASTER_REWARD_ID.TYPE_HERO => KyMasterDataHero.GetById(hero_id)?.UiGameDeck(hero_variation_id),
        MASTER_REWARD_ID.TYPE_TMR =>
            KyMasterDataChip.Instance.GetRecordById(tmr_id)?.Image()
                ?? (tmr_id is >= 0 and <= 5 ? $"Icon/ui_menu_datacard{tmr_id:00}" : null),
        MASTER_REWARD_ID.TYPE_HERO_TICKET or MASTER_REWARD_ID.TYPE_CARD_TICKET => KyMasterDataTicket.GetRecordById(ticket_id)?.Image(),
        MASTER_REWARD_ID.TYPE_ICON => KyMasterDataExItemIcon.GetRecordById(value)?.Path(),
        _ => null,
    } ?? $"Icon/ui_reward_type_{type % 10000:0000}";

    /// <summary>The amount with its unit, as it stands beside the picture.</summary>
    public string Value() => IsCounted || Type == MASTER_REWARD_ID.TYPE_SEASON_TICKET ? $"{value:N0}{Unit()}" : "";

    public string Unit() => IsCounted && !IsCurrency ? KyMasterDataText.GetText(TEXT_ID_COMMON.TX_COMMON_RWARD_SHEET) : "";

    /// <summary>The bare amount.</summary>
    public string Num() => $"{NumInt():N0}";

    public int NumInt() => IsCounted ? value : 1;

    private bool IsCounted =>
        IsCurrency || Type is MASTER_REWARD_ID.TYPE_CARD or MASTER_REWARD_ID.TYPE_TMR or MASTER_REWARD_ID.TYPE_HERO_TICKET
            or MASTER_REWARD_ID.TYPE_HERO_MEDAL or MASTER_REWARD_ID.TYPE_FREE_MEDAL or MASTER_REWARD_ID.TYPE_CARD_TICKET;

    private bool IsCurrency => Type is MASTER_REWARD_ID.TYPE_MONEY or MASTER_REWARD_ID.TYPE_PAID_MONEY or MASTER_REWARD_ID.TYPE_EXP;
}

public static class KyMasterDataRewardRecord_Extensions
{
    public static string Info(this KyMasterDataRewardRecord record) =>
        record.info_id == 0 ? "" : KyTextSetter.GetText(TEXT_GROUP_INDEX.REWARD, record.info_id);
}
