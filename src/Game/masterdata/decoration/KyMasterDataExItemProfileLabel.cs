/*
 * Looks up profile labels by id or returns all of them. The static methods go to Rows, whose index
 * finds a record in recordList. A label knows only its smaller category, so the way to its group
 * leads through KyMasterDataExItemProfileLabelM.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>Short texts that players describe themselves with.</summary>
public sealed class KyMasterDataExItemProfileLabel : MasterTable<KyMasterDataExItemProfileLabel, KyMasterDataExItemProfileLabelList>
{
    public static KyMasterDataExItemProfileLabelRecord? GetById(int id) => Rows.Find(id);
    /// <summary>
    /// The table's own list and not a copy, so a caller who sorts or filters it in place changes it
    /// for everyone.
    /// </summary>
    public static List<KyMasterDataExItemProfileLabelRecord> GetList() => Rows.recordList;

    protected override string _getMasterDataName() => "MasterData/vdx_Param_ExItem_ProfileLabel";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataExItemProfileLabelList : MasterList<KyMasterDataExItemProfileLabelRecord>
{
    private readonly RowIndex<int, KyMasterDataExItemProfileLabelRecord> m_byId = new(static row => row.id);

    public KyMasterDataExItemProfileLabelRecord? Find(int id) => m_byId.Find(recordList, id);
}

public sealed class KyMasterDataExItemProfileLabelRecord : MasterRecord
{
    [Id] public int id;

    /// <summary>"init": everybody has the label. All others must receive it.</summary>
    [Names(typeof(MASTER_EXITEM_ID), "PROFILE_LABEL_DIST_")] public int dist_type = (int)MASTER_EXITEM_ID.PROFILE_LABEL_DIST_INIT;

    /// <summary>
    /// An id for KyMasterDataExItemProfileLabelM.GetById; the category_l of that row is the id of
    /// the group.
    /// </summary>
    [RowOf(typeof(KyMasterDataExItemProfileLabelMRecord))] public int category_m;
    [TextOf(TEXT_GROUP_INDEX.EXITEM)] public int text_id;
}
