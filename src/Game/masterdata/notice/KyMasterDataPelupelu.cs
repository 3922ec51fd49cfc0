using System.Reactive;
using Network.WebSocket;

namespace Vandrix;

/// <summary>News of the video service.</summary>
public sealed class KyMasterDataPelupelu : MasterTable<KyMasterDataPelupelu, KyMasterDataPelupeluList>
{
    /// <summary>What is valid now, by priority; null while nobody can know.</summary>
    public static List<KyMasterDataPelupeluRecord>? GetValidRecords()
    {
        if (!IsValid || Instance.m_masterData == null) return null;
        DateTime now = ServerDateTime.Now();
        return [.. Rows.recordList.Where(row => row.BetweenDate(now)).OrderBy(static row => row.priority)];
    }

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Pelupelu";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataPelupeluList : MasterList<KyMasterDataPelupeluRecord>;

public sealed class KyMasterDataPelupeluRecord : MasterRecord
{
    [Id] public int id;

    /// <summary>Read by nobody.</summary>
    [Names(typeof(MASTER_INFOMATION_ID), "AREA_")] public int area = (int)MASTER_INFOMATION_ID.AREA_ALL;

    /// <summary>Read by nobody.</summary>
    [Names(typeof(MASTER_INFOMATION_ID), "LANG_")] public int language = (int)MASTER_INFOMATION_ID.LANG_ALL;

    /// <summary>The first moment of the news, and the first one without them.</summary>
    [Date] public long start, end;

    [TextOf(TEXT_GROUP_INDEX.INFOMATION)] public int text;

    /// <summary>Read by nobody.</summary>
    public string url = "";

    /// <summary>Lower ones come first.</summary>
    public int priority;

    public DateTime StartDate => ServerDateTime.FromUnixTimeTicks(start);
    public DateTime EndDate => ServerDateTime.FromUnixTimeTicks(end);
    public string Text => BannerRules.Text(text);

    public bool BetweenDate(DateTime t) => BannerRules.IsBetween(start, end, t);
}
