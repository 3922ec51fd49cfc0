/*
 * Holds the lounge attributes as rows parsed from json and hands them out whole or singly by id. A
 * lookup goes from the table to its list, which asks an index keyed on the row's id. Rows meant
 * only for searching are not filtered out, so callers that set up a lounge must check IsFilterOnly
 * themselves.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>What lounges can be about.</summary>
public sealed class KyMasterDataLoungeAttr : MasterTable<KyMasterDataLoungeAttr, KyMasterDataLoungeAttrList>
{
    public static List<KyMasterDataLoungeAttrRecord> GetList() => Rows.recordList;
    public static KyMasterDataLoungeAttrRecord? GetById(int id) => Rows.Find(id);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Lounge_Attr";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataLoungeAttrList : MasterList<KyMasterDataLoungeAttrRecord>
{
    private readonly RowIndex<int, KyMasterDataLoungeAttrRecord> m_byId = new(static row => row.id);

    public KyMasterDataLoungeAttrRecord? Find(int id) => m_byId.Find(recordList, id);
}

public sealed class KyMasterDataLoungeAttrRecord : MasterRecord
{
    [Id] public int id;

    /// <summary>Only for searching: no lounge can be about it.</summary>
    [Flag] public int filter_only;

    [TextOf(TEXT_GROUP_INDEX.MAIN)] public int label_text_id;

    /// <summary>
    /// Exactly 1 counts; 0 and other numbers give false.
    /// </summary>
    public bool IsFilterOnly => filter_only == 1;
}
