using System.Reactive;
using Network.WebSocket;

namespace Vandrix;

/// <summary>Banners that have one place on one screen. The server sends them.</summary>
public sealed class KyMasterDataFixBanner : MasterTable<KyMasterDataFixBanner, KyMasterDataFixBannerList>
{
    /// <summary>What the place shows now, by priority.</summary>
    public List<KyMasterDataFixBannerRecord> GetVisibleRecords(MASTER_INFOMATION_ID placeID)
    {
        DateTime now = ServerDateTime.Now();
        return [.. Rows.recordList.Where(row => row.PlaceID == placeID && row.IsVisible(now)).OrderBy(static row => row.priority)];
    }

    /// <summary>The first of them for players of this rank.</summary>
    public KyMasterDataFixBannerRecord? GetSingleRecordByRank(MASTER_INFOMATION_ID placeID, int userRank) =>
        GetVisibleRecords(placeID).Find(row => row.IsInRank(userRank));

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Fix_Banner";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataFixBannerList : MasterList<KyMasterDataFixBannerRecord>;

public sealed class KyMasterDataFixBannerRecord : MasterRecord
{
    [Id] public int id;
    [Names(typeof(MASTER_INFOMATION_ID), "FIX_BANNER_")] public int place;
    [Names(typeof(MASTER_INFOMATION_ID), "AREA_")] public int area = (int)MASTER_INFOMATION_ID.AREA_ALL;

    /// <summary>Read by nobody.</summary>
    [Names(typeof(MASTER_INFOMATION_ID), "LANG_")] public int language = (int)MASTER_INFOMATION_ID.LANG_ALL;

    /// <summary>The battle ranks of the players who see the banner.</summary>
    public int rank_min, rank_max;

    /// <summary>The first moment of the banner, and the first one without it.</summary>
    [Date] public long start, end;

    /// <summary>Read by nobody.</summary>
    public int every, for_apple;

    /// <summary>The text is the picture's name or address.</summary>
    [TextOf(TEXT_GROUP_INDEX.INFOMATION)] public int image;
    [Names(typeof(MASTER_INFOMATION_ID), "LINK_")] public int link_type;

    /// <summary>The address, or the name of a minigame.</summary>
    [TextOf(TEXT_GROUP_INDEX.INFOMATION)] public int url_link;

    [TextOf(TEXT_GROUP_INDEX.INFOMATION)] public int info_text;

    /// <summary>Lower ones come first.</summary>
    public float priority;

    public DateTime StartDate => ServerDateTime.FromUnixTimeTicks(start);
    public DateTime EndDate => ServerDateTime.FromUnixTimeTicks(end);
    public string ImagePath => "Banner/" + KyMasterDataText.GetText(TEXT_GROUP_INDEX.INFOMATION, image);
    public string WebImagePath => BannerRules.WebImage(image);
    public MASTER_INFOMATION_ID LinkType => (MASTER_INFOMATION_ID)link_type;
    public string URL => BannerRules.Text(url_link);
    public MASTER_INFOMATION_ID PlaceID => (MASTER_INFOMATION_ID)place;
    public int RankMin => rank_min;
    public int RankMax => rank_max;
    public string InfoText => BannerRules.Text(info_text);

    public bool BetweenDate(DateTime t) => BannerRules.IsBetween(start, end, t);
    public bool IsTargetArea() => BannerRules.IsTargetArea(area);
    public bool IsVisible(DateTime t) => BetweenDate(t) && IsTargetArea();
    public bool IsInRank(int userRank) => rank_min <= userRank && userRank <= rank_max;
}
