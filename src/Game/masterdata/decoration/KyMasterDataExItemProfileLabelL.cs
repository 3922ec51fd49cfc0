/*
 * Reads the groups of profile labels from JSON and gives them by id or all together. Labels do not
 * point here directly: the category_m of a label leads to a row of
 * KyMasterDataExItemProfileLabelM, and the category_l of that row is an id of this table.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>The groups that players see the profile labels in, in the order of the rows.</summary>
public sealed class KyMasterDataExItemProfileLabelL : MasterTable<KyMasterDataExItemProfileLabelL, KyMasterDataExItemProfileLabelLList>
{
    public static KyMasterDataExItemProfileLabelLRecord? GetById(int id) => Rows.Find(id);
    /// <summary>
    /// Callers get recordList itself, and its order is the order of the groups, so it must not be
    /// sorted in place.
    /// </summary>
    public static List<KyMasterDataExItemProfileLabelLRecord> GetList() => Rows.recordList;

    protected override string _getMasterDataName() => "MasterData/vdx_Param_ExItem_ProfileLabel_L";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataExItemProfileLabelLList : MasterList<KyMasterDataExItemProfileLabelLRecord>
{
    private readonly RowIndex<int, KyMasterDataExItemProfileLabelLRecord> m_byId = new(static row => row.id);

    public KyMasterDataExItemProfileLabelLRecord? Find(int id) => m_byId.Find(recordList, id);
}

public sealed class KyMasterDataExItemProfileLabelLRecord : MasterRecord
{
    [Id, Names(typeof(MASTER_EXITEM_ID), "PROFILE_LABEL_TYPE_L_")] public int id;

    /// <summary>Read by nobody.</summary>
    public int disp_order;

    [TextOf(TEXT_GROUP_INDEX.EXITEM)] public int text_id;

    /// <summary>The group's labels stand close together.</summary>
    [Flag] public int is_one_line;
}
