namespace Main.Windows;

/// <summary>Tells of a new rank, and whether it is the best ever and the best of the season.</summary>
public sealed class BattleRankUp : BaseWindow<(structure.BattleRank Rank, bool IsMostRankUp, bool IsMostSeasonRankUp)>;
