namespace Main.Battle.Ranking;

/// <summary>A player's line in a ranking.</summary>
public class RankingItem : IItemHeight
{
    public structure.RankingInfo rankingInfo = null!;
    public bool isOwn, isFollow, isFollower;

    public float Height { get; set; }
}
