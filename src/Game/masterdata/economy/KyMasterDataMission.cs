using System.Reactive;
using Network.WebSocket;

namespace Vandrix;

/// <summary>The missions of players and of guilds.</summary>
public sealed class KyMasterDataMission : MasterTable<KyMasterDataMission, KyMasterDataMissionList>
{
    /// <summary>A mission that runs for so many years shows no end.</summary>
    public static readonly int HIDE_LIMITE_DATE_YEAR = 100;

    public static KyMasterDataMissionRecord? GetRecordById(int aId) => Rows.GetRecordById(aId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Mission";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataMissionList : MasterList<KyMasterDataMissionRecord>
{
    private readonly RowIndex<int, KyMasterDataMissionRecord> m_byId = new(static row => row.id);

    public KyMasterDataMissionRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
}

public sealed class KyMasterDataMissionRecord : MasterRecord
{
    [Id] public int id;
    [Names("10 event, 20 tutorial, 30 daily, 40 weekly, 50 random")] public int type;

    /// <summary>Missions with more stand higher.</summary>
    public int sort_order_dec;

    [Date] public long start_day, end_day;

    /// <summary>Days from the beginning of one term to that of the next; 0 when there is only one.</summary>
    public int rotation_day;

    [Names(typeof(MASTER_MISSION_ID), "CONDITION_")] public int condition_type;
    public int condition_param;
    [Names(typeof(MASTER_MISSION_ID), "TYPE_")] public int mission_type;
    [Names(typeof(MASTER_MISSION_ID), "SUM_")] public int mission_sum;
    [TextOf(TEXT_GROUP_INDEX.MISSION)] public int title_id;

    /// <summary>For a debugger.</summary>
    public string text_title = "";

    [TextOf(TEXT_GROUP_INDEX.MISSION)] public int info_id;

    /// <summary>For a debugger.</summary>
    public string text_info = "";

    /// <summary>Read by nobody.</summary>
    public string start_banner = "", finish_banner = "", icon = "";

    /// <summary>The banner, and the page that it opens.</summary>
    [TextOf(TEXT_GROUP_INDEX.INFOMATION)] public int banner, url;

    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward00;

    /// <summary>The length of each term, and its unit.</summary>
    [Names("10 none, 20 day, 30 hour")] public int limit_type;
    public int limit_param;

    /// <summary>How much there is to do.</summary>
    public int param0;

    /// <summary>The hero or card that the description names.</summary>
    public int param1;

    /// <summary>Players see how far they are.</summary>
    [Flag] public int count;
    [Names(typeof(MASTER_MISSION_ID), "REGION_")] public int region;

    public string PathBanner => MissionTexts.Banner(banner);
    public string PathWebBanner => MissionTexts.WebBanner(banner);
    public string URL => MissionTexts.Url(url);
    public MASTER_MISSION_ID Type => (MASTER_MISSION_ID)type;
    public bool IsShowCount => count != 0;

    /// <summary>The term in which the player accepted the mission; twice <see cref="DateTime.MinValue"/> when there was none.</summary>
    /// <param name="aAcceptDate">in Unix seconds</param>
    public (DateTime start, DateTime end) Term(int aAcceptDate)
    {
        DateTime first = ServerDateTime.FromUnixTimeTicks(start_day);
        DateTime last = ServerDateTime.FromUnixTimeTicks(end_day);
        DateTime accept = ServerDateTime.FromUnixTime(aAcceptDate);
        if (rotation_day <= 0 || limit_type == (int)MASTER_MISSION_ID.LIMIT_NONE) return (first, last);
        DateTime latest = accept < last ? accept : last;
        if (latest < first) return default;
        // Terms are equally long, so the newest one that has begun is also the last to end.
        DateTime start = first.AddDays((latest - first).Days / rotation_day * rotation_day);
        DateTime end = limit_type == (int)MASTER_MISSION_ID.LIMIT_TYPE_HOUR ? start.AddHours(limit_param) : start.AddDays(limit_param);
        return accept < end ? (start, end) : default;
    }

    public string GetTitleTextAsGuildShortName(string? guildShortName) =>
        this.text_title().Replace(
            "%param", string.IsNullOrEmpty(guildShortName) ? "--" : guildShortName.ApplyNgword(), StringComparison.Ordinal);

    public string GetInfoText() =>
        MissionTexts.Fill(this.text_info(), param0, param1).Replace("%limit", $"{limit_param}", StringComparison.Ordinal);
    public int GetRewardId() => reward00;
    public int GetRewardIdByIndex(int aIndex) => reward00;
}

public static class KyMasterDataMission_Extensions
{
    public static string text_title(this KyMasterDataMissionRecord record) => MissionTexts.Text(record.title_id);
    public static string text_info(this KyMasterDataMissionRecord record) => MissionTexts.Text(record.info_id);
}
