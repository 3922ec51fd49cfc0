namespace Main.Competition;

/// <summary>One of the rewards that an organiser can choose for a prize.</summary>
/// <param name="Index">the place of the reward in the prize's row, from 0</param>
public sealed record CompePrizeItemRewardInfo(int Index, int RewardId, int Cost);
