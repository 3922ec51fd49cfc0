/*
 * Holds the chat stamps as rows parsed from json, found by id through the list's index or given
 * out all together. A row also builds the path of its own picture.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>The stamps of the lounges' chat.</summary>
public sealed class KyMasterDataLoungeStamp : MasterTable<KyMasterDataLoungeStamp, KyMasterDataLoungeStampList>
{
    /// <summary>
    /// The number is matched against the row's id; the result can be null, so check it before
    /// asking for Path.
    /// </summary>
    public KyMasterDataLoungeStampRecord? GetRecordById(int aStampRewardId) => Rows.Find(aStampRewardId);
    public List<KyMasterDataLoungeStampRecord> GetAllRecord() => Rows.recordList;

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Lounge_Stamp";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataLoungeStampList : MasterList<KyMasterDataLoungeStampRecord>
{
    private readonly RowIndex<int, KyMasterDataLoungeStampRecord> m_byId = new(static row => row.id);

    public KyMasterDataLoungeStampRecord? Find(int id) => m_byId.Find(recordList, id);
}

public sealed class KyMasterDataLoungeStampRecord : MasterRecord
{
    [Id] public int id;
    [Asset("Lounge/Stamp/{file_name}")] public string file_name = "";

    /// <summary>What the stamp says, in a few words.</summary>
    [TextOf(TEXT_GROUP_INDEX.LOBBY)] public int message_text_id;

    /// <summary>
    /// Repeats the folder of the Asset pattern on file_name; change both together, or the path and
    /// the declared asset no longer agree.
    /// </summary>
    public string Path() => Sbt.i + "Lounge/Stamp/" + file_name;
}
