using System.Reactive;
using Network.WebSocket;

namespace Vandrix;

/// <summary>The missions that each player is given for a day.</summary>
public sealed class KyMasterDataRandomMission : MasterTable<KyMasterDataRandomMission, KyMasterDataRandomMissionList>
{
    public static KyMasterDataRandomMissionRecord? GetRecordById(int aId) => Rows.GetRecordById(aId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Random_Mission";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataRandomMissionList : MasterList<KyMasterDataRandomMissionRecord>
{
    private readonly RowIndex<int, KyMasterDataRandomMissionRecord> m_byId = new(static row => row.id);

    public KyMasterDataRandomMissionRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
}

public sealed class KyMasterDataRandomMissionRecord : MasterRecord
{
    [Id] public int id;
    [Date] public long start_day, end_day;
    [Names(typeof(MASTER_MISSION_ID), "TYPE_")] public int mission_type;

    /// <summary>Missions with more stand higher.</summary>
    public int sort_order_dec;

    [TextOf(TEXT_GROUP_INDEX.MISSION)] public int title_id;

    /// <summary>For a debugger.</summary>
    public string text_title = "";

    [TextOf(TEXT_GROUP_INDEX.MISSION)] public int info_id;

    /// <summary>For a debugger.</summary>
    public string text_info = "";

    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward00;

    /// <summary>How much there is to do.</summary>
    public int param0;

    /// <summary>The hero or card that the description names.</summary>
    public int param1;

    /// <summary>Players see how far they are.</summary>
    [Flag] public int count;

    public MASTER_MISSION_ID Type => MASTER_MISSION_ID.TYPE_DAILY;
    public bool IsShowCount => count != 0;

    /// <summary>The present day, which begins at the time of day at which the mission was first given out.</summary>
    public (DateTime start, DateTime end) Term(int aAcceptDate)
    {
        DateTime first = ServerDateTime.FromUnixTimeTicks(start_day), start = first.AddDays((ServerDateTime.Now() - first).Days);
        return (start, start.AddDays(1));
    }

    public string GetInfoText() => MissionTexts.Fill(this.text_info(), param0, param1);
    public int GetRewardId() => reward00;
}

public static class KyMasterDataRandomMissionRecord_Extensions
{
    public static string text_title(this KyMasterDataRandomMissionRecord record) => MissionTexts.Text(record.title_id);
    public static string text_info(this KyMasterDataRandomMissionRecord record) => MissionTexts.Text(record.info_id);
}
