using System.Reactive;

namespace Vandrix;

/// <summary>The login campaigns of seven days.</summary>
public sealed class KyMasterDataRewardSerial : MasterTable<KyMasterDataRewardSerial, KyMasterDataRewardSerialList>
{
    public static KyMasterDataRewardSerialRecord? GetRecordById(int aId) => Rows.GetRecordById(aId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Reward_Serial";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataRewardSerialList : MasterList<KyMasterDataRewardSerialRecord>
{
    private readonly RowIndex<int, KyMasterDataRewardSerialRecord> m_byId = new(static row => row.id);

    public KyMasterDataRewardSerialRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
}

public sealed class KyMasterDataRewardSerialRecord : MasterRecord
{
    [Id] public int id;

    /// <summary>An event runs between its dates, every other kind from the day on which the player first took part.</summary>
    [Names(typeof(MASTER_REWARD_ID), "SERIAL_")] public int type;

    /// <summary>Of a comeback: the days that the player must have been away.</summary>
    public int param1;

    [Date] public long start, end;

    /// <summary>In days, for what is no event.</summary>
    public int period;

    /// <summary>The web address of the banner.</summary>
    [TextOf(TEXT_GROUP_INDEX.REWARD)] public int banner;

    /// <summary>Tells of the last day's reward.</summary>
    [TextOf(TEXT_GROUP_INDEX.REWARD)] public int text;

    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward_id_day1, reward_id_day2, reward_id_day3, reward_id_day4;
    [RowOf(typeof(KyMasterDataRewardRecord))] public int reward_id_day5, reward_id_day6, reward_id_day7;
    [Names(typeof(MASTER_REWARD_ID), "REGION_")] public int region;

    public MASTER_REWARD_ID Type => (MASTER_REWARD_ID)type;

    public int[] Days() => [reward_id_day1, reward_id_day2, reward_id_day3, reward_id_day4, reward_id_day5, reward_id_day6, reward_id_day7];
}
