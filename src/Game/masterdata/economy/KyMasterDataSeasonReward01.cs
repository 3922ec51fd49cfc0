/*
 * Keeps what each battle rank earns in a season; rows sent as JSON come in through ParseList, and
 * a group and a rank together pick one.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>What the battle ranks earn in a season. The server gives it out.</summary>
public sealed class KyMasterDataSeasonReward01 : MasterTable<KyMasterDataSeasonReward01, KyMasterDataSeasonReward01List>
{
    protected override string _getMasterDataName() => "MasterData/vdx_Param_Season_Reward01";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataSeasonReward01List : MasterList<KyMasterDataSeasonReward01Record>
{
    /// <summary>
    /// Returns the first match from the top, or null. An id of 0 is compared as it stands; it does
    /// not continue the group above, as in KyMasterDataSeasonReward00List.
    /// </summary>
    public KyMasterDataSeasonReward01Record? Find(int group, int rank) => recordList.Find(row => row.id == group && row.rank == rank);
}

public sealed class KyMasterDataSeasonReward01Record : MasterRecord
{
    public int id;
    [Names(typeof(structure.BattleRank), "BATTLE_RANK_")] public int rank;
    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward00, reward01, reward02, reward03, reward04, reward05;

    /// <summary>0 stands for none.</summary>
    public int[] Rewards() => [reward00, reward01, reward02, reward03, reward04, reward05];
}
