using System.Reactive;
using Network.WebSocket;

namespace Vandrix;

/// <summary>News. The server sends them.</summary>
public sealed class KyMasterDataInfomation : MasterTable<KyMasterDataInfomation, KyMasterDataInfomationList>
{
    /// <summary>Also news that are not shown now.</summary>
    public KyMasterDataInfomationRecord? GetRecordById(int id) => Rows.Find(id);

    public List<KyMasterDataInfomationRecord> GetVisibleList()
    {
        DateTime now = ServerDateTime.Now();
        return Rows.recordList.FindAll(row => row.IsVisible(now));
    }

    public List<KyMasterDataInfomationRecord> GetVisibleListByCategory(int category)
    {
        DateTime now = ServerDateTime.Now();
        return Rows.recordList.FindAll(row => row.category == category && row.IsVisible(now));
    }

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Infomation";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataInfomationList : MasterList<KyMasterDataInfomationRecord>
{
    private readonly RowIndex<int, KyMasterDataInfomationRecord> m_byId = new(static row => row.id);

    public KyMasterDataInfomationRecord? Find(int id) => m_byId.Find(recordList, id);
}

public sealed class KyMasterDataInfomationRecord : MasterRecord
{
    [Id] public int id;
    [Names(typeof(MASTER_INFOMATION_ID), "AREA_")] public int area = (int)MASTER_INFOMATION_ID.AREA_ALL;

    /// <summary>Read by nobody.</summary>
    [Names(typeof(MASTER_INFOMATION_ID), "LANG_")] public int language = (int)MASTER_INFOMATION_ID.LANG_ALL;

    public Color color = Color.Black;
    [Names(typeof(MASTER_INFOMATION_ID), "CATEGORY_")] public int category;

    /// <summary>The first moment of the news, and the first one without them.</summary>
    [Date] public long start, end;

    /// <summary>7 shows them on one day a week, counted from the start on; 0 and 1 do every day.</summary>
    public int every;

    /// <summary>Read by nobody.</summary>
    public int push, push_start, push_text;

    /// <summary>Read by nobody.</summary>
    public float limit_type;

    /// <summary>Read by nobody.</summary>
    public int for_apple;

    [TextOf(TEXT_GROUP_INDEX.INFOMATION)] public int auther, message, url_image;
    [Names(typeof(MASTER_INFOMATION_ID), "LINK_")] public int link_type;

    /// <summary>The address, or the name of a minigame.</summary>
    [TextOf(TEXT_GROUP_INDEX.INFOMATION)] public int url_link;

    /// <summary>Lower ones come first.</summary>
    public float priority;

    public DateTime StartDate => ServerDateTime.FromUnixTimeTicks(start);
    public DateTime EndDate => ServerDateTime.FromUnixTimeTicks(end);
    public string Auther => BannerRules.Text(auther);
    public string Message => BannerRules.Text(message);
    public string ImagePath => url_image == 0 ? "" : "Banner/" + BannerRules.Text(url_image);
    public string WebImagePath => BannerRules.WebImage(url_image);
    public MASTER_INFOMATION_ID LinkType => (MASTER_INFOMATION_ID)link_type;
    public string URL => BannerRules.Text(url_link);

    public bool BetweenDate(DateTime t) =>
        BannerRules.IsBetween(start, end, t) && (every == 0 || (t.Ticks - start) / TimeSpan.TicksPerDay % every == 0);
    public bool IsTargetArea() => BannerRules.IsTargetArea(area);
    public bool IsVisible(DateTime t) => BetweenDate(t) && IsTargetArea();
}
