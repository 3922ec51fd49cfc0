using System.Reactive;

namespace Vandrix;

/// <summary>The battle ranks: with how many battle points each of them ends.</summary>
public sealed class KyMasterDataSeasonPoint : MasterTable<KyMasterDataSeasonPoint, KyMasterDataSeasonPointList>
{
    public static KyMasterDataSeasonPointRecord? GetById(int aId) => Rows.GetById(aId);
    public static KyMasterDataSeasonPointRecord? GetByRank(int aRank) => GetById(aRank);

    /// <summary>The rank that belongs to the points; null below and above all of them.</summary>
    public static KyMasterDataSeasonPointRecord? GetByTotalBattlePoint(int battlePoint) => Rows.BandOf(battlePoint);

    /// <summary>The rank that somebody with these points begins the next season with.</summary>
    public static int GetResetRankByTotalBP(int battlePoint) => Rows.ResetRankOf(battlePoint);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Season_Point";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataSeasonPointList : MasterList<KyMasterDataSeasonPointRecord>
{
    private readonly RowIndex<int, KyMasterDataSeasonPointRecord> m_byId = new(static row => row.id);

    public KyMasterDataSeasonPointRecord? GetById(int aId) => m_byId.Find(recordList, aId);

    public KyMasterDataSeasonPointRecord? BandOf(int battlePoint)
    {
        int lower = 0;
        foreach (KyMasterDataSeasonPointRecord row in recordList)
        {
            if (lower <= battlePoint && battlePoint < row.rank_up) return row;
            lower = row.rank_up;
        }
        return null;
    }

    public int ResetRankOf(int battlePoint) => (int)((structure.BattleRank)(BandOf(battlePoint)?.id ?? 0) switch
    {
        >= structure.BattleRank.BATTLE_RANK_S8 => structure.BattleRank.BATTLE_RANK_S3,
        >= structure.BattleRank.BATTLE_RANK_S5 => structure.BattleRank.BATTLE_RANK_S2,
        >= structure.BattleRank.BATTLE_RANK_S1 => structure.BattleRank.BATTLE_RANK_S1,
        var rank => rank,
    });
}

public sealed class KyMasterDataSeasonPointRecord : MasterRecord
{
    [Id, Ascending, Names(typeof(structure.BattleRank), "BATTLE_RANK_")] public int id;

    /// <summary>All battle points that it takes to leave the rank for the next.</summary>
    [Ascending] public int rank_up;
}
