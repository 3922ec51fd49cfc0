namespace Vandrix;

/// <summary>Something that players get.</summary>
public sealed class KyMasterDataRewardRecord : MasterRecord
{
    [Id] public int id;
}
