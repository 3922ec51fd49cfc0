using Main.Common;

namespace Main.Battle.Ranking;

/// <summary>Players by their places; those of one place as they have come.</summary>
public abstract class PlayerRankingList<TRow, TItem> : CustomListViewHeight<TRow, TItem>
    where TRow : PlayerRankingRow<TItem> where TItem : RankingItem
{
    protected override void CreationStep()
    {
        SortFunction = static items => items.OrderBy(static item => item.rankingInfo.ranking);
        StartUp();
    }
}

/// <summary>The list of the present season's ranking.</summary>
public sealed class RankingList : PlayerRankingList<RankingComponent, RankingItem>;
