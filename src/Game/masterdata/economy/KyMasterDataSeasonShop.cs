using System.Reactive;

namespace Vandrix;

/// <summary>What players get for season tickets. The server tells what is on offer.</summary>
public sealed class KyMasterDataSeasonShop : MasterTable<KyMasterDataSeasonShop, KyMasterDataSeasonShopList>
{
    public static KyMasterDataSeasonShopRecord? GetRecordById(int aId) => Rows.GetRecordById(aId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_SeasonShop";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataSeasonShopList : MasterList<KyMasterDataSeasonShopRecord>
{
    private readonly RowIndex<int, KyMasterDataSeasonShopRecord> m_byId = new(static row => row.product_id);

    public KyMasterDataSeasonShopRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
}

public sealed class KyMasterDataSeasonShopRecord : MasterRecord
{
    [Id] public int product_id;

    /// <summary>How often a player can have it.</summary>
    [Names("0 once, 1 repeatedly")] public int limit_flag;

    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward_id;

    /// <summary>In season tickets.</summary>
    public int exchange_rate;

    /// <summary>When the server offers it; without an end for ever.</summary>
    [Date] public long start_date, end_date;

    public bool IsRepeatable => limit_flag == 1;
}
