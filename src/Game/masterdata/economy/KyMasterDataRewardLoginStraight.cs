using System.Reactive;

namespace Vandrix;

/// <summary>The bonuses for consecutive logins. The player chooses one of three.</summary>
public sealed class KyMasterDataRewardLoginStraight : MasterTable<KyMasterDataRewardLoginStraight, KyMasterDataRewardLoginStraightList>
{
    public static KyMasterDataRewardLoginStraightRecord? GetRecordById(int aId) => Rows.GetRecordById(aId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Reward_Login_Straight";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataRewardLoginStraightList : MasterList<KyMasterDataRewardLoginStraightRecord>
{
    private readonly RowIndex<int, KyMasterDataRewardLoginStraightRecord> m_byId = new(static row => row.id);

    public KyMasterDataRewardLoginStraightRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
}

public sealed class KyMasterDataRewardLoginStraightRecord : MasterRecord
{
    [Id] public int id;

    /// <summary>The row whose rewards the player can choose from for the next time.</summary>
    [RowOf(typeof(KyMasterDataRewardLoginStraightRecord))] public int reservation_id;

    [Date] public long start, end;

    /// <summary>Read by nobody.</summary>
    public int every;

    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward_id00, reward_id01, reward_id02;

    public int[] Choices() => [reward_id00, reward_id01, reward_id02];
}
