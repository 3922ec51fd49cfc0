using System.Reactive;
using Network.WebSocket;

namespace Vandrix;

/// <summary>The rewards that players get at the place of an event.</summary>
public sealed class KyMasterDataRewardGps : MasterTable<KyMasterDataRewardGps, KyMasterDataRewardGpsList>
{
    public static KyMasterDataRewardGpsRecord? GetRecordById(int id) => Rows.GetRecordById(id);

    /// <summary>Those of the moment at which the caller walks over them.</summary>
    public static IEnumerable<KyMasterDataRewardGpsRecord> GetAvailableRecords() => Rows.GetAvalilables();

    /// <summary>One for each id; null where there is none.</summary>
    public static IEnumerable<KyMasterDataRewardGpsRecord?> GetRecordsByIds(IEnumerable<int> ids) =>
        ids.Select(static id => GetRecordById(id));

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Reward_Gps";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataRewardGpsList : MasterList<KyMasterDataRewardGpsRecord>
{
    private readonly RowIndex<long, KyMasterDataRewardGpsRecord> m_byId = new(static row => row.id);

    public KyMasterDataRewardGpsRecord? GetRecordById(long id) => m_byId.Find(recordList, id);
    public IEnumerable<KyMasterDataRewardGpsRecord> GetAvalilables() => recordList.Where(static row => row.IsAvailable());

    /// <summary>Takes rows for equal that give the same for the same event.</summary>
    public sealed class RewardGpsRecordComparer : IEqualityComparer<KyMasterDataRewardGpsRecord>
    {
        public bool Equals(KyMasterDataRewardGpsRecord? x, KyMasterDataRewardGpsRecord? y) =>
            x is not null && y is not null && x.group_id == y.group_id && x.reward_id == y.reward_id;

        public int GetHashCode(KyMasterDataRewardGpsRecord? obj) => obj is null ? 0 : obj.group_id ^ obj.reward_id;
    }
}

public sealed class KyMasterDataRewardGpsRecord : MasterRecord
{
    [Id] public int id;

    /// <summary>The event.</summary>
    public int group_id;

    [Date] public long start_date, end_date;
    [TextOf(TEXT_GROUP_INDEX.REWARD)] public int description;

    /// <summary>Web addresses: of the banner's picture, and of the page that it opens.</summary>
    [TextOf(TEXT_GROUP_INDEX.REWARD)] public int banner_img, banner_url;

    /// <summary>The place, in degrees. The server compares it with the player's.</summary>
    [Between(-90, 90)] public float lat;
    [Between(-180, 180)] public float lng;

    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward_id;

    public int Id => id;
    public int GroupId => group_id;
    public DateTime BeginDate => ServerDateTime.FromUnixTimeTicks(start_date);
    public DateTime EndDate => ServerDateTime.FromUnixTimeTicks(end_date);
    public int DescriptionKey => description;
    public int BannerImgKey => banner_img;
    public int BannerUrlKey => banner_url;
    public float Latitude => lat;
    public float Longitude => lng;
    public int RewardId => reward_id;

    /// <summary>Neither end belongs to the event.</summary>
    public bool IsAvailable() => ServerDateTime.Now() is var now && BeginDate < now && now < EndDate;
}
