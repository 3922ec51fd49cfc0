namespace Vandrix;

/// <summary>What players can get.</summary>
public sealed class KyMasterDataReward : Singleton<KyMasterDataReward>
{
    public KyMasterDataRewardRecord? GetRecordById(int aId) => throw new NotSupportedException();
}

/// <summary>Something that players get.</summary>
public sealed class KyMasterDataRewardRecord : MasterRecord
{
    [Id] public int id;
    public int type;
    public int card_id;

    /// <summary>The amount with its unit.</summary>
    public string Value() => throw new NotSupportedException();

    /// <summary>The bare amount.</summary>
    public string Num() => throw new NotSupportedException();

    /// <summary>The path of its picture.</summary>
    public string Icon() => throw new NotSupportedException();
}
