namespace Vandrix;

public static class KyMasterDataUtility
{
    /// <summary>The path of the reward's picture.</summary>
    public static string RewardIconDetail(KyMasterDataRewardRecord? reward) => reward is null ? "" : throw new NotSupportedException();
}
