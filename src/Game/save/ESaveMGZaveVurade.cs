namespace Vandrix;

/// <summary>The saved ranking of the jump game; the names are the tags of one group.</summary>
public enum ESaveMGZaveVurade { RankingCount, RankingScore }
