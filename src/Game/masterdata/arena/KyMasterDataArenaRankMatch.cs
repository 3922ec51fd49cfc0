using System.Reactive;

namespace Vandrix;

/// <summary>The rotation of ranked matches. The server chooses by it.</summary>
public sealed class KyMasterDataArenaRankMatch : MasterTable<KyMasterDataArenaRankMatch, KyMasterDataArenaRankMatchList>
{
    protected override string _getMasterDataName() => "MasterData/vdx_Param_Arena_Rank_Match";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataArenaRankMatchList : MasterList<KyMasterDataArenaRankMatchRecord>;

public sealed class KyMasterDataArenaRankMatchRecord : MasterRecord
{
    [Names(typeof(MASTER_ARENA_ID), "ROTATION_")] public int id;
    [Date] public long start, end;

    /// <summary>In days and in hours, as for enjoy matches.</summary>
    public int every, period;

    public string banner_url = "";
    [RowOf(typeof(KyMasterDataArenaStageRecord))] public int list;
    [Names(typeof(MASTER_ARENA_ID), "RANK_")] public int rank;
}
