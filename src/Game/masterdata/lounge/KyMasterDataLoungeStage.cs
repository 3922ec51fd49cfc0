/*
 * Holds the lounge stages as rows parsed from json, to be listed or found by id through the list's
 * index. Nothing is filtered by target_lounge_type here, so whoever offers stages to players has
 * to check it.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>The places where lounges can be.</summary>
public sealed class KyMasterDataLoungeStage : MasterTable<KyMasterDataLoungeStage, KyMasterDataLoungeStageList>
{
    public static List<KyMasterDataLoungeStageRecord> GetList() => Rows.recordList;
    public static KyMasterDataLoungeStageRecord? GetById(int id) => Rows.Find(id);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Lounge_Stage";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataLoungeStageList : MasterList<KyMasterDataLoungeStageRecord>
{
    private readonly RowIndex<int, KyMasterDataLoungeStageRecord> m_byId = new(static row => row.id);

    public KyMasterDataLoungeStageRecord? Find(int id) => m_byId.Find(recordList, id);
}

public sealed class KyMasterDataLoungeStageRecord : MasterRecord
{
    [Id] public int id;
    [TextOf(TEXT_GROUP_INDEX.MAIN)] public int name_id;

    /// <summary>Read by nobody.</summary>
    public int info_id;

    // The names of assets.
    [Asset("Scenes/Stage/{file}")] public string file = "";
    /// <summary>
    /// The pattern adds no folder, so the row's text must be the whole asset name, while file gets
    /// "Scenes/Stage/" put before it.
    /// </summary>
    [Asset("{icon_file}")] public string icon_file = "";

    /// <summary>Players can choose the stages of "custom".</summary>
    [Names(typeof(MASTER_LOUNGE_ID), "LOUNGE_")] public int target_lounge_type = (int)MASTER_LOUNGE_ID.LOUNGE_CUSTOM;
}
