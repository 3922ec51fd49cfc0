using System.Reactive;
using Network.WebSocket;

namespace Vandrix;

/// <summary>The products of the shop.</summary>
public sealed class KyMasterDataPurchase : MasterTable<KyMasterDataPurchase, KyMasterDataPurchaseList>
{
    public static KyMasterDataPurchaseRecord? GetRecordById(int aId) => Rows.GetRecordById(aId);
    public static KyMasterDataPurchaseRecord? GetRecordByItemId(string aItemid) => Rows.GetRecordByItemId(aItemid);

    /// <summary>A product on sale, by what a store calls it.</summary>
    public static KyMasterDataPurchaseRecord? GetRecordByProductId(string productId) => Rows.GetRecordByProductId(productId);

    public static List<KyMasterDataPurchaseRecord> GetRecordList() => Rows.recordList;

    // On sale is what is so when the caller walks over it.

    public static IEnumerable<KyMasterDataPurchaseRecord> GetOnSaleList() => Rows.GetOnSaleItems();

    /// <summary>The gems.</summary>
    public static IEnumerable<KyMasterDataPurchaseRecord> GetBmList(bool onSaleOnly) => Rows.GetBmItems(onSaleOnly);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Purchase";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataPurchaseList : MasterList<KyMasterDataPurchaseRecord>
{
    private readonly RowIndex<int, KyMasterDataPurchaseRecord> m_byId = new(static row => row.id);
    private readonly RowIndex<string, KyMasterDataPurchaseRecord> m_byItemId = new(static row => row.itemId);

    public KyMasterDataPurchaseRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
    public KyMasterDataPurchaseRecord? GetRecordByItemId(string aItemid) => m_byItemId.Find(recordList, aItemid);
    public IEnumerable<KyMasterDataPurchaseRecord> GetOnSaleItems() => recordList.Where(static row => row.IsOnSale());
    public IEnumerable<KyMasterDataPurchaseRecord> GetBmItems(bool onSaleOnly) =>
        recordList.Where(row => row.IsBmItem() && (!onSaleOnly || row.IsOnSale()));

    public KyMasterDataPurchaseRecord? GetRecordByProductId(string productId) =>
        recordList.Find(row => productId.Length > 0 && row.IdIn(productId[0]) == productId && row.IsOnSale());
}

public sealed class KyMasterDataPurchaseRecord : MasterRecord
{
    [Id] public int id;

    /// <summary>What deliveries call it by.</summary>
    public string itemId = "";

    /// <summary>What the stores call it. The names in each begin with the letter of the column.</summary>
    public string id_ios = "", id_aos = "", id_kos = "", id_hos = "";

    /// <summary>The first and the last moment of the sale.</summary>
    [Date] public long start, end;

    /// <summary>On sale for the first of so many days, which begin at the start's time of day; 0 for the very first day alone.</summary>
    public int every = 1;

    /// <summary>How often a player can buy it.</summary>
    public int count;

    [TextOf(TEXT_GROUP_INDEX.PURCHASE)] public int text_name, text_info;
    [Names(typeof(MASTER_VDX_DEFINE_PURCHASE), "BY_")] public int price_type;

    /// <summary>Shown until the store tells its own.</summary>
    public int price;

    /// <summary>Read by nobody.</summary>
    public int price_ios;

    /// <summary>How many gems lie in the heap that the shop shows for it.</summary>
    public int icon;

    /// <summary>Web addresses: of the banner's picture, and of a page about the product.</summary>
    [TextOf(TEXT_GROUP_INDEX.PURCHASE)] public int banner, url;

    [Names(typeof(MASTER_VDX_DEFINE_PURCHASE), "TYPE_")] public int type;

    /// <summary>The paid gems that it brings, and the free ones on top.</summary>
    public int param1, param2;

    /// <summary>What comes with it.</summary>
    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward_id;

    public bool IsLimited => type == (int)MASTER_VDX_DEFINE_PURCHASE.TYPE_BITMONEY_ONCE;

    public bool IsOnSale() => IsOnSale(ServerDateTime.Now());

    public bool IsOnSale(DateTime now)
    {
        if (now.Ticks < start || now.Ticks > end) return false;
        int days = (now - ServerDateTime.FromUnixTimeTicks(start)).Days;
        return every == 0 ? days == 0 : days % every == 0;
    }

    public bool IsBmItem() =>
        (MASTER_VDX_DEFINE_PURCHASE)type is MASTER_VDX_DEFINE_PURCHASE.TYPE_BITMONEY or MASTER_VDX_DEFINE_PURCHASE.TYPE_BITMONEY_ONCE;
    public string Banner() => $"Banner/{banner}";
    public bool HasBonusItem() => reward_id != 0;

    internal string? IdIn(char store) => store switch
    {
        'i' => id_ios,
        'a' => id_aos,
        'k' => id_kos,
        'h' => id_hos,
        _ => null,
    };
}
