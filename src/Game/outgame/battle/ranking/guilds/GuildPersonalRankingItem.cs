using structure;

namespace Main.Battle.GuildPersonalRanking;

/// <summary>A member's line, or the heading of the places whose points count at one rate.</summary>
public sealed class GuildPersonalRankingItem(
    GuildPersonalRankingInfo? rankingInfo, bool isCurrentSeason, float height, GuildPersonalRankingItem.ItemType itemType,
    string separatorMessage) : IItemHeight
{
    public enum ItemType { Ranking, FirstSeparator, MiddleSeparator }

    public GuildPersonalRankingInfo? RankingInfo => rankingInfo;
    public bool IsCurrentSeason => isCurrentSeason;
    public ItemType Type => itemType;
    public string SeparatorMessage => separatorMessage;
    public float Height { get; set; } = height;
    public bool IsSeparator => Type != ItemType.Ranking;

    public static GuildPersonalRankingItem CreateAsFirstSeparator(float height, string separatorMessage) =>
        new(null, false, height, ItemType.FirstSeparator, separatorMessage);

    public static GuildPersonalRankingItem CreateAsMiddleSeparator(float height, string separatorMessage) =>
        new(null, false, height, ItemType.MiddleSeparator, separatorMessage);

    public static GuildPersonalRankingItem CreateAsRankingElement(
        GuildPersonalRankingInfo rankingInfo, bool isCurrentSeason, float height) =>
        new(rankingInfo, isCurrentSeason, height, ItemType.Ranking, "");
}
