using System.Reactive;
using Network.WebSocket;

namespace Vandrix;

/// <summary>What players get in addition when they buy a product in time. The server counts how often.</summary>
public sealed class KyMasterDataPurchaseBenefits : MasterTable<KyMasterDataPurchaseBenefits, KyMasterDataPurchaseBenefitsList>
{
    public static List<KyMasterDataPurchaseBenefitsRecord> GetAllRecords() => Rows.recordList;
    public static KyMasterDataPurchaseBenefitsRecord? GetById(int id) => Rows.GetById(id);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Purchase_Benefits";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataPurchaseBenefitsList : MasterList<KyMasterDataPurchaseBenefitsRecord>
{
    private readonly RowIndex<int, KyMasterDataPurchaseBenefitsRecord> m_byId = new(static row => row.id);

    public KyMasterDataPurchaseBenefitsRecord? GetById(int id) => m_byId.Find(recordList, id);

    /// <summary>Those of the moment at which the caller walks over them.</summary>
    public IEnumerable<KyMasterDataPurchaseBenefitsRecord> GetOnSaleItems() => recordList.Where(static row => row.IsOnSale());
}

public sealed class KyMasterDataPurchaseBenefitsRecord : MasterRecord
{
    [Id] public int id;
    [RowOf(typeof(KyMasterDataPurchaseRecord))] public int purchase_id;

    /// <summary>What deliveries call the product by.</summary>
    public string item_id = "";

    /// <summary>The first and the last moment.</summary>
    [Date] public long start, end;

    /// <summary>How many purchases earn it.</summary>
    public int count;

    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward_id;

    public bool IsOnSale() => ServerDateTime.Now().Ticks is var now && start <= now && now <= end;
    public KyMasterDataRewardRecord? GetReward() => KyMasterDataReward.GetRecordById(reward_id);
}
