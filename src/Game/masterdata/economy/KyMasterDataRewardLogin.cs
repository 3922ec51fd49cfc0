using System.Reactive;

namespace Vandrix;

/// <summary>The daily login bonuses. The server names those of the day.</summary>
public sealed class KyMasterDataRewardLogin : MasterTable<KyMasterDataRewardLogin, KyMasterDataRewardLoginList>
{
    public static KyMasterDataRewardLoginRecord? GetRecordById(int aId) => Rows.GetRecordById(aId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Reward_Login";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataRewardLoginList : MasterList<KyMasterDataRewardLoginRecord>
{
    private readonly RowIndex<int, KyMasterDataRewardLoginRecord> m_byId = new(static row => row.id);

    public KyMasterDataRewardLoginRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
}

public sealed class KyMasterDataRewardLoginRecord : MasterRecord
{
    [Id] public int id;
    [Date] public long start, end;

    /// <summary>The server gives it once in so many days, counted from the start; 0: once in all.</summary>
    public int every;

    /// <summary>Read by nobody.</summary>
    public int dialog;

    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward_id;
    [Names(typeof(MASTER_REWARD_ID), "REGION_")] public int region;
}
