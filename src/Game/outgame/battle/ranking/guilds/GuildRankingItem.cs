using structure;

namespace Main.Battle.GuildRanking;

/// <summary>A guild's line in the ranking, or the heading of a grade.</summary>
public sealed class GuildRankingItem : IItemHeight
{
    public GuildRankingInfo? RankingInfo { get; private init; }

    /// <summary>The grade of a heading; -1 for a guild.</summary>
    public int SeparatorRank { get; private init; } = -1;
    public List<int>? HighlightGuildIds { get; private init; }
    public float Height { get; set; }
    public bool IsSeparator => RankingInfo is null;

    public static GuildRankingItem CreateAsRankingElement(GuildRankingInfo rankingInfo, float height, List<int> highlightGuildIds) =>
        new() { RankingInfo = rankingInfo, Height = height, HighlightGuildIds = highlightGuildIds };

    public static GuildRankingItem CreateAsSeparator(int rank, float height) => new() { SeparatorRank = rank, Height = height };
}
