/*
 * Holds the missions shared by all players and turns their stored numbers into what a screen
 * shows. A lookup by id goes from the table through its list to an index. The record then passes
 * its text numbers to MissionTexts for banners, page address and description, and formats its end
 * through ServerDateTime.
 */
using System.Reactive;
using Network.WebSocket;

namespace Vandrix;

/// <summary>The missions that all players work on together.</summary>
public sealed class KyMasterDataMissionForAll : MasterTable<KyMasterDataMissionForAll, KyMasterDataMissionForAllList>
{
    public static KyMasterDataMissionForAllRecord? GetRecordById(int aId) => Rows.GetRecordById(aId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Mission_For_All";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataMissionForAllList : MasterList<KyMasterDataMissionForAllRecord>
{
    private readonly RowIndex<int, KyMasterDataMissionForAllRecord> m_byId = new(static row => row.id);

    public KyMasterDataMissionForAllRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
}

public sealed class KyMasterDataMissionForAllRecord : MasterRecord
{
    [Id] public int id;
    [Names("10 event, 20 tutorial, 30 daily, 40 weekly, 50 random")] public int type;

    /// <summary>Missions with more stand higher.</summary>
    public int sort_order_dec;

    /// <summary>
    /// TimeLimit converts end_day with FromUnixTimeTicks before formatting it, so the raw number is
    /// not ready for display.
    /// </summary>
    [Date] public long start_day, end_day;
    [Names(typeof(MASTER_MISSION_ID), "TYPE_")] public int mission_type;
    [TextOf(TEXT_GROUP_INDEX.MISSION)] public int title_id;

    /// <summary>For a debugger.</summary>
    public string text_title = "";

    [TextOf(TEXT_GROUP_INDEX.MISSION)] public int info_id;

    /// <summary>For a debugger.</summary>
    public string text_info = "";

    /// <summary>Read by nobody.</summary>
    public string icon = "";

    /// <summary>The banner, and the page that it opens.</summary>
    [TextOf(TEXT_GROUP_INDEX.INFOMATION)] public int banner, url;

    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward00;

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
    /// <summary>
    /// Comes from type, not from mission_type, whose names carry the TYPE_ prefix. The cast does
    /// not check the number, so one without a name in the enum passes through unchanged.
    /// </summary>
    public MASTER_MISSION_ID Type => (MASTER_MISSION_ID)type;
    public bool IsShowCount => count != 0;

    /// <summary>
    /// The parentheses matter: text_info() is the extension method that looks up info_id, while
    /// text_info alone is the string field. Fill then receives that text with param0 and param1.
    /// </summary>
    public string GetInfoText() => MissionTexts.Fill(this.text_info(), param0, param1);
    public int GetRewardId() => reward00;

    /// <summary>When it ends.</summary>
    public string TimeLimit() => ServerDateTime.DateFormat(ServerDateTime.FromUnixTimeTicks(end_day));
}

/// <summary>
/// These methods share their names with string fields of the record. A call with parentheses
/// reaches the method because a string field cannot be invoked; inside the record it also needs the
/// explicit this.
/// </summary>
public static class KyMasterDataMissionForAllRecord_Extensions
{
    public static string text_title(this KyMasterDataMissionForAllRecord record) => MissionTexts.Text(record.title_id);
    public static string text_info(this KyMasterDataMissionForAllRecord record) => MissionTexts.Text(record.info_id);
}
