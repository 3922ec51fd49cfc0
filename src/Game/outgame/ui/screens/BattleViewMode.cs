namespace Main.Common;

/// <summary>The way through the battle menu that the player has taken.</summary>
public enum BattleViewMode { NONE, ARENA, CUSTOM, SINGLE }
