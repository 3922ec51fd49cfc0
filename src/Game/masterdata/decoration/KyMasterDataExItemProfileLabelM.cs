/*
 * Joins the profile labels to their groups, as the middle one of three tables. The category_m of a
 * label is looked up here with GetById, and the category_l found there is then looked up in
 * KyMasterDataExItemProfileLabelL.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>Which group of profile labels each of the smaller categories belongs to.</summary>
public sealed class KyMasterDataExItemProfileLabelM : MasterTable<KyMasterDataExItemProfileLabelM, KyMasterDataExItemProfileLabelMList>
{
    public static KyMasterDataExItemProfileLabelMRecord? GetById(int id) => Rows.Find(id);
    public static List<KyMasterDataExItemProfileLabelMRecord> GetList() => Rows.recordList;

    protected override string _getMasterDataName() => "MasterData/vdx_Param_ExItem_ProfileLabel_M";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataExItemProfileLabelMList : MasterList<KyMasterDataExItemProfileLabelMRecord>
{
    private readonly RowIndex<int, KyMasterDataExItemProfileLabelMRecord> m_byId = new(static row => row.id);

    public KyMasterDataExItemProfileLabelMRecord? Find(int id) => m_byId.Find(recordList, id);
}

public sealed class KyMasterDataExItemProfileLabelMRecord : MasterRecord
{
    [Id, Names(typeof(MASTER_EXITEM_ID), "PROFILE_LABEL_TYPE_M_")] public int id;
    /// <summary>
    /// To gather a group's labels, take the rows with its id here, then the labels whose category_m
    /// is the id of one of them.
    /// </summary>
    [RowOf(typeof(KyMasterDataExItemProfileLabelLRecord))] public int category_l;
}
