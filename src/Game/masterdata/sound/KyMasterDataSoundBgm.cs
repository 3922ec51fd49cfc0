using System.Reactive;

namespace Vandrix;

/// <summary>The music.</summary>
public sealed class KyMasterDataSoundBgm : MasterTable<KyMasterDataSoundBgm, KyMasterDataSoundBgmList>
{
    public static KyMasterDataSoundBgmRecord? GetById(int aId) => Rows.Find(aId);
    public static KyMasterDataSoundBgmRecord? GetByFileName(string name) => Rows.Find(name);

    /// <summary>What players can choose for a lounge. Each walk over it reads the table anew.</summary>
    public static IEnumerable<KyMasterDataSoundBgmRecord> GetListForLounge()
    {
        foreach (KyMasterDataSoundBgmRecord row in Rows.recordList.Where(static row => row.use_lounge)
            .OrderBy(static row => row.display_order)
            .ThenBy(static row => row.id))
            yield return row;
    }

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Sound_Bgm";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataSoundBgmList : MasterList<KyMasterDataSoundBgmRecord>
{
    private readonly RowIndex<int, KyMasterDataSoundBgmRecord> m_byId = new(static row => row.id);
    private readonly RowIndex<string, KyMasterDataSoundBgmRecord> m_byFile = new(static row => row.bgm_file);

    public KyMasterDataSoundBgmRecord? Find(int id) => m_byId.Find(recordList, id);
    public KyMasterDataSoundBgmRecord? Find(string file) => m_byFile.Find(recordList, file);
}

public sealed class KyMasterDataSoundBgmRecord : MasterRecord
{
    /// <summary>Battles play piece 90 when no other may be heard.</summary>
    [Id, Names(typeof(MASTER_SOUND_ID), "BGM_"), Needed(90)] public int id;
    [Asset("BGM/{bgm_file}|BGM/{bgm_file}_loop")] public string bgm_file = "";
    public string image_file = "";
    [TextOf(TEXT_GROUP_INDEX.SOUND)] public int title_key;

    /// <summary>For lists that show the id as well.</summary>
    public string title = "";

    [TextOf(TEXT_GROUP_INDEX.SOUND)] public int artist_key;
    public string info = "";
    public bool is_original;

    /// <summary>Where the piece stands in the list for lounges, and whether it does.</summary>
    public int display_order;
    public bool use_lounge;

    /// <summary>Whoever streams the game may let others hear the piece.</summary>
    public bool use_distributor;

    /// <summary>Battles show the hero's name with the piece.</summary>
    public bool disp_name;

    /// <summary>The photo that battles show with the piece, if it is not the hero's own.</summary>
    public string direct_resfile = "";
}
