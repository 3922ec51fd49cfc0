using System.Reactive;

namespace Vandrix;

/// <summary>What the places of a season's ranking earn.</summary>
public sealed class KyMasterDataSeasonReward00 : MasterTable<KyMasterDataSeasonReward00, KyMasterDataSeasonReward00List>
{
    /// <param name="seasonId">the season's group of rows, <see cref="KyMasterDataSeasonRecord.reward00"/></param>
    /// <param name="rank">the place</param>
    public static KyMasterDataSeasonReward00Record? GetRecordBySeasonRank(int seasonId, int rank) => Rows.Find(seasonId, rank);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Season_Reward00";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataSeasonReward00List : MasterList<KyMasterDataSeasonReward00Record>
{
    public KyMasterDataSeasonReward00Record? Find(int seasonId, int rank)
    {
        int group = 0;
        foreach (KyMasterDataSeasonReward00Record row in recordList)
        {
            if (row.id != 0) group = row.id;
            if (group == seasonId && row.rank_start <= rank && rank <= row.rank_end) return row;
        }
        return null;
    }
}

public sealed class KyMasterDataSeasonReward00Record : MasterRecord
{
    /// <summary>The group; 0 for that of the row above.</summary>
    public int id;

    /// <summary>The first and the last place.</summary>
    public int rank_start, rank_end;

    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward00, reward01, reward02, reward03, reward04, reward05;

    /// <summary>0 stands for none.</summary>
    public int[] Rewards() => [reward00, reward01, reward02, reward03, reward04, reward05];
}
