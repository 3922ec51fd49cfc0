namespace Main.Battle.Ranking;

/// <summary>A row of the present season's ranking, with the player's battle rank.</summary>
public sealed class RankingComponent : PlayerRankingRow<RankingItem>
{
    /// <summary>One for each look.</summary>
    public Image[] imgRank = [];

    public override void SetData(RankingItem item)
    {
        base.SetData(item);
        disposables.Add(imgRank[Look].ShowLoaded(item.rankingInfo.profile?.BattleRankPath()));
    }
}
