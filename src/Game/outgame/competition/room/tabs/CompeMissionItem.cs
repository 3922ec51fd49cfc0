using common;

namespace Main.Competition;

/// <summary>What the player can reach in a competition, and what it brings.</summary>
public sealed class CompeMissionItem
{
    public string Title = "";
    public int RewardId, CurrentCount, TotalCount;

    public CompeMissionItem(CompeMission aMission)
    {
        CurrentCount = aMission.current;
        TotalCount = aMission.total;
        if (KyMasterDataCompeReward.GetRecordById(aMission.compeRewardId) is not { } prize) return;
        Title = prize.Name();
        RewardId = prize.GetRewardIdByIndex(aMission.rewardIndex);
    }

    public bool IsComplete => CurrentCount >= TotalCount;

    /// <summary>0 to 1.</summary>
    public float Progress => IsComplete ? 1 : (float)CurrentCount / TotalCount;
}
