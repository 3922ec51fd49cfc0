using System.Reactive;
using Network.WebSocket;

namespace Vandrix;

/// <summary>Banners of the lobby. The server sends them.</summary>
public sealed class KyMasterDataLoungeBanner : MasterTable<KyMasterDataLoungeBanner, KyMasterDataLoungeBannerList>
{
    /// <summary>What is shown now, by priority.</summary>
    public List<KyMasterDataLoungeBannerRecord> GetVisibleRecords()
    {
        DateTime now = ServerDateTime.Now();
        return [.. Rows.recordList.Where(row => row.BetweenDate(ref now)).OrderBy(static row => row.priority)];
    }

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Lounge_Banner";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataLoungeBannerList : MasterList<KyMasterDataLoungeBannerRecord>;

public sealed class KyMasterDataLoungeBannerRecord : MasterRecord
{
    [Id] public int id;

    /// <summary>The first moment of the banner, and the first one without it.</summary>
    [Date] public long start, end;

    /// <summary>The text is the picture's address.</summary>
    [TextOf(TEXT_GROUP_INDEX.INFOMATION)] public int image;

    /// <summary>Lower ones come first.</summary>
    public float priority;

    public DateTime StartDate => ServerDateTime.FromUnixTimeTicks(start);
    public DateTime EndDate => ServerDateTime.FromUnixTimeTicks(end);
    public string WebImagePath => BannerRules.WebImage(image);

    public bool BetweenDate(ref DateTime t) => BannerRules.IsBetween(start, end, t);
}
