/*
 * Reads the guild emblems from JSON and hands them out by id or as the list of those not hidden.
 * The static methods of the table go to Rows, the list class, which keeps the index by id and the
 * filtered list. The record turns its bare file names into paths below one folder.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>The emblems of guilds. Each has three tinted layers.</summary>
public sealed class KyMasterDataExItemGuildIcon : MasterTable<KyMasterDataExItemGuildIcon, KyMasterDataExItemGuildIconList>
{
    public static KyMasterDataExItemGuildIconRecord? GetRecordById(int aId) => Rows.GetRecordById(aId);

    /// <summary>What guilds can choose.</summary>
    public static List<KyMasterDataExItemGuildIconRecord> GetAvailableRecordList() => Rows.Available;

    protected override string _getMasterDataName() => "MasterData/vdx_Param_ExItem_GuildIcon";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataExItemGuildIconList : MasterList<KyMasterDataExItemGuildIconRecord>
{
    private readonly RowIndex<int, KyMasterDataExItemGuildIconRecord> m_byId = new(static row => row.id);
    private List<KyMasterDataExItemGuildIconRecord>? m_availableRecordList;

    /// <summary>
    /// Filtered at the first call and then kept: later changes to recordList do not show, and
    /// callers share one List that they must not change. Hidden rows are missing here, but
    /// GetRecordById searches all rows and still finds them.
    /// </summary>
    internal List<KyMasterDataExItemGuildIconRecord> Available => m_availableRecordList ??= recordList.FindAll(static row => row.hide < 1);

    public KyMasterDataExItemGuildIconRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
}

public sealed class KyMasterDataExItemGuildIconRecord : MasterRecord
{
    /// <summary>
    /// RankFilePath writes the rank with at least three digits, so 7 gives
    /// Guild/Icon/GuildIconRank007.
    /// </summary>
    public const string GUILD_ICON_PATH = "Guild/Icon/", RANK_FILE_NAME = "GuildIconRank";

    [Id] public int id;
    [Asset("Guild/Icon/{base_file}")] public string base_file = "";
    public Color base_color = Color.White;
    [Asset("Guild/Icon/{pict_file}")] public string pict_file = "";
    public Color pict_color = Color.White;
    [Asset("Guild/Icon/{frame_file}")] public string frame_file = "";
    public Color frame_color = Color.White;

    /// <summary>Guilds keep the emblem, but cannot choose it.</summary>
    [Flag] public int hide;

    /// <summary>
    /// An empty base_file gives the folder alone, not an empty path.
    /// </summary>
    public string BaseFilePath() => GUILD_ICON_PATH + base_file;
    public string PictFilePath() => GUILD_ICON_PATH + pict_file;
    public string FrameFilePath() => GUILD_ICON_PATH + frame_file;

    /// <summary>The badge on top, the same for all emblems.</summary>
    public string RankFilePath(int rank) => $"{GUILD_ICON_PATH}{RANK_FILE_NAME}{rank:000}";
}
