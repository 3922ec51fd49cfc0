using System.Reactive;
using Main;

namespace Vandrix;

/// <summary>The gachas that players draw heroes from, in the order of the list.</summary>
public sealed class KyMasterDataHeroGacha : MasterTable<KyMasterDataHeroGacha, KyMasterDataHeroGachaList>
{
    public static KyMasterDataHeroGachaRecord? GetRecordById(int aId) => Rows.GetRecordById(aId);
    public static List<KyMasterDataHeroGachaRecord> GetRecordList() => Rows.recordList;

    /// <summary>Those for this region, on sale or not.</summary>
    public static List<KyMasterDataHeroGachaRecord> GetEnableRecordList() =>
        Rows.recordList.FindAll(static gacha => MainUtility.IsRegion(gacha.region));

    /// <summary>Null when there is nothing to show.</summary>
    public static string? PriceText(int priceType, int price) =>
        GachaRules.PriceText(priceType, price, MASTER_GACHA_ID.GACHA_MB_HEROTICKET);

    protected override void _onCompleteLoad(bool aIsSuccess)
    {
        if (aIsSuccess) Rows.recordList = [.. Rows.recordList.OrderByDescending(static gacha => gacha.display)];
    }

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Hero_Gacha";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataHeroGachaList : MasterList<KyMasterDataHeroGachaRecord>
{
    private readonly RowIndex<int, KyMasterDataHeroGachaRecord> m_byId = new(static row => row.id);

    public KyMasterDataHeroGachaRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
}

public sealed class KyMasterDataHeroGachaRecord : MasterRecord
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

    [Names(typeof(MASTER_GACHA_ID), "GACHA_CONDITION_")] public int condition;

    /// <summary>The hero or the gacha of the condition.</summary>
    public int condition_param1;

    [TextOf(TEXT_GROUP_INDEX.GACHATEXT)] public int balloon_1_id;

    /// <summary>For a debugger.</summary>
    public string balloon_1 = "";

    [TextOf(TEXT_GROUP_INDEX.GACHATEXT)] public int balloon_2_id;

    /// <summary>For a debugger.</summary>
    public string balloon_2 = "";

    [Names(typeof(MASTER_GACHA_ID), "REGION_")] public int region;

    public bool IsOnSale() => GachaRules.IsOnSale(start_date, rotation);
    public bool IsSelection() => type == (int)MASTER_GACHA_ID.GACHA_TYPE_SELECTION;

    /// <summary>What is left of a time, in words.</summary>
    public string NokoriJikan(TimeSpan timeSpan) => GachaRules.Left(timeSpan);

    /// <param name="timeSpan">until the next draw</param>
    /// <param name="cnt">how many draws are left</param>
    public string Balloon1(TimeSpan timeSpan, int cnt) => GachaRules.Balloon(this.balloon_1(), type_param1, timeSpan, cnt);

    /// <inheritdoc cref="Balloon1"/>
    public string Balloon2(TimeSpan timeSpan, int cnt) => GachaRules.Balloon(this.balloon_2(), type_param1, timeSpan, cnt);
}

public static class KyMasterDataHeroGachaRecord_Extensions
{
    public static string name(this KyMasterDataHeroGachaRecord record) => GachaRules.Text(record.name_id);
    public static string balloon_1(this KyMasterDataHeroGachaRecord record) => GachaRules.Text(record.balloon_1_id);
    public static string balloon_2(this KyMasterDataHeroGachaRecord record) => GachaRules.Text(record.balloon_2_id);
}
