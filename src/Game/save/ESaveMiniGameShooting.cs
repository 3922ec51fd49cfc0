namespace Vandrix;

/// <summary>The saved ranking of the shooter; the names are the tags of one group.</summary>
public enum ESaveMiniGameShooting { RankingCount, RankingScore }
