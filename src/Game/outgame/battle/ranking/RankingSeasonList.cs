using Main.Battle.Ranking;

namespace Main.Battle.RankingSeason;

/// <summary>The list of the ranking over several seasons.</summary>
public sealed class RankingSeasonList : PlayerRankingList<RankingSeasonComponent, RankingSeasonItem>;

/// <summary>Its row, which shows no battle rank.</summary>
public sealed class RankingSeasonComponent : PlayerRankingRow<RankingSeasonItem>;

/// <summary>A player's line in it.</summary>
public sealed class RankingSeasonItem : RankingItem;
