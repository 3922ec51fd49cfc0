namespace Vandrix;

/// <summary>Tags for what a battle's result saves.</summary>
public enum ESaveBattleResult { IsMostRankUp }
