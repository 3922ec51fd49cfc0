using System.Reactive;
using Network.WebSocket;

namespace Vandrix;

/// <summary>The banners that take turns on the home screen. The server sends them.</summary>
public sealed class KyMasterDataRotationBanner : MasterTable<KyMasterDataRotationBanner, KyMasterDataRotationBannerList>
{
    /// <summary>What is shown now, by priority.</summary>
    public List<KyMasterDataRotationBannerRecord> GetVisibleRecords()
    {
        DateTime now = ServerDateTime.Now();
        return [.. Rows.recordList.Where(row => row.IsVisible(now)).OrderBy(static row => row.priority)];
    }

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Rotation_Banner";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataRotationBannerList : MasterList<KyMasterDataRotationBannerRecord>;

public sealed class KyMasterDataRotationBannerRecord : MasterRecord
{
    [Id] public int id;
    [Names(typeof(MASTER_INFOMATION_ID), "AREA_")] public int area = (int)MASTER_INFOMATION_ID.AREA_ALL;

    /// <summary>Read by nobody.</summary>
    [Names(typeof(MASTER_INFOMATION_ID), "LANG_")] public int language = (int)MASTER_INFOMATION_ID.LANG_ALL;

    /// <summary>The first moment of the banner, and the first one without it.</summary>
    [Date] public long start, end;

    /// <summary>Read by nobody.</summary>
    public int every, for_apple;

    /// <summary>The text is the picture's name or address.</summary>
    [TextOf(TEXT_GROUP_INDEX.INFOMATION)] public int image;
    [Names(typeof(MASTER_INFOMATION_ID), "LINK_")] public int link_type;

    /// <summary>The address, or the name of a minigame.</summary>
    [TextOf(TEXT_GROUP_INDEX.INFOMATION)] public int url_link;

    /// <summary>Lower ones come first.</summary>
    public float priority;

    public DateTime StartDate => ServerDateTime.FromUnixTimeTicks(start);
    public DateTime EndDate => ServerDateTime.FromUnixTimeTicks(end);
    public string ImagePath => "Banner/" + KyMasterDataText.GetText(TEXT_GROUP_INDEX.INFOMATION, image);
    public string WebImagePath => BannerRules.WebImage(image);
    public MASTER_INFOMATION_ID LinkType => (MASTER_INFOMATION_ID)link_type;
    public string URL => BannerRules.Text(url_link);

    public bool BetweenDate(DateTime t) => BannerRules.IsBetween(start, end, t);
    public bool IsTargetArea() => BannerRules.IsTargetArea(area);
    public bool IsVisible(DateTime t) => BetweenDate(t) && IsTargetArea();
}
