namespace Vandrix;

/// <summary>The songs of the rhythm game.</summary>
public sealed class KyMasterDataDizeZiverMusic : MasterTable<KyMasterDataDizeZiverMusic, KyMasterDataDizeZiverMusicList>
{
    public List<KyMasterDataDizeZiverMusicRecord> GetRecordList() => Rows.recordList;
    public KyMasterDataDizeZiverMusicRecord? GetRecordById(int aId) => Rows.GetRecord(aId);
    public KyMasterDataDizeZiverMusicRecord? GetbyId(int id) => Rows.GetRecord(id);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_DizeZiver_Music";
}

public sealed class KyMasterDataDizeZiverMusicList : MasterList<KyMasterDataDizeZiverMusicRecord>
{
    public KyMasterDataDizeZiverMusicRecord? GetRecord(int id) => recordList.Find(record => record.id == id);
}

public sealed class KyMasterDataDizeZiverMusicRecord : MasterRecord
{
    [Id] public int id;
    [TextOf(TEXT_GROUP_INDEX.LIVE_ARENA)] public int name_key;

    /// <summary>Under which its charts and endings are stored.</summary>
    public string chart_name = "";
    [Asset("MiniGame/DizeZiver/Music_pack/{music_file_name}")] public string music_file_name = "";

    /// <summary>Its difficulties by their names, parted by commas, the easiest first.</summary>
    public string difficult = "";

    public string GetAssetName(string banseName, string difficulty) => $"{banseName}_{chart_name}_{difficulty}";
}
