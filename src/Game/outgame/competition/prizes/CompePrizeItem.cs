namespace Main.Competition;

/// <summary>A row of a list of prizes: the heading of a group, or a prize with the reward that is chosen for it.</summary>
public sealed class CompePrizeItem : IItemHeight
{
    public readonly ECompePrizeItemType Type;
    public readonly string Title = "";

    /// <summary>The heading bears a lock.</summary>
    public readonly bool IsLock;

    /// <summary>The organiser can change the prize, and even leave it out.</summary>
    public readonly bool Editable, IsChangeableCheck;

    /// <summary>The competition has the prize.</summary>
    public bool IsCheck;
    public readonly string PrizeName = "";
    public readonly KyMasterDataCompeRewardRecord? CompeRewardRecord;

    /// <summary>None for a prize without any.</summary>
    public CompePrizeItemRewardInfo? SelectedReward;
    public readonly List<CompePrizeItemRewardInfo> RewardInfoList = [];
    public readonly Action? OnChangePrize;

    public CompePrizeItem(string title, bool isLock) => (Type, Title, IsLock) = (ECompePrizeItemType.Title, title, isLock);

    /// <param name="selectedRewardIndex">one that is no longer offered leaves the first</param>
    public CompePrizeItem(
        bool editable, bool isChangeableCheck, bool isCheck, int prizeId, int selectedRewardIndex, Action? onChangePrize)
    {
        Type = ECompePrizeItemType.Reward;
        (Editable, IsChangeableCheck, IsCheck, OnChangePrize) = (editable, isChangeableCheck, isCheck, onChangePrize);
        CompeRewardRecord = KyMasterDataCompeReward.GetRecordById(prizeId);
        PrizeName = CompeRewardRecord?.Name() ?? "";
        RewardInfoList = CompeRewardRecord is null ? [] : RewardsOf(CompeRewardRecord);
        SelectedReward = RewardInfoList.Find(reward => reward.Index == selectedRewardIndex) ?? RewardInfoList.FirstOrDefault();
    }

    /// <summary>A prize that is only shown.</summary>
    public CompePrizeItem(int prizeId, int rewardId) : this(false, false, false, prizeId, 0, null) =>
        SelectedReward = new(0, rewardId, 0);

    /// <summary>What is chosen in one of the two is not chosen in the other.</summary>
    public CompePrizeItem(CompePrizeItem source)
    {
        (Type, Title, IsLock) = (source.Type, source.Title, source.IsLock);
        (Editable, IsChangeableCheck, IsCheck) = (source.Editable, source.IsChangeableCheck, source.IsCheck);
        (PrizeName, CompeRewardRecord, SelectedReward) = (source.PrizeName, source.CompeRewardRecord, source.SelectedReward);
        (RewardInfoList, OnChangePrize) = (source.RewardInfoList, source.OnChangePrize);
    }

    public enum ECompePrizeItemType { Title, Reward, RewardNoWinner }

    /// <summary>As the list has measured it.</summary>
    public float Height { get; set; }

    public int Cost() => IsCheck ? SelectedReward?.Cost ?? 0 : 0;

    private static List<CompePrizeItemRewardInfo> RewardsOf(KyMasterDataCompeRewardRecord prize) =>
    [
        .. Enumerable.Range(0, KyMasterDataCompeRewardRecord.MostRewards)
            .Select(index => new CompePrizeItemRewardInfo(index, prize.GetRewardIdByIndex(index), prize.GetCostByIndex(index)))
            .Where(static reward => reward.RewardId > 0),
    ];
}
