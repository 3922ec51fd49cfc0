using System.Reactive;
using Main;
using Main.CacheData;

namespace Vandrix;

/// <summary>The gachas that players draw cards from, in the order of the list.</summary>
public sealed class KyMasterDataCardGacha : MasterTable<KyMasterDataCardGacha, KyMasterDataCardGachaList>
{
    public static KyMasterDataCardGachaRecord? GetRecordById(int aId) => Rows.GetRecordById(aId);
    public static List<KyMasterDataCardGachaRecord> GetRecordList() => Rows.recordList;

    /// <summary>Those that the player can see now; null when the table is not loaded.</summary>
    public static List<KyMasterDataCardGachaRecord>? GetEnableRecordList()
    {
        if (IsValid && Instance.m_masterData != null) return Rows.recordList.FindAll(static gacha => gacha.IsOnSale() && IsEnabled(gacha));
        Log.Error("KyMasterDataCardGacha is null.");
        return null;
    }

    /// <summary>Null when there is nothing to show.</summary>
    public static string? PriceText(int priceType, int price) =>
        GachaRules.PriceText(priceType, price, MASTER_GACHA_ID.GACHA_MB_CARDTICKET);

    protected override void _onCompleteLoad(bool aIsSuccess)
    {
        if (aIsSuccess) Rows.recordList = [.. Rows.recordList.OrderByDescending(static gacha => gacha.display)];
    }

    private static bool IsEnabled(KyMasterDataCardGachaRecord gacha)
    {
        var type = (MASTER_GACHA_ID)gacha.type;
        if (type is MASTER_GACHA_ID.GACHA_TYPE_SELECTION or MASTER_GACHA_ID.GACHA_TYPE_SEPARATOR) return true;
        if (type == MASTER_GACHA_ID.GACHA_TYPE_COUNT && ObservableUserData.CardGacha.Get(gacha.id)?.total_count >= gacha.type_param1)
            return false;
        return (gacha.display_border_bp == -1 || ObservableUserData.User?.battlePoint >= gacha.display_border_bp)
            && (!KyMasterDataCardGachaTable.IsValid || KyMasterDataCardGachaTable.FindPattern(gacha.id) != 0)
            && MainUtility.IsRegion(gacha.region);
    }

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Card_Gacha";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataCardGachaList : MasterList<KyMasterDataCardGachaRecord>
{
    private readonly RowIndex<int, KyMasterDataCardGachaRecord> m_byId = new(static row => row.id);

    public KyMasterDataCardGachaRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
}

public sealed class KyMasterDataCardGachaRecord : MasterRecord
{
    [Id] public int id;
    [TextOf(TEXT_GROUP_INDEX.GACHATEXT)] public int name_id;

    /// <summary>For a debugger.</summary>
    public string name = "";

    /// <summary>Gachas with more stand higher.</summary>
    public int display;

    [Names(typeof(MASTER_GACHA_ID), "GACHA_MB_")] public int currency;
    [Date] public long start_date;

    /// <summary>On sale every so many days; 0 for always.</summary>
    public int rotation;

    [Names(typeof(MASTER_GACHA_ID), "GACHA_TYPE_")] public int type;

    /// <summary>What it means depends on the type.</summary>
    public int type_param1;

    /// <summary>The battle points from which on players see it; -1 for everybody.</summary>
    public int display_border_bp = -1;

    /// <summary>After how many draws there is a reward, and another one.</summary>
    public int ticket_reward_num;
    [RowOf(typeof(KyMasterDataRewardRecord))] public int ticket_reward_id;
    public int ticket_reward_num2;
    [RowOf(typeof(KyMasterDataRewardRecord))] public int ticket_reward_id2;

    [TextOf(TEXT_GROUP_INDEX.GACHATEXT)] public int balloon_1_id;

    /// <summary>For a debugger.</summary>
    public string balloon_1 = "";

    [TextOf(TEXT_GROUP_INDEX.GACHATEXT)] public int balloon_2_id;

    /// <summary>For a debugger.</summary>
    public string balloon_2 = "";

    /// <summary>Read by nobody.</summary>
    public int daily_max;

    [Names(typeof(MASTER_GACHA_ID), "REGION_")] public int region;

    public bool IsOnSale() => GachaRules.IsOnSale(start_date, rotation);

    /// <summary>What is left of a time, in words.</summary>
    public string NokoriJikan(TimeSpan timeSpan) => GachaRules.Left(timeSpan);

    /// <param name="timeSpan">until the next draw</param>
    /// <param name="cnt">how many draws are left</param>
    public string Balloon1(TimeSpan timeSpan, int cnt) => GachaRules.Balloon(this.balloon_1(), type_param1, timeSpan, cnt);

    /// <inheritdoc cref="Balloon1"/>
    public string Balloon2(TimeSpan timeSpan, int cnt) => GachaRules.Balloon(this.balloon_2(), type_param1, timeSpan, cnt);
}

public static class KyMasterDataCardGachaRecord_Extensions
{
    public static string name(this KyMasterDataCardGachaRecord record) => GachaRules.Text(record.name_id);
    public static string balloon_1(this KyMasterDataCardGachaRecord record) => GachaRules.Text(record.balloon_1_id);
    public static string balloon_2(this KyMasterDataCardGachaRecord record) => GachaRules.Text(record.balloon_2_id);
}
