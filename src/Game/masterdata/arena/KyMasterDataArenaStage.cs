/*
 * Loads the table that ties stages to lists, one row for each stage in a list, with its rule,
 * weight and music; it has no lookups of its own, as the client does not draw from it here.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>Which stages belong to which list. The server chooses by it.</summary>
public sealed class KyMasterDataArenaStage : MasterTable<KyMasterDataArenaStage, KyMasterDataArenaStageList>
{
    protected override string _getMasterDataName() => "MasterData/vdx_Param_Arena_Stage";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataArenaStageList : MasterList<KyMasterDataArenaStageRecord>;

public sealed class KyMasterDataArenaStageRecord : MasterRecord
{
    /// <summary>That of the list.</summary>
    [Id, Names(typeof(MASTER_ARENA_ID), "STAGE_LIST_")] public int id;

    [Id, RowOf(typeof(KyMasterDataArenaStageInfoRecord))] public int stage_id;
    /// <summary>
    /// A new row starts as capture, with weight 1.
    /// </summary>
    [Id, Names("1 capture, 2 deathmatch")] public int rule = 1;
    public float weight = 1;
    [RowOf(typeof(KyMasterDataSoundBgmRecord))] public int bgm_id;
}
