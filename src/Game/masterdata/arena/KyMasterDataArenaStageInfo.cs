using System.Reactive;
using Network.WebSocket;

namespace Vandrix;

/// <summary>The stages that battles are fought on.</summary>
public sealed class KyMasterDataArenaStageInfo : MasterTable<KyMasterDataArenaStageInfo, KyMasterDataArenaStageInfoList>
{
    /// <summary>Banners for a stage drawn by chance, for three and for two players a team.</summary>
    public const string RANDOM_STAGE_IMAGE_PATH = "Banner/banner_st_00", RANDOM_STAGE_IMAGE_PATH2 = "Banner/banner_st_random2";

    public static KyMasterDataArenaStageInfoRecord? GetRecordById(int aId) => Rows.GetRecordById(aId);
    public static KyMasterDataArenaStageInfoRecord? GetById(int aId) => Rows.GetRecordById(aId);
    public static bool Is2on2Stage(int id) => GetById(id) is { team_members: 2 };

    /// <summary>One of the stages for teams of this size that everybody can choose now.</summary>
    public static KyMasterDataArenaStageInfoRecord? GetRecordByRandom(int teamMembers)
    {
        DateTime now = ServerDateTime.Now();
        KyMasterDataArenaStageInfoRecord? drawn = null;
        int candidates = 0;
        foreach (KyMasterDataArenaStageInfoRecord row in Rows.recordList)
            if (row.random_flg == 1 && row.team_members == teamMembers && IsOpen(row, now) && Randoms.Range(0, ++candidates) == 0)
                drawn = row;
        return drawn;
    }

    /// <summary>Both ends belong to the row's window of time.</summary>
    public static bool isDateSpan(KyMasterDataArenaStageInfoRecord stage, DateTime now) =>
        stage.custom_startdt <= now.Ticks && now.Ticks <= stage.custom_enddt;

    public List<KyMasterDataArenaStageInfoRecord> GetRecordList() => Rows.recordList;

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Arena_Stage_Info";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);

    /// <summary>Whether everybody can choose the stage for a custom room.</summary>
    public static bool IsOpen(KyMasterDataArenaStageInfoRecord row, DateTime now) => (MASTER_ARENA_ID)row.custom_flg switch
    {
        MASTER_ARENA_ID.STAGE_LIST_SHOW => true,
        MASTER_ARENA_ID.STAGE_LIST_DATETIME => isDateSpan(row, now),
        _ => false,
    };
}

public sealed class KyMasterDataArenaStageInfoList : MasterList<KyMasterDataArenaStageInfoRecord>
{
    private readonly RowIndex<int, KyMasterDataArenaStageInfoRecord> m_byId = new(static row => row.id);

    public KyMasterDataArenaStageInfoRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
}

public sealed class KyMasterDataArenaStageInfoRecord : MasterRecord
{
    [Id, Names(typeof(MASTER_ARENA_ID), "STAGE_CAP_"), Asset("Banner/banner_st_{id:00}")] public int id;
    [TextOf(TEXT_GROUP_INDEX.ARENATEXT)] public int name_id;

    /// <summary>For a debugger.</summary>
    public string name = "";

    /// <summary>The stage's scene.</summary>
    [Asset("Scenes/Stage/{file}")] public string file = "";

    [TextOf(TEXT_GROUP_INDEX.ARENATEXT)] public int info_id;

    /// <summary>For a debugger.</summary>
    public string info = "";

    /// <summary>Whether chance may draw the stage.</summary>
    [Flag] public int random_flg;

    /// <summary>Who can choose the stage for a custom battle.</summary>
    [Names("0 hide, 1 show, 2 admin, 3 datetime")] public int custom_flg;

    /// <summary>When "datetime" shows the stage.</summary>
    [Date] public long custom_startdt, custom_enddt;

    [Between(2, 3)] public int team_members = 3;

    /// <summary>How the teams are shown before a battle.</summary>
    [Names(typeof(MASTER_ARENA_ID), "CAMERA_TYPE_")] public int camera_id;

    public string Banner => $"Banner/banner_st_{id:D2}";
    public string CameraAnimationNameBlue => $"Camera/ch_cam_anim_gamestart_Blue_{camera_id:D2}";
    public string CameraAnimationNameRed => $"Camera/ch_cam_anim_gamestart_Red_{camera_id:D2}";
    public string CameraEventAnimationName => $"Camera/ch_cam_anim_gamestart_Blue_Event_{camera_id:D2}";
}

public static class KyMasterDataArenaStageInfoRecord_Extensions
{
    public static string name(this KyMasterDataArenaStageInfoRecord record) => Text(record.name_id);
    public static string info(this KyMasterDataArenaStageInfoRecord record) => Text(record.info_id);

    private static string Text(int id) => id == 0 ? "" : KyTextSetter.GetText(TEXT_GROUP_INDEX.ARENATEXT, id).Replace('\r', '\n');
}
