namespace Vandrix;

/// <summary>A stage in the ranking.</summary>
public sealed class KyStageMakerUiRankingItem(common.StageRankingInfo rankingInfo, bool isOwnStage, Action<bool> onError) : IItemHeight
{
    public common.StageRankingInfo RankingInfo { get; } = rankingInfo;
    public bool IsOwnStage { get; } = isOwnStage;

    /// <summary>The stage could not be opened. Gets whether it was not found.</summary>
    public Action<bool> onError { get; } = onError;

    public float Height { get; set; }
}
